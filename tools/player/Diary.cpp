/*
 * Collects notes in memory and answers questions about them; the file changes only when Write()
 * replaces it as a whole. Reach(), Meet() and Receive() stamp their notes with Minutes(), the sum
 * over all days. The days and their minutes are filled in by the caller, who has to do so before
 * noting what happened in them.
 */
#include "tools/player/Diary.h"

#include "base/Json.h"
#include "base/storage/Files.h"
#include "base/storage/SavedRecord.h"

#include <nlohmann/json.hpp>

#include <algorithm>

Diary Diary::Read(const std::filesystem::path& file)
{
    Diary diary;
    LoadRecord(ReadJson(ReadWholeFile(file).value_or("{}")), diary);
    return diary;
}

void Diary::Write(const std::filesystem::path& file) const { ReplaceFile(file, RecordText(*this)); }

void Diary::Reach(std::string_view milestone)
{
    // The day counts from 1, as today is already in the list.
    if (!Find(milestone)) milestones.push_back({std::string(milestone), int(days.size()), Minutes()});
}

void Diary::Meet(std::string_view what)
{
    if (std::ranges::find(news, what, &News::what) == news.end()) news.push_back({std::string(what), Minutes()});
}

void Diary::Receive() { news.push_back({"reward", Minutes()}); }

void Diary::Earn(std::string_view source, int64_t gold)
{
    // Needs a day to book on: a diary read without a file has none yet.
    std::vector<Income>& income = days.back().income;
    const auto known = std::ranges::find(income, source, &Income::source);
    if (known == income.end()) income.push_back({std::string(source), gold});
    else known->gold += gold;
}

const Diary::Milestone* Diary::Find(std::string_view milestone) const
{
    const auto found = std::ranges::find(milestones, milestone, &Milestone::name);
    return found == milestones.end() ? nullptr : &*found;
}

double Diary::Minutes() const
{
    double minutes = 0;
    for (const Day& day : days) minutes += day.minutes;
    return minutes;
}

Diary::Stretch Diary::LongestWithoutNews(double minutes) const
{
    // News at 5 and 30 with 50 minutes played and 60 asked for gives stretches of 5, 25 and 20, so
    // the answer is {5, 25}. This relies on news being in order of time.
    const double end = std::min(minutes, Minutes());
    Stretch longest;
    double last = 0;
    const auto goOnTo = [&](double next) {
        if (next - last > longest.length) longest = {last, next - last};
        last = next;
    };
    for (const News& each : news)
        if (each.minutes < end) goOnTo(each.minutes);
    goOnTo(end);
    return longest;
}
