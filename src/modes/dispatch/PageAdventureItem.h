// One dispatch on the board: what it brings, whom it wants or who is away on it, and how long that takes.
#pragma once

#include "engine/drawing/Image.h"
#include "engine/drawing/Text.h"
#include "ui/widgets/Countdown.h"

#include <memory>

class Button;
class ExplorationTable;
class PageHeroAdventure;
class QuestRewardItem;
class SpecialCardExchangeItem;
class TextTable;

class PageAdventureItem : public Component
{
public:
    enum BTN_STATE // in the order of the offer's own states
    {
        READY,
        PROGRESS,
        REWARD,
        COMPLETE
    };

    void AdventureItemSet(const std::shared_ptr<ExplorationTable>& table, PageHeroAdventure* page);
    void UpdateExploraitonHero(); // the places: a hero, or the tribe and grade that is asked for
    void SetButtonState();
    void SetButton(BTN_STATE state);

    ExplorationTable& GetTable() const { return *tableData_; }
    bool IsIdle() const; // its offer hasn't been started

    void OnClickAdventureDispatch();
    void OnClickReward();
    void OnFixedStep() override;

    Ref<Button> itemButton_, GetButton_; // send, claim
    Ref<TextTable> itemName_, dispatchText_, completeText_;
    Ref<SceneObject> complete_;    // says the state while there is nothing to press
    Ref<SceneObject> time_, home_; // the time left, and a tick in its place
    Ref<Image> progressImage_;
    Ref<Text> progressTimer_;
    Ref<QuestRewardItem> rewardItem_;
    std::vector<Ref<SpecialCardExchangeItem>> heroCardItem_;
    FIELDS(itemButton_, GetButton_, itemName_, dispatchText_, completeText_, complete_, time_, home_, progressImage_,
        progressTimer_, rewardItem_, heroCardItem_)
    CALLS(OnClickAdventureDispatch, OnClickReward)

private:
    void ShowTime();
    void ShowReward();

    std::shared_ptr<ExplorationTable> tableData_;
    Ref<PageHeroAdventure> pageHeroAdventure_;
    BTN_STATE shown_ = READY;
    Countdown left_;
};
