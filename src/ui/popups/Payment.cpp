/*
 * Lets a player pay in diamonds or by watching an advert, and passes the outcome to `decided`.
 */
#include "ui/popups/Payment.h"

#include "base/Device.h"
#include "platform/studio/KRV_Helper.h"
#include "ui/popups/PopupManager.h"

void Payment::AskForDiamonds(int64_t price, const Sprite& picture, std::function<void(bool)> decided)
{
    constexpr int TextPay = 700121;
    // The price travels as the dialog's value; only the overload with a picture takes seven
    // arguments.
    PopupManager::Instance().ShowPopupNotify(PopupNotify::diapay, price, TextPay, {}, "", std::move(decided), picture);
}

void Payment::ShowAdvert(std::function<void(bool)> decided)
{
    if (Device::Current().phone != Device::Phone::None) KRV_Helper::Instance().ShowRewardedAds(std::move(decided));
    else decided(false); // elsewhere there are none
}
