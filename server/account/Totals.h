// An answer that is given a second time tells what was paid then, and what the player owns now: other requests may have come
// between, and the game takes every total as it stands.
#pragma once

#include "server/account/Account.h"

std::string WithPresentTotals(const std::string& answer, Account account);
