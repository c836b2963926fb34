/*
 * Shows a reward in a row of cells and then starts the step that belongs to its kind. Each entry
 * method notes the kind in meRewardType and brings its source, such as a quest, a shop product, a
 * run or a server reply, into one list of items and one of heroes. The SetRewardData that takes
 * the lists fills the cells and calls Finish, which chooses the step by meRewardType, so the kind
 * must be set before the lists are handed over. Hiding the popup sends off the icons queued
 * meanwhile and, for some kinds, asks for the next popup.
 */
#include "state/popupreward.h"

#include "battle/unitbasedata.h"
#include "features/rules/post.h"
#include "features/rules/quests.h"
#include "features/rules/shoplevels.h"
#include "features/rules/shopproduct.h"
#include "foundation/constclass.h"
#include "foundation/scene/uiutil.h"
#include "merge/mergemanager.h"
#include "modes/rules/explorationtable.h"
#include "net/packets/boosts.h"
#include "net/packets/exploration.h"
#include "net/packets/gifts.h"
#include "net/packets/mail.h"
#include "net/packets/quests.h"
#include "net/packets/raid.h"
#include "net/packets/shop.h"
#include "net/webpacket_receive.h"
#include "presentation/audiomanager.h"
#include "presentation/directionmanager.h"
#include "state/datausermgr.h"
#include "state/rules/dataglobal.h"
#include "state/rules/tableitem.h"
#include "ui/tabmanager.h"

COMPONENTS(PopupReward)

// ---- what each kind shows ----

void PopupReward::SetRewardData(eReward ereward)
{
    meRewardType = eRewardType::ereward;
    // A reward that the registry does not know shows nothing and starts no follow-up, though the
    // kind has already been noted.
    if (const auto& reward = DataGlobal::LstTableReward.FindKey(ereward)) SetRewardData(reward->LstItem, reward->LstHero);
}

// The hero serves only to choose this overload; the items come from the reset reply, and
// isFullGold is passed on to their cells.
void PopupReward::SetRewardData(const DataHero&)
{
    meRewardType = eRewardType::datahero;
    SetRewardData(WebPacket_Receive::HeroReset(), {}, true);
}

void PopupReward::SetRewardData(const QuestDaily& quest)
{
    meRewardType = eRewardType::questdaily;
    SetRewardData(quest.LstItem, quest.LstHero);
}

void PopupReward::SetRewardData(const QuestAchievement& quest)
{
    meRewardType = eRewardType::questachievement;
    SetRewardData(quest.LstItem, quest.LstHero);
}

void PopupReward::SetRewardData(const ShopProduct& product)
{
    const bool isCash = product.eShopPurchase == eShopPurchase::cash;
    meRewardType = isCash ? eRewardType::shopproductcash : eRewardType::shopproductdia;
    // The two ways of buying have separate replies, so the one that matches the purchase has to be
    // picked.
    const recvreward* reply = WebPacket_Receive::mrecv_shop_buyitem.get();
    if (isCash) reply = WebPacket_Receive::mrecv_shop_buycash.get();
    // The reply has precedence, and the product's own lists are shown only when there is none.
    // Showing both would run the follow-up twice.
    if (!Show(reply)) SetRewardData(product.LstItem, product.LstHero);
}

void PopupReward::SetRewardData(const ShopBattlePass& level, bool isFree)
{
    meRewardType = eRewardType::shopbattlepass;
    // The level builds its lists on demand, so they live here just long enough to be shown.
    RewardList items, heroes;
    if (isFree) level.MakeBattleFree(items, heroes);
    else level.MakeBattlePass(items, heroes);
    SetRewardData(items, heroes);
}

void PopupReward::SetRewardData(const ShopVip& level)
{
    meRewardType = eRewardType::shopvip;
    SetRewardData(level.LstItem, level.LstHero);
}

void PopupReward::SetRewardData(ExplorationTable& dispatch)
{
    meRewardType = eRewardType::explorationtable;
    // SetReward has to run before the dispatch's lists are read in the next line.
    dispatch.SetReward();
    SetRewardData(dispatch.LstItem, dispatch.LstHero);
}

