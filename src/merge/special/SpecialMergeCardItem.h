// The card of a special hero: portrait, grade, tribe, name and level. In the panel of special heroes a tap sends him into the
// lane or a deck, or takes him out; in the hero list it shows his copies and opens his details.
#pragma once

#include "merge/RecyclingCard.h"

#include <vector>

class Button;
class Text;
class TextTable;
struct CardInformation;

class SpecialMergeCardItem : public RecyclingCard
{
public:
    static constexpr float cardCountGageWitdh_ = 160;

    std::vector<Sprite> cardCountSprite_;       // the gauge of copies: enough for the next grade, not yet
    std::vector<Sprite> gradeIcon_, markIcon_;  // ground and stars, by grade - 1
    std::vector<Sprite> tribeIcon_, classIcon_; // the light at his feet and the badge, by tribe - 1
    Color unmetColor_;                          // of a hero whom the player lacks
    Ref<Button> mainButton_, upgradeBtn_;
    Ref<Image> carBackground_, cardImage_, classImage_, tribeBackground_, gradeBackground_;
    Ref<TextTable> cardNameTxt_;
    Ref<Text> charLevel_, cardCountTxt_;
    Ref<SceneObject> useCardObj_, deathCardObj_, checkCardObj_; // on the frame, and seen only with it
    Ref<SceneObject> listOnlyObject_, cardCountGage_, cardUpArrow_, cardSwapEffect_;
    Ref<Image> cardCountImg_;

    // ---- its looks ----

    void InitializeCardItem(const Card& card, int cardIdx, bool isDeck); // a hero of the player's, in the panel
    void HeroListExclusiveUse();                                         // after that: in the hero list
    void InitializeCardItem(const CardInformation* entry, bool isGrey);  // any hero; takes no taps
    void SetGrayActionEvent();                                           // after that: a tap opens his details
    void SetShaderMaterial(float grey);                                  // 0 in colour, 1 without
    void SetSwapEffectVisible(bool isVisible);                           // a shine around a new one

    // ---- its marks ----

    bool IsUseCard() const { return GUtil::IsActive(selectImage_); } // it is framed
    void SelectCardImage(bool isFramed, bool isDeath);               // nothing while the hero rests
    void CheckSelectCardImage(bool isFramed);                        // with the check mark alone
    void SetCheckObjectDisable(bool isChecked);
    void UpdateStateCard(); // as the lane has him
    void RecycleCard();     // the hero has left the lane

    // ---- taps ----

    void OnClickSpecialMergeCard();
    void OnClickDeckSpecialCard();
    void OnClickPopupEvent();
    void SelectNextSlot(); // the next free slot of the lane is the one to be filled

    void OnFixedStep() override;
    FIELDS_OF(RecyclingCard, cardCountSprite_, gradeIcon_, markIcon_, tribeIcon_, classIcon_, unmetColor_, mainButton_,
        upgradeBtn_, carBackground_, cardImage_, classImage_, tribeBackground_, gradeBackground_, cardNameTxt_, charLevel_,
        cardCountTxt_, useCardObj_, deathCardObj_, checkCardObj_, listOnlyObject_, cardCountGage_, cardUpArrow_, cardSwapEffect_,
        cardCountImg_)
    CALLS_OF(RecyclingCard, OnClickSpecialMergeCard)

private:
    void ShowHero(int ground);
    void ShowCopies(const std::string& text, float share);
    void SetMarker(bool isEnabled);
    void BindClick(void (SpecialMergeCardItem::*click)());
    void LeaveLane();
    void EnterLane();

    int cardIdx_ = -1; // its place, as its owner counts
    bool heroListCard_ = false, isCardNoInput_ = false, isDeck_ = false;
};
