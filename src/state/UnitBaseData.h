// The battle context, which everybody in battle reads: what is played and how fast, the decks of all modes with the heroes in
// them, the enemies of the present wave, and how far each tribe and mode has come. It lives as long as the program.
#pragma once

#include "collections/CompositeKey.h"
#include "rules/battle/BattleType.h"
#include "rules/battle/TOrvoChapterMgr.h"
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

class CardCreateInformation;
class DataHero;

class UnitBaseData : public GSingleton<UnitBaseData>
{
public:
    static constexpr float MINTIMESCALE = 1;
    static constexpr float MIDDLETIMESCALE = 1;
    static constexpr float MAXTIMESCALE = 2; // the battle's speed while the speed boost runs
    static constexpr eBattleType ESETBATTLETYPE = eBattleType::ZOrna;

    using Card = std::shared_ptr<CardCreateInformation>;
    using Deck = std::array<Card, 5>;
    using Row = std::array<std::shared_ptr<DataHero>, 5>;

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
    static bool WantsToQuit() { return mIsAllowQuitting; }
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

    float TIMESCALE() const { return IsIdles() ? 1 : mTimeScale; }
    float UPDATESCALE() const { return TIMESCALE(); }
    float DIVIDETIMESCALE() const
    {
        return TIMESCALE() != 0 ? TIMESCALE() : DefaultSpeed();
    } // a speed for waits, which end also while the lane stands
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
    void SetMaxStage(eTribeType etribe, int maxstage) { FindZOrnaChapterMgr(etribe).SetMaxStage(maxstage); }
    void SetMaxStage(int maxstage) { Chapters().SetMaxStage(maxstage); }
    int CurStage() const { return Chapters().mCurStage + 1; }
    int NextStage() const { return Chapters().mCurStage + 2; }
    int NextNextStage() const { return Chapters().mCurStage + 3; }
    int PrevStage() const { return CurStage(); }
    int MaxStage() const { return Chapters().mMaxStage; }
    void SetStartStage(int startstage);
    int ReturnStartStage(eTribeType etribe) const;

    // ---- what stages pay, VIP shares included, and the ways back and ahead ----

    int64_t RewardGold() const;  // gold for each cleared wave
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

    // ---- decks: an edit goes into its mode's record and heroes, and into the deck in hand if that is the same one ----

    Deck mMDeck; // the one in hand, which is the open mode's
    Deck mMDeckBattle;
    std::array<Deck, 4> mMDeckCatacomb; // by grade - 1
    Deck mMDeckDarkCrack;

    // The slot that was changed, or -1. A card without a number is no card.
    int AddMDeck(const Card& card, eManagerType type);
    int SetMDeck(int pos, const Card& card, eManagerType type);    // only into an empty slot
    int ChangeMDeck(int pos, const Card& card, eManagerType type); // replaces the card in that slot
    bool MoveMDeck(int pos1, int pos2, eManagerType type);         // moves slot 2's card over that of slot 1
    bool SwapMDeck(int pos1, int pos2, eManagerType type);
    int RemoveMDeck(int index, eManagerType type); // never removes the deck's last card
    int RemoveMDeck(const Card& card, eManagerType type);
    int ClearMDeck(const Card& card, eManagerType type) { return RemoveMDeck(card, type); }
    void ClearMDeck(eManagerType type);

    Card GetMDeck(int pos) const { return IsSlot(pos) ? mMDeck[size_t(pos)] : nullptr; }
    Card FindMDeck(int pos) const { return GetMDeck(pos); }
    int FindMDeck(const Card& card) const { return Find(mMDeck, card); }
    bool IsFindMDeck(const Card& card) const { return FindMDeck(card) >= 0; }
    int FindMDeckPos(const Card& card) const; // the slot of this very card object
    int FindMDeckBattle(const Card& card) const { return Find(mMDeckBattle, card); }
    bool IsFindMDeckBattle(const Card& card) const { return FindMDeckBattle(card) >= 0; }
    int TotalMDeck() const { return Count(mMDeck); }
    int UsedMDeck() const { return TotalMDeck(); }
    int TotalEmptyMDeck() const { return 5 - TotalMDeck(); }
    bool IsEmptyMDeck(int pos) const { return IsSlot(pos) && !IsCard(mMDeck[size_t(pos)]); }
    bool IsEmptyMDeck() const { return TotalMDeck() == 0; }

    // The same of a mode's deck, whichever is in hand.
    int FindMDeck(const Card& card, eManagerType type) const { return Find(MDeckOf(type), card); }
    int TotalEmptyMDeck(eManagerType type) const { return 5 - Count(MDeckOf(type)); }

