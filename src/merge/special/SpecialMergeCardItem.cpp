#include "merge/special/SpecialMergeCardItem.h"

COMPONENTS(SpecialMergeCardItem)

void SpecialMergeCardItem::InitializeCardItem(const CardInformation&, bool)
{
    NotBuilt("SpecialMergeCardItem::InitializeCardItem");
}
void SpecialMergeCardItem::SetSwapEffectVisible(bool) { NotBuilt("SpecialMergeCardItem::SetSwapEffectVisible"); }
