/*
 * Builds one row per special hero from the odds table and hangs it under the parent of the hero's
 * grade. ShowStart does this at most once per popup; each row then looks up its own name, colour
 * and portrait.
 */
#include "merge/special/PopupProbability.h"

#include "engine/drawing/Image.h"
#include "engine/drawing/Text.h"
#include "merge/CardPictures.h"
#include "rules/DataGlobal.h"
#include "rules/merge/SpecialProbability.h"
#include "state/DataUserMgr.h"
#include "tables/JsonTableMgr.h"

COMPONENTS(PopupProbability, PopupProbabilityItem)

void PopupProbabilityItem::Set(eHeroGradeType grade, int heroid, float percent)
{
    static constexpr const char* colours[] = {"#33c536ff", "#009df7ff", "#ff00ccff"}; // magic, rare, unique
    // Grade 0 wraps round to a huge index and so fails the range test. Such a row has no name but
    // still shows its percentage.
    const size_t index = size_t(grade) - 1;
    const auto hero = DataUserMgr::Instance().GetCardInformation(heroid);
    const bool isKnown = hero && index < std::size(colours);
    txtName_->SetText(
        isKnown ? Format("<color={0}>{1}</color>", colours[index], JsonTableMgr::Instance().GetString(hero->cardNameID_)) : "");
    face_->sprite = hero ? CardPictures::Bust(*hero) : Sprite();
    txtProbability_->SetText(Format("{0}%", percent));
}

void PopupProbability::ShowStart()
{
    constexpr int WithoutShiningCards = 1;
    const auto& odds = DataGlobal::LstSpecialProbability.FindKey(WithoutShiningCards);
    // The exchange stands last on purpose: isCreate is set only when the rows are really made, so
    // a showing without odds does not block a later one.
    if (!isLoad || !odds || std::exchange(isCreate, true)) return;
    for (const SpecialProbability& hero : *odds)
        if (const size_t group = size_t(hero.eGrade) - 1; group < parents.size())
            GUtil::NewTemplateGameObj<PopupProbabilityItem>(probabilityItem_, parents[group])
                ->Set(hero.eGrade, hero.HeroID, hero.Probability / 10);
}
