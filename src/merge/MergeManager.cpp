/*
 * Merges two like cards into a higher one and carries the outcome to the board, the lane, the
 * quests and the records. MergeCardCompose does the work: ResultOf picks the card, then
 * MakeNormalCard or MakeSpecialHero replaces the old ones. Where the server chooses the result,
 * MergeByServer has to come first; it holds both cards, sends the request and calls
 * MergeCardCompose once the reply is there. The two share the replies kept in WebPacket_Receive,
 * so the moment at which these are cleared matters.
 */
#include "merge/MergeManager.h"

#include "battle/lane/UnitBaseManager.h"
#include "features/tutorial/TutorialManager.h"
#include "merge/board/MergeNormalCardSlot.h"
#include "merge/board/Tab_1.h"
#include "merge/board/Tab_MergePanel.h"
#include "merge/events/EventManager.h"
#include "net/WebPacket.h"
#include "net/WebPacket_Receive.h"
#include "platform/studio/KRV_Helper.h"
#include "presentation/AudioManager.h"
#include "rules/DataGlobal.h"
#include "rules/Recorder.h"
#include "rules/account/SaveCheck.h"
#include "rules/packets/Heroes.h"
#include "rules/quests/Quests.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"
#include "ui/main/MainMenuManager.h"
#include "ui/main/TabManager.h"
#include "ui/markers/CheckPointManager.h"

COMPONENTS(MergeManager)

namespace
{
constexpr int TopLevel = CardInformation::HighLightLevel;

// Cards pair by grade and level alone, so two different heroes can merge. Event cards don't pair,
// nor does a slot with itself.
bool IsPair(const MergeNormalCardSlot& source, const MergeNormalCardSlot& target)
{
    if (&source == &target || source.IsEmptyCard() || target.IsEmptyCard()) return false;
    if (source.IsEventCard() || target.IsEventCard()) return false;
    return source.GetCard()->cardInfo_->cardGrade_ == target.GetCard()->cardInfo_->cardGrade_ && source.Level() == target.Level();
}

void CallFromLane(const MergeManager::Card& card)
{
    if (!UnitBaseData::Instance().IsFindMDeckBattle(card)) return;
    MainMenuManager::Instance().SpecialSlotRemove(card, false);
    UnitBaseManager::Instance().RemoveZOrnaHeroData(card);
}

void ShowCover(bool isShown) { TabManager::Instance().mTab_Merge_->EffectDisableObjectVisible(isShown); }

// The first card of a level is shown off, and so is the first that shines.
void KeepRecords(const MergeManager::Card& card)
{
    // A reference, so the new record below goes straight into DataTime before it is sent.
    int& bestLevel = DataUserMgr::Instance().DataTime.MaxNormalCardMergeLevel;
    const bool isBest = card->cardInfo_->cardLevel_ > bestLevel;
    // With a best level of 6, a 7 passes as a record; a further 7 passes only if it shines and the
    // flag for shining cards isn't set yet.
    if (!isBest && (!card->IsHighLight() || DataGlobal::SaveCheck.IsGetHilightNormalCard)) return;

    Tab_MergePanel& board = *TabManager::Board();
    board.SpecialCardInformation(card, !isBest, false);
    board.FirstNormalCardGetDirection();
    if (isBest)
    {
        bestLevel = card->cardInfo_->cardLevel_;
        return WebPacket::Instance().Send_game_savedata({});
    }
    DataGlobal::SaveCheck.IsGetHilightNormalCard = true;
    WebPacket::Instance().Send_game_savecheck({});
}
}

// ---- pairs whose result the server chooses ----

bool MergeManager::IsMergeCardHighLight(const Slot& source, const Slot& target)
{
    return IsPair(source, target) && CardCreateInformation::IsHighLight(source.Level() + 1);
}

bool MergeManager::IsSpecialCard(const Slot& source, const Slot& target)
{
    return IsPair(source, target) && CardCreateInformation::IsSpecial(source.Level() + 1);
}

bool MergeManager::IsSpecialCardHighLight(const Slot& source, const Slot& target)
{
    // True when just one of the two shines, not for both.
    return IsSpecialCard(source, target) && source.IsHighLight() != target.IsHighLight();
}

