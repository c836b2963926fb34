// How an account stands by the game's rules: levels, buffs, what its stages pay.
#pragma once

#include "rules/heroes/HeroId.h"
#include "rules/progress/DataBuff.h"
#include "server/account/Account.h"

#include <memory>

class Random;
struct ShopVip;
struct StageRow;

int VipLevel(const Account& account);
int64_t WithVipShare(const Account& account, int64_t amount, float ShopVip::*share);

int BuffLevel(const Account& account, eDataBuff buff);
float BuffValue(const Account& account, eDataBuff buff); // with what the hero albums add

int BestStage(const Account& account);           // of all tribes
const StageRow* ChapterOf(int tribe, int stage); // the last one goes on for ever; none when the tribe has no chapters

int DrawSpecialHero(Random& dice, eHeroGradeType grade); // one that is first obtained at this grade; 0 when there is none
bool IsInHeroTable(int heroid);

int DrawByWeight(Random& dice, const std::vector<int>& weights); // a place in the list; -1 when all weigh nothing
