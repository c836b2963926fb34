/*
 * Finds a picture by its own number, not by its place in the list, and takes its sprite from the
 * atlas of hero icons.
 */
#include "features/account/ProfilePicture.h"

#include "foundation/ConstClass.h"
#include "rules/DataGlobal.h"
#include "rules/account/ProfileImage.h"

void ShowProfilePicture(const Ref<Image>& image, int index)
{
    for (const auto& picture : DataGlobal::mLstProfileImage)
        if (image && picture->index == index)
            image->sprite = Sprites::Find(ConstClass::HERO_REWARD_ICON_ATLAS, picture->sprite_reward);
}

std::string ShownName(const std::string& nickname) { return nickname.empty() ? "NEW USER" : nickname; }
