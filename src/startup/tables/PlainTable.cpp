/*
 * Reads and writes the plain copies of a table. The shipped copy is a resource found by
 * TableFileName, the user's a ".bytes" file in the data folder named by TableName, and a device
 * without such a folder has no user's copy.
 */
#include "startup/tables/PlainTable.h"

#include "base/Device.h"
#include "base/Log.h"
#include "base/storage/Files.h"
#include "engine/Resources.h"
#include "tables/TableLoader.h"

namespace PlainTable
{
namespace
{
bool HasUserFolder() { return !Device::Current().dataFolder.empty(); }
std::string UserCopyOf(const JSONLoader& table) { return Device::Current().dataFolder + "/" + table.TableName() + ".bytes"; }
}

std::string TableResPathName(const JSONLoader& table) { return table.TableFileName(); }
std::string TableAssetPathName(const JSONLoader& table) { return "JsonResources/" + TableResPathName(table); }

std::optional<std::string> LoadJsonText(const JSONLoader& table) { return Resources::Text(TableAssetPathName(table)); }

std::optional<std::string> LoadBinaryData(const JSONLoader& table)
{
    return HasUserFolder() ? ReadWholeFile(UserCopyOf(table)) : std::nullopt;
}

void save_to_binary(const JSONLoader& table, std::string_view text)
{
    // The tests run from left to right, so an empty text or a missing folder ends in the log
    // before the user's file is touched.
    if (text.empty() || !HasUserFolder() || !ReplaceFile(UserCopyOf(table), text))
        LogError("{0} Save To Binary Failed!", table.TableName());
}

void save_to_binary(const JSONLoader& table) { save_to_binary(table, LoadJsonText(table).value_or("")); }
}
