// The daily quests and the achievements. It opens on the tab that has something to claim.
#pragma once

#include "ui/PopupBehaviour.h"

class PopupQuestPannel;

class PopupQuest : public PopupBehaviour
{
public:
    Ref<PopupQuestPannel> questPanel_;

    void Reset() override;
    void QuestPopupClose() { Close(); }
    FIELDS_OF(PopupBehaviour, questPanel_)

protected:
    void OnFirstUse() override;
};
