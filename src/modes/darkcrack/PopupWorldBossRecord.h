// The damage that the player has done on each day of this raid.
#pragma once

#include "base/DateTime.h"
#include "engine/drawing/Image.h"
#include "engine/drawing/Text.h"
#include "scene/TextTable.h"
#include "ui/PopupBehaviour.h"

class PopupWorldBossRecordItem : public Component
{
public:
    void InitRecordInfo(DateTime date, float damage, float best); // the bar shows it beside the best day's

    Ref<TextTable> dayText_;
    Ref<Text> dateText_, damageText_;
    Ref<Image> bar_;
    FIELDS(dayText_, dateText_, damageText_, bar_)
};

class PopupWorldBossRecord : public PopupBehaviour
{
public:
    void Reset() override;

    std::string recordItemRes_; // the template of a row
    Ref<SceneObject> recordItemContents_, noBattleText_, box_;
    FIELDS_OF(PopupBehaviour, recordItemRes_, recordItemContents_, noBattleText_, box_)

private:
    std::vector<Ref<PopupWorldBossRecordItem>> recordItemList;
};
