// How far away the game server is, and texts from any server.
#include "net/WebPacket.h"
#include "engine/system/Network.h"
#include "foundation/GUtil.h"

namespace
{
// Measures the delay to the game server and fetches text from any address. CheckPing looks the
// host's addresses up until some are found, then StartPing pings one of them and reports the delay
// through Send_check_latency; an answer moves the turn to the next address. DownLoad shares none
// of that state.
struct Host
{
    std::string name;
    int port = 80;
};

Host HostOf(std::string_view address) // http://host:port/path
{
    if (const size_t scheme = address.find("://"); scheme != std::string_view::npos) address.remove_prefix(scheme + 3);
    // The path goes before the colon is looked for, so host:8080/a:b gives host and 8080.
    address = address.substr(0, address.find('/'));
    const size_t colon = address.rfind(':');
    if (colon == std::string_view::npos) return {std::string(address)};
    return {std::string(address.substr(0, colon)), GUtil::StringToInt(address.substr(colon + 1))};
}
}

// Pings one address of the host. It has until the next check to answer.
void WebPacket::CheckPing()
{
    mHostCoroutine.Stop();
    if (!mHostEntry.empty())
    {
        mHostCoroutine = Start(StartPing(mHostEntry[mCurHostEntry % mHostEntry.size()]));
        return;
    }
    Network::FindAddresses(HostOf(WEB_URI).name, [](const std::vector<std::string>& addresses) {
        if (addresses.empty() || !_isCreated()) return;
        Instance().mHostEntry = addresses;
        Instance().CheckPing();
    });
}

Routine WebPacket::StartPing(std::string address)
{
    Ping ping(address, HostOf(WEB_URI).port);
    while (!ping.IsDone()) co_await Seconds(0.05);
    // Without an answer nothing is reported, and the turn stays with this address.
    if (ping.Milliseconds() < 0) co_return;
    mCurHostEntry++;
    Send_check_latency(address, ping.Milliseconds());
}

void WebPacket::DownLoad(const std::string& url, CallBack response, CallBack error)
{
    Web::Send({.address = url}, [=](const WebAnswer& answer) {
        if (const CallBack& told = answer.IsSuccess() ? response : error)
            told(answer.IsSuccess() ? answer.text : answer.StatusName());
    });
}
