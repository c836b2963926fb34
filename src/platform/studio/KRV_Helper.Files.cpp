/*
 * Checks, writes and deletes files in the persistent data folder; the two methods for binary files
 * add ".bytes" to the name, the other two take it complete.
 */
#include "platform/studio/KRV_Helper.Files.h"

#include "base/Log.h"
#include "base/storage/Files.h"

using DebLib::DebUtil::persistentDataPath;

bool KRV_Helper::ExistBinaryFile(const std::string& _filePath)
{
    // With an error code the check doesn't throw; a path that can't be examined counts as missing.
    std::error_code failure;
    return std::filesystem::is_regular_file(persistentDataPath() + "/" + _filePath + ".bytes", failure);
}

void KRV_Helper::DeleteBinaryFile(const std::string& _path) { DeletePersistentDataPathFile(_path + ".bytes"); }

void KRV_Helper::SaveFilePersistentDataPath(std::string_view _fileBytes, const std::string& _fileName)
{
    if (FileExtension::IsWithin(_fileName) && !ReplaceFile(persistentDataPath() + "/" + _fileName, _fileBytes))
        LogError("{0} can't be written into {1}", _fileName, persistentDataPath());
}

void KRV_Helper::DeletePersistentDataPathFile(const std::string& _fileName)
{
    FileExtension::FileDelete(persistentDataPath(), _fileName);
}
