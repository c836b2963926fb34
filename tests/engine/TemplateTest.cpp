// Screens from XML: what becomes of elements and attributes, and what is said about faults.
#include "tests/engine/EngineTest.h"

#include "engine/Resources.h"
#include "engine/drawing/Image.h"
#include "engine/drawing/Looks.h"
#include "engine/drawing/Text.h"
#include "engine/objects/Scenes.h"
#include "engine/templates/BoundCall.h"
#include "engine/templates/Templates.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace
{
enum class Grade
{
    normal,
    rare
};
ENUM_NAMES(Grade, normal, rare)

struct Extra
{
    std::string name;
    FIELDS(name)
};

// A list of these is filled from child elements named after the field; extras nests the same way
// one level deeper.
struct Prize
{
    int32_t count = 0;
    Ref<Text> label;
    std::vector<Extra> extras;
    FIELDS(count, label, extras)
};

class Knob : public Component // stands for a button
{
public:
    BoundCall click;
    FIELDS(click)
    void Press() { click.Run(*Owner()); }
};

// Target of the field and click tests: its fields cover links to components and objects, lists,
// numbers, an enum, a vector and text. CALLS makes the two operations known by name to a click.
class Popup_ : public Component
{
public:
    Ref<Knob> mBtn_Return, tip, mBtn_Gone;
    Ref<SceneObject> box, self;
    std::vector<Ref<Text>> mTxt_Stones;
    std::vector<int32_t> chances;
    std::vector<Prize> prizes;
    Grade grade = Grade::normal;
    Vector2 hotspot;
    std::string title;
    FIELDS(mBtn_Return, tip, mBtn_Gone, box, self, mTxt_Stones, chances, prizes, grade, hotspot, title)

    std::string told;
    void OnClickApply(bool isDouble, int32_t count) { told += isDouble ? "double " + std::to_string(count) : "single"; }
    void OnFail() { throw std::runtime_error("jammed"); }
    CALLS(OnClickApply, OnFail)
};
COMPONENTS(Knob, Popup_)
}

class TemplateTest : public EngineTest
{
protected:
    static SceneObject* Build(std::string_view xml) { return Templates::Build(xml, "Test.xml", nullptr); }

    void Write(const std::string& path, const std::string& text) // into the content
    {
        EngineTest::Write(path, text);
        // Opened again after each write, so that the new file is among the content.
        Resources::Open(folder);
    }
};

TEST_F(TemplateTest, FieldsComeFromAttributesAndNodeNames)
{
    const SceneObject* root = Build(R"(
        <Popup name="PopupReturn" is="Popup_" size="900 1180" tip="mBtn_Return" box="/Stones" self="."
          mTxt_Stones="Stones/*/Count, Last"
               chances="5, 10" grade="rare" hotspot="3 4" title="a, b">
          <Node name="Stones"><Repeat n="3"><Image name="Stone{i:00}"><Text name="Count" text="x{i}"/></Image></Repeat></Node>
          <Text name="Last" text="last"/>
          <Node name="mBtn_Return" is="Knob"/>
          <prizes count="7" label="Last"/>
          <prizes count="8"> <extras name="ribbon"/> <extras name="card"/> </prizes>
        </Popup>)");
    const auto* popup = root->Get<Popup_>();
    ASSERT_TRUE(popup);
    // No attribute names this field, so the node of the same name fills it. tip takes its node
    // from the attribute, and mBtn_Gone, with neither, stays none without a fault.
    EXPECT_EQ(popup->mBtn_Return->Owner(), root->Find("mBtn_Return"));
    EXPECT_EQ(popup->tip, popup->mBtn_Return);
    EXPECT_FALSE(popup->mBtn_Gone);
    EXPECT_EQ(popup->box.Get(), root->Find("Stones"));
    EXPECT_EQ(popup->self.Get(), root);
    // Three Count texts under the star and Last: 4. The repeat counts from 1, so index 2 is
    // Stone03 with x3.
    ASSERT_EQ(popup->mTxt_Stones.size(), 4u);
    EXPECT_EQ(popup->mTxt_Stones[2]->text, "x3");
    EXPECT_EQ(popup->mTxt_Stones[2]->Owner()->Parent()->Name(), "Stone03");
    EXPECT_THAT(popup->chances, ElementsAre(5, 10));
    EXPECT_EQ(popup->grade, Grade::rare);
    EXPECT_EQ(popup->hotspot, (Vector2{3, 4}));
    // The comma splits lists such as chances, not a plain text.
    EXPECT_EQ(popup->title, "a, b");
    ASSERT_EQ(popup->prizes.size(), 2u);
    EXPECT_EQ(popup->prizes[0].label->text, "last");
    EXPECT_EQ(popup->prizes[1].count, 8);
    ASSERT_EQ(popup->prizes[1].extras.size(), 2u);
    EXPECT_EQ(popup->prizes[1].extras[1].name, "card");
    // Stones, Last and mBtn_Return; the prizes elements fill the field and become no nodes.
    EXPECT_EQ(root->Children().size(), 3u);
    EXPECT_THAT(faults, ElementsAre());
}

