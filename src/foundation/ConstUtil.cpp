/*
 * Narrows the device's language to those of the game and makes ids and seeds. UniqueID draws from
 * the pool that MakeUniqueRandom has filled, and without a usable pool it counts up from a start
 * far above the pool's numbers, so the two sources cannot collide.
 */
#include "foundation/ConstUtil.h"

#include "base/DateTime.h"
#include "base/Text.h"
#include "foundation/UniqueRandom.h"

#include <numeric>
#include <optional>

namespace ConstUtil
{
namespace
{
std::optional<UniqueRandom> mUniqueRandom;
}

SystemLanguage GetSystemLanguage() { return Device::Current().language; }

SystemLanguage GetLanguage()
{
    const SystemLanguage language = GetSystemLanguage();
    if (language == SystemLanguage::Korean || language == SystemLanguage::ChineseTraditional) return language;
    // Plain Chinese counts as traditional only on an iPhone; on other devices it falls through to
    // English.
    const bool isOldChinese = language == SystemLanguage::Chinese && Device::Current().phone == Device::Phone::IPhone;
    return isOldChinese ? SystemLanguage::ChineseTraditional : SystemLanguage::English;
}

std::string_view GetNation(SystemLanguage language)
{
    return language == SystemLanguage::Korean ? "KR" : language == SystemLanguage::ChineseTraditional ? "TW" : "US";
}

std::string_view GetLanguageCord(SystemLanguage language)
{
    return language == SystemLanguage::Korean ? "KO" : language == SystemLanguage::ChineseTraditional ? "ZH" : "EN";
}

std::string uniqueID()
{
    const auto seconds = int64_t(Clock::UtcNow().SecondsSince(DateTime::From(1970, 1, 1)));
    const int first = Random::Shared().Below(1'000'000), second = Random::Shared().Below(1'000'000);
    return Format("{0}:{1}:{2}", seconds, first, second);
}

void MakeUniqueRandom(int cnt)
{
    if (cnt < 0) throw std::invalid_argument("a pool of fewer than no ids");
    if (mUniqueRandom) return;
    // The pool holds 1 to `cnt`, but no more than 4095 numbers: 10 gives 1 to 10, and 5000 gives 1
    // to 4095.
    std::vector<int> numbers(size_t(std::min(cnt, 4095)));
    std::iota(numbers.begin(), numbers.end(), 1);
    mUniqueRandom.emplace(std::move(numbers));
}

int64_t UniqueID()
{
    if (mUniqueRandom && mUniqueRandom->IsMake()) return mUniqueRandom->Next();
    static int64_t next = int64_t(1) << 44; // beyond all ids of the pool
    return next++;
}

int32_t GenerateSeed()
{
    static Random seedGenerator(1337);
    // Takes the upper 32 of the 64 bits, so the seed can be negative.
    return int32_t(uint32_t(seedGenerator.Bits() >> 32));
}
}
