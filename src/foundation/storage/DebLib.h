// Folders and files of downloaded content.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace DebLib::DebUtil
{
const std::string& persistentDataPath(); // where the user's files go

std::string CombinePath(const std::vector<std::string>& paths); // with "/" between them; an absolute part starts anew
std::string MakeUri(const std::vector<std::string>& paths);     // the local path; std::invalid_argument unless it is absolute

void CreateDirectory(const std::string& path);
void CreateDirectoryFromFileName(const std::string& path); // the folder that the file is to lie in
void RemoveEmptyDirectory(const std::string& path);        // those below it
void DeleteDirectory(const std::string& path);             // with all that is in it
void RemoveFile(const std::string& path);                  // afterwards a new file can be written there
}

// Single files of the user. A name is relative and leads nowhere else, or nothing happens.
namespace FileExtension
{
bool IsWithin(const std::string& name); // true: the name is such a one; otherwise a warning is written

bool FileRename(const std::string& path, const std::string& fname, const std::string& cname); // false when it didn't work
bool FileDelete(const std::string& path, const std::string& fname);

// A text in the file "<name>.bytes" of the user's folder. A damaged file counts as none. An empty text is not saved.
void Save_To_Binary(const std::string& name, const std::string& data);
bool Load_To_Binary(const std::string& name, std::string& data);
}

// The check sums of files.
class MD5Hash
{
public:
    static MD5Hash& GetInstance();
    std::string GetHashCode(const std::string& path) const; // 32 upper-case digits; "" without a file
    std::string GetHashCodeInMemory(std::string_view bData) const;
};