TEST_F(TemplateTest, EachFaultIsNamedWithItsLineAndTheRestStands)
{
    ExpectError("tags mismatch");
    const SceneObject* root = Build("<Popup is='Popup_, Ghost' mBtn_Return='Nowhere'\n chances='5, x'>\n"
                                    "<Text name='tip' txet='hello'/>\n"
                                    "<Imgae/>\n"
                                    "<Node name='box'/><Node><Node name='box'/></Node>\n"
                                    "<Node name='last' is='Knob' click='Nobody()'/></Popup>");
    ASSERT_TRUE(root->Get<Popup_>());
    EXPECT_TRUE(root->Find("last"));
    // The order shows two passes: components of the whole tree first, then fields, since a field
    // may point to a node further down. Popup/tip is found but carries a Text instead of a Knob;
    // box fits two nodes, and a link wants one.
    EXPECT_THAT(faults,
        ElementsAre("Test.xml:1: there is no component Ghost", "Test.xml:4: there is no component Imgae",
            "Test.xml:1: mBtn_Return=\"Nowhere\" finds no node",
            HasSubstr("tip=\"Popup/tip\" is a node without such a component"), HasSubstr("box=\"\" matches 2 nodes"),
            HasSubstr("chances=\"x\" cannot be read"), "Test.xml:3: txet=\"hello\" is no field of its components",
            "Test.xml:6: click=\"Nobody()\" is an operation that nobody has"));
    faults.clear();
    // XML that does not parse builds nothing at all, unlike the faults above.
    EXPECT_EQ(Build("<Node>\n<Node></Nod></Node>"), nullptr);
    EXPECT_THAT(faults, ElementsAre(HasSubstr("Test.xml:2: ")));
}

TEST_F(TemplateTest, AClickCallsTheNearestOwnerOfTheOperationAlsoInACopy)
{
    ExpectError("jammed");
    SceneObject* shown = Build(R"x(<Popup is="Popup_"><Node name="Yes" is="Knob" click="OnClickApply(true, 2)"/>
        <Node name="No" is="Knob" click="OnClickApply(false)"/><Node name="Bad" is="Knob" click="OnFail"/></Popup>)x");
    // The copy's knobs must call the copy's popup, not the one they were copied from.
    SceneObject* copy = shown->Copy(nullptr);
    // Built with nobody above it who has the operation; that is no fault, as the owner is looked
    // for when the knob is pressed.
    SceneObject* row = Build(R"x(<Node is="Knob" click="OnClickApply(false)"/>)x");
    row->SetParent(copy);
    shown->Find("Yes")->Get<Knob>()->Press();
    copy->Find("No")->Get<Knob>()->Press();
    row->Get<Knob>()->Press();
    copy->Find("Bad")->Get<Knob>()->Press();
    EXPECT_EQ(shown->Get<Popup_>()->told, "double 2");
    EXPECT_EQ(copy->Get<Popup_>()->told, "singlesingle");
    // The exception stays inside the press and is logged under the name of the popup's object.
    EXPECT_THAT(faults, ElementsAre("Popup: jammed"));
}

TEST_F(TemplateTest, ElementsStandWhereTheirAnchorsSay)
{
    const SceneObject* root = Build(R"(<Popup size="400 300">
        <Node name="all"/>
        <Node name="corner" anchor="top left" at="20 -10" size="100 50" pivot="left"/>
        <Node name="bar" anchor="bottom wide" margin="10 0" size="0 40" at="0 5"/>
        <Node name="inner" margin="10 20 30 40"/>
        <Node name="middle" size="60" scale="2" active="false"/></Popup>)");
    // Gives the rectangle in the parent's coordinates, whose middle is (0, 0); the object's own
    // scale is left out, so middle stays 60 wide.
    const auto area = [&](const char* name) {
        const SceneObject* object = root->Find(name);
        const Rect rect = object->LocalRect();
        return Rect{object->Position().x + rect.x, object->Position().y + rect.y, rect.width, rect.height};
    };
    EXPECT_EQ(area("all"), (Rect{-200, -150, 400, 300}));
    EXPECT_EQ(area("corner"), (Rect{-180, 90, 100, 50}));
    // The top left corner goes to (-200 + 20, 150 - 10) = (-180, 140). The pivot does not move the
    // rectangle, only the point called position: left means half way down, 140 - 25 = 115.
    EXPECT_EQ(root->Find("corner")->Position(), Vector3(-180, 115));
    // Margins run left, bottom, right, top: 400 - 10 - 30 = 360 and 300 - 20 - 40 = 240.
    EXPECT_EQ(area("inner"), (Rect{-190, -130, 360, 240}));
    EXPECT_EQ(area("middle"), (Rect{-30, -30, 60, 60}));
    EXPECT_FALSE(root->Find("middle")->IsActive());
    EXPECT_FALSE(Build(R"(<Node position="1 2 -0.5"/>)")->IsRect());
    // Wide stretches it between margins of 10, 400 - 20 = 380, and at lifts it 5 above the bottom
    // edge at -150.
    EXPECT_EQ(area("bar"), (Rect{-190, -145, 380, 40}));
    EXPECT_THAT(faults, ElementsAre());
}

