// What the packer makes of authored tables, and what the check tells their authors.
#include "tools/check/Content.h"
#include "base/storage/Files.h"
#include "base/storage/Settings.h"
#include "base/storage/TemporaryFolder.h"
#include "tables/TableCipher.h"
#include "tools/pack/Steps.h"
#include "ui/PopupBehaviour.h"

#include <nlohmann/json.hpp>

#include <gmock/gmock.h>

using testing::Contains;
using testing::HasSubstr;
using testing::Not;
using testing::UnorderedElementsAre;

namespace
{
// Writes small authored files into a temporary folder and looks at what PackTables and the checks
// make of them. Stall is a window that exists only for the test of templates; its fields are the
// names that nodes have to bear. Tests of the packer call Write and Pack and then compare versions
// or packed text. Tests of the check write all their files first, then build a Content over both
// folders, run the checks on it and search its complaints for file, line and reason.
class Stall : public PopupBehaviour
{
public:
    Ref<SceneObject> roof_, lamp_, sign_, owner_, scale_;
    FIELDS_OF(PopupBehaviour, roof_, lamp_, sign_, owner_, scale_)
};
COMPONENTS(Stall)
}

class ContentTest : public testing::Test
{
protected:
    ContentTest()
    {
        // The packer enciphers with this key, and the first test reads its table back with the
        // same setting.
        Settings::Set("table_key", "QUJDREVGR0hJSktMTU5PUFFSU1RVVldY");
        // Both lists have a heading and no rows. The checks throw when a list is missing, so an
        // empty one has to be there.
        ReplaceFile(folder / "rows.tsv", "table\tcolumn\tvalues\n");
        ReplaceFile(folder / "texts.tsv", "values\tids\n");
    }

    void Write(const std::string& file, const std::string& text) { ReplaceFile(folder / "content" / file, text); }
    void Pack()
    {
        Complaints complaints;
        PackTables({folder / "content", folder / "packed", &complaints});
    }
    int VersionOf(const std::string& table)
    {
        const auto config = nlohmann::json::parse(*ReadWholeFile(folder / "packed/config/LIVE/AOS/zorna_config.json"));
        // The field tabledata is a string that holds JSON itself, so it takes a second parse. The
        // tables are named in it with "JSON" in front.
        return nlohmann::json::parse(config["tabledata"].get<std::string>())["JSON" + table];
    }

    // Has to stand before folder, which is made from its path.
    TemporaryFolder temporary;
    const std::filesystem::path folder = temporary.Path();
};

TEST_F(ContentTest, ATableGetsAHigherVersionWheneverItChanges)
{
    Write("tables/item_table.tsv", "id\tresourcename\n10001\tgold\n");
    // The file gets a backslash and an n between a and b. The packer turns them into a real line
    // break, as the packed row shows below.
    Write("texts/ui.tsv", "id\tKR\tEN\tCH_T\n5\t가\ta\\nb\t中\n");
    Pack();
    const int items = VersionOf("item_table"), texts = VersionOf("string_table");
    // Packing again without a change must not raise the version, or players would download the
    // same table once more.
    Pack();
    EXPECT_EQ(VersionOf("item_table"), items);
    Write("tables/item_table.tsv", "id\tresourcename\n10001\tcoin\n");
    Pack();
    EXPECT_GT(VersionOf("item_table"), items);
    EXPECT_EQ(VersionOf("string_table"), texts);

    const std::string shipped = *ReadWholeFile(folder / "packed/JsonTableAES/JSONstring_table.txt");
    EXPECT_EQ(TableVersion(shipped), std::to_string(texts));
    const auto rows = nlohmann::json::parse(*DecipherTable(shipped, "JSONstring_table", Settings::Get("table_key")));
    EXPECT_EQ(rows[0]["EN"], "a\nb");
    EXPECT_EQ(rows[0]["Description"], "") << "every row carries every column";
}

TEST_F(ContentTest, AComputedTableFollowsThoseItIsMadeOf)
{
    // The script copies one table into another, so the computed table shows at once which reward
    // it was made from. In the second round the script is the same and only its source has
    // changed, and still it has to run again.
    Write("growth.py",
        "import sys\nrows = open(sys.path[0] + '/tables/quest_daily.tsv').read()\n"
        "open(sys.argv[1] + '/quest_achievement.tsv', 'w').write(rows)\n");
    for (const char* reward : {"10001=5", "10001=60"})
    {
        Write("tables/quest_daily.tsv", Format("name\treward\ncombo\t{0}\n", reward));
        Pack();
        EXPECT_THAT(*ReadWholeFile(folder / "packed/.growth/quest_achievement.tsv"), HasSubstr(reward));
    }
}

