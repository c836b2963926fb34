/*
 * Finds the template of an entry, and derives from its place whether an effect moves with its unit
 * and on which layer it is drawn.
 */
#include "battle/view/SODataEffect.h"

#include "scene/GUtil.Objects.h"

SceneObject* SODataEffect::Shown::GoEffect(int findskin) const
{
    // A single path wins over the list; a skin outside the list takes its first entry.
    if (!goeffect.empty()) return GUtil::NewResourcesLoad(goeffect);
    if (arrgoeffect.empty()) return nullptr;
    const bool hasSkin = findskin >= 0 && findskin < int(arrgoeffect.size());
    return GUtil::NewResourcesLoad(arrgoeffect[hasSkin ? size_t(findskin) : 0]);
}

bool SODataEffect::IsTargetParent(eEffectPos effectpos)
{
    return effectpos != eEffectPos::entire && effectpos != eEffectPos::bottom;
}
// Relies on the order of eEffectPos: whatever is declared after pivot counts as wide.
bool SODataEffect::IsWideTarget(eEffectPos effectpos) { return effectpos > eEffectPos::pivot; }

std::string SODataEffect::LayerName(std::string_view layername, std::string_view layernameprev, eEffectPos effectpos, bool isprev)
{
    if (effectpos == eEffectPos::entire) return "LayerFront";
    if (effectpos == eEffectPos::bottom) return "LayerBack";
    return std::string(isprev && !IsWideTarget(effectpos) ? layernameprev : layername) + "Effect";
}
