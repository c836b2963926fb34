// Plays the shop and the offers by touch, and looks at what store and server have kept.
#pragma once

#include "base/Json.h"
#include "battle/lane/UnitBaseManager.h"
#include "engine/widgets/Button.h"
#include "platform/local/EventLog.h"
#include "platform/studio/KRV_Helper.h"
#include "state/DataUserMgr.h"
#include "tests/support/PlayTest.h"

#include <nlohmann/json.hpp>

class ShopPlay : public PlayTest
{
protected:
    static constexpr double Hour = 3600, Day = 24 * Hour;

    // The lane stands still: it wins nothing that could be taken for a purchase, and loses nothing that brings a popup.
    // The player has met all cards: what a bought pack merges for him isn't shown as new, over the shop.
    using PlayTest::Play;
    void Play(const GivenAccount& given, const std::function<void(Player&)>& play)
    {
        PlayTest::Play(given, [&](Player& player) {
            UnitBaseManager::Instance().SetSpeed(0);
            DataUserMgr::Instance().DataTime.MaxNormalCardMergeLevel = 10;
            play(player);
        });
    }

    static GivenAccount Customer(const std::string& more = "", int64_t dia = 0)
    {
        return {.stage = 125, .dia = dia, .heroes = {{2103005}}, .more = "{" + more + "}"};
    }

    static void Reach(Player& player, const std::string& card)
    {
        if (!player.Sees("Tab_Shop")) player.Touch("TogBtn/Shop");
        if (!player.Sees(card)) player.Touch(card.starts_with("Package") ? "ToPacks" : "ToGoods");
        player.ScrollTo(card + "/Buy");
    }

    static void Ask(Player& player, const std::string& card)
    {
        Reach(player, card);
        player.Touch(card + "/Buy");
    }

    static void Pay(Player& player)
    {
        player.Wait(0.5);
        player.Touch(player.Sees("PlatformStore") ? "PlatformStore/Buy" : "Btn_Dia");
        player.Wait(1);
    }

    static void Buy(Player& player, const std::string& card)
    {
        Ask(player, card);
        Pay(player);
        player.CloseWindows();
    }

    static int64_t Diamonds() { return DataUserMgr::Instance().Dia(); }

    static size_t OpenAtTheStore(Player& player)
    {
        auto count = std::make_shared<size_t>(99);
        KRV_Helper::Instance().IAP_RetryPurchase([count](bool, const auto& open) { *count = open.size(); });
        player.Wait(0.2);
        return *count;
    }

    // One value of each such event, with spaces between them.
    static std::string Reported(const std::string& name, const std::string& value)
    {
        std::string all;
        for (const ReportedEvent& event : LocalPlatform::Reported())
            if (event.name == name) all += (all.empty() ? "" : " ") + event.values.at(value);
        return all;
    }
};
