/*
 * Makes a loader for every table from the single list ALL_TABLES, so that a table added there is
 * also found by name here.
 */
#include "tables/AllTables.h"

#include "tables/JsonTableMgr.h"
#include "tables/RuleTables.h"
#include "tables/TextTables.h"
#include "tables/heroes/BattleTables.h"
#include "tables/heroes/HeroTables.h"
#include "tables/heroes/ItemTables.h"
#include "tables/heroes/SkillTable.h"
#include "tables/stages/GuideTables.h"
#include "tables/stages/ModeTables.h"
#include "tables/stages/QuestTables.h"
#include "tables/stages/ShopTables.h"
#include "tables/stages/StageTables.h"

std::vector<std::unique_ptr<JSONLoader>> MakeAllTables()
{
    std::vector<std::unique_ptr<JSONLoader>> tables;
// The loader's type is the table's name with Loader joined to it; Property is not needed here.
#define MAKE_TABLE(Property, table) tables.push_back(std::make_unique<table##Loader>());
    ALL_TABLES(MAKE_TABLE)
#undef MAKE_TABLE
    tables.push_back(std::make_unique<stage_rank_tableLoader>()); // it is delivered, but nothing asks for it
    return tables;
}

std::unique_ptr<JSONLoader> MakeTable(std::string_view name)
{
    // Each call makes the whole set, hands the match over to the caller and frees the rest, so
    // keep the result instead of asking repeatedly.
    for (auto& table : MakeAllTables())
        if (table->TableName() == name) return std::move(table);
    return nullptr;
}
