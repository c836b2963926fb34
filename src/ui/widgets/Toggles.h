// What follows a toggle: whole groups of objects, or its label. And the parts of the settings' on/off switches.
#pragma once

#include "engine/drawing/Image.h"
#include "engine/drawing/Text.h"
#include "engine/widgets/Slider.h"
#include "engine/widgets/Toggle.h"
#include "scene/TextTable.h"

class Toggles : public Component
{
public:
    void SetArrShow(bool isOn);

    Ref<Toggle> mTog;                                   // without one, its own
    std::vector<Ref<SceneObject>> ArrGoShow, ArrGoHide; // seen while it is on, and while it is off

    void OnCreated() override;
    FIELDS(mTog, ArrGoShow, ArrGoHide)
};

class ToggleText : public Component // of its own toggle, with the child "Label"
{
public:
    std::string mStr_On, mStr_Off; // both begin as the label's text; code sets others
    Ref<Toggle> mTog;              // when the template gives one, the label is left alone
    Ref<Text> mTxt;

    void OnCreated() override;
    FIELDS(mStr_On, mStr_Off, mTog, mTxt)
};

struct SliderButtonGroup
{
    Ref<Slider> Slider_; // 1 is on, 0 off
    Ref<Image> Color_;
    Ref<TextTable> Text_;
    FIELDS(Slider_, Color_, Text_)
};

struct SliderButtonGroupExtend
{
    SliderButtonGroup Slider_;
    bool isSliderValue_ = false;
    FIELDS(Slider_, isSliderValue_)
};

class Tab_StatPanel : public Component // marks a panel; it does nothing
{
};
