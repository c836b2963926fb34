/*
 * Makes portraits of a figure from its skeleton and art. CutoutsOf poses the skeleton and gives
 * the visible pieces in the order of their slots, back to front; Photograph draws such pieces into
 * a picture, and Bust chooses which of them to show and where to cut. Portray returns the whole
 * figure and the bust, along with the thickness of the outline they already have. Fitted needs
 * that thickness to bring a view into a square with an even outline, and Shining puts a golden rim
 * and sparkles on a finished portrait.
 */
#include "tools/pack/Portrait.h"

#include "engine/drawing/Looks.h"
#include "tools/pack/Painting.h"

#include <SDL2/SDL.h>

#include <algorithm>

namespace
{
constexpr float Sharpness = 2.8f; // pixels for each unit of a skeleton of size 1
constexpr float BelowEyes = 58;   // units below the eyes at which a bust ends
constexpr float BehindEyes = 106; // units behind the eyes; a figure that reaches further back counts as long

// Makes a texture that the caller has to destroy, before the renderer goes.
SDL_Texture* Upload(SDL_Renderer* renderer, const Pixels& pixels)
{
    // SDL's own drawing does not know premultiplied colours.
    Pixels plain = pixels;
    for (uint32_t& pixel : plain.data)
    {
        const uint32_t alpha = pixel >> 24;
        if (alpha == 0 || alpha == 255) continue;
        // Divides the opacity out again: 64 at alpha 128 becomes 64 * 255 / 128 = 127. The limit
        // of 255 keeps a channel that is larger than its alpha from spilling into the next one.
        const auto part = [&](int shift) { return std::min(255u, (pixel >> shift & 255) * 255 / alpha) << shift; };
        pixel = alpha << 24 | part(16) | part(8) | part(0);
    }
    SDL_Texture* texture =
        SDL_CreateTexture(renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, plain.width, plain.height);
    SDL_UpdateTexture(texture, nullptr, plain.data.data(), plain.width * 4);
    SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
    SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
    return texture;
}

// One visible piece of the posed figure. It refers to the name in the skeleton and to the pixels
// in the art without owning them, so both have to outlive it.
struct Cutout
{
    std::string_view slot;
    const Pixels* pixels;
    std::vector<SkeletonPose::Corner> corners; // in pixels, y down
};

// The strips of a picture that bends overlap a little: where they only touched, the ground would shine through.
void CloseSeams(std::span<SkeletonPose::Corner> corners)
{
    // Four corners are a single piece without seams.
    if (corners.size() <= 4) return;
    for (size_t first = 0; first + 4 <= corners.size(); first += 4)
    {
        const auto piece = corners.subspan(first, 4);
        // Corners 0 and 2 lie opposite each other, so their mean is the middle. A strip from y 10
        // to 30 is stretched to 9.3 and 30.7, which gives neighbours an overlap of up to 1.4
        // pixels.
        const Vector2 middle = (piece[0].place + piece[2].place) * 0.5f;
        for (auto& corner : piece) corner.place = corner.place + Vector2{0, std::copysign(0.7f, corner.place.y - middle.y)};
    }
}

std::vector<Cutout> CutoutsOf(const SkeletonData& figure, const FigureArt& art)
{
    SkeletonPose pose;
    // The rest pose comes first, so that what the animation leaves alone is defined.
    pose.Rest(figure);
    if (const auto* animation = figure.FindAnimation("portrait")) pose.Apply(figure, *animation, 0);
    // Divides out the size of the root bone, so that large and small figures come out equally
    // sharp: at size 2 the scale is 1.4, and 1.4 * 2 is 2.8 again. That size must not be 0.
    const float scale = Sharpness / figure.bones[0].rest.wide;
    std::vector<Cutout> cutouts;
    for (size_t slot = 0; slot < figure.slots.size(); slot++)
    {
        const SkeletonData::Picture& shown = figure.skins[0].pictures[slot];
        // Art is found by the name after the first slash. Without a slash, npos + 1 is 0 and the
        // whole name is used.
        const auto found = art.All().find(shown.sprite.substr(shown.sprite.find('/') + 1));
        if (found == art.All().end() || pose.alphas[slot] <= 0) continue;
        const Pixels& pixels = found->second.pixels;
        Cutout& cutout = cutouts.emplace_back(Cutout{figure.slots[slot].name, &pixels, {}});
        pose.Shape(figure, slot, shown.form, {float(pixels.width), float(pixels.height)}, cutout.corners);
        // The skeleton's y points up and that of pictures down, hence the negative scale.
        for (auto& corner : cutout.corners) corner.place = corner.place * Vector2{scale, -scale};
        CloseSeams(cutout.corners);
    }
    return cutouts;
}

Rect Around(std::span<const Cutout> cutouts)
{
    // Without corners the limits stay crossed and the result has a size of 1x1, so that Photograph
    // still has something to draw on.
    Vector2 low{1e6f, 1e6f}, high{-1e6f, -1e6f};
    for (const Cutout& cutout : cutouts)
        for (const auto& corner : cutout.corners)
        {
            low = {std::min(low.x, corner.place.x), std::min(low.y, corner.place.y)};
            high = {std::max(high.x, corner.place.x), std::max(high.y, corner.place.y)};
        }
    return {low.x, low.y, std::max(high.x - low.x, 1.0f), std::max(high.y - low.y, 1.0f)};
}

// Drawn twice as large and then shrunk: else the edges of turned pieces would have steps.
Pixels Photograph(std::span<const Cutout> cutouts, const Rect& area)
{
    constexpr int Fineness = 2;
    Pixels drawn(int(area.width) * Fineness, int(area.height) * Fineness);
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, drawn.width, drawn.height, 32, SDL_PIXELFORMAT_ARGB8888);
    SDL_Renderer* renderer = SDL_CreateSoftwareRenderer(surface);
    for (const Cutout& cutout : cutouts)
    {
        SDL_Texture* texture = Upload(renderer, *cutout.pixels);
        std::vector<SDL_Vertex> vertices;
        std::vector<int> order;
        for (const auto& corner : cutout.corners)
            vertices.push_back({{(corner.place.x - area.x) * Fineness, (corner.place.y - area.y) * Fineness},
                {255, 255, 255, 255}, {corner.u, corner.v}});
        // Every four corners run around a quad, which becomes two triangles: 0 1 2 and 0 2 3, then
        // 4 5 6 and 4 6 7.
        for (int first = 0; first < int(vertices.size()); first += 4)
            for (const int corner : {0, 1, 2, 0, 2, 3}) order.push_back(first + corner);
        SDL_RenderGeometry(renderer, texture, vertices.data(), int(vertices.size()), order.data(), int(order.size()));
        // SDL queues its drawing; it has to be carried out before the texture goes and before the
        // surface is read.
        SDL_RenderFlush(renderer);
        SDL_DestroyTexture(texture);
    }
    // Blended onto nothing, the colours have become premultiplied.
    std::copy_n(static_cast<const uint32_t*>(surface->pixels), drawn.data.size(), drawn.data.begin());
    // The renderer draws into the surface, so it goes first.
    SDL_DestroyRenderer(renderer);
    SDL_FreeSurface(surface);
    return drawn.Scaled(int(area.width), int(area.height));
}

