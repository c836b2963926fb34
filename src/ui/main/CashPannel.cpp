/*
 * Slides the currency panel between x = 0, closed, and x = -290, open, and keeps its amounts
 * current. Slide raises isPanelMove and the end of its tween lowers it; until then presses, Open
 * and Hide are ignored, so two tweens never pull at the panel together.
 */
#include "ui/main/CashPannel.h"

#include "engine/animation/Tween.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"
#include "ui/markers/CheckPointManager.h"

COMPONENTS(CashPannel)

void CashPannel::OnCreated()
{
    if (openHideBtn_) openHideBtn_->clicked.Add([this] { OnClickOpenAndHide(); });
}

void CashPannel::OnFixedStep()
{
    // The second condition keeps the amounts current while the panel slides shut, when it may
    // already count as closed.
    if (isPanelOpen_ || isPanelMove) UpdateCashData();
}

void CashPannel::OnClickOpenAndHide()
{
    if (isPanelMove) return;
    // A press flips the state at once, while Open and Hide leave that to the end of the slide, so
    // IsOpen changes earlier after a press.
    isPanelOpen_ = !isPanelOpen_;
    if (isPanelOpen_ && CheckPointManager::_isCreated()) CheckPointManager::Instance().ClearCheck();
    Slide(isPanelOpen_);
}

void CashPannel::Open()
{
    if (!isPanelMove && !isPanelOpen_) Slide(true);
}

void CashPannel::Hide(bool)
{
    if (!isPanelMove && isPanelOpen_) Slide(false);
}

void CashPannel::Slide(bool toOpen)
{
    isPanelMove = true;
    UpdateCashData();
    Tween::AnchoredX(cashPannel_.Get(), toOpen ? -290 : 0).Lasting(SlideTime).Then([this, toOpen] {
        isPanelOpen_ = toOpen;
        isPanelMove = false;
    });
}

void CashPannel::UpdateCashData()
{
    DataUserMgr& user = DataUserMgr::Instance();
    const ZOrnaCatacombMgr& catacomb = UnitBaseData::Instance().mZOrnaCatacombMgr;
    // Each label stands beside its amount; a label that is not set is skipped below.
    const std::pair<Ref<Text>, int64_t> lines[] = {
        {diaText_, user.Dia()},
        {goldText_, user.Gold()},
        {returnStone_, user.ReturnPoint()},
        {huStoneText_, user.HuStone()},
        {fiStoneText_, user.FiStone()},
        {anStoneText_, user.AnStone()},
        {naStoneText_, user.NaStone()},
        {huTicketText_, catacomb.CurTicketCnt(1)},
        {fiTicketText_, catacomb.CurTicketCnt(2)},
        {anTicketText_, catacomb.CurTicketCnt(3)},
        {naTicketText_, catacomb.CurTicketCnt(4)},
    };
    for (const auto& [label, amount] : lines)
        if (label) label->SetText(GUtil::NumberToCommaText(amount));
}
