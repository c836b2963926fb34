/*
 * Plays adverts locally, with outcomes and delays that LocalPlatform supplies. Load answers later
 * through loaded or failedToLoad; Show uses up the loaded advert and opens a sheet. If someone
 * listens for a reward, AdvertScreen counts the time and calls earned when it has run in full.
 * Closing the sheet calls closed, whether or not a reward was earned.
 */
#include "platform/local/Adverts.h"

#include "base/Random.h"
#include "engine/Engine.h"
#include "engine/drawing/Image.h"
#include "engine/system/Network.h"
#include "platform/local/Behaviour.h"
#include "platform/local/EventLog.h"
#include "platform/local/PlatformSheet.h"
#include "scene/TextTable.h"

#include <algorithm>
#include <cmath>

COMPONENTS(AdvertScreen)

namespace
{
void Tell(const std::function<void()>& listener)
{
    if (const auto call = listener) call(); // a copy, since the call may destroy the advert and its listeners
}
}

void Advert::Load(const AdRequest& request)
{
    ReportedEvent event{"adverts", request.unit, request.extras};
    for (const std::string& device : request.testDevices) event.values[device] = "test device";
    LocalPlatform::Report(std::move(event));

    const Behaviour behaviour = LocalPlatform::Next("loadAdvert");
    // The outcome is settled at the request; a network that goes or comes during the delay doesn't
    // change it.
    const bool isGood = !behaviour.isFailing && Network::IsReachable();
    // Holds the advert weakly, so one that its owner has dropped in the meantime gets no answer.
    LocalPlatform::AnswerLater(behaviour.seconds, [advert = weak_from_this(), isGood] {
        const auto self = advert.lock();
        if (!self) return;
        self->isLoaded_ = isGood;
        Tell(isGood ? self->loaded : self->failedToLoad);
    });
}

void Advert::Show()
{
    const auto self = shared_from_this(); // the advert lives until it is closed, even if its owner loads the next one
    // One load is good for one showing: the exchange clears isLoaded_, and a second Show without a
    // new Load fails. The failure goes through AnswerLater even with no delay.
    if (!std::exchange(isLoaded_, false) || LocalPlatform::Next("showAdvert").isFailing)
        return LocalPlatform::AnswerLater(0, [self] { Tell(self->failedToShow); });
    Tell(opening);
    const PlatformSheet* sheet =
        PlatformSheet::Show("PlatformAdvert", [self](const std::string&, const std::set<std::string>&) { Tell(self->closed); });
    auto* screen = sheet ? sheet->Owner()->Get<AdvertScreen>() : nullptr;
    // The screen's own earned stays empty for an advert without a reward. OnFrame then counts
    // nothing, and the waiting part is hidden.
    if (screen && earned) screen->earned = [self] { Tell(self->earned); };
    else if (screen && screen->Waiting) screen->Waiting->SetActive(false);
}

void AdvertScreen::OnCreated()
{
    if (!Scenes || Scenes->Children().empty()) return;
    // Static, so the rotation goes on from one advert screen to the next and doesn't start over
    // with each.
    static Rotation scenes;
    const size_t shown = scenes.Next(Scenes->Children().size());
    for (size_t i = 0; i < Scenes->Children().size(); i++) Scenes->Child(i)->SetActive(i == shown);
}

void AdvertScreen::OnFrame()
{
    // Once the full length is reached this returns at once, so the reward is given a single time.
    if (!earned || seconds_ >= Length) return;
    seconds_ = std::min(seconds_ + Time::RealDelta(), Length);
    if (Gauge) Gauge->fillAmount = seconds_ / Length;
    // Rounded up: with a Length of 5 and 4.2 seconds gone it shows 1, and 0 appears only at the
    // very end.
    if (Countdown) TextTable::SetText(Countdown, 250031, {int(std::ceil(Length - seconds_))});
    if (seconds_ < Length) return;
    if (Waiting) Waiting->SetActive(false);
    if (Earned) Earned->SetActive(true);
    Tell(earned);
}
