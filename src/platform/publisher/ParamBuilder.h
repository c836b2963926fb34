// Puts together the parameters of a request to the publisher's servers:
//
//     ParamBuilder(accessToken).Nickname("Maren").Allow(true).Build()
//
// Device and locale are always told; all else only when it was set, and not to an empty text.
#pragma once

#include "platform/publisher/QXParams.h"

namespace VelmorPlus
{
// Collects values through chained setters and builds a JSON object from them. Each setter goes
// through Set, which stores the value and returns the same builder, so calls can come in any order
// and a later one replaces an earlier one. The values land in params_, except for the app id,
// which has a field of its own. Build reads both and changes neither, so a builder can be altered
// and built again. Which parameters belong together isn't checked here; that is up to the caller.
class ParamBuilder
{
public:
    // Also sets IPHONE and KR, which stay unless DeviceCd or Locale is called afterwards.
    explicit ParamBuilder(const std::string& accessToken);
    // Goes through the other constructor with an empty token, so device and locale are set here
    // too, and AccessToken can still add a token.
    ParamBuilder(const std::string& appId, const std::string& appKey, const std::string& appSecret);

    ParamBuilder& AppId(const std::string& text) { return Set(appId_, text); }
    ParamBuilder& AppKey(const std::string& text) { return Set(params_.appKey, text); }
    ParamBuilder& AppSecret(const std::string& text) { return Set(params_.appSecret, text); }
    ParamBuilder& AppVersion(const std::string& text) { return Set(params_.appVersion, text); }
    ParamBuilder& Udid(const std::string& text) { return Set(params_.udid, text); }
    // An empty text takes back a token that was given earlier.
    ParamBuilder& AccessToken(const std::string& text) { return Set(params_.accessToken, text); }
    ParamBuilder& Email(const std::string& text) { return Set(params_.email, text); }
    ParamBuilder& Password(const std::string& text) { return Set(params_.password, text); }
    ParamBuilder& OsVersion(const std::string& text) { return Set(params_.osVersion, text); }
    // Method and enum share a name; the Constants:: in front tells them apart.
    ParamBuilder& DeviceCd(Constants::DeviceCd value) { return Set(params_.deviceCd, value); }
    ParamBuilder& Locale(Constants::Locale value) { return Set(params_.locale, value); }
    ParamBuilder& ExtraInfo(const std::string& text) { return Set(params_.extraInfo, text); }
    ParamBuilder& DeviceToken(const std::string& text) { return Set(params_.deviceToken, text); }
    ParamBuilder& InappId(const std::string& text) { return Set(params_.inappId, text); }
    // False is a value too: CheckFirst(false) is told, while without the call the key is missing.
    ParamBuilder& CheckFirst(bool isOn) { return Set(params_.checkFirst, isOn); }
    ParamBuilder& Receipt(const std::string& text) { return Set(params_.receipt, text); }
    ParamBuilder& ProductId(const std::string& text) { return Set(params_.productId, text); }
    ParamBuilder& PayId(const std::string& text) { return Set(params_.payId, text); }
    ParamBuilder& ExternAccessToken(const std::string& text) { return Set(params_.externAccessToken, text); }
    ParamBuilder& MemberId(const std::string& text) { return Set(params_.memberId, text); }
    // This and Member_Ids fill two different fields; setting one leaves the other as it was.
    ParamBuilder& MemberIds(const std::string& text) { return Set(params_.memberIds, text); }
    ParamBuilder& Member_Ids(const std::string& text) { return Set(params_.member_ids, text); }
    // Pass a real bool, here and to the other switches: Allow("false") would compile and set true,
    // since a pointer to text turns into a bool.
    ParamBuilder& Allow(bool isOn) { return Set(params_.allow, isOn); }
    ParamBuilder& Message(const std::string& text) { return Set(params_.message, text); }
    ParamBuilder& Nickname(const std::string& text) { return Set(params_.nickname, text); }
    ParamBuilder& ProfileImgUrl(const std::string& text) { return Set(params_.profileImgUrl, text); }
    ParamBuilder& PhoneNumber(const std::string& text) { return Set(params_.phoneNumber, text); }
    ParamBuilder& Code(const std::string& text) { return Set(params_.code, text); }
    ParamBuilder& Use(bool isOn) { return Set(params_.use, isOn); }
    // Independent of QXFriendOnly: turning one on doesn't turn the other off.
    ParamBuilder& AppFriendOnly(bool isOn) { return Set(params_.appFriendOnly, isOn); }
    ParamBuilder& QXFriendOnly(bool isOn) { return Set(params_.qxFriendOnly, isOn); }
    // 64 bits wide, unlike Start and Size: 3000000000 fits here, but not in an int32_t, which ends
    // at 2147483647.
    ParamBuilder& Score(int64_t value) { return Set(params_.score, value); }
    ParamBuilder& ItemTitle(const std::string& text) { return Set(params_.itemTitle, text); }
    ParamBuilder& Start(int32_t value) { return Set(params_.start, value); }
    ParamBuilder& Size(int32_t value) { return Set(params_.size, value); }
    ParamBuilder& NewFriend(bool isOn) { return Set(params_.newFriend, isOn); }
    // Sets the provider alone; its client id, user and tokens each need their own call.
    ParamBuilder& Provider(Constants::ServiceProvider value) { return Set(params_.provider, value); }
    ParamBuilder& ProviderClientId(const std::string& text) { return Set(params_.providerClientId, text); }
    ParamBuilder& ProviderUserSrl(const std::string& text) { return Set(params_.providerUserSrl, text); }
    ParamBuilder& ProviderAccessToken(const std::string& text) { return Set(params_.providerAccessToken, text); }
    ParamBuilder& ProviderRefershToken(const std::string& text) { return Set(params_.providerRefreshToken, text); }
    ParamBuilder& Ci(const std::string& text) { return Set(params_.ci, text); }
    ParamBuilder& CiIssueDate(const std::string& text) { return Set(params_.ciIssueDate, text); }
    ParamBuilder& Ad(bool isOn) { return Set(params_.ad, isOn); }
    ParamBuilder& AdNight(bool isOn) { return Set(params_.adNight, isOn); }
    ParamBuilder& MemberCi(const std::string& text) { return Set(params_.memberCi, text); }
    // A number, where MemberId takes a text.
    ParamBuilder& ChosenMemberId(int64_t value) { return Set(params_.chosenMemberId, value); }
    ParamBuilder& MobSvc(bool isOn) { return Set(params_.mobSvc, isOn); }
    ParamBuilder& Privacy(bool isOn) { return Set(params_.privacy, isOn); }
    // A text, though its neighbours are switches: Offline(true) doesn't compile.
    ParamBuilder& Offline(const std::string& text) { return Set(params_.offline, text); }
    ParamBuilder& IsForce(bool isOn) { return Set(params_.isForce, isOn); }
    ParamBuilder& Gender(const std::string& text) { return Set(params_.gender, text); }
    ParamBuilder& DistrictSrl(int64_t value) { return Set(params_.districtSrl, value); }
    ParamBuilder& CountrySrl(int64_t value) { return Set(params_.countrySrl, value); }
    ParamBuilder& Depth(int32_t value) { return Set(params_.depth, value); }

    Json Build() const; // always in the same order, whatever came first

private:
    // Two types, so that a value can go into a field of another type that accepts it. The returned
    // reference is good only while the builder lives: one taken from a temporary builder ends with
    // the full expression, so keep the result of Build instead.
    template<class Place, class Value> ParamBuilder& Set(Place& place, const Value& value)
    {
        place = value;
        return *this;
    }

    // Build adds it by itself when it isn't empty. As a text, "007" keeps its zeros.
    std::string appId_; // any text, where QXParams has a number
    QXParams params_;
};
}
