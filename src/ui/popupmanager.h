// All popups of the game, each with its opener: it knows the template, how the popup comes, and how it is set up. The last
// argument is told how the popup was closed: an int hears of each eClose, a bool or a text is its answer.
//
// An opener stands in the source file of its popup:
//
//     void PopupManager::ShowPopupStage(eTribeType tribe, Answer closed)
//     {
//         Open<PopupStage>("PopupStage", Still(closed), [&](PopupStage& popup) { popup.Init(tribe); });
//     }
#pragma once

#include "ui/popupbasemanager.h"
#include "ui/popupnotify.h"

struct DateTime;

class PopupManager : public PopupInstance<PopupManager>
{
public:
    using Closed = std::function<void(int)>;
    using Answer = std::function<void(bool)>;
    using Word = std::function<void(const std::string&)>;

    // ---- messages. An id of 0: `message` is the text ----

    void ShowPopupNotify(PopupNotify::eNotifyType type, int messageid, const std::vector<std::string>& lstmessage, const std::string& addmessage, Answer closed = {});

    // ---- the account ----

    void ShowPopupInspection(bool isappstart, const std::string& start, const std::string& end, Answer closed = {});
    void ShowPopupSecession(bool isleave, DateTime leavetime, Answer closed = {});
    void ShowPopupAccountSelect(int max, Word closed = {});

    // ---- the shop ----

    void ShowPopupDailyPackageMonthly(bool isstart, Answer closed = {});

    using PopupBaseManager::AddCanvasPopup;
    SceneObject* AddCanvasPopup(std::string_view path, PopupInfo info, Created onCreate = {}, Shown onShow = {}) override;
    void AwakeSelf() override { Reset(); }

private:
    // How most popups open: on the pile, growing and shrinking, before a backdrop; closed, they are gone.
    static PopupInfo Usual();
    static PopupInfo Usual(Closed closed);
    static PopupInfo Usual(Answer closed);
    static PopupInfo Usual(Word closed);
    template<class Action> static PopupInfo Still(Action closed) // the same without a movement
    {
        PopupInfo info = Usual(std::move(closed));
        info.appear = info.disappear = APPEAR_NONE;
        return info;
    }
    template<class T = PopupBehaviour> void Open(const std::string& name, PopupInfo info, std::function<void(T&)> onCreate = {}, Shown onShow = {})
    {
        AddCanvasPopup<T>("Prefabs/2_UI/Popup/" + name, std::move(info), std::move(onCreate), std::move(onShow));
    }
};
