// Why the board or the lane does not do what the player asks, and the toast that tells him.
#pragma once

enum class Refusal // by the id of its text
{
    AllPlacesTaken = 200025,
    WrongHeroForDispatch = 601003,
    LaneFull = 700001,
    BoardFull = 700002,
    HeroDown = 700004,
    NoCharge = 700005,
    LastHeroMerges = 700006,
    LastHeroLeaves = 700007,
    Resting = 700008,
};

void ShowRefusal(Refusal reason);
