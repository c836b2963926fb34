// The lobby of the raid: its boss, the period's ranking with the player's own row below it, and the way in.
#pragma once

#include "base/DateTime.h"
#include "modes/ModePage.h"

class RaidBossFigure;
class Scroll;
class Text;
class TextTable;
class WorldBossRankingArrow;
class WorldBossRankingItem;

class PageWorldBoss : public ModePage
{
public:
    void Reset() override;    // asks for the ranking, and shows it when it has come
    void CallBack_Arrow();    // shows the rankers of the page at which the arrows stand
    void ResetDayWorldBoss(); // says that a new day has begun, and closes

    static int GetWeekOfYear(DateTime sourceDate); // week 1 begins with the year's first Sunday
    static int GetWeekOfMonth(DateTime dt);

    void OnClickBossInfo();
    void OnClickRewardInfo();
    void OnClickBattleRecord();
    void OnClickWorldBossEnter();
    void OnFixedStep() override;

    std::string rankingItemRes_; // the template of a row
    Ref<Scroll> list_;
    Ref<SceneObject> itemScollView_, noRanker_;
    Ref<WorldBossRankingArrow> rankingItemArrow_;
    Ref<WorldBossRankingItem> myRankingItem_;
    Ref<Button> darkCrackEnter_;
    Ref<TextTable> enterText_, weekText;
    Ref<Text> timeText_;
    Ref<RaidBossFigure> boss_;
    std::vector<Ref<SceneObject>> ofPeriod_; // hidden until the server has told of the period
    FIELDS_OF(PageBehaviour, rankingItemRes_, list_, itemScollView_, noRanker_, rankingItemArrow_, myRankingItem_,
        darkCrackEnter_, enterText_, weekText, timeText_, boss_, ofPeriod_)
    CALLS_OF(PageBehaviour, OnClickBossInfo, OnClickRewardInfo, OnClickBattleRecord, OnClickWorldBossEnter)

private:
    void ShowRanking();
    void ShowPeriod();
    void SetPeriodShown(bool isShown);

    std::vector<Ref<WorldBossRankingItem>> rankingItemList_;
    int shownSeconds_ = -1;
    int rankedCount_ = 0; // kept here, since a look at the rewards brings the count of the period before
};

// The type by which the raid's page is entered among the pages; it does nothing itself.
class PageRaidBoss : public PageBehaviour
{
};
