/*
 * Turns the player's times, counts and first-time flags into text for the server and back again.
 * One list pairs each text of the clock with its value, and both directions walk it, so they
 * cannot drift apart; the type of the value picks the conversion. The flags have no such list:
 * they are found by the field descriptions of both structures. All of it reads and writes the
 * shared player data directly.
 */
#include "net/senders/SavedData.h"

#include "foundation/ToStringExtensions.h"
#include "net/Replies.h"
#include "rules/DataGlobal.h"
#include "rules/account/SaveCheck.h"
#include "rules/packets/Saving.h"

using namespace Replies;

namespace
{
// Each saved text with what it stands for.
template<class Saved, class Move> void ForEach(Saved& saved, const Move& move)
{
    DataTime& time = User().DataTime;
    // A new value needs one line here and serves both directions. A new type also needs its own
    // TextOf and Read.
    move(saved.automergetime, time.AutoMergeTime);
    move(saved.cardchargetime, time.CardChargeTime);
    move(saved.battlespeedtime, time.BattleSpeedTime);
    move(saved.updateautomergetime, time.UpdateAutoMergeTime);
    move(saved.updatecardchargetime, time.UpdateCardChargeTime);
    move(saved.updatebattlespeedtime, time.UpdateBattleSpeedTime);
    move(saved.returnutctime, time.ReturnUtcTime);
    move(saved.immediateutctime, time.ImmediateUtcTime);
    move(saved.resetutctime, time.ResetUtcTime);
    move(saved.maxnormalcardmergelevel, time.MaxNormalCardMergeLevel);
    move(saved.current_count, time.Current_Count);
    move(saved.profileindex, time.ProfileIndex);
}

std::string TextOf(float value) { return ShortestText(value); }
std::string TextOf(int32_t value) { return std::to_string(value); }
std::string TextOf(DateTime value) { return value.Text(); }

void Read(const std::string& text, float& value) { value = GUtil::StringToFloat(text); }
void Read(const std::string& text, int32_t& value) { value = StringToInt(text); }
void Read(const std::string& text, DateTime& value) { value = ToStringExtensions::TimeFromYYYYMMDDHHMMSS(text); }

// A flag bears the same name there, in lower-case letters.
const Field& SavedField(const Field& flag) { return *FieldsOf<SavedFlags>().Find(ToLower(flag.name)); }
}

void Fill(SavedClock& saved)
{
    ForEach(saved, [](std::string& text, const auto& value) { text = TextOf(value); });
}

void SetSaveData(const SavedClock& saved)
{
    ForEach(saved, [](const std::string& text, auto& value) { Read(text, value); });
}

void Fill(SavedFlags& saved)
{
    // Each field of SaveCheck must have a std::string partner in SavedFlags, as the result of the
    // search is used without a test.
    for (const Field& flag : FieldsOf<SaveCheck>())
    {
        const void* value = flag.In(&DataGlobal::SaveCheck);
        // Whatever is not a bool is read as int32_t, so SaveCheck may hold only these two types.
        const int number =
            flag.type->kind == FieldType::Bool ? *static_cast<const bool*>(value) : *static_cast<const int32_t*>(value);
        *static_cast<std::string*>(SavedField(flag).In(&saved)) = std::to_string(number);
    }
}

void SetSaveCheck(const SavedFlags& saved)
{
    for (const Field& flag : FieldsOf<SaveCheck>())
    {
        const auto& text = *static_cast<const std::string*>(SavedField(flag).In(&saved));
        void* value = flag.In(&DataGlobal::SaveCheck);
        // For a bool only 1 is true: "2" gives false, while a number field takes the 2.
        if (flag.type->kind == FieldType::Bool) *static_cast<bool*>(value) = StringToInt(text) == 1;
        else *static_cast<int32_t*>(value) = StringToInt(text);
    }
}
