// The cards that TabUIEffect shows off: the first one of a level, and the special hero who has just come.
#pragma once

#include "engine/objects/Component.h"
#include "engine/sprites/Sprite.h"

#include <memory>

class CardCreateInformation;
class Image;
class Text;
class TextTable;

class UnlockNormalCard : public Component
{
public:
    Ref<Image> unlockCardFrame_, unlockCardImg_;
    Ref<Text> unlockLevel_, unlockCombatPower_;
    Ref<TextTable> unlockName_;

    void SetUnlockCard(const std::shared_ptr<CardCreateInformation>& card);
    int GetCardLevel() const; // 0 without a card

    FIELDS(unlockCardFrame_, unlockCardImg_, unlockLevel_, unlockCombatPower_, unlockName_)

private:
    std::shared_ptr<CardCreateInformation> cardInfo_;
};

class AddSpecialCard : public Component
{
public:
    std::vector<Sprite> gradeIconSet_, gradeMarkSet_; // magic, rare, and all above
    std::vector<Sprite> tribeIcon_;                   // by tribe - 1
    Ref<Image> tribeImage_, charImage_, charGradeBack_, charGradeMark_;
    Ref<TextTable> charName_, titleImage_, titleEffect_; // the title, and its shadow
    Ref<Text> combatPower_;
    Ref<SceneObject> newObject_;

    void UpdateCard(const CardCreateInformation& hero, bool isNew);

    FIELDS(gradeIconSet_, gradeMarkSet_, tribeIcon_, tribeImage_, charImage_, charGradeBack_, charGradeMark_, charName_,
        titleImage_, titleEffect_, combatPower_, newObject_)
};
