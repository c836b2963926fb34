/*
 * Flies pooled pieces from where a reward arises to its counter, and shows the amount when the
 * first piece lands. Create_Obj has to run first, as it fills the pools and the table of bursts.
 * Lane coins go in two steps: PlayGoldExp scatters them and lists their landing places, then
 * MoveEnd sends those still active to the counter and sets mIsMove, which tells the next
 * PlayGoldExp to clear the old wave. Interface icons go in one step through Play, from the pool of
 * one currency.
 */
#include "presentation/effects/DirectionManager.h"

#include "battle/lane/UnitBaseManager.h"
#include "engine/Screen.h"
#include "engine/animation/Animator.h"
#include "engine/animation/Tween.h"
#include "engine/drawing/Camera.h"
#include "features/rewards/PopupRewardItem.h"
#include "foundation/ConstClass.h"
#include "foundation/GUtil.h"
#include "foundation/ToStringExtensions.h"
#include "presentation/AudioManager.h"

COMPONENTS(DirectionManager)

namespace
{
constexpr int PoolSize = 30;
constexpr float CoinSpeed = 6; // units of the world in a second

void Fill(TemplatePool& pool, const std::string& path, ObjectOf parent)
{
    if (!path.empty() && pool.MakeTemplate(path)) pool.MakePool(PoolSize, parent, "", false);
}

// A piece that is used again must not go on with its last flight.
void TakeBack(TemplatePool& pool)
{
    for (const Ref<SceneObject>& piece : pool)
        if (GUtil::IsActive(piece)) Tween::StopAll(piece.Get());
    pool.PushPool();
}

// Sets place, scale and rotation anew, since a piece from the pool may still hold those of its
// last use. Null when the pool gives none; callers skip that piece.
SceneObject* PutAt(TemplatePool& pool, Vector3 place, Vector3 scale)
{
    SceneObject* piece = pool.PopPool();
    if (!piece) return nullptr;
    piece->SetWorldPosition(place);
    piece->SetScale(scale);
    piece->SetRotation(0);
    return piece;
}

// Grows to 1.2 and returns to 1 in 0.1 seconds altogether. Both scales are absolute, so pulses
// that overlap as several pieces land cannot add up.
void Pulse(const Ref<SceneObject>& counter)
{
    constexpr float half = 0.05f;
    if (!counter) return;
    const Tween up = Tween::Scale(counter.Get(), {1.2f, 1.2f, 1}).Lasting(half);
    Tween::Scale(counter.Get(), {1, 1, 1}).Lasting(half).Following(up);
}

Vector2 Scatter(float across, float up) { return {GUtil::Rand(-across, across), GUtil::Rand(-up, up)}; }
}

void DirectionManager::Create_Obj()
{
    using namespace ConstClass;
    if (mGo) return;
    mGo = Owner();
    Fill(mGOP_Gold, mGOGold, mGoParent);
    auto burst = [this, next = bursts_.begin()](
                     int item, const std::string& icon, Ref<SceneObject> counter, Ref<Text> amount) mutable {
        *next = {item, counter, amount, {}, {}};
        Fill(next++->icons, icon, mGoUIParent);
    };
    // The order is fixed by the header: PlayGoldRewards takes bursts_[0], PlayDiaRewards
    // bursts_[1], and so on to PlayNaStoneRewards with bursts_[6]. Each call fills the next of the
    // seven places, so an eighth would write past the end.
    burst(ITEM_GOLD, mGOUIGold, mRTEffectEndGold, mTxt_CoinPresentBox);
    burst(ITEM_DIA, mGOUIDia, mRTEffectEndDia, mTxt_DiaPresentBox);
    burst(ITEM_RETURNPOINT, mGOUIReturnPoint, mRTEffectEndReturnPoint, mTxt_EtcPresentBox);
    burst(ITEM_HUSTONE, mGOUIHuStone, mRTEffectEndStone, mTxt_EtcPresentBox);
    burst(ITEM_FISTONE, mGOUIFiStone, mRTEffectEndStone, mTxt_EtcPresentBox);
    burst(ITEM_ANSTONE, mGOUIAnStone, mRTEffectEndStone, mTxt_EtcPresentBox);
    burst(ITEM_NASTONE, mGOUINaStone, mRTEffectEndStone, mTxt_EtcPresentBox);
    if (!mPopupRewardItem.empty() && mOP_Icon.MakeTemplate(mPopupRewardItem))
        mOP_Icon.MakePool(PoolSize, mGoIconParent, "", true);
    HideStageReward();
    HidePresentTxt();
    MeasureCounters();
}

