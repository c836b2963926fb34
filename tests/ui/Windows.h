// What the tests of popups and pages share: a screen of 1080 x 1920 with a manager on it, windows that write down what
// happens to them, and templates made for the test.
#pragma once

#include "engine/Resources.h"
#include "engine/Screen.h"
#include "engine/Touches.h"
#include "engine/objects/Canvas.h"
#include "engine/templates/Templates.h"
#include "tests/support/GameTest.h"
#include "ui/popups/PopupManager.h"

inline std::string diary;
inline void Note(const std::string& line) { diary += line + ' '; }
inline std::string Take() { return std::exchange(diary, {}); }

// Writes its hooks down, with its tag before them.
template<class Window> class Diarist : public Window
{
public:
    std::string tag;
    bool mayClose = true;
    inline static std::function<void(Diarist&, const std::string& hook)> then; // to do something within a hook

    void OnFirstUse() override { Say("Use"); }
    void Reset() override { Say("Reset"); }
    void ShowStart() override { Say("ShowStart"); }
    void ShowEnd() override { Say("ShowEnd"); }
    void HideStart() override { Say("HideStart"); }
    void HideEnd() override { Say("HideEnd"); }
    void OnFirstFrame() override { Say("FirstFrame"); }
    FIELDS_OF(Window, tag, mayClose)

private:
    void Say(const std::string& hook)
    {
        Note(tag + hook);
        if (then) then(*this, hook);
    }
};

class DiaryPopup : public Diarist<PopupBehaviour>
{
public:
    bool IsClosePopup() override { return mayClose; }
    FIELDS_OF(Diarist<PopupBehaviour>)
};

class WindowTest : public GameTest
{
protected:
    WindowTest()
    {
        Write("Diary",
            R"(<Popup is="DiaryPopup" size="600 400"><Image name="Window"/>
                 <Button name="Btn_Close" anchor="top right" size="100 100"/></Popup>)");
        Open();
    }
    ~WindowTest() override
    {
        Engine::Close();
        Diarist<PopupBehaviour>::then = {};
        Take();
    }

    // A template "Popup/NAME", to be written before Open.
    void Write(const std::string& name, const std::string& xml) { GameTest::Write("Popup/" + name + ".xml", xml); }
    void Open()
    {
        OpenFolder();
        canvas = (new SceneObject("Canvas"))->Add<Canvas>()->Owner();
    }

    Ref<SceneObject> canvas;
};
