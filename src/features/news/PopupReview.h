// Asks whether the game is liked: after a yes it asks for a review in the store, after a no for a letter to us.
#pragma once

#include "ui/PopupBehaviour.h"

class Toggle;

class PopupReview : public PopupBehaviour
{
public:
    enum class ReviewStatue
    {
        None = -1,
        Review_1,
        Review_2,
        Review_3
    };

    std::vector<Ref<SceneObject>> TextInfos_;                        // the three questions
    std::vector<Ref<SceneObject>> TextConfirmBtns_, TextCancelBtns_; // what the answers say: to the first one, to the others
    std::vector<Ref<Toggle>> mTog_;                                  // the answers; one is named "Yes"

    void Set(ReviewStatue statue, bool isOK);

    void Reset() override;
    FIELDS_OF(PopupBehaviour, TextInfos_, TextConfirmBtns_, TextCancelBtns_, mTog_)

protected:
    void OnFirstUse() override;

private:
    void Ask(int question);
    ReviewStatue reviewStatue = ReviewStatue::Review_1;
};
