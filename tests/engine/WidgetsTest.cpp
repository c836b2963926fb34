/*
 * Builds small screens from XML templates, plays touches and keys on them, steps the engine and
 * compares what the widgets told, where they lie and how far lists have moved. Input is queued
 * first and takes effect in the frames stepped after it, so the number of steps is part of what a
 * test says. Sizes in the templates are units while touches and world rectangles are pixels, two
 * units to a pixel, which is why many expected numbers are doubled or halved. Scroll places run
 * from 1 at the start of a list to 0 at its end.
 */
#include "engine/Screen.h"
#include "engine/Touches.h"
#include "engine/drawing/Image.h"
#include "engine/objects/Canvas.h"
#include "engine/templates/Templates.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Input.h"
#include "engine/widgets/Lines.h"
#include "engine/widgets/Scroll.h"
#include "engine/widgets/Slider.h"
#include "engine/widgets/Toggle.h"
#include "tests/engine/EngineTest.h"

namespace
{
// All screens hang below one canvas, so a test can look at its children to see whether a screen is
// gone, or use it as the parent of a copy.
class WidgetsTest : public EngineTest
{
protected:
    WidgetsTest()
    {
        Screen::SetSize({540, 960}); // half a pixel a unit
        canvas = new SceneObject("Canvas");
        canvas->Add<Canvas>();
    }

    // Steps two frames, so that a test finds its screen laid out and ready for touches. Tests that
    // add objects later through Templates::Build have to step for themselves where they need it.
    SceneObject* Build(const char* xml)
    {
        SceneObject* made = Templates::Build(xml, "test", canvas);
        Engine::Step(2);
        return made;
    }

    static Vector2 PixelOf(SceneObject* object) { return object->WorldRect().Center(); }

    void Tap(SceneObject* object)
    {
        Touches::Press(PixelOf(object));
        Touches::Release(); // both before the next frame: neither may get lost
        Engine::Step(3);
    }

    // Leaves the finger down: the caller looks at the dragged state and then ends the touch
    // itself. The way is split into five moves of one frame each, so a drag of 100 pixels goes 20
    // pixels a frame and gives a list some speed.
    void Drag(Vector2 from, Vector2 by)
    {
        Touches::Press(from);
        Engine::Step();
        for (int i = 1; i <= 5; i++)
        {
            Touches::Move(from + by * (float(i) / 5));
            Engine::Step();
        }
    }

    SceneObject* canvas;
};
}

TEST_F(WidgetsTest, ATapReachesTheNearestControlAboveWhatWasHit)
{
    // Later siblings lie above earlier ones, so Cover hides Covered completely. Icon is a child of
    // Low and has no control of its own.
    SceneObject* made = Build(R"(<Node><Button name="Low" size="300 100" at="0 200"><Image name="Icon" size="50 50"/></Button>
        <Button name="Covered" size="300 100"/><Image name="Cover" size="300 100"/></Node>)");
    int low = 0, covered = 0;
    made->Find("Low")->Get<Button>()->clicked.Add([&] { low++; });
    made->Find("Covered")->Get<Button>()->clicked.Add([&] { covered++; });
    Tap(made->Find("Low/Icon"));
    // Cover has no button, yet it catches the touch. The search for a control goes up from Cover
    // through its parents, and its sibling Covered is not among them.
    Tap(made->Find("Covered"));
    EXPECT_EQ(low, 1);
    EXPECT_EQ(covered, 0);
    made->Find("Cover")->Get<Image>()->catchesTouches = false;
    Tap(made->Find("Covered"));
    EXPECT_EQ(covered, 1);
}

TEST_F(WidgetsTest, ASwitchedOffButtonTakesItsTouchAndDoesNothing)
{
    SceneObject* made =
        Build(R"(<Node><Button name="Behind" size="300 100"/><Button name="Off" size="300 100" interactable="false"/></Node>)");
    int clicks = 0;
    // Both buttons count into the same number, so 0 proves that the touch neither worked on Off
    // nor fell through to Behind.
    for (const char* name : {"Behind", "Off"}) made->Find(name)->Get<Button>()->clicked.Add([&] { clicks++; });
    Tap(made->Find("Off"));
    EXPECT_EQ(clicks, 0);
    EXPECT_TRUE(made->Find("Off")->Get<Image>()->isSwitchedOff);
    // The grey set by code and the look of a switched-off button are kept apart. Switching the
    // button on again clears isSwitchedOff only.
    made->Find("Off")->Get<Image>()->grey = 0.5f;
    made->Find("Off")->Get<Button>()->SetInteractable(true);
    Tap(made->Find("Off"));
    EXPECT_EQ(clicks, 1);
    EXPECT_FALSE(made->Find("Off")->Get<Image>()->isSwitchedOff);
    EXPECT_EQ(made->Find("Off")->Get<Image>()->grey, 0.5f) << "what code has greyed stays so";
}

