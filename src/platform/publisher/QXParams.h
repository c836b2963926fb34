// The parameters of a request to the publisher's servers. What is not set, and an empty text, is left out of the request.
#pragma once

#include "base/Json.h"
#include "platform/publisher/Constants.h"

#include <cstdint>
#include <optional>
#include <string>

namespace VelmorPlus
{
struct QXParams
{
    std::optional<int32_t> appId, start, size, depth;
    std::string appKey, appSecret, appVersion, udid, accessToken, checkToken, email, username, password, osVersion, extraInfo,
        deviceToken, inappId, receipt, productId, payId, externUserSrl, externNickname, externProfileImgUrl, externAccessToken,
        externAccessTokenSecret, memberId, memberIds, member_ids, message, nickname, profileImgUrl, phoneNumber, code, itemTitle,
        providerClientId, providerUserSrl, providerAccessToken, providerRefreshToken, ci, ciIssueDate, memberCi, offline, gender,
        token, packageList, imei, option1, option2, option3, option4, option5, captcha, feeling, accountSrl, version, storeId,
        tid, userPayload, signedData, data, gameAuth, referrer, deviceId, rewardId, snsUserSrl;
    std::optional<Constants::DeviceCd> deviceCd;
    std::optional<Constants::LocalCd> localCd;
    std::optional<Constants::SnsCd> snsCd;
    std::optional<Constants::Locale> locale;
    std::optional<bool> checkFirst, allow, use, appFriendOnly, qxFriendOnly, newFriend, ad, adNight, mobSvc, privacy, isForce,
        agreeMarketing, agreeMobileService, agreeVelmor, agreePrivary, merge, adTermsAgree, adNightAgree, isReview, rewardOnly,
        block, useYn, deleteQx, deleteContact;
    std::optional<int64_t> score, chosenMemberId, districtSrl, countrySrl;
    std::optional<Constants::ServiceProvider> provider;
    std::optional<Constants::PlatformCd> platformCd;

    Json ToDictionary() const; // texts by their names, always in the same order; never `itemTitle`
};
}
