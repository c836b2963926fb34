/*
 * Lists the daily damage of the raid, last record first, with each bar measured against the best
 * day. Reset finds that best value before it makes any row, since every row needs it.
 */
#include "modes/darkcrack/PopupWorldBossRecord.h"

#include "engine/widgets/Lines.h"
#include "foundation/GUtil.h"
#include "rules/DataGlobal.h"
#include "rules/modes/DarkCrackRanking.h"
#include "startup/content/ResourcesLoader.h"

COMPONENTS(PopupWorldBossRecord, PopupWorldBossRecordItem)

void PopupWorldBossRecordItem::InitRecordInfo(DateTime date, float damage, float best)
{
    constexpr int Sunday = 244130; // texts
    // DayOfWeek counts from Sunday as 0, so a Wednesday takes text 244133.
    TextTable::SetText(dayText_, Sunday + date.DayOfWeek());
    dateText_->SetText(date.Text("yyyy-MM-dd"));
    damageText_->SetText(GUtil::NumberToCommaText(RoundToEven(damage)));
    // With 50 against a best of 200 the bar fills to a quarter. The check avoids dividing by zero
    // when no day has any damage.
    bar_->fillAmount = best > 0 ? damage / best : 0;
}

void PopupWorldBossRecord::Reset()
{
    const auto& days = DataGlobal::mMyDarkCrackRanking.LstDamageRecord;
    float best = 0;
    for (const auto& day : days) best = std::max(best, day.key3);

    // The old rows go first, or a second Reset would list each day twice.
    for (const auto& row : std::exchange(recordItemList, {})) row->Owner()->Destroy();
    for (auto day = days.rbegin(); day != days.rend(); ++day)
    {
        SceneObject* row = ResourcesLoader::FindTemplate(recordItemRes_)->Copy(recordItemContents_.Get());
        recordItemList.push_back(row->Get<PopupWorldBossRecordItem>());
        recordItemList.back()->InitRecordInfo(day->key2, day->key3, best);
    }
    noBattleText_->SetActive(days.empty());
    // The box takes the height that its rows ask for, so it can be measured only after they are
    // made.
    if (!days.empty()) box_->SetSize({box_->Size().x, PreferredSizeOf(*recordItemContents_).y});
}