TEST_F(TemplateTest, LooksAndUsedTemplatesAreFilledIn)
{
    Looks::Read(
        R"(<Looks><Look name="moss" is="Knob" size="200 80"><Text name="Text" text="{text}"/></Look></Looks>)", "looks.xml");
    Write("Prefabs/UI/Row.xml",
        R"(<Image name="Row" size="500 60"><Text name="Title" text="{title}"/>
             <Image look="moss" name="Go" text="{i}: {title}"/></Image>)");
    Write("Prefabs/UI/List.xml",
        R"(<Popup><Repeat n="2"><Use path="prefabs/ui/row" name="Row{i}" title="Gold {0}"/></Repeat></Popup>)");
    // Neither the case of the path nor the missing extension matters.
    const SceneObject* list = Templates::Load("prefabs/ui/LIST", nullptr);
    ASSERT_TRUE(list);
    ASSERT_EQ(list->Children().size(), 2u);
    const SceneObject* row = list->Find("Row2");
    EXPECT_EQ(row->Size(), (Vector2{500, 60}));
    // {0} names no value that was given and stays as it is, while {title} is replaced by the whole
    // text.
    EXPECT_EQ(row->Find("Title")->Get<Text>()->text, "Gold {0}");
    EXPECT_TRUE(row->Find("Go")->Get<Knob>());
    // The counter of the repeat reaches into the used template, and the look passes its text on to
    // its child.
    EXPECT_EQ(row->Find("Go/Text")->Get<Text>()->text, "2: Gold {0}");
    EXPECT_THAT(Templates::Below("prefabs"), ElementsAre("Prefabs/UI/List", "Prefabs/UI/Row"));
    EXPECT_EQ(Templates::Load("Prefabs/UI/None", nullptr), nullptr);
    EXPECT_THAT(faults, ElementsAre());

    const SceneObject* mistaken =
        Build("<Popup><Repeat n='2'>\n<Use path='prefabs/ui/row' name='Row{i}'><Node name='Own'/></Use></Repeat></Popup>");
    EXPECT_TRUE(mistaken->Find("Row2/Title"));
    // Told once, though the repeat passes the line twice.
    EXPECT_THAT(faults, ElementsAre("Test.xml:2: Use takes no children; they are left out"));
    // Looks are shared by all tests, so they must not outlast this one.
    Looks::Forget();
}

// ---- scenes ------------------------------------------------------------------------------------------------------------

TEST_F(TemplateTest, ASceneReplacesEverythingButWhatIsKept)
{
    ExpectError("no scene Nowhere");
    Write("Scenes/Login.xml",
        R"(<Scene><Node name="Title" is="Witness" tag="t"/><Node name="Door" is="Witness" tag="d" other="/Title"/></Scene>)");
    Witness* old = Witness::New("old");
    Witness* kept = Witness::New("kept", old->Owner());
    // It stands below old, which goes away with the scene, and still has to survive, as a top
    // object.
    kept->Owner()->KeepAcrossScenes();
    Witness::Take();
    EXPECT_FALSE(Scenes::Load("Nowhere"));
    EXPECT_TRUE(Scenes::Load("Login"));
    // What old tells comes before anything of the new scene, whose objects follow in the order of
    // the file.
    EXPECT_EQ(Witness::Take(), "oldD oldX tC tE dC dE ");
    EXPECT_EQ(Scenes::ActiveName(), "Login");
    ASSERT_EQ(Engine::TopObjects().size(), 3u);
    EXPECT_EQ(Engine::Find("Door")->Get<Witness>()->other.Get(), Engine::Find("Title"));
    EXPECT_EQ(faults.size(), 1u);
}

TEST_F(TemplateTest, APreparedSceneWaitsUntilItMayBeEntered)
{
    std::string many;
    for (int i = 0; i < 1000; i++) many += "<Node><Node is='Witness'/></Node>";
    Write("Scenes/Battle.xml", "<Scene>" + many + "</Scene>");
    const Ref<SceneObject> old = new SceneObject("old");
    ASSERT_TRUE(Scenes::Prepare("Battle"));
    float last = 0;
    // Progress may not fall and must reach 0.9 within 100 frames; there the scene waits for leave
    // to enter.
    for (int frames = 0; Scenes::Progress() < 0.9f; frames++)
    {
        Engine::Step();
        ASSERT_GE(Scenes::Progress(), last);
        ASSERT_LT(frames, 100);
        last = Scenes::Progress();
    }
    Engine::Step(3);
    EXPECT_EQ(Witness::Take(), "");
    EXPECT_TRUE(old);
    Scenes::EnterWhenReady();
    // Leave is given at once, the change itself comes with the next frame.
    EXPECT_TRUE(Scenes::IsPreparing());
    Engine::Step();
    EXPECT_FALSE(Scenes::IsPreparing());
    EXPECT_FALSE(old);
    EXPECT_EQ(Engine::TopObjects().size(), 1000u);
}