TEST_F(WidgetsTest, AFingerThatRestsOnAButtonClicksOnce)
{
    SceneObject* made = Build(R"(<Node><Button name="Buy" size="300 100"/></Node>)");
    int clicks = 0;
    made->Find("Buy")->Get<Button>()->clicked.Add([&] { clicks++; });
    Touches::Press(made->Find("Buy")->WorldRect().Center());
    // However long the finger rests, nothing more than the one click on release may come of it,
    // and none may follow in the frames after.
    Engine::Step(120);
    Touches::Release();
    Engine::Step(6);
    EXPECT_EQ(clicks, 1);
}

TEST_F(WidgetsTest, AButtonMayDestroyItsScreen)
{
    SceneObject* made = Build(R"(<Node><Button name="Close" size="300 100"/></Node>)");
    int later = 0;
    auto* button = made->Find("Close")->Get<Button>();
    // The first listener destroys the button while its own event is being told. The second
    // listener must then be skipped, and nothing may fail on the dead objects.
    button->clicked.Add([&] { made->Destroy(); });
    button->clicked.Add([&] { later++; });
    Tap(made->Find("Close"));
    EXPECT_EQ(later, 0);
    EXPECT_TRUE(canvas->Children().empty());
    EXPECT_TRUE(faults.empty());
}

TEST_F(WidgetsTest, DraggingAListByAButtonMovesTheListAndPressesNothing)
{
    SceneObject* made = Build(R"(<Node><Scroll name="List" size="400 300"><Column name="Content" spacing="10">
        <Repeat n="10"><Button name="Row{i}" size="400 100"/></Repeat></Column></Scroll></Node>)");
    auto* scroll = made->Find("List")->Get<Scroll>();
    // Ten rows of 100 and nine gaps of 10 make 1090 units, of which the window shows 300. That
    // leaves 790 to scroll.
    EXPECT_EQ(scroll->Content->Size().y, 10 * 100 + 9 * 10);
    EXPECT_NEAR(scroll->Place().y, 1, 0.001f);
    int clicks = 0;
    SceneObject* first = made->Find("List/Content/Row1");
    first->Get<Button>()->clicked.Add([&] { clicks++; });

    Drag(PixelOf(first), {0, 100}); // 200 units
    // The finger is still down, so only its own way counts: 200 of 790 units is about 0.253, which
    // puts the list near 0.747. The tolerance leaves room for the stretch before a touch becomes a
    // drag.
    EXPECT_NEAR(scroll->Place().y, 1 - 200.0f / (1090 - 300), 0.02f);
    Touches::Release();
    Engine::Step(120);
    EXPECT_EQ(clicks, 0);
    EXPECT_LT(scroll->Place().y, 0.74f); // went on by its own swing

    // From the very end the finger pulls on in the same direction, beyond the content. After the
    // release the list has to return to exactly 0.
    scroll->SetPlace({0, 0});
    Drag(PixelOf(made->Find("List/Content/Row9")), {0, 150});
    Touches::Release();
    Engine::Step(120);
    EXPECT_NEAR(scroll->Place().y, 0, 0.001f);               // sprang back
    // Row1 still has a rectangle up there, but the window of the list cuts it off, for touches as
    // well.
    EXPECT_EQ(Touching::TopmostAt(PixelOf(first)), nullptr); // outside the window
}

TEST_F(WidgetsTest, AListStaysWhereAFingerHeldItBeforeLettingGo)
{
    SceneObject* made = Build(R"(<Scroll size="400 300"><Node name="Content" size="400 3000"/></Scroll>)");
    Drag(PixelOf(made), {0, 100});
    // The finger rests for 30 frames without moving, which has to use up the speed of the drag.
    // Otherwise the release would send the list on, as it does in the test before.
    Engine::Step(30);
    const float place = made->Get<Scroll>()->Place().y;
    // Makes sure that the drag did move the list: 200 of 2700 units give about 0.93.
    EXPECT_LT(place, 0.95f);
    Touches::Release();
    Engine::Step(60);
    EXPECT_NEAR(made->Get<Scroll>()->Place().y, place, 0.001f);
}

