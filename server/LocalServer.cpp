/*
 * Turns a request's text into a reply's text. Answer serves bypass and version itself and finds
 * the answerer of other packets; an open packet is answered at once, the rest go through
 * AnswerPlayer. That checks the session, gives a repeat its kept answer, and otherwise lets the
 * answerer change a copy of the account, which is then saved. Write, Refuse and the setters of
 * clock and dice take the same lock, so they fall between two requests and not into one.
 */
#include "server/LocalServer.h"

#include "base/Log.h"
#include "base/storage/SavedRecord.h"
#include "foundation/storage/JsonUtil.h"
#include "server/account/NewDay.h"
#include "server/account/Rights.h"
#include "server/account/Totals.h"
#include "tables/JsonTableMgr.h"
#include "tables/RuleTables.h"

#include <nlohmann/json.hpp>

#include <algorithm>
#include <chrono>
#include <stdexcept>

namespace
{
using Stopwatch = std::chrono::steady_clock;

std::string Envelope(std::string_view pg, const char* result, Stopwatch::time_point begun, Json data)
{
    const auto spent = std::chrono::duration_cast<std::chrono::milliseconds>(Stopwatch::now() - begun).count();
    return JsonText({{"result", result}, {"pg", pg}, {"proc_time", std::to_string(spent)}, {"data", std::move(data)}});
}

std::string Fail(std::string_view pg, Stopwatch::time_point begun, std::string_view error, std::string_view message)
{
    return Envelope(pg, "fail", begun, {{"result", std::to_string(ErrorCode(error))}, {"error_msg", message}});
}

// A refusal travels as "success" too: only the code in the data tells it apart, 0 meaning
// accepted.
std::string Text(const PacketKind& kind, const Reply& reply, Stopwatch::time_point begun)
{
    const auto record = kind.makeReply();
    record->result = std::to_string(reply.Error().empty() ? 0 : ErrorCode(reply.Error()));
    reply.Fill(*record, *kind.reply);
    Json data = JsonUtil::MakeReply(record.get(), *kind.reply);
    data.erase("proc_time"); // it stands in the envelope
    return Envelope(kind.name, "success", begun, std::move(data));
}

std::string MemberOf(const Json& body, const char* name)
{
    const auto found = body.find(name);
    return found != body.end() && found->is_string() ? found->get<std::string>() : "";
}

// The gold that the player has by now, since the game earns gold by itself.
int64_t ReportedGold(const PacketKind& kind, const sendseq& ask)
{
    const Field* total = kind.request->Find("current_gold"); // beside it, "gold" is what a run collected
    if (!total) total = kind.request->Find("gold");
    // The cast holds only while these fields are texts in the packet. A report of -5 counts as 0,
    // and so does a packet without gold.
    return total ? std::clamp(StringToLong(*static_cast<const std::string*>(total->In(&ask))), int64_t{0}, Account::Most) : 0;
}

// A game that runs reports every ten seconds, and signs in anew when it gets no answer for a minute. After a longer silence it
// was minimised, or slept with its laptop: time away like any other.
void CountSilence(Account& account)
{
    constexpr double Longest = 120;
    const double silence = Clock::UtcNow().SecondsSince(account.last_seen);
    // A silence of 300 seconds on top of 600 gives 900; the sum stops at 86400, one day.
    if (silence > Longest) account.paused_second = int32_t(std::min(account.paused_second + silence, 86400.0));
}

bool IsPing(const sendseq& ask) { return ask.pg.starts_with("game_ping"); }

// Empties the board in a ping or a full save. The server then keeps the one it has, as for a game that shows no lane.
template<class Report> void LeaveOutBoard(Report& report)
{
    report.merge_slot.clear();
    report.gold.clear();
}
// The name picks the type for the cast, so a packet whose name starts with game_ping must be made
// as a game_ping.
void LeaveOutBoard(sendseq& ask)
{
    if (IsPing(ask)) LeaveOutBoard(static_cast<game_ping&>(ask));
    else if (ask.pg == "game_saveall") LeaveOutBoard(static_cast<game_saveall&>(ask));
}
}