    void SetMDeckToRecord(eManagerType type = eManagerType::none);
    void SetMDeckFromRecord(eManagerType type = eManagerType::none);
    void SetMDeckFromRecordCatacomb() { SetMDeckFromRecord(eManagerType::catacomb); }
    void SetMDeckFromRecordDarkCrack() { SetMDeckFromRecord(eManagerType::darkcrack); }

    // As the server keeps them: five card ids with commas between them. Reading needs the player's special heroes.
    std::string MakeStringMDeck() const { return MakeString(mMDeckBattle); }
    std::string MakeCatacombDeck(int grade) const;
    std::string MakeDarkCrackDeck() const { return MakeString(mMDeckDarkCrack); }
    void MakeCatacombDeck(int grade, std::string_view sdeck);
    void MakeDarkCrackDeck(std::string_view sdeck) { ReadDeck(mMDeckDarkCrack, sdeck); }

    // ---- who stands in the lanes: first the heroes, then the enemies ----

    std::array<Row, 2> mArrsDeckHero;
    std::array<Row, 2> mArrsDeckHeroCatacomb;
    std::array<Row, 2> mArrsDeckHeroDarkCrack;

    void MakeMDeckCombat(eManagerType type); // makes the heroes anew from a mode's record
    void MakeMDeckCombatBattle() { FillHeroes(mMDeckBattle); }
    void MakeMDeckCombatCatacomb();
    void MakeMDeckCombatDarkCrack() { KeepHeroes(mMDeckDarkCrack, mArrsDeckHeroDarkCrack[0]); }
    void MakeMDeckCombat() { FillHeroes(mMDeck); }
    void MakeMDeckCombatToCatacomb(); // a mode's deck as the main lane's heroes
    void MakeMDeckCombatToDarkCrack() { FillHeroes(mMDeckDarkCrack); }
    void LoadEnemy() { MakeMDeckCombat(); }
    void ClearDeckHero(int index) { ClearRow(mArrsDeckHero, index); }
    void ClearDeckHeroCatacomb(int index) { ClearRow(mArrsDeckHeroCatacomb, index); }
    void ClearDeckHeroDarkCrack(int index) { ClearRow(mArrsDeckHeroDarkCrack, index); }
    bool IsEmptyDeckHero(int index) const;
    std::array<std::array<int32_t, 5>, 2> ArrsHeroID() const; // of the main lane's rows; 0: nobody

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

    // ---- a unit's view: a copy of the figure of a hero, of a hero template's name, or of a template. None without one ----

    template<class T = SceneObject, class Who> static T* CreateObjectHero(const Who& who, ObjectOf parent)
    {
        return CopyFigure<T>(FigureOf(who, ""), "", parent);
    }
    template<class T = SceneObject, class Who> static T* CreateObjectHero(const Who& who, std::string_view sname, ObjectOf parent)
    {
        return CopyFigure<T>(FigureOf(who, ""), sname, parent);
    }
    template<class T, class Who> static T* CreateObjectHeroSub(const Who& who, ObjectOf parent) // the second view of some
    {
        return CopyFigure<T>(FigureOf(who, "_sub"), "", parent);
    }
    template<class T, class Who> static T* CreateObjectHeroSub(const Who& who, std::string_view sname, ObjectOf parent)
    {
        return CopyFigure<T>(FigureOf(who, "_sub"), sname, parent);
    }

    // ---- battle types that no screen starts: heroes by their unique ids, 0 for none, and enemies given by hand ----

    std::array<int64_t, 5> mDeck{};
    std::array<int64_t, 5> mDeckLast{}; // the last deck of idle battles
    std::array<std::array<int64_t, 3>, 5> mDeckBoss{};
    Row mArrDeckLastHero;
    bool mIsSameHero = true;                               // two heroes of one id may stand together
    KeyPairOfList<int, DataMonster> mLstTestBattleMonster; // by slot, like the next two
    KeyPairOfList<int, DataMonster> mLstTestIdleMonster;
    KeyPairOfList<int, DataMonster> mLstBattleMonster;
    KeyPairOfList<int, DataMonster> mLstIdleMonster;
    std::vector<std::shared_ptr<DataHero>> mLstIdleHero;
    std::vector<DataMonster> mLstMonster;
    std::vector<DataMonster> mLstKingMonster;
    TOrvoChapterMgr mTOrvoChapterMgr;