TEST_F(WidgetsTest, AListThatIsPutIntoItsWindowAgainBeginsAtItsStart)
{
    auto* scroll = Build(R"(<Scroll size="400 300"><Node name="Content" size="400 3000"/></Scroll>)")->Get<Scroll>();
    // The second round hands over the same content once more, which must not be taken for no
    // change at all.
    for (int times = 0; times < 2; times++)
    {
        scroll->SetPlace({0, 0.5f});
        scroll->SetContent(scroll->Content.Get());
        EXPECT_EQ(scroll->Place().y, 1);
    }
}

TEST_F(WidgetsTest, ASwingEndsUnderAFingerAndWhenTheListIsHidden)
{
    SceneObject* made = Build(R"(<Scroll size="400 600"><Node name="Content" size="400 9000"><Button/></Node></Scroll>)");
    auto* scroll = made->Get<Scroll>();
    int clicks = 0;
    made->GetBelow<Button>()->clicked.Add([&] { clicks++; });
    // Sets the list swinging, does what is given and tells whether the list then kept its place
    // for 30 frames. Two frames pass after the release, so the place is taken while the swing is
    // under way.
    const auto staysAfter = [&](const std::function<void()>& stop) {
        Drag(PixelOf(made), {0, 100});
        Touches::Release();
        Engine::Step(2);
        const Vector2 place = scroll->Place();
        stop();
        Engine::Step(30);
        return scroll->Place() == place;
    };
    // The counter-check: with nothing to stop it the list moves on. Without this the two checks
    // below could pass on a list that never swung.
    EXPECT_FALSE(staysAfter([] {}));
    EXPECT_TRUE(staysAfter([&] { Tap(made); }));
    // The touch that stopped the list lay on the button that fills the content, and it must not
    // count as a click. Once the list is at rest the same tap does, as the end shows.
    EXPECT_EQ(clicks, 0);
    EXPECT_TRUE(staysAfter([&] {
        // Hidden and shown again before a frame has passed, the list must still have lost its
        // swing.
        made->SetActive(false);
        made->SetActive(true);
    }));
    Tap(made);
    EXPECT_EQ(clicks, 1);
}

TEST_F(WidgetsTest, OfTwoListsInEachOtherTheOneMovesThatGoesTheFingersWay)
{
    // The content of the outer list is named by its attribute, as the inner list has a node called
    // Content of its own.
    SceneObject* made = Build(R"(<Scroll size="400 600" Content="Rows"><Node name="Rows" size="400 3000">
        <Scroll name="Inner" horizontal="true" vertical="false">
          <Node name="Content" size="3000 3000"/></Scroll></Node></Scroll>)");
    auto *outer = made->Get<Scroll>(), *inner = made->Find("Rows/Inner")->Get<Scroll>();
    for (const Vector2 way : {Vector2{10, 100}, Vector2{100, 10}})
    {
        const Vector2 outerWas = outer->Place(), innerWas = inner->Place();
        Drag(PixelOf(made), way);
        // Holding still takes the speed out, so that no swing from the first way is measured in
        // the second.
        Engine::Step(30);
        Touches::Release();
        Engine::Step();
        // Each list must move exactly when its direction is the larger part of the way: {10, 100}
        // moves only the outer one, {100, 10} only the inner one.
        EXPECT_EQ(std::abs(outer->Place().y - outerWas.y) > 0.01f, way.y > way.x);
        EXPECT_EQ(std::abs(inner->Place().x - innerWas.x) > 0.01f, way.x > way.y);
    }
}

