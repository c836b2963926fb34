// What the battle shows around the lane: the land behind it, damage numbers, the animations between stages, the advice after a
// loss, the opening story and the screen saver. The lane drives it; the special modes use its land and its deck marks.
#pragma once

#include "battle/screen/HpGage.h"
#include "battle/screen/TxtDamage.h"
#include "engine/animation/ParticleSystem.h"
#include "engine/drawing/SpriteRenderer.h"
#include "engine/widgets/Button.h"
#include "presentation/ScreenSaver.h"
#include "rules/battle/BattleType.h"
#include "scene/ObjectPool.h"
#include "ui/PopupBehaviour.h"

#include <array>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

class BG;
class Opening;

class BattleUIManager : public GUIInstance<BattleUIManager>
{
public:
    using Action = std::function<void()>;

    Ref<SceneObject> mGO_GameScene;                       // in the world: holds the land
    Ref<SceneObject> mGO_Damage;                          // holds the damage numbers; none appear while it is off
    Ref<SceneObject> mGO_Hero, mGO_Effect, mGO_Direction; // SetBattleShow hides these with the numbers
    Ref<ParticleSystem> bossDust_;
    std::vector<Ref<HpGage>> mHpGage0, mHpGage1;    // of heroes and of enemies, by slot
    Ref<Image> mImg_TouchGuide;                     // unseen: takes every touch while it is enabled
    Ref<SceneObject> mAdventureObject;              // holds the deck marks
    std::vector<Ref<SpriteRenderer>> mAdventurePos; // by slot
    std::array<Sprite, 2> imgDeckMark;              // of an empty slot and of a taken one
    std::vector<Ref<Animator>> mArrAnimator;        // the curtain after a loss, the return, the rush
    Ref<Animator> mAnimator;                        // a further one, for clips asked for by name alone
    Ref<PopupBehaviour> mPopupAlaram;               // the advice after a loss; without one the popup manager opens its own
    Ref<SceneObject> mGOOpening;                    // holds the story
    std::string mPrefabsOpening;                    // its template
    Ref<Button> mBtnOpening;                        // skips it
    Ref<ScreenSaver> screenSaver_;
    std::vector<Ref<SceneObject>> screenSaverHide_; // hidden while the screen saver is shown

    bool IsShowStartPack = false; // the start pack's offer waits until the player is back at the board
    bool IsScreenSaver = false;   // the screen saver is shown

    // ---- the stage ----

    void SetStageInfo(int curstage, int nextstage); // the lane has set up a stage: all screens show it
    void ChangeBG(std::string_view name);           // by its template's name; the land that is there already stays
    void SetMoveBg(float movetime);
    void StopMoveBg();
    void ShowBossLanding(Vector3 place, float delay); // dust and a thud there, after so many seconds
    void OnSkillStart(int pos);                       // that lane slot flashes
    void SetTouchGuide(bool isguide);
    bool HasTouchGuide() const { return mImg_TouchGuide && mImg_TouchGuide->IsEnabled(); }
    void SetBattleShow(bool isshow);
    bool IsShowFail() const;     // the player is looking at the lane
    void ClearBattleUIManager(); // no number and no gauge is left
    void AllClearBattleUIManager();

    // ---- numbers and gauges ----

    void CreateDamageText(InGameTextIconType type, eDamageType edamagetype, const UnitBase& unitbase, std::string_view message,
        const UnitBase* attacker);
    void SetSpeed(float speed); // of the numbers
    void PauseTxtDamage();
    void ResumeTxtDamage();
    HpGage* GetHpGage(const UnitBase& unitbase); // null for a unit without a place in the lane that is shown
    void ClearHpGage();

    // ---- sequences between stages, on mArrAnimator[array] or, without `array`, on mAnimator. `actionstart` runs at once,
    // `actionmiddle` between the clips, `actionend` after the last one. A clip whose action is none is not played, and ends the
    // sequence; a missing clip takes no time. A new sequence forgets the actions of the old one ----