// For several dispatches at once the caller hands over the lists to be shown; the dispatches
// themselves only get their SetReward call.
void PopupReward::SetRewardData(const std::vector<std::shared_ptr<ExplorationTable>>& dispatches, const RewardList& lstitem, const RewardList& lsthero)
{
    // Leaving before the kind is set keeps the popup as it was.
    if (dispatches.empty()) return;
    meRewardType = eRewardType::explorationtable;
    for (const auto& dispatch : dispatches) dispatch->SetReward();
    SetRewardData(lstitem, lsthero);
}

void PopupReward::SetRewardData(const Post& post)
{
    meRewardType = eRewardType::post;
    // As in the shop, the mail's own lists stand in when there is no reply.
    if (!Show(WebPacket_Receive::mrecv_post_read.get())) SetRewardData(post.LstItem, post.LstHero);
}

void PopupReward::SetRewardDataPostAll()
{
    meRewardType = eRewardType::postall;
    if (Show(WebPacket_Receive::mrecv_post_readall.get())) return;
    // Without a reply, the rewards of the mails are gathered into one pair of lists, so the popup
    // is filled once and not once per mail.
    RewardList items, heroes;
    DataGlobal::PostRewardAll(items, heroes);
    SetRewardData(items, heroes);
}

void PopupReward::SetRewardDataExploration()
{
    // The test comes before the kind is set, so a call without a reply changes nothing.
    if (!WebPacket_Receive::mrecv_explore_reward) return;
    meRewardType = eRewardType::explorationtable;
    Show(WebPacket_Receive::mrecv_explore_reward.get());
}

void PopupReward::SetRewardDataWorldBoss_RewardGet()
{
    meRewardType = eRewardType::darkcrackrewardget;
    Show(WebPacket_Receive::mrecv_worldboss_rewardget.get());
}

void PopupReward::SetRewardDataCatacomb(bool issweep)
{
    // A sweep and a played run show the same lists of the run. The kind differs only so that
    // Finish calls the right handler.
    meRewardType = issweep ? eRewardType::catacombsweep : eRewardType::catacomb;
    const ZOrnaCatacombMgr& run = UnitBaseData::Instance().mZOrnaCatacombMgr;
    SetRewardData(run.mLstItem, run.mLstHero);
}

void PopupReward::SetRewardDataOffline()
{
    meRewardType = eRewardType::offline;
    Show(WebPacket_Receive::mrecv_game_offreward.get());
}

void PopupReward::SetRewardDataAttendance()
{
    meRewardType = eRewardType::attendance;
    Show(WebPacket_Receive::mrecv_attendance_reward.get());
}

void PopupReward::SetRewardDataPresentCard()
{
    meRewardType = eRewardType::presentcard;
    Show(WebPacket_Receive::mrecv_gift_card.get());
}

void PopupReward::SetRewardDataTutorial()
{
    meRewardType = eRewardType::tutorial;
    // A step of the tutorial may bring nothing, and then the popup closes instead of standing
    // empty.
    ShowOrClose(WebPacket_Receive::mrecv_game_tutorial.get());
}

void PopupReward::SetGiftFirstjoin()
{
    meRewardType = eRewardType::firstjoingift;
    ShowOrClose(WebPacket_Receive::mrecv_gift_firstjoin.get());
}

void PopupReward::SetRewardDataMonthly()
{
    meRewardType = eRewardType::monthly;
    // The monthly items come from the registry. This kind has no case in Finish, so nothing
    // follows the display.
    SetRewardData(DataGlobal::LstMonthlyItem, {});
}

void PopupReward::ShowOrClose(const recvreward* reply)
{
    // A reply counts only if it holds items or heroes. One that holds neither closes the popup
    // just as a missing one does, and Finish is not reached.
    if (reply && (reply->IsAsset() || reply->IsHero())) Show(reply);
    else Close();
}

