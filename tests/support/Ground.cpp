/*
 * Listens to the log during each test and turns errors that were not announced into failures.
 * ExpectError enters a text in a map, Hear marks it once an error contains it, and the check at
 * the end fails for those still unmarked. Each test starts with the same clock setting, seed and
 * device.
 */
#include "tests/support/Ground.h"

#include "base/DateTime.h"
#include "base/Device.h"
#include "base/Log.h"
#include "base/Random.h"

#include <map>
#include <set>

namespace
{
std::vector<std::string> lines, faults;
std::map<std::string, bool> expected; // whether it has come
std::set<std::string> unexpected;     // one that comes in every frame is told once

void Hear(LogKind kind, const std::string& line)
{
    lines.push_back(line);
    if (kind != LogKind::Info) faults.push_back(line);
    if (kind != LogKind::Error) return;
    bool isExpected = false;
    // No break here: one line may fulfil several announcements.
    for (auto& [part, hasCome] : expected)
        if (line.find(part) != std::string::npos) isExpected = hasCome = true;
    if (!isExpected && unexpected.insert(line).second) ADD_FAILURE() << "the log has an error: " << line;
}

class AroundEachTest : public testing::EmptyTestEventListener
{
    void OnTestStart(const testing::TestInfo&) override
    {
        lines.clear();
        faults.clear();
        unexpected.clear();
        Clock::Hold({});
        Random::Shared().Seed(1);
        Device::Current() = {};
        SetLogQuiet(!std::getenv("TEST_LOG"));
        listener_ = AddLogListener(Hear);
    }

    void OnTestEnd(const testing::TestInfo&) override
    {
        // Listeners get end events in reverse order, so a failure from this check is recorded
        // before GoogleTest prints the result.
        RemoveLogListener(listener_);
        Ground::CheckExpectedErrors();
    }

    int listener_ = 0;
};
}

void ExpectError(const std::string& part) { expected[part] = false; }

const std::vector<std::string>& Ground::Log() { return lines; }
std::vector<std::string>& Ground::Faults() { return faults; }
void Ground::ForgetExpectedErrors() { expected.clear(); }

void Ground::CheckExpectedErrors()
{
    // The exchange empties the map, so nothing announced carries over into the next test.
    for (const auto& [part, hasCome] : std::exchange(expected, {})) EXPECT_TRUE(hasCome) << "the log has no error with: " << part;
}

int main(int count, char** arguments)
{
    testing::InitGoogleMock(&count, arguments);
    testing::UnitTest::GetInstance()->listeners().Append(new AroundEachTest);
    return RUN_ALL_TESTS();
}
