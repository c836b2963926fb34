/*
 * Shows the special heroes as a row of overlapping cards that slides past a fixed middle. Fill
 * matches the cards to the hero list, lays them out, marks them and snaps to the current one;
 * scrolling lays them out and marks them again without the snap. These steps share currentCardIdx_
 * and originCardPosition_: the layout spaces the cards by the first and writes the second, which
 * FindCurrentCard and Snap read, so the layout has to come before them.
 */
#include "merge/special/Tab_SpecialPanel.h"

#include "battle/lane/UnitBaseManager.h"
#include "engine/widgets/Scroll.h"
#include "merge/special/NewSpecialPannel.h"
#include "merge/special/SpecialMergeCardItem.h"
#include "startup/content/ResourcesManager.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"
#include "ui/main/TabManager.h"

COMPONENTS(Tab_SpecialPanel, Tab_2)

// All tabs are reset at once, and nobody should wait for cards that he does not see. Showing the tab resets it again.
void Tab_2::Reset()
{
    if (Owner()->IsActiveInHierarchy()) spPanel_->InitSpecialPanel(false);
}

// ---- the cards ----

void Tab_SpecialPanel::OnFirstUse()
{
    specialScroll_->changed.Add(WhileAlive(this, [this](Vector2 pos) { OnValueChanedScroll(pos); }));
}

void Tab_SpecialPanel::InitSpecialPanel(bool isAnew)
{
    emptyText_->SetActive(DataUserMgr::Instance().spMergecardList_.empty());
    // Anew means that the old cards are destroyed first; otherwise Fill uses them again.
    if (isAnew) RemoveCardsFrom(0);
    Fill(false);
}

void Tab_SpecialPanel::InitDeckSpecialPanel() { Fill(true); }

void Tab_SpecialPanel::RemoveCardsFrom(size_t first)
{
    // Works from the back, so the cards before first keep their places; each object is destroyed
    // before its entry goes, while the list can still reach it.
    for (; mergeCardList_.size() > first; mergeCardList_.pop_back()) mergeCardList_.back()->Owner()->Destroy();
}

void Tab_SpecialPanel::Fill(bool isDeck)
{
    isDeckPanel_ = isDeck;
    const auto& heroes = DataUserMgr::Instance().spMergecardList_;
    RemoveCardsFrom(heroes.size());
    for (size_t i = 0; i < heroes.size(); i++)
    {
        // i can reach the size but not pass it, since each missing card is appended at once.
        if (i == mergeCardList_.size())
            mergeCardList_.emplace_back(ResourcesManager::Instance().InstantiateObject<SpecialMergeCardItem>(
                "MergeSpecialCardItem_", specialContent_.Get()));
        SpecialMergeCardItem& card = *mergeCardList_[i];
        card.Owner()->SetName(Format("MergeSpecialCardItem_{0}", i));
        card.InitializeCardItem(heroes[i], int(i), isDeck);
        card.SelectCardImage(!isDeck && UnitBaseData::Instance().IsFindMDeck(heroes[i]), false);
        SPCARD_WIDTH = card.Size().x;
    }
    const Vector2 window = specialContent_->Parent()->Size();
    // Each hero adds less than a card's width, as the cards overlap: a window of 1080 and 4 cards
    // of 225 give 1080 + 100 * 4 = 1480.
    specialContent_->SetSize({window.x + SPCARD_WIDTH / 2.25f * float(heroes.size()), window.y});
    OnValueChanedScroll({});
    UpdateCardState();
    FindCurrentCard();
    Snap();
}

// Compares CardUID_, so another object for the same hero finds his card too; a null hero finds
// none.
SpecialMergeCardItem* Tab_SpecialPanel::CardOf(const Card& hero) const
{
    for (const Ref<SpecialMergeCardItem>& card : mergeCardList_)
        if (hero && card->GetCardInformation()->CardUID_ == hero->CardUID_) return card.Get();
    return nullptr;
}

// ---- turning it ----

void Tab_SpecialPanel::OnValueChanedScroll(Vector2 pos)
{
    constexpr float height = 225;
    originCardPosition_.clear();
    const int current = std::max(currentCardIdx_, 0);
    float x = CARD_SPACE_;
    for (int i = 0; i < int(mergeCardList_.size()); i++)
    {
        // With cards 300 wide and the second one current, the steps are 120, 200, 200 and 120, so
        // x runs 420, 620, 820, 940.
        x += SPCARD_WIDTH / (i == current || i == current + 1 ? 1.5f : 2.5f); // the current one has room on both sides
        originCardPosition_.push_back(x);
        mergeCardList_[size_t(i)]->Owner()->SetPosition({x, height, 0});
        mergeCardList_[size_t(i)]->Owner()->SetScale({1, 1, 1});
    }
    if (pos == Vector2()) return;
    FindCurrentCard();
    // The loop has put the cards at plain height and scale, so this must follow to lift the
    // current one again.
    UpdateCardState();
}