    void PlayAnimation(float delaytime, int array, std::string_view aniName, Action actionstart, Action actionend);
    void PlayAnimation(float delaytime, int array, Action actionstart, Action actionend); // the clip that it begins with
    void PlayAnimation(float delaytime, int array, std::string_view aniStartName, std::string_view aniEndName, Action actionstart,
        Action actionmiddle, Action actionend);
    void PlayAnimation(float delaytime, std::string_view aniStartName, std::string_view aniEndName, Action actionstart,
        Action actionmiddle, Action actionend);
    void PlayAnimation(int array, std::string_view aniEndName, Action actionend); // at once
    void ClearAnimation(); // ends the sequence at once, and runs the actions that were still to come
    void StopAni();        // ends it too, but leaves those actions to ClearAnimation

    // Single clips: `action` runs after the clip's length. False when there is no such clip; then `action` never runs. PlayAni,
    // PlayAniStart and PlayAniEnd end a running sequence first. After its clip PlayAniStart leaves the animator shown, the other
    // two hide all of them.
    bool PlayAnimator(int array, std::string_view sname, Action action);
    bool PlayAnimator(int array, Action action) { return PlayAnimator(array, "", std::move(action)); }
    bool PlayAnimatorStart(int array, std::string_view sname, Action action); // a rush's counters run with it
    bool PlayAnimatorEnd(std::string_view sname, Action action) { return PlayAnimator(Further, sname, std::move(action)); }
    bool PlayAni(int array, std::string_view sname, Action action);
    bool PlayAni(int array, Action action) { return PlayAni(array, "", std::move(action)); }
    bool PlayAniStart(int array, std::string_view sname, Action action);
    bool PlayAniStart(std::string_view sname, Action action) { return PlayAniStart(Further, sname, std::move(action)); }
    bool PlayAniEnd(int array, std::string_view sname, Action action) { return PlayAni(array, sname, std::move(action)); }
    bool PlayAniEnd(std::string_view sname, Action action) { return PlayAni(Further, sname, std::move(action)); }
    void HideAnimator();

    // ---- where the heroes of a special mode will stand ----

    void ShowDeckSetting(eManagerType emanagertype);
    void ResetDeckSetting(); // the deck has changed
    void HideDeckSetting();

    // ---- the advice after a loss, and the story ----

    void ShowPopupAlarm(std::function<void(bool)> actionClose = {});
    bool IsPopupAlarm() const { return GUtil::IsActive(mPopupAlaram); }
    void HidePopupAlarm();
    void ShowOpening();
    bool IsOpening() const { return bool(mOpening); } // the story is shown
    bool BackButton();                                // true when it has closed the advice

    // ---- the screen saver comes after so many real seconds without a touch ----

    void ApplyScreenSaverSettings(); // whether and how soon, as the player has stored it
    void SavingTimeSet(float value);
    void ScreenSaverTimeReset();
    void CloseScreenSaver();

    void OnFixedStep() override;
    FIELDS_OF(RectTransformBehaviour, mGO_GameScene, mGO_Damage, mGO_Hero, mGO_Effect, mGO_Direction, bossDust_, mHpGage0,
        mHpGage1, mImg_TouchGuide, mAdventureObject, mAdventurePos, imgDeckMark, mArrAnimator, mAnimator, mPopupAlaram,
        mGOOpening, mPrefabsOpening, mBtnOpening, screenSaver_, screenSaverHide_)

protected:
    void OnFirstUse() override;

private:
    static constexpr int Further = INT32_MIN; // the index that means mAnimator

    void MakeDamageTexts();
    void HideGages();
    template<class Call> void ForEachDamageText(Call call);
    void OfferStartPack(int curstage);
    void HideOpening();
    void ForgetOpening();
    void SetUpScreenSaver();

    Animator* FindAnimator(int array) const;
    void BeginSequence(float delaytime, const Action& actionstart, Action play);
    void PlayLastClip(int array, std::string_view sname, Action& pending);
    Routine PlayAnimationDelay(float delaytime, Action action);

    std::array<ObjectPool<TxtDamage>, 2> mDOP_TxtDamage; // by InGameTextIconType
    Ref<BG> mCurBG;
    Ref<Opening> mOpening;
    Action mActionMiddle, mActionEnd, mAction; // of the running sequence, still to come
    int mShowStartPackStage = 0;               // the last one at which the start pack was offered
    float waitTime = 300;
    double refreshTime = 0; // real time of the last touch
};
