/*
 * Keeps all settings in one map of names and texts, filled from the project's two files at first
 * use and not read again. Later sources overwrite earlier ones: the built-in folder, the sample
 * file, one's own file, then Set and the command line. Values are stored as written, and Get fills
 * in names in braces at each call, so a changed setting also shows in those that name it.
 */
#include "base/storage/Settings.h"

#include "base/Log.h"
#include "base/Text.h"

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <map>

namespace
{
using SettingsByName = std::map<std::string, std::string, std::less<>>;

void Read(const std::filesystem::path& path, SettingsByName& values)
{
    std::ifstream file(path);
    std::string line;
    // A file that can't be opened gives no lines and leaves the values as they are.
    while (std::getline(file, line))
    {
        const std::string_view text = Trim(line);
        if (text.empty() || text.starts_with('#')) continue;
        // Only the first '=' divides: "a = b = c" sets a to "b = c". A '#' later in a line belongs
        // to the value.
        const size_t equals = text.find('=');
        if (equals == std::string_view::npos) LogWarning("{0}: \"{1}\" is no setting and is ignored", path.string(), text);
        else values[std::string(Trim(text.substr(0, equals)))] = Trim(text.substr(equals + 1));
    }
}

// The top of the project that `folder` lies in; empty when it lies in none.
std::filesystem::path ProjectOf(std::filesystem::path folder)
{
    std::error_code failure;
    // Climbs from the folder to its parents and ends at the root, which has no relative path. An
    // empty path ends it at once.
    for (; folder.has_relative_path(); folder = folder.parent_path())
        if (std::filesystem::exists(folder / "settings.sample.txt", failure)) return folder;
    return {};
}

// Those of the project in which the program was built, wherever it is started; of a program that lies elsewhere, those of the
// project in which it is started.
SettingsByName ReadAll()
{
    std::error_code failure;
    // The link leads to the program's own file. If it can't be read the path is empty, and the
    // current folder is tried next.
    std::filesystem::path project = ProjectOf(std::filesystem::read_symlink("/proc/self/exe", failure));
    if (project.empty()) project = ProjectOf(std::filesystem::current_path(failure));
    SettingsByName values{{"packed_folder", project / "build/content"}};
    Read(project / "settings.sample.txt", values);
    Read(project / "settings.txt", values);
    return values;
}

SettingsByName& All()
{
    static SettingsByName values = ReadAll();
    return values;
}
}

std::string Settings::Get(std::string_view name, std::string_view otherwise)
{
    std::string value = AsWritten(name, otherwise);
    size_t end = 0;
    // With host = local, "{host}/game" has its braces at 0 and 5, becomes "local/game", and the
    // search goes on at 5. What was inserted is not searched again, so a setting that names itself
    // can't loop for ever. An unknown name becomes nothing, and a brace without its partner stays.
    for (size_t begin;
         (begin = value.find('{', end)) != std::string::npos && (end = value.find('}', begin)) != std::string::npos;)
    {
        const std::string inserted = AsWritten(std::string_view(value).substr(begin + 1, end - begin - 1));
        value.replace(begin, end + 1 - begin, inserted);
        end = begin + inserted.size();
    }
    return value;
}

std::string Settings::AsWritten(std::string_view name, std::string_view otherwise)
{
    const auto found = All().find(name);
    return found == All().end() ? std::string(otherwise) : found->second;
}

bool Settings::IsOn(std::string_view name)
{
    // A setting that is missing is off.
    const std::string value = ToLower(Get(name));
    return value == "on" || value == "true" || value == "1";
}

std::string Settings::UserFolder()
{
    const std::string folder = Get("user_folder");
    if (!folder.empty()) return folder;
    // A relative path in XDG_DATA_HOME is ignored, as its specification asks.
    if (const char* data = std::getenv("XDG_DATA_HOME"); data && data[0] == '/') return std::string(data) + "/brindlemoor";
    const char* home = std::getenv("HOME");
    return std::string(home ? home : ".") + "/.local/share/brindlemoor";
}

void Settings::SetFrom(int count, char** arguments)
{
    // Starts at 1, after the program's own name. Words without '=' are passed over, and nothing is
    // trimmed here.
    for (int i = 1; i < count; i++)
    {
        const std::string_view word = arguments[i];
        if (const size_t equals = word.find('='); equals != std::string_view::npos)
            Set(std::string(word.substr(0, equals)), std::string(word.substr(equals + 1)));
    }
}

// All() reads the files before the value goes in, so they can't overwrite it.
void Settings::Set(const std::string& name, const std::string& value) { All()[name] = value; }
