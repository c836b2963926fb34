/*
 * Builds an album row by row and sums the bonuses that a player's heroes have earned from it.
 * SetHeroAlbum adds one set for each row, and FindClearAlbum looks from the end for the last set
 * that is complete. Everything up to that place counts, so the sets must be added in their order.
 * The DataGlobal functions sum this over the albums in LstHeroAlbum.
 */
#include "rules/heroes/HeroAlbum.h"

#include "foundation/ConstUtil.h"
#include "rules/DataGlobal.h"
#include "tables/heroes/HeroTables.h"

#include <algorithm>

void HeroAlbum::SetHeroAlbum(const hero_albumData& row)
{
    ID = row.id_;
    IsActive = row.active_ == 1;
    AlbumNameID = row.album_name_id_;
    AlbumBanner = row.album_benner_;
    AlbumFullName = row.album_full_image_;

    Album set;
    set.DescriptionID = row.album_description_id_;
    set.StringID = row.string_id_;
    for (const int heroid : {row.hero1_id_, row.hero2_id_, row.hero3_id_}) set.AddHero(heroid);
    const auto add = [&set](std::string_view buff, std::string_view stat, float value, int stringid) {
        set.AddStat(ConstUtil::ToEnum(buff, ::eDataBuff::none), ConstUtil::ToEnum(stat, ::eStat::none), value, stringid);
    };
    add(row.buff_1_, row.stat_1_, row.value_1_, row.velue_string_1_);
    add(row.buff_2_, row.stat_2_, row.value_2_, row.velue_string_2_);
    add(row.buff_3_, row.stat_3_, row.value_3_, row.velue_string_3_);
    add(row.buff_4_, row.stat_4_, row.value_4_, row.velue_string_4_);
    // Row 305 becomes the set with key 5 in album 300.
    LstAlbum.Add(row.id_ % 100, std::move(set));
}

// ---- one set ----

void HeroAlbum::Album::AddHero(int heroid)
{
    // A zero is an unused place. If it were kept, it would match no owned hero and the set could
    // never be complete.
    if (heroid != 0) LstHeroID.push_back(heroid);
}

void HeroAlbum::Album::Clear()
{
    LstHeroID.clear();
    LstStat.clear();
}

bool HeroAlbum::Album::IsHeroId(int heroid) const
{
    return std::find(LstHeroID.begin(), LstHeroID.end(), heroid) != LstHeroID.end();
}

bool HeroAlbum::Album::IsClear(const OwnedHeroes& owned) const
{
    // A set that names no hero passes all_of, and the first test keeps it from counting for a
    // player who owns nobody.
    return !owned.empty() &&
        std::all_of(LstHeroID.begin(), LstHeroID.end(), [&](int heroid) { return IsOwnedAtGrade(owned, heroid); });
}

float HeroAlbum::Album::BuffValue(::eDataBuff edatabuff) const
{
    const auto found =
        std::find_if(LstStat.begin(), LstStat.end(), [=](const Stat& stat) { return stat.eDataBuff == edatabuff; });
    return found == LstStat.end() ? 0 : found->Value;
}

float HeroAlbum::Album::StatValue(::eStat estat) const
{
    const auto found = std::find_if(LstStat.begin(), LstStat.end(), [=](const Stat& stat) { return stat.eStat == estat; });
    return found == LstStat.end() ? 0 : found->Value;
}

// ---- the album ----

int HeroAlbum::FindClearAlbum(const OwnedHeroes& owned) const
{
    // An incomplete earlier set does not matter: with places 0 and 2 complete and 1 not, this
    // gives 2, and the bonuses of all three count.
    int place = int(LstAlbum.size()) - 1;
    while (place >= 0 && !LstAlbum[size_t(place)].value.IsClear(owned)) place--;
    return place;
}

const HeroAlbum::Album* HeroAlbum::ClearMaxAlbum(const OwnedHeroes& owned) const
{
    const int place = FindClearAlbum(owned);
    // Points into LstAlbum, so it must not be kept across changes to that list.
    return place < 0 ? nullptr : &LstAlbum[size_t(place)].value;
}

float HeroAlbum::BuffValue(::eDataBuff edatabuff, const OwnedHeroes& owned) const
{
    float sum = 0;
    // With no complete set, last is -1 and the sum stays 0.
    for (int i = 0, last = FindClearAlbum(owned); i <= last; i++) sum += LstAlbum[size_t(i)].value.BuffValue(edatabuff);
    return sum;
}

float HeroAlbum::StatSum(::eStat estat, int last) const
{
    float sum = 0;
    for (int i = 0; i <= last; i++) sum += LstAlbum[size_t(i)].value.StatValue(estat);
    return sum;
}

float DataGlobal::HeroAlbumBuffValue(eDataBuff edatabuff, const OwnedHeroes& owned)
{
    float sum = 0;
    for (const auto& [id, album] : LstHeroAlbum) sum += album->BuffValue(edatabuff, owned);
    return sum;
}

float DataGlobal::HeroAlbumStatValue(eStat estat, const OwnedHeroes& owned)
{
    float sum = 0;
    for (const auto& [id, album] : LstHeroAlbum) sum += album->StatValue(estat, owned);
    return sum;
}
