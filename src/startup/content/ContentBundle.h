// One file with many things of the game in it: templates, pictures, sounds. It came with the app as a content pack, or was
// downloaded. The game that ./play starts has all content in single files, and uses no bundles (src/startup/GameEnv.h).
#pragma once

#include "engine/Archive.h"
#include "engine/sprites/Sprite.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

class ContentBundle
{
public:
    static std::shared_ptr<ContentBundle> Load(const std::string& file); // null when it can't be read

    const std::string& File() const { return file_; }
    std::vector<std::string> GetAllAssetNames() const;   // the files' paths
    Sprite LoadSprite(std::string_view assetName) const; // none when it is no picture

private:
    std::string file_;
    std::vector<Archive::Entry> entries_;
};
