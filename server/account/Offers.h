// What is drawn for an account each day: heroes to tame, explorations to send heroes to.
#pragma once

#include "server/account/Account.h"

class Random;

void OfferTaming(Account& account, Random& dice);
void OfferExplorations(Account& account, Random& dice);                     // those under way or not yet claimed stay
Dispatch OfferExploration(const Account& account, int group, Random& dice); // id 0 when the group has nothing for him