LocalServer::LocalServer(ServerSettings settings) : realm_(std::move(settings))
{
    JsonTableMgr& tables = JsonTableMgr::Instance();
    tables.InitBuffTable();
    tables.InitTableAchievement();
    tables.InitTableDaily();
    tables.InitShopTables();
    tables.InitHeroTaming();
    tables.InitOfflineTimeReward();
    tables.InitAttendanceReward();
    tables.InitHeroAlbum();
    tables.InitHeroLevelUpGold();
    tables.InitBase();
    tables.InitExplorationTable();
    tables.InitDarkCrackRank();
    tables.InitCombo();
    tables.InitBannedString();
    if (tables.ErrorCodeTable().GetTotal() == 0)
        throw std::runtime_error("the game's tables are not in " + realm_.settings.packedFolder + "; ./play puts them there");
    // ErrorCode gives 0 for an unknown name, so this finds missing rows as well as low codes.
    // Without it, such a refusal would go out as 0 and read as accepted.
    for (const std::string_view error : errorNames)
        if (ErrorCode(error) <= 10) throw std::runtime_error("error_code has no code above 10 for " + std::string(error));
}

std::string LocalServer::Answer(const std::string& text, const std::string& repeatOf)
{
    const auto begun = Stopwatch::now();
    const Json body = ReadJson(text);
    const std::lock_guard guard(lock_);
    realm_.accounts.RemoveDue();
    if (!body.is_object()) return Fail("", begun, "server_failure", "the request is no JSON object");
    const std::string pg = MemberOf(body, "pg");
    if (pg == "bypass")
    {
        const auto& ids = realm_.settings.bypassIds;
        const bool mayPass = std::find(ids.begin(), ids.end(), MemberOf(body, "id")) != ids.end();
        return Envelope(pg, "success", begun, {{"result", mayPass ? "0" : "1"}});
    }
    if (pg == "version")
        return Envelope(pg, "success", begun,
            {{"result", "0"}, {"appversion", realm_.settings.appVersion}, {"dqversion", realm_.settings.testVersion}});

    const PacketKind* kind = FindPacketKind(pg);
    const Packets::Answerer* answerer = kind ? packets_.Find(pg) : nullptr;
    if (!answerer) return Fail(pg, begun, "server_failure", "there is no such packet");
    const auto ask = kind->makeRequest();
    JsonUtil::Fill(body, ask.get(), *kind->request, JsonUtil::anyType);
    try
    {
        // A repeat is looked up by its first attempt: with seq_no 12 and repeatOf 9, AnswerPlayer
        // gets 9 and finds the answer kept under 9.
        return answerer->isOpen ? Text(*kind, answerer->answer(*ask, nullptr, realm_), begun)
                                : AnswerPlayer(*kind, *ask, *answerer, StringToInt(repeatOf.empty() ? ask->seq_no : repeatOf));
    }
    catch (const std::exception& error)
    {
        LogError("{0} was not answered, and the account stays as it was: {1}", pg, error.what());
        return Fail(pg, begun, "server_failure", "the server could not do this");
    }
}

