// A permanent buff in its list: what it gives now and at its next level, and the button that buys that level.
#pragma once

#include "engine/animation/Animator.h"
#include "engine/drawing/Image.h"
#include "engine/drawing/Text.h"
#include "engine/widgets/Button.h"
#include "scene/TextTable.h"
#include "ui/widgets/TipTouchMessage.h"

#include <memory>

struct TableBuff;

class BuffListItem : public Component
{
public:
    Ref<Image> ground_, buffImage_;
    Ref<TextTable> buffLevel_, buffDescription_, buffDescription2_; // level, name and value
    Ref<Button> buffBtn_;
    Ref<Text> upgradeCoin_;
    Ref<TipTouchMessage> tip_;
    Ref<SceneObject> unlockImage_; // covers it while stage or VIP level are lacking
    Ref<TextTable> unlockText_;
    Ref<Animator> buffclickeffect;

    void InitBuffItem(std::shared_ptr<TableBuff> row);
    void UpdateBuffItemInfo();
    void OnClickBuffItem();

    bool IsAcquireBuff() const; // its next level can be bought now
    const std::shared_ptr<TableBuff>& GetBuffData() const { return buffItemTable_; }

    FIELDS(ground_, buffImage_, buffLevel_, buffDescription_, buffDescription2_, buffBtn_, upgradeCoin_, tip_, unlockImage_,
        unlockText_, buffclickeffect)
    CALLS(OnClickBuffItem)

private:
    void CheckButtonDisable();
    void ShowBought();

    std::shared_ptr<TableBuff> buffItemTable_; // the level that can be bought next; the top one when the player owns it
    bool isMaxBuff_ = false;
};
