/*
 * Fills the main screen's texts and profile image from the user's state. First use sets up the
 * resources, then the profile, then the level, and SetStageText ends in ResetMoney, so that gold
 * and diamonds are redrawn along with the level.
 */
#include "ui/mainmenumanager.h"

#include "features/rules/profileimage.h"
#include "foundation/constclass.h"
#include "foundation/scene/uiutil.h"
#include "foundation/tostringextensions.h"
#include "startup/resourcesmanager.h"
#include "state/datausermgr.h"
#include "state/rules/dataglobal.h"

#include <algorithm>

COMPONENTS(MainMenuManager)

void MainMenuManager::OnFirstUse()
{
    // Must come before SetProfile, which fetches a sprite through ResourcesManager.
    ResourcesManager::Instance().InitResourceManager();
    SetProfile();
    SetStageText(0, 0);
}

void MainMenuManager::SetProfile()
{
    const DataUserMgr& user = DataUserMgr::Instance();
    const auto& icons = DataGlobal::mLstProfileImage;
    const auto icon = std::ranges::find_if(icons, [&](const auto& each) { return each->index == user.DataTime.ProfileIndex; });
    // A ProfileIndex that matches no entry leaves the image as it was.
    if (icon != icons.end()) UIUtil::SetUI_ImageSprite(profileImage_, ResourcesManager::GetSpriteResources(ConstClass::HERO_REWARD_ICON_ATLAS, (*icon)->sprite_reward));
    if (playerNameTxt_) playerNameTxt_->SetText(user.DataUser.Name.empty() ? "NEW USER" : user.DataUser.Name); // as rankings show him
}

void MainMenuManager::SetStageText(int, int)
{
    // Neither argument is read: the text comes from the user's current level.
    if (playerLevelTxt_) playerLevelTxt_->SetText(Format("{0}", DataUserMgr::Instance().DataUser.Level));
    ResetMoney();
}

bool MainMenuManager::IsPointerOverUIObject(Vector2 touch) const
{
    return !(IsOpenMainBtn() || IsOpenCashPannel()) || IsCurPointerOverUIObject(touch);
}

void MainMenuManager::ResetMoney()
{
    DataUserMgr& user = DataUserMgr::Instance();
    if (diaTxt_) diaTxt_->SetText(ToStringExtensions::NumberString(user.Dia(), 4));
    if (goldTxt_) goldTxt_->SetText(ToStringExtensions::MoneyNumberString3(user.Gold(), true));
}
