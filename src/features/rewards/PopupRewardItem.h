// The cell in which rewards are shown everywhere: a picture with its count; a special hero also with his grade and tribe. In a
// template: <Use path="Prefabs/2_UI/RewardCell"/>
#pragma once

#include "engine/drawing/Image.h"
#include "engine/drawing/Text.h"
#include "rules/TableReward.h"
#include "ui/RectTransformBehaviour.h"
#include "ui/widgets/TipTouchMessage.h"

#include <string>
#include <vector>

class PopupRewardItem : public RectTransformBehaviour
{
public:
    // Each fills the whole cell. A picture of its own size if that is not too wide, or fitted into that of a card.
    void SetRewardItemData(const Sprite& sprite, const std::string& count, bool isNativeSize);
    void SetRewardItemDataHero(const CardInformation& card, const Sprite& sprite, const std::string& count, bool isNativeSize);

    // From an entry of a reward list; false and unchanged when there is no such item or hero.
    bool SetRewardItemDataItem(const RewardList::Pair& entry, bool isFullGold = false); // 123456 instead of 123K
    bool SetRewardItemDataHero(const RewardList::Pair& entry);

    const std::string& Count() const { return count_; } // as it is shown, without its "x"

    void SetTipMessage(int id, const std::string& addmessage = ""); // when it is touched

    Sprite framedefaultIcon_;
    std::vector<Sprite> frameIcon_; // by grade
    std::vector<Sprite> gradeIcon_;
    std::vector<Sprite> tribeIcon_; // by tribe
    std::vector<Sprite> classIcon_;
    Ref<Image> rewardImage_;
    Ref<Text> itemCount_;
    Ref<Image> frameImage_; // these may be missing
    Ref<Image> gradeImage_;
    Ref<Image> tribeImage_;
    Ref<Image> classImage_;
    Ref<TipTouchMessage> tipTouchMessage_;

    FIELDS_OF(RectTransformBehaviour, framedefaultIcon_, frameIcon_, gradeIcon_, tribeIcon_, classIcon_, rewardImage_, itemCount_,
        frameImage_, gradeImage_, tribeImage_, classImage_, tipTouchMessage_)

private:
    std::string count_;
};