void Tab_SpecialPanel::FindCurrentCard()
{
    // The inverse of the sum in Snap: content at -320 gives 300 + 320 = 620. Cards 300 wide match
    // within 100 of it, and when none does the current one stays.
    const float middle = CARD_SPACE_ - specialContent_->Position().x;
    const auto near =
        std::ranges::find_if(originCardPosition_, [&](float x) { return std::abs(x - middle) <= SPCARD_WIDTH / 3; });
    if (near != originCardPosition_.end()) currentCardIdx_ = int(near - originCardPosition_.begin());
}

void Tab_SpecialPanel::Snap()
{
    // The cast turns -1 into a huge number, so one test covers a negative index, one too large and
    // an empty list.
    if (size_t(currentCardIdx_) >= originCardPosition_.size()) return;
    // The scroll's own motion and an earlier glide would both pull at the content against the new
    // one.
    specialScroll_->Stop();
    snap_.Stop();
    const Vector3 to(CARD_SPACE_ - originCardPosition_[size_t(currentCardIdx_)], specialContent_->Position().y);
    snap_ = Tween::Move(specialContent_.Get(), to).Lasting(0.25f);
}

void Tab_SpecialPanel::OnSelectCardScroll(int idx, bool isTouched)
{
    // Stores the new index and compares the old one in one step; choosing the same card again does
    // nothing.
    if (std::exchange(currentCardIdx_, idx) == idx) return;
    // The spacing depends on who is current, so a touch lays the cards out before Snap reads the
    // position.
    if (isTouched) OnValueChanedScroll({});
    Snap();
}

void Tab_SpecialPanel::UpdateCardState()
{
    for (int i = 0; i < int(mergeCardList_.size()); i++)
    {
        SpecialMergeCardItem& card = *mergeCardList_[size_t(i)];
        SceneObject& object = *card.Owner();
        const bool isCurrent = i == currentCardIdx_;
        // Cards up to the current one go to the end in turn, later ones to the start. Of 5 cards
        // with index 2 current the order becomes 4, 3, 0, 1, 2, and the current one lies on top.
        i > currentCardIdx_ ? object.SetFirstSibling() : object.SetLastSibling();
        object.SetPosition({object.Position().x, isCurrent ? 235.0f : 215.0f, 0});
        object.SetScale(isCurrent ? Vector3(1.05f, 1.05f, 1) : Vector3(1, 1, 1));

        const Card& hero = card.GetCardInformation();
        const bool isDead = hero->IsDeathHero();
        card.SelectCardImage(isDead || UnitBaseManager::Instance().FindZOrnaHeroData(hero), isDead);
    }
}

// ---- the heroes and the lane ----

void Tab_SpecialPanel::UpdateSpecialCardSlot()
{
    for (const Ref<SpecialMergeCardItem>& card : mergeCardList_) card->UpdateStateCard();
}

void Tab_SpecialPanel::HeroCycleTimeReset()
{
    for (const Ref<SpecialMergeCardItem>& card : mergeCardList_)
        if (card->IsRecycling()) card->CycleTimeReset();
}

void Tab_SpecialPanel::SetSpecialCardRecycle(const Card& hero, bool isResting)
{
    if (SpecialMergeCardItem* card = CardOf(hero)) isResting ? card->RecycleCard() : card->SelectCardImage(false, false);
}

bool Tab_SpecialPanel::ChangeSpecialCard(int place, const Card& hero)
{
    // A panel that fills a deck leaves the lane alone: it reports success and touches nothing.
    if (isDeckPanel_) return true;
    SpecialMergeCardItem* entering = CardOf(hero);
    // A hero without a card here never reaches the lane. A null result counts as failure, and then
    // the marks stay as they were.
    const Card leaving = entering ? NewSpecialPannel::ReplaceInLane(place, hero) : nullptr;
    if (!leaving) return false;
    SetSpecialCardRecycle(leaving, true);
    entering->SelectCardImage(true, false);
    TabManager::Instance().ClickMergePanel();
    return true;
}
