// Where the player chooses who goes on one dispatch, and sends them. It answers true when they have left.
#pragma once

#include "engine/drawing/Image.h"
#include "merge/Special_Slot.h"
#include "merge/special/SpecialCardExchangeItem.h"
#include "scene/TextTable.h"
#include "ui/PopupBehaviour.h"
#include "ui/widgets/TipTouchMessage.h"

class ExplorationTable;

struct DispatchDataSet // one place of the party
{
    Ref<SceneObject> slotMain_;
    Ref<Special_Slot> heroSlot_;
    Ref<Image> tribeIcon_;
    Ref<SceneObject> checkObject_; // shown while it is taken
    Ref<TipTouchMessage> message_; // names the tribe
    FIELDS(slotMain_, heroSlot_, tribeIcon_, checkObject_, message_)
};

class PopupAdventureDispatch : public PopupBehaviour
{
public:
    using Card = SpecialCardExchangeItem::Card;
    using Outcome = SpecialCardExchangeItem::Outcome;

    void InitExplotionDispatch(const std::shared_ptr<ExplorationTable>& table);
    void SetAutoSet(const std::vector<int>& heroes); // each hero takes a place that fits
    void SetDisPatchHero(const Card& card, const Outcome& outcome);
    void RemoveDisPatchHero(const Card& card, const Outcome& outcome = {});
    bool IsDeckSet(int heroid) const; // this hero has a place

    void OnClickAutoSet();
    void OnClickDispatch();
    void OnFixedStep() override;

    std::vector<Sprite> spriteTribe_;      // by tribe - 1
    std::vector<int32_t> stringIndex_;     // names of the tribes
    std::vector<Sprite> gradeGround_;      // of a place that is free, by the grade - 1 that it asks for
    std::string explorationItemResources_; // the template of a hero's tile
    Ref<SceneObject> explorationContents_, nobodyFree_;
    Ref<TextTable> adventeureText_, demandText_;
    Ref<Text> timeText_;
    std::vector<Ref<SceneObject>> lands_; // by tribe - 1; that of the first place
    Ref<Image> place_;                    // where the dispatch leads
    Ref<Image> gradeMark_;                // beside the words that ask for the grade
    Ref<Image> dispatchBtn_;
    std::vector<DispatchDataSet> dispatchDataSet_;
    FIELDS_OF(PopupBehaviour, spriteTribe_, stringIndex_, gradeGround_, explorationItemResources_, explorationContents_,
        nobodyFree_, adventeureText_, demandText_, timeText_, lands_, place_, gradeMark_, dispatchBtn_, dispatchDataSet_)
    CALLS_OF(PopupBehaviour, OnClickAutoSet, OnClickDispatch)

protected:
    void OnFirstUse() override;

private:
    void MakeTiles();
    void ShowDemands();
    void ShowParty(); // places and tiles, as the offer has them
    bool Place(int heroid);

    std::shared_ptr<ExplorationTable> explorationTable_;
    std::vector<Ref<SpecialCardExchangeItem>> explorationList_;
};
