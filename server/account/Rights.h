// What an account owns for some time: the premium pass for its season, and the monthly package with its daily payout.
#pragma once

#include "rules/packets/Shop.h"
#include "server/Reply.h"
#include "server/account/Payout.h"

struct ShopProduct;

// A season of the pass is a calendar month. At its end battle points, claimed levels and the pass itself are gone.
DateTime SeasonStart(DateTime day = Clock::UtcNow());
DateTime SeasonEnd(); // its last day
void BuyPass(Account& account);
Reply WithPass(Reply reply, const Account& account); // start_date, end_date, active

std::vector<recv_shop_info::cbattlepass> PassRows(const Account& account);
std::vector<recv_shop_info::cvip> VipRows(const Account& account);

bool IsMonthlyProduct(const ShopProduct& product);
void ExtendMonthly(Account& account, double days); // behind the time that is left
void StartMonthly(Account& account, const ShopProduct& product);
bool IsMonthly(const Account& account);
std::vector<casset> PayMonthly(Account& account, const sendseq& ask); // today's payout; once more for a game that missed it
void HearOfMonthly(Account& account, const sendseq& ask);             // which tells what answer the game got last
Reply WithMonthly(Reply reply, const Account& account);               // monthly, monthly_time