void DirectionManager::SetSortingLayerID(ObjectOf go, std::string_view layername)
{
    if (!go) return;
    for (Graphic* graphic : go->GetAllBelow<Graphic>()) graphic->sortingLayer = SortingLayer(layername);
}

// ---- coins of the lane -------------------------------------------------------------------------------------------------

void DirectionManager::PlayGoldExp(Vector3 position)
{
    // Coins already called to the counter belong to a finished wave; they go back first, so that
    // mLstMoveEnd lists only the coins of the new one.
    if (mIsMove) ClearMove();
    const float speed = UnitBaseManager::Instance().DivideTimeScales(nullptr);
    for (int left = GUtil::Rand(6, 10); left > 0; left--)
    {
        SceneObject* coin = PutAt(mGOP_Gold, position, {0.8f, 0.85f, 0.85f});
        if (!coin) continue;
        SetSortingLayerID(coin, "LayerBackEffect");
        const Vector3 landing = position + Vector3(Scatter(1.2f, 0.6f));
        // The landing is stored because MoveEnd reckons the flight time from it, even while the
        // coin is still jumping.
        mLstMoveEnd.push_back({coin, landing});
        Tween::MoveWorld(coin, landing).After(0.2f).Lasting(GUtil::Rand(0.4f, 0.6f) / speed).Eased(EaseLinear);
    }
}

void DirectionManager::MoveEnd(float timescale, int64_t reward)
{
    const Vector3 end = EndPosition();
    // With a timescale of 1.5 the speed is 9, so 18 units take 2 seconds. Zero or less counts as
    // 1, which avoids a division by zero.
    const float speed = CoinSpeed * (timescale > 0 ? timescale : 1);
    // Shared by the coins of this call: the first to land takes the amount and leaves 0, which
    // ShowAmount ignores. A reward of 120 thus appears once, not once per coin.
    const auto unshown = std::make_shared<int64_t>(reward);
    for (const auto& [coin, landing] : mLstMoveEnd)
    {
        if (!GUtil::IsActive(coin)) continue;
        Tween::StopAll(coin.Get());
        if (Animator* animator = coin->Get<Animator>()) animator->Trigger("Fly");
        const float seconds = Vector2(end - landing).Length() / speed;
        Tween::MoveWorld(coin.Get(), end)
            .Lasting(seconds)
            .Eased(EaseOutQuart)
            .Then(WhileAlive(this, [this, coin = coin, unshown] {
                mGOP_Gold.PushPool(coin);
                Pulse(mRTEffectEnd);
                ShowStageReward(std::exchange(*unshown, 0));
            }));
    }
    mIsMove = true;
    AudioManager::Instance().PlayEffect("ui_coin");
}

Vector3 DirectionManager::EndPosition()
{
    // Without a counter or a camera the last place found stays in use, at first the preset (1,
    // -1.5).
    if (mRTEffectEnd && Camera::Main()) mArea = Vector2(Camera::Main()->ScreenToWorld(mRTEffectEnd->WorldPosition()));
    return mArea;
}

void DirectionManager::ClearMove()
{
    ClearDirectionManager();
    mLstMoveEnd.clear();
    mIsMove = false;
}

void DirectionManager::ClearDirectionManager() { TakeBack(mGOP_Gold); }

// ---- bursts ------------------------------------------------------------------------------------------------------------

