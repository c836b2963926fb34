// A screen that the phone lays over the whole game: the publisher's terms, the store, a sign-in, an advert. Each button closes it
// and answers with one word (click="Answer(buy)"); the back key answers with an empty one. The answer also names all toggles that
// were on.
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

    // `name` is a template in "Prefabs/4_Platform/". When there is none, this gives null and answers with an empty word on a
    // later frame.
    static PlatformSheet* Show(std::string_view name, Answered answered);
    static void Prepare(); // call it before the game has screens: what is made first hears the back key first

    void Answer(std::string word);
    void OpenPage(std::string setting);                             // the web page whose address is in that setting
    void SetText(std::string_view label, const FormatArg& text);    // a number is the id of one of the game's texts
    void SetPicture(std::string_view image, const Sprite& picture); // an empty one leaves that of the template
    CALLS(Answer, OpenPage)

    void Drop() { Owner()->Destroy(); } // closes it without an answer

private:
    Answered answered_;
};

// Stands beside a label whose template gives a text id, and shows that text. Sheets may open before the game has loaded its
// texts, so this reads the table that was shipped with the app.
class PlatformText : public Component
{
public:
    void OnCreated() override;
};
