/*
 * Plays the game's side of the talk with a LocalServer and offers the comparisons that the tests
 * share. Send, Ask, Repeat and Lose end in Deliver, which stamps the request, passes it to the
 * server as text and notes the answer in res_time for the next request. SignIn has to come first,
 * since it provides the gsn and session for the stamps and for the account file. Try runs a table
 * of cases through these steps and judges them with Holds.
 */
#include "tests/server/SmallWorld.h"

#include "tests/support/SmallTables.h"

#include "base/DateTime.h"
#include "base/Log.h"
#include "base/storage/Files.h"
#include "tables/JsonTableMgr.h"

#include <algorithm>

Json J(std::string text)
{
    // Replaces every single quote, so a text can't contain an apostrophe.
    std::replace(text.begin(), text.end(), '\'', '"');
    return Json::parse(text);
}

SmallWorld::SmallWorld()
{
    Clock::Hold(DateTime::From(2025, 6, 2, 12)); // a Monday
    settings.dataFolder = folder;
    settings.ledgerFile = folder / "ledger.jsonl";
    settings.isTestLogin = true;
    settings.firstTutorial = 28;
    // The table manager is shared by the whole process, so it has to forget its rows once the
    // source is set and before a server reads them.
    JSONLoader::SetTextSource(SmallTable);
    JsonTableMgr::Instance().Forget();
    StartServer();
}

void SmallWorld::StartServer()
{
    // The old server has to be gone before the new one opens the same folder; the assignment alone
    // would build the new one first.
    server.reset();
    server = std::make_unique<LocalServer>(settings);
    server->SeedDice(1);
}

Json SmallWorld::SignIn(const std::string& device)
{
    gsn = sessionid = "0";
    res_time.clear();
    seq_no = 0;
    const Json reply = Ask("member_brasklogin",
        {{"member_type", "1"}, {"member_id", device}, {"brasktoken", TestSignInToken}, {"access_token", TestSignInToken}});
    gsn = reply.value("gsn", "0");
    sessionid = reply.value("sessionid", "0");
    return reply;
}

Json SmallWorld::Send(const std::string& packet, const Json& fields)
{
    last = fields;
    last["pg"] = packet;
    return Deliver(last, "");
}

Json SmallWorld::Repeat(Json request, const Json& newer)
{
    request.update(newer);
    // The old number is copied into a string before Deliver overwrites it: a lost request 1 may go
    // out as number 3 with "1" as repeatOf.
    return Deliver(request, request["seq_no"]);
}

Json SmallWorld::Deliver(Json& request, const std::string& repeatOf)
{
    // Gives consecutive requests different times, 10 milliseconds apart in req_time.
    Clock::Move(0.01);
    request["gsn"] = gsn;
    request["sessionid"] = sessionid;
    request["seq_no"] = std::to_string(seq_no++);
    request["req_time"] = Clock::UtcNow().Text("yyyy-MM-dd HH:mm:ss.fff");
    request["res_time"] = res_time;
    // Invalid UTF-8 is replaced here; by default dump would throw.
    const Json reply = Json::parse(server->Answer(request.dump(-1, ' ', true, Json::error_handler_t::replace), repeatOf));
    res_time = Format("{0},{1},0,1", request.value("pg", ""), request.value("req_time", ""));
    ExpectWhole(reply);
    return reply;
}

void SmallWorld::ExpectWhole(const Json& reply) const
{
    const PacketKind* kind = FindPacketKind(reply.value("pg", ""));
    if (!kind || reply["result"] != "success" || Error(reply["data"]) != "") return;
    const std::vector<std::string_view> texts = {
        "nickname", "my_comment", "my_deck", "deck", "reward", "daily", "achive", "fail"};
    for (const Field& field : *kind->reply)
    {
        // Lists and numbers pass unchecked; a text has to be filled unless it is named here.
        const bool mayBeEmpty = field.type->kind != FieldType::Text || field.name == "proc_time" ||
            std::count(texts.begin(), texts.end(), field.name) > 0;
        EXPECT_TRUE(mayBeEmpty || reply["data"].value(std::string(field.name), "") != "")
            << kind->name << " leaves out " << field.name;
    }
}

void SmallWorld::Lose(const std::string& packet, const Json& fields)
{
    const std::string heard = res_time;
    Send(packet, fields);
    // The next request then names the answer before this one, while seq_no and last have moved on.
    res_time = heard;
}

std::string SmallWorld::Error(const Json& data) const
{
    const int code = std::stoi(data.value("result", "0"));
    // Codes below 11 are accepted answers, such as the 1 of a mail list that goes on; 11 is the
    // first name in the table.
    return code < 11 ? "" : std::string(errorNames[size_t(code - 11)]);
}

Json SmallWorld::Account() const { return ReadJson(ReadWholeFile(folder / "accounts" / (gsn + ".json")).value_or("")); }

void SmallWorld::Try(const std::vector<Case>& cases)
{
    for (const Case& one : cases)
    {
        SCOPED_TRACE(one.what);
        // The case's text serves as its device, so cases with different texts get separate
        // accounts.
        SignIn(one.what);
        Set(J(one.account));
        Json answer = Ask(one.packet, J(one.ask));
        answer["error"] = Error(answer);
        Json expected = J(one.answer);
        // A case that names no error demands acceptance, so an unexpected refusal fails it.
        if (!expected.contains("error")) expected["error"] = "";
        EXPECT_TRUE(Holds(answer, expected));
        EXPECT_TRUE(Holds(Account(), J(one.after)));
    }
}

testing::AssertionResult Holds(const Json& found, const Json& expected)
{
    if (expected.is_object())
    {
        for (const auto& [name, value] : expected.items())
        {
            if (!found.is_object() || !found.contains(name))
                return testing::AssertionFailure() << name << " is missing in " << found.dump();
            if (auto result = Holds(found[name], value); !result) return result << " (" << name << ")";
        }
        return testing::AssertionSuccess();
    }
    // Lists of different length fall through to the comparison below, which fails and prints both.
    if (expected.is_array() && found.is_array() && found.size() == expected.size())
    {
        for (size_t i = 0; i < expected.size(); i++)
            if (auto result = Holds(found[i], expected[i]); !result) return result;
        return testing::AssertionSuccess();
    }
    if (found == expected) return testing::AssertionSuccess();
    return testing::AssertionFailure() << found.dump() << " instead of " << expected.dump();
}