// Rounds the picture off as one half of an oval, that which lies on `side` of `middle`, and closes the cut with ink.
void CutRound(Pixels& picture, Vector2 middle, Vector2 radii, Vector2 side)
{
    // The thickness of the ink as a share of the radius: 8.4 pixels at a radius of 162.4 are about
    // 0.05, so ink starts at 0.95 of the way out and the picture ends at 1.
    const float line = 3 * Sharpness / radii.y;
    const Pixels ink = picture.Silhouette(Looks::Ink());
    for (int y = 0; y < picture.height; y++)
        for (int x = 0; x < picture.width; x++)
        {
            const Vector2 way{(float(x) - middle.x) / radii.x, (float(y) - middle.y) / radii.y};
            // Pixels on the other side of the middle stay as they are; with side (0, 1) that is
            // the upper half.
            if (way.x * side.x + way.y * side.y < 0) continue;
            if (const float out = way.Length(); out > 1 - line) picture.At(x, y) = out > 1 ? 0 : ink.At(x, y);
        }
}

// The bust of a figure whose head and body are one. A long one, such as a shark, rears up, and its tail is left out.
Pixels ForePart(std::vector<Cutout> cutouts, Vector2 eyes)
{
    const Rect whole = Around(cutouts);
    // The figures look to the left, so what lies behind the eyes reaches to the right. Up to about
    // 297 pixels the figure is shown whole.
    if (whole.x + whole.width - eyes.x < BehindEyes * Sharpness) return Photograph(cutouts, whole);

    const Matrix rearing = BoneForm{eyes.x, eyes.y, 20, 1, 1}.Placed();
    // Turned around the eyes, which therefore stay in place and can still be used for the cut
    // below.
    for (Cutout& cutout : cutouts)
        for (auto& corner : cutout.corners) corner.place = rearing.Point(corner.place - eyes);
    const Rect area = Around(cutouts);
    Pixels bust = Photograph(cutouts, area);
    CutRound(bust, eyes - Vector2{area.x, area.y}, Vector2{1.05f, 1.2f} * (BelowEyes * Sharpness), {1, 0.8f});
    return bust;
}

