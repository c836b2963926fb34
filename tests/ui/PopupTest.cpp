/*
 * Drives popups through their manager: opening, closing, answering, stacking in layers, and the
 * places they come from and stand in. The fixture writes templates, opens the player and then
 * takes the manager. Popups note their hooks and callbacks in one shared record, which Take()
 * reads and empties, so a test compares whole sequences. Without a movement an opening or closing
 * is finished within the call; with one it goes on while Pass() lets time run, and many tests act
 * in that gap.
 */
#include "tests/ui/Windows.h"

#include "engine/drawing/Image.h"
#include "engine/widgets/Button.h"

using testing::AllOf;
using testing::ElementsAre;

// Registers the type that the templates name in their "is" attribute.
COMPONENTS(DiaryPopup)

namespace
{
// Most tests open popups through Show() with settings from Info(), and change just the settings
// they are about.
class Popups : public WindowTest
{
protected:
    Popups()
    {
        for (const char* name : {"A", "B", "C"})
            Write(name,
                R"(<Popup is="DiaryPopup" tag=")" + std::string(name) + R"(." size="600 400"><Image name="Window"/></Popup>)");
        // Refuses to close from the start, through the attribute in its template.
        Write("Stubborn",
            R"(<Popup is="DiaryPopup" mayClose="false" size="600 400"><Image name="Window"/>
                 <Button name="Btn_Close" size="100 100"/></Popup>)");
        // Names no type, so whoever loads it has to add the popup component.
        Write("Plain", R"(<Popup size="600 400"><Image name="Window"/></Popup>)");
        Open();
        manager = &PopupManager::Instance();
    }

    // By default a popup goes into the stack, moves neither in nor out, is removed when closed and
    // has a backdrop that takes touches. The reason of each wish to close is noted as a number.
    static PopupInfo Info(eShow show = SHOW_STACK, eAppear movement = APPEAR_NONE)
    {
        PopupInfo info;
        info.show = show;
        info.hide = HIDE_REMOVE;
        info.appear = info.disappear = movement;
        info.isHookTouch = true;
        info.actionHide = [](int reason) { Note(std::to_string(reason)); };
        return info;
    }
    // "Init" is noted each time a popup is handed out, even one that was open already; "shown" is
    // noted when an opening is complete.
    DiaryPopup* Show(const std::string& name, PopupInfo info = Info())
    {
        return manager->AddCanvasPopup<DiaryPopup>(
            "Popup/" + name, std::move(info), [](DiaryPopup&) { Note("Init"); }, [] { Note("shown"); });
    }
    bool IsBackdropOn(const Ref<DiaryPopup>& popup) const { return popup->Owner()->Get<Image>()->IsActiveAndEnabled(); }
    // Runs the given code inside the named hook of any popup that reports it. There is one such
    // function for all popups, so a new call replaces the last. The cast relies on every reporting
    // popup being a DiaryPopup.
    static void Reopen(const std::string& hook, const std::function<void(DiaryPopup&)>& then)
    {
        Diarist<PopupBehaviour>::then = [=](Diarist<PopupBehaviour>& popup, const std::string& current) {
            if (current == hook) then(static_cast<DiaryPopup&>(popup));
        };
    }

    Ref<PopupManager> manager;
};
}

// ---- the order of calls ------------------------------------------------------------------------------------------------

