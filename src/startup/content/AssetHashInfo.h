// One content bundle as the content server lists it: its name, size and contents, and a hash that changes with them. It is a
// line such as "prefabs/2_ui#5be1#1200#PopupReturn,PopupPay#77ac#".
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

struct AssetHashInfo
{
    std::string BundleName;
    std::vector<std::string> AssetList;
    std::string hash;
    std::optional<std::string> BundleHash; // the device's copy is out of date when it has another one
    double fileSize = 0;
    std::string encryptedData; // the line as it was listed, enciphered
    int retryCnt = 0;          // downloads that have failed

    // Nothing when the line can't be read, or when its name would lead out of the folder for bundles.
    static std::optional<AssetHashInfo> Read(std::string_view line);
    std::string ToString() const;
};
