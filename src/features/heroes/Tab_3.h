// The hero tab of the main screen. All that it shows is its panel's.
#pragma once

#include "ui/main/TabBehaviour.h"

class Tab_HeroListPanel;

class Tab_3 : public TabBehaviour
{
public:
    Ref<Tab_HeroListPanel> heroListPanel_;
    Tab_HeroListPanel* GetHeroListPannel() const;
    static Tab_HeroListPanel* HeroList(); // of the main screen; null without one

    void Reset() override;
    void InitReset() override;

    void OnEnabled() override { mIsEnable = true; }
    void OnDisabled() override; // the list was seen: its new heroes are new no more
    FIELDS_OF(TabBehaviour, heroListPanel_)

protected:
    void OnFirstUse() override { InitReset(); }

private:
    bool mIsEnable = false;
};
