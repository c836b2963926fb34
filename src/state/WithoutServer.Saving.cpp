// Without the server the device keeps the player's whole state. Saving and loading walk the same list of what there is.
#include "rules/WithoutServer.h"

#include "foundation/storage/RegistUtil.h"
#include "rules/DataGlobal.h"
#include "rules/account/SaveCheck.h"
#include "rules/modes/ExplorationTable.h"
#include "rules/quests/Quests.h"
#include "rules/shop/ShopLevels.h"
#include "rules/shop/ShopProduct.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"
#include "ui/main/TabManager.h"

#include <algorithm>

namespace
{
// One object stands for one direction. The flag given at construction decides whether every Keep
// call writes or reads, so a single list of keys serves both and the two can't drift apart.
class StateKeeper
{
public:
    explicit StateKeeper(bool isSaving) : isSaving_(isSaving) {}

    // Saves the value, or hands the saved one to `take`.
    template<class T, class Take> void Keep(std::string_view key, const T& value, const Take& take) const
    {
        // A key that the store doesn't hold gives an empty optional: `take` isn't called and the
        // live value stays as it was. The `value` argument is still evaluated on loading, so an
        // expression passed there has to be harmless in both directions.
        if (isSaving_) RegistUtil::Write_Instance(key, value);
        else if (const std::optional<T> saved = RegistUtil::Read_Instance<T>(key)) take(*saved);
    }
    template<class T> void Keep(std::string_view key, T& value) const
    {
        // The same object is the source when saving and the target when loading.
        Keep(key, value, [&value](const T& saved) { value = saved; });
    }
    template<class Kind, class Count>
    void KeepCounts(std::string_view key, KeyPairOfList<Kind, std::shared_ptr<Count>>& counts, Kind Count::*kind) const
    {
        // The entries are held by pointer, so the values themselves are copied out into a flat
        // list. The key isn't stored apart: loading reads it back from each record through the
        // `kind` member.
        std::vector<Count> all;
        for (const auto& entry : counts) all.push_back(*entry.value);
        Keep(key, all, [&](const std::vector<Count>& saved) {
            for (const Count& count : saved) counts.TryAdd(count.*kind, std::make_shared<Count>(count));
        });
    }

private:
    bool isSaving_;
};

void TakeSpecialHeroes(const std::vector<CardInformationPos>& saved)
{
    DataUserMgr& user = DataUserMgr::Instance();
    user.LstSpecialCardInformationPos = saved;
    // The merged cards are rebuilt from nothing, so loading twice doesn't double them. A saved
    // hero whose card ID is no longer found is left out of this list, though it stays in
    // LstSpecialCardInformationPos.
    user.spMergecardList_.clear();
    for (const CardInformationPos& hero : saved)
        if (user.GetCardInformation(hero.cardId))
            user.spMergecardList_.emplace_back(std::make_shared<CardCreateInformation>())->MakeCardCreateInformation(hero);
    user.SortSpecialCard();
}

// The heroes come before the decks that name them.
void KeepCards(const StateKeeper& keeper)
{
    DataUserMgr& user = DataUserMgr::Instance();
    UnitBaseData& battle = UnitBaseData::Instance();
    // The creation test comes first, so the board is asked for only once the manager exists.
    // Without a board, the list kept in the user data is written instead of the slots. Loading
    // fills that list only and doesn't touch the board.
    const bool hasBoard = TabManager::_isCreated() && TabManager::Board();
    keeper.Keep("NormalCard", hasBoard ? TabManager::Instance().GetNormalCardSlot() : user.LstNormalCardInformationPos,
        [&](const auto& saved) { user.LstNormalCardInformationPos = saved; });

    std::vector<CardInformationPos> heroes;
    for (const auto& hero : user.spMergecardList_)
    {
        // The size is taken before the element is added, so the first hero gets position 0 and the
        // second 1.
        CardInformationPos& place = heroes.emplace_back(int(heroes.size()), *hero);
        place.slotIndex_ = battle.FindMDeckBattle(hero);
        // A negative slot means that the hero isn't in the battle deck.
        place.isUsed = place.slotIndex_ >= 0;
    }
    keeper.Keep("SpecialCard", heroes, TakeSpecialHeroes);

    // Grades count from 1 but the keys from 0: grade 1 is stored as CatacombCard_0.
    for (int grade = 1; grade <= int(battle.mMDeckCatacomb.size()); grade++)
        keeper.Keep(Format("CatacombCard_{0}", grade - 1), battle.MakeCatacombDeck(grade),
            [&](const std::string& deck) { battle.MakeCatacombDeck(grade, deck); });
    keeper.Keep("DarkCrackCard", battle.MakeDarkCrackDeck(), [&](const std::string& deck) { battle.MakeDarkCrackDeck(deck); });
}

void KeepStages(const StateKeeper& keeper)
{
    std::array<ZOrnaChapterMgr, 4>& tribes = UnitBaseData::Instance().mArrZOrnaChapterMgr;
    std::array<int32_t, 4> present{}, before{}, best{};
    // The fields are gathered by kind, so each array needs one key for all four tribes: present[2]
    // is the current stage of tribes[2].
    for (size_t i = 0; i < tribes.size(); i++)
        std::tie(present[i], before[i], best[i]) = std::tie(tribes[i].mCurStage, tribes[i].mPrevStage, tribes[i].mMaxStage);
    UnitBaseData& battle = UnitBaseData::Instance();
    keeper.Keep("Tribe", int32_t(battle.meTribeType), [&](int32_t saved) { battle.SetStageTribe(eTribeType(saved)); });
    // This is a copy by value, taken before the arrays may be overwritten, so the comparison below
    // shows whether loading brought anything new. When saving, the arrays never change and the
    // method ends at that comparison.
    const auto known = std::tuple(present, before, best);
    keeper.Keep("Stage", present);
    keeper.Keep("PrevStage", before);
    keeper.Keep("MaxStage", best);
    if (known == std::tie(present, before, best)) return; // a fight that goes on keeps its wave
    for (size_t i = 0; i < tribes.size(); i++)
    {
        // One differing number is enough to set all four tribes again.
        tribes[i].SetStageInfo(present[i], before[i]);
        tribes[i].SetMaxStage(best[i]);
    }
}

void KeepState(const StateKeeper& keeper)
{
    DataUserMgr& user = DataUserMgr::Instance();
    UnitBaseData& battle = UnitBaseData::Instance();
    KeepCards(keeper);
    keeper.Keep(
        "ShopProductCnt", DataGlobal::MakeShopProductCnt(), [](const auto& saved) { DataGlobal::MakeShopProductCnt(saved); });
    keeper.Keep("ShopBattlePassReward", DataGlobal::MakeShopBattlePassReward(),
        [](const auto& saved) { DataGlobal::MakeShopBattlePassReward(saved); });
    keeper.Keep(
        "ShopVipReward", DataGlobal::MakeShopVipReward(), [](const auto& saved) { DataGlobal::MakeShopVipReward(saved); });
    keeper.Keep(
        "ExplorationTable", DataGlobal::MakeShopExploration(), [](const auto& saved) { DataGlobal::MakeShopExploration(saved); });
    keeper.Keep("CatacombPurchase", battle.mZOrnaCatacombMgr.mArrCatacombPurchase);
    keeper.Keep("DarkCrack", battle.mZOrnaDarkCrackMgr.mZOrnaDarkCrackBase);
    keeper.Keep("DataBuff", user.Buff.Buff);
    keeper.KeepCounts("CntQuestAchievement", DataGlobal::LstCntQuestAchievement, &QuestAchievementCnt::eAchievement);
    keeper.KeepCounts("CntQuestDaily", DataGlobal::LstCntQuestDaily, &QuestDailyCnt::eDaily);
    keeper.Keep("DataItem", user.DataItem);
    // The time of saving is stamped on a copy, so the player's own DataTime isn't changed by a
    // save.
    DataTime stamped = user.DataTime;
    stamped.SaveTime();
    keeper.Keep("DataTime", stamped, [&](const DataTime& saved) {
        user.DataTime = saved;
        user.DataTime.LoadTime();
        // ShortenWaits works on the player's DataTime, so the saved one must be in place first.
        // The moment of saving is taken from the untouched saved copy.
        WithoutServer::ShortenWaits(saved.GameSaveUtcTime);
    });
    KeepStages(keeper);
    keeper.Keep("ShopBattlePass", DataGlobal::mIsShopBattlePass);
    keeper.Keep("SaveCheck", DataGlobal::SaveCheck);
}
}

// Every key is written anew, so the store is not cleared first: that would take the language and the consents with it.
void WithoutServer::SaveState() { KeepState(StateKeeper(true)); }
void WithoutServer::LoadState() { KeepState(StateKeeper(false)); }

// No wait may last longer from now than it had left at `then`. Say a wait ends at 12:30 and was
// saved at 12:00, with 1800 seconds left. If the clock now reads 11:00, the end moves to 11:30; if
// it reads 12:10, the smaller of 12:30 and 12:40 leaves it alone. A wait already over at saving
// counts as 0 seconds, and no end is ever moved later.
void WithoutServer::ShortenWaits(DateTime then)
{
    DataTime& time = DataUserMgr::Instance().DataTime;
    for (DateTime* end : {&time.ReturnUtcTime, &time.ImmediateUtcTime, &time.ResetUtcTime})
        *end = std::min(*end, Clock::UtcNow().AddSeconds(std::max(0.0, end->SecondsSince(then))));
}
