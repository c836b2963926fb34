// One letter, opened: its words as they were written, what it brings, and the button that takes that.
#pragma once

#include "features/rewards/PopupRewardItem.h"

class Scroll;
class TextTable;
struct Post;

class PopupMailDetailPannel : public Component
{
public:
    std::string resourceRewardItem_; // path of a cell
    Ref<Text> mailTitle_, mailContents_;
    Ref<Scroll> paper_;           // of the words
    Ref<SceneObject> mailReward_; // holds the cells
    Ref<TextTable> mailBtnText_;

    bool UpdateMailDetail(std::shared_ptr<Post> post);
    void ShowButton();
    void OnClickReceive();
    void MailDetailClose() { Owner()->SetActive(false); }

    FIELDS(resourceRewardItem_, mailTitle_, mailContents_, paper_, mailReward_, mailBtnText_)
    CALLS(OnClickReceive, MailDetailClose)

private:
    void TellExpired();
    void ShowRewards();
    PopupRewardItem& Cell(size_t place);

    std::shared_ptr<Post> mailData_;
    std::vector<Ref<PopupRewardItem>> rewardItemList_; // the ones that are left over are hidden
};
