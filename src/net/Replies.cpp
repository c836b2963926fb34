#include "net/Replies.h"

#include "foundation/ToStringExtensions.h"
#include "platform/studio/KRV_Helper.h"
#include "rules/DataGlobal.h"
#include "rules/news/Notice.h"

using namespace Replies;

bool Replies::IsGood(const recverror& reply) { return StringToInt(reply.result) <= 10; }

void Replies::SetReward(const std::vector<casset>& assets)
{
    for (const casset& asset : assets)
    {
        const int id = StringToInt(asset.id);
        // The game summons cards by itself. The server's total is as old as the last ping and would give summoned cards back.
        if (id == ConstClass::ITEM_CARDMAX) User().AddItem(id, StringToLong(asset.receive));
        else User().SetItem(id, StringToLong(asset.total));
    }
}

// Another request between this one and its repeat may have brought totals that hold these amounts already.
void Replies::AddReward(const std::vector<casset>& assets)
{
    if (WebPacket::Instance().IsOvertaken()) return SetReward(assets);
    for (const casset& asset : assets) User().AddItem(StringToInt(asset.id), StringToLong(asset.receive));
}

void Replies::SetReward(const std::vector<chero>& heroes)
{
    for (const chero& hero : heroes)
        User().AddHero(StringToInt(hero.hero_id), StringToLong(hero.hero_inst_id), StringToInt(hero.receive),
            StringToInt(hero.cur_special_hero_cnt));
}

void Replies::ShowReward()
{
    DataGlobal::InitVipLevel();
    Screens::ShowMoney();
}

void Replies::TakeNews(const std::vector<cnotice>& notices, const std::vector<casset>& payout, const std::string& monthly,
    const std::string& monthly_time)
{
    for (const cnotice& notice : notices)
    {
        if (const auto& known = DataGlobal::mLstNotice.FindKey(StringToInt(notice.id))) known->CheckNotice(notice);
        else DataGlobal::mLstNotice.Add(StringToInt(notice.id), std::make_shared<Notice>(notice));
    }
    if (!notices.empty()) DataGlobal::RemoveNotice();

    DataTime& time = User().DataTime;
    if (!payout.empty())
    {
        SetReward(payout);
        DataGlobal::LstMonthlyItem.clear();
        TableReward::MakeRewardItem(payout, DataGlobal::LstMonthlyItem);
        time.IsMonthlyReward = true;
    }
    time.SetIsAutoPlayMonthly(StringToInt(monthly) == 1);
    time.MonthlyUtcTime = ToStringExtensions::TimeFromYYYYMMDDHHMMSS(monthly_time);
}

// ---- statistics ----

void Replies::LogHero(const char* name, int heroid, int event)
{
    if (std::string_view(name) == "get_hero") KRV_Helper::Instance().FA_LogHero(int(DataHeroBase::GetIDToGrade(heroid)), event);
    else KRV_Helper::Instance().FA_LogMenu(name, event);
}

// One event for each digit of the count. That looks wrong, but the studio's figures have always been taken so.
void Replies::LogHeroCards(const std::vector<chero>& heroes, int event)
{
    for (const chero& hero : heroes)
        for (size_t i = 0;
             i < hero.receive.size() && DataHeroBase::GetIDToChar(StringToInt(hero.hero_id)) == eCharacterType::HeroNormal; i++)
            LogHero("get_hero", StringToInt(hero.hero_id), event);
}

void Replies::AnswerAlone(bool isDone, const WebPacket::CallBack& success, const WebPacket::CallBack& fail)
{
    Screens::ShowMoney();
    if (isDone && success) success("0");
    if (!isDone && fail) fail("-1");
}
