// What the protocol asks of screens. A screen that isn't there is passed over: its `Instance` would make an empty one.
#pragma once

#include "ui/popups/PopupNotify.h"

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace Screens
{
struct Message
{
    PopupNotify::eNotifyType kind = PopupNotify::eNotifyType::packetconfirm;
    int32_t text = 0;                  // of the text table; 0: the first value is the text
    std::vector<std::string> values{}; // for its places {0}, {1}
    std::string added{};               // below it
};

// Stands in for the screens of somebody who plays without them.
struct StandIn
{
    std::function<void(const Message&, const std::function<void()>& closed)> answer;
    std::function<std::string()> board;
};
inline StandIn standIn;

void ShowMessage(const Message& message, const std::function<void()>& closed = {}); // the tutorial stands still until then
void ShowWaiting(bool isWaiting);                                                   // for an answer
void ShowMoney(); // the player's gold and diamonds on the main screen
void HoldTutorial(bool isHeld);
std::string Board(); // the merge board: 12 card ids
}
