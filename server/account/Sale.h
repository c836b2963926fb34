// The shop as one account sees it: how often it bought a product in the present sale period, and whether it may again.
#pragma once

#include "rules/shop/ShopProduct.h"
#include "server/account/Account.h"

#include <optional>

std::optional<ShopProduct> FindProduct(const Account& account, int id); // with the account's count and period
bool IsBuyable(const Account& account, const ShopProduct& product);
int CountPurchase(Account& account, const ShopProduct& product); // the count that it leads to

// Opens the next short sale, unless one runs. Answers its product, or 0.
int OpenHotDeal(Account& account);
