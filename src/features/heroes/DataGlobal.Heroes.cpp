// Albums, taming, odds and news about heroes, as far as they depend on what the player owns.
#include "rules/DataGlobal.h"
#include "base/Text.h"
#include "rules/heroes/HeroAlbum.h"
#include "rules/heroes/HeroDraw.h"
#include "rules/heroes/HeroTaming.h"
#include "rules/merge/CardInformation.h"
#include "rules/merge/SpecialProbability.h"
#include "rules/news/Notice.h"
#include "state/DataUserMgr.h"
#include "tables/JsonTableMgr.h"

// The overload that takes a list of heroes finds the value; this one supplies the player's own.
float DataGlobal::HeroAlbumBuffValue(eDataBuff edatabuff)
{
    return HeroAlbumBuffValue(edatabuff, DataUserMgr::Instance().SpecialHeroIds());
}
float DataGlobal::HeroAlbumStatValue(eStat estat) { return HeroAlbumStatValue(estat, DataUserMgr::Instance().SpecialHeroIds()); }

bool HeroTaming::IsBuyDiaHeroTaming() const { return IsBuyDiaHeroTaming(DataUserMgr::Instance().Dia()); }
bool HeroTaming::IsEnableHeroTaming(int trycount) const
{
    return IsEnableHeroTaming(trycount, DataUserMgr::Instance().VIPLevel());
}

bool DataGlobal::IsEnableHeroTaming(const HeroTaming& taming)
{
    // The tries already made are kept by slot, apart from the offer. A slot without an entry can't
    // be tried.
    const auto& offer = LstHeroTamingCnt.FindKey(taming.Slot);
    return offer && taming.IsEnableHeroTaming(offer->TryCnt);
}

// Each grade's chance is shared by its heroes. Keys: no, one and two shining cards merged, counted from 1.
void DataGlobal::MakeSpecialProbability()
{
    // Built anew at each call, so that a repeated call doesn't add every hero twice.
    LstSpecialProbability.clear();
    for (const auto grade : {eHeroGradeType::magic, eHeroGradeType::rare, eHeroGradeType::unique})
    {
        const auto& heroes = DataUserMgr::Instance().cardSpecialInformationGradeList_.FindKey(grade);
        if (!heroes) continue;
        for (const auto& hero : *heroes)
            for (int key = 1; key <= 3; key++)
            {
                // With a Chance of 0.2 and four heroes in the grade, each gets 0.2 * 1000 / 4 =
                // 50. The division can't meet zero, as this runs only for a hero in the list.
                const float chance = HeroDraw::Chance(grade, key - 1) * 1000 / float(heroes->size());
                LstSpecialProbability.Add(key, SpecialProbability{grade, hero->cardID_, chance});
            }
    }
}

// ---- heroes that other players got ----

bool NoticeHero::IsEnableShow() const
{
    // An epic hero is news by this test only when it came from an upgrade. Other news depends on
    // the base grade, which has to be above rare in the order of the enum.
    const bool isEpic = eGet == eGetType::upgrade && DataHeroBase::GetIDToGrade(Hero_id) == eHeroGradeType::epic;
    return isEpic || DataUserMgr::Instance().GetBaseGrade(Hero_id) > eHeroGradeType::rare;
}

std::string NoticeHero::HeroName() const
{
    const auto card = DataUserMgr::Instance().BaseCard(Hero_id);
    return card ? JsonTableMgr::Instance().GetString(card->cardNameID_) : "";
}

std::string NoticeHero::MakeString() const { return Format(JsonTableMgr::Instance().GetString(FindID()), NickName, HeroName()); }

std::string DataGlobal::FrontNoticeHero()
{
    if (mLstNoticeHero.empty()) return "";
    // Copied out before the erase, which destroys the list's own entry.
    const auto hero = mLstNoticeHero.front();
    mLstNoticeHero.erase(mLstNoticeHero.begin());
    // The notice is used up even when it isn't to be shown, so an empty answer doesn't prove that
    // no more are waiting.
    return hero->IsEnableShow() ? hero->MakeString() : "";
}
