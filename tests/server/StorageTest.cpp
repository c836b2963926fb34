/*
 * Damages, removes and blocks the account files between restarts of the server, and checks what a
 * player gets at the next sign-in. The tests work on account 1, whose file has neighbours with
 * other endings for the copy, the damaged text and the version being written. A last test needs no
 * server: it walks through the account's record types at compile time and compares the members
 * each one has with those it lists for saving.
 */
#include "base/storage/Files.h"
#include "tests/server/SmallWorld.h"
#include "tests/support/Ground.h"

namespace fs = std::filesystem;

namespace
{
// Stands in for a value of whatever type a member has. The conversion has no body, which is fine
// as long as it is used in unevaluated code such as a requires expression.
struct Anything
{
    template<class T> operator T&() const;
};

// How many members a plain record has.
template<class Record, class... Values> constexpr size_t MembersOf()
{
    // Tries the record with one more initializer each time until that no longer compiles. A record
    // of three members accepts one, two and three values but not four, so the result is 3. This
    // works for aggregates only: a constructor in the record would spoil the count.
    if constexpr (requires { Record{Values()..., Anything()}; }) return MembersOf<Record, Values..., Anything>();
    else return sizeof...(Values);
}

// Compares a record, and all records in it, with their lists.
template<class Type> void ExpectAllNamed();

// Takes the place of a real reader or writer in ListFields: it ignores the values and notes how
// many members each call of Add passes, then goes on into their types.
struct NamedMembers
{
    std::vector<size_t> counts; // the record's own, and then those of its base
    template<class... Members> void Add(const char*, Members&...)
    {
        counts.push_back(sizeof...(Members));
        (ExpectAllNamed<Members>(), ...);
    }
};

template<class Type> void ExpectAllNamed()
{
    // Containers are entered through their element type, so records in a list are checked too.
    // Types that are neither containers nor records end the recursion.
    if constexpr (requires { typename Type::value_type; }) ExpectAllNamed<typename Type::value_type>();
    else if constexpr (fieldType<Type>.kind == FieldType::Record)
    {
        NamedMembers named;
        Type().ListFields(named);
        const bool hasBase = named.counts.size() > 1; // which counts as one member
        EXPECT_EQ(MembersOf<Type>(), named.counts.front() + hasBase)
            << "a member of " << TypeName<Type>() << " that its list doesn't name is lost at a restart";
    }
}
}

class AccountFiles : public SmallWorld
{
protected:
    fs::path File(const std::string& ending = "") const { return folder / "accounts" / ("1.json" + ending); }
};

TEST_F(AccountFiles, ADamagedOrVanishedOneComesBackFromItsCopy)
{
    SignIn();
    // The text breaks off in the middle, as after a write that was cut short. The server has to
    // set it aside as .damaged and still find account 1.
    ReplaceFile(File(), "{\"gsn\":1,\"go");
    StartServer();
    EXPECT_EQ(SignIn().value("gsn", ""), "1");
    EXPECT_EQ(ReadWholeFile(File(".damaged")), "{\"gsn\":1,\"go");
    fs::remove(File());
    StartServer();
    EXPECT_EQ(SignIn().value("gsn", ""), "1");
}

TEST_F(AccountFiles, OfALostOneThePlayerHearsBeforeANewOneBegins)
{
    ExpectError("no good copy");
    SignIn();
    // File and copy are both spoilt, so nothing can be restored. The loss must outlast restarts
    // until the player has been told once; only the sign-in after that gets a new account, number
    // 2.
    for (const char* ending : {"", ".copy"}) ReplaceFile(File(ending), "half");
    StartServer();
    StartServer(); // nobody has been told yet
    EXPECT_EQ(Error(SignIn()), "account_lost");
    StartServer();
    EXPECT_EQ(SignIn().value("gsn", ""), "2");
    EXPECT_EQ(ReadWholeFile(File(".damaged")), "half");
}

TEST_F(AccountFiles, NoNumberIsGivenTwice)
{
    SignIn();
    Set({{"leave_at", Clock::UtcNow().Text()}});
    // File 1.json is gone before the restart, so the next free number can't be derived from the
    // account files that are left.
    Send("game_ping"); // whoever asks next, the account is gone
    EXPECT_FALSE(fs::exists(File()));
    StartServer();
    EXPECT_EQ(SignIn("another phone").value("gsn", ""), "2");
}

TEST_F(AccountFiles, OneThatIsToGoKeepsItsFileUntilThereIsACopy)
{
    const fs::path copy = folder / "accounts/1.gone";
    SignIn();
    Set({{"leave_at", Clock::UtcNow().Text()}});
    // A directory that isn't empty stands where the copy should go, so making the copy fails and
    // the account's own file has to stay.
    fs::create_directories(copy / "in the way");
    Send("game_ping");
    EXPECT_TRUE(fs::exists(File()));
    fs::remove_all(copy);
    StartServer();
    Send("game_ping");
    EXPECT_TRUE(!fs::exists(File()) && fs::exists(copy));
}

TEST_F(AccountFiles, WhatCannotBeSavedFailsWithACodeAndChangesNothing)
{
    ExpectError("can't be written");
    SignIn();
    // The directory blocks the file that a save writes first. The request must then fail as a
    // whole, with the gold in memory still at 0, and succeed once the way is free.
    fs::create_directories(File(".new/in the way"));
    EXPECT_EQ(Error(Send("gift_box")["data"]), "server_failure");
    fs::remove_all(File(".new"));
    EXPECT_TRUE(Holds(Account(), J("{'gold':0}")));
    EXPECT_EQ(Error(Send("gift_box")["data"]), "");
}

TEST_F(AccountFiles, OneOfAnOlderServerKeepsLastWeeksRaidAndLastSeasonsPass)
{
    SignIn();
    Json older = Account();
    const int week = older["raid"]["period"].get<int>();
    // Rebuilds the older layout: last week's raid as flat last_ fields, and the pass as a single
    // object where a list is kept now.
    for (const char* field : {"before", "boss"}) older["raid"].erase(field);
    older["raid"].update({{"last_period", week - 1}, {"last_grade", 1}, {"last_total", 900.0}, {"last_claimed", false}});
    older["raid"].update({{"grade", 2}, {"started", true}}); // a fight under way
    older["pass_before"] = J("{'start':'2025-05-01 00:00:00','active':true,'points':40,'free':[1],'paid':[]}");
    ReplaceFile(File(), older.dump());
    StartServer();
    SignIn();
    EXPECT_TRUE(Holds(Ask("worldboss_end", {{"damage", "150"}}), J("{'asset':[{'id':'10001','receive':'12'}]}")));
    EXPECT_EQ(Error(Ask("worldboss_rewardget")), "");
    EXPECT_EQ(Error(Ask("worldboss_rewardget")), "worldboss_rewardget_no");
    // The second restart shows that the claim was saved in the new layout and isn't read from the
    // old fields again.
    StartServer();
    SignIn();
    EXPECT_EQ(Error(Ask("worldboss_rewardget")), "worldboss_rewardget_no");
    EXPECT_TRUE(Holds(Account(), J("{'pass_before':[{'active':true,'points':40}]}")));
}

// The leading colons pick the record type, since Account is also a method of the fixture.
TEST_F(AccountFiles, KeepEveryFieldOfAnAccountAndOfAllRecordsInIt) { ExpectAllNamed<::Account>(); }
