// The battle context, which everybody in battle reads: what is played and how fast, the decks of all modes with the heroes in
// them, the enemies of the present wave, and how far each tribe and mode has come. It lives as long as the program.
#pragma once

#include "battle/OtherBattleDecks.h"
#include "rules/modes/ZOrnaCatacombMgr.h"
#include "rules/modes/ZOrnaDarkCrackMgr.h"
#include "rules/progress/ZOrnaChapterMgr.h"
#include "scene/GUtil.Objects.h"
#include "scene/Instance.h"

#include <array>
#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

class UnitBaseData : public GSingleton<UnitBaseData>, public OtherBattleDecks
{
public:
    static constexpr float MINTIMESCALE = 1;
    static constexpr float MIDDLETIMESCALE = 1;
    static constexpr float MAXTIMESCALE = 2; // the battle's speed while the speed boost runs
    static constexpr eBattleType ESETBATTLETYPE = eBattleType::ZOrna;

    eBattleType meBattleType = ESETBATTLETYPE;
    eBattleType meCurBattleType = ESETBATTLETYPE; // of the battle that started last
    int32_t mStageBattleCnt = 0;                  // fights of the types Stage to Boss2
    float mBossRange = 0;                         // what near fighters get on top of their range against the stage's boss

    // Switches for developers: nothing in the game turns them.
    bool mIsSkillIdle = false;
    bool mIsSkillSame = true; // skills that stop the field never queue
    bool mIsNoDeadOwn = false;
    bool mIsNoDeadOther = false;
    bool mIsSkipTutoiral = false;
    bool mIsMoveTarget = false;
    bool mIsTimeScalePause = false;
    float mTestTimeScale = 1;

    // ---- life ----

    void AwakeSelf() override;
    void DestroySelf() override;
    void OnPaused(bool isPaused) override;
    bool OnQuitAsked() override; // puts the end off until the server has the last state
    void OnQuit() override {}    // it stays registered: others ask it while they end
    static bool WantsToQuit();   // it may end now
    void LoadChapter();
    void Clear(); // the player leaves the battle for the title
    void DayReset();

    // ---- what is played ----

    void SetBattleType(eBattleType ebattletype); // also makes that type's deck the current one
    void SetBattleType(eManagerType emanagertype) { SetMDeckFromRecord(emanagertype); }
    void SetCurBattleType() { meCurBattleType = meBattleType; }
    bool IsDeckSetting() const { return Is(eBattleType::DeckSetting); }
    bool IsIdle() const { return Is(eBattleType::Idle); }
    bool IsScroll() const { return Is(eBattleType::Scroll); }
    bool IsStage() const { return Is(eBattleType::Stage); }
    bool IsPass() const { return Is(eBattleType::Pass); }
    bool IsAttack() const { return Is(eBattleType::Attack); }
    bool IsBoss1() const { return Is(eBattleType::Boss1); }
    bool IsBoss2() const { return Is(eBattleType::Boss2); }
    bool IsTOrvo() const { return Is(eBattleType::TOrvo); }
    bool IsZOrna() const { return Is(eBattleType::ZOrna); }
    bool IsZOrna_Catacomb() const { return Is(eBattleType::ZOrna_Catacomb); }
    bool IsZOrna_DarkCrack() const { return Is(eBattleType::ZOrna_DarkCrack); }
    bool IsTest() const { return Is(eBattleType::TestIdleMode) || Is(eBattleType::TestBattleMode); }
    bool IsIdles() const { return Is(eBattleType::Idle) || Is(eBattleType::Scroll) || Is(eBattleType::TestIdleMode); }
    bool IsNotIdle() const { return !Is(eBattleType::Idle) && !Is(eBattleType::TestBattleMode); }
    bool IsBattles() const { return meBattleType >= eBattleType::Stage && meBattleType <= eBattleType::Boss2; }
    bool IsZOrnas() const { return meBattleType >= eBattleType::ZOrna && meBattleType <= eBattleType::ZOrna_DarkCrack; }
    bool IsCurStage() const { return meCurBattleType == eBattleType::Stage; }
    bool IsCurPass() const { return meCurBattleType == eBattleType::Pass; }
    bool IsCurBoss1() const { return meCurBattleType == eBattleType::Boss1; }
    bool IsCurBoss2() const { return meCurBattleType == eBattleType::Boss2; }
    bool IsBossStage() const;
    bool IsNoDead(int side) const { return side == 0 ? IsIdles() || mIsNoDeadOwn : mIsNoDeadOther; }

    // ---- speed: idle battles always run at 1 ----