TEST_F(ContentTest, APartOfAWindowThatNoNodeIsNamedAfterIsAMistakeUnlessMeant)
{
    for (const char* root : {"content", "packed"})
    {
        const auto folder = this->folder / root / "Prefabs/2_UI";
        // An empty owner_ says that the part is left out on purpose, while the path of scale_
        // leads nowhere and is told. Stall1 has no lamp_ and Stall2 no roof_, but each is found in
        // the other window, so neither is a mistake. No window has a sign_, as the second
        // misspells it, and that is told once.
        ReplaceFile(folder / "Stall1.xml", R"(<Popup is="Stall" owner_="" scale_="Box/Scale"><Node name="roof_"/></Popup>)");
        ReplaceFile(folder / "Stall2.xml", R"(<Popup is="Stall"><Node name="lamp_"/><Node name="sgin_"/></Popup>)");
    }
    Content content(folder / "content", folder / "packed");
    CheckTemplates(content, folder / "content", folder / "packed");
    std::vector<std::string> lines = content.complaints.Lines();
    // The folders lack much that a whole game has. Complaints about that are dropped, so that the
    // rest can be compared exactly.
    std::erase_if(lines, [](const std::string& line) { return line.find("Stall") == std::string::npos; });
    EXPECT_THAT(lines,
        UnorderedElementsAre(
            HasSubstr("Stall1.xml:1: scale_=\"Box/Scale\" finds no node"), HasSubstr("1: sign_: Stall finds no")));
}

TEST_F(ContentTest, ANameThatTheGameWouldLookForInVainIsAMistake)
{
    // Puts files straight among the packed ones, without the packer. Each has a misspelled word
    // that the game would only miss while running.
    const auto pack = [&](const char* file, const char* text) { ReplaceFile(folder / "packed" / file, text); };
    pack("effects/hit.txt", "particles shapes/red\n brust 3\n");
    pack("Skeletons/cat.txt", "bone root 0 0\nbnoe head 0 0\n");
    pack("clips/panel.txt", "state closed\n . alpha 0:1\nstate open\n . alhpa 0:1\n");
    pack("Prefabs/Panel.xml", R"(<Node is="Animator" clips="Clips/panel"/>)");
    pack("Prefabs/Cat.xml", R"(<Node is="Skeleton, SkeletonUnitObject" data="Skeletons/cat"><mSODataEffect>
        <lstEffect goeffect="Prefabs/3_FX/smahs"><lsttarget audioclip="skill_smahs"/></lstEffect></mSODataEffect></Node>)");
    Write("tables/base_table.tsv", "name\nfevr_time\n");
    Content content(folder / "content", folder / "packed");
    CheckTemplates(content, folder / "content", folder / "packed");
    CheckAskedRows(content, folder);
    const std::vector<std::string> lines = content.complaints.Lines();
    for (const char* wanted :
        {"brust", "bnoe", "alhpa", "Prefabs/3_FX/smahs", "skill_smahs", "base_table.tsv:2: name: ", " fever_time"})
        EXPECT_THAT(lines, Contains(HasSubstr(wanted)));
}

TEST_F(ContentTest, TheCheckDoesNotPassWithoutItsLists)
{
    Content content(folder / "content", folder / "packed");
    // A missing list must not pass for an empty one, or the check would find nothing to complain
    // about and succeed.
    EXPECT_THROW(CheckAskedRows(content, folder / "gone"), std::logic_error);
    EXPECT_THROW(CheckTexts(content, folder / "gone", folder / "content/src"), std::logic_error);
}

TEST_F(ContentTest, AComplaintSaysWhereAndWhat)
{
    Write("tables/item_table.tsv", "id\titem_name\tprice\n10001\t5\t1\n10001\t6\t1\n1e\t5\t1\n10006\t5\t1\n");
    // Item 10009 is in no row of the item table. Item 10006 is there, so its complaint is another
    // one: nothing can be had for it.
    Write("tables/quest_daily.tsv", "name\tstrname\treward\ngethero\t5\t10001=5*stage\nsleep\t5\t10009=1\ncombo\t5\t10006=1\n");
    Write("texts/ui.tsv", "id\tKR\tEN\tCH_T\n5\t{0} 개\t{0} of {1}\t\n");
    Write("src/Shop.cpp", "Wait(604'800); // 300001\nSetText(label, isSold ? 300045 : 5);");
    Content content(folder / "content", folder / "packed");
    CheckKeys(content);
    CheckReferences(content);
    CheckTexts(content, folder, folder / "content/src");
    const std::vector<std::string> lines = content.complaints.Lines();
    for (const char* wanted : {"item_table.tsv:1: price: ", "item_table.tsv:3: id: 10001 stands at",
             "item_table.tsv:4: id: \"1e\" is no whole number", "item_table.tsv:3: item_name: there is no text 6",
             "quest_daily.tsv:2: reward: \"10001=5*stage\" is no reward", "quest_daily.tsv:3: name: \"sleep\" is none of",
             "quest_daily.tsv:3: reward: there is no item 10009", "quest_daily.tsv:4: reward: nothing can be had for item 10006",
             "ui.tsv:2: KR: text 5 has other values than in English", "ui.tsv:2: CH_T: text 5 is missing",
             "ui.tsv:2: EN: text 5 asks for {1}", "Shop.cpp:2: there is no text 300045"})
        EXPECT_THAT(lines, Contains(HasSubstr(wanted)));
    // The name gethero is a known one. Only its reward is wrong, so the name must not be told as
    // well.
    EXPECT_THAT(lines, Not(Contains(HasSubstr("quest_daily.tsv:2: name"))));
    EXPECT_THAT(lines, Not(Contains(HasSubstr("Shop.cpp:1"))));
}
