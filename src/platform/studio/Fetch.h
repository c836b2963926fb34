// A web request that a routine of the studio's helper waits for, half a minute at most. It is given up with this object.
#pragma once

#include "engine/Engine.h"
#include "engine/system/Web.h"

class Fetch
{
public:
    static constexpr float netUrlTimeOut = 30; // seconds

    explicit Fetch(WebRequest request)
    {
        request.connectSeconds = request.silentSeconds = netUrlTimeOut;
        call_ = Web::Send(std::move(request), [this](const WebAnswer& answer) { answer_ = answer; });
    }
    Fetch(const Fetch&) = delete;
    ~Fetch() { call_.Abort(); }

    bool IsDone() const { return answer_ || Time::HasCome(end_); }
    const std::string& Bytes() const { return answer_->text; } // only without an error
    std::string Error() const                                  // "" when all has come
    {
        if (!answer_) return "NETWORK_TIMEOUT";
        return answer_->IsSuccess() || !answer_->error.empty() ? answer_->error : answer_->StatusName();
    }

private:
    WebCall call_;
    std::optional<WebAnswer> answer_;
    double end_ = Time::Now() + netUrlTimeOut;
};