std::string LocalServer::AnswerPlayer(const PacketKind& kind, sendseq& ask, const Packets::Answerer& answerer, int number)
{
    const auto begun = Stopwatch::now();
    // Comes before the account is looked up, so that this request already works with the written
    // fields. They wait until a request names an account that exists.
    if (!fieldsForNext_.empty() && WriteInto(StringToLong(ask.gsn), ReadJson(fieldsForNext_))) fieldsForNext_.clear();
    const auto found = realm_.sessions.find(StringToLong(ask.gsn));
    const Account* owner = realm_.accounts.Find(StringToLong(ask.gsn));
    // Realm::Open replaces the session of an account, so a game from an older login fails on the
    // id here.
    if (!owner || found == realm_.sessions.end() || found->second.Id() != ask.sessionid)
        return Fail(ask.pg, begun, "session_invalid", "the session has ended");

    Session& session = found->second;
    // Must come before the checks below: it marks what the game has heard, and they count only the
    // answers that it has not.
    session.Confirm(ask.res_time);
    const bool isReport = kind.nature.isReport;
    if (const KeptAnswer* given = isReport ? nullptr : session.Answered(ask, number))
        return WithPresentTotals(given->reply, *owner);

    // All work is done on a copy. If something throws before Save, the stored account has none of
    // it.
    Account account = *owner;
    MendDates(account);
    CountSilence(account);
    MakeNewDay(account, realm_.dice);
    HearOfMonthly(account, ask);
    const bool isOvertaken = isReport && session.IsOvertaken(ask);
    // An overtaken full report is dropped without saving, and last_seen stays too, so the next
    // request counts the same silence and new day again. An overtaken ping goes on without its
    // board.
    if (isOvertaken && !IsPing(ask)) return Text(kind, Accept(), begun);
    if (isOvertaken || session.IsBoardUnheard()) LeaveOutBoard(ask);
    // The game still shows gold whose spending it has not heard of. With 500 gold and 300 spent
    // unheard, 200 are left here; a report of 520 gives 520 - 300 = 220, so the 20 earned since
    // are added. A lower report takes nothing away.
    account.gold = std::max(account.gold, ReportedGold(kind, ask) - session.UnheardSpending());

    // Taken after the new day and the reported gold, so a refusal undoes only what the answerer
    // did.
    const Account before = account;
    const Reply reply = answerer.answer(ask, &account, realm_);
    if (!reply.Error().empty()) account = before;
    const std::string answer = Text(kind, reply, begun);
    if (realm_.settings.isTestDoor) LogInfo("{0} {1}", kind.name, reply.Error().empty() ? "accepted" : reply.Error());
    const bool isChanged = !IsSameRecord(account, before);
    const bool isBoardChanged =
        account.merge != before.merge || account.extra != before.extra || account.hero_card != before.hero_card;

    account.last_seen = Clock::UtcNow();
    // The second comparison catches what was changed before the answerer ran, which is saved even
    // when the request is refused.
    if (isChanged || !IsSameRecord(before, *owner)) realm_.accounts.Save(account);
    else realm_.accounts.Touch(account.gsn, account.last_seen);
    // A report only leaves its time, for IsOvertaken. Other changes keep the whole answer for a
    // repeat, with the gold spent: from 500 to 200 is 300, and a gain counts as 0. An answer that
    // changed nothing is not kept, since its repeat can simply be worked out again.
    if (isChanged && isReport) session.NoteChange(ask.req_time);
    else if (isChanged)
        session.Keep({ask.pg, number, ask.req_time, answer, std::max(int64_t{0}, before.gold - account.gold), isBoardChanged});
    return answer;
}

bool LocalServer::Write(int64_t gsn, const Json& fields)
{
    const std::lock_guard guard(lock_);
    return WriteInto(gsn, fields);
}

// Takes no lock itself: its callers run under lock_, and one thread must not lock a std::mutex
// twice.
bool LocalServer::WriteInto(int64_t gsn, const Json& fields)
{
    const Account* found = realm_.accounts.Find(gsn);
    if (!found) return false;
    Account account = *found;
    LoadRecord(fields, account);
    account.Mend();
    realm_.accounts.Save(account);
    return true;
}

void LocalServer::WriteIntoNext(const Json& fields)
{
    const std::lock_guard guard(lock_);
    fieldsForNext_ = JsonText(fields);
}

std::string LocalServer::Refuse(const Json& request, int code)
{
    const std::lock_guard guard(lock_);
    const auto session = realm_.sessions.find(StringToLong(MemberOf(request, "gsn")));
    // The refused request may be the one that names an earlier answer, which would otherwise go on
    // counting as unheard.
    if (session != realm_.sessions.end()) session->second.Confirm(MemberOf(request, "res_time"));
    return JsonText({{"result", "success"}, {"pg", request["pg"]}, {"data", {{"result", std::to_string(code)}}}});
}

void LocalServer::HoldClock(DateTime time)
{
    const std::lock_guard guard(lock_);
    Clock::Hold(time);
}

void LocalServer::MoveClock(double seconds)
{
    const std::lock_guard guard(lock_);
    Clock::Move(seconds);
}

void LocalServer::SeedDice(uint64_t seed)
{
    const std::lock_guard guard(lock_);
    realm_.dice.Seed(seed);
}
