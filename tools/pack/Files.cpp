/*
 * Reads and writes files for the pack steps and decides whether a step has to run again. A Due
 * writes down path, size and modification time of its sources and compares that text with the note
 * of an earlier run. Its destructor stores the new text, so the object has to live until the
 * output is written. A run that threw or added complaints leaves no note and is due again.
 */
#include "tools/pack/Steps.h"

#include "base/storage/Files.h"

#include <algorithm>
#include <exception>
#include <fstream>
#include <stdexcept>

namespace fs = std::filesystem;

std::string ReadFile(const fs::path& path) { return ReadWholeFile(path).value_or(""); }

bool WriteFile(const fs::path& path, const std::string& bytes)
{
    // Equal bytes leave the file untouched, so its modification time stays as it was.
    if (ReadWholeFile(path) == bytes) return false;
    fs::create_directories(path.parent_path());
    if (!std::ofstream(path, std::ios::binary).write(bytes.data(), std::streamsize(bytes.size())).flush())
        throw std::runtime_error(path.string() + " cannot be written");
    return true;
}

void RemoveGone(const fs::path& folder, const std::function<bool(const std::string& file)>& stays)
{
    // Files are collected first and removed after the walk, because removing them during it could
    // upset the iterator.
    std::error_code failure;
    std::vector<fs::path> gone;
    for (auto entry = fs::recursive_directory_iterator(folder, failure); !failure && entry != fs::recursive_directory_iterator();
         entry.increment(failure))
        if (entry->is_regular_file() && !stays(entry->path().lexically_relative(folder).generic_string()))
            gone.push_back(entry->path());
    for (const fs::path& file : gone) fs::remove(file, failure);
}

Due::Due(const Folders& folders, const std::string& name, std::vector<fs::path> sources)
    : complaints_(folders.complaints),
      complaintsBefore_(complaints_->Count()),
      note_(folders.packed / ".sources" / name)
{
    // What is packed also depends on the code that does it.
    for (const char* code : {"tools/pack", "tools/content", "src/engine/sprites", "src/engine/drawing/Looks.cpp",
             "src/engine/animation/SkeletonData.cpp", "src/engine/Archive.cpp"})
        sources.push_back(folders.content.parent_path() / code);
    std::vector<std::string> lines;
    const auto add = [&](const fs::path& file) {
        std::error_code failure;
        const auto size = fs::file_size(file, failure);
        const auto time = fs::last_write_time(file, failure).time_since_epoch().count();
        if (!failure) lines.push_back(file.string() + " " + std::to_string(size) + " " + std::to_string(time) + "\n");
    };
    for (const fs::path& source : sources)
    {
        if (!fs::is_directory(source)) add(source);
        else
            for (const auto& entry : fs::recursive_directory_iterator(source))
                if (entry.is_regular_file()) add(entry.path());
    }
    // Directories are walked in no defined order; sorted, the same files give the same text.
    std::sort(lines.begin(), lines.end());
    for (const std::string& line : lines) now_ += line;
    isDue_ = ReadWholeFile(note_) != now_;
    // The old note goes before the work starts, so a run that breaks off cannot pass for a
    // finished one.
    if (isDue_) fs::remove(note_);
}

Due::~Due()
{
    if (isDue_ && !std::uncaught_exceptions() && complaints_->Count() == complaintsBefore_) ReplaceFile(note_, now_);
}
