// The views of a lane's units: copies of the figures of heroes, monsters and bosses.
#include "battle/lane/Lane.h"

#include "battle/view/UnitBaseObject.h"
#include "foundation/ConstClass.h"
#include "startup/content/ResourcesLoader.h"
#include "startup/content/ResourcesManager.h"
#include "state/DataHero.h"

#include <set>

namespace
{
void MissFigure(const std::string& name) // once: it would be missed in every wave
{
    static std::set<std::string> missed;
    if (missed.insert(name).second) LogWarning("there is no figure {0}; whoever has it is left out of the fight", name);
}

SceneObject* FigureOf(const std::shared_ptr<DataHero>& datahero, std::string_view suffix)
{
    if (!datahero || datahero->sResourName.empty()) return nullptr;
    SceneObject* figure = ResourcesManager::GetHeroTemplates(datahero->eChar, datahero->sResourName + std::string(suffix));
    if (!figure && suffix.empty()) MissFigure(datahero->sResourName);
    return figure;
}

SceneObject* FigureOf(std::string_view name, std::string_view suffix)
{
    if (name.empty()) return nullptr;
    SceneObject* figure = ResourcesLoader::FindTemplate(Format("{0}{1}{2}", ConstClass::HERO_TEMPLATE_PATH, name, suffix));
    if (!figure && suffix.empty()) MissFigure(std::string(name));
    return figure;
}

UnitBaseObject* Copy(SceneObject* figure, ObjectOf parent, const std::string& skin)
{
    UnitBaseObject* view = figure ? GUtil::AddChildTemplate<UnitBaseObject>(parent, figure, figure->Name(), true) : nullptr;
    if (view) view->SetSkin(skin);
    return view;
}
}

UnitBaseObject* Lane::CreateObjectHero(const Hero& datahero)
{
    return datahero ? Copy(FigureOf(datahero, ""), mGO_Hero, datahero->sSkinName) : nullptr;
}

UnitBaseObject* Lane::CreateObjectHero(std::string_view sprefabs) { return Copy(FigureOf(sprefabs, ""), mGO_Hero, "default"); }

UnitBaseObject* Lane::CreateObjectHeroSub(const Hero& datahero)
{
    return datahero ? Copy(FigureOf(datahero, "_sub"), mGO_Hero, datahero->sSkinName) : nullptr;
}

UnitBaseObject* Lane::PopPoolObjectHero(const Hero& datahero)
{
    if (!datahero) return nullptr;
    Ref<UnitBaseObject> view;
    if (!mOPMObjectHero.PopPool(datahero->ID, view))
    {
        view = CreateObjectHero(datahero);
        if (!view) return nullptr;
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
    if (key.key1 == 0) mLstObjectHero_0.push_back(view);
}

void Lane::RemoveObjectHero(UnitBaseObject* view)
{
    if (!view) return;
    std::erase(mLstSubObjectHero, Ref(view->SubUnitBaseObject()));
    std::erase(mLstObjectHero, Ref(view));
    std::erase(mLstObjectHero_0, Ref(view));
}

void Lane::EraseHeroData(UnitBaseObject* view)
{
    RemoveObjectHero(view);
    if (view && !PushPoolObjectHero(view)) view->Remove();
}

void Lane::SetBattleShow(bool isshow)
{
    for (const auto* views : {&mLstObjectHero, &mLstSubObjectHero})
        for (const Ref<UnitBaseObject>& view : *views) GUtil::TrySetActive(view, isshow);
}