TEST_F(Popups, OpenAndCloseInTheirOrder)
{
    PopupInfo still = Info();
    // Says yes only if the manager no longer counts the popup, which proves that the answer is
    // given after the popup has left.
    still.actionReturn = [this](bool isYes) { Note(isYes && !manager->PopupCount() ? "yes" : "?"); };
    still.actionReturns = [](const std::string& text) { Note("'" + text + "'"); };
    PopupInfo moving = still;
    moving.appear = moving.disappear = APPEAR_SCALE;

    DiaryPopup* popup = Show("Diary", still);
    // Without a movement the opening is complete before Init; with one, further down, Init comes
    // first and the end of the opening later.
    EXPECT_EQ(Take(), "Use Reset ShowStart ShowEnd shown Init ");
    Engine::Step();
    EXPECT_EQ(Take(), "FirstFrame ");
    popup->Answer(true);
    EXPECT_EQ(Take(), "HideStart HideEnd 0 yes '' ");

    popup = Show("Diary", moving);
    EXPECT_EQ(Take(), "Use Reset ShowStart Init ");
    Pass(0.1f);
    // Halfway through the movement the first frame has been reported, but not the end of the
    // opening.
    EXPECT_EQ(Take(), "FirstFrame ");
    Pass(0.1f);
    EXPECT_EQ(Take(), "ShowEnd shown ");
    popup->Answer(true);
    EXPECT_EQ(Take(), "HideStart ");
    // While it shrinks the popup still counts as shown, and its answer waits for the end of the
    // movement.
    EXPECT_TRUE(manager->IsShowPopup("Diary"));
    Pass(0.2f);
    EXPECT_EQ(Take(), "HideEnd 0 yes '' ");
}

TEST_F(Popups, ClosedWhileTheyOpenNeverStand)
{
    PopupInfo info = Info(SHOW_STACK, APPEAR_SCALE);
    const Ref<DiaryPopup> early = Show("Diary", info);
    // Closed before its first frame: that frame is still reported, but ShowEnd and "shown" must
    // never come.
    early->Close();
    Pass(0.3f);
    EXPECT_EQ(Take(), "Use Reset ShowStart Init HideStart FirstFrame HideEnd 0 ");
    EXPECT_FALSE(early);

    // Both hooks run during the opening itself, so the popup closes while Show is still at work on
    // it.
    for (const char* hook : {"Reset", "ShowStart"})
        for (eAppear movement : {APPEAR_NONE, APPEAR_SCALE})
        {
            Reopen(hook, [](DiaryPopup& popup) { popup.Close(); });
            Show("Diary", Info(SHOW_STACK, movement));
            Pass(0.3f);
            EXPECT_EQ(Take().find("shown"), std::string::npos) << hook;
            EXPECT_FALSE(manager->IsShowPopup()) << hook;
            EXPECT_EQ(manager->PopupCount(), 0) << hook;
        }
}

TEST_F(Popups, DoNothingWhenTheyAreTouchedWhileTheyGo)
{
    // The window of 600 by 400 stands in the middle, at (540, 960). Its button of 100 by 100 fills
    // the upper right corner, so the button's centre is at (790, 1110).
    const Vector2 closeButton{540 + 300 - 50, 960 + 200 - 50};
    PopupInfo info = Info(SHOW_STACK, APPEAR_SCALE);
    // The popup is kept when it closes, so the second call below shows the same object, which must
    // take touches again.
    info.hide = HIDE_NONE;
    const auto touch = [&](const std::function<void(DiaryPopup&)>& before) {
        DiaryPopup* popup = Show("Diary", info);
        Pass(0.2f);
        before(*popup);
        // Drops the notes of the opening and of the step before, so that what is returned comes
        // from the tap alone.
        Take();
        Tap(closeButton);
        const std::string told = Take();
        Pass(0.2f);
        return told;
    };
    EXPECT_EQ(touch([](DiaryPopup& popup) { popup.Close(); }), "");
    EXPECT_EQ(touch([](DiaryPopup&) {}), "1 HideStart "); // shown again it can be used
}

TEST_F(Popups, ARaisedOneIsTheNextToClose)
{
    const Ref<DiaryPopup> lower = Show("Diary", Info()), upper = Show("A", Info());
    // Puts the lower popup on top, so the back key has to close that one and leave the other
    // alone.
    manager->ShowCanvanPopupNoMove(lower);
    manager->PopupBackButton();
    Pass(0.3f);
    EXPECT_FALSE(manager->IsShowPopup("Diary"));
    EXPECT_TRUE(upper);
}

