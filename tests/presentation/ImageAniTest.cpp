/*
 * Plays two pictures within one second and checks what is shown in each half and after the end.
 */
#include "presentation/ImageAni.h"
#include "engine/sprites/Pixels.h"
#include "tests/support/GameTest.h"

using FlipBook = GameTest;

TEST_F(FlipBook, ShowsEachPictureForItsShareAndEndsAsAsked)
{
    const std::vector pictures{Sprites::Make("a", Pixels(1, 1)), Sprites::Make("b", Pixels(1, 1))};
    ImageAni& book = *(new SceneObject("Book"))->Add<ImageAni>();
    const struct
    {
        bool staysShown, isLoop;
        const char* last;
        bool isShown;
    } cases[] = {{false, false, "b", false}, {true, false, "b", true}, {false, true, "a", true}};
    for (const auto& [staysShown, isLoop, last, isShown] : cases)
    {
        book.PlaySpriteAni(pictures, 1, staysShown, isLoop);
        // A reference into the component, so it follows the picture as it changes.
        const Sprite& shown = book.Owner()->Get<Image>()->sprite;
        Pass(0.4f);
        EXPECT_EQ(shown.Name(), "a");
        Pass(0.4f);
        EXPECT_EQ(shown.Name(), "b");
        Pass(0.4f);
        EXPECT_EQ(shown.Name(), last);
        EXPECT_EQ(book.Owner()->IsActive(), isShown);
    }
}
