// Who the player is, and on three pages the stage rankings, the game's settings and his account.
#pragma once

#include "ui/PopupBehaviour.h"
#include "ui/widgets/ShownFor.h"

class Image;
class RankingListItem;
class Slider;
class Text;
class TextTable;
class Toggle;
class WorldBossRankingArrow;

class PopupMyProfile : public PopupBehaviour
{
public:
    static constexpr float LOGINTIME = 1; // seconds for which a link keeps the others waiting

    // ---- the player ----

    Ref<Image> profileImage_;
    Ref<Text> myName_, myUUID_, myLevel_, CreateAccountTxt_, makeTxt_, versionTxt_;
    Ref<TextTable> loginCntTxt_;
    std::vector<Ref<Text>> currentMaxStage_; // by tribe
    std::vector<Ref<Toggle>> mPageView;
    std::vector<Ref<SceneObject>> mPageViewNode;

    void Reset() override;
    void OnFixedStep() override;
    void InitMyProfile();
    void ShowPageView(int index);
    void OnClickProfile();
    void OnClickName();
    void OnClickUnique(); // copies the player's id

    // ---- rankings ----

    std::vector<Ref<Toggle>> mTribeRanking;
    Ref<RankingListItem> mMyRank;
    std::vector<Ref<RankingListItem>> mTopRankers; // one page
    Ref<SceneObject> mNoRanker;                    // an empty podium
    std::vector<Ref<SceneObject>> mLands;          // behind it, by tribe
    Ref<WorldBossRankingArrow> mRankingPageArrow;

    void ShowTribeRankingPage(int tribeIndex); // from 0; asks the server when what is known is too old
    void UpdateTribeRankingPageInfo(int tribeIndex);
    void RefreshRankers(int start);
    void MoveRankingPageCallback();

    // ---- settings: they work, and are kept, at once ----

    Ref<Slider> BGMSoundSlider_, SFXSoundSlider_;
    Ref<Toggle> powerSavingGroup_;
    std::vector<Ref<Toggle>> savingToggle_; // how soon the screen saver comes
    Ref<Toggle> allpush_, daypushApply_;    // advertising notifications, and those at night

    void CheckSavingIdx(int index);
    void OnClickLanguage();
    void OnClickGameGuide();
    void OnClickReplay();
    void OnClickQuestion();
    void OnClickPrivacy(bool isprivacy); // or the terms

    // ---- the account ----

    Ref<Button> Btn_GoogleLogin, Btn_GoogleLogout, Btn_AppleLogin, Btn_AppleLogout, Btn_FacebookLogin, Btn_FacebookLogout,
        Btn_Guest, membershipOutBtn_;

    void Init();
    void LinkageLogin(const std::string& text); // "playgameslogin", "facebooklogout", "guest" ...
    static void OnErrorCallBackLogin(const std::string& error);
    void OnClickMembershipOut();

    FIELDS_OF(PopupBehaviour, profileImage_, myName_, myUUID_, myLevel_, CreateAccountTxt_, makeTxt_, versionTxt_, loginCntTxt_,
        currentMaxStage_, mPageView, mPageViewNode, mTribeRanking, mMyRank, mTopRankers, mNoRanker, mLands, mRankingPageArrow,
        BGMSoundSlider_, SFXSoundSlider_, powerSavingGroup_, savingToggle_, allpush_, daypushApply_, Btn_GoogleLogin,
        Btn_GoogleLogout, Btn_AppleLogin, Btn_AppleLogout, Btn_FacebookLogin, Btn_FacebookLogout, Btn_Guest, membershipOutBtn_)
    CALLS_OF(PopupBehaviour, OnClickProfile, OnClickName, OnClickUnique, OnClickLanguage, OnClickGameGuide, OnClickReplay,
        OnClickQuestion, OnClickPrivacy, LinkageLogin, OnClickMembershipOut)

protected:
    void OnFirstUse() override;

private:
    void SetUpVolumes();
    void SetUpPowerSaving();
    void SetUpNotifications();

    ShownFor progressFor_; // the level, and the best stage of each tribe
    int mLastShowTribeRankingIndex = 0;
};
