/*
 * Has reads the file anew from the top at every call, so a line appended meanwhile is found
 * without a restart.
 */
#include "server/Ledger.h"

#include "base/storage/SavedRecord.h"

#include <nlohmann/json.hpp>

#include <fstream>

bool Ledger::Has(const std::function<bool(const Line&)>& fits) const
{
    std::ifstream file(path_);
    std::string text;
    while (std::getline(file, text))
    {
        Line line;
        LoadRecord(ReadJson(text), line);
        if (fits(line)) return true;
    }
    return false;
}
