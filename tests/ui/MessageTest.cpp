// Dialogs, notices and toasts on their real templates.
#include "tests/ui/Windows.h"

#include "engine/drawing/Text.h"
#include "engine/widgets/Button.h"
#include "scene/TextTable.h"
#include "tests/support/GameTest.h"
#include "tests/support/GivenTables.h"
#include "tools/player/Built.h"
#include "ui/popups/Toasts.h"
#include "ui/widgets/TipTouchMessage.h"

using testing::ElementsAre;

namespace
{
// The dialogs' answers go into the shared record, so a test can tell an answer of no from no
// answer at all.
class Messages : public GameTest
{
protected:
    Messages()
    {
        Open({.isDrawing = false, .contentFolder = Built::Content});
        // Each row holds an id and its text in three languages. The texts are alike in all of
        // them, so the results don't depend on the language in use.
        tables.Set("string_table", "id|KR|EN|CH_T",
            {"700047|{0}?|{0}?|{0}?", "210177|{0}-{1}|{0}-{1}|{0}-{1}", "300045|sold out|sold out|sold out"});
        canvas = (new SceneObject("Canvas"))->Add<Canvas>()->Owner();
        popups = &PopupManager::Instance();
    }
    ~Messages() override { Take(); }

    static Ref<SceneObject> Find(const Ref<PopupNotify>& dialog, const char* name) { return dialog->Owner()->FindBelow(name); }
    // Lists the visible buttons in the order of the names below, not in that of the template.
    // Adding 4 to the name skips "Btn_", so "Btn_Close" becomes "Close ".
    static std::string Buttons(const Ref<PopupNotify>& dialog)
    {
        std::string shown;
        for (const char* name : {"Btn_Close", "Btn_Cancel", "Btn_Confirm", "Btn_Select", "Btn_AppRetry", "Btn_Dia"})
            if (Find(dialog, name)->IsActive()) shown += std::string(name + 4) + ' ';
        return shown;
    }
    static std::string Body(const Ref<PopupNotify>& dialog) { return dialog->Txt_Name->Owner()->Get<Text>()->text; }
    static void Press(const Ref<PopupNotify>& dialog, const char* name) { Find(dialog, name)->Get<Button>()->Click(); }

    GivenTables tables;
    Ref<SceneObject> canvas;
    Ref<PopupManager> popups;
    const PopupManager::Answer answer = [](bool isYes) { Note(isYes ? "yes" : "no"); };
};
}

TEST_F(Messages, HaveTheButtonsOfTheirKind)
{
    struct Case
    {
        PopupNotify::eNotifyType type;
        std::string buttons, pressed, answer;
    };
    // Each kind comes with its visible buttons, the one to press and the answer that must follow.
    // Closing counts as a no, and the retry has no button that says no.
    const Case cases[] = {
        {PopupNotify::confirm, "Close Confirm ", "Btn_Confirm", "yes "},
        {PopupNotify::appexit, "Close Cancel Confirm ", "Btn_Cancel", "no "},
        {PopupNotify::select, "Close Cancel Select ", "Btn_Select", "yes "},
        {PopupNotify::packetappretry, "AppRetry ", "Btn_AppRetry", "yes "},
        {PopupNotify::diapay, "Close Cancel Dia ", "Btn_Dia", "yes "},
        {PopupNotify::dialack, "Close Cancel Confirm ", "Btn_Close", "no "},
    };
    for (const auto& [type, buttons, pressed, told] : cases)
    {
        popups->ShowPopupNotify(type, 1'234'567, 0, "Hello", "", answer);
        const Ref<PopupNotify> dialog = popups->GetPopupComponent<PopupNotify>();
        EXPECT_EQ(Buttons(dialog), buttons);
        // The number is passed for every kind, but just the one that shows a price writes it, with
        // separators.
        EXPECT_EQ(dialog->Txt_Dia->text, type == PopupNotify::diapay ? "1,234,567" : "");
        // The dialog gets time to open before the press, and time to close before its answer is
        // read.
        Pass(0.2f);
        Press(dialog, pressed.c_str());
        Pass(0.2f);
        EXPECT_EQ(Take(), told) << pressed;
    }
}

TEST_F(Messages, ThatAskForARetryLeaveByItsButtonOnly)
{
    popups->ShowPopupNotify(PopupNotify::packetappretry, 700047, "502", "", answer);
    Pass(0.5f);
    // The key is reported as taken and the touch lands near the corner, yet the dialog stays and
    // gives no answer.
    EXPECT_TRUE(popups->PopupBackButton());
    Tap({20, 20});
    Pass(0.2f);
    EXPECT_TRUE(popups->IsShowPopup("PopupNotify"));
    EXPECT_EQ(Take(), "");
}

