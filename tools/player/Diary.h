// Notes of a player who plays for weeks: when he reached what, what was new to him, where he lost and where his gold came from.
// They are kept in a file, from one start of the game to the next.
#pragma once

#include "base/Fields.h"

#include <cstdint>
#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

struct Diary
{
    struct Milestone
    {
        std::string name;
        int32_t day = 0;
        double minutes = 0; // played in all
        FIELDS(name, day, minutes)
    };
    struct News
    {
        std::string what; // a face, a lesson or a reward
        double minutes = 0;
        FIELDS(what, minutes)
    };
    struct Loss
    {
        int32_t stage = 0;
        bool isBoss = false;
        double minutes = 0;
        FIELDS(stage, isBoss, minutes)
    };
    struct Income
    {
        std::string source;
        int64_t gold = 0;
        FIELDS(source, gold)
    };
    struct Day
    {
        int32_t best = 0, heroes = 0, grades = 0,
                buffs = 0; // what the player has in the evening; grades and buffs are sums of levels
        int32_t losses = 0, returns = 0;
        double minutes = 0, replayed = 0; // `replayed`: far below the player's best stage
        std::vector<Income> income;
        FIELDS(best, heroes, grades, buffs, losses, returns, minutes, replayed, income)
    };

    std::vector<Milestone> milestones;
    std::vector<News> news;
    std::vector<Loss> losses;
    std::vector<Day> days; // the last one is today
    int32_t mishaps = 0;   // errands that the player had to break off
    FIELDS(milestones, news, losses, days, mishaps)

    static Diary Read(const std::filesystem::path& file); // an empty one without the file
    void Write(const std::filesystem::path& file) const;

    void Reach(std::string_view milestone); // only the first time counts
    void Meet(std::string_view what);       // the same
    void Receive();                         // notes a reward, which always counts as something new
    void Earn(std::string_view source, int64_t gold);

    const Milestone* Find(std::string_view milestone) const;
    double Minutes() const;

    struct Stretch
    {
        double begin = 0, length = 0; // in minutes
    };
    Stretch LongestWithoutNews(double minutes) const; // within the first `minutes`
};