TEST_F(WidgetsTest, ADragThatIsBrokenOffSaysSoAndHearsNoMore)
{
    SceneObject* made = Build(R"(<Image is="TouchEvents" size="100 100"/>)");
    std::string told;
    made->Get<TouchEvents>()->AddListener(TouchEvents::Drag, [&](const TouchInfo&) { told += "drag "; });
    made->Get<TouchEvents>()->AddListener(
        TouchEvents::DragEnd, [&](const TouchInfo& touch) { told += touch.isCancelled ? "cancelled " : "dropped "; });
    // Hiding the object has to stay the last case, since nothing shows it again afterwards.
    const std::pair<std::function<void()>, const char*> cases[] = {{[] { Touches::Release(); }, "dropped "},
        {Touches::CancelAll, "cancelled "}, {[&] { made->SetActive(false); }, "cancelled "}};
    for (const auto& [end, heard] : cases)
    {
        Drag(PixelOf(made), {150, 0});
        told.clear();
        end();
        // A finger that goes on after the drag has ended must add nothing: told has to hold the
        // one word for the end, without a further "drag " and without a second end.
        Touches::Move({5, 5});
        Touches::Release();
        Engine::Step(3);
        EXPECT_EQ(told, heard);
    }
}

TEST_F(WidgetsTest, ATouchMeansWhatWasThereWhenTheFingerCameDown)
{
    // Growing lies above Under and would cover it, but its scale of 0 leaves it no area to be hit.
    SceneObject* made =
        Build(R"(<Node><Button name="Under" size="300 100"/><Image name="Growing" size="1000 1000" scale="0 0"/></Node>)");
    int clicks = 0;
    SceneObject* button = made->Find("Under");
    button->Get<Button>()->clicked.Add([&] { clicks++; });
    Tap(button);
    EXPECT_EQ(clicks, 1) << "what has no size yet covers nothing";

    Touches::Press(PixelOf(button));
    // Press and move arrive in one frame, and the finger is already elsewhere when that frame
    // looks at it. The touch still belongs to the button where it came down.
    Touches::Move({5, 5}); // in the same frame
    Engine::Step();
    EXPECT_EQ(Touching::Pressed(), button);
    Engine::Step();
    // A second press without a release replaces the touch that was left open. Only the new one
    // clicks, which makes two with the tap above, and no touch may remain.
    Touches::Press(PixelOf(button)); // the release got lost
    Touches::Release();
    Engine::Step(5);
    EXPECT_EQ(clicks, 2);
    EXPECT_TRUE(Touches::All().empty());
}

TEST_F(WidgetsTest, QuickTouchesAreNotForWhatHasComeInBetween)
{
    SceneObject* made = Build(R"(<Node><Button name="Below" size="300 100"/><Button name="Window" size="300 100"/></Node>)");
    int below = 0;
    made->Find("Below")->Get<Button>()->clicked.Add([&] { below++; });
    made->Find("Window")->Get<Button>()->clicked.Add([&] { made->Find("Window")->SetActive(false); });
    Tap(made->Find("Window"));
    Engine::Step(9);
    // Tap steps 3 frames and the loop adds 9, so the presses follow each other every 12 frames.
    // Each of them still counts as part of the quick run that began on Window, and Below, now
    // uncovered, gets none.
    for (int i = 0; i < 4; i++, Engine::Step(9)) Tap(made->Find("Below"));
    EXPECT_EQ(below, 0);
    // These 12 frames come on top of the 12 since the last press, and that pause ends the run.
    // Afterwards even taps 3 frames apart all count, as Below was there from the first of them.
    Engine::Step(12);
    for (int i = 0; i < 4; i++) Tap(made->Find("Below"));
    EXPECT_EQ(below, 4);
}

TEST_F(WidgetsTest, ADragThatLeavesItsSlotStaysWithIt)
{
    SceneObject* made = Build(
        R"(<Node><Image name="Slot" is="TouchEvents" size="100 100"/><Button name="Other" size="100 100" at="300 0"/></Node>)");
    auto* slot = made->Find("Slot")->Get<TouchEvents>();
    std::string told;
    const std::pair<TouchEvents::Event, const char*> events[] = {{TouchEvents::Press, "press "},
        {TouchEvents::DragStart, "start "}, {TouchEvents::DragEnd, "end "}, {TouchEvents::Release, "release "},
        {TouchEvents::Click, "click "}};
    // The name is copied into the listener, because the listener is called long after its round of
    // the loop has ended.
    for (const auto& [event, name] : events) slot->AddListener(event, [&told, name = name](const TouchInfo&) { told += name; });
    made->Find("Other")->Get<Button>()->clicked.Add([&] { told += "other "; });
    // 150 pixels are the 300 units to Other, so the finger is let go right on it. Slot still hears
    // the end and the release but no click, and Other hears nothing.
    Drag(PixelOf(made->Find("Slot")), {150, 0});
    Touches::Release();
    Engine::Step(2);
    EXPECT_EQ(told, "press start end release ");
    told.clear();
    Tap(made->Find("Slot"));
    EXPECT_EQ(told, "press release click ");
}

