// The advert service of the phone. An advert is loaded, shown once over the whole screen, and tells how it went. Tests plan
// failures and delays for "loadAdvert", and failures for "showAdvert" (Behaviour.h).
#pragma once

#include "engine/objects/Component.h"

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

class Image;
class TextTable;

// Which advert is wanted, and for whom. The local service shows the same few to everybody and only reports the request, as an
// event of "adverts" (EventLog.h).
struct AdRequest
{
    std::string unit;
    std::vector<std::string> testDevices{};
    std::map<std::string, std::string> extras{};
};

class Advert : public std::enable_shared_from_this<Advert>
{
public:
    std::function<void()> loaded, failedToLoad, opening, failedToShow, earned, closed; // earned: the player has seen enough of it

    static std::shared_ptr<Advert> New() { return std::make_shared<Advert>(); }
    void Load(const AdRequest& request);
    bool IsLoaded() const { return isLoaded_; }
    void Show(); // calls `failedToShow` when it is not loaded. The screen speaks of a reward only when `earned` is set

private:
    bool isLoaded_ = false;
};

// What the player sees: one of a few small scenes, and how long he still has to watch for the reward.
class AdvertScreen : public Component
{
public:
    static constexpr float Length = 6; // seconds of real time; adverts run on while the game stands still

    Ref<SceneObject> Scenes; // each child is one of the scenes
    Ref<SceneObject> Waiting, Earned;
    Ref<TextTable> Countdown;
    Ref<Image> Gauge;
    std::function<void()> earned;

    void OnCreated() override;
    void OnFrame() override;
    FIELDS(Scenes, Waiting, Earned, Countdown, Gauge)

private:
    float seconds_ = 0;
};
