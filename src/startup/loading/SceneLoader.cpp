/*
 * Changes scenes and covers the change with the loading screen. A load behind that screen runs
 * through mSceneLoaderState, stepped by OnFixedStep: Load_Begin shows the screen, Load_Run loads,
 * and Load_End prepares the new scene, fills the gauge and hides the screen when it ends. Other
 * loads and the transitions chain callbacks instead: cover, act, uncover, going straight on where
 * an animation is lacking. mIsChangeScene keeps a second such load out, and the three stored
 * actions hold what a transition has still to run, so that ClearChangeScene can finish it early.
 */
#include "startup/loading/SceneLoader.h"

#include "battle/lane/UnitBaseManager.h"
#include "engine/drawing/Drawing.h"
#include "engine/objects/Scenes.h"
#include "engine/system/Platform.h"
#include "engine/widgets/Touchable.h"
#include "scene/GUtil.Objects.h"

#include <algorithm>

COMPONENTS(SceneLoader)

namespace
{
// Given to mPreparation.Continue as its share of one frame; a frame at 60 per second lasts about
// 16.7.
constexpr double FrameShare = 5; // milliseconds

void RunOnce(SceneLoader::Action& action)
{
    // The slot is emptied before the call, so an action that calls ClearChangeScene or begins a
    // new transition isn't run twice.
    if (const auto run = std::exchange(action, {})) run();
}

template<class Play> void PlayThen(const Play& play, const SceneLoader::Action& next)
{
    // A play that returns false won't call `next`, so it is called here; otherwise the chain would
    // stop and the cover would stay.
    if (!play(next)) next();
}
}

void SceneLoader::AwakeSelf()
{
    mIsFirstScene = false;
    Create_Obj();
}

void SceneLoader::Create_Obj()
{
    // The ways into a scene all call this, and mGo lets only the first call do the work.
    if (mGo) return;
    mGo = Owner();
    if (!mTemplateSceneLoadUI.empty()) mSceneLoadUI = GUtil::NewTemplateGameObj<SceneLoadUI>(mTemplateSceneLoadUI, Owner());
    GUtil::TrySetActive(mSceneLoadUI, true);
    mSceneLoaderState.SetFuncProcess_FSM([this](auto... state) { Func_Process_FSM(state...); });
    if (mSceneLoadUI) mSceneLoadUI->Show(false, false);
    mIsChangeScene = false;
}

void SceneLoader::PrepareUI()
{
    // The first call queues the loading screen; later calls only carry the preparation on.
    if (!std::exchange(mIsUIPrepared, true) && mSceneLoadUI) mPreparation.Add(*mSceneLoadUI->Owner());
    mPreparation.Continue(FrameShare);
}

void SceneLoader::OnFrame()
{
    Owner()->SetLastSibling(); // the new scene's objects come behind this one, and would be drawn over it
    if (mSceneLoaderState._stateCur() == eSceneLoaderState::Load_End) ContinuePreparing();
}

void SceneLoader::ContinuePreparing()
{
    if (mParts.empty())
    {
        mPreparation.Continue(FrameShare);
        return;
    }
    // Takes parts from the back, one a frame, and leaves the other preparation waiting until the
    // list is empty: three parts take three frames. A part that is gone by now costs its frame and
    // nothing else.
    const Ref<RectTransformBehaviour> part = mParts.back();
    mParts.pop_back();
    if (!part) return;
    part->Create_Obj();
    mPreparation.Add(*part->Owner());
}

void SceneLoader::SetCover(bool isActive)
{
    GUtil::TrySetActive(mSceneLoadUI, isActive);
    Owner()->SetActive(isActive);
}

// ---- the three ways into a scene ---------------------------------------------------------------------------------------

void SceneLoader::LoadScene(std::string_view sceneName)
{
    if (sceneName.empty()) return;
    Create_Obj();
    Scenes::Load(sceneName);
}

