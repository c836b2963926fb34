// The helper's own requests to the web, and the letter to the studio's support.
#include "platform/studio/KRV_Helper.h"

#include "base/Log.h"
#include "base/storage/Settings.h"
#include "engine/system/Platform.h"
#include "platform/publisher/QXUtils.h"
#include "platform/studio/Fetch.h"

#include <nlohmann/json.hpp>

#include <cctype>
#include <sys/utsname.h>

namespace
{
WebRequest FormRequest(const std::string& address, const KRV_Helper::FormFields& fields)
{
    const bool hasScheme = address.starts_with("http://") || address.starts_with("https://");
    WebRequest request{.address = hasScheme ? address : "http://" + address};
    if (fields.empty()) return request;
    std::string form;
    for (const auto& [name, value] : fields)
        form += (form.empty() ? "" : "&") + KRV_Helper::EscapeURL(name) + "=" + KRV_Helper::EscapeURL(value);
    request.body = form;
    request.contentType = "application/x-www-form-urlencoded";
    return request;
}
}

void KRV_Helper::NetRequestUrl(const std::string& _url, FormFields _sendData, NetCallBack _callBack)
{
    if (_url.empty()) return;
    NetRequestUrlList.push_back({_url, std::move(_sendData), std::move(_callBack)});
    if (NetRequestUrlList.size() == 1) NetRequestRetry(true);
}

void KRV_Helper::NetRequestRetry(bool _allow)
{
    mNetRoutine.Stop();
    if (_allow) mNetRoutine = Start(NetRequestUrlAccess());
    else NetRequestUrlList.clear();
}

// The call-backs come last: they may ask for the next request, or for this one again.
Routine KRV_Helper::NetRequestUrlAccess()
{
    if (NetRequestUrlList.empty()) co_return;
    const NetRequestUrlData request = NetRequestUrlList.front();
    const Fetch fetch(FormRequest(request.tag, request.sendData));
    while (!fetch.IsDone()) co_await NextFrame();

    mNetRoutine = {};
    const std::string error = fetch.Error();
    if (!error.empty())
    {
        LogWarning("NetRequestUrl Err {0} : {1}", request.tag, error);
        if (request.callBack) request.callBack(false, error);
        co_return;
    }
    LogInfo("NetUrl Get Json Data \n{0}", VelmorPlus::QXUtils::WithoutSecrets(fetch.Bytes()));
    NetRequestUrlList.erase(NetRequestUrlList.begin());
    NetRequestRetry(true);
    if (request.callBack) request.callBack(true, ReadJson(fetch.Bytes()));
}

std::string KRV_Helper::EscapeURL(std::string_view _url)
{
    constexpr char digits[] = "0123456789ABCDEF";
    std::string escaped;
    for (const unsigned char letter : _url)
    {
        if (std::isalnum(letter) || letter == '-' || letter == '_' || letter == '.') escaped += char(letter);
        else escaped += {'%', digits[letter >> 4], digits[letter & 15]};
    }
    return escaped;
}

void KRV_Helper::KRV_MailCS(const std::string& _gameTitle, const std::string& _uid, const std::string& _appVer)
{
    constexpr char form[] = "※ If you edit the title and Device Info, the feedback on inquiries can be delayed.\n\n"
                            "You must fill out the blank.\nA.E - mail: \nB. What can I do for you?: \n\n"
                            "(If the inquiry is related to a payment item, please fill out the information below.)\n"
                            "C.Purchased Product: \nD.Purchased Date: \nE.Payment E-mail: \n\n"
                            "*Device Info.\n-model: {0}\n-os: {1}\n-vn: {2}\n-UserID: {3}\n-QX_GID: {4}\n";
    utsname system{};
    uname(&system);
    const std::string subject = Format("[{0}] {1}", _gameTitle, _uid);
    const std::string body =
        Format(form, std::string(system.machine), std::string(system.sysname) + " " + system.release, _appVer, _uid, QX_GuestID);
    Platform::OpenAddress(
        "mailto:" + Settings::Get("support_mail") + "?subject=" + EscapeURL(subject) + "&body=" + EscapeURL(body));
}
