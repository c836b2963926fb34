/*
 * Fills in the defaults of a request and turns what was set into JSON.
 */
#include "platform/publisher/ParamBuilder.h"

#include "platform/publisher/Constants.Words.h"

#include <nlohmann/json.hpp>

namespace VelmorPlus
{
ParamBuilder::ParamBuilder(const std::string& accessToken)
{
    AccessToken(accessToken).DeviceCd(Constants::DeviceCd::IPHONE).Locale(Constants::Locale::KR);
}

// The empty token that this passes on isn't told.
ParamBuilder::ParamBuilder(const std::string& appId, const std::string& appKey, const std::string& appSecret) : ParamBuilder("")
{
    AppId(appId).AppKey(appKey).AppSecret(appSecret);
}

Json ParamBuilder::Build() const
{
    Json all = Json::object();
    if (!appId_.empty()) all[Constants::Params::APP_ID] = appId_;
    // `update` overwrites equal keys, so a value from params_ would win over appId_.
    all.update(params_.ToDictionary());
    return all;
}
}
