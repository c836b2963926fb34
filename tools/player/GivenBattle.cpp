/*
 * Lends a battle type the heroes of the board's lane and the first monster of the wave, by copying
 * both into lists of UnitBaseData, and starts the battle when these are filled.
 */
#include "tools/player/GivenBattle.h"

#include "battle/lane/UnitBaseManager.h"
#include "rules/merge/CardCreateInformation.h"
#include "state/DataHero.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"

void StartGivenBattle(eBattleType type)
{
    UnitBaseData& data = UnitBaseData::Instance();
    std::vector<int64_t> heroes;
    for (const UnitBaseData::Card& card : data.mMDeckBattle)
    {
        // Places without a card or without hero data give no hero, so the list can be shorter than
        // the lane.
        if (!card || !card->dataHero_) continue;
        heroes.push_back(card->dataHero_->UID);
        DataUserMgr::Instance().DicDataHero[heroes.back()] = card->dataHero_;
    }
    data.SetHero(heroes, heroes);

    const DataMonster monster = data.Chapters().mLstWave.at(0);
    data.mLstMonster = data.mLstKingMonster = data.mTOrvoChapterMgr.mLstCurWaveMonster = {monster, monster};
    data.mLstBattleMonster.clear();
    for (const int pos : {0, 2, 4}) data.mLstBattleMonster.Add(pos, monster);
    data.mLstIdleMonster = data.mLstBattleMonster;
    if (type == eBattleType::ZOrna_Catacomb) data.mMDeckCatacomb.fill(data.mMDeckBattle);
    if (type == eBattleType::ZOrna_DarkCrack) data.mMDeckDarkCrack = data.mMDeckBattle;
    // Comes last, so that the start finds the heroes, monsters and decks set above.
    UnitBaseManager::Instance().SetStart(type);
}
