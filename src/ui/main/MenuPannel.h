// The side menu: a column of buttons that slides in from the right edge, with the handle that pulls it. It takes the place of
// the currency panel while it is out. While it slides it takes no orders.
#pragma once

#include "engine/widgets/Button.h"
#include "ui/main/CashPannel.h"

class MenuPannel : public Component
{
public:
    bool IsOpen() const { return !isPanelOpen_; }
    void OnClickOpenAndHide();
    void Open();
    void Hide(bool _forceClose); // unless forced, not while a tutorial points into it
    void SetVisible(bool isVisible);

    Ref<SceneObject> mainPannel_, buttonRect_;
    Ref<SceneObject> arrowImage_; // turned in the template: it begins folded
    Ref<Button> openHideBtn_;
    Ref<CashPannel> cashPannel_;

    void OnCreated() override;
    FIELDS(mainPannel_, buttonRect_, arrowImage_, openHideBtn_, cashPannel_)

private:
    void Slide(bool toFolded, std::function<void()> arrived = {});

    bool isPanelOpen_ = true; // true: folded
    bool isPanelMove = false;
};
