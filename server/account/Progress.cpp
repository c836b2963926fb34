#include "server/account/Progress.h"

#include "base/Text.h"
#include "foundation/GUtil.h"

#include <algorithm>

Progress& FindProgress(std::vector<Progress>& list, std::string_view name)
{
    const auto found = std::find_if(list.begin(), list.end(), [name](const Progress& entry) { return entry.name == name; });
    return found != list.end() ? *found : list.emplace_back(Progress{std::string(name)});
}

void StoreProgress(std::vector<Progress>& list, std::string_view counts)
{
    for (const std::string_view entry : Split(counts, ','))
    {
        const auto parts = Split(entry, '=');
        if (parts.size() == 2) FindProgress(list, parts[0]).count = std::max(0, GUtil::StringToInt(parts[1]));
    }
}
