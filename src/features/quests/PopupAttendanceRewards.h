// The calendar of the reward for coming every day: seven days, of which today's can be claimed.
#pragma once

#include "ui/PopupBehaviour.h"
#include "ui/widgets/ShownFor.h"

class Image;
class Text;
class TextTable;
class TipTouchMessage;
struct AttendanceReward;

class PopupAttendanceRewards : public PopupBehaviour
{
public:
    Ref<TextTable> confirmText_, attenDayText_;
    // One for each day.
    std::vector<Ref<Image>> attendanceImg_;
    std::vector<Ref<Text>> attendanceCnt_;
    std::vector<Ref<SceneObject>> attendanceCheck_, attendanceEffect_; // received; today's
    std::vector<Ref<TextTable>> dayText_;
    std::vector<Ref<TipTouchMessage>> tipAttendReward_;

    void Reset() override;
    void SetData(bool clickOpen) { isClickOpen = clickOpen; }
    void OnClickClaim();
    bool CloseHookTouch() override { return false; }
    void HideEnd() override;
    void OnFixedStep() override;

    FIELDS_OF(PopupBehaviour, confirmText_, attenDayText_, attendanceImg_, attendanceCnt_, attendanceCheck_, attendanceEffect_,
        dayText_, tipAttendReward_)
    CALLS_OF(PopupBehaviour, OnClickClaim)

private:
    void ShowReward(size_t day, const AttendanceReward& reward);
    void ShowReceived(size_t day, bool isReceived);
    void ShowCaptions(int days);

    ShownFor dayFor_;         // and whether its reward is taken
    bool isGet_ = false;      // today's reward is taken, or asked for
    bool isClickOpen = false; // the player has opened it himself
};
