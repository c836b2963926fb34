// Chooses the game's language. It changes in memory with each touch, is kept when the server has accepted it, and goes back
// when the popup closes without that.
#pragma once

#include "ui/PopupBehaviour.h"

class Toggle;

class PopupSettingLanguage : public PopupBehaviour
{
public:
    enum LANG
    {
        KOR,
        ENG,
        CHI
    };
    std::vector<Ref<Toggle>> langToggle_; // in this order

    void OnClickLanguage(int index);
    void OnClickApply(bool enable);

    void Reset() override;
    void HideEnd() override { ApplyLangage(isApply_); }
    FIELDS_OF(PopupBehaviour, langToggle_)
    CALLS_OF(PopupBehaviour, OnClickApply)

protected:
    void OnFirstUse() override;

private:
    void ApplyLangage(bool enable);
    LANG defaultLang_ = KOR;
    bool isApply_ = false;
};