TEST_F(Messages, ShowWhatTheyAreGiven)
{
    struct Case
    {
        int id;
        std::vector<std::string> values;
        std::string added, shown;
    };
    // With an id the values fill the places in its text and the addition follows: "{0}-{1}" with
    // 1, 2 and "!" gives "1-2!". With id 0 the values are simply joined, and braces inside a value
    // stay as they are.
    const Case cases[] = {{700047, {"502"}, "", "502?"}, {210177, {"1", "2"}, "!", "1-2!"}, {0, {"a", "b"}, "", "ab"},
        {0, {"{0} %s"}, "", "{0} %s"}};
    for (const auto& [id, values, added, shown] : cases)
    {
        popups->ShowPopupNotify(PopupNotify::confirm, id, values, added);
        EXPECT_EQ(Body(popups->GetPopupComponent<PopupNotify>()), shown);
    }
    popups->ShowPopupNotify(PopupNotify::confirm, 0, "<size=300>me</size>"); // a player's name
    const float plain = popups->GetPopupComponent<PopupNotify>()->Txt_Name->Owner()->Get<Text>()->PreferredHeight();
    // A size tag in the given text must stay plain text; letters of size 300 would not fit into
    // this height.
    EXPECT_LT(plain, 100);
}

TEST_F(Messages, InToastsFitTheirTextAndTheScreen)
{
    // The wished place is too far right for the toast, so it is moved until its right edge meets
    // that of the screen, 540 from the middle.
    popups->ShowPopupMessage({500, 0}, 300045, 0.5f);
    const Ref<PopupMessageTouch> toast = popups->GetPopupFrontAllComponent<PopupMessageTouch>();
    const SceneObject& label = *toast->Owner()->Find("txt_message");
    EXPECT_EQ(toast->Size(), label.Size() + (Vector2{60, 60}));
    EXPECT_FLOAT_EQ(toast->Info().pos.x, 540 - toast->Size().x / 2);

    std::string sentence;
    // This makes 330 characters, too many for one line, so the toast has to wrap and grow in
    // height instead of width.
    for (int i = 0; i < 30; i++) sentence += "many words ";
    popups->ShowPopupMessage({}, sentence, 0.5f);
    const Vector2 size = popups->GetPopupFrontAllComponent<PopupMessageTouch>()->Size();
    EXPECT_TRUE(size.x <= 1080 && size.y > 200) << size.x << " " << size.y;
    // The toast was given half a second but is still there after a whole one: a long text prolongs
    // its stay. After five seconds in all it is gone.
    Pass(1);
    EXPECT_TRUE(popups->IsShowPopup()) << "nobody can have read it yet";
    Pass(4);
    EXPECT_FALSE(popups->IsShowPopup());

    auto* own = popups->AddGetPopupObject<PopupMessageTouch>("Prefabs/2_UI/Popup/PopupMessageTouch");
    own->AddSetMessage("OK", "", {});
    const float oneLine = own->Size().y;
    // The same toast gets a longer text. It has to be measured afresh, or the text would wrap in
    // the width left by "OK".
    own->AddSetMessage("a few words more", "", {});
    EXPECT_EQ(own->Size().y, oneLine) << "the text before it was narrower";
}

TEST_F(Messages, InToastsStandAtOnceAndOverWindowsAndTakeNoTouches)
{
    // Lies in the middle of the canvas, where the toasts stand too, so the tap further down has to
    // pass through both of them.
    auto* button = (new SceneObject("button", canvas.Get()))->Add<Button>();
    button->Owner()->SetRect({.anchoredPosition = {}, .sizeDelta = {200, 100}});
    button->clicked.Add([] { Note("pressed"); });
    for (int toasts = 1; toasts <= 2; toasts++)
    {
        popups->ShowPopupMessage({}, "full", 0.5f);
        Pass(0.3f);
        // The second toast stands beside the first in the layer: it neither replaces it nor waits
        // for it to leave.
        EXPECT_EQ(canvas->FindBelow(PopupManager::POPUPFRONTALL)->Children().size(), size_t(toasts));
    }
    Tap({540, 960});
    EXPECT_EQ(Take(), "pressed ");
    popups->ShowPopupNotify(PopupNotify::confirm, 300045);
    // The window came after the toasts and must not have removed them at once.
    EXPECT_TRUE(popups->GetPopupFrontAllComponent<PopupMessageTouch>());
}

TEST_F(Messages, InToastsLeaveBeforeTheyAreReadOnlyWhenSomethingElseComes)
{
    // What happens while a toast is up: nothing, another toast, or a window.
    const std::pair<const char*, std::function<void()>> cases[] = {
        {"nothing", [] {}},
        {"toast", [this] { popups->ShowPopupMessage({}, "another one", 0.5f); }},
        {"window", [this] { popups->ShowPopupNotify(PopupNotify::confirm, 300045); }},
    };
    for (const auto& [what, comes] : cases)
    {
        popups->ShowPopupMessage({}, "a sentence that takes three seconds to read", 1);
        const Ref<PopupMessageTouch> toast = popups->GetPopupFrontAllComponent<PopupMessageTouch>();
        Pass(0.3f);
        comes();
        Pass(0.5f);
        // 0.8 seconds have passed, less than the one second the toast was given, so it stays
        // whatever came.
        EXPECT_TRUE(toast) << what << ": its own time is not over";
        Pass(0.8f);
        // After 1.6 seconds its own second is over. It leaves if something else came, and
        // otherwise stays for the time its text takes to read.
        EXPECT_EQ(bool(toast), what == std::string("nothing"));
        // Long enough for everything to leave, so that the next case starts with an empty screen.
        Pass(4);
    }
}