    float TIMESCALE() const { return IsIdles() ? 1 : IsHeld() ? 0 : mTimeScale; }
    bool IsHeld() const; // see LaneHold
    float UPDATESCALE() const { return TIMESCALE(); }
    float DIVIDETIMESCALE() const { return TIMESCALE() != 0 ? TIMESCALE() : DefaultSpeed(); } // never 0: waits end all the same
    float TIMESCALEDESTORY() const { return mTestTimeScale * TIMESCALE(); }
    float ENGINETIMESCALE() const;
    void SetENGINETIMESCALE(float scale); // 0: all game time stands still
    bool TIMESCALEPAUSE() const { return mIsTimeScalePause; }
    bool& SPEED() { return mIsSpeedX2; } // true: the speed boost is on; setting it changes no speed
    bool& AUTO() { return mIsAuto; }
    bool ISSKILLIDLE() const { return IsIdles() && mIsSkillIdle; }
    bool ISSTAGEBATTLE() const { return mStageBattleCnt > 0; }
    bool ISPLAYBATTLE() const { return mStageBattleCnt > 0; }
    float DefaultSpeed() const { return mIsSpeedX2 ? MAXTIMESCALE : MINTIMESCALE; }
    void SetSpeed(bool isSpeed);
    void SetSpeed(float speed) { mTimeScale = speed; }
    void ResetSpeed() { mTimeScale = DefaultSpeed(); }
    void SetAuto(bool isAuto) { mIsAuto = isAuto; }
    void BeginChangeScene() { SetENGINETIMESCALE(1); }
    void EndChangeScene() { SetENGINETIMESCALE(1); }
    void Reset() { mIsAuto = mIsSpeedX2 = false; }

    // ---- tribes and their stages: counted from 1, the best ones from 0 ----

    eTribeType meTribeType = eTribeType::human;
    ZOrnaChapterMgr mZOrnaChapterMgr; // the chapters that are asked when the tribe is none
    std::array<ZOrnaChapterMgr, 4> mArrZOrnaChapterMgr;
    int32_t mPrevStage = 0;  // the stage before the last return or rush
    int32_t mStartStage = 0; // the first stage after the last return or rush, from the server

    void SetStageTribe(eTribeType etribe);
    void PlayBGMSound();
    ZOrnaChapterMgr& FindZOrnaChapterMgr(eTribeType etribe);
    ZOrnaChapterMgr& Chapters() { return FindZOrnaChapterMgr(meTribeType); }
    const ZOrnaChapterMgr& Chapters() const { return const_cast<UnitBaseData*>(this)->Chapters(); }

    bool IsOpenStage(eTribeType etribe) const;
    bool IsOpenStage() const { return IsOpenStage(meTribeType); }
    float LimitTime() const { return Chapters().mLimitTime; }
    bool IsZoomOut() const;
    float ZoomOut() const; // the camera's size at the stage's boss
    bool IsPrevBossStage() const { return Chapters().HasBoss(Chapters().mPrevStage); }
    bool IsNextBossStage() const { return Chapters().HasBoss(Chapters().mCurStage + 1); }
    bool IsMaxOverStage(int checkstage) const { return Chapters().IsMaxOverStage(checkstage); }
    bool IsCurMaxStage() const { return Chapters().IsCurMaxStage(); }
    bool IsFailedStage() const { return Chapters().IsFailedStage(); }
    bool IsImmediateStage() const; // the best stage is far enough ahead for a rush
    int ArriveMaxStage() const;    // the best stage of all tribes
    int ArriveMaxStage(eTribeType etribe) const;
    int ChapterStageMax() const { return Chapters().StageMax(); }
    std::string ChapterStageBG() const { return Chapters().BGImage(); }
    std::string ToStringCurStage() const { return Chapters().ToStringCurStage(); }
    int GetCurStageInWave() const { return Chapters().ToCurWave(); }
    int GetStageTotalWave() const { return Chapters().StageTotalWave(); }
    int CurChapter() const { return Chapters().mCurChapter; }
    int CurChapterStage() const { return Chapters().CurStage(); }
    int TotalChapter() const { return Chapters().TotalChapter(); }
    int TotalStage(int chapter) const { return Chapters().TotalStage(chapter); }
    void SetChapter(int chapter, int stage) { SetChapter(chapter * 10 + stage); }
    void SetChapter(int curstage) { Chapters().SetChapter(curstage); }
    void SetStageInfo(int curstage, int prevstage) { Chapters().SetStageInfo(curstage, prevstage); }
    void SetMaxStage(eTribeType etribe, int maxstage); // as the server knows it
    void SetMaxStage(int maxstage) { SetMaxStage(meTribeType, maxstage); }
    int CurStage() const { return Chapters().mCurStage + 1; }
    int NextStage() const { return Chapters().mCurStage + 2; }
    int NextNextStage() const { return Chapters().mCurStage + 3; }
    int PrevStage() const { return CurStage(); }
    int MaxStage() const { return Chapters().mMaxStage; }
    int ToldStage() const;    // the best that the server has heard of, seconds ago: by it grow the rewards that it pays
    void TellStage(int best); // a request does so
    void SetStartStage(int startstage);
    int ReturnStartStage(eTribeType etribe) const;

    // ---- what stages pay, VIP shares included, and the ways back and ahead ----