TEST_F(WidgetsTest, TogglesOfAGroupSwitchEachOtherOffAndTellEveryChange)
{
    SceneObject* made =
        Build(R"(<Row is="ToggleGroup"><Toggle name="A" size="100 100" isOn="true"/><Toggle name="B" size="100 100"/></Row>)");
    auto* a = made->Find("A")->Get<Toggle>();
    auto* b = made->Find("B")->Get<Toggle>();
    std::string told;
    a->changed.Add([&](bool on) { told += on ? "A+" : "A-"; });
    b->changed.Add([&](bool on) { told += on ? "B+" : "B-"; });
    Tap(b->Owner());
    // The toggle that goes off is told before the one that comes on. The exchange empties the
    // record for the next step.
    EXPECT_EQ(std::exchange(told, {}), "A-B+");
    Tap(b->Owner()); // the last one stays on
    b->SetOn(true);
    EXPECT_EQ(std::exchange(told, {}), "");
    // Silence holds for the whole group: B goes off through this call and doesn't tell it either.
    a->SetOnSilently(true);
    EXPECT_EQ(told, "");
    EXPECT_FALSE(b->isOn);
    // Unlike a tap on the last one, this may leave the group with nothing switched on, and it does
    // tell.
    made->Get<ToggleGroup>()->SetAllOff();
    EXPECT_EQ(told, "A-");
}

TEST_F(WidgetsTest, ADoubleTouchLeavesASwitchWhereItsFirstHalfPutIt)
{
    SceneObject* made = Build(R"(<Toggle size="100 100"/>)");
    for (const bool isOn : {true, false})
    {
        Tap(made);
        // The second tap comes 3 frames after the first and has to be ignored, or the toggle would
        // be back where it was. The 30 frames at the end of the round let the next tap count
        // again.
        Tap(made);
        EXPECT_EQ(made->Get<Toggle>()->isOn, isOn);
        Engine::Step(30);
    }
}

TEST_F(WidgetsTest, TogglesThatWereNeverShownKnowTheirGroup)
{
    // The row is inactive from the start, so its toggles can't rely on being shown to find their
    // group. One comes with the template and one is added later; each has to switch the other off.
    SceneObject* made = Build(R"(<Row is="ToggleGroup" active="false"><Toggle name="A" isOn="true"/></Row>)");
    auto* late = Templates::Build("<Toggle/>", "test", made)->Get<Toggle>();
    late->SetOn(true);
    EXPECT_FALSE(made->Find("A")->Get<Toggle>()->isOn);
    made->Find("A")->Get<Toggle>()->SetOn(true);
    EXPECT_FALSE(late->isOn);
}

TEST_F(WidgetsTest, ASliderFollowsTheFinger)
{
    SceneObject* made = Build(
        R"(<Node><Slider name="S" size="400 60" highest="10" wholeSteps="true" knob="Knob">
             <Image name="Knob" size="60 60"/></Slider></Node>)");
    auto* slider = made->Find("S")->Get<Slider>();
    std::vector<float> told;
    slider->changed.Add([&](float value) { told.push_back(value); });
    // The slider is 200 pixels wide, and the press in its middle gives 5. Moves of 12 pixels add
    // 0.6 each: 5.6, 6.2, 6.8, 7.4 and 8 round to 6, 6, 7, 7 and 8.
    Drag(PixelOf(slider->Owner()), {60, 0});
    EXPECT_EQ(slider->value, 8);
    // A move that rounds to the same whole step is not told again.
    EXPECT_EQ(told, (std::vector<float>{5, 6, 7, 8}));
    EXPECT_NEAR(PixelOf(slider->knob.Get()).x, slider->Owner()->WorldRect().x + 0.8f * 200, 0.01f);
}

