/*
 * Shows one gallery page, picked by name on the command line, in a window or, with --save,
 * offscreen as a picture file. Page objects enter themselves in a common list when they are
 * constructed, and main looks the wanted one up there. The engine is opened before the page's
 * function runs and closed after the last frame. NewNode and Label put objects on one canvas and
 * count places from its upper left corner.
 */
#include "tools/gallery/Gallery.h"

#include "base/Device.h"
#include "base/Text.h"
#include "engine/Engine.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/Image.h"
#include "engine/drawing/Text.h"
#include "engine/objects/Canvas.h"
#include "rules/DataGlobal.h"

#include <algorithm>
#include <cstdio>

namespace
{
std::vector<const GalleryPage*>& Pages()
{
    // Made on first use, so that pages constructed before main find the list ready, whatever the
    // order in which source files are initialised.
    static std::vector<const GalleryPage*> pages;
    return pages;
}
}

GalleryPage::GalleryPage(const char* name, const char* what, void (*show)(const std::string&))
    : name(name),
      what(what),
      show(show)
{
    // Only the pointer is kept, so a page must stay at its address and live for as long as main
    // uses the list.
    Pages().push_back(this);
}

SceneObject* GalleryCanvas()
{
    static Ref<SceneObject> own; // a canvas of the gallery's own: no window of the game may stand on the platform's
    if (!own) own = (new SceneObject("Canvas"))->Add<Canvas>()->Owner();
    return own.Get();
}

void Ground(Color color)
{
    auto* object = new SceneObject("Ground", GalleryCanvas());
    object->SetRect({.anchorMin = {0, 0}, .anchorMax = {1, 1}, .anchoredPosition = {}, .sizeDelta = {}});
    auto* image = object->Add<Image>();
    image->sprite = Sprites::Find("shapes", "plain");
    image->color = color;
    object->SetFirstSibling();
}

SceneObject* NewNode(const std::string& name, Vector2 place, Vector2 size, Vector2 pivot)
{
    auto* node = new SceneObject(name, GalleryCanvas());
    // Callers count y downwards from the top edge, hence the sign: a place of {20, 50} becomes
    // {20, -50}.
    node->SetRect(
        {.anchorMin = {0, 1}, .anchorMax = {0, 1}, .pivot = pivot, .anchoredPosition = {place.x, -place.y}, .sizeDelta = size});
    return node;
}

SceneObject* Label(std::string_view text, Vector2 place, float size)
{
    // Starts without a size, because the width is known only once font size, wrapping and text are
    // set.
    SceneObject* object = NewNode(std::string(text), place, {}, {0, 1});
    auto* label = object->Add<Text>();
    label->fontSize = size;
    label->outline = size / 9;
    label->outlineColor = {0.169f, 0.106f, 0.239f, 1};
    label->wrap = false;
    label->align = {0, 1};
    label->SetText(text);
    object->SetSize({label->PreferredWidth() + 8, size * 1.5f});
    return object;
}

void ShowWorld(float halfHeight, Color sky)
{
    auto* camera = (new SceneObject("Camera"))->Add<Camera>();
    camera->orthographicSize = halfHeight;
    camera->background = sky;
}

int main(int count, char** arguments)
{
    std::string page, argument, picture;
    float seconds = 1;
    int width = 540, height = 960;
    // An option that lacks its values matches no branch of its own and counts as a plain word. The
    // first plain word is the page, the others are joined with spaces: "buttons big red" gives the
    // page "buttons" and the argument "big red".
    for (int i = 1; i < count; i++)
    {
        const std::string word = arguments[i];
        if (word == "--save" && i + 1 < count) picture = arguments[++i];
        else if (word == "--after" && i + 1 < count) seconds = ReadFloat(arguments[++i]).value_or(1);
        else if (word == "--size" && i + 2 < count)
            width = ReadInt(arguments[i + 1]).value_or(width), height = ReadInt(arguments[i + 2]).value_or(height), i += 2;
        else if (word == "--language" && i + 1 < count) DataGlobal::Language = Device::LanguageOf(arguments[++i]);
        else if (page.empty()) page = word;
        else argument += (argument.empty() ? "" : " ") + word;
    }
    const auto found = std::ranges::find_if(Pages(), [&](const GalleryPage* each) { return each->name == page; });
    if (found == Pages().end())
    {
        std::printf(
            "gallery PAGE [WHICH] [--save FILE.png [--after SECONDS]] [--size WIDTH HEIGHT] [--language ko|en|zh_TW]\n\n");
        for (const GalleryPage* each : Pages()) std::printf("  %-12s %s\n", each->name, each->what);
        // Asking without a page is a call for help and succeeds; an unknown page is an error.
        return page.empty() ? 0 : 2;
    }

    Engine::Open({.title = "Gallery: " + page,
        .width = width,
        .height = height,
        .isOffscreen = !picture.empty(),
        .isSilent = !picture.empty(),
        .contentFolder = CONTENT_FOLDER});
    (*found)->show(argument);
    if (picture.empty()) Engine::Run();
    else
    {
        // Sixty steps to a second, and at least one, so that "--after 0" still has a frame to
        // save.
        Engine::Step(std::max(1, int(seconds * 60)));
        Drawing::Save(picture);
    }
    Engine::Close();
}
