/*
 * Carries one table from its enciphered text to JSON. The static makers fill mEncrypt alone,
 * DecryptData turns it into mData, and saving writes the enciphered text back, so a kept copy goes
 * through the same steps at the next start.
 */
#include "startup/tables/JsonLoadData.h"

#include "base/storage/Settings.h"
#include "engine/Resources.h"
#include "foundation/GUtil.h"
#include "foundation/storage/DebLib.h"
#include "tables/TableCipher.h"

#include <nlohmann/json.hpp>

JsonLoadData JsonLoadData::Load_To_Resource(std::string_view name)
{
    return {std::string(name), Resources::Text("JsonTableAES/" + std::string(name)).value_or(""), ""};
}

JsonLoadData JsonLoadData::Load_To_Binary(std::string_view name)
{
    JsonLoadData table{std::string(name), "", ""};
    FileExtension::Load_To_Binary(table.mName, table.mEncrypt);
    return table;
}

JsonLoadData JsonLoadData::Downloaded(std::string_view name, std::string text)
{
    return {std::string(name), std::move(text), ""};
}

// Read from the enciphered text, so copies can be compared before any is deciphered.
int JsonLoadData::VERSION() const { return GUtil::StringToInt(TableVersion(mEncrypt)); }

bool JsonLoadData::DecryptData()
{
    // A failure empties mData, so no JSON from an earlier attempt remains.
    mData = DecipherTable(mEncrypt, mName, Settings::Get("table_key")).value_or("");
    return IsData();
}

Json JsonLoadData::GetJsonList() const
{
    Json rows = ReadJson(mData);
    return rows.is_array() ? rows : Json();
}

void JsonLoadData::Save_To_Binary() const { FileExtension::Save_To_Binary(mName, mEncrypt); }