TEST_F(Popups, ReopenedFromTheirOwnCloseStay)
{
    // A popup that is kept reuses its object and one that is removed needs a new one; both are
    // tried with and without a movement.
    for (eHide hide : {HIDE_NONE, HIDE_REMOVE})
        for (eAppear movement : {APPEAR_NONE, APPEAR_SCALE})
        {
            PopupInfo again = Info(SHOW_STACK, movement);
            again.hide = hide;
            PopupInfo first = again;
            // The second opening uses settings without this callback, so it can be closed for
            // good; otherwise it would open itself again each time.
            first.actionReturn = [this, again](bool) { Show("Diary", again); };
            Show("Diary", first)->Close();
            Pass(0.5f);
            EXPECT_TRUE(manager->IsShowPopup("Diary"));
            EXPECT_EQ(manager->PopupCount(), 1);
            // The close of the first must not take the backdrop away from the popup that came in
            // its place.
            EXPECT_TRUE(IsBackdropOn(manager->GetPopupComponent<DiaryPopup>()));
            manager->GetPopupComponent<DiaryPopup>()->Close();
            Pass(0.5f);
            EXPECT_FALSE(manager->IsShowPopup());
        }
}

TEST_F(Popups, OpenedWhileTheOldOneStillGoesAreNew)
{
    const Ref<DiaryPopup> old = Show("Diary", Info(SHOW_STACK, APPEAR_SCALE));
    old->Close();
    Take();
    // The old popup is still shrinking. The full set of opening notes shows that a new object was
    // made instead of calling the old one back.
    const Ref<DiaryPopup> fresh = Show("Diary", Info(SHOW_STACK, APPEAR_SCALE));
    EXPECT_EQ(Take(), "Use Reset ShowStart Init ");
    Pass(0.5f);
    EXPECT_FALSE(old);
    EXPECT_TRUE(fresh->IsShow());
}

TEST_F(Popups, ClosedOnAScreenThatIsOffDoNotComeBackWithIt)
{
    PopupInfo info = Info(SHOW_STACK, APPEAR_SCALE);
    info.hide = HIDE_NONE;
    const Ref<DiaryPopup> popup = Show("Diary", info);
    // Switches the canvas off just before the close. The popup's object is kept, so it could come
    // back into view with the canvas unless the close was completed.
    canvas->SetActive(false);
    popup->Close();
    Pass(0.5f);
    canvas->SetActive(true);
    EXPECT_FALSE(popup->IsShow());
}

TEST_F(Popups, WithAFaultInTheirCodeStillCloseAndAnswer)
{
    // The errors are announced before they happen, each beginning with the name of the popup.
    ExpectError("Diary: no data");
    ExpectError("Diary: no receiver");
    Reopen("Reset", [](DiaryPopup&) { throw std::runtime_error("no data"); });
    PopupInfo info = Info();
    info.actionReturn = [](bool) { throw std::runtime_error("no receiver"); };
    Show("Diary", info)->Close();
    // Both faults leave the sequence whole: the one in Reset does not stop the opening, and the
    // one in the receiver does not keep the popup open.
    EXPECT_EQ(Take(), "Use Reset ShowStart ShowEnd shown Init HideStart HideEnd 0 ");
    EXPECT_EQ(manager->PopupCount(), 0);
}

// ---- layers ------------------------------------------------------------------------------------------------------------

TEST_F(Popups, PileUpWithOneBackdropAtATime)
{
    // C is opened last, but the dialog is in a higher layer and so has the backdrop. When it
    // closes, the backdrop passes to C, the top of the stack.
    const Ref<DiaryPopup> a = Show("A"), dialog = Show("B", Info(SHOW_STACKTOPMOST)), c = Show("C");
    EXPECT_TRUE(!IsBackdropOn(a) && IsBackdropOn(dialog) && !IsBackdropOn(c));
    dialog->Close();
    EXPECT_TRUE(!IsBackdropOn(a) && IsBackdropOn(c));
    EXPECT_TRUE(a->IsShow());
    Take();
    Show("A"); // is open already
    // No hook of an opening runs again; the open popup is just handed to the caller.
    EXPECT_EQ(Take(), "Init ");
    EXPECT_EQ(manager->PopupCount(), 2);
}

