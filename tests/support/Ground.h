// What holds for every test, with or without a fixture: it begins with the machine's clock, the same random numbers, a plain
// device and empty registries, and an error in the log, or in that of its server, fails it unless it has announced that error.
// With TEST_LOG=1 the log is printed.
#pragma once

#include <gmock/gmock.h>

#include <string>
#include <vector>

// From now on errors may come that contain this text, and at least one must.
void ExpectError(const std::string& part);

namespace Ground
{
const std::vector<std::string>& Log(); // every line of this test so far
std::vector<std::string>& Faults();    // its warnings and errors; a test may clear them

void CheckExpectedErrors(); // at the end of a test, or of a process that it has started
void ForgetExpectedErrors();
void ForgetRegistries(); // of DataGlobal, once more
}
