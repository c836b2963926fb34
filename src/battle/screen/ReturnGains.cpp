/*
 * Runs the paid amounts up from zero on a clock of its own. OnEnabled reads them from the reply
 * and restarts the clock, OnFrame turns the time into a share between CountBegins and CountEnds,
 * and Show writes that share of each amount.
 */
#include "battle/screen/ReturnGains.h"

#include "battle/screen/BattleUIManager.h"
#include "engine/Touches.h"
#include "foundation/GUtil.h"
#include "foundation/ToStringExtensions.h"
#include "net/WebPacket_Receive.h"
#include "presentation/AudioManager.h"
#include "rules/packets/Stages.h"

#include <algorithm>

COMPONENTS(ReturnGains)

namespace
{
constexpr float CountBegins = 0.5f, CountEnds = 1.6f; // of the clip
}

void ReturnGains::OnEnabled()
{
    seconds_ = 0;
    paid_.clear();
    if (const auto& reply = WebPacket_Receive::mrecv_stage_stagereturn)
        for (const std::string& amount : {reply->reward_return_point, reply->reward_gold, reply->reward_stonehu,
                 reply->reward_stonefi, reply->reward_stonean, reply->reward_stonena})
            paid_.push_back(GUtil::StringToLong(amount));
    // Hides the whole row of a label that has no amount; without a reply that is all of them.
    for (size_t i = 0; i < amounts_.size(); i++) amounts_[i]->Owner()->Parent()->SetActive(i < paid_.size());
    Show(0);
}

void ReturnGains::Show(float share)
{
    // Multiplied as double, since a float would lose digits of large amounts.
    for (size_t i = 0; i < std::min(amounts_.size(), paid_.size()); i++)
        amounts_[i]->SetText(ToStringExtensions::MoneyNumberString3(int64_t(double(paid_[i]) * share), true));
}

void ReturnGains::OnFrame()
{
    // The time before this frame decides, so the frame that crosses the end still counts: from
    // 1.59 to 1.61 the share is cut to 1 and the sound plays just once.
    const float before = std::exchange(seconds_, seconds_ + Time::Delta());
    if (before < CountBegins) return;
    if (before < CountEnds)
    {
        Show(std::min((seconds_ - CountBegins) / (CountEnds - CountBegins), 1.0f));
        if (seconds_ >= CountEnds) AudioManager::Instance().PlayEffect("ui_reward");
    }
    const auto& touches = Touches::All();
    if (std::ranges::any_of(touches, [](const Touch& touch) { return touch.phase == Touch::Began; }))
        BattleUIManager::Instance().ClearAnimation();
}