TEST_F(Popups, LetNobodyChooseAgainBeforeTheirYesWasHeard)
{
    for (const bool isYes : {false, true})
    {
        Show("A");
        const Ref<DiaryPopup> dialog = Show("B", Info(SHOW_STACKTOPMOST, APPEAR_SCALE));
        Pass(0.2f);
        dialog->Answer(isYes);
        // The dialog is still shrinking. After a no the touch already counts and closes A; after a
        // yes A is held until the dialog has gone and its answer was given.
        Tap({10, 10}); // beside both
        EXPECT_EQ(manager->IsShowPopup("A"), isYes);
        Pass(0.2f);
        Tap({10, 10});
        EXPECT_FALSE(manager->IsShowPopup("A"));
    }
}

TEST_F(Popups, InOrderAreShownOneAfterTheOther)
{
    // All three are asked for at once, but just the first is shown and the others wait.
    for (const char* name : {"A", "B", "C"}) Show(name, Info(SHOW_FRONTORDER));
    const auto seen = [this] {
        std::string names;
        for (const char* name : {"A", "B", "C"})
            if (manager->IsShowPopup(name)) names += name;
        return names;
    };
    EXPECT_EQ(seen(), "A");
    // Popups in this layer leave the back key alone.
    EXPECT_FALSE(manager->PopupBackButton());
    manager->DelFrontOrderCanvasPopup();
    EXPECT_EQ(seen(), "B");
    Tap({10, 10}); // beside it
    EXPECT_EQ(seen(), "C");
    // The third way to close one, after the manager's call and the touch on the backdrop; each of
    // the first two brought the next popup.
    manager->HidePopup("C");
    EXPECT_EQ(seen(), "");
    Show("C", Info(SHOW_FRONTALL));
    // In this layer a second call with the same name makes a second object, unlike in the stack.
    Show("C", Info(SHOW_FRONTALL));
    Engine::Step();
    EXPECT_EQ(manager->Owner()->Find(PopupBaseManager::POPUPFRONTALL)->Children().size(), 2u);
}

TEST_F(Popups, ThatWantToBeAloneCoverTheOthers)
{
    Show("A");
    Show("B", Info(SHOW_ONLY));
    // A is hidden but still counted, and comes back when B goes.
    EXPECT_FALSE(manager->IsShowPopup("A"));
    EXPECT_EQ(manager->PopupCount(), 2);
    manager->HidePopup("B");
    EXPECT_TRUE(manager->IsShowPopup("A"));
}

TEST_F(Popups, AskEachQuestionOnceAndAnswerItsCaller)
{
    const auto ask = [this](const std::string& question) {
        PopupInfo info = Info(SHOW_STACKTOPMOST);
        // The question tells dialogs of one template apart: the same question returns the open
        // dialog, another question opens a new one.
        info.question = question;
        // Leaves out the number of the reason, so the record holds just the hooks and the answers.
        info.actionHide = {};
        info.actionReturn = [question](bool isYes) { Note(question + (isYes ? "yes" : "no")); };
        return Show("Diary", info);
    };
    const Ref<DiaryPopup> pay = ask("pay?"), leave = ask("leave?");
    EXPECT_EQ(ask("pay?"), pay.Get());
    EXPECT_NE(pay, leave);
    Take();
    // Answered in the reverse order of asking, to prove that each answer reaches the one who
    // asked.
    leave->Answer(false);
    pay->Answer(true);
    EXPECT_EQ(Take(), "HideStart HideEnd leave?no HideStart HideEnd pay?yes ");
    Pass(0.1f);
    EXPECT_FALSE(pay || leave);
    // Once answered and gone, a question can be asked again.
    EXPECT_TRUE(ask("pay?"));
}

TEST_F(Popups, OpenedByTheCloseOfAllStay)
{
    PopupInfo first = Info();
    // B is opened from within the close of A, and so belongs to what comes after the removal.
    first.actionReturn = [this](bool) { Show("B"); };
    Show("A", first);
    Show("C", Info(SHOW_FRONTORDER));
    manager->RemoveAllCanvasPopup();
    // The removal is not over when its call returns: what is opened from outside before it ends is
    // removed as well.
    Show("Diary"); // meanwhile: goes, too
    Pass(0.3f);
    EXPECT_EQ(manager->PopupCount(), 1);
    EXPECT_TRUE(manager->IsShowPopup("B"));
    EXPECT_TRUE(IsBackdropOn(manager->GetPopupComponent<DiaryPopup>()));
    EXPECT_FALSE(manager->IsShowPopup("C") || manager->IsShowPopup("A") || manager->IsShowPopup("Diary"));
}

