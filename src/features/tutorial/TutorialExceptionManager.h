// What each tutorial takes for granted: whether board and progress fit it, and which windows a guide leads into. TutorialManager
// asks before it starts one.
#pragma once

#include "tables/stages/TutorialTypes.h"

#include <span>
#include <string_view>

class TutorialExceptionManager
{
public:
    enum class MessageID
    {
        OpenWindow,
        CloseWindow
    };

    bool CanStart(TutorialID id);          // also lays the cards where its steps point, and decides which tutorial follows
    static bool HasAlready(TutorialID id); // the player has got or done what this one leads to
    static bool MustWait(TutorialID id);   // it would move a fighter while the lane falls back after a loss
    static bool CanStartCanStartUnlockImmediate();

    TutorialID GetNextID() const { return mNextID; }
    void SetNextID(TutorialID newNext) { mNextID = newNext; }
    void Clear() { mNextID = TutorialID::Invalid; }

    // Windows go by the path with which their opener asks for them.
    static std::span<const std::string_view> GetAllowUINames(TutorialID id);
    static bool IsAllowWindow(TutorialID id, std::string_view windowName);
    static bool IsForceFinish(TutorialID id, MessageID msgID, std::string_view windowName); // the player has left its way

private:
    bool HasTwoCards(); // without them, the tutorial begins anew

    TutorialID mNextID = TutorialID::Invalid;
};