TEST_F(WidgetsTest, RowsShareTheirRoomAmongThoseWithoutASize)
{
    SceneObject* made = Build(
        R"(<Node><Row name="R" size="600 100" spacing="10" padding="20 0"><Node name="a" size="100 50"/><Image name="b"/>
             <Image name="c"/></Row></Node>)");
    const auto span = [&](const char* name) {
        const Rect rect = made->Find(std::string("R/") + name)->WorldRect();
        const Rect row = made->Find("R")->WorldRect();
        // Doubled to get from pixels back to the units of the template, and measured from the left
        // edge of the row.
        return std::pair{(rect.x - row.x) * 2, rect.width * 2};
    };
    EXPECT_EQ(span("a"), (std::pair{20.0f, 100.0f}));
    // Of 600 units, 40 go to the padding, 20 to two gaps and 100 to a. The remaining 440 are split
    // into 220 for b and for c.
    EXPECT_EQ(span("b"), (std::pair{130.0f, 220.0f}));
    EXPECT_EQ(span("c"), (std::pair{360.0f, 220.0f}));
    made->Find("R/b")->SetActive(false);
    // A hidden item gives up its gap as well: 600 - 40 - 10 - 100 leaves 450 for c alone.
    EXPECT_EQ(span("c"), (std::pair{130.0f, 450.0f}));
}

TEST_F(WidgetsTest, ItemsTakeTheirPlacesWhateverPositionAndScaleCodeGivesThem)
{
    SceneObject* row = Build(R"(<Row size="300 100"/>)");
    // An item of no size and a mirrored one still fill a slot of 100 units; the row goes by their
    // size, not by their scale.
    for (const Vector3 scale : {Vector3{0, 0, 1}, Vector3{-1, 1, 1}, Vector3{1, 1, 1}})
    {
        SceneObject* item = Templates::Build(R"(<Image size="100 100"/>)", "test", row);
        item->Size(); // as its hooks may
        item->SetPosition({});
        item->SetScale(scale);
    }
    Engine::Step();
    // Three items of 100 fill the row of 300, so their centres lie at -100, 0 and 100 from its
    // middle.
    for (size_t i = 0; i < 3; i++) EXPECT_EQ(row->Child(i)->Position().x, -100 + 100 * float(i));
    row->Child(0)->SetPosition({7, 7, 0});
    Engine::Step();
    EXPECT_EQ(row->Child(0)->Position().x, 7) << "a row at rest lets its item be moved, as in a drag";
}

TEST_F(WidgetsTest, WhatGrowsDeepInsideMovesTheLayoutsAroundIt)
{
    SceneObject* made = Build(R"(<Node><Scroll size="400 300"><Column name="Content"><Column><Grid name="Cells" columns="4"/>
        </Column></Column></Scroll><Row size="200 100"><Row><Text name="Word" text="a"/></Row>
        <Node name="Next" size="150 50"/></Row></Node>)");
    for (int i = 0; i < 40; i++) (new SceneObject("Cell", made->FindBelow("Cells")))->MakeRect();
    // 40 cells in 4 columns make 10 rows of 100 each. No frame is stepped in between: asking for
    // the size must bring the grid and both columns around it up to date.
    EXPECT_EQ(made->FindBelow("Content")->Size().y, 1000);
    SceneObject* word = made->FindBelow("Word");
    word->Get<Text>()->SetText("a much longer text");
    EXPECT_GT(word->Size().x, 200);
    // The longer text widens the inner row, and that has to push Next along in the outer one.
    EXPECT_NEAR(word->WorldRect().Right(), made->FindBelow("Next")->WorldRect().x, 0.01f);
}

TEST_F(WidgetsTest, AFitterWaitsForWhatItsTemplateSays)
{
    // The fitter is named ahead of horizontal="false". Were it to work before that is read,
    // Wrapped would lose its width of 120 and its text would never break into lines.
    SceneObject* made = Build(R"(<Node><Text name="Free" is="SizeFitter" text="Hello" size="10 10"/>
        <Text name="Wrapped" is="SizeFitter" horizontal="false" text="Hello there" size="120 10"/><Image/></Node>)");
    for (SceneObject* each : {made, made->Copy(canvas)})
    {
        EXPECT_GT(each->Find("Free")->Size().x, 60);
        EXPECT_EQ(each->Find("Wrapped")->Size().x, 120);
        // More than one and a half times the height of a single line means that the text has
        // wrapped.
        EXPECT_GT(each->Find("Wrapped")->Size().y, 1.5f * each->Find("Free")->Size().y);
    }
}

