/*
 * Turns the operator's notices and the hero news from packets into objects, and picks which notice
 * runs next. FindShowNotice first drops the ended ones, then uses the IsShow flags in the list to
 * give each showable notice its turn before any comes again. A search for banned words,
 * independent of the queue, stands at the end.
 */
#include "rules/news/Notice.h"

#include "foundation/GUtil.h"
#include "foundation/ToStringExtensions.h"
#include "rules/DataGlobal.h"
#include "rules/heroes/HeroId.h"
#include "rules/packets/Rewards.h"

#include <algorithm>

Notice::Notice(const cnotice& notice) : ID(GUtil::StringToInt(notice.id))
{
    UpdateTime = ToStringExtensions::TimeFromYYYYMMDDHHMMSS(notice.update_time);
    Take(notice);
}

// IsShow is left alone: a notice already shown in this round waits for the next one even with new
// content, while its count starts again.
void Notice::Take(const cnotice& notice)
{
    OS = GUtil::StringToInt(notice.os);
    IsRepeat = GUtil::StringToInt(notice.repeat_yn) == 1;
    RepeatTime = GUtil::StringToInt(notice.repeat_time);
    Pos = GUtil::StringToInt(notice.position);
    Content = notice.content;
    State = GUtil::StringToInt(notice.state);
    StartTime = ToStringExtensions::TimeFromYYYYMMDDHHMMSS(notice.start_time);
    EndTime = ToStringExtensions::TimeFromYYYYMMDDHHMMSS(notice.end_time);
    CurRepeatTime = 0;
}

void Notice::CheckNotice(const cnotice& notice)
{
    if (GUtil::StringToInt(notice.id) == ID && ToStringExtensions::TimeFromYYYYMMDDHHMMSS(notice.update_time) > UpdateTime)
        Take(notice);
}

// A notice that has not started yet is not erased; it waits in the queue until IsShowCheck lets it
// through.
bool Notice::IsErase() const { return State == 1 || EndTime <= Clock::UtcNow(); }

bool Notice::IsShowCheck() const
{
    const DateTime now = Clock::UtcNow();
    return State != 1 && StartTime <= now && now <= EndTime;
}

void Notice::SetShow()
{
    IsShow = true;
    // A repeating notice stops counting at RepeatTime: with 3 the count goes 1, 2, 3, 3.
    CurRepeatTime = IsRepeat ? std::min(CurRepeatTime + 1, RepeatTime) : CurRepeatTime + 1;
}

NoticeHero::NoticeHero(const cchero& hero)
    : NickName(hero.nickname),
      Hero_id(GUtil::StringToInt(hero.hero_id)),
      eGet(eGetType(GUtil::StringToInt(hero.get_type)))
{
}

int NoticeHero::FindID() const
{
    // Only upgrades have texts of their own for epic and legendary; other grades share the text of
    // merged heroes.
    if (eGet != eGetType::upgrade) return 700057;
    switch (DataHeroBase::GetIDToGrade(Hero_id))
    {
    case eHeroGradeType::epic: return 700058;
    case eHeroGradeType::legendary: return 700059;
    default: return 700057;
    }
}

// ---- the queue ----

void DataGlobal::RemoveNotice()
{
    std::erase_if(mLstNotice, [](const auto& notice) { return notice.value->IsErase(); });
}

// One after the other, and then all again.
std::shared_ptr<Notice> DataGlobal::FindShowNotice()
{
    RemoveNotice();
    // With two showable notices the calls give the first, the second, then the first again: that
    // third call finds both flags set, clears them and succeeds in its second pass. If that fails
    // too, nothing can be shown now.
    for (int round = 0; round < 2; round++)
    {
        for (const auto& [id, notice] : mLstNotice)
        {
            if (notice->IsShow || !notice->IsShowCheck()) continue;
            notice->SetShow();
            return notice;
        }
        for (const auto& [id, notice] : mLstNotice) notice->IsShow = false;
    }
    return nullptr;
}

std::string DataGlobal::ToStringNotice()
{
    std::string text;
    for (const auto& [id, notice] : mLstNotice)
        text += Format("{0}{1}={2:yyyy-MM-dd HH:mm:ss}", text.empty() ? "" : ",", id, notice->UpdateTime);
    return text;
}

bool DataGlobal::IsBannaedString(std::string_view str)
{
    for (const SystemLanguage language : {SystemLanguage::Korean, SystemLanguage::English, SystemLanguage::ChineseTraditional})
        if (const auto& words = LstBannedString.FindKey(language))
            for (const std::string& word : *words)
                if (!word.empty() && str.find(word) != std::string_view::npos) return true;
    return false;
}
