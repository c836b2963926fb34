// The version of the app with a counter of builds behind it, "1.2.3.4". The game itself does not use it.
#pragma once

#include "base/Fields.h"

#include <string>

struct VersionData
{
    std::string version;
    int32_t num = 0;
    FIELDS(version, num)

    void Init();       // counts one more build
    void InitEditor(); // only names the present one

    static VersionData LoadInit();             // the saved record, or else the shipped one, counted on and saved
    static VersionData Load();                 // the shipped file "VersionData.json", counted on and not saved
    static bool LoadData(VersionData& record); // false: none was saved
    static void SaveData(const VersionData& record);
    static void Save(const VersionData& record, const std::string& path); // sealed, into any file
};
