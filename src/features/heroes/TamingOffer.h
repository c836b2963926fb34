// What the slots of the taming page and its overlay both do with an offer: show it, try it, buy it.
#pragma once

#include <functional>
#include <string>

class SceneObject;
struct HeroTaming;

namespace TamingOffer
{
std::string Price(const HeroTaming& offer);
std::string TriesLeft(const HeroTaming& offer);                // "2/3"
void ShowFigure(SceneObject& holder, int heroid, float scale); // in place of the one before

enum class Outcome
{
    None, // the player has cancelled, or the server has refused or not answered
    Missed,
    Won, // the player has the hero by now, also when the page has gone
};
using Done = std::function<void(Outcome)>;

bool IsUnderWay(); // a second attempt would be dropped without an answer
void Try(const HeroTaming& offer, const Done& done);
void Buy(const HeroTaming& offer, const Done& done); // asks the player first
}
