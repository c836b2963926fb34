// One content bundle in the list that the content server offers: its name, size and contents, and the hash that changes with
// them. In the list it is a line such as "prefabs/2_ui#5be1#1200#PopupReturn,PopupPay#77ac#".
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
    std::optional<std::string> BundleHash; // a copy on the device with another one is out of date
    double fileSize = 0;
    std::string encryptedData; // the line
    int retryCnt = 0;          // downloads that have failed

    // Nothing when it is no such line, or when the name would lead out of the folder for bundles.
    static std::optional<AssetHashInfo> Read(std::string_view line);
    std::string ToString() const;
};
