// The account's popups on their real templates, before a server.
#include "tests/ui/Windows.h"

#include "engine/widgets/Button.h"
#include "engine/widgets/Toggle.h"
#include "features/account/PopupSecession.h"
#include "foundation/storage/PrefDefine.h"
#include "foundation/storage/RegistUtil.h"
#include "platform/studio/KRV_Helper.h"
#include "rules/DataGlobal.h"
#include "tests/support/GameHost.h"
#include "tests/support/GameTest.h"
#include "tests/support/GivenTables.h"
#include "tools/player/Built.h"

using testing::ElementsAre;

namespace
{
// Popup callbacks and tests write to one shared record through Note(); Take() hands it over and
// empties it.
class Accounts : public GameTest
{
protected:
    Accounts()
    {
        Open({.isDrawing = false, .contentFolder = Built::Content});
        (new SceneObject("Canvas"))->Add<Canvas>();
        popups = &PopupManager::Instance();
    }
    // Notes that a test has not read are dropped here, so that they can't turn up in the next
    // test.
    ~Accounts() override { Take(); }
    // Clicks the button component itself, so neither its place nor anything lying over it matters.
    // The name has to exist below the manager's object, since the result of the search is used
    // unchecked.
    void Press(const char* name) { popups->Owner()->FindBelow(name)->Get<Button>()->Click(); }

    GivenTables tables;
    GameHost host;
    Ref<PopupManager> popups;
    const PopupManager::Answer answer = [](bool isYes) { Note(isYes ? "yes" : "no"); };
    const PopupManager::Word word = [](const std::string& text) { Note(text); };
};
}

TEST_F(Accounts, KeepALanguageOnlyWhenItIsApplied)
{
    // The pass that cancels has to come first: it expects no stored language, and the pass that
    // applies leaves one behind.
    for (const bool isApplied : {false, true})
    {
        DataGlobal::Language = SystemLanguage::Korean;
        popups->ShowPopupSettingLanguage();
        Pass(0.2f);
        popups->Owner()->FindBelow("Chinese")->Get<Toggle>()->SetOn(true);
        // The choice takes effect at once, before either button is pressed, so cancelling has to
        // put Korean back.
        EXPECT_EQ(DataGlobal::Language, SystemLanguage::ChineseTraditional);
        Press(isApplied ? "Btn_Apply" : "Btn_Cancel");
        Pass(0.5f);
        std::string stored;
        EXPECT_EQ(RegistUtil::Read_String(PrefDefine::LANGUAGE, stored), isApplied);
        EXPECT_EQ(DataGlobal::Language, isApplied ? SystemLanguage::ChineseTraditional : SystemLanguage::Korean);
    }
}

TEST_F(Accounts, AskForTheirDeletionOnce)
{
    // The reply is held back and the engine does not wait for it, so the steps below run while the
    // request is still open.
    host.isHeld = true;
    Engine::SetWaitingForAnswers(false);
    host.replies["member_leave"] = R"({"result":"5"})";
    popups->ShowPopupSecession(false, {}, answer);
    Pass(0.2f);
    Press("Btn_Confirm");
    // The second press comes before any step of the engine; the host must still be asked a single
    // time.
    Press("Btn_Confirm");
    Engine::Step();
    // The back key counts as handled, yet the popup stays until the reply is there.
    EXPECT_TRUE(popups->PopupBackButton());
    Pass(0.2f);
    EXPECT_TRUE(popups->IsShowPopup("PopupSecession")) << "while the server thinks";
    host.isHeld = false;
    Engine::SetWaitingForAnswers(true);
    Pass(0.3f);
    EXPECT_THAT(host.Asked(), ElementsAre("member_leave"));
    EXPECT_TRUE(popups->IsShowPopup("PopupSecession")) << "after a refusal";
    Press("Btn_Cancel");
    Pass(0.2f);
    // The record covers the whole test: the presses and the refusal told the caller nothing, just
    // the cancel did.
    EXPECT_EQ(Take(), "no ");
}

TEST_F(Accounts, AreChosenByTheirButtonsOnly)
{
    // The two fields differ on purpose: the login in mHelperInfo is marked under "Here", and
    // meCurKRVLogin under "Other".
    KRV_Helper::Instance().mHelperInfo.SetKRVLogin(eKRVLogin::guest);
    KRV_Helper::Instance().meCurKRVLogin = eKRVLogin::playgames;
    popups->ShowPopupAccountSelect(120, word);
    Pass(0.5f);
    // Joins the names of all active marks, so a result of "Guest" also proves that no second mark
    // is visible.
    const auto marks = [this](const char* account) {
        std::string shown;
        for (const SceneObject* mark : popups->Owner()->FindBelow(account)->FindBelow("Marks")->Children())
            if (mark->IsActive()) shown += mark->Name();
        return shown;
    };
    EXPECT_EQ(marks("Here"), "Guest");
    EXPECT_EQ(marks("Other"), "PlayGames");
    // Neither the back key, though it is taken, nor a touch in the corner may choose an account.
    EXPECT_TRUE(popups->PopupBackButton());
    Tap({5, 5});
    Pass(0.2f);
    EXPECT_EQ(Take(), "");
    popups->Owner()->FindBelow("Other")->GetBelow<Button>()->Click();
    Pass(0.2f);
    EXPECT_EQ(Take(), "continue ");
}

TEST_F(Accounts, LinkWhatIsNotLinkedYet)
{
    // With just this login linked, Google offers its logout, while Facebook still offers its
    // login.
    KRV_Helper::Instance().mLstKRVLogin = {eKRVLogin::playgames};
    popups->ShowPopupSettingAccountLink(word);
    Pass(0.2f);
    const auto isShown = [this](const char* name) { return popups->Owner()->FindBelow(name)->IsActive(); };
    EXPECT_TRUE(
        !isShown("Btn_GoogleLogin") && isShown("Btn_GoogleLogout") && isShown("Btn_FacebookLogin") && isShown("Btn_Guest"));
    EXPECT_FALSE(isShown("Btn_FacebookLogout") || isShown("Btn_AppleLogin") || isShown("Btn_AppleLogout"));
    Press("Btn_FacebookLogin");
    Pass(0.2f);
    EXPECT_EQ(Take(), "facebooklogin ");
}
