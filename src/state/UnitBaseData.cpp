/*
 * Ties the player's data to the life of the battle context: loaded when it awakes, saved when it
 * pauses, is asked to quit or is destroyed. The first wish to quit is put off until the server has
 * answered or a wait has run out. The rest picks the deck that belongs to the mode being played
 * and sets speed and music.
 */
#include "state/UnitBaseData.h"

#include "battle/lane/LaneHold.h"
#include "net/WebPacket.h"
#include "presentation/AudioManager.h"
#include "state/DataUserMgr.h"

COMPONENTS(UnitBaseData)

// ---- life ----

void UnitBaseData::AwakeSelf()
{
    // The flag is static and outlives the object, so a new start has to clear it.
    mIsAllowQuitting = false;
    // Chapters come before Init, which sets the player's level from the best stage that they hold.
    LoadChapter();
    DataUserMgr::Instance().Init();
}

void UnitBaseData::DestroySelf() { DataUserMgr::Instance().SaveRegister(); }

void UnitBaseData::LoadChapter()
{
    mZOrnaChapterMgr.LoadChapter(eTribeType::human);
    // Place i holds tribe i + 1: place 0 is tribe 1, place 3 is tribe 4.
    for (int i = 0; i < 4; i++) mArrZOrnaChapterMgr[size_t(i)].LoadChapter(eTribeType(i + 1));
    mZOrnaCatacombMgr.LoadCatacomb();
    mZOrnaDarkCrackMgr.LoadDarkCrack();
    MakeWave();
}

void UnitBaseData::OnPaused(bool isPaused)
{
    // Cleared on the way out and on the way back, so a touch whose release was missed doesn't
    // count as held.
    DataUserMgr::Instance().IsTouching = false;
    if (!isPaused) return;
    DataUserMgr::Instance().Save();
    WebPacket::Instance().Send_End({}, {}, {});
}

bool UnitBaseData::OnQuitAsked()
{
    // The exchange lets only the first wish save and send; later ones just get the present answer.
    // Once quitting is allowed, nothing is sent again.
    if (!mIsAllowQuitting && !std::exchange(isQuitAsked_, true))
    {
        DataUserMgr::Instance().Save();
        // The wait starts before the request, so the program ends even if no answer comes.
        Start(DelayedQuit());
        const auto quit = [](const std::string&) { AllowQuitting(); }; // whatever the server says
        WebPacket::Instance().Send_End(quit, quit, quit);
    }
    return WantsToQuit();
}

bool UnitBaseData::WantsToQuit()
{
    LogInfo("Player prevented from quitting.");
    return mIsAllowQuitting;
}

void UnitBaseData::AllowQuitting()
{
    // Must be set before Quit, so that OnQuitAsked lets this one pass.
    mIsAllowQuitting = true;
    Engine::Quit();
}

Routine UnitBaseData::DelayedQuit()
{
    // Real seconds, because game time may stand still at scale 0.
    co_await RealSeconds(WebPacket::LASTSAVETIME);
    AllowQuitting();
}

void UnitBaseData::Clear()
{
    meTribeType = eTribeType::human;
    // Turns off auto and the speed boost, but leaves the running speed until ResetSpeed.
    Reset();
    ClearMDecks();

    mZOrnaChapterMgr.ClearChapter();
    for (ZOrnaChapterMgr& chapters : mArrZOrnaChapterMgr) chapters.ClearChapter();
    mZOrnaCatacombMgr.ClearChapter();
    mZOrnaDarkCrackMgr.ClearChapter();
}

void UnitBaseData::DayReset()
{
    mZOrnaCatacombMgr.DayReset(DataUserMgr::Instance().VIPLevel());
    mZOrnaDarkCrackMgr.DayReset();
}

// ---- what is played, and how fast ----

void UnitBaseData::SetBattleType(eBattleType ebattletype)
{
    // The type goes first, because RecordOf chooses the deck by it.
    meBattleType = ebattletype;
    SetMDeckFromRecord();
}

// Raid and catacomb are answered whatever battle is on; another manager type gets the deck of the
// present battle type. The calls back into this method end at once, since those two are handled
// above the switch. Null means that the battle type has no record.
UnitBaseData::Deck* UnitBaseData::RecordOf(eManagerType type)
{
    if (type == eManagerType::darkcrack) return &mMDeckDarkCrack;
    if (type == eManagerType::catacomb) return CatacombRecord(mZOrnaCatacombMgr.mCatacombGrade);
    switch (meBattleType)
    {
    case eBattleType::ZOrna: return &mMDeckBattle;
    case eBattleType::ZOrna_Catacomb: return RecordOf(eManagerType::catacomb);
    case eBattleType::ZOrna_DarkCrack: return RecordOf(eManagerType::darkcrack);
    default: return nullptr;
    }
}

bool UnitBaseData::IsBossStage() const { return IsZOrna_Catacomb() || IsZOrna_DarkCrack() || (IsZOrna() && Chapters().mIsBoss); }

bool UnitBaseData::IsHeld() const { return LaneHold::IsAny(); }

float UnitBaseData::ENGINETIMESCALE() const { return Time::Scale(); }
void UnitBaseData::SetENGINETIMESCALE(float scale) { Time::SetScale(scale); }

void UnitBaseData::SetSpeed(bool isSpeed)
{
    // ResetSpeed reads this flag: true gives speed 2, false gives 1.
    mIsSpeedX2 = isSpeed;
    ResetSpeed();
}

void UnitBaseData::PlayBGMSound()
{
    static constexpr const char* music[] = {"bgm_stage01", "bgm_stage02", "bgm_stage03", "bgm_stage04"}; // by tribe
    // Tribes 1 to 4 take places 0 to 3. Without the test a tribe of none would read outside the
    // list; now it starts no music.
    if (IsTribe(meTribeType)) AudioManager::Instance().PlayBGM(music[size_t(meTribeType) - 1]);
}
