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
    None, // the player has thought better of it, or the server has refused or not answered
    Missed,
    Won, // the hero is the player's by now, also when nobody is left to hear it
};
using Done = std::function<void(Outcome)>;

bool IsUnderWay(); // then nobody would hear of another one
void Try(const HeroTaming& offer, const Done& done);
void Buy(const HeroTaming& offer, const Done& done); // asks the player first
}
