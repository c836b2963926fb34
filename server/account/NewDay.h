// What the UTC midnight brings: counts start again, new offers, the next day of attendance; and at times a new season of the
// pass or a new period of the raid.
#pragma once

#include "server/account/Account.h"

class Random;

void MakeNewDay(Account& account, Random& dice); // nothing on the same day
void MendDates(Account& account);                // before it: the machine's clock may have been ahead, and was put right
DateTime RaidPeriodEnd(int period);
