/*
 * Draws the monsters of a stage and moves a chapter from stage to stage. The moves pick a stage
 * number, with a substitute where the wanted one may be missing, and pass it to Enter, which sets
 * the wave count back to 0 and lets Draw fill the caller's time limit and monster list. Rewards
 * are copied from the table row and get their VIP share only when asked for.
 */
#include "rules/progress/ZOrnaChapter.h"

#include "base/Random.h"
#include "rules/shop/ShopLevels.h"
#include "tables/stages/StageTables.h"

float ZOrnaWave::MakeWave(std::vector<DataMonster>& lstwave) const
{
    lstwave.clear();
    const auto isInPool = [this](int place) { return place >= 0 && place < int(mLstMonster.size()); };
    for (int i = 0; i < mTotal && !mLstMonster.empty(); i++)
    {
        // A fixed place outside the pool is replaced by a random one, so the wave keeps its size:
        // with mTotal 3, mLstFixed {2, 9} and a pool of 4, the first monster comes from place 2
        // and the other two are drawn.
        const bool isFixed = i < int(mLstFixed.size()) && isInPool(mLstFixed[size_t(i)]);
        const int place = isFixed ? mLstFixed[size_t(i)] : Random::Shared().Below(int(mLstMonster.size()));
        lstwave.emplace_back(mLstMonster[size_t(place)], mLevel);
    }
    return mLimitTime;
}

void ZOrnaChapter::SetAmounts(const StageRow& row)
{
    mStageMax = row.stage_max_;
    mGoldReward = row.gold_rewards_;
    mStoneReward = row.stone_rewards_;
    mGoldReturn = row.return_gold_;
    mStoneReturn = row.return_stone_;
    mStoneReturnSub = row.return2_stone_;
    mPointReturn = row.return_point_;
    mZoomOut = row.zoom_out_;
    mBGImage = row.bgimage_;
    mWaveCount = row.wave_count_;
}

int64_t ZOrnaChapter::GoldFor(int viplevel) const { return ShopVip::AddShare(mGoldReward, viplevel, &ShopVip::BattleGold); }
int64_t ZOrnaChapter::StonesFor(int viplevel) const { return ShopVip::AddShare(mStoneReward, viplevel, &ShopVip::BattleStone); }
int64_t ZOrnaChapter::ReturnPointsFor(int viplevel) const
{
    return ShopVip::AddShare(mPointReturn, viplevel, &ShopVip::ReturnPoint);
}

// A stage that the chapter lacks draws nothing.
bool ZOrnaChapter::Draw(int stage, float& limit, std::vector<DataMonster>& lstwave) const
{
    if (!IsStage(stage)) return false;
    limit = mLstIdleWave[size_t(stage)].MakeWave(lstwave);
    return !lstwave.empty();
}

bool ZOrnaChapter::Enter(int stage, float& limit, std::vector<DataMonster>& lstwave)
{
    if (!IsChapter()) return false;
    mCurStage = stage;
    mCurWave = 0;
    return Draw(mCurStage, limit, lstwave);
}

bool ZOrnaChapter::StartChapter(float& limit, std::vector<DataMonster>& lstwave) { return Enter(0, limit, lstwave); }

bool ZOrnaChapter::SetChapter(float& limit, std::vector<DataMonster>& lstwave)
{
    return Enter(IsStage(mCurStage) ? mCurStage : 0, limit, lstwave);
}

bool ZOrnaChapter::SetChapter(int stage, float& limit, std::vector<DataMonster>& lstwave)
{
    return Enter(IsStage(stage) ? stage : TotalWave() - 1, limit, lstwave);
}

bool ZOrnaChapter::WaveChapter(float& limit, std::vector<DataMonster>& lstwave) const
{
    // Draw and not Enter: Enter would set mCurWave back to 0, and the count of cleared waves would
    // never reach mWaveCount.
    return Draw(IsStage(mCurStage) ? mCurStage : 0, limit, lstwave);
}

bool ZOrnaChapter::NextChapter(int checkstage, float& limit, std::vector<DataMonster>& lstwave)
{
    // checkstage counts through the whole tribe, so its last digit is the place in this chapter.
    // With mStageMax 20, 19 enters stage 9 and 20 ends the chapter; with mStageMax 0 and five
    // stages, 15 gives the missing place 5 and starts again at 0.
    if (mStageMax != 0 && checkstage >= mStageMax) return false;
    const int stage = checkstage % 10;
    return Enter(mStageMax == 0 && !IsStage(stage) ? 0 : stage, limit, lstwave);
}
