// Where the figures of heroes, monsters and bosses lie.
#include "state/UnitBaseData.h"
#include "foundation/ConstClass.h"
#include "startup/content/ResourcesLoader.h"
#include "startup/content/ResourcesManager.h"
#include "state/DataHero.h"

#include <set>

namespace
{
void MissFigure(std::string_view name) // once: it would be missed in every wave
{
    static std::set<std::string, std::less<>> missed;
    // Lives as long as the program; emplace reports true only for a name not yet in it, so each is
    // logged once.
    if (missed.emplace(name).second) LogWarning("there is no figure {0}; whoever has it is left out of the fight", name);
}
}

// Null for a missing hero or an empty resource name, without a warning.
SceneObject* UnitBaseData::FigureOf(const Hero& datahero, std::string_view suffix)
{
    if (!datahero || datahero->sResourName.empty()) return nullptr;
    SceneObject* figure = ResourcesManager::GetHeroTemplates(datahero->eChar, datahero->sResourName + std::string(suffix));
    // Only a missing bare name is reported; with a suffix the caller just gets null.
    if (!figure && suffix.empty()) MissFigure(datahero->sResourName);
    return figure;
}

// For a figure known by name alone: the name goes between the template path and the suffix.
SceneObject* UnitBaseData::FigureOf(std::string_view name, std::string_view suffix)
{
    if (name.empty()) return nullptr;
    SceneObject* figure = ResourcesLoader::FindTemplate(Format("{0}{1}{2}", ConstClass::HERO_TEMPLATE_PATH, name, suffix));
    if (!figure && suffix.empty()) MissFigure(name);
    return figure;
}