    bool AddDeak(int64_t uid);
    void RemoveDeck(int64_t uid);
    int FindDeck(int64_t uid) const;
    bool IsFindDeck(int64_t uid) const { return FindDeck(uid) >= 0; }
    int64_t GetDeck(int index) const { return IsSlot(index) ? mDeck[size_t(index)] : 0; }
    void SetDeck(int index, int64_t uid);
    void ClearDeck(int index) { SetDeck(index, 0); }
    bool IsDeck() const;
    bool IsEmptyDeck() const { return FindDeck(0) >= 0; }
    bool IsEmptyDeck(int index) const { return IsSlot(index) && mDeck[size_t(index)] == 0; }
    bool IsSameHeroCheck(int64_t uid) const; // true: this hero may join the deck
    void MakeDeckCombat();
    void MakeDeckLastCombat();
    void ClearDeckLastHero() { mArrDeckLastHero = {}; }
    void SetHero(const std::vector<int64_t>& herolastid, const std::vector<int64_t>& heroid);
    void SetHeroLast(const std::vector<int64_t>& heroid);
    void ClearHero();
    void ClearHero(int64_t uid);
    void ClearHeroLast();
    void StageToIdle();
    void StageFromIdle();

    bool IsDeckBoss() const;
    bool IsEmptyDeckBoss() const { return IsFindDeckBoss(0); }
    bool IsEmptyDeckBoss(int pos, int index) const { return IsBossPlace(pos, index) && GetDeckBoss(pos, index) == 0; }
    void ClearDeckBoss(int pos, int index) { SetDeckBoss(pos, index, 0); }
    void SetDeckBoss(int pos, int index, int64_t uid);
    int64_t GetDeckBoss(int pos, int index) const { return IsBossPlace(pos, index) ? mDeckBoss[size_t(pos)][size_t(index)] : 0; }
    void AddDeakBoss(int64_t uid);
    void RemoveDeakBoss(int64_t uid);
    CompositeKey2<int> FindDeckBoss(int64_t uid) const; // (-1, -1) when absent
    bool IsFindDeckBoss(int64_t uid) const { return FindDeckBoss(uid).key1 >= 0; }

    void SetBattleEnemy(const std::vector<std::string>& lstenemy); // "id,level"
    void SetIdleEnemy(const std::vector<std::string>& lstenemy);
    void ResetEnemy();
    void MakeEnemyCombat();
    void MakeIdleCombat();

private:
    bool Is(eBattleType ebattletype) const { return meBattleType == ebattletype; }
    static bool IsBossPlace(int pos, int index) { return IsSlot(pos) && index >= 0 && index < 3; }
    static bool IsSlot(int pos) { return pos >= 0 && pos < 5; }
    static bool IsCard(const Card& card);
    static int Find(const Deck& deck, const Card& card);
    static int Count(const Deck& deck);
    static std::string MakeString(const Deck& deck);
    static void ReadDeck(Deck& deck, std::string_view sdeck);
    static void ClearRow(std::array<Row, 2>& rows, int index);
    static void FillEnemies(Row& row, const std::vector<DataMonster>& wave);

    static SceneObject* FigureOf(const std::shared_ptr<DataHero>& datahero, std::string_view suffix);
    static SceneObject* FigureOf(std::string_view name, std::string_view suffix);
    static SceneObject* FigureOf(SceneObject* figure, std::string_view) { return figure; }
    template<class T> static T* CopyFigure(SceneObject* figure, std::string_view sname, ObjectOf parent)
    {
        if (!figure) return nullptr;
        const std::string_view name = sname.empty() ? figure->Name() : sname;
        if constexpr (std::is_same_v<T, SceneObject>) return GUtil::AddChildTemplate(parent, figure, name, true);
        else return GUtil::AddChildTemplate<T>(parent, figure, name, true);
    }

    const Deck& MDeckOf(eManagerType type) const;
    void Keep(const Deck& deck, eManagerType type);
    int Edit(int pos, const Card& card, eManagerType type);
    Deck* CatacombRecord(int grade);   // none for a grade that does not exist
    Deck* RecordOf(eManagerType type); // none when nothing with a deck is played
    void FillHeroes(const Deck& deck); // makes the main lane's heroes of a deck
    static void KeepHeroes(const Deck& deck, Row& row);
    void ResetLane();
    Routine DelayedQuit();
    Routine SaveAfterTheOther();
    void SaveAndQuit();
    static void AllowQuitting();

    const Deck* inHand_ = &mMDeckBattle; // the record of which mMDeck is a copy
    bool mIsAuto = true;
    bool mIsSpeedX2 = false;
    float mTimeScale = 1;
    inline static bool mIsAllowQuitting = false;
    bool isQuitAsked_ = false;
};
