// Every table of the game by name, for those who treat all alike: the packer, the content check, measurements.
#pragma once

#include "tables/TableLoader.h"

std::vector<std::unique_ptr<JSONLoader>> MakeAllTables();     // empty loaders, by name
std::unique_ptr<JSONLoader> MakeTable(std::string_view name); // null when there is no such table
