// The collection book: albums of sets, each naming up to three special heroes. An album's bonuses count from its first set up
// to its last complete one.
#pragma once

#include "collections/KeyPairOfList.h"
#include "rules/heroes/HeroId.h"
#include "rules/progress/DataBuff.h"

#include <cstdint>
#include <string>
#include <vector>

struct hero_albumData;

enum class eStat
{
    none,
    health,
    attack,
    defense,
    crit_rating,
    crit_damage,
    ignore_def,
    ignore_atk,
    tribal_advantage,
    tribal_weakness,
    max
};
ENUM_NAMES(eStat, none, health, attack, defense, crit_rating, crit_damage, ignore_def, ignore_atk, tribal_advantage,
    tribal_weakness, max)

// The ids of all special heroes that somebody owns.
using OwnedHeroes = std::vector<int>;

struct HeroAlbum
{
    struct Stat // one bonus: of a buff or of a stat
    {
        ::eDataBuff eDataBuff = ::eDataBuff::none;
        ::eStat eStat = ::eStat::none;
        float Value = 0;
        int32_t StringId = 0;

        void SetStat(::eDataBuff edatabuff, ::eStat estat, float value, int stringid)
        {
            *this = {edatabuff, estat, value, stringid};
        }
    };

    struct Album // one set
    {
        int32_t DescriptionID = 0;
        int32_t StringID = 0;
        std::vector<int32_t> LstHeroID;
        std::vector<Stat> LstStat;

        void AddHero(int heroid);
        void AddStat(::eDataBuff edatabuff, ::eStat estat, float value, int stringid)
        {
            LstStat.push_back({edatabuff, estat, value, stringid});
        }
        void Clear();
        bool IsHeroId(int heroid) const;
        bool IsClear(const OwnedHeroes& owned) const; // every hero is owned, at the grade named or a higher one
        float BuffValue(::eDataBuff edatabuff) const;
        float StatValue(::eStat estat) const;
    };

    int32_t ID = 0; // of the last row
    bool IsActive = true;
    int32_t AlbumNameID = 0;
    std::string AlbumBanner;
    std::string AlbumFullName;
    KeyPairOfList<int, Album> LstAlbum;

    int ALBUMID() const { return ID / 100 * 100; }
    int ALBUMNUM() const { return ID % 100; }

    void SetHeroAlbum(const hero_albumData& row);       // each row adds a set
    int FindClearAlbum(const OwnedHeroes& owned) const; // place of the last complete set, -1 for none
    bool IsClearAlbum(const OwnedHeroes& owned) const { return FindClearAlbum(owned) >= 0; }
    bool IsClearAlbum(const OwnedHeroes& owned, int index) const { return FindClearAlbum(owned) >= index; }
    const Album* ClearMaxAlbum(const OwnedHeroes& owned) const;
    float BuffValue(::eDataBuff edatabuff, const OwnedHeroes& owned) const;
    float StatValue(::eStat estat, const OwnedHeroes& owned) const { return StatSum(estat, FindClearAlbum(owned)); }
    float StatSum(::eStat estat, int last) const; // of the sets up to this place
};