bool PopupReward::Show(const recvreward* reply)
{
    // Without a reply neither the cells nor the follow-up are touched. The result tells whether
    // there was a reply, not whether it held anything, so callers with a fallback do not use it
    // for an empty reply.
    if (!reply) return false;
    RewardList items, heroes;
    TableReward::MakeRewardItem(reply->asset, items);
    TableReward::MakeRewardHero(reply->hero, heroes);
    SetRewardData(items, heroes);
    return true;
}

// ---- the cells ----

PopupRewardItem* PopupReward::Cell(size_t place)
{
    // Cells are kept and used again. A new one is copied from the template only when the place is
    // just past the end, which suffices because places are asked for in order. With 3 cells, place
    // 3 makes the fourth.
    if (place == rewardItemList_.size() && resourceRewardItem_)
        rewardItemList_.push_back(resourceRewardItem_->Owner()->Copy(rewardItemContents_.Get())->Get<PopupRewardItem>());
    // Null means that there is no template to copy from, and the caller skips the entry.
    return place < rewardItemList_.size() ? rewardItemList_[place].Get() : nullptr;
}

void PopupReward::SetRewardData(const RewardList& lstitem, const RewardList& lsthero, bool isFullGold)
{
    Create_Obj();
    // The flying icons are optional: without a DirectionManager the cells are filled all the same.
    DirectionManager* flight = DirectionManager::_isCreated() ? &DirectionManager::Instance() : nullptr;
    const Vector3 place = Owner()->WorldPosition();
    // Icons left from an earlier reward are cleared before new ones are queued, with this popup's
    // position as the new start.
    if (flight) flight->ClearMoveIcon({place.x, place.y}, ChildIncludeArea());
    size_t shown = 0;
    // Queues the icon with the cell's count text less its first character, so that "x25" would
    // become "25". It also counts the cell as used, so it may be called only for a cell that is
    // filled.
    const auto letFly = [&](PopupRewardItem& cell, int id) {
        if (flight) flight->AddMoveIcon(id, UIUtil::GetUI_Text(cell.itemCount_).substr(1), cell.rewardImage_);
        shown++;
    };
    for (const RewardList::Pair& entry : lstitem)
    {
        PopupRewardItem* cell = Cell(shown);
        // A refused entry does not raise shown, so the next entry takes the same cell and no gap
        // appears in the row.
        if (!cell || !cell->SetRewardItemDataItem(entry, isFullGold)) continue;
        cell->SetTipMessage(DataGlobal::LstTableItem.FindKey(entry.key)->ItemInfo, "\nx" + GUtil::NumberToCommaText(TableReward::MakeRewardCnt(entry.value)));
        letFly(*cell, entry.key);
    }
    // Heroes go on in the cells after the items, with the same counter.
    for (const RewardList::Pair& entry : lsthero)
    {
        // An id that is not in the catalogue is skipped before a cell is asked for, so no copy is
        // made for it.
        const auto card = DataUserMgr::Instance().GetCardInformation(entry.key);
        PopupRewardItem* cell = card ? Cell(shown) : nullptr;
        if (!cell) continue;
        const bool isSpecial = card->cardGrade_ == CardInformation::SPECIAL;
        // Special cards have an atlas of their own, in which the sprite name carries an underscore
        // at the end.
        const Sprite sprite = isSpecial ? Sprites::Find(ConstClass::SPECIAL_CARD_ICON_ATLAS, card->cardImgeSprite_ + "_")
                                        : Sprites::Find(ConstClass::NORMAL_CARD_ICON_ATLAS, card->cardImgeSprite_);
        cell->SetRewardItemDataHero(*card, sprite, std::to_string(TableReward::MakeRewardCnt(entry.value)), !isSpecial);
        cell->SetTipMessage(card->cardNameID_);
        letFly(*cell, entry.key);
    }
    // The follow-up comes after both loops, when the cells already hold their texts and the icons
    // are queued.
    Finish(lstitem, lsthero);
    // Cells left over from a longer reward are switched off. With 5 cells and 3 in use, places 3
    // and 4 go dark.
    for (size_t i = shown; i < rewardItemList_.size(); i++) GUtil::SetActive(rewardItemList_[i], false);
    AudioManager::Instance().PlayEffect("ui_reward");
}

