// Pictures painted from recipes: what a recipe says stands in the picture, and a broken one can be seen and is told.
#include "base/storage/TemporaryFolder.h"
#include "engine/drawing/Looks.h"
#include "tools/pack/Steps.h"

#include <gmock/gmock.h>

#include <fstream>
#include <sys/wait.h>
#include <unistd.h>

namespace fs = std::filesystem;

namespace
{
// Packs pictures and figures from files in a temporary folder and looks at pixels, files and
// complaints. SetUp lays down a drawing and the looks that the recipes use, Write adds or changes
// a file, Pack runs the packer and returns its complaints, and Picture reads a result of the atlas
// Things. Several tests pack more than once over the same folder, as they are about what is done
// again, what is kept and what is removed.
class Pictures : public testing::Test
{
protected:
    void SetUp() override
    {
        fs::create_directories(root / "content/pictures");
        fs::create_directories(root / "content/drawings");
        // A red square from -50 to 50 either way, named after an emoji, so a coin in a recipe is
        // easy to tell by its colour.
        Write("content/drawings/icons.txt", "drawing 🪙\n flat poly #ff0000 -50,50 50,50 50,-50 -50,-50\n");
        Write("content/looks.xml",
            R"(<Looks><Colours ink="#000000" moss="#00ff00"/><Shape name="red" ground="#ff0000"/><Shape name="feet" like="red"/></Looks>)");
    }
    // The looks are reached through static calls and would otherwise stay for the tests that
    // follow.
    void TearDown() override { Looks::Forget(); }
    // The stream closes at the end of the statement, so the text is on disk before the packer
    // reads it. It makes no folders and does not complain, so the folder has to be there already.
    void Write(const char* file, const std::string& text) { std::ofstream(root / file) << text; }

    std::vector<std::string> Pack()
    {
        Complaints complaints;
        PackPictures({root / "content", root / "packed", &complaints});
        return complaints.Lines();
    }
    Pixels Picture(const std::string& name) { return ReadPicture((root / "packed/Atlas/Things" / (name + ".png")).string()); }

    const TemporaryFolder temporary;
    const fs::path root = temporary.Path();
};

TEST_F(Pictures, ShowTheLayersOfTheirRecipe)
{
    Write("content/pictures/Things.tsv",
        "name\tsize\tpicture\n"
        "area\t100 60\tshapes/red + shapes/red 20x20 at 30 10 tint moss\n"
        "half\t100\tshapes/red share 50%\n"
        "coin\t128\t🪙 64 at -32 0\n"
        "seven\t64\t\"7\" 48\n"
        "stood\t100\t🪙 40 stand 20 10\n");
    EXPECT_THAT(Pack(), testing::IsEmpty());
    const Pixels area = Picture("area");
    ASSERT_EQ(area.width, 100);
    ASSERT_EQ(area.height, 60);
    EXPECT_EQ(area.At(10, 50), 0xffff0000);
    EXPECT_EQ(area.At(80, 20), 0xff00ff00); // right and up of the middle
    EXPECT_NEAR(Picture("half").At(50, 50) >> 24, 128, 1);
    const Pixels coin = Picture("coin");
    // The middle of the picture is 64, and -32 moves the coin's middle to 32. It covers about 0 to
    // 64, which leaves 100 empty.
    EXPECT_EQ(coin.At(32, 64) >> 24, 255);
    EXPECT_EQ(coin.At(100, 64), 0);
    EXPECT_NEAR(coin.Trimmed().width, 64, 4); // with its outline
    const Pixels stood = Picture("stood");
    EXPECT_EQ(stood.At(70, 89) >> 24, 255); // its lower edge, 10 above the picture's
    // The coin is 40 wide and stands 20 right of the middle, so it spans 50 to 90. Column 44 lies
    // left of that, and only the shadow can have coloured it.
    EXPECT_EQ(stood.At(44, 90), 0xffff0000) << "the shadow is wider than the foot";
    EXPECT_EQ(stood.At(70, 99), 0);
}

TEST_F(Pictures, PutADrawingAtItsOwnPlaceOrFitItAndFollowItsChanges)
{
    fs::create_directories(root / "content/pictures/drawn");
    // The box is 20 wide and 10 high and does not lie around 0,0. Placed at 0 -40 it keeps its own
    // place as well: its left edge is 50 + 10 = 60, and its top is 50 - (20 - 40) = 70. Given a
    // size of 80, it is fitted to that width instead.
    Write("content/pictures/drawn/things.txt", "drawing box\n flat poly #ff0000 10,10 30,10 30,20 10,20\n");
    Write("content/pictures/Things.tsv",
        "name\tsize\tpicture\n"
        "placed\t100\tdrawn/box plain at 0 -40\n"
        "fitted\t100\tdrawn/box 80 plain haze moss 100%\n");
    EXPECT_THAT(Pack(), testing::IsEmpty());
    EXPECT_EQ(Picture("placed").Part(60, 70, 20, 10).data, std::vector<uint32_t>(200, 0xffff0000));
    EXPECT_EQ(Picture("placed").Trimmed().width, 20);
    EXPECT_EQ(Picture("fitted").Trimmed().width, 80);
    // A haze of 100% covers the red of the box wholly.
    EXPECT_EQ(Picture("fitted").At(50, 50), 0xff00ff00);

    // Only the drawing changes and the recipe stays as it was. The picture has to be painted again
    // all the same, now 40 wide for a radius of 20.
    Write("content/pictures/drawn/things.txt", "drawing box\n flat oval #ff0000 0,0 20\n");
    Pack();
    EXPECT_EQ(Picture("placed").Trimmed().width, 40);
}

TEST_F(Pictures, AreDueAgainWhenThePackerWasKilledOverThem)
{
    Complaints complaints;
    const Folders folders{root / "content", root / "packed", &complaints};
    // The Due lives only for this expression. When it goes in the ordinary way the work counts as
    // done, so the second call finds nothing due.
    const auto isDue = [&] { return bool(Due(folders, "pictures", {root / "content"})); };
    EXPECT_TRUE(isDue());
    EXPECT_FALSE(isDue());
    // Gives the packer something new to do, as nothing is due after the two calls above.
    Write("content/pictures/Things.tsv", "name\tsize\tpicture\n");
    const pid_t packer = fork();
    if (packer == 0)
    {
        const Due cutShort(folders, "pictures", {root / "content"});
        // Leaves the process without running destructors, as a kill would. The Due in the child
        // never gets to mark its work as done, so the parent has to find it due still.
        _exit(0);
    }
    waitpid(packer, nullptr, 0);
    EXPECT_TRUE(isDue());
}

TEST_F(Pictures, AreDueAgainWhenOneCouldNotBeWrittenAndWhenThePackerHasChanged)
{
    Write("content/pictures/Things.tsv", "name\tsize\tpicture\narea\t40\tshapes/red\n");
    const fs::path picture = root / "packed/Atlas/Things/area.png", sizes = root / "packed/Atlas/Things.tsv";
    // A folder in the place of the file makes the writing fail. Once it is removed, the next Pack
    // has to do the work although no content has changed.
    fs::create_directories(sizes); // the file can't be written
    EXPECT_ANY_THROW(Pack());
    fs::remove(sizes);
    Pack();
    EXPECT_TRUE(fs::is_regular_file(sizes));

    fs::remove(picture);
    fs::create_directories(root / "tools/pack");
    // The content is still the same. That the deleted picture comes back shows that a change in
    // the packer's own source makes the work due.
    Write("tools/pack/Brush.cpp", "softer");
    Pack();
    EXPECT_TRUE(fs::exists(picture));
}

TEST_F(Pictures, OfAFigureThatIsGoneAndAllElseOfItGoToo)
{
    fs::create_directories(root / "packed/.growth");
    fs::create_directories(root / "content/skeletons");
    fs::create_directories(root / "content/Prefabs/1_Character/mob");
    Write("content/skeletons/box.txt", "bone root 0 0\nskin default\nanimation idle 1\n  root x 0:0\n");
    Write("content/Prefabs/1_Character/mob/scarecrow.xml", "<Node/>");
    // Each call replaces both lists as a whole, so a name left out of the second call is a figure
    // that is gone.
    const auto pack = [&](const std::string& figures, const std::string& heroes) {
        Write("content/figures.tsv", "name\trig\n" + figures);
        Write("packed/.growth/hero_table.tsv", "id\tprefab_name\n" + heroes);
        Complaints complaints;
        const Folders folders{root / "content", root / "packed", &complaints};
        PackCopies(folders);
        PackFigures(folders);
        EXPECT_THAT(complaints.Lines(), testing::IsEmpty());
    };
    const auto isThere = [&](const char* file) { return fs::exists(root / "packed" / file); };
    pack("leek\tbox\nbeet\tbox\n", "3101001\tleek\n3101002\tbeet\n");
    EXPECT_TRUE(isThere("Skeletons/leek.txt") && isThere("Prefabs/1_Character/mob/leek.xml"));
    pack("beet\tbox\n", "3101002\tbeet\n");
    // Only what was made for leek goes. The files of beet stay, and so do the skeleton box that
    // both are built on and the scarecrow, which is in neither list.
    EXPECT_FALSE(isThere("Skeletons/leek.txt") || isThere("Prefabs/1_Character/mob/leek.xml"));
    EXPECT_TRUE(isThere("Skeletons/beet.txt") && isThere("Prefabs/1_Character/mob/beet.xml") && isThere("Skeletons/box.txt"));
    EXPECT_TRUE(isThere("Prefabs/1_Character/mob/scarecrow.xml")) << "it was written by hand";
}

TEST_F(Pictures, OfARenamedFileAreThereUnderItsNewNameAlone)
{
    const auto isThere = [&](const char* atlas) {
        const fs::path packed = root / "packed/Atlas" / atlas;
        // The pictures and the table of their atlas have to come and go together. The ending is
        // added to the name as text, because Odd.Stuff has a dot of its own that replacing an
        // extension would cut at.
        EXPECT_EQ(fs::exists(packed / "area.png"), fs::exists(packed.string() + ".tsv"));
        return fs::exists(packed / "area.png");
    };
    const fs::path things = root / "content/pictures/Things.tsv", stuff = root / "content/pictures/Odd.Stuff.tsv";
    Write("content/pictures/Things.tsv", "name\tsize\tpicture\narea\t40\tshapes/red\n");
    Pack();
    EXPECT_TRUE(isThere("Things"));
    fs::rename(things, stuff);
    Pack();
    // The second Pack has nothing new to do. It must neither bring the old atlas back nor remove
    // the new one.
    Pack();
    EXPECT_TRUE(isThere("Odd.Stuff") && !isThere("Things"));
    fs::rename(stuff, things);
    Pack();
    EXPECT_TRUE(isThere("Things") && !isThere("Odd.Stuff"));
}

TEST_F(Pictures, OfASkeletonThatIsLikeItselfAreAMistakeOfItsFile)
{
    fs::create_directories(root / "content/skeletons");
    // Following "like" from here would lead back to the same file without end. The packer has to
    // stop and name the file.
    Write("content/skeletons/snake.txt", "like snake\n");
    Write("content/figures.tsv", "name\trig\n");
    Complaints complaints;
    PackFigures({root / "content", root / "packed", &complaints});
    EXPECT_THAT(complaints.Lines(), testing::Contains(testing::HasSubstr("skeletons/snake.txt")));
}

TEST_F(Pictures, ShowTheDrawingThatBearsTheNameOfAnEmoji)
{
    fs::create_directories(root / "content/Prefabs");
    Write("content/Prefabs/Purse.xml", R"(<Image sprite="emoji/🪙"/>)");
    Write("content/pictures/Things.tsv", "name\tsize\tpicture\ncoin\t128\t🪙\n");
    EXPECT_THAT(Pack(), testing::IsEmpty());
    EXPECT_EQ(Picture("coin").At(64, 64), 0xffff0000);
    // No recipe lists this picture. The sprite named in Purse.xml is enough to have it made, and
    // it shows the red drawing too.
    EXPECT_EQ(ReadPicture((root / "packed/Atlas/emoji/🪙.png").string()).At(128, 128), 0xffff0000);
}

TEST_F(Pictures, ThatCannotBePaintedAreToldWithTheirLineAndReplaced)
{
    fs::create_directories(root / "content/Prefabs");
    Write("content/Prefabs/Purse.xml", "<Node>\n<Image sprite=\"emoji/👛\"/></Node>");
    Write("content/pictures/Things.tsv",
        "name\tsize\tpicture\n"
        "good\t40\tshapes/red\n"
        "lost\t40\tshapes/blue\n"
        "odd\t40\t🪙 sideways\n"
        "flat\t0\t🪙\n");
    const std::vector<std::string> complaints = Pack();
    EXPECT_THAT(complaints,
        testing::ElementsAre(testing::AllOf(testing::HasSubstr("Purse.xml:2: "), testing::HasSubstr("👛")),
            testing::AllOf(testing::HasSubstr("Things.tsv:3: "), testing::HasSubstr("shapes/blue")),
            testing::AllOf(testing::HasSubstr("Things.tsv:4: "), testing::HasSubstr("sideways")),
            testing::HasSubstr("Things.tsv:5: ")));
    EXPECT_EQ(Picture("good").At(20, 20), 0xffff0000);
    // The picture that could not be painted is there in a glaring magenta, so the gap is seen in
    // the game. A picture of size 0 can't be made at all, and no file is left for it.
    EXPECT_EQ(Picture("lost").At(20, 4), 0xffff00ff);
    EXPECT_FALSE(fs::exists(root / "packed/Atlas/Things/flat.png"));

    // Nothing has changed since the first Pack, yet the same complaints have to come again. Work
    // that ended with complaints must not count as done, or the mistakes would be told only once.
    EXPECT_EQ(Pack(), complaints) << "nobody has mended anything";
}
}
