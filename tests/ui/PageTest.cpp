/*
 * Opens, stacks and closes small pages through a page manager and checks the order of their hooks,
 * which page can be seen and how many are still held. The fixture writes its templates first, then
 * calls Open() and takes the manager last. Pages and manager note their hooks in one shared
 * record, which Take() reads and empties, so their calls are compared as a single sequence.
 * Movements advance while a test lets time pass, which allows it to step in halfway through an
 * opening or a closing.
 */
#include "tests/ui/Windows.h"

#include "engine/drawing/Image.h"
#include "ui/PageBaseManager.h"

namespace
{
// Answers the question whether it may close from mayClose, so a test can make a page refuse.
class DiaryPage : public Diarist<PageBehaviour>
{
public:
    bool IsClosePage() override { return mayClose; }
    FIELDS_OF(Diarist<PageBehaviour>)
};

// Notes the manager's side of each opening and closing, to be read in between the notes of the
// page itself.
class DiaryPages : public PageInstance<DiaryPages>
{
public:
    void AwakeSelf() override { Reset(); }
    void ShowPageStart() override { Note("ShowPageStart"); }
    void ShowPageEnd() override { Note("ShowPageEnd"); }
    void HidePageStart() override { Note("HidePageStart"); }
    void HidePageEnd() override { Note("HidePageEnd"); }
};
COMPONENTS(DiaryPage, DiaryPages)

class Pages : public WindowTest
{
protected:
    Pages()
    {
        // The button is given no place of its own; a tap in the middle of the screen hits it.
        for (const char* name : {"A", "B", "C"})
            Write(name,
                R"(<Page is="DiaryPage"><Node name="PageTogGroup"><Button name="btn_close" size="100 100"/></Node></Page>)");
        Open();
        manager = &DiaryPages::Instance();
    }
    DiaryPage* Show(const std::string& name, eAppear movement = APPEAR_NONE)
    {
        PageInfo info;
        // A closed page is removed, so a reference to it turns empty, and showing the name again
        // makes a new one.
        info.hide = HIDE_REMOVE;
        info.appear = info.disappear = movement;
        info.actionHide = [](int reason) { Note(std::to_string(reason)); };
        info.actionReturn = [this](bool) {
            // The function is taken out before it runs, so a page that it opens does not run it
            // again when that page closes.
            if (then) std::exchange(then, {})();
        };
        return manager->AddSubPage<DiaryPage>("Popup/" + name, info, [] { Note("shown"); });
    }
    // Names the pages that can be seen, in alphabetical order whatever their place in the stack. A
    // page covered by another is still counted by the manager but missing here.
    std::string Seen() const
    {
        std::string names;
        for (const char* name : {"A", "B", "C"})
            if (const SceneObject* page = manager->GetPageObject(name); page && page->IsActiveInHierarchy()) names += name;
        return names;
    }

    Ref<DiaryPages> manager;
    std::function<void()> then; // when the next page has closed
};
}

TEST_F(Pages, OpenAndCloseInTheirOrder)
{
    const Ref<DiaryPage> page = Show("A");
    // Without a movement the whole opening is over before Show returns, and the manager's hooks
    // enclose the end of the page's own.
    EXPECT_EQ(Take(), "Use Reset ShowStart ShowPageStart ShowEnd shown ShowPageEnd ");
    Engine::Step();
    Take();
    Tap({540, 960}); // its close button
    // The 1 is noted when the button asks for the close, before any hiding starts; the 0 follows
    // once the page is hidden.
    EXPECT_EQ(Take(), "1 HideStart HidePageStart HideEnd 0 HidePageEnd ");
    // The page is out of use by now, but its object needs a little time to go.
    Pass(0.1f);
    EXPECT_FALSE(page);
    EXPECT_EQ(manager->PopupCount(), 0);
}

TEST_F(Pages, LieOnOneAnother)
{
    // Both passes must end alike: one changes pages at once, the other while they still move.
    for (eAppear movement : {APPEAR_NONE, APPEAR_MOVE_RIGHT})
    {
        const Ref<DiaryPage> a = Show("A", movement);
        Pass(0.6f);
        Show("B", movement);
        Pass(1.1f);
        EXPECT_EQ(Seen(), "B");
        EXPECT_EQ(manager->PopupCount(), 2);
        // Showing an open page again returns the same object, so the count stays at two.
        EXPECT_EQ(Show("A", movement), a.Get()); // was below, and comes to the top
        Pass(1.1f);
        EXPECT_EQ(Seen(), "A");
        EXPECT_EQ(manager->PopupCount(), 2);
        manager->DelShowSubPage();
        Pass(1.1f);
        EXPECT_EQ(Seen(), "B");
        manager->DelShowSubPage();
        Pass(0.6f);
        EXPECT_EQ(Seen(), "");
    }
}

TEST_F(Pages, CalledToTheTopComeAlsoWhenTheyAreClosedMeanwhile)
{
    const Ref<DiaryPage> a = Show("A");
    Show("B", APPEAR_FADE);
    Pass(1.1f);
    manager->ShowSubPage(a->Owner());
    // Comes while the change to A is still under way. The call to the top wins: A is seen and
    // remains counted.
    manager->DelSubPage("A");
    Pass(1.1f);
    EXPECT_EQ(Seen(), "A");
    EXPECT_EQ(manager->PopupCount(), 2);
}