// ---- what follows ----

void PopupReward::Finish(const RewardList& lstitem, const RewardList& lsthero)
{
    // Only the first kind passes on the lists that were shown. The handlers of the other kinds
    // take no arguments, and a kind without a case ends here.
    switch (meRewardType)
    {
    case eRewardType::ereward:
        DataUserMgr::Instance().RewardItem(lstitem);
        return RewardHero(lsthero);
    case eRewardType::datahero: return WebPacket_Receive::SetHeroReset();
    case eRewardType::questdaily: return WebPacket_Receive::SetQuestDailyReward();
    case eRewardType::questachievement: return WebPacket_Receive::SetQuestAchievementReward();
    case eRewardType::shopproductcash: return WebPacket_Receive::SetShopBuyCash();
    case eRewardType::shopproductdia: return WebPacket_Receive::SetShopBuyItem();
    case eRewardType::shopbattlepass: return WebPacket_Receive::SetShopBattlePassReward();
    case eRewardType::shopvip: return WebPacket_Receive::SetShopVipReward();
    case eRewardType::explorationtable: return WebPacket_Receive::SetExploreReward();
    case eRewardType::darkcrackrewardget: return WebPacket_Receive::SetDarkCrackRewardGet();
    case eRewardType::catacomb: return WebPacket_Receive::SetCatacombEnd();
    case eRewardType::catacombsweep: return WebPacket_Receive::SetCatacombSweep();
    case eRewardType::post: return WebPacket_Receive::SetPostRead();
    case eRewardType::postall: return WebPacket_Receive::SetPostReadAll();
    case eRewardType::offline: return WebPacket_Receive::SetOffReward();
    case eRewardType::attendance: return WebPacket_Receive::SetAttendanceReward();
    case eRewardType::presentcard: return WebPacket_Receive::SetGiftCard();
    case eRewardType::tutorial: WebPacket_Receive::SetTutorialReward(); return;
    case eRewardType::firstjoingift: WebPacket_Receive::SetFirstJoinGift(); return;
    default: return;
    }
}

void PopupReward::RewardHero(const RewardList& lsthero)
{
    DataUserMgr& user = DataUserMgr::Instance();
    for (const auto& [heroid, value] : lsthero)
    {
        // The count goes through the same conversion as the number in the cell, so what is added
        // agrees with what was shown.
        const int count = int(TableReward::MakeRewardCnt(value));
        // The search goes by family and not by exact id, so a hero whom the player already owns in
        // another grade gains copies on that card. Cards without cardInfo_ cannot match.
        const auto owned = std::ranges::find_if(user.spMergecardList_, [&](const auto& card) {
            return card->cardInfo_ && card->cardInfo_->CARDNOGRADE() == DataHeroBase::MakeIDNoGrade(heroid);
        });
        if (owned != user.spMergecardList_.end()) (*owned)->cardCount_ += count;
        else user.AddHero(heroid, -1, count, count);
    }
}

void PopupReward::HideStart()
{
    PopupBehaviour::HideStart();
    // The queued icons set off as the popup begins to hide, not when it opens.
    if (DirectionManager::_isCreated()) DirectionManager::Instance().SetMoveIcon();
}

// The popups at the start of play come one after the other.
void PopupReward::HideEnd()
{
    PopupBehaviour::HideEnd();
    const bool isAttendanceOver = meRewardType == eRewardType::attendance || meRewardType == eRewardType::firstjoingift;
    // Only attendance, the first-join gift and the offline reward lead on to a further popup. The
    // first two pass true, to tell that attendance is over; the offline reward passes false.
    if (!isAttendanceOver && meRewardType != eRewardType::offline) return;
    if (TabManager::_isCreated()) TabManager::Instance().ShowStartGamePopups(isAttendanceOver, false);
}
