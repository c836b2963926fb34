/*
 * Reads the design tables on demand and keeps them. ALL_TABLES yields a place in loaders_ and a
 * method for each table; the method passes its place to Load, which reads the table on the first
 * call and returns the kept one afterwards. LoadAll calls every such method once, and Forget
 * empties loaders_ so that reading starts over.
 */
#include "tables/JsonTableMgr.h"

#include "base/Log.h"
#include "tables/RuleTables.h"
#include "tables/TextTables.h"
#include "tables/heroes/BattleTables.h"
#include "tables/heroes/HeroTables.h"
#include "tables/heroes/ItemTables.h"
#include "tables/heroes/SkillIndex.h"
#include "tables/heroes/SkillTable.h"
#include "tables/stages/GuideTables.h"
#include "tables/stages/ModeTables.h"
#include "tables/stages/QuestTables.h"
#include "tables/stages/ShopTables.h"
#include "tables/stages/StageTables.h"

namespace
{
#define TABLE_PLACE(Property, table) Property,
enum Place
{
    ALL_TABLES(TABLE_PLACE) PlaceCount
};
#undef TABLE_PLACE
}

JsonTableMgr& JsonTableMgr::Instance()
{
    static JsonTableMgr only;
    return only;
}

template<class Loader> const Loader& JsonTableMgr::Load(int place)
{
    // Needed again after Forget(), which leaves no places; otherwise it changes nothing.
    loaders_.resize(PlaceCount);
    if (!loaders_[place])
    {
        loaders_[place] = std::make_unique<Loader>();
        try
        {
            loaders_[place]->LoadAndCache();
        }
        catch (const TableError& error)
        {
            LogError("{0}; the game cannot start", error.what());
            throw;
        }
    }
    // The cast is unchecked: it holds because TABLE_PROPERTY pairs each place with one loader
    // type.
    return static_cast<const Loader&>(*loaders_[place]);
}

#define TABLE_PROPERTY(Property, table)                                                                                          \
    const TableLoader<table##Data>& JsonTableMgr::Property() { return Load<table##Loader>(Place::Property); }
ALL_TABLES(TABLE_PROPERTY)

#define TABLE_LOAD(Property, table) Property();
void JsonTableMgr::LoadAll() { ALL_TABLES(TABLE_LOAD) }

void JsonTableMgr::Forget()
{
    loaders_.clear();
    UnitBaseSkillTableDatasManager::Forget();
}
