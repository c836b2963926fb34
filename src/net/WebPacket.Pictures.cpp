// A picture from the web, for a screen and for the user's folder.
#include "net/WebPacket.h"

#include "base/Log.h"
#include "base/storage/Files.h"
#include "foundation/storage/DebLib.h"
#include "scene/UIUtil.Measures.h"

namespace
{
// Downloads a picture, keeps its bytes as they came and shows it; bytes that cannot be read as a
// picture are dropped before the file saved earlier is touched.
void saveImage(std::string_view bytes)
{
    const std::string& folder = DebLib::DebUtil::persistentDataPath();
    const std::string path = folder + "/NoticeImage";
    // Without the test for an empty folder the path would be /NoticeImage, at the root.
    if (!folder.empty() && ReplaceFile(path, bytes)) LogInfo("Saved Data to: {0}", path);
    else LogWarning("Failed To Save Data to: {0}", path);
}
}

void WebPacket::DownloadingImage(const std::string& uri, Ref<Image> image)
{
    const auto show = [image](const std::string& bytes) {
        Pixels picture = ReadPicture(std::as_bytes(std::span(bytes)));
        if (picture.IsEmpty()) return;
        LogInfo("Success");
        saveImage(bytes);
        if (image) image->sprite = TextureExtentions::ToTexture2D(std::move(picture));
    };
    DownLoad(uri, show, [uri](const std::string& error) { LogWarning("the picture {0} did not come: {1}", uri, error); });
}