    int64_t RewardGold() const;  // gold for each cleared wave, or for a boss
    int64_t RewardStone() const; // stones for a cleared boss
    int64_t ReturnGold() const { return Chapters().ReturnGold(); }
    int64_t ReturnPoint() const;
    int64_t ReturnStone() const { return Chapters().ReturnStone(); }
    int64_t ReturnStoneSub() const { return Chapters().ReturnStoneSub(); }
    KeyPairOfList<eTribeType, int64_t> MakeReturnStone() const { return Chapters().MakeReturnStone(); }
    void FailResetWave();
    void ReturnResetWave();
    void ImmediateResetWave();

    // ---- catacomb and raid ----

    ZOrnaCatacombMgr mZOrnaCatacombMgr;
    ZOrnaDarkCrackMgr mZOrnaDarkCrackMgr;

    std::string CatacombStageBG() const { return mZOrnaCatacombMgr.mBGImage; }
    int CurCatacombStage() const { return mZOrnaCatacombMgr.mCatacombWave + 1; }
    int NextCatacombStage() const { return mZOrnaCatacombMgr.mCatacombWave + 2; }
    int CurCatacombKill() const { return mZOrnaCatacombMgr.mCatacombKing + mZOrnaCatacombMgr.mCatacombNormal; }
    std::string DarkCrackStageBG() const { return mZOrnaDarkCrackMgr.mBGImage; }
    int CurDarkCrackStage() const { return mZOrnaDarkCrackMgr.mDarkCrackWave + 1; }
    int NextDarkCrackStage() const { return mZOrnaDarkCrackMgr.mDarkCrackWave + 2; }
    void SetCatacombGrade(int grade); // chooses the grade and its first boss; makes no enemies yet
    void SetDarkCrackGrade(int grade);
    bool IsWeekCatacomb(int grade) const { return mZOrnaCatacombMgr.IsEnableGrade(grade); }
    std::vector<eWeek> GradeToWeek(int grade) const { return mZOrnaCatacombMgr.GradeToWeek(grade); }

    // ---- figures of units: a copy below `parent`, by its template's name or `sname`; null when there is none ----

    // Whose: a hero's, that of a resource name, or the template itself. Some figures have a second one.
    template<class T = SceneObject, class Whose> static T* CreateObjectHero(const Whose& whose, ObjectOf parent)
    {
        return CopyFigure<T>(FigureOf(whose), {}, parent);
    }
    template<class T = SceneObject> static T* CreateObjectHero(const Hero& datahero, std::string_view sname, ObjectOf parent)
    {
        return CopyFigure<T>(FigureOf(datahero), sname, parent);
    }
    template<class T, class Whose> static T* CreateObjectHeroSub(const Whose& whose, ObjectOf parent)
    {
        return CopyFigure<T>(FigureOf(whose, "_sub"), {}, parent);
    }
    template<class T> static T* CreateObjectHeroSub(const Hero& datahero, std::string_view sname, ObjectOf parent)
    {
        return CopyFigure<T>(FigureOf(datahero, "_sub"), sname, parent);
    }

    // ---- waves ----

    void StartWave();
    void NextWave();
    void CurWave(); // draws other monsters for the same stage
    void MakeWave();
    bool IsWaveEnd() { return Chapters().IsWaveEnd(); } // counts a cleared wave: ask once for each
    void StartWaveCatacomb();
    void NextWaveCatacomb();
    void MakeWaveCatacomb();
    void EndCheckCatacomb() { mZOrnaCatacombMgr.EndCheck(); }
    void EndClearCatacomb() { mZOrnaCatacombMgr.EndClear(); }
    void StartWaveDarkCrack();
    bool NextWaveDarkCrack(float damage); // true: the boss has changed
    bool NextWave(float damage);          // NextWaveDarkCrack for a raid in the main lane's rows
    void MakeWaveDarkCrack();
    void EndClearDarkCrack(float damage) { mZOrnaDarkCrackMgr.EndClear(damage); }

private:
    bool Is(eBattleType ebattletype) const { return meBattleType == ebattletype; }
    Deck* RecordOf(eManagerType type) override;
    static void FillEnemies(Row& row, const std::vector<DataMonster>& wave);
    static SceneObject* FigureOf(const Hero& datahero, std::string_view suffix = "");
    static SceneObject* FigureOf(std::string_view name, std::string_view suffix = "");
    static SceneObject* FigureOf(SceneObject* figure) { return figure; }
    template<class T> static T* CopyFigure(SceneObject* figure, std::string_view sname, ObjectOf parent)
    {
        if (!figure) return nullptr;
        const std::string_view name = sname.empty() ? figure->Name() : sname;
        if constexpr (std::is_same_v<T, SceneObject>) return GUtil::AddChildTemplate(parent, figure, name, true);
        else return GUtil::AddChildTemplate<T>(parent, figure, name, true);
    }
    void ResetLane();
    Routine DelayedQuit();
    static void AllowQuitting();

    bool mIsAuto = true;
    bool mIsSpeedX2 = false;
    float mTimeScale = 1;
    inline static bool mIsAllowQuitting = false;
    bool isQuitAsked_ = false;
};
