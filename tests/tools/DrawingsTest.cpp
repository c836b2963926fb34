// What the packer makes of the drawings that figures consist of.
#include "base/storage/Files.h"
#include "base/storage/TemporaryFolder.h"
#include "engine/drawing/Looks.h"
#include "tools/pack/FigureArt.h"

#include <gmock/gmock.h>

// Has FigureArt paint small drawings and reads single pixels of the result. ArtOf writes the
// drawings to a temporary folder, Get paints one of them for a look, and PixelAt finds a point of
// the drawing in the picture. FigureArt reports to the complaints of the fixture, so what it could
// not draw can be read there afterwards.
class DrawingsTest : public testing::Test
{
protected:
    DrawingsTest() { Looks::Read("<Looks/>", "looks.xml"); } // the test before may have left none to read

    FigureArt ArtOf(const std::string& drawings)
    {
        ReplaceFile(temporary.Path() / "drawings/all.txt", drawings);
        ReplaceFile(temporary.Path() / "props.tsv", "thing\tattack\n");
        return FigureArt({temporary.Path(), temporary.Path() / "packed", &complaints});
    }

    // At a point of the drawing.
    static uint32_t PixelAt(const FigurePicture& picture, float x, float y)
    {
        // The joint is the pixel where 0,0 of the drawing lies, and size is how much of the
        // drawing one pixel covers. Heights grow upwards in the drawing and downwards in the
        // picture. With the joint at 100,100 and a size of 0.5, the point 30,24 is pixel 160,52.
        return picture.pixels.Part(int(picture.joint.x + x / picture.size), int(picture.joint.y - y / picture.size), 1, 1)
            .At(0, 0);
    }
    // Looks at red and blue only and leaves room for shading, so it does not ask for the exact
    // colour.
    static bool IsRed(uint32_t pixel) { return (pixel >> 16 & 255) > 180 && (pixel & 255) < 60; }

    TemporaryFolder temporary;
    Complaints complaints;
};

TEST_F(DrawingsTest, ShapesLieWhereTheyArePutInTheColoursOfTheirWearer)
{
    FigureArt art = ArtOf(R"(
drawing dot
  oval it 0,0 10
drawing pair
  both put dot 30,20 1 0 colour
  on oval #0000ff -30,40 20
)");
    const FigurePicture& red = art.Get("pair", {{{"colour", {1, 0, 0, 1}}}});
    EXPECT_TRUE(IsRed(PixelAt(red, 30, 24)));
    EXPECT_TRUE(IsRed(PixelAt(red, -30, 16)));
    EXPECT_GT(PixelAt(red, -30, 24) & 255, 180u) << "the blue lies on the last piece";
    // The dot around -30,20 has a radius of 10, and the blue oval around -30,40 one of 20. This
    // point is about 18 from the middle of the oval, so within it, but about 19 from that of the
    // dot. It is empty because "on" paints only where the piece before it lies.
    EXPECT_EQ(PixelAt(red, -14, 31), 0u) << "and ends at its edge";

    const FigurePicture& green = art.Get("pair", {{{"colour", {0, 1, 0, 1}}}});
    EXPECT_NE(green.sprite, red.sprite);
    EXPECT_FALSE(IsRed(PixelAt(green, 30, 24)));
    EXPECT_EQ(complaints.Count(), 0);
}

TEST_F(DrawingsTest, TheOutlineIsEquallyWideOnTheFieldAtEverySize)
{
    FigureArt art = ArtOf("drawing ball\n  oval #ff0000 0,0 30\n");
    for (const float size : {0.9f, 1.2f, 2.4f})
    {
        const FigurePicture& ball = art.Get("ball", {{}, size});
        // The trimmed width times size is the width in the drawing. Without the ball's own 60,
        // half of the rest is the outline on one side, and the size of the figure brings it to the
        // field. A width of 70 leaves 5, which is 10 on the field at size 2.
        const float outline = (float(ball.pixels.Trimmed().width) * ball.size - 60) / 2 * size;
        EXPECT_NEAR(outline, FigureOutline, 1) << size;
    }
}

TEST_F(DrawingsTest, WhatCannotBeDrawnIsToldAndLeftOut)
{
    for (const char* line : {"oval mauve 0,0 9", "blob #ff0000 0,0 9", "shape #ff0000 0,0 9,x 4,4", "limb #ff0000 4 0,0",
             "put nothing 0,0", "put ball 0,0", "both on"})
    {
        complaints = {};
        FigureArt art = ArtOf(Format("drawing ball\n  oval #ff0000 0,0 30\n  {0}\n", line));
        EXPECT_TRUE(IsRed(PixelAt(art.Get("ball"), 0, 0))) << line;
        EXPECT_THAT(complaints.Lines(), testing::ElementsAre(testing::HasSubstr("all.txt:3"))) << line;
    }
}
