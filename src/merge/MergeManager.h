// The rules of the board: which cards merge and what becomes of them, how waiting cards come back, and the summoning and merging
// that a boost does for the player. `source` is the slot whose card was dragged; `target` receives the result.
#pragma once

#include "scene/Instance.h"

#include <functional>
#include <memory>

class CardCreateInformation;
class MergeCardItem;
class MergeNormalCardSlot;

class MergeManager : public GInstance<MergeManager>
{
public:
    using Card = std::shared_ptr<CardCreateInformation>;
    using Slot = MergeNormalCardSlot;

    // ---- pairs whose result the server chooses ----

    static bool IsMergeCardHighLight(const Slot& source, const Slot& target);   // two of level 9
    static bool IsSpecialCard(const Slot& source, const Slot& target);          // two of level 10
    static bool IsSpecialCardHighLight(const Slot& source, const Slot& target); // two of level 10, of which just one shines

    // Holds both cards until the answer, and merges them when it is good. False: no such pair, or a like one is under way.
    bool MergeByServer(Slot& source, Slot& target, bool isAutoMerge, std::function<void()> specialComplete = {});

    // ---- merging ----

    // True when a normal card came of it; false for a special hero too. Cards of level 9 and 10 need the server's kept reply.
    bool MergeCardCompose(
        Slot& source, Slot& target, bool isMergeDirection, bool isAutoMerge, std::function<void()> specialComplete = {});
    static void CheckMergeTutorialException(const Card& newCard); // tells the tutorial that waits for a card of this level
    static void MergeCardSwap(Slot& source, Slot& target);

    // ---- cards that come by themselves ----

    static MergeCardItem* MergeCardCreate(const Card& card, SceneObject* parent, bool isVipBonusEffect);
    void EmptySlotAutoMakeCard(); // waiting cards take the free slots

    void OnFixedStep() override;

private:
    struct Result
    {
        Card card;
        bool isBonus = false; // a level higher than usual
    };

    static Result ResultOf(const Slot& source, const Slot& target); // without a card when there is none to be had
    void MakeNormalCard(Slot& source, Slot& target, const Result& result, bool isAutoMerge);
    static void MakeSpecialHero(Slot& source, Slot& target, const Card& hero, bool isAutoMerge);

    void AutoCreate();
    void AutoMerge();
    void MergeLowestPair();

    double fAutoChargeTime_ = 0, fAutoMergeTime_ = 0; // game time at which their last periods began; 0: none yet
};
