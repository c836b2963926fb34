// A player in a ranking: place, picture and name, and at a touch the heroes of the deck.
#pragma once

#include "engine/objects/Component.h"
#include "engine/sprites/Sprite.h"

class Image;
class SpecialCardExchangeItem;
class Text;
class TextTable;
struct StageRankingData;

class RankingRow : public Component // what the rows of all rankings share; its template has the look "ranker"
{
public:
    Ref<TextTable> mainRankCount_;
    Ref<Image> medal_;
    std::vector<Sprite> medals_; // of the first ranks
    Ref<Text> rankingChName_, userLevel, rankingPercent_;
    Ref<Image> user_image_;
    std::vector<Ref<SceneObject>> infoObj_; // these give way to the deck
    Ref<SceneObject> deckObj_, pressPanel_; // the deck, and the ring around its button while it is shown
    std::vector<Ref<SpecialCardExchangeItem>> rankDeck_;

    void MakeRankerDeck(const std::string& deck); // ids of heroes, with commas between them
    void OnClickDeck();

    FIELDS(mainRankCount_, medal_, medals_, rankingChName_, userLevel, rankingPercent_, user_image_, infoObj_, deckObj_,
        pressPanel_, rankDeck_)
    CALLS(OnClickDeck)

protected:
    void ShowRank(int rank, int total); // 0: not ranked
    void ShowDeck(bool isShown);

private:
    bool showDeck = false;
};

class RankingListItem : public RankingRow // by the stage reached in a tribe's land
{
public:
    Ref<TextTable> stage_;

    // No data hides the row.
    void InitRankingItem(int iCnt, int tribe, const StageRankingData* rankingData); // `iCnt`: the place, from 0
    void InitRankingItem(int tribe, const StageRankingData* rankingData);           // the player's own row

    FIELDS_OF(RankingRow, stage_)

private:
    void Show(int rank, int tribe, const StageRankingData& data);
};