TEST_F(Popups, WithoutATemplateDontOpen)
{
    // Without a template the result is null and neither of the two callbacks runs.
    EXPECT_EQ(Show("Nobody"), nullptr);
    EXPECT_EQ(Take(), "");
    EXPECT_FALSE(manager->IsShowPopup());
}

// ---- wishes to close them ----------------------------------------------------------------------------------------------

TEST_F(Popups, CloseByButtonBackdropAndBackKey)
{
    // The window reaches from 240 to 840 across, so a touch at 30 is on the backdrop.
    const Vector2 closeButton{540 + 300 - 50, 960 + 200 - 50}, inside{540, 960}, beside{30, 960};
    struct Case
    {
        const char* what;
        std::function<void()> act;
        std::string told; // and stays open when it refuses
        bool closes;
    };
    // A wish to close is noted even if it is refused: 1 for the button, 2 for the backdrop and the
    // back key. A touch on the window itself is no wish at all.
    const Case cases[] = {
        {"its button", [&] { Tap(closeButton); }, "1 ", true},
        {"itself", [&] { Tap(inside); }, "", false},
        {"the backdrop", [&] { Tap(beside); }, "2 ", true},
        {"the back key", [&] { EXPECT_TRUE(manager->PopupBackButton()); }, "2 ", true},
    };
    for (const auto& [what, act, told, closes] : cases)
    {
        const Ref<DiaryPopup> popup = Show("Diary");
        Engine::Step();
        Take();
        popup->mayClose = false;
        act();
        EXPECT_EQ(Take(), told) << what;
        EXPECT_TRUE(popup->IsShow()) << what;
        popup->mayClose = true;
        // The same act again, now allowed: the reason comes first, then the hiding, and 0 at its
        // end.
        act();
        EXPECT_EQ(Take(), closes ? told + "HideStart HideEnd 0 " : "") << what;
        // The touch inside closed nothing, so the popup is closed here and the next case begins
        // with a new one.
        if (!closes) popup->Close();
        Pass(0.1f);
        Take();
    }
}

TEST_F(Popups, CloseByTime)
{
    PopupInfo info = Info();
    info.timer = 3;
    // The timer must close the popup although both this function and the template refuse.
    info.funcClose = [] { return false; };
    const Ref<DiaryPopup> timed = Show("Stubborn", info);
    Pass(2.9f);
    EXPECT_TRUE(timed->IsShow());
    Pass(0.2f);
    EXPECT_FALSE(timed);

    const Ref<DiaryPopup> armed = Show("Diary");
    Engine::Step();
    armed->CloseTime(0.2f);
    // With a closing time set, a touch on the backdrop no longer closes the popup early; the time
    // does.
    Tap({30, 960}); // no longer counts
    EXPECT_TRUE(armed->IsShow());
    Pass(0.2f);
    EXPECT_FALSE(manager->IsShowPopup());
}

TEST_F(Popups, CloseAtTheNextTouchBesideThem)
{
    PopupInfo info = Info();
    info.isHookTouch = false;
    // No backdrop takes the touch here; the popup watches for touches itself and closes at one
    // outside its window.
    info.isUpdateTouch = true;
    const Ref<DiaryPopup> popup = Show("Diary", info);
    Engine::Step();
    Tap({540, 960});
    EXPECT_TRUE(popup->IsShow());
    Tap({30, 960});
    EXPECT_FALSE(manager->IsShowPopup());
    info.show = SHOW_FRONTALL;
    Show("Diary", info);
    Engine::Step();
    // In the front layer even a touch on the window closes it.
    Tap({540, 960});
    EXPECT_FALSE(manager->IsShowPopup());
}

// ---- where they are ----------------------------------------------------------------------------------------------------

