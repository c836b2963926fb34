/*
 * Fills a row with a player's place, name, level, stage, picture and deck. Both InitRankingItem
 * calls hide the row when there is no data and otherwise go through Show, which uses the helpers
 * of RankingRow. Other players get their place from the position in the list; the player's own row
 * reads it from the data, but takes name, level and picture from DataUserMgr. Show leaves the deck
 * hidden until a touch.
 */
#include "features/account/RankingListItem.h"

#include "engine/drawing/Text.h"
#include "engine/widgets/Touchable.h"
#include "features/account/ProfilePicture.h"
#include "merge/special/SpecialCardExchangeItem.h"
#include "rules/DataGlobal.h"
#include "rules/merge/CardCreateInformation.h"
#include "rules/progress/StageRanking.h"
#include "scene/TextTable.h"
#include "state/DataUserMgr.h"

#include <algorithm>

COMPONENTS(RankingListItem)

constexpr int TextStageReached = 210197;

void RankingRow::ShowRank(int rank, int total)
{
    constexpr int TextRank = 602061;
    // With three medals, rank 3 takes medals_[2], while rank 4 and the unranked 0 show none.
    const bool hasMedal = rank >= 1 && rank <= int(medals_.size());
    if (hasMedal) medal_->sprite = medals_[size_t(rank - 1)];
    GUtil::SetActive(medal_, hasMedal);
    TextTable::SetText(mainRankCount_, TextRank, {rank > 0 ? std::to_string(rank) : "-"});
    const bool isKnown = rank > 0 && total > 0;
    // Rank 5 of 200 gives 0.025 and so "[2.5%]". The limit of 1.0 keeps a rank beyond the total at
    // 100%.
    rankingPercent_->SetText(isKnown ? Format("[{0:0.#}%]", std::min(double(rank) / total, 1.0) * 100) : "[-%]");
}

void RankingRow::MakeRankerDeck(const std::string& deck)
{
    std::string_view rest = deck;
    for (const auto& slot : rankDeck_)
    {
        const std::string_view id = rest.substr(0, rest.find(','));
        // Skips the id and its comma, but not past the end: "12,7" leaves "7", and then min(2, 1)
        // leaves nothing. Slots beyond the last id read an empty one.
        rest.remove_prefix(std::min(id.size() + 1, rest.size()));
        std::shared_ptr<CardCreateInformation> hero;
        if (const auto entry = DataUserMgr::Instance().GetCardInformation(GUtil::StringToInt(id)))
        {
            hero = std::make_shared<CardCreateInformation>();
            hero->cardInfo_ = entry;
        }
        slot->InitRankingImageSet(hero, false);
    }
}

void RankingRow::OnClickDeck()
{
    if (!Touching::Current().isRepeated) ShowDeck(!showDeck); // a double touch would hide it again
}

void RankingRow::ShowDeck(bool isShown)
{
    showDeck = isShown;
    deckObj_->SetActive(isShown);
    pressPanel_->SetActive(isShown);
    for (const Ref<SceneObject>& part : infoObj_) part->SetActive(!isShown);
}

void RankingListItem::InitRankingItem(int iCnt, int tribe, const StageRankingData* rankingData)
{
    Owner()->SetActive(rankingData);
    if (rankingData) Show(iCnt + 1, tribe, *rankingData);
}

void RankingListItem::InitRankingItem(int tribe, const StageRankingData* rankingData)
{
    Owner()->SetActive(rankingData);
    if (!rankingData) return;
    const DataUserMgr& user = DataUserMgr::Instance();
    // A copy, because the data is const and three of its fields are replaced by the player's
    // current ones.
    StageRankingData own = *rankingData;
    own.name = user.DataUser.Name;
    own.level = std::to_string(user.DataUser.Level);
    own.icon = std::to_string(user.DataTime.ProfileIndex);
    Show(GUtil::StringToInt(own.ranking), tribe, own);
    // Has to follow Show, which has just written the stage as the number 0.
    if (GUtil::StringToInt(own.stage) == 0) TextTable::SetText(stage_, TextStageReached, {"-"});
}

void RankingListItem::Show(int rank, int tribe, const StageRankingData& data)
{
    // At least 1, so that a ranked player gets a percentage even when the total is 0.
    ShowRank(rank, std::max(DataGlobal::StageRankingInfo.GetTotalUserCount(tribe), 1));
    rankingChName_->SetText(ShownName(data.name));
    userLevel->SetText(data.level);
    TextTable::SetText(stage_, TextStageReached, {GUtil::StringToInt(data.stage)});
    if (!data.icon.empty()) ShowProfilePicture(user_image_, GUtil::StringToInt(data.icon));
    MakeRankerDeck(data.deck);
    ShowDeck(false);
}