Pixels Bust(std::vector<Cutout> cutouts)
{
    constexpr std::string_view leftOut[] = {"prop", "shield", "back", "tail", "wing", "wing2"};
    // Pieces are removed before `head` and `face` are looked up, since erasing would invalidate
    // those iterators.
    std::erase_if(cutouts, [&](const Cutout& cutout) { return std::ranges::count(leftOut, cutout.slot) > 0; });
    const auto find = [&](std::string_view slot) { return std::ranges::find(cutouts, slot, &Cutout::slot); };
    const auto head = find("head"), face = find("face");
    if (face == cutouts.end()) return Photograph(cutouts, Around(cutouts));
    if (head == cutouts.end()) return ForePart(cutouts, Around({face, face + 1}).Center());

    // Splits the pieces by drawing order: the head and whatever is drawn after it, and what lies
    // behind.
    const std::span<const Cutout> top(head, cutouts.end()), rest(cutouts.begin(), head);
    Rect area = Around(top);
    if (find("leg4") != cutouts.end())
        return Photograph(top, area); // below the head of a four-legged figure there are no shoulders

    const Vector2 eyes = Around({face, face + 1}).Center() - Vector2{area.x, area.y};
    // Both photographs below use this one area, so they fit over each other at (0, 0). With eyes
    // at 100 it reaches down to at least 262.4.
    area.height = std::max(area.height, eyes.y + BelowEyes * Sharpness);
    const bool hasShoulders = find("body") != cutouts.end();
    Pixels bust = Photograph(hasShoulders ? rest : top, area);
    // With shoulders the oval is as wide as the area. A head alone gets a wider one, which takes
    // less off its sides.
    CutRound(bust, {area.width / 2, eyes.y}, {area.width * (hasShoulders ? 0.5f : 0.8f), BelowEyes * Sharpness}, {0, 1});
    if (hasShoulders) bust.Draw(Photograph(top, area), 0, 0); // beards and hair hang over the cut
    return bust;
}
}

Portrait Portray(const SkeletonData& figure, const FigureArt& art)
{
    const std::vector<Cutout> cutouts = CutoutsOf(figure, art);
    const float outline = FigureOutline * Sharpness / figure.bones[0].rest.wide;
    return {{Photograph(cutouts, Around(cutouts)).Trimmed(), outline}, {Bust(cutouts).Trimmed(), outline}};
}

Pixels Fitted(const Portrait::View& view, int side, float share)
{
    const Pixels& picture = view.pixels;
    // For a side of 200, wanted is 4.4 and room 195.6. A picture of 400x300 at share 1 is scaled
    // by 0.489 to 195x146, and an outline of 5 shrinks to about 2.4, so about 2 pixels of ink are
    // added. `share` limits just the height.
    const float wanted = float(side) * 0.022f, room = float(side) - wanted;
    const float scale = std::min(room / float(std::max(picture.width, 1)), room * share / float(std::max(picture.height, 1)));
    Pixels scaled = picture.Scaled(int(float(picture.width) * scale), int(float(picture.height) * scale));
    if (const float lacking = wanted - view.outline * scale; lacking > 0.5f) scaled = Inked(scaled, lacking);
    Pixels square(side, side);
    square.Draw(scaled, (side - scaled.width) / 2, (side - scaled.height) / 2);
    return square;
}

Pixels Shining(const Pixels& portrait, const Pixels& sparkles)
{
    const float rim = float(portrait.width) * 0.035f;
    const int margin = Pixels::OutlineMargin(rim);
    // Shrunk by the margin that Inked adds again, so that the result is as large as the portrait
    // was.
    const Pixels smaller = portrait.Scaled(portrait.width - 2 * margin, portrait.height - 2 * margin);
    Pixels made = Inked(smaller, rim);
    Color gold;
    Looks::FindColor("sun", gold);
    // Colours the whole inked shape gold but keeps its opacity; the portrait drawn over it then
    // leaves just the rim to be seen.
    for (uint32_t& pixel : made.data) pixel = Packed({gold.r, gold.g, gold.b, float(pixel >> 24) / 255});
    made.Draw(smaller, margin, margin);
    // A portrait 200 wide gets sparkles of 66x66 in its upper right corner.
    const int star = portrait.width / 3;
    made.Draw(sparkles.Scaled(star, star), made.width - star, 0);
    return made;
}