bool SceneLoader::LoadScene(std::string_view sceneName, bool isLoad, bool isAsync)
{
    if (mIsChangeScene || sceneName.empty()) return false;
    Create_Obj();
    mIsChangeScene = true;
    // Without the loading screen `isAsync` is dropped. The delay is 0, so FADE_TIME alone decides
    // how long Load_Begin lasts.
    mLoadParam.SetLoadParam(sceneName, isLoad && isAsync, 0);
    if (isLoad)
    {
        // The gauge stands somewhere from 0.5 to 0.7 when the scene is built; LoadEnd fills the
        // rest.
        mProgressHalf = GUtil::Rand(0.5f, 0.7f);
        mSceneLoaderState.MustSetState(eSceneLoaderState::Load_Begin);
        return true;
    }
    Owner()->SetActive(true);
    GUtil::TrySetActive(mSceneLoadUI, false);
    Start(Co_LoadSceneAction(mLoadParam.mSceneName, [this] { EndChange(); }));
    return true;
}

void SceneLoader::LoadScene(std::string_view sceneName, const char* aniStartName, const char* aniEndName)
{
    if (mIsChangeScene || sceneName.empty()) return;
    Create_Obj();
    mIsChangeScene = true;
    mLoadParam.SetLoadParam(sceneName, false, 0);
    SetCover(true);
    // The old scene must stay in sight until the first animation has covered it.
    if (mSceneLoadUI) mSceneLoadUI->ShowBg(false);
    // Bound to the end animation now, but run only after the load. A screen that lacks both
    // animations still loads and reaches EndChange.
    const auto uncover = [this, play = Uncover(aniEndName)] { PlayThen(play, [this] { EndChange(); }); };
    PlayThen(Cover(aniStartName), [this, uncover] { Start(Co_LoadSceneAction(mLoadParam.mSceneName, uncover)); });
}

void SceneLoader::EndChange()
{
    SetDragThreshold();
    mIsChangeScene = false;
    mIsFirstScene = true;
    SetCover(false);
}

// ---- behind the loading screen -----------------------------------------------------------------------------------------

void SceneLoader::Func_Process_FSM(eSceneLoaderState stateCur, bool bIsBegin, bool bIsUpdate, bool bIsEnd)
{
    switch (stateCur)
    {
    case eSceneLoaderState::None: return;
    case eSceneLoaderState::Load_Begin: return LoadBegin(bIsBegin, bIsUpdate);
    // Works only when the state begins; later steps just wait for Load_End to be set.
    case eSceneLoaderState::Load_Run: return bIsBegin ? LoadRun() : void();
    case eSceneLoaderState::Load_End: return LoadEnd(bIsBegin, bIsUpdate, bIsEnd);
    }
}

void SceneLoader::LoadBegin(bool isBegin, bool isUpdate)
{
    if (isBegin)
    {
        Owner()->SetActive(true);
        // Brings the screen to the front at once, not only with the next frame.
        OnFrame();
        if (mSceneLoadUI) mSceneLoadUI->Show(true, mLoadParam.mIsAsync);
        Drawing::SetCover(ObjectOf(mSceneLoadUI));
        SetProgress(0);
    }
    const float time = mSceneLoaderState._stateTime();
    // The screen stands for at least FADE_TIME before the load, which may block the frame when it
    // isn't asynchronous.
    if (!isUpdate || time < FADE_TIME) return;
    // With a delay of 2 seconds the gauge shows 0.25 after 0.5 seconds; a delay of 0 skips the
    // division.
    if (mLoadParam.mDelayTime > 0) SetProgress(std::min(time / mLoadParam.mDelayTime, 1.0f));
    if (time >= mLoadParam.mDelayTime) mSceneLoaderState.SetState(eSceneLoaderState::Load_Run);
}

void SceneLoader::LoadRun()
{
    // Ends the routine of an earlier load, which could otherwise still move the gauge and the
    // state.
    mLoading.Stop();
    if (mLoadParam.mIsAsync)
    {
        mLoading = Start(Co_LoadSceneAsync(mLoadParam.mSceneName));
        return;
    }
    Scenes::Load(mLoadParam.mSceneName);
    mSceneLoaderState.SetState(eSceneLoaderState::Load_End);
}

