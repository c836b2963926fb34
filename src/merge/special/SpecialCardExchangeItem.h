// The small picture of a hero: in the exchange, on dispatches, as the reward of a hot deal, in a ranker's deck and among the
// profile pictures. Each of those has its own Init. Template: Prefabs/2_UI/SpecialCardExchangeListItem_.
#pragma once

#include "engine/sprites/Sprite.h"
#include "ui/RectTransformBehaviour.h"

#include <functional>
#include <memory>
#include <vector>

class Button;
class CardCreateInformation;
class Image;
class Text;
class TipTouchMessage;
struct CardInformation;
struct ProfileImage;

class SpecialCardExchangeItem : public RectTransformBehaviour
{
public:
    using Card = std::shared_ptr<CardCreateInformation>;
    using Outcome = std::function<void(bool isDone)>;
    using Handler = std::function<void(const Card& hero, const Outcome& outcome)>; // the owner's; it tells how it went

    std::vector<Sprite> tribeIcon_;       // by tribe - 1
    std::vector<int32_t> tribeTip_;       // their text ids
    std::vector<Sprite> heroBackPannel_;  // by grade - 1, then the grey one of a hero who cannot be chosen
    std::vector<Sprite> heroColorPannel_; // by grade - 1
    Ref<Image> heroPanel_, heroColor_, charTribeIcon_, disableImage_, heroSpriteImg_;
    Ref<TipTouchMessage> heroTouchMsg_, tipTouchMessage_; // on the portrait, and on the whole tile
    Ref<SceneObject> heroInsertCheck_, lockedObject_, UnableObject_;
    Ref<Button> heroInsertBtn_, heroRemoveBtn_, heroSelectBtn_;
    Ref<Text> heroCount_;

    // ---- its looks. `isPopupChange`: framed by the grade he was born with, and with a count ----

    // To be chosen and taken back: for the exchange by his spare copies, else for a dispatch.
    void InitSpecialCardExchange(const Card& hero, Handler choose, Handler takeBack, bool isPopupChange);
    // A place of a dispatch: its hero, or without one the tribe and grade that it asks for, both counted from 0.
    void InitCardExplotionImageSet(const std::shared_ptr<CardInformation>& hero, int tribe, int grade);
    void InitHotDealImageSet(const Card& hero, int64_t amount, bool isPopupChange);
    void InitRankingImageSet(const Card& hero, bool isPopupChange); // none hides it
    void InitProfileImage(const ProfileImage& picture, std::function<void(int index)> chosen);

    const Card& GetCardInformation() const { return cardInformation_; }
    bool IsEnableProfile() const { return enableProfile; } // the player has earned this picture

    void UpdateUseCardItem(bool canBeChosen);
    void InitGradeMark(bool isInColour);
    void HeroCheckItem(bool isChosen); // with the button that takes him back
    void ProfileCheckItem(bool isChosen) { heroInsertCheck_->SetActive(isChosen); }

    // ---- for the template ----

    void OnClickInsert();
    void OnClickRemove();
    void OnClickSelect();

    FIELDS_OF(RectTransformBehaviour, tribeIcon_, tribeTip_, heroBackPannel_, heroColorPannel_, heroPanel_, heroColor_,
        charTribeIcon_, disableImage_, heroSpriteImg_, heroTouchMsg_, tipTouchMessage_, heroInsertCheck_, lockedObject_,
        UnableObject_, heroInsertBtn_, heroRemoveBtn_, heroSelectBtn_, heroCount_)
    CALLS_OF(RectTransformBehaviour, OnClickInsert, OnClickRemove, OnClickSelect)

private:
    void Clear();
    void ShowHero(const CardInformation& hero, int grade);
    void ShowCount(int64_t count, bool isShown);
    void ShowSpareCopies(int count);

    Card cardInformation_;
    Handler eventAction_, removeAction_;
    std::function<void()> selectAction_;
    int heroCheckCounting_ = 0; // spare copies that are not chosen yet
    bool isExchange_ = false, enableProfile = false;
};
