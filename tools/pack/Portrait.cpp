#include "tools/pack/Portrait.h"

#include "engine/drawing/Looks.h"
#include "engine/sprites/Glyphs.h"
#include "tools/pack/Painting.h"

#include <SDL2/SDL.h>

#include <algorithm>

namespace
{
constexpr int Finer = 2; // drawn so much larger, then shrunk: that keeps turned edges smooth

SDL_Texture* Upload(SDL_Renderer* renderer, const Pixels& pixels)
{
    // SDL's own drawing does not know premultiplied colours.
    Pixels plain = pixels;
    for (uint32_t& pixel : plain.data)
    {
        const uint32_t alpha = pixel >> 24;
        if (alpha == 0 || alpha == 255) continue;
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
}

Pixels Portrait(const SkeletonData& figure, const FigureArt& art, int side)
{
    SkeletonPose pose;
    pose.Rest(figure);
    if (const auto* animation = figure.FindAnimation("portrait")) pose.Apply(figure, *animation, 0);

    struct Layer
    {
        const FigurePicture* picture;
        Color tint;
        std::vector<SkeletonPose::Corner> corners;
    };
    std::vector<Layer> layers;
    Vector2 low{1e6f, 1e6f}, high{-1e6f, -1e6f};
    for (size_t slot = 0; slot < figure.slots.size(); slot++)
    {
        const SkeletonData::Picture& shown = figure.skins[0].pictures[slot];
        const auto found = art.All().find(shown.sprite.substr(shown.sprite.find('/') + 1));
        if (found == art.All().end() || pose.alphas[slot] <= 0) continue;
        Layer& layer = layers.emplace_back(Layer{&found->second, shown.tint, {}});
        pose.Shape(
            figure, slot, shown.form, {float(found->second.pixels.width), float(found->second.pixels.height)}, layer.corners);
        for (const auto& corner : layer.corners)
        {
            low = {std::min(low.x, corner.place.x), std::min(low.y, corner.place.y)};
            high = {std::max(high.x, corner.place.x), std::max(high.y, corner.place.y)};
        }
    }

    const int fine = side * Finer;
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, fine, fine, 32, SDL_PIXELFORMAT_ARGB8888);
    SDL_Renderer* renderer = SDL_CreateSoftwareRenderer(surface);
    const float scale = float(fine) / std::max(high.x - low.x, high.y - low.y);
    const Vector2 middle = (low + high) * 0.5f;
    for (const Layer& layer : layers)
    {
        SDL_Texture* texture = Upload(renderer, layer.picture->pixels);
        const auto part = [](float value) { return Uint8(value * 255 + 0.5f); };
        std::vector<SDL_Vertex> vertices;
        std::vector<int> order;
        for (const auto& corner : layer.corners)
            vertices.push_back(
                {{float(fine) / 2 + (corner.place.x - middle.x) * scale, float(fine) / 2 - (corner.place.y - middle.y) * scale},
                    {part(layer.tint.r), part(layer.tint.g), part(layer.tint.b), 255}, {corner.u, corner.v}});
        for (int first = 0; first < int(vertices.size()); first += 4)
            for (const int corner : {0, 1, 2, 0, 2, 3}) order.push_back(first + corner);
        SDL_RenderGeometry(renderer, texture, vertices.data(), int(vertices.size()), order.data(), int(order.size()));
        SDL_RenderFlush(renderer);
        SDL_DestroyTexture(texture);
    }
    // Blended onto nothing, the colours have become premultiplied.
    Pixels drawn(fine, fine);
    std::copy_n(static_cast<const uint32_t*>(surface->pixels), drawn.data.size(), drawn.data.begin());
    SDL_DestroyRenderer(renderer);
    SDL_FreeSurface(surface);
    return drawn.Scaled(side, side);
}

Pixels Shining(const Pixels& portrait)
{
    const float rim = float(portrait.width) * 0.035f;
    const int margin = InkMargin(rim);
    const Pixels smaller = portrait.Scaled(portrait.width - 2 * margin, portrait.height - 2 * margin);
    Pixels made = Inked(smaller, rim);
    Color gold;
    Looks::FindColor("sun", gold);
    for (uint32_t& pixel : made.data) pixel = Packed({gold.r, gold.g, gold.b, float(pixel >> 24) / 255});
    made.Draw(smaller, margin, margin);
    const int star = portrait.width / 3;
    const Pixels sparkles = Glyphs::Emoji("✨").Scaled(star, star);
    made.Draw(sparkles, made.width - star, 0);
    return made;
}
