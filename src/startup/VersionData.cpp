/*
 * Builds a version record from a shipped resource, lays the saved record over it where one exists,
 * and counts it on. LoadInit saves the result, so its next call counts from there, while Load
 * starts from the shipped number each time.
 */
#include "startup/VersionData.h"

#include "base/Log.h"
#include "base/storage/Files.h"
#include "base/storage/SavedRecord.h"
#include "engine/Resources.h"
#include "foundation/GUtil.h"
#include "foundation/storage/Serializers.h"
#include "startup/Path.h"

#include <nlohmann/json.hpp>

namespace
{
std::string SavedVersionFile() { return PATH::persistentDataFolder() + "/VersionData.txt"; }

VersionData ShippedVersion(std::string_view path)
{
    // A missing resource gives an empty version and num 0.
    VersionData record;
    if (const auto text = Resources::Text(path)) LoadRecord(ReadJson(*text), record);
    return record;
}

void WriteVersion(const std::string& path, std::string_view bytes)
{
    if (!ReplaceFile(path, bytes)) LogError("the version can't be written to {0}", path);
}
}

void VersionData::Init()
{
    num++;
    InitEditor();
}

void VersionData::InitEditor() { version = Format("{0}.{1}", GUtil::Version(), num); }

VersionData VersionData::LoadInit()
{
    // The order matters: saved values must overwrite shipped ones. Shipped num 3 and saved num 7
    // give 8.
    VersionData record = ShippedVersion("Version/versiondata");
    LoadData(record);
    record.Init();
    SaveData(record);
    return record;
}

VersionData VersionData::Load()
{
    VersionData record = ShippedVersion("VersionData.json");
    record.Init();
    return record;
}

bool VersionData::LoadData(VersionData& record)
{
    // Without a saved file the record keeps what the caller put in.
    const auto text = ReadWholeFile(SavedVersionFile());
    if (text) LoadRecord(ReadJson(*text), record);
    return text.has_value();
}

void VersionData::SaveData(const VersionData& record) { WriteVersion(SavedVersionFile(), RecordText(record)); }

void VersionData::Save(const VersionData& record, const std::string& path)
{
    LogInfo("Saving game...");
    WriteVersion(path, Serializers::ObjectToByteArraySerialize(record));
}
