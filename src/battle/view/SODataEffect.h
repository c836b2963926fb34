// Which effects a hero or monster shows at which moment of its animations. Templates of units hold such a list, its entries
// in the order in which they appear.
#pragma once

#include "base/Fields.h"
#include "battle/view/UnitMotion.h"
#include "collections/KeyPairOfList.h"
#include "engine/objects/SceneObject.h"

#include <string>
#include <string_view>
#include <vector>

enum class eEffectType
{
    none,   // only its sound
    arouse, // on the caster
    hit,    // on each target
    bullet, // flies from the caster to each target
    wide,   // one for all targets
};
ENUM_NAMES(eEffectType, none, arouse, hit, bullet, wide)

struct SODataEffect
{
    struct Shown // what both kinds of entries say
    {
        eEffectPos effectpos = eEffectPos::hitpoint;
        bool iseffectposprev = false;         // behind the unit
        float destorytime = 2;                // seconds of its life; 0 stands for 2
        float rotatestart = 0, rotateend = 0; // turned by chance between these, when they differ
        std::string goeffect;                 // path of its template
        std::vector<std::string> arrgoeffect; // or one for each skin
        std::string audioclip;                // name in the table of sounds

        SceneObject* GoEffect(int findskin) const; // the template, or none
        std::string_view ToEffectPos() const { return NameOf(effectpos); }
        FIELDS(effectpos, iseffectposprev, destorytime, rotatestart, rotateend, goeffect, arrgoeffect, audioclip)
    };
    struct Target : Shown // what an effect leaves on its targets when it ends or arrives
    {
        FIELDS_OF(Shown)
    };
    struct Effect : Shown
    {
        Effect() { effectpos = eEffectPos::hp; }

        eAniType anitype = eAniType::idle;
        eEventType eventtype = eEventType::action_1;
        eEffectType effecttype = eEffectType::hit;
        eEffectPos targetpos = eEffectPos::hitpoint; // where a bullet flies to
        bool isangle = false;                        // a bullet points there
        std::vector<Target> lsttarget;

        std::string_view ToAniType() const { return NameOf(anitype); }
        std::string_view ToEventType() const { return NameOf(eventtype); }
        std::string_view ToEffectType() const { return NameOf(effecttype); }
        FIELDS_OF(Shown, anitype, eventtype, effecttype, targetpos, isangle, lsttarget)
    };

    std::vector<Effect> lstEffect;
    FIELDS(lstEffect)

    // Lists the templates of the entries of one moment and type, or a component of each; false when there is no such entry.
    template<class T>
    bool GetEffect(
        KeyPairOfList<eEffectPos, Ref<T>>& lsteffect, eAniType anitype, eEventType eventtype, eEffectType effecttype) const
    {
        lsteffect.clear();
        for (const Effect& entry : lstEffect)
        {
            if (entry.anitype != anitype || entry.eventtype != eventtype || entry.effecttype != effecttype) continue;
            SceneObject* original = entry.goeffect.empty() ? nullptr : entry.GoEffect(0);
            if constexpr (std::is_same_v<T, SceneObject>) lsteffect.Add(entry.effectpos, original);
            else lsteffect.Add(entry.effectpos, original ? original->Get<T>() : nullptr);
        }
        return !lsteffect.empty();
    }
    void Clear() { lstEffect.clear(); }

    static bool IsTargetParent(eEffectPos effectpos); // moves with the unit that it stands on
    static bool IsWideTarget(eEffectPos effectpos);   // made once, whatever the number of targets
    static std::string LayerName(std::string_view layername, std::string_view layernameprev, eEffectPos effectpos, bool isprev);
};
