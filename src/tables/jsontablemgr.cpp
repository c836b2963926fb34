/*
 * Owns the game's tables and loads each one when it is first asked for. ALL_TABLES is expanded
 * twice, into a Place for each table and into its accessor, so a table added to that list gets
 * both. The accessor passes its Place to Load, which fills that slot once.
 */
#include "tables/jsontablemgr.h"

#include "base/log.h"
#include "tables/heroes/battletables.h"
#include "tables/heroes/herotables.h"
#include "tables/heroes/itemtables.h"
#include "tables/heroes/skilltable.h"
#include "tables/ruletables.h"
#include "tables/stages/guidetables.h"
#include "tables/stages/modetables.h"
#include "tables/stages/questtables.h"
#include "tables/stages/shoptables.h"
#include "tables/stages/stagetables.h"
#include "tables/texttables.h"

namespace
{
#define TABLE_PLACE(Property, table) Property,
enum Place { ALL_TABLES(TABLE_PLACE) PlaceCount };
#undef TABLE_PLACE
}

JsonTableMgr& JsonTableMgr::Instance()
{
    static JsonTableMgr only;
    return only;
}

template<class Loader> const Loader& JsonTableMgr::Load(int place)
{
    // Needed again after Forget, which leaves the vector empty; otherwise it changes nothing.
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
    // The cast holds because a Place is used with one loader type only.
    return static_cast<const Loader&>(*loaders_[place]);
}

#define TABLE_PROPERTY(Property, table) \
    const TableLoader<table##Data>& JsonTableMgr::Property() { return Load<table##Loader>(Place::Property); }
ALL_TABLES(TABLE_PROPERTY)

void JsonTableMgr::Forget()
{
    loaders_.clear();
}
