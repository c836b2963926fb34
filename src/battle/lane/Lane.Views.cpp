// The views of a lane's units: copies of the figures of heroes, monsters and bosses.
#include "battle/lane/Lane.h"

#include "battle/view/UnitBaseObject.h"
#include "state/DataHero.h"
#include "state/UnitBaseData.h"

namespace
{
// Lets null through, so a figure that couldn't be made reaches the caller as null.
UnitBaseObject* Dress(UnitBaseObject* view, const std::string& skin)
{
    if (view) view->SetSkin(skin);
    return view;
}
}

UnitBaseObject* Lane::CreateObjectHero(const Hero& datahero)
{
    // An empty place in a row comes in as a null hero and goes out as a null view, which is how
    // Place recognises it.
    return datahero ? Dress(UnitBaseData::CreateObjectHero<UnitBaseObject>(datahero, mGO_Hero), datahero->sSkinName) : nullptr;
}

UnitBaseObject* Lane::CreateObjectHero(std::string_view sprefabs)
{
    // There is no hero data here to name a skin.
    return Dress(UnitBaseData::CreateObjectHero<UnitBaseObject>(sprefabs, mGO_Hero), "default");
}

UnitBaseObject* Lane::CreateObjectHeroSub(const Hero& datahero)
{
    return datahero ? Dress(UnitBaseData::CreateObjectHeroSub<UnitBaseObject>(datahero, mGO_Hero), datahero->sSkinName) : nullptr;
}

UnitBaseObject* Lane::PopPoolObjectHero(const Hero& datahero)
{
    if (!datahero) return nullptr;
    Ref<UnitBaseObject> view;
    if (!mOPMObjectHero.PopPool(datahero->ID, view))
    {
        view = CreateObjectHero(datahero);
        if (!view) return nullptr;
        // Registers the new view under its hero's id, so that PushPool accepts it later and
        // EraseHeroData doesn't have to remove it.
        mOPMObjectHero.Add(datahero->ID, view);
    }
    view->OnShow(0.1f);
    return view.Get();
}

bool Lane::PushPoolObjectHero(UnitBaseObject* view) { return mOPMObjectHero.PushPool(Ref(view)); }

void Lane::AddObjectHero(GridKey key, UnitBaseObject* view)
{
    if (!view) return;
    mLstObjectHero.push_back(view);
    if (view->SubUnitBaseObject()) mLstSubObjectHero.push_back(view->SubUnitBaseObject());
    // Kept apart because BandLayers divides its layers by the number of these views.
    if (key.key1 == 0) mLstObjectHero_0.push_back(view);
}

void Lane::RemoveObjectHero(UnitBaseObject* view)
{
    if (!view) return;
    // The second view is found through the first, so this has to run while the first still exists.
    std::erase(mLstSubObjectHero, Ref(view->SubUnitBaseObject()));
    std::erase(mLstObjectHero, Ref(view));
    std::erase(mLstObjectHero_0, Ref(view));
}

void Lane::EraseHeroData(UnitBaseObject* view)
{
    RemoveObjectHero(view);
    // The pool is asked first, and only a view it doesn't take is removed for good.
    if (view && !PushPoolObjectHero(view)) view->Remove();
}

void Lane::SetBattleShow(bool isshow)
{
    for (const auto* views : {&mLstObjectHero, &mLstSubObjectHero})
        for (const Ref<UnitBaseObject>& view : *views) GUtil::TrySetActive(view, isshow);
}
