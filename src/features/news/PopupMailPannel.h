// The list of the mailbox, with the buttons that take and delete all letters at once.
#pragma once

#include "features/quests/QuestRewardItem.h"

class Button;
class TextTable;
struct Post;

using MailEvent = std::function<void(const std::shared_ptr<Post>& post)>; // opens a letter

class PopupMailItem : public Component // a row
{
public:
    std::vector<Sprite> mailGround_; // waiting, and received or expired
    Ref<Text> mailTitle_;
    Ref<TextTable> remainTime_;
    Ref<SceneObject> comfirmBtn_, rereadBtn_; // both open it: before it is received, and after
    Ref<SceneObject> mailReward_;             // holds the first of what it brings

    void InitMailItem(std::shared_ptr<Post> post, MailEvent event);
    void OnClickMailDetailOpen() { mailOpenEvent_(mailData_); }

    FIELDS(mailGround_, mailTitle_, remainTime_, comfirmBtn_, rereadBtn_, mailReward_)
    CALLS(OnClickMailDetailOpen)

private:
    void ShowRemainTime();
    void ShowFirstReward();

    std::shared_ptr<Post> mailData_;
    MailEvent mailOpenEvent_;
    std::vector<Ref<QuestRewardItem>> rewardCell_;
};

class PopupMailPannel : public Component
{
public:
    std::string mailItemResources_; // path of a row
    Ref<SceneObject> mailContents_, noMailNotice;
    Ref<Button> entireReceiveBtn_, entireDeleteBtn_;

    void InitMailPanel(MailEvent event);
    void OnClickReceiveAll();
    void OnClickDeleteAll();

    void OnFrame() override { AddRows(); }
    FIELDS(mailItemResources_, mailContents_, noMailNotice, entireReceiveBtn_, entireDeleteBtn_)
    CALLS(OnClickReceiveAll, OnClickDeleteAll)

private:
    void FitWindow();
    void AddRows();

    MailEvent mailEvent_;
    std::vector<Ref<PopupMailItem>> mailItemList_; // the ones that are left over are hidden
};
