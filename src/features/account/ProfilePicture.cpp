#include "features/account/ProfilePicture.h"

#include "foundation/ConstClass.h"
#include "rules/DataGlobal.h"
#include "rules/account/ProfileImage.h"

const std::string* ProfilePictureName(int index)
{
    for (const auto& picture : DataGlobal::mLstProfileImage)
        if (picture->index == index) return &picture->sprite_reward;
    return nullptr;
}

void ShowProfilePicture(const Ref<Image>& image, int index)
{
    const std::string* name = ProfilePictureName(index);
    if (image && name) image->sprite = Sprites::Find(ConstClass::HERO_REWARD_ICON_ATLAS, *name);
}

std::string ShownName(const std::string& nickname) { return nickname.empty() ? "NEW USER" : nickname; }
