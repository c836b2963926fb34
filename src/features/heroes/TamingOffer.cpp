/*
 * Shows an offer's price, tries and figure, and carries a free try or a purchase to the server.
 * Try sends at once, while Buy first asks for the diamonds and then makes sure that the slot still
 * holds the same offer. Both end in Send, which turns the server's answer or a failure into one
 * Outcome for the caller.
 */
#include "features/heroes/TamingOffer.h"

#include "foundation/ToStringExtensions.h"
#include "merge/CardPictures.h"
#include "net/WebPacket.h"
#include "net/WebPacket_Receive.h"
#include "rules/DataGlobal.h"
#include "rules/heroes/HeroTaming.h"
#include "rules/packets/Taming.h"
#include "scene/GUtil.Objects.h"
#include "startup/content/ResourcesManager.h"
#include "state/DataUserMgr.h"
#include "ui/popups/Payment.h"

namespace TamingOffer
{
namespace
{
// The reply test must come first: whatever is not the taming failure counts as won, so a refusal
// would otherwise pass for a win.
Outcome TakeAnswer(const std::string& result)
{
    if (!WebPacket::IsReply()) return Outcome::None;
    return WebPacket_Receive::IsResult(result, "hero_taming_fail") ? Outcome::Missed : Outcome::Won;
}

void Send(int slot, bool isBought, const Done& done)
{
    const auto answered = [done](const std::string& result) { done(TakeAnswer(result)); };
    // Stands for both kinds of failure, so the caller hears of either as None.
    const auto failed = [done](const std::string&) { done(Outcome::None); };
    WebPacket::Instance().Send_hero_taming(slot, isBought, answered, failed, failed);
}
}

std::string Price(const HeroTaming& offer) { return ToStringExtensions::NumberString(offer.BuyDia, 4); }

std::string TriesLeft(const HeroTaming& offer)
{
    return Format("{0}/{1}", offer.MaxTryCount - DataGlobal::CountHeroTaming(offer), offer.MaxTryCount);
}

void ShowFigure(SceneObject& holder, int heroid, float scale)
{
    // The old figure goes even when no template is found for the new one; the holder then stays
    // empty.
    GUtil::Clear(&holder);
    if (SceneObject* figure = ResourcesManager::GetHeroTemplates(eCharacterType::None, std::to_string(heroid)))
        GUtil::AddChildTemplate(&holder, figure, "uiHero", false)->SetScale({scale, scale, scale});
}

bool IsUnderWay() { return WebPacket::IsSendPacket<hero_taming>(); }

void Try(const HeroTaming& offer, const Done& done) { Send(offer.Slot, false, done); }

// The answer comes later, so slot and id are copied rather than the reference to the offer kept.
// Without a card for the hero, the question is asked with an empty picture.
void Buy(const HeroTaming& offer, const Done& done)
{
    const auto hero = DataUserMgr::Instance().GetCardInformation(offer.HeroID);
    Payment::AskForDiamonds(
        offer.BuyDia, hero ? CardPictures::Portrait(*hero) : Sprite(), [slot = offer.Slot, id = offer.ID, done](bool isYes) {
            const auto now = DataGlobal::FindHeroTaming(slot); // midnight may have brought another hero at another price
            // Cancelling and a changed offer also report back, so a caller that waits is released.
            if (isYes && now && now->ID == id) Send(slot, true, done);
            else done(Outcome::None);
        });
}
}