void SceneLoader::LoadEnd(bool isBegin, bool isUpdate, bool isEnd)
{
    // Queues the new scene's top objects; those that are kept from scene to scene are left out.
    if (isBegin)
        for (SceneObject* object : Engine::TopObjects())
            if (!object->IsKept()) mPreparation.Add(*object);
    if (isEnd)
    {
        Drawing::SetCover(nullptr);
        if (mSceneLoadUI) mSceneLoadUI->Show(false, false);
        SetDragThreshold();
        mIsChangeScene = false;
        mIsFirstScene = true;
        Owner()->SetActive(false);
    }
    if (!isUpdate) return;
    const float time = mSceneLoaderState._stateTime();
    // With mProgressHalf at 0.6, an unprepared scene shows 0.6 at first, 0.8 after half a second
    // and 0.92 after two, but never 1. A prepared one gains 1.2 a second, so it is full within
    // half a second.
    const bool isPrepared = mParts.empty() && mPreparation.IsDone();
    // A slow device needs longer, and its gauge isn't full before.
    if (!isPrepared) SetProgress(1 - (1 - mProgressHalf) / (1 + 2 * time));
    else SetProgress(2 * time > 1 ? 1 : mProgressHalf + 1.2f * time);
    // Both are needed: half a second in this state and a finished preparation. Leaving the state
    // makes the call with `isEnd` that hides the screen.
    if (2 * time >= 1 && isPrepared) mSceneLoaderState.SetState(eSceneLoaderState::None);
}

// The name is taken by value because the routine outlives the call that started it.
Routine SceneLoader::Co_LoadSceneAsync(std::string sceneName)
{
    if (mIsFirstScene) UnitBaseManager::Instance().BeginChangeScene();
    Scenes::Prepare(sceneName);
    float timer = 0;
    while (Scenes::IsPreparing())
    {
        timer += 2.5f * Time::Delta();
        // The load's own progress fills the gauge up to mProgressHalf: 0.45 with a half of 0.6
        // shows 0.27. From 0.9 on, the gauge closes in on the half and the scene is told to enter.
        if (const float progress = Scenes::Progress(); progress < 0.9f) SetProgress(progress * mProgressHalf);
        else
        {
            const float gauge = CurProgress();
            SetProgress(gauge + (mProgressHalf - gauge) * std::min(timer, 1.0f));
            if (CurProgress() >= 1) timer = 0;
            Scenes::EnterWhenReady();
        }
        co_await NextFrame();
    }
    // LoadEnd goes on from exactly this value, so the gauge doesn't jump between the states.
    SetProgress(mProgressHalf);
    SetDragThreshold();
    mSceneLoaderState.SetState(eSceneLoaderState::Load_End);
    mIsChangeScene = false;
    mIsFirstScene = true;
    UnitBaseManager::Instance().EndChangeScene();
}

Routine SceneLoader::Co_LoadSceneAction(std::string sceneName, Action action)
{
    if (mIsFirstScene) UnitBaseManager::Instance().BeginChangeScene();
    if (Scenes::Prepare(sceneName)) Scenes::EnterWhenReady();
    while (Scenes::IsPreparing()) co_await NextFrame();
    co_await Seconds(0.01);
    // The change counts as over before `action` runs, so the action may begin another one.
    mIsChangeScene = false;
    mIsFirstScene = true;
    if (action) action();
}

// ---- transitions within a scene ----------------------------------------------------------------------------------------

SceneLoader::Play SceneLoader::Cover(std::string_view name)
{
    // The name is copied into the function, since a transition may play it long after the caller's
    // text is gone.
    return [this, name = std::string(name)](Action done) { return mSceneLoadUI && mSceneLoadUI->PlayAniStart(name, done); };
}

SceneLoader::Play SceneLoader::Uncover(std::string_view name)
{
    return [this, name = std::string(name)](Action done) { return mSceneLoadUI && mSceneLoadUI->PlayAniEnd(name, done); };
}

