#include "platform/local/Ledger.h"

#include "base/Log.h"
#include "base/storage/Files.h"
#include "platform/local/Behaviour.h"

bool LocalPlatform::Issue(const Json& line)
{
    const std::string path = PathOf("ledger.jsonl");
    // The line break comes first, because a full disk or a power cut may have left half a line at the end of the file.
    if (path.empty() || AppendToFile(path, "\n" + JsonText(line))) return true;
    LogWarning("{0} cannot be written: the game server will not believe this sign-in or purchase", path);
    return false;
}
