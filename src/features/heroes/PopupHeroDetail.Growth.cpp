// Asking the server for levels, a grade or a new start. An answer names its hero, and counts for that one also when the
// popup shows another hero by then, or is gone.
#include "features/heroes/PopupHeroDetail.h"

#include "engine/animation/Animator.h"
#include "engine/drawing/Text.h"
#include "features/heroes/Tab_3.h"
#include "features/heroes/Tab_HeroListPanel.h"
#include "features/tutorial/TutorialManager.h"
#include "foundation/ToStringExtensions.h"
#include "net/WebPacket.h"
#include "net/WebPacket_Receive.h"
#include "platform/studio/KRV_Helper.h"
#include "presentation/AudioManager.h"
#include "rules/packets/Heroes.h"
#include "state/DataHero.h"
#include "state/DataUserMgr.h"
#include "ui/main/OpenScreen.h"
#include "ui/popups/PopupManager.h"

namespace
{
// Null when nothing was sent, or the player has no such hero.
template<class Reply> PopupHeroDetail::Card HeroNamedBy(const std::shared_ptr<Reply>& reply)
{
    if (!WebPacket::IsReply() || !reply) return nullptr;
    return DataUserMgr::Instance().FindSpecialCardUID(GUtil::StringToLong(reply->hero_inst_id));
}

// One at a time: a request whose answer was lost is repeated, and that answer could bring back a level from before the next one.
bool IsLevelOnItsWay() { return WebPacket::IsSendPacket<hero_levelup>() || WebPacket::IsSendPacket<hero_reset>(); }

void LogGrowth(int event) { KRV_Helper::Instance().FA_LogMenu("hero_detail_menu", event); }

bool IsStillOpen(const Ref<PopupHeroDetail>& popup) { return GUtil::IsActive(popup); }

// For an answer that comes after its popup was closed: draws the list anew, and the popup that may have been opened since.
void ShowLate()
{
    if (auto* other = OpenScreen<PopupHeroDetail>()) other->ResetData();
    if (Tab_HeroListPanel* list = Tab_3::HeroList()) list->Reset();
}
}

void PopupHeroDetail::ShowMended()
{
    if (!Owned()) return;
    ShowValues(*Owned());
    ShowOffers();
}

// ---- levels ----

void PopupHeroDetail::CharacterLevelUpButton()
{
    if (isLevelUp_ || !Owned()) return;
    if (Owned()->IsLevelUp()) SendLevelUp(1);
    else LevelUpEffectDisable();
}

void PopupHeroDetail::LevelUpBy(int step)
{
    if (isLevelUp_ || !Owned()) return;
    if (Owned()->SpecialAddLevelGold(step) > 0) SendLevelUp(step);
    else LevelUpEffectDisable();
}

void PopupHeroDetail::SendLevelUp(int step)
{
    if (IsLevelOnItsWay()) return;
    const auto refused = WhileAlive(this, [this] {
        isLevelUp_ = false;
        ShowMended();
    });
    const auto accepted = [popup = Ref(this), step, refused, before = ValuesOf(*Owned())](const std::string& result) {
        const auto reply = WebPacket_Receive::mrecv_hero_levelup;
        const Card card = HeroNamedBy(reply);
        if (!card) return refused(result);
        const int level = GUtil::StringToInt(reply->cur_level);
        AudioManager::Instance().PlayEffect("ui_charlevelup");
        TutorialManager::Report(TutorialID::LevelupSpecialHero, HeroStep::Level);
        if (TutorialManager::_isCreated())
            TutorialManager::Instance().SetRepeatCount(TutorialID::LevelupSpecialHero, level - step);
        LogGrowth(1);
        if (!IsStillOpen(popup)) return ShowLate();
        popup->isLevelUp_ = false;
        popup->CardInformation(card, card != popup->cardInfo_);
        popup->LevelEffect();
        popup->ShowGains(before);
    };
    isLevelUp_ = true;
    WebPacket::Instance().Send_hero_levelup(cardInfo_->CardUID_, Owned()->Level + step, accepted, refused, refused);
}

void PopupHeroDetail::LevelEffect()
{
    Act("LevelUp");
    for (const auto& effect : levelupAni_)
    {
        GUtil::SetActive(effect, true);
        effect->SetEnabled(true);
        effect->Trigger("Swell");
    }
    CallLater("LevelUpEffectDisable", 0.35f, [this] { LevelUpEffectDisable(); });
}

void PopupHeroDetail::LevelUpEffectDisable()
{
    for (size_t i = 0; i < levelupAni_.size(); i++)
        if (i != LevelNumber) GUtil::SetActive(levelupAni_[i], false);
}

void PopupHeroDetail::Act(const std::string& trigger)
{
    if (!directingEffect_) return;
    directingEffect_->SetEnabled(true);
    directingEffect_->Trigger(trigger);
}

void PopupHeroDetail::ShowGains(const Values& before)
{
    const Values now = ValuesOf(*Owned());
    for (size_t i = 0; i < now.size(); i++)
    {
        gainText_[i]->SetText("+" + ToStringExtensions::NumberString5(now[i] - before[i], true));
        GUtil::SetActive(gainText_[i], now[i] > before[i]);
    }
}

// ---- the grade ----

void PopupHeroDetail::CharacterUpgradeButton()
{
    constexpr int TextCannotRise = 400001;
    if (!Owned() || !cardInfo_->IsUpgrade()) return PopupManager::Instance().Remark(TextCannotRise);
    if (IsCallWaiting("GradeUpTemplate")) return; // the next grade's price has not been shown yet
    const auto accepted = [popup = Ref(this), before = ValuesOf(*Owned())](const std::string&) {
        const Card card = HeroNamedBy(WebPacket_Receive::mrecv_hero_upgrade);
        if (!card) return;
        AudioManager::Instance().PlayEffect("ui_charupgrade");
        LogGrowth(2);
        if (!IsStillOpen(popup)) return ShowLate();
        if (card != popup->cardInfo_) return popup->ShowMended(); // the hero who is shown may need the same stones
        popup->Act("GradeUp");
        popup->CallLater("GradeUpTemplate", 0.25f, [popup, card, before] {
            if (card != popup->cardInfo_) return;
            popup->GradeUpTemplate();
            popup->ShowGains(before);
        });
    };
    WebPacket::Instance().Send_hero_upgrade(cardInfo_->CardUID_, accepted, WhileAlive(this, &PopupHeroDetail::ShowMended));
}

void PopupHeroDetail::GradeUpTemplate()
{
    ResetData();
    Act("GradeDown");
    for (const auto& effect : gradeEffect_) effect->SetActive(true);
}

// ---- starting over ----

void PopupHeroDetail::OnClickHeroReset()
{
    if (!Owned() || IsLevelOnItsWay()) return;
    const auto accepted = [popup = Ref(this)](const std::string&) {
        const Card card = HeroNamedBy(WebPacket_Receive::mrecv_hero_reset);
        if (!card) return;
        PopupManager::Instance().ShowPopupReward(*card->dataHero_);
        IsStillOpen(popup) ? popup->ResetData() : ShowLate();
        LogGrowth(3);
    };
    PopupManager::Instance().ShowPopupNotice1(
        PopupNotice::CancelDiaBuy, 400018, [accepted, hero = cardInfo_->CardUID_](bool isYes) {
            if (isYes) WebPacket::Instance().Sned_hero_reset(hero, accepted);
        });
}