// True only says that the request was handed over; the merge follows in the callback. False means
// that the pair needs no server or that a like request is still open.
bool MergeManager::MergeByServer(Slot& source, Slot& target, bool isAutoMerge, std::function<void()> specialComplete)
{
    const bool isSpecial = IsSpecialCard(source, target);
    if (!isSpecial && !IsMergeCardHighLight(source, target)) return false;
    // A request that is queued or repeated is not "in flight", so the held cards tell whether a like one is still open.
    const auto isLikeHeld = [&](const Ref<Slot>& slot) { return slot->IsHeld() && slot->Level() == source.Level(); };
    if (std::ranges::any_of(TabManager::Board()->GetNormalCardSlot(), isLikeHeld)) return false;
    if (isSpecial ? WebPacket::IsSendPacket<hero_mergespecial>() : WebPacket::IsSendPacket<hero_mergenormal>()) return false;

    // The slots are kept as Ref and tested, since the reply may come after one of them is gone.
    const auto hold = [slots = std::array{Ref(&source), Ref(&target)}](bool isHeld) {
        for (const Ref<Slot>& slot : slots)
            if (slot) slot->SetHeld(isHeld);
    };
    const WebPacket::CallBack release = [hold](const std::string&) { hold(false); };
    const WebPacket::CallBack merge = WhileAlive(this, [=, this, source = Ref(&source), target = Ref(&target)] {
        hold(false);
        // Without a reply the cards are merely released and stay as they were.
        if (!WebPacket::IsReply()) return;
        if (isSpecial) DataGlobal::SaveCheck.IsInAppReviewTermsCount++;
        // MergeCardCompose refuses a pair while either slot is still in a merge effect, so these
        // are ended first.
        source->FinishEffects();
        target->FinishEffects();
        MergeCardCompose(*source, *target, true, isAutoMerge, specialComplete);
    });

    // Held before sending, so that a callback that runs at once releases cards already held.
    hold(true);
    if (!isSpecial)
    {
        WebPacket::Instance().Send_hero_mergenormal(merge, release, release);
        return true;
    }
    WebPacket_Receive::mrecv_hero_mergespecial = nullptr; // that hero has been given
    WebPacket::Instance().Send_hero_mergespecial(source.CardID(), target.CardID(), merge, release, release);
    return true;
}

// ---- merging ----

bool MergeManager::MergeCardCompose(
    Slot& source, Slot& target, bool isMergeDirection, bool isAutoMerge, std::function<void()> specialComplete)
{
    if (source.IsMergeEffect() || target.IsMergeEffect() || !IsPair(source, target)) return false;
    if (!source.IsCardShown() || !target.IsCardShown()) return false;
    const bool isSpecial = IsSpecialCard(source, target);
    // Taken while both slots still have their cards. If it has no cardInfo_, nothing on the board
    // has changed yet and the pair just stays.
    const Result result = ResultOf(source, target);
    if (!result.card->cardInfo_) return false;

    if (source.MergeEffectVisible() || target.MergeEffectVisible()) // an earlier special merge was never ended
    {
        for (Slot* slot : {&source, &target}) slot->SetMergeCardSlotData(slot->GetCard(), false);
        ShowCover(false);
    }

    // The old card is hidden during the effect, and after a normal merge the callback shows the
    // card that the slot holds by then. MergeEffect needs both old cards, so it starts before the
    // slots are refilled.
    GUtil::SetActive(target.GetCardItemData(), false);
    target.MergeEffect(*source.GetCard()->cardInfo_, *target.GetCard()->cardInfo_, isMergeDirection,
        [target = Ref(&target), specialComplete](bool wasSpecial) {
            if (!target->IsEmptyCard() && !wasSpecial) return target->ShowCard();
            if (!wasSpecial) return;
            ShowCover(false);
            TabManager::Board()->SpecialCardDirection();
            if (specialComplete) specialComplete();
        });

    if (!isSpecial)
    {
        MakeNormalCard(source, target, result, isAutoMerge);
        return true;
    }
    MakeSpecialHero(source, target, result.card, isAutoMerge);
    if (specialComplete) specialComplete();
    return false;
}

MergeManager::Result MergeManager::ResultOf(const Slot& source, const Slot& target)
{
    // The result stays without cardInfo_ when the server should choose but no reply is there, and
    // MergeCardCompose then refuses. The normal reply is taken out as it is read, so it serves one
    // merge only.
    Result result{std::make_shared<CardCreateInformation>()};
    if (IsSpecialCard(source, target))
    {
        // This reply is left in place, because MakeSpecialHero still reads the new count from it.
        if (const auto& reply = WebPacket_Receive::mrecv_hero_mergespecial)
            result.card->MakeFirst(GUtil::StringToInt(reply->hero_id), GUtil::StringToLong(reply->hero_inst_id));
    }
    else if (const auto reply = std::exchange(WebPacket_Receive::mrecv_hero_mergenormal, nullptr))
        result.card->MakeFirst(DataUserMgr::Instance().GetCardInformation(GUtil::StringToInt(reply->hero_id)));
    else if (!IsMergeCardHighLight(source, target))
    {
        // Level 4 gives 5, or 6 when the buff's chance hits. With a chance of 0 no lot is drawn.
        const float chance = DataUserMgr::Instance().BuffValue(eDataBuff::cardmergegrade);
        result.isBonus = chance != 0 && GUtil::Rand_Per(chance);
        result.card->MakeFirst(source.Level() + (result.isBonus ? 2 : 1), CardInformation::NORMAL, false);
    }
    return result;
}

