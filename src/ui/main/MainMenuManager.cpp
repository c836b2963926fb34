#include "ui/main/MainMenuManager.h"

#include "features/account/rules/ProfileImage.h"
#include "foundation/ConstClass.h"
#include "foundation/ToStringExtensions.h"
#include "foundation/scene/UIUtil.h"
#include "startup/content/ResourcesManager.h"
#include "state/DataUserMgr.h"
#include "state/rules/DataGlobal.h"

#include <algorithm>

COMPONENTS(MainMenuManager)

void MainMenuManager::OnFirstUse()
{
    ResourcesManager::Instance().InitResourceManager();
    SetProfile();
    SetStageText(0, 0);
}

void MainMenuManager::SetProfile()
{
    const DataUserMgr& user = DataUserMgr::Instance();
    const auto& icons = DataGlobal::mLstProfileImage;
    const auto icon = std::ranges::find_if(icons, [&](const auto& each) { return each->index == user.DataTime.ProfileIndex; });
    if (icon != icons.end())
        UIUtil::SetUI_ImageSprite(
            profileImage_, ResourcesManager::GetSpriteResources(ConstClass::HERO_REWARD_ICON_ATLAS, (*icon)->sprite_reward));
    if (playerNameTxt_)
        playerNameTxt_->SetText(user.DataUser.Name.empty() ? "NEW USER" : user.DataUser.Name); // as rankings show him
}

void MainMenuManager::SetStageText(int, int)
{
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
