// Records in files of the user's folder, for those who use the studio's helper to keep them.
#pragma once

#include "foundation/storage/DebLib.h"
#include "foundation/storage/Serializers.h"
#include "platform/studio/KRV_Helper.h"

template<class T> void KRV_Helper::SaveBinaryFile(const T& _dataObj, const std::string& _filePath)
{
    FileExtension::Save_To_Binary(_filePath, Serializers::ObjectToByteArraySerialize(_dataObj));
}

template<class T> std::optional<T> KRV_Helper::LoadBinaryData(const std::string& _path)
{
    std::string bytes;
    return FileExtension::Load_To_Binary(_path, bytes) ? Serializers::DeserializeBytes<T>(bytes) : std::nullopt;
}