TEST_F(Popups, KeepWhatStandsOnThemInItsPlace)
{
    PopupInfo info = Info();
    // The window's right edge would be at 540 + 400 + 300 = 1240, so it is moved back by 160 to
    // end at 1080, with its left edge at 480. The button moves along with it, and the popup's own
    // rectangle still covers the screen.
    info.pos = {400, 0}; // too far to the right
    const Ref<DiaryPopup> popup = Show("Diary", info);
    EXPECT_EQ(popup->Owner()->WorldRect(), (Rect{0, 0, 1080, 1920}));
    EXPECT_EQ(popup->Owner()->Find("Window")->WorldRect(), (Rect{480, 760, 600, 400}));
    EXPECT_EQ(popup->Owner()->Find("Btn_Close")->WorldRect(), (Rect{980, 1060, 100, 100}));
}

TEST_F(Popups, ComeFromTheirSide)
{
    // Where a popup stands, how opaque it is and how large, at the very start of each movement.
    struct Case
    {
        eAppear appear;
        Vector2 at;
        float alpha = 1;
        Vector2 scale{1, 1};
    };
    // Fades shift by the given 100. Moves ignore it and start just outside the screen: 540 + 300 =
    // 840 to the side, 960 + 200 = 1160 below.
    const Case cases[] = {{APPEAR_NONE, {0, 0}}, {APPEAR_FADE, {0, 0}, 0}, {APPEAR_FADE_LEFT, {-100, 0}, 0},
        {APPEAR_FADE_BOTTOM, {0, -100}, 0}, {APPEAR_SCALE, {0, 0}, 1, {0.5f, 0.5f}}, {APPEAR_SCALETB, {0, 0}, 1, {1, 0.5f}},
        {APPEAR_MOVE_RIGHT, {840, 0}}, {APPEAR_MOVE_BOTTOM, {0, -1160}}};
    // Shows that a popup can open and close itself without being registered anywhere.
    Ref<PopupBase> popup = Templates::Load("Popup/Plain", canvas.Get())->Add<PopupBase>(); // of no manager
    for (const auto& [appear, at, alpha, scale] : cases)
    {
        PopupInfo info;
        info.appear = info.disappear = appear;
        info.move = 100;
        popup->Owner()->SetActive(false);
        popup->ShowMove(info);
        const auto stand = [&] {
            return std::tuple(
                popup->Owner()->GetRect().anchoredPosition, popup->Owner()->Alpha(), Vector2(popup->Owner()->Scale()));
        };
        // No time has passed since the call, so this is the starting state; 0.2 seconds later
        // everything must be at rest.
        EXPECT_EQ(stand(), std::tuple(at, alpha, scale)) << appear;
        Pass(0.2f);
        EXPECT_EQ(stand(), std::tuple(Vector2{}, 1.0f, Vector2(1, 1))) << appear;
        popup->Close();
        Pass(0.2f);
        EXPECT_FALSE(popup->IsShow());
        // After leaving by a movement the popup is put back in the middle, so no shift is left for
        // the next opening.
        EXPECT_EQ(popup->Owner()->GetRect().anchoredPosition, Vector2{});
    }
}

TEST_F(Popups, AreRaisedByTheirPlaceAndClosedOnlyInTheLayerThatIsNamed)
{
    Show("A");
    const Ref<DiaryPopup> upper = Show("B");
    // With two popups open, 2 and -1 name no place and change nothing; 0 is the lowest and brings
    // A to the top.
    for (const int index : {2, -1, 0}) manager->ShowCanvasPopup(index);
    // B is in the stack and not in the topmost layer, so this call must not close it.
    manager->DelShowTopMostCanvasPopupNoMove(upper);
    EXPECT_EQ(manager->PopupCount(), 2);
    manager->DelShowCanvasPopup();
    EXPECT_FALSE(manager->IsShowPopup("A")) << "it had come to the top";
    // Closes B after one second: it is still there at 0.9 and gone at 1.1.
    manager->Start(manager->TimerEvent(1, upper->Owner()));
    Pass(0.9);
    EXPECT_TRUE(manager->IsShowPopup("B"));
    Pass(0.2);
    EXPECT_EQ(manager->PopupCount(), 0);
}