void DirectionManager::MeasureCounters()
{
    // The exchange stores the present size and gives back the former one, so the counters are
    // measured again only when the screen size has changed.
    if (std::exchange(measuredOn_, Screen::Size()) == Screen::Size()) return;
    for (Burst& burst : bursts_)
        if (burst.counter) burst.end = burst.counter->WorldPosition();
}

DirectionManager::Burst* DirectionManager::FindBurst(int item)
{
    const auto found = std::ranges::find(bursts_, item, &Burst::item);
    return found == bursts_.end() ? nullptr : &*found;
}

void DirectionManager::PlayRewards(Vector2 startPos, int rewardtype, int64_t reward)
{
    if (Burst* burst = FindBurst(rewardtype)) Play(*burst, startPos, rewardtype, reward);
}

void DirectionManager::Play(Burst& burst, Vector2 startPos, int rewardtype, int64_t reward)
{
    MeasureCounters();
    TakeBack(burst.icons);
    const float reach = 200 * Screen::CanvasScale();
    const auto unshown = std::make_shared<int64_t>(reward);
    for (int left = GUtil::Rand(20, PoolSize); left > 0; left--)
    {
        const Ref icon = PutAt(burst.icons, startPos, {1, 1, 1});
        if (!icon) continue;
        // Copies what it needs, since the locals are gone when the icon lands; only the amount
        // stays common to the burst. The icon is just switched off here and goes back to the pool
        // at the next Play of this burst.
        const auto arrived = [=, this, counter = burst.counter] {
            icon->SetActive(false);
            Pulse(counter);
            ShowPresentBox(rewardtype, std::exchange(*unshown, 0));
        };
        const Vector2 turn = startPos + Scatter(reach, reach);
        const Tween out = Tween::MoveWorld(icon.Get(), turn).Lasting(0.25f).Eased(EaseOutSine);
        Tween::MoveWorld(icon.Get(), burst.end)
            .Lasting(FlightTime(turn, burst.end))
            .Eased(EaseInSine)
            .Following(out)
            .Then(WhileAlive(this, arrived));
    }
}

float DirectionManager::FlightTime(Vector2 from, Vector2 to)
{
    // Covers 1000 units of the design height in a second on any screen: at twice that height it is
    // 2000 pixels, so 500 pixels take 0.25 seconds.
    const float pixelsPerSecond = Screen::Size().y * 1000 / Screen::DesignSize.y;
    return (to - from).Length() / pixelsPerSecond;
}

// ---- the amount under a counter ----------------------------------------------------------------------------------------

void DirectionManager::ShowAmount(const Ref<Text>& label, int64_t amount, void (DirectionManager::*hide)())
{
    // A label already on show keeps its amount; a later one is dropped, not added. This matters
    // for the stones and return points, which share one label.
    if (amount <= 0 || !label || GUtil::IsActive(label)) return;
    label->Owner()->SetActive(true);
    label->SetText("+" + ToStringExtensions::NumberString(amount, 4));
    Animator* animator = label->Owner()->Get<Animator>();
    Tween::Delay(Owner(), animator ? animator->Length() : 1).Then([this, hide] { (this->*hide)(); });
}

void DirectionManager::ShowStageReward(int64_t reward)
{
    ShowAmount(mTxt_StageReward, reward, &DirectionManager::HideStageReward);
}
void DirectionManager::HideStageReward() { GUtil::TrySetActive(mTxt_StageReward, false); }

void DirectionManager::ShowPresentBox(int rewardtype, int64_t reward)
{
    if (const Burst* burst = FindBurst(rewardtype)) ShowAmount(burst->amount, reward, &DirectionManager::HidePresentTxt);
}

void DirectionManager::HidePresentTxt()
{
    for (const Ref<Text>& label : {mTxt_CoinPresentBox, mTxt_DiaPresentBox, mTxt_EtcPresentBox})
        GUtil::TrySetActive(label, false);
}
