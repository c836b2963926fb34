// How an account stands by the game's rules: levels, buffs, what its stages pay.
#pragma once

#include "rules/heroes/HeroId.h"
#include "rules/progress/DataBuff.h"
#include "rules/progress/ZOrnaChapter.h"
#include "server/account/Account.h"

#include <optional>

int VipLevel(const Account& account);

int BuffLevel(const Account& account, eDataBuff buff);
float BuffValue(const Account& account, eDataBuff buff); // with what the hero albums add

int BestStage(const Account& account); // of all tribes

// What a stage pays; its monsters are left out. Behind the last chapter that one goes on; none when the tribe has no chapters.
std::optional<ZOrnaChapter> ChapterOf(int tribe, int stage);

bool IsInHeroTable(int heroid);
