/*
 * Opens the choice between two accounts and fills both sides before the player sees them: the
 * first with the best stage known here and the stored sign-in type, the second with the stage
 * handed in and the current sign-in.
 */
#include "features/account/PopupAccountSelect.h"

#include "engine/drawing/Image.h"
#include "platform/studio/KRV_Helper.h"
#include "scene/TextTable.h"
#include "state/UnitBaseData.h"
#include "ui/popups/PopupManager.h"

COMPONENTS(PopupAccountSelect)

namespace
{
constexpr eKRVLogin signIns[] = {
    eKRVLogin::playgames, eKRVLogin::apple, eKRVLogin::facebook, eKRVLogin::guest}; // as the marks stand

void Mark(const std::vector<Ref<Image>>& marks, eKRVLogin signIn)
{
    // Marks are matched by position, so their order must be that of signIns. Surplus marks are
    // switched off.
    for (size_t i = 0; i < marks.size(); i++) GUtil::SetActive(marks[i], i < std::size(signIns) && signIns[i] == signIn);
}
}

void PopupAccountSelect::Init(int max)
{
    constexpr int BestStage = 210142;
    // Without a close button the player has to choose one of the accounts.
    SetActiveClose(false);
    TextTable::SetText(mTxtTableSelect1, BestStage, {UnitBaseData::Instance().ArriveMaxStage()});
    TextTable::SetText(mTxtTableSelect2, BestStage, {max});
    Mark(mImgSelect1, KRV_Helper::Instance().mHelperInfo.LOGINTYPE());
    Mark(mImgSelect2, KRV_Helper::Instance().meCurKRVLogin);
}

void PopupManager::ShowPopupAccountSelect(int max, Word closed)
{
    Open<PopupAccountSelect>(
        "PopupAccountSelect", Usual(std::move(closed)), [max](PopupAccountSelect& popup) { popup.Init(max); });
}