void SceneLoader::BeginTransition(Action actionstart, Action actionmiddle, Action actionend)
{
    Create_Obj();
    mActionStart = std::move(actionstart);
    mActionMiddle = std::move(actionmiddle);
    mActionEnd = std::move(actionend);
    // The three actions run at once here; the delayed call made afterwards finds them empty and
    // does nothing.
    if (mIsChangeScene) return ClearChangeScene(); // all of it now, uncovered
    SetCover(true);
    RunOnce(mActionStart);
    if (mSceneLoadUI) mSceneLoadUI->ShowBg(false);
}

void SceneLoader::Transit(const Play& cover, const Play& uncover)
{
    // Empty when ClearChangeScene has already run it.
    if (!mActionMiddle) return;
    PlayThen(cover, [this, uncover] {
        RunOnce(mActionMiddle);
        // The middle action may itself have ended the transition, and then there is nothing left
        // to uncover.
        if (!mActionEnd) return;
        PlayThen(uncover, [this] {
            // The cover goes first: a transition begun by the end action would otherwise lose its
            // own cover.
            SetCover(false);
            RunOnce(mActionEnd);
        });
    });
}

void SceneLoader::ChangeScene(float delaytime, std::string_view aniStartName, std::string_view aniEndName, Action actionstart,
    Action actionmiddle, Action actionend)
{
    BeginTransition(std::move(actionstart), std::move(actionmiddle), std::move(actionend));
    CallLater(
        "transition", delaytime, [this, cover = Cover(aniStartName), uncover = Uncover(aniEndName)] { Transit(cover, uncover); });
}

void SceneLoader::ChangeScene(float delaytime, int array, std::string_view aniStartName, std::string_view aniEndName,
    Action actionstart, Action actionmiddle, Action actionend)
{
    BeginTransition(std::move(actionstart), std::move(actionmiddle), std::move(actionend));
    const Play cover = [this, array, name = std::string(aniStartName)](
                           Action done) { return mSceneLoadUI && mSceneLoadUI->PlayAniStart(array, name, done); };
    const Play uncover = [this, array, name = std::string(aniEndName)](
                             Action done) { return mSceneLoadUI && mSceneLoadUI->PlayAniEnd(array, name, done); };
    CallLater("transition", delaytime, [this, cover, uncover] { Transit(cover, uncover); });
}

void SceneLoader::ChangeScene(float delaytime, int array, Action actionstart, Action actionend)
{
    // There is no middle action: a single animation plays and the end action follows it.
    BeginTransition(std::move(actionstart), {}, std::move(actionend));
    CallLater("transition", delaytime, [this, array] {
        if (!mActionEnd) return;
        const Play play = [this, array](Action done) { return mSceneLoadUI && mSceneLoadUI->PlayAni(array, done); };
        PlayThen(play, [this] {
            SetCover(false);
            RunOnce(mActionEnd);
        });
    });
}

// A load that is under way needs the cover, and goes on.
void SceneLoader::ClearChangeScene()
{
    // The delayed call and the animation are stopped first, then the actions run in their usual
    // order. If the cover was still playing, the start action has run already, and only the middle
    // and end ones are left.
    CancelCall("transition");
    if (mSceneLoadUI && !mIsChangeScene) mSceneLoadUI->StopAni();
    RunOnce(mActionStart);
    RunOnce(mActionMiddle);
    RunOnce(mActionEnd);
    // Tested again, because one of the actions may have begun a load that needs the cover.
    if (!mIsChangeScene) SetCover(false);
}

// ---- asked by others ---------------------------------------------------------------------------------------------------

void SceneLoader::SetProgress(float rate)
{
    if (mSceneLoadUI) mSceneLoadUI->ShowGauge(true, rate);
}

float SceneLoader::CurProgress() const { return mSceneLoadUI ? mSceneLoadUI->GetGuage() : 1; }
std::string SceneLoader::CurActiveSceneName() { return Scenes::ActiveName(); }
bool SceneLoader::IsActiveSceneName(std::string_view scene) { return Scenes::ActiveName() == scene; }

void SceneLoader::SetDragThreshold()
{
    // At 254 dots per inch, 0.5 cm gives 0.5 * 254 / 2.54 = 50 dots.
    Touching::SetDragThreshold(std::floor(mDragThresholdCM * Platform::DotsPerInch() / ICHTOCM));
}
