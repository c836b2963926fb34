// The permanent buffs that the player buys with return points, and what follows from them.
#include "state/DataUserMgr.h"
#include "foundation/ConstClass.h"
#include "net/WebPacket.h"
#include "rules/DataBase.h"
#include "rules/DataGlobal.h"
#include "rules/account/SaveCheck.h"
#include "rules/progress/TableBuff.h"
#include "state/UnitBaseData.h"

#include <algorithm>

namespace
{
// Whether the next level of one of these buffs can be bought.
bool IsAnyEnabled(const DataUserMgr& user, eDataBuff first, eDataBuff last)
{
    // At the top level BuffNextTable still hands out the last row, but IsEnableBuff turns it down.
    // The bounds are inclusive and go by the order of the enum, so a new buff's place there
    // decides which group it is counted in.
    return std::any_of(DataGlobal::LstTableBuff.begin(), DataGlobal::LstTableBuff.end(), [&](const auto& buff) {
        std::shared_ptr<TableBuff> next;
        return buff.key >= first && buff.key <= last && user.BuffNextTable(buff.key, next) != eFind::none &&
            user.IsEnableBuff(*next);
    });
}
}

float DataUserMgr::BuffValue(eDataBuff edatabuff) const
{
    // Buff.BuffValue gives the level the player has bought; this turns it into the amount that the
    // level is worth.
    return TableBuff::Amount(edatabuff, Buff.BuffValue(edatabuff), SpecialHeroIds());
}

std::shared_ptr<TableBuff> DataUserMgr::BuffCurTable(eDataBuff edatabuff) const
{
    return TableBuff::Find(edatabuff, Buff.BuffValue(edatabuff));
}

// With rows for levels 1 to 10, a player at 9 gets row 10 and `find`, and one at 10 gets row 10
// again and `complete`. On `none` the caller's pointer is left as it was.
eFind DataUserMgr::BuffNextTable(eDataBuff edatabuff, std::shared_ptr<TableBuff>& tablebuff) const
{
    const int level = Buff.BuffValue(edatabuff);
    if (level < 0) return eFind::none;
    const auto next = TableBuff::Find(edatabuff, level + 1);
    // MaxBuffLevel is 0 for a buff without rows, so `level > 0` also ensures that there is a last
    // row to take below.
    const bool isAtTop = !next && level > 0 && MaxBuffLevel(edatabuff) == level;
    if (next) tablebuff = next;
    else if (isAtTop) tablebuff = DataGlobal::LstTableBuff.FindKey(edatabuff)->back();
    return next ? eFind::find : isAtTop ? eFind::complete : eFind::none;
}

int DataUserMgr::MaxBuffLevel(eDataBuff edatabuff) const
{
    const auto& levels = DataGlobal::LstTableBuff.FindKey(edatabuff);
    // The last row counts as the highest, so each buff's rows must be in rising order of level.
    return levels && !levels->empty() ? levels->back()->level : 0;
}

// Counts the kinds of buff, not their levels, since the list has one entry per buff.
int DataUserMgr::TotalBuffTable() const { return int(DataGlobal::LstTableBuff.size()); }

// Price and conditions come from the given row, the level from the player. The row is not compared
// with the player's next level, so pass the one from BuffNextTable.
bool DataUserMgr::IsEnableBuff(const TableBuff& tablebuff) const
{
    const int level = Buff.BuffValue(tablebuff.edatabuff), top = MaxBuffLevel(tablebuff.edatabuff);
    return level >= 0 && level < top && tablebuff.level <= top && DataItem.ReturnPoint >= tablebuff.upgradecoin &&
        tablebuff.IsOpen(UnitBaseData::Instance().ArriveMaxStage(), DataItem.VIPLevel);
}

bool DataUserMgr::IsEnableBuff() const { return IsAnyEnabled(*this, eDataBuff::none, eDataBuff::max); }
bool DataUserMgr::IsEnableBuffCard() const { return IsAnyEnabled(*this, eDataBuff::none, eDataBuff::cardmergegrade); }
bool DataUserMgr::IsEnableBuffBattle() const { return IsAnyEnabled(*this, eDataBuff::humanattack, eDataBuff::max); }

// ---- what they change ----

int DataUserMgr::MaxChargeCnt() const { return DataGlobal::Base.charge_max_cnt + int(BuffValue(eDataBuff::cardmax)); }
// The cast drops fractions of the buff: 2.9 adds 2.
int DataUserMgr::MaxFeverTime() const { return DataGlobal::Base.fever_time + int(BuffValue(eDataBuff::fevertimeup)); }

float DataUserMgr::ChargeTime() const
{
    // The amount is added, so a buff must be negative to shorten the charge. A base of 10 and a
    // buff of -2 give 8 seconds, and the booster then halves that to 4.
    const float seconds = DataGlobal::Base.charge_base_speed + BuffValue(eDataBuff::cardchargetime);
    return DataTime.IsCardChargeTime() ? seconds / 2 : seconds;
}

// ---- the return ----

void DataUserMgr::SetReturn(bool isDia)
{
    // Stands ahead of the flag below, which therefore holds back only the message to the server.
    if (ConstClass::ISNOTPACKET) ReturnAlone(isDia);
    if (DataGlobal::SaveCheck.IsReturn) return;
    // Set along with the sending, so that further calls send nothing while it stands.
    DataGlobal::SaveCheck.IsReturn = true;
    WebPacket::Instance().Send_game_savecheck({});
}
