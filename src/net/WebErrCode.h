// What a caller is told when an exchange with a server has failed before the game's own rules were asked, or when more than
// the reply has changed.
#pragma once

namespace WebErrCode
{
constexpr char ERR_SUCCESS[] = "websuccess";
constexpr char ERR_ERROR[] = "weberror";                             // the server could not handle the request
constexpr char ERR_FAIL[] = "webfail";                               // a table did not arrive
constexpr char ERR_NOT_WEBCALL[] = "webnot_webcall";                 // the answer belongs to another request
constexpr char ERR_PARSE[] = "webparse";                             // the answer can't be read
constexpr char ERR_DISCONNECT[] = "webdisconnect";                   // there is no network
constexpr char ERR_INTERNALSERVERERROR[] = "webinternalservererror"; // no answer came
constexpr char ERR_VERSION[] = "webversion";                         // the app is too old
constexpr char ERR_INSPECT[] = "webinspect";                         // the game is closed for maintenance
constexpr char ERR_RESET[] = "webreset";                             // the list behind it is there anew, or about to be
constexpr char ERR_RETRY[] = "webretry";                             // for logs: the request is tried again
constexpr char ERR_CANCELRETRY[] = "webcancelretry";                 // for logs: it has given way to another
constexpr int ERR_NONE = -1;

constexpr char APP_ANDORID[] = "aos"; // the phone, as the game server names it
constexpr char APP_IOS[] = "ios", APP_DEFAULT[] = "aos";
}
