// A screen that the phone lays over the whole game: the publisher's terms, the store, a sign-in, an advert. Its buttons answer
// with one word (click="Answer(buy)"), and the back key with an empty one; the sheet is gone by then. The names of all switches
// that are on come along.
#pragma once

#include "base/Text.h"
#include "engine/objects/SceneObject.h"

#include <functional>
#include <set>
#include <string>
#include <string_view>

class Sprite;

class PlatformSheet : public Component
{
public:
    using Answered = std::function<void(const std::string& word, const std::set<std::string>& switches)>;

    // From "Prefabs/4_Platform/". Without such a template nobody is asked: null, and an empty answer on a later frame.
    static PlatformSheet* Show(std::string_view name, Answered answered);
    static void Prepare(); // before the screens of the game, so that the back key reaches a sheet first

    void Answer(std::string word);
    void OpenPage(std::string setting);                             // the address that stands there
    void SetText(std::string_view label, const FormatArg& text);    // or the id of one of the game's
    void SetPicture(std::string_view image, const Sprite& picture); // none: the sheet keeps its own
    CALLS(Answer, OpenPage)

    void Drop() { Owner()->Destroy(); } // nobody waits for the answer any more

private:
    Answered answered_;
};

// A label, with the id of its text, on a sheet that comes before the game has its texts: it reads those that were shipped with
// the app.
class PlatformText : public Component
{
public:
    void OnCreated() override;
};
