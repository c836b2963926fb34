// Short messages that need no answer.
#pragma once

#include "base/Text.h"
#include "ui/PopupBehaviour.h"

#include <array>

class Text;
class TextTable;

// As large as its text, at a place of the screen or beside a control.
class PopupMessageTouch : public PopupBehaviour
{
public:
    Ref<SceneObject> tail_; // drawn pointing up

    // An id of the text table, or a text that is shown as it is; `args` are for its places, `addMessage` follows it.
    void SetMessage(const FormatArg& message, std::vector<FormatArg> args = {}) { AddSetMessage(message, "", std::move(args)); }
    void AddSetMessage(const FormatArg& message, const std::string& addMessage, std::vector<FormatArg> args = {});
    void PointAt(ObjectOf target); // turns the tail towards it; without one when the toast covers the target
    std::string Message() const;
    // Longer than that it stays only to be read: it goes when another toast comes, or when the screen behind it changes.
    void MayGoAfter(float seconds);
    void Update() override;
    FIELDS_OF(PopupBehaviour, tail_)

protected:
    void OnFirstUse() override;

private:
    Ref<TextTable> mTextTable_Message;
    using Background = std::array<const void*, 3>; // to be compared, never used
    static Background Behind();

    float least_ = 0, shownFor_ = 0; // seconds
    Background behind_ = {};
    int number_ = 0;
    inline static int latest_ = 0;
};

// One line that rises into view and away.
class PopupMessageUp : public PopupBehaviour
{
public:
    Ref<Text> mTxt_Message;            // without one it takes "img_bg/txt_message"
    Ref<TextTable> mTextTable_Message; // for texts by id

    void SetMessage(const std::string& sMessage);
    void SetMessage(int messageid);
    FIELDS_OF(PopupBehaviour, mTxt_Message, mTextTable_Message)

protected:
    void OnFirstUse() override;
};