TEST_F(WidgetsTest, AListGrowsWithItsRowsAndScrollsOnceItIsFull)
{
    SceneObject* list = Build(R"(<Scroll is="Column, SizeFitter, LayoutItem" size="400 10" horizontal="false" maxSize="400 300">
        <Column name="Content"><Node size="400 100"/></Column></Scroll>)");
    EXPECT_EQ(list->Size().y, 100);
    for (int i = 0; i < 4; i++) list->Find("Content")->Children()[0]->Copy(list->Find("Content"));
    // Five rows need 500 units, but maxSize stops the list at 300. The other 200 are scrolled, so
    // the 100 units dragged below bring the list to about a half.
    EXPECT_EQ(list->Size().y, 300);
    Engine::Step();
    Drag(PixelOf(list), {0, 50});
    Touches::Release();
    Engine::Step(60);
    EXPECT_LT(list->Get<Scroll>()->Place().y, 0.6f); // it stays where the finger has left it
}

TEST_F(WidgetsTest, AGridWrapsItsCellsAndItsFrameGrowsWithThem)
{
    SceneObject* made = Build(
        R"(<Node><Grid name="G" is="SizeFitter" size="10 10" cell="100 50" spacing="8 8" columns="3"><Repeat n="4">
             <Node name="{i}"/></Repeat></Grid></Node>)");
    SceneObject* grid = made->Find("G");
    // Three cells of 100 with two gaps of 8 give 316, and two lines of 50 with one gap give 108.
    EXPECT_EQ(grid->Size(), (Vector2{316, 108}));
    const Rect frame = grid->WorldRect(), fourth = grid->Find("4")->WorldRect();
    EXPECT_EQ(fourth.x, frame.x);
    // World coordinates grow upwards, so the second line of cells shares its y with the lower edge
    // of the frame.
    EXPECT_EQ(fourth.y, frame.y);
    (new SceneObject("5", grid))->MakeRect();
    // One cell and one gap to the right: 108 units or 54 pixels.
    EXPECT_EQ(grid->Find("5")->WorldRect().x, frame.x + 54);
}

TEST_F(WidgetsTest, AFieldTakesWhatIsTypedUpToItsLimit)
{
    SceneObject* made = Build(
        R"(<Node><Input name="Field" size="400 80" characterLimit="5"><Text name="Label"/></Input>
             <Button name="Away" size="90 90" at="0 300"/></Node>)");
    auto* field = made->Find("Field")->Get<Input>();
    std::string submitted;
    field->submitted.Add([&](const std::string& text) { submitted = text; });
    // No field has the focus yet, so this text must not turn up in the one touched next.
    Keyboard::Type("lost");
    Engine::Step();
    Tap(field->Owner());
    // Six syllables against a limit of five: the last is dropped, and Backspace takes one whole
    // syllable away, which leaves four. The limit counts characters, not the several bytes that
    // each of them takes.
    Keyboard::Type("가나다라마바");
    Engine::Step(2);
    Keyboard::Press("Backspace");
    Engine::Step(2);
    EXPECT_EQ(field->text, "가나다라");
    Keyboard::Press("Return");
    Engine::Step(2);
    EXPECT_EQ(submitted, "가나다라");
    EXPECT_FALSE(field->IsFocused());

    field->SetText("홍길");
    Tap(field->Owner());
    Keyboard::Compose("동");
    // Touching elsewhere ends the input while the third syllable is still being composed. It has
    // to go into the text, and the keyboard must be left with nothing open.
    Tap(made->Find("Away"));
    EXPECT_EQ(field->text, "홍길동") << "a syllable that was being put together counts";
    EXPECT_EQ(Keyboard::Composing(), "");

    Tap(field->Owner());
    Keyboard::Press("Escape");
    Engine::Step();
    EXPECT_FALSE(field->IsFocused());
    EXPECT_FALSE(Keyboard::WentDown("Escape")) << "it is no back key as well";
}

TEST_F(WidgetsTest, ACopiedButtonHasOnePictureOfItsOwn)
{
    SceneObject* made = Build(R"(<Node><Button name="B" size="100 100"/></Node>)");
    SceneObject* copy = made->Copy(canvas);
    // The button and its picture. A copied button finds the copied picture and must not add
    // another.
    EXPECT_EQ(copy->Find("B")->Components().size(), 2u);
}