TEST_F(Pages, CalledToTheTopWhileAnotherLeavesDoNotBringItBack)
{
    const Ref<DiaryPage> a = Show("A");
    for (const char* name : {"B", "C"}) Show(name, APPEAR_FADE);
    Pass(1.1f);
    // C begins to fade out and A is raised before it has gone. B, which lay right under C, must
    // not appear when C is finished.
    manager->DelShowSubPage();
    Pass(0.1f);
    manager->ShowSubPage(a->Owner());
    Pass(1.1f);
    EXPECT_EQ(Seen(), "A");
    EXPECT_EQ(manager->PopupCount(), 2);
}

TEST_F(Pages, OpenedInQuickSuccessionAllStayOpen)
{
    // Each page is opened before the one below has faded in; that must not cost any of them its
    // place.
    for (const char* name : {"A", "B", "C"}) Show(name, APPEAR_FADE);
    Pass(1.5f);
    EXPECT_EQ(Seen(), "C");
    EXPECT_EQ(manager->PopupCount(), 3);
}

TEST_F(Pages, TakeTheBackKeyAlsoWhenTheyStay)
{
    // With no page open the key is not taken.
    EXPECT_FALSE(manager->PageBackButton());
    const Ref<DiaryPage> page = Show("A");
    page->mayClose = false;
    // A page that refuses to close takes the key all the same.
    EXPECT_TRUE(manager->PageBackButton());
    EXPECT_EQ(Seen(), "A");
    page->mayClose = true;
    EXPECT_TRUE(manager->PageBackButton());
    EXPECT_EQ(Seen(), "");
}

TEST_F(Pages, ReopenedFromTheirOwnCloseStay)
{
    // The new A is opened from within the close of the old one, and the removal of the old must
    // not hit it.
    then = [this] { Show("A"); };
    Show("A")->Close();
    Pass(0.1f);
    EXPECT_EQ(Seen(), "A");
    then = [this] { Show("B"); };
    // Closing A opens B in the middle of the removal; B did not exist when it was called for and
    // stays.
    manager->RemoveAllSubPage();
    Pass(0.3f);
    EXPECT_EQ(Seen(), "B");
    EXPECT_EQ(manager->PopupCount(), 1);
}

TEST_F(Pages, ComeWhenAllIsDark)
{
    PageInfo info;
    // The backdrop takes 0.3 seconds to darken, from alpha 0 to 128 of 255, and the page is not
    // seen before that.
    info.touchAniTime = 0.3f;
    info.isHookTouch = true;
    manager->AddSubPage("Popup/A", info, false);
    const auto* backdrop = manager->Owner()->Get<Image>();
    EXPECT_TRUE(backdrop->IsActiveAndEnabled());
    EXPECT_EQ(backdrop->color.a, 0);
    EXPECT_EQ(Seen(), "");
    Pass(0.4f);
    EXPECT_EQ(Seen(), "A");
    EXPECT_FLOAT_EQ(backdrop->color.a, 128 / 255.0f);

    manager->AddSubPage("Popup/B", info, false);
    Pass(0.1f);
    // B is closed 0.1 seconds into its wait, so it must not appear when the wait is over.
    manager->DelShowSubPage(); // before it came
    Pass(0.4f);
    EXPECT_EQ(Seen(), "A");
    EXPECT_EQ(manager->PopupCount(), 1);
}

TEST_F(Pages, StandInTheirPlaceWhenTheyComeWithoutTheirMovement)
{
    for (const eAppear movement : {APPEAR_FADE, APPEAR_SCALE, APPEAR_MOVE_LEFT})
    {
        PageInfo info;
        info.appear = movement;
        // Passing true leaves out the movement. The page must then have the values of its end, not
        // the faded, shrunken or shifted ones it would start from.
        SceneObject* page = manager->AddSubPage("Popup/A", info, true);
        EXPECT_EQ(page->Alpha(), 1);
        EXPECT_EQ(page->Scale().x, 1);
        EXPECT_EQ(page->GetRect().anchoredPosition, Vector2{});
        manager->DelShowSubPage();
    }
}

TEST_F(Pages, ThatStayAreUsedAgainAlsoWhenTheyWereClosedUnderAnother)
{
    // These settings keep a closed page, so the last line must get this very object back.
    const SceneObject* first = manager->AddSubPage("Popup/A", PageInfo(), false);
    PageInfo darkening;
    darkening.touchAniTime = 0.3f;
    manager->AddSubPage("Popup/B", darkening, false);
    EXPECT_EQ(Seen(), "");
    Pass(0.4);
    // A is closed while it lies hidden under B, which is a different path from closing the page on
    // top.
    manager->DelSubPage("A");
    EXPECT_EQ(Seen(), "B");
    EXPECT_EQ(manager->AddSubPage("Popup/A", PageInfo(), false), first);
}
