// Stands in for the store where the game is built to play without its server. Its buttons answer whether the player pays.
#pragma once

#include "features/offers/PopupAd.h"

class PopupPay : public PopupAd
{
};
