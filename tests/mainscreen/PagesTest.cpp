// The pages of the main screen and the battlefield behind them.
#include "tests/support/GameTest.h"

#include "engine/templates/Templates.h"
#include "ui/main/PageManager.h"
#include "ui/main/TabManager.h"

using FeaturePages = GameTest;

// Two pages lie on top of each other, so the first Back uncovers the other one and the field stays
// hidden. The second Back uncovers the field, but only if the home tab is active.
TEST_F(FeaturePages, HideTheFieldWhichComesBackOnlyAtHome)
{
    for (const std::string name : {"PageCatacomb", "PageWorldBoss"})
        Write("Prefabs/2_UI/Page/" + name + ".xml", R"(<Page is="PageBehaviour"/>)");
    OpenFolder();
    // Both managers are given the same field, so a page that closes could switch on what a tab
    // wants hidden.
    SceneObject& screen = *Templates::Build(R"(<Canvas><Node name="Field"/><Node is="PageManager" mGameScene="/Field"/>
        <Node name="Tabs" is="TabManager" mGameScene="/Field"><Node name="Home" is="Tab_1">
          <Button name="createBtn_"/></Node></Node></Canvas>)",
        "screen", nullptr);
    const SceneObject& field = *screen.Find("Field");
    PageManager& pages = PageManager::Instance();

    pages.ShowPageCatacom();
    pages.ShowPageRaidBoss();
    pages.PageBackButton();
    Pass(0.1);
    EXPECT_FALSE(field.IsActive());
    pages.PageBackButton();
    Pass(0.1);
    EXPECT_TRUE(field.IsActive());

    // Stands for another tab being open, where closing a page must leave the field off. The
    // callback still has to be called, and just once.
    screen.Find("Tabs/Home")->SetActive(false);
    int answers = 0;
    pages.ShowPageCatacom([&](bool) { answers++; });
    pages.PageBackButton();
    Pass(0.1);
    EXPECT_FALSE(field.IsActive());
    EXPECT_EQ(answers, 1);
}
