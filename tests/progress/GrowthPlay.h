// What the tests of growing stronger share: the side menu, paying, adverts, and the account beside the game.
#pragma once

#include "engine/objects/SceneObject.h"
#include "engine/widgets/Button.h"
#include "net/WebPacket.h"
#include "platform/local/Adverts.h"
#include "platform/local/Behaviour.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"
#include "tables/JsonTableMgr.h"
#include "tests/support/PlayTest.h"

#include <nlohmann/json.hpp>

namespace Growth
{
inline DataUserMgr& User() { return DataUserMgr::Instance(); }
inline UnitBaseData& Battle() { return UnitBaseData::Instance(); }

// A lane that loses no stage in these tests.
inline GivenAccount Veteran(int stage, int64_t dia, std::string more = "{}")
{
    // The hero in the lane must also be among the owned ones, so the same id stands in both lists.
    // The text in more adds or sets further account fields, such as 'best' or 'return_point'.
    return {.stage = stage, .dia = dia, .lane = {2103005}, .heroes = {{2103005, 150}}, .more = std::move(more)};
}

inline void OpenFromMenu(Player& player, const std::string& button)
{
    player.Wait(0.6);
    player.TouchInMenu(button);
}

// True only if the tip appears within a second and its text matches exactly. The wait at the end
// runs in either case, so that a following call doesn't meet the tip of this one.
inline bool Explains(Player& player, const std::string& button, const std::string& tip)
{
    player.Touch(button);
    const bool isShown =
        player.WaitFor([&] { return player.Sees("PopupMessageTouch"); }, 1) && player.TextOf("PopupMessageTouch") == tip;
    player.Wait(1.5);
    return isShown;
}
// Takes the number of a text in the string table instead of the text itself.
inline bool Explains(Player& player, const std::string& button, int tip)
{
    return Explains(player, button, JsonTableMgr::Instance().GetString(tip));
}

// Confirms with a double touch on purpose: callers compare the diamonds with one price, so a
// second payment would show.
inline void Pay(Player& player, const std::string& button)
{
    player.Touch(button);
    player.TouchTwice("PopupNotify/Btn_Dia");
}

// Expects the question to be open already.
inline void Decline(Player& player)
{
    player.Touch("PopupNotify/Btn_Close");
    player.Wait(0.5);
}

enum class AdvertEnd
{
    Failed,
    ClosedEarly,
    Watched
};

inline void Watch(Player& player, const std::string& button, AdvertEnd end)
{
    // The failure has to be planned before the touch, since the touch is what asks for the advert.
    if (end == AdvertEnd::Failed) LocalPlatform::Plan("showAdvert", {.isFailing = true});
    player.Touch(button);
    if (end == AdvertEnd::Watched) player.Wait(AdvertScreen::Length + 0.5);
    // After a failure there is no advert screen to leave. A watched one is left by Earned once its
    // length has passed, one closed early by Close at once.
    if (end != AdvertEnd::Failed) player.Touch(end == AdvertEnd::Watched ? "PlatformAdvert/Earned" : "PlatformAdvert/Close");
    player.Wait(2);
}

// Gold is left out: the lane earns it between two reports.
inline void ExpectAgreement(Player& player)
{
    const Json account = player.Account();
    EXPECT_EQ(account["dia"], User().Dia());
    EXPECT_EQ(account["return_point"], User().ReturnPoint());
    // The order is human, fish, animal, nature; the account keeps the stones as a bare list, so a
    // swap here would compare the wrong tribes.
    EXPECT_EQ(account["tribe_stone"], Json({User().HuStone(), User().FiStone(), User().AnStone(), User().NaStone()}));
    EXPECT_EQ(account["tribe"], int(Battle().meTribeType));
}
}