TEST_F(Messages, KeepTheFirstAnswerWhileTheyShrinkAway)
{
    popups->ShowPopupNotify(PopupNotify::diapay, 100, 700047, "pay", "", answer);
    Pass(0.3);
    const Ref<PopupNotify> dialog = popups->GetPopupComponent<PopupNotify>();
    EXPECT_TRUE(popups->IsShowStackPopup());
    // Asked with this dialog's own name the answer is false, although the dialog is open.
    EXPECT_FALSE(popups->IsShowStackPopup("PopupNotify"));
    Press(dialog, "Btn_Cancel");
    // Comes while the dialog is already closing, so it must not add a yes to the no.
    Press(dialog, "Btn_Dia");
    Pass(0.3);
    EXPECT_EQ(Take(), "no ");
    EXPECT_FALSE(popups->IsShowStackPopup());
}

TEST_F(Messages, OfTheQueueRiseOneAfterTheOther)
{
    for (const char* text : {"one", "two", "three"}) popups->AddMessage(text);
    std::vector<std::string> seen;
    // Looks eight times, a quarter of a second apart, and keeps a text when it differs from the
    // last one kept. A toast met twice counts once, and the list shows the order.
    for (int i = 0; i < 8; i++)
    {
        Pass(0.25f);
        const auto* toast = popups->GetPopupFrontAllComponent<PopupMessageUp>();
        if (toast && (seen.empty() || seen.back() != toast->mTxt_Message->text)) seen.push_back(toast->mTxt_Message->text);
    }
    EXPECT_THAT(seen, ElementsAre("one", "two", "three"));
}

TEST_F(Messages, ExplainAButtonThatCannotBeUsed)
{
    auto* button = (new SceneObject("buy", Engine::FindComponent<Canvas>()->Owner()))->Add<Button>();
    button->Owner()->SetRect({.anchoredPosition = {}, .sizeDelta = {200, 100}});
    button->Owner()->Add<TipTouchMessage>()->SetIDDirect(300045, eDirect::Top, 1);
    Engine::Step();
    Tap({540, 960});
    // As long as the button can be used, a touch on it brings no explanation.
    EXPECT_FALSE(popups->IsShowPopup());
    button->SetInteractable(false);

    // Added later under the same parent and with the same rectangle, so it takes the first tap. It
    // then hides itself, and the second tap falls on the disabled button.
    auto* above = (new SceneObject("above", button->Owner()->Parent()))->Add<Button>();
    above->Owner()->SetRect({.anchoredPosition = {}, .sizeDelta = {200, 100}});
    above->clicked.Add([above] { above->Owner()->SetActive(false); });
    // The pause keeps the earlier tap from being counted together with the two that follow.
    Pass(0.4);
    Tap({540, 960});
    Tap({540, 960});
    EXPECT_FALSE(popups->GetPopupFrontAllComponent<PopupMessageTouch>()) << "a double touch on what lay above asks nothing";
    Pass(0.4);

    // The group sits on the button itself; switching it off stands for a window that takes no more
    // touches.
    auto* window = button->Owner()->Add<TouchGroup>();
    window->SetEnabled(false);
    Tap({540, 960});
    EXPECT_FALSE(popups->GetPopupFrontAllComponent<PopupMessageTouch>()) << "its window closes";
    window->SetEnabled(true);
    Pass(0.4);

    // A press and one step are enough to bring the tip.
    Touches::Press({540, 960});
    Engine::Step();
    const auto* tip = popups->GetPopupFrontAllComponent<PopupMessageTouch>();
    ASSERT_TRUE(tip);
    // Above the button means half the button's height of 100 plus half the tip's own height.
    EXPECT_FLOAT_EQ(tip->Info().pos.y, 50 + tip->Size().y / 2);
    // To the left of the button 540 - 100 = 440 units are free. The text must not be broken to fit
    // in there.
    popups->ShowPopupMessageTouch(button->Owner(), 300045, " in the whole of Brindlemoor", eDirect::Left, 1);
    Text& label = *popups->GetPopupFrontAllComponent<PopupMessageTouch>()->Owner()->Find("txt_message")->Get<Text>();
    EXPECT_FLOAT_EQ(label.Owner()->Size().x, label.PreferredWidth()) << "in one line, though it covers the button";
}
