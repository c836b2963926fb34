// Rewards on their way to where they are counted: coins from the lane, the burst of a gift box, icons from a closing popup. It
// only shows them: the player owns them before they fly. Places on the interface are pixels of the screen.
#pragma once

#include "engine/drawing/Image.h"
#include "engine/drawing/Text.h"
#include "scene/Instance.h"
#include "scene/ObjectPool.h"

#include <array>
#include <string>
#include <vector>

class PopupRewardItem;
class RectTransformBehaviour;

class DirectionManager : public GInstance<DirectionManager>
{
public:
    enum class eIconType
    {
        none,
        gold,
        dia,
        stone,
        hustone,
        fistone,
        anstone,
        nastone,
        returnpoint,
        battlepoint,
        vippoint,
        specialhero,
        max
    };

    // Paths of what flies.
    std::string mGOGold, mPopupRewardItem;
    std::string mGOUIGold, mGOUIDia, mGOUIReturnPoint, mGOUIHuStone, mGOUIFiStone, mGOUIAnStone, mGOUINaStone;

    Ref<SceneObject> mGoParent, mGoUIParent, mGoIconParent; // hold the coins, the bursts and the icons
    Ref<SceneObject> mRTEffectEnd;                          // the counter of the lane's coins
    Ref<SceneObject> mRTEffectEndGold, mRTEffectEndDia, mRTEffectEndReturnPoint, mRTEffectEndStone; // those of the bursts
    Ref<Text> mTxt_StageReward, mTxt_CoinPresentBox, mTxt_DiaPresentBox, mTxt_EtcPresentBox;        // "+120"
    std::vector<Ref<SceneObject>> mIconEnd, mShowIconEnd; // by eIconType, from gold: where an icon lands, and what shines there

    // ---- coins of the lane ----

    void PlayGoldExp(Vector3 position);            // they jump out of an enemy who falls there, and lie on the road
    void MoveEnd(float timescale, int64_t reward); // the wave is won: all fly to the counter
    void ClearMove();                              // takes them all back
    void ClearDirectionManager();                  // the same, but those of the wave stay listed
    Vector3 EndPosition();                         // the counter, in the world
    void ShowStageReward(int64_t reward);
    void HideStageReward();

    // ---- bursts ----

    void PlayRewards(Vector2 startPos, int rewardtype, int64_t reward); // nothing for an item without a counter
    void PlayGoldRewards(Vector2 startPos, int rewardtype, int64_t reward) { Play(bursts_[0], startPos, rewardtype, reward); }
    void PlayDiaRewards(Vector2 startPos, int rewardtype, int64_t reward) { Play(bursts_[1], startPos, rewardtype, reward); }
    void PlayReturnPointRewards(Vector2 startPos, int rewardtype, int64_t reward)
    {
        Play(bursts_[2], startPos, rewardtype, reward);
    }
    void PlayHuStoneRewards(Vector2 startPos, int rewardtype, int64_t reward) { Play(bursts_[3], startPos, rewardtype, reward); }
    void PlayFiStoneRewards(Vector2 startPos, int rewardtype, int64_t reward) { Play(bursts_[4], startPos, rewardtype, reward); }
    void PlayAnStoneRewards(Vector2 startPos, int rewardtype, int64_t reward) { Play(bursts_[5], startPos, rewardtype, reward); }
    void PlayNaStoneRewards(Vector2 startPos, int rewardtype, int64_t reward) { Play(bursts_[6], startPos, rewardtype, reward); }
    void ShowPresentBox(int rewardtype, int64_t reward);
    void HidePresentTxt();

    // ---- icons from a screen: they are listed while it fills, and fly when it closes ----

    void ClearMoveIcon() { mLstMoveIcon.clear(); }            // those of all screens
    void ClearMoveIcon(const RectTransformBehaviour& screen); // its own
    // Nothing for a reward without a target.
    void AddMoveIcon(const RectTransformBehaviour& screen, int id, const std::string& cnt, const Ref<Image>& image);
    void SetMoveIcon(const RectTransformBehaviour& screen); // its own fly, and stay listed
    SceneObject* FindMoveIcon(eIconType eicontype) const;
    SceneObject* FindShowMoveIcon(eIconType eicontype) const;

    static void SetSortingLayerID(ObjectOf go, std::string_view layername); // with everything below it

    void AwakeSelf() override { Create_Obj(); }
    void Create_Obj();
    FIELDS(mGOGold, mPopupRewardItem, mGOUIGold, mGOUIDia, mGOUIReturnPoint, mGOUIHuStone, mGOUIFiStone, mGOUIAnStone,
        mGOUINaStone, mGoParent, mGoUIParent, mGoIconParent, mRTEffectEnd, mRTEffectEndGold, mRTEffectEndDia,
        mRTEffectEndReturnPoint, mRTEffectEndStone, mTxt_StageReward, mTxt_CoinPresentBox, mTxt_DiaPresentBox, mTxt_EtcPresentBox,
        mIconEnd, mShowIconEnd)

private:
    struct Coin
    {
        Ref<SceneObject> object;
        Vector3 landing;
    };
    struct Burst // of one currency
    {
        int item = 0;
        Ref<SceneObject> counter;
        Ref<Text> amount;
        TemplatePool icons;
        Vector2 end; // where the counter rests: it may have slid away when the icons come
    };
    struct Icon
    {
        Ref<SceneObject> screen;
        eIconType type;
        int id;
        std::string count;
        Ref<Image> image; // from which it starts
    };

    void MeasureCounters();
    Burst* FindBurst(int item);
    void Play(Burst& burst, Vector2 startPos, int rewardtype, int64_t reward);
    void Fly(const Icon& icon);
    void ShowAmount(const Ref<Text>& label, int64_t amount, void (DirectionManager::*hide)());
    static float FlightTime(Vector2 from, Vector2 to); // on the interface

    Ref<SceneObject> mGo;
    TemplatePool mGOP_Gold;
    std::vector<Coin> mLstMoveEnd; // of this wave
    bool mIsMove = false;          // they have been called to the counter
    Vector3 mArea{1, -1.5f};       // where they flew last
    std::array<Burst, 7> bursts_;
    Vector2 measuredOn_; // the screen
    ObjectPool<PopupRewardItem> mOP_Icon;
    std::vector<Icon> mLstMoveIcon;
    Vector2 mVecCenter, mVecSize; // of the screen from which they fly; the size is in units of the canvas
};
