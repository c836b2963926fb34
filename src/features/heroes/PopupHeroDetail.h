// One special hero: values, skill and story, levels for gold, grades for copies and stones, a new start for diamonds. A hero whom
// the player lacks can only be looked at. The arrows walk through the hero list.
#pragma once

#include "engine/sprites/Sprite.h"
#include "ui/PopupBehaviour.h"
#include "ui/widgets/ShownFor.h"

#include <array>

class Animator;
class CardCreateInformation;
class DataHero;
class PopupDetailStatPanel;
class Text;
class TextTable;
class TipTouchMessage;
class Toggle;
class ToggleGroup;

class PopupHeroDetail : public PopupBehaviour
{
public:
    using Card = std::shared_ptr<CardCreateInformation>;
    enum TOG_TAB
    {
        HERO_TAB,
        STORY_TAB,
        STATE_TAB
    };

    // The hero.
    std::vector<Sprite> backgroundImg_, tribeIcon_; // by tribe - 1
    std::vector<Ref<SceneObject>> lands_;           // the same
    std::vector<Ref<Image>> tribeImage_;
    Ref<Image> background_, photo_, classSprite_, buffIcon_;
    Ref<TextTable> characterName_, characterDescription_, buffDescription_;
    Ref<SceneObject> character_; // holds the hero's figure
    Ref<Text> totalCombatText_, levelTxt_, healthTxt_, attackTxt_, defenceTxt_;
    Ref<TipTouchMessage> tipSkill_, tipClass_;

    // What the next grade and the next levels cost.
    Ref<Text> cardCount_, stonePiece_, levelupGold_;
    Ref<Image> cardCountImg_, stonePieceImg_, cardCountFill_, stonePieceFill_;
    Ref<Button> upgradeBtn_, levelupBtn_, levelup10Btn_, levelup100Btn_, levelupMaxBtn_, resetButton_, detailButton_;
    Ref<TextTable> textTableUpgrade_, textTableLevelup_, textTableLevelupmax_;
    Ref<TextTable> limitText_; // stands in for the buttons of several levels
    Ref<TipTouchMessage> tipStone_, tipUpgrade_, tipLevelup_;
    std::vector<Ref<SceneObject>> panelObject_; // of an owned hero
    Ref<TextTable> disableText_;                // in their place

    // The faces.
    std::vector<Ref<SceneObject>> titleObject_; // of the hero face, of the others
    Ref<TextTable> titleText_;
    Ref<ToggleGroup> toggleGroup_;
    std::vector<Ref<Toggle>> toggleTab_;
    std::vector<Ref<SceneObject>> detailTab_; // by TOG_TAB
    Ref<PopupDetailStatPanel> statPanel_;

    // What the player sees happen.
    std::vector<Ref<Animator>> levelupAni_;               // two lights, then the level's number, which always stays
    std::vector<Ref<SceneObject>> upgradeEffect_, stars_; // light and stars of each grade; the last: the player lacks the hero
    std::vector<Ref<SceneObject>> gradeEffect_;
    std::vector<Ref<Text>> gainText_; // rise over power, health, attack and defence

    // ---- showing ----

    void Reset() override;
    void CardInformation(Card card, bool effectActive); // `effectActive`: the grade's frame comes anew
    void ResetData() { CardInformation(cardInfo_, true); }
    void PrevHeroInfo() { StepThroughList(-1); }
    void NextHeroInfo() { StepThroughList(1); }
    void StatDetailTab(); // there and back
    void OnClickBack() { ClickClose(); }
    bool IsClosePopup() override; // the back key leads from the values to the hero first
    void HideEnd() override;
    void OnFixedStep() override;

    // ---- making the hero stronger ----

    void CharacterLevelUpButton();
    void CharacterLevelUp10Button() { LevelUpBy(10); }
    void CharacterLevelUp100Button() { LevelUpBy(100); }
    void CharacterLevelUpMaxButton() { LevelUpBy(levelUpMax_); }
    void CharacterUpgradeButton();
    void OnClickHeroReset();

    FIELDS_OF(PopupBehaviour, backgroundImg_, tribeIcon_, lands_, tribeImage_, background_, photo_, classSprite_, buffIcon_,
        characterName_, characterDescription_, buffDescription_, character_, totalCombatText_, levelTxt_, healthTxt_, attackTxt_,
        defenceTxt_, tipSkill_, tipClass_, cardCount_, stonePiece_, levelupGold_, cardCountImg_, stonePieceImg_, cardCountFill_,
        stonePieceFill_, upgradeBtn_, levelupBtn_, levelup10Btn_, levelup100Btn_, levelupMaxBtn_, resetButton_, detailButton_,
        textTableUpgrade_, textTableLevelup_, textTableLevelupmax_, limitText_, tipStone_, tipUpgrade_, tipLevelup_, panelObject_,
        disableText_, titleObject_, titleText_, toggleGroup_, toggleTab_, detailTab_, statPanel_, levelupAni_, upgradeEffect_,
        stars_, gradeEffect_, gainText_)
    CALLS_OF(PopupBehaviour, PrevHeroInfo, NextHeroInfo, StatDetailTab, OnClickBack, CharacterLevelUpButton,
        CharacterLevelUp10Button, CharacterLevelUp100Button, CharacterLevelUpMaxButton, CharacterUpgradeButton, OnClickHeroReset)

protected:
    void OnFirstUse() override;

private:
    static constexpr size_t LevelNumber = 2; // of levelupAni_
    using Values = std::array<int64_t, 4>;   // in the order of gainText_
    static Values ValuesOf(const DataHero& hero);

    const DataHero* Owned() const; // the hero who is shown; null when the player lacks that one
    void ToggleSelect(TOG_TAB face);
    void StepThroughList(int step);
    void CardDisableInformation();
    void ShowHero(const DataHero& hero, const std::string& model);
    void ShowGrade(int index); // of upgradeEffect_
    void ShowClass();
    void ShowSkill(const DataHero& hero);
    void ShowModel(const std::string& name);
    void ShowValues(const DataHero& hero);

    void ShowOffers();
    void ShowGradeUp(const DataHero& hero);
    void ShowLevelUp(const DataHero& hero);
    void CheckLevelUpButton();

    void LevelUpBy(int step);
    void SendLevelUp(int step);
    void ShowMended(); // after a refusal
    void Act(const std::string& trigger);
    void LevelEffect();
    void LevelUpEffectDisable();
    void GradeUpTemplate();
    void ShowGains(const Values& before);

    Card cardInfo_;
    Ref<SceneObject> herotemplate_;
    Ref<Animator> directingEffect_; // of the figure
    ShownFor offersFor_;            // gold, stones and copies
    bool isLevelUp_ = false;        // an answer is awaited
    int32_t levelUpMax_ = 0;        // levels that the player's gold buys
};
