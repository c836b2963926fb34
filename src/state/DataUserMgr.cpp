/*
 * Brings the player's state up, keeps it on the device and empties it on demand. Init does its
 * work once until mIsInit is cleared: tables, then the card catalogue, then what the device keeps,
 * then the clock and the level. Saving and loading go through RegistUtil for the records and
 * volumes, and through WithoutServer as well when ISNOTPACKET is set. The level is worked out
 * again from the best stage after each load or reset.
 */
#include "state/DataUserMgr.h"

#include "foundation/ConstClass.h"
#include "foundation/ConstUtil.h"
#include "foundation/storage/PrefDefine.h"
#include "foundation/storage/RegistUtil.h"
#include "net/WebPacket.h"
#include "platform/studio/KRV_Helper.h"
#include "presentation/AudioManager.h"
#include "rules/DataGlobal.h"
#include "rules/Recorder.h"
#include "rules/WithoutServer.h"
#include "rules/account/PlayerLevel.h"
#include "rules/account/SaveCheck.h"
#include "rules/quests/Quests.h"
#include "state/UnitBaseData.h"
#include "tables/JsonTableMgr.h"

std::string DataUserMgr::UUID() const
{
    // The guest id goes first; mGSN serves only while that is empty.
    const std::string& guest = KRV_Helper::Instance().QX_GuestID;
    return guest.empty() ? WebPacket::Instance().mGSN : guest;
}

// ---- life ----

void DataUserMgr::Init()
{
    if (mIsInit) return;
    mIsInit = true;
    spNewMergecardList_.clear();
    LoadPlayData();
}

// At a new start of play this comes after the saved clock and flags, and must leave those as they are.
void DataUserMgr::LoadPlayData()
{
    // The tables must be there first, because the catalogue has a card for each row of the hero
    // table.
    JsonTableMgr::Instance().InitJsonTableMgr();
    LoadCardInfomationList();
    TestDataSet(false);
    DataGlobal::Init();
    DataTime.InitTime();
    SetUserLevel();
}

void DataUserMgr::TestDataSet(bool isreset)
{
    ConstUtil::MakeUniqueRandom(4000);
    if (!isreset) LoadRegister();
    else
    {
        // Only play without the server wipes the whole store; the Save at the end then writes the
        // emptied state.
        if (ConstClass::ISNOTPACKET) RegistUtil::DeleteAll();
        LstNormalCardInformationPos.clear();
        LstSpecialCardInformationPos.clear();
        spMergecardList_.clear();
        RestoreCardLst.clear();
        ForceCompleteTutoriaID.clear();
        DataTime.IsMonthlyReward = false;
        Buff.ClearBuff();
        // The chains are split by width: these are 64-bit totals, the next ones 32-bit.
        Dia() = Gold() = Stone() = ReturnPoint() = VIPPoint() = 0;
        RefreshTicket() = BattlePoint() = 0;

        DataGlobal::mIsShopBattlePass = false;
        DataGlobal::Reset();
        DataGlobal::ClearQuestDaily();
        DataGlobal::ClearQuestAchievement();
        DataGlobal::ClearShopProduct();
        DataGlobal::ClearShopBattlePass();
        DataGlobal::ClearShopVip();
        DataGlobal::ClearExplorationTable();
        SetUserLevel();
    }
    Save();
}

void DataUserMgr::SetFirstApp()
{
    // The flag lets this through once. Without it a later call would put the attendance day back
    // to 1.
    if (DataGlobal::SaveCheck.IsFirstApp) return;
    DataTime.FreeImmediateCnt = 0;
    DataTime.AttendanceDay = 1;
    DataTime.SetResetTime();
    DataGlobal::SaveCheck.IsFirstApp = true;
    WebPacket::Instance().Send_game_savecheck({});
}

void DataUserMgr::SetUserLevel()
{
    const int level = PlayerLevelAt(UnitBaseData::Instance().ArriveMaxStage());
    // Compared before the new level is stored. Going from 0 to 5 at a start, or from 1 to 2, sends
    // nothing; from 3 to 6 sends one event, af_LV_6, and none for the levels between. A fall sends
    // nothing.
    if (DataUser.Level >= 2 && DataUser.Level < level) KRV_Helper::Instance().AppsFlyer_EventLog(Format("af_LV_{0}", level), {});
    DataUser.Level = level;
    DataGlobal::MaxQuestAchievement(eAchievement::level_player, DataUser.Level);
}

// ---- what the device keeps ----

void DataUserMgr::Save()
{
    if (ConstClass::ISNOTPACKET) WithoutServer::SaveState();
    RegistUtil::Write_Instance(PrefDefine::RECORDER, DataGlobal::Recorder);
    if (AudioManager::_isCreated()) // the program may be ending
    {
        RegistUtil::Write_Float(PrefDefine::VOLUMEEFFECT, AudioManager::Instance().mVolumeEffect);
        RegistUtil::Write_Float(PrefDefine::VOLUMEBGM, AudioManager::Instance().mVolumeBGM);
    }
    RegistUtil::Save();
}

bool DataUserMgr::LoadRegister()
{
    if (ConstClass::ISNOTPACKET) WithoutServer::LoadState();
    // With no stored record the one in memory stays as it is.
    if (const auto recorder = RegistUtil::Read_Instance<Recorder>(PrefDefine::RECORDER))
    {
        DataGlobal::Recorder = *recorder;
        DataGlobal::Recorder.LoadCheck();
    }
    // Both volumes start at 1, which holds wherever the read leaves them untouched.
    float effect = 1, music = 1;
    RegistUtil::Read_Float(PrefDefine::VOLUMEEFFECT, effect);
    RegistUtil::Read_Float(PrefDefine::VOLUMEBGM, music);
    AudioManager::Instance().SetVolumeEffect(effect);
    AudioManager::Instance().SetVolumeBGM(music);
    SetUserLevel();
    return true;
}

void DataUserMgr::SaveRegister()
{
    Save();
    DataTime.SaveTime();
}