void MergeManager::MakeNormalCard(Slot& source, Slot& target, const Result& result, bool isAutoMerge)
{
    const Card& card = result.card;
    DataGlobal::AddQuestAchievement(eAchievement::merge_c_hero, 1);
    DataGlobal::AddQuestDaily(eDaily::mergehero, 1);
    DataGlobal::Recorder.AddCard(card.get());
    DataGlobal::Recorder.AddMergeCnt(isAutoMerge);
    AudioManager::Instance().PlayEffect("ui_merge_card");
    KRV_Helper::Instance().FA_LogHero(card->cardInfo_->cardLevel_, 1);

    // Looked up by the old card, so this must come before the target slot gets the new one.
    if (const int place = UnitBaseData::Instance().FindMDeckBattle(target.GetCard()); place >= 0)
    {
        UnitBaseManager::Instance().ChangeZOrnaHeroData(place, card);
        MainMenuManager::Instance().NormalSlotChange(place, card);
    }
    TutorialManager::Report(TutorialID::MergeCard);
    source.SetMergeCardSlotData(nullptr, false);
    target.SetMergeCardSlotData(card, result.isBonus);

    KeepRecords(card);
    if (!TutorialManager::IsPassed(TutorialID::RegistSpecialHero, true)) CheckMergeTutorialException(card);
    // The source slot is empty now, so a waiting card may move up shortly after.
    CallLater("refill", 0.05f, [this] { EmptySlotAutoMakeCard(); });
    if (!isAutoMerge) EventManager::Instance().MergeCombo();
}

void MergeManager::MakeSpecialHero(Slot& source, Slot& target, const Card& hero, bool isAutoMerge)
{
    CallFromLane(target.GetCard());
    // Counts 0, 1 or 2 shining cards: two change the sound, and the log gets 1 to 3.
    const int shining = int(source.IsHighLight()) + int(target.IsHighLight());
    AudioManager::Instance().PlayEffect(shining == 2 ? "ui_merge_special_11" : "ui_merge_special_10");
    KRV_Helper::Instance().FA_LogMenu("get_special_hero", 1 + shining);
    CheckPointManager::Instance().ResetCheckSpecialTime();

    DataUserMgr& user = DataUserMgr::Instance();
    // Matched by name id, because the card id also carries the grade and so changes when an owned
    // hero rises.
    const auto owned = std::ranges::find(
        user.spMergecardList_, hero->cardInfo_->cardNameID_, [](const Card& card) { return card->cardInfo_->cardNameID_; });
    const bool isNew = owned == user.spMergecardList_.end();
    // The count of an owned hero is taken from the server's reply, not added up here. The reply is
    // present, as the hero was made from it.
    if (isNew) user.AddSpecialCard(hero);
    else (*owned)->cardCount_ = GUtil::StringToInt(WebPacket_Receive::mrecv_hero_mergespecial->cur_hero_cnt);
    // For the last flag a new hero needs two shining cards, an owned one just one.
    TabManager::Board()->SpecialCardInformation(hero, isNew, shining >= (isNew ? 2 : 1));

    source.SetMergeCardSlotData(nullptr, false);
    target.SetMergeCardSlotData(nullptr, false);
    DataGlobal::AddQuestAchievement(eAchievement::acquire_s_hero, 1);
    DataGlobal::Recorder.AddCard(hero.get());
    DataGlobal::Recorder.AddMergeCnt(isAutoMerge);
}

void MergeManager::CheckMergeTutorialException(const Card& newCard)
{
    static constexpr int FirstLevel = 4;
    static constexpr TutorialID waiting[] = {TutorialID::MergeLev4, TutorialID::MergeLev5, TutorialID::MergeLev6,
        TutorialID::MergeLev7, TutorialID::MergeLev8, TutorialID::MergeLev9, TutorialID::MergeLev10};
    const int level = newCard && newCard->cardInfo_ ? newCard->cardInfo_->cardLevel_ : 0;
    // Level 4 maps to the first entry and 10 to the seventh and last, so TopLevel may not exceed
    // 10 unless the array grows.
    if (level >= FirstLevel && level <= TopLevel) TutorialManager::Report(waiting[level - FirstLevel]);
}

void MergeManager::MergeCardSwap(Slot& source, Slot& target)
{
    // Asked before the swap, since afterwards the target holds the other item and the event card
    // sits in source.
    const bool movesGift = target.IsEventCard();
    MergeCardItem* dragged = source.GetCardItemData();
    // This call replaces the source's item, which is why dragged was kept first.
    source.SetMergeCardSlotItem(target.GetCardItemData());
    target.SetMergeCardSlotItem(dragged);
    if (movesGift) EventManager::Instance().MoveEventCard(&source);
}
