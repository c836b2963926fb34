#include "platform/publisher/QXParams.h"

#include "platform/publisher/Constants.Words.h"

#include <nlohmann/json.hpp>

namespace VelmorPlus
{
namespace Key = Constants::Params;

namespace
{
// The publisher's servers want their switches in three forms.
struct SwitchWords
{
    const char *on, *off;
};
constexpr SwitchWords YesNo{"Y", "N"}, TrueFalse{"True", "False"}, OneZero{"1", "0"};

void Put(Json& all, const char* key, const std::string& text)
{
    if (!text.empty()) all[key] = text;
}

void Put(Json& all, const char* key, std::optional<bool> isOn, SwitchWords words)
{
    if (isOn) Put(all, key, *isOn ? words.on : words.off);
}

template<class T> void Put(Json& all, const char* key, const std::optional<T>& value)
{
    if (!value) return;
    if constexpr (std::is_enum_v<T>) Put(all, key, std::string(NameOf(*value)));
    else Put(all, key, std::to_string(*value));
}
}

Json QXParams::ToDictionary() const
{
    Json all = Json::object();
    Put(all, Key::APP_ID, appId);
    Put(all, Key::APP_KEY, appKey);
    Put(all, Key::APP_SECRET, appSecret);
    Put(all, Key::APP_VERSION, appVersion);
    Put(all, Key::UDID, udid);
    Put(all, Key::ACCESS_TOKEN, accessToken);
    Put(all, Key::CHECK_TOKEN, checkToken);
    Put(all, Key::EMAIL, email);
    Put(all, Key::USERNAME, username);
    Put(all, Key::PASSWORD, password);
    Put(all, Key::OS_VERSION, osVersion);
    Put(all, Key::DEVICE_CD, deviceCd);
    Put(all, Key::LOCAL_CD, localCd);
    Put(all, Key::SNS_CD, snsCd);
    Put(all, Key::LOCALE, locale);
    Put(all, Key::EXTRA_INFO, extraInfo);
    Put(all, Key::DEVICE_TOKEN, deviceToken);
    Put(all, Key::INAPP_ID, inappId);
    Put(all, Key::CHECK_FIRST_YN, checkFirst, YesNo);
    Put(all, Key::RECEIPT, receipt);
    Put(all, Key::PRODUCT_ID, productId);
    Put(all, Key::PAY_ID, payId);
    Put(all, Key::EXTERN_USER_SRL, externUserSrl);
    Put(all, Key::EXTERN_NICKNAME, externNickname);
    Put(all, Key::EXTERN_PROFILE_IMG_URL, externProfileImgUrl);
    Put(all, Key::EXTERN_ACCESS_TOKEN, externAccessToken);
    Put(all, Key::EXTERN_ACCESS_TOKEN_SECRET, externAccessTokenSecret);
    Put(all, Key::MEMBER_ID, memberId);
    Put(all, Key::MEMBERIDS, memberIds);
    Put(all, Key::MEMBER_IDS, member_ids);
    Put(all, Key::ALLOW, allow, TrueFalse);
    Put(all, Key::MESSAGE, message);
    Put(all, Key::NICKNAME, nickname);
    Put(all, Key::PROFILE_IMG_URL, profileImgUrl);
    Put(all, Key::PHONE_NUMBER, phoneNumber);
    Put(all, Key::CODE, code);
    Put(all, Key::USE, use, TrueFalse);
    Put(all, Key::APP_FRIEND_ONLY, appFriendOnly, OneZero);
    Put(all, Key::QX_FRIEND_ONLY, qxFriendOnly, YesNo);
    Put(all, Key::SCORE, score);
    Put(all, Key::START, start);
    Put(all, Key::SIZE, size);
    Put(all, Key::NEW_FRIEND, newFriend, YesNo);
    Put(all, Key::PROVIDER, provider);
    Put(all, Key::PROVIDER_CLIENT_ID, providerClientId);
    Put(all, Key::PROVIDER_USER_SRL, providerUserSrl);
    Put(all, Key::PROVIDER_ACCESS_TOKEN, providerAccessToken);
    Put(all, Key::PROVIDER_REFRESH_TOKEN, providerRefreshToken);
    Put(all, Key::CI, ci);
    Put(all, Key::CI_ISSUE_DATE, ciIssueDate);
    Put(all, Key::AD_YN, ad, YesNo);
    Put(all, Key::AD_NIGHT_YN, adNight, YesNo);
    Put(all, Key::MEMBER_CI, memberCi);
    Put(all, Key::CHOSEN_MEMBER_ID, chosenMemberId);
    Put(all, Key::MOB_SVC_YN, mobSvc, YesNo);
    Put(all, Key::PRIVACY_YN, privacy, YesNo);
    Put(all, Key::OFFLINE, offline);
    Put(all, Key::IS_FORCE, isForce, YesNo);
    Put(all, Key::GENDER, gender);
    Put(all, Key::DISTRICT_SRL, districtSrl);
    Put(all, Key::COUNTRY_SRL, countrySrl);
    Put(all, Key::DEPTH, depth);
    Put(all, Key::AGREE_MARKETING_YN, agreeMarketing, YesNo);
    Put(all, Key::AGREE_MOBILE_SERVICE_YN, agreeMobileService, YesNo);
    Put(all, Key::AGREE_VELMOR_YN, agreeVelmor, YesNo);
    Put(all, Key::AGREE_PRIVACY_YN, agreePrivary, YesNo);
    Put(all, Key::TOKEN, token);
    Put(all, Key::PACKAGE_LIST, packageList);
    Put(all, Key::IMEI, imei);
    Put(all, Key::OPTION1, option1);
    Put(all, Key::OPTION2, option2);
    Put(all, Key::OPTION3, option3);
    Put(all, Key::OPTION4, option4);
    Put(all, Key::OPTION5, option5);
    Put(all, Key::CAPTCHA, captcha);
    Put(all, Key::FEELING, feeling);
    Put(all, Key::ACCOUNT_SRL, accountSrl);
    Put(all, Key::MERGE_YN, merge, YesNo);
    Put(all, Key::VERSION, version);
    Put(all, Key::PLATFORM_CD, platformCd);
    Put(all, Key::AD_TERMS_AGREE_YN, adTermsAgree, YesNo);
    Put(all, Key::AD_NIGHT_AGREE_YN, adNightAgree, YesNo);
    Put(all, Key::STOREID, storeId);
    Put(all, Key::TID, tid);
    Put(all, Key::USERPAYLOAD, userPayload);
    Put(all, Key::SIGNEDDATA, signedData);
    Put(all, Key::DATA, data);
    Put(all, Key::GAMEAUTH, gameAuth);
    Put(all, Key::REFERRER, referrer);
    Put(all, Key::DEVICE_ID, deviceId);
    Put(all, Key::IS_REVIEW, isReview, TrueFalse);
    Put(all, Key::REWARD_ONLY, rewardOnly, TrueFalse);
    Put(all, Key::REWARD_ID, rewardId);
    Put(all, Key::SNS_USER_SRL, snsUserSrl);
    Put(all, Key::BLOCK, block, TrueFalse);
    Put(all, Key::USE_YN, useYn, TrueFalse);
    Put(all, Key::DELETE_QX, deleteQx, TrueFalse);
    Put(all, Key::DELETE_CONTACT, deleteContact, TrueFalse);
    return all;
}
}
