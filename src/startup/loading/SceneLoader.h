// Changes scenes: at once, or behind the loading screen while the new one is built. It outlives them all.
//
//     SceneLoader::Instance().LoadScene("Login");
//     SceneLoader::Instance().LoadScene("Battle", true, true);
#pragma once

#include "engine/sprites/Preparation.h"
#include "scene/Instance.h"
#include "startup/loading/SceneLoadUI.h"
#include "startup/loading/SimpleFSM_Base.h"
#include "ui/RectTransformBehaviour.h"

#include <string>
#include <string_view>
#include <vector>

enum class eSceneLoaderState
{
    None,
    Load_Begin,
    Load_Run,
    Load_End
};

struct LoadParam // of the load under way
{
    std::string mSceneName;
    bool mIsAsync = false;
    float mDelayTime = 0; // seconds that the loading screen stays empty at least

    void SetLoadParam(std::string_view sceneName, bool isAsync, float tmDelay)
    {
        *this = {std::string(sceneName), isAsync, tmDelay};
    }
};

class SceneLoader : public GSingleton<SceneLoader>
{
public:
    using Action = std::function<void()>;
    using Parts = std::vector<Ref<RectTransformBehaviour>>;
    static constexpr float FADE_TIME = 0.5f; // before the load, and again for the end of the gauge
    static constexpr float ICHTOCM = 2.54f;

    // At once, whatever else goes on.
    void LoadScene(std::string_view sceneName);

    // `isLoad`: behind the loading screen. `isAsync`: built beside the frames. False while another such change goes on.
    bool LoadScene(std::string_view sceneName, bool isLoad, bool isAsync);

    // Between two animations of the loading screen, of which the first covers the old scene and the second uncovers the new one:
    // "cover", "uncover". One that it lacks takes no time. (As other texts, these names would turn into the flags above.)
    void LoadScene(std::string_view sceneName, const char* aniStartName, const char* aniEndName);

    // The same cover for a change within the scene: `actionstart` runs now, `actionmiddle` when all is covered.
    void ChangeScene(float delaytime, std::string_view aniStartName, std::string_view aniEndName, Action actionstart,
        Action actionmiddle, Action actionend);
    void ChangeScene(float delaytime, int array, std::string_view aniStartName, std::string_view aniEndName, Action actionstart,
        Action actionmiddle, Action actionend);
    void ChangeScene(float delaytime, int array, Action actionstart, Action actionend);
    void ClearChangeScene(); // ends it now, with all that it had still to do

    void PrepareUI(); // while there is time for it: a little of the loading screen, so that it comes without a hitch

    // Parts of the new scene that are not seen at first: each is built in a frame of its own behind the loading screen. Without
    // that screen it is built when it is opened.
    void BuildSoon(Parts parts) { mParts = std::move(parts); }

    bool IsCovering() const { return mSceneLoadUI && mSceneLoadUI->Owner()->IsActiveInHierarchy(); }
    void SetProgress(float rate);
    float CurProgress() const;
    static std::string CurActiveSceneName();
    static bool IsActiveSceneName(std::string_view scene);
    void SetDragThreshold(); // half a centimetre on any screen

    void AwakeSelf() override;
    void OnFixedStep() override { mSceneLoaderState.Update_FSM(); }
    void OnFrame() override;

private:
    using Play = std::function<bool(Action done)>; // an animation of the loading screen; false: there is none

    void Create_Obj();
    void ContinuePreparing();
    void SetCover(bool isActive);
    void Func_Process_FSM(eSceneLoaderState stateCur, bool bIsBegin, bool bIsUpdate, bool bIsEnd);
    void LoadBegin(bool isBegin, bool isUpdate);
    void LoadRun();
    void LoadEnd(bool isBegin, bool isUpdate, bool isEnd);
    Routine Co_LoadSceneAsync(std::string sceneName);
    Routine Co_LoadSceneAction(std::string sceneName, Action action);
    void EndChange();
    Play Cover(std::string_view name);
    Play Uncover(std::string_view name);
    void BeginTransition(Action actionstart, Action actionmiddle, Action actionend);
    void Transit(const Play& cover, const Play& uncover);

    SimpleFSM_Base<eSceneLoaderState> mSceneLoaderState;
    LoadParam mLoadParam;
    std::string mTemplateSceneLoadUI = "Prefabs/2_UI/Canvas_SceneLoader";
    Ref<SceneLoadUI> mSceneLoadUI;
    bool mIsChangeScene = false; // a change goes on, and no other one may begin
    bool mIsFirstScene = false;  // the first scene is there
    float mProgressHalf = 0.5f;  // of the gauge, when the scene is built but not yet shown
    float mDragThresholdCM = 0.5f;
    Action mActionStart, mActionMiddle, mActionEnd; // of a transition, while they have still to run
    RoutineHandle mLoading;
    Parts mParts;             // still to be built
    Preparation mPreparation; // of what is seen next: the loading screen, then the scene behind it
    bool mIsUIPrepared = false;
    Ref<SceneObject> mGo;
};
