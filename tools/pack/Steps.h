// The packer makes of content/, which people write, what the game reads. Each step is a function below; it looks only at its
// own sources and does again only what changed.
#pragma once

#include "tools/content/Complaints.h"

#include <filesystem>
#include <functional>
#include <string>
#include <vector>

struct Folders
{
    std::filesystem::path content; // what people write
    std::filesystem::path packed;  // what the game reads
    Complaints* complaints;        // the packer goes on after complaints; the content check fails
};

void PackTables(const Folders& folders);
void PackCopies(const Folders& folders);
void PackFigures(const Folders& folders);  // after the tables and the copied templates
void PackPictures(const Folders& folders); // after the figures, which some of them show
void PackBundles(const Folders& folders);  // after all others
void PackSounds(const Folders& folders);

// ---- for all steps ----

std::string ReadFile(const std::filesystem::path& path); // "" when there is none

// False when the file held the same already. What can't be written throws, which ends the packer.
bool WriteFile(const std::filesystem::path& path, const std::string& bytes);

// Removes the files in a packed folder that the content no longer has; `stays` is asked with their paths in it.
void RemoveGone(const std::filesystem::path& folder, const std::function<bool(const std::string& file)>& stays);

// Whether a piece of work is due: since it was last done, the packer or a file or anything in a folder of its sources has
// changed. The work counts as done when this object is destroyed, unless something could not be written, or there were
// complaints: these are repeated until somebody has mended them.
class Due
{
public:
    Due(const Folders& folders, const std::string& name, std::vector<std::filesystem::path> sources);
    ~Due();
    Due(const Due&) = delete;
    explicit operator bool() const { return isDue_; }

private:
    Complaints* complaints_;
    int complaintsBefore_;
    std::filesystem::path note_; // the file in which the state of the sources is noted
    std::string now_;            // that state now
    bool isDue_;
};
