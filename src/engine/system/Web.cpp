/*
 * Sends web requests through one curl multi handle and hands the answers back when Web::Deliver is
 * called. Web::Send starts a Transfer and puts it into the shared list; curl moves bytes only
 * while curl_multi_perform runs, in Send and ReadResults. Its callbacks just collect bytes and
 * count silence. The caller's own functions run from Deliver, outside of curl's callbacks, and so
 * may send or abort requests themselves.
 */
#include "engine/system/Web.h"

#include "engine/Engine.h"

#include <curl/curl.h>

#include <algorithm>
#include <chrono>
#include <memory>
#include <vector>

namespace
{
// One request from sending to its last callback. Curl keeps the address of this object and of
// strings in its request, so it can't be copied and is held by shared_ptr, which leaves it in
// place when the list grows.
struct Transfer
{
    uint64_t number = 0;
    WebRequest request;
    std::function<void(const WebAnswer&)> done;
    CURL* handle = nullptr;
    curl_slist* headers = nullptr;
    std::string received; // and not yet handed on in parts
    size_t handedOn = 0;
    curl_off_t moved = 0; // bytes to and from the server
    float silence = 0;    // seconds
    std::chrono::steady_clock::time_point lookedAt = std::chrono::steady_clock::now();
    WebAnswer answer;
    // hasArrived: curl is through with it, well or badly. isOver: the caller is through with it,
    // by the final answer or by Abort, and Deliver will erase it.
    bool hasArrived = false, isOver = false;

    Transfer() = default;
    Transfer(const Transfer&) = delete;
    ~Transfer() { Stop(); }
    void Start();
    void Stop();
    bool IsFull() const { return request.onPart && received.size() >= request.partSize; } // until the next part is handed on
    bool HandOnPart();
};

CURLM* transport = nullptr;
std::vector<std::shared_ptr<Transfer>> transfers; // in the order of sending
uint64_t lastNumber = 0;
std::function<void()> toolListener;

std::shared_ptr<Transfer> Find(uint64_t number)
{
    const auto found = std::ranges::find_if(
        transfers, [number](const auto& transfer) { return transfer->number == number && !transfer->isOver; });
    return found == transfers.end() ? nullptr : *found;
}

size_t Receive(char* bytes, size_t size, size_t count, void* owner)
{
    constexpr size_t Most = 256 << 20; // an answer without end fails before the memory does
    Transfer& transfer = *static_cast<Transfer*>(owner);
    // Curl keeps the refused bytes and offers them again once HandOnPart lets the transfer go on.
    // So a request in parts holds little more than one part in memory.
    if (transfer.IsFull()) return CURL_WRITEFUNC_PAUSE;
    // Any count other than the one offered makes curl end the transfer with an error.
    return transfer.received.append(bytes, size * count).size() <= Most ? size * count : 0;
}

// Curl has a limit of its own, but that looks at the average of several seconds: a request that was just sent would hold it off.
int EndSilence(void* owner, curl_off_t, curl_off_t received, curl_off_t, curl_off_t sent)
{
    Transfer& transfer = *static_cast<Transfer*>(owner);
    long asked = 0, answered = 0; // the heads, which are not counted with the rest
    curl_easy_getinfo(transfer.handle, CURLINFO_REQUEST_SIZE, &asked);
    curl_easy_getinfo(transfer.handle, CURLINFO_HEADER_SIZE, &answered);
    const curl_off_t moved = received + sent + asked + answered;
    // The difference from the last look; a total that has fallen counts as movement, too.
    const auto bytes = float(std::abs(moved - std::exchange(transfer.moved, moved)));
    const auto now = std::chrono::steady_clock::now();
    const float passed = std::chrono::duration<float>(now - std::exchange(transfer.lookedAt, now)).count();
    const float listened = std::min(passed, 1.0f); // a game that was held up has not
    // Each byte makes up for a second, so that a trickle is given up, too.
    transfer.silence = transfer.IsFull() ? 0 : std::max(0.0f, transfer.silence + listened - bytes);
    // With 4 seconds of silence, one more second and no bytes make 5; with 3 bytes they make 2.
    // Anything but 0 returned here aborts the transfer, which ReadResults reports as a timeout.
    return transfer.silence > transfer.request.silentSeconds;
}

// The handle leaves the multi handle before it is cleaned up, and the header list goes last
// because the handle uses it. A second call finds no handle and does nothing, so Abort and the
// destructor may both come here.
void Transfer::Stop()
{
    if (!handle) return;
    curl_multi_remove_handle(transport, handle);
    curl_easy_cleanup(std::exchange(handle, nullptr));
    curl_slist_free_all(std::exchange(headers, nullptr));
}

void Transfer::Start()
{
    handle = curl_easy_init();
    const auto milliseconds = [](float seconds) { return long(seconds * 1000); };
    curl_easy_setopt(handle, CURLOPT_PRIVATE, this);
    curl_easy_setopt(handle, CURLOPT_URL, request.address.c_str());
    curl_easy_setopt(handle, CURLOPT_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(handle, CURLOPT_FOLLOWLOCATION, 1L);
    curl_easy_setopt(handle, CURLOPT_MAXREDIRS, 5L);
    curl_easy_setopt(handle, CURLOPT_PROXY, ""); // the machine's proxies don't know a server on this machine
    curl_easy_setopt(handle, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(handle, CURLOPT_CONNECTTIMEOUT_MS, milliseconds(request.connectSeconds));
    curl_easy_setopt(handle, CURLOPT_NOPROGRESS, 0L);
    curl_easy_setopt(handle, CURLOPT_XFERINFOFUNCTION, EndSilence);
    curl_easy_setopt(handle, CURLOPT_XFERINFODATA, this);
    curl_easy_setopt(handle, CURLOPT_WRITEFUNCTION, Receive);
    curl_easy_setopt(handle, CURLOPT_WRITEDATA, this);
    if (request.body)
    {
        headers = curl_slist_append(headers, ("Content-Type: " + request.contentType).c_str());
        headers = curl_slist_append(headers, "Expect:"); // else a long body waits for the server's leave
        if (!request.head.empty()) headers = curl_slist_append(headers, request.head.c_str());
        curl_easy_setopt(handle, CURLOPT_HTTPHEADER, headers);
        curl_easy_setopt(handle, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(request.body->size()));
        // Curl does not copy the body; it stays alive in request as long as the handle does. The
        // size is set apart, so zero bytes in the body do no harm.
        curl_easy_setopt(handle, CURLOPT_POSTFIELDS, request.body->data());
    }
    curl_multi_add_handle(transport, handle);
}

// True when all that has arrived is handed on.
bool Transfer::HandOnPart()
{
    const bool isFailed = hasArrived && !answer.error.empty();
    // A failed transfer hands on no more parts and lets Deliver report the error. One that ended
    // well without any bytes still gets one last, empty part.
    if (isFailed || (received.empty() && !hasArrived)) return isFailed;

    long status = 0;
    curl_off_t length = -1;
    curl_easy_getinfo(handle, CURLINFO_RESPONSE_CODE, &status);
    curl_easy_getinfo(handle, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &length);
    const bool wasFull = IsFull();
    // At most one part for each Deliver: 250 bytes left at a part size of 100 go out as 100, 100
    // and 50, and only the third is the last.
    const std::string bytes = received.substr(0, request.partSize);
    received.erase(0, bytes.size());
    handedOn += bytes.size();
    const bool isLast = hasArrived && received.empty();
    // Curl may call Receive from within this call, so the part has to be out of received before.
    if (wasFull && !hasArrived) curl_easy_pause(handle, CURLPAUSE_CONT);
    // 500 of 1000 bytes are 50 percent. The cap of 99.9 keeps 100 for the last part, except that
    // an unknown length gives 100 throughout.
    const float percent = isLast || length <= 0 ? 100 : std::min(99.9f, 100 * float(handedOn) / float(length));
    Engine::Guard(nullptr, [&] { request.onPart({int(status), bytes, percent}); });
    return isLast;
}

void ReadResults()
{
    int running = 0;
    curl_multi_perform(transport, &running);
    int left = 0;
    while (const CURLMsg* message = curl_multi_info_read(transport, &left))
    {
        if (message->msg != CURLMSG_DONE) continue;
        Transfer* transfer = nullptr;
        long status = 0;
        curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
        curl_easy_getinfo(message->easy_handle, CURLINFO_RESPONSE_CODE, &status);
        transfer->hasArrived = true;
        const CURLcode result = message->data.result;
        // An answer such as 404 is no error to curl: it comes with its status and an empty error
        // text.
        if (result == CURLE_OK) transfer->answer.status = int(status);
        else transfer->answer.error = curl_easy_strerror(result == CURLE_ABORTED_BY_CALLBACK ? CURLE_OPERATION_TIMEDOUT : result);
    }
}
}

WebCall Web::Send(WebRequest request, std::function<void(const WebAnswer&)> done)
{
    if (toolListener) toolListener();
    if (!transport)
    {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        transport = curl_multi_init();
    }
    const auto& transfer = transfers.emplace_back(std::make_shared<Transfer>());
    transfer->number = ++lastNumber;
    transfer->request = std::move(request);
    transfer->done = std::move(done);
    transfer->Start();
    int running = 0;
    curl_multi_perform(transport, &running); // on its way at once
    return WebCall(transfer->number);
}

void Web::Deliver()
{
    if (transfers.empty()) return;
    ReadResults();
    // The count is fixed beforehand, so requests sent by a callback wait for the next Deliver.
    // Finished ones are erased only after the loop, which keeps the indexes right.
    for (size_t i = 0, count = transfers.size(); i < count; i++)
    {
        const std::shared_ptr<Transfer> transfer = transfers[i]; // the call may abort it
        if (transfer->isOver) continue;
        if (transfer->request.onPart && !transfer->HandOnPart()) continue;
        // Asked again, because the part's callback may have aborted the transfer.
        if (transfer->isOver || !transfer->hasArrived) continue;
        // Set before the callback, so that an Abort from within it finds nothing to stop.
        transfer->isOver = true;
        if (!transfer->request.onPart) transfer->answer.text = std::move(transfer->received);
        if (transfer->done) Engine::Guard(nullptr, [&] { transfer->done(transfer->answer); });
    }
    std::erase_if(transfers, [](const auto& transfer) { return transfer->isOver; });
}

void Web::WaitForAll()
{
    // A full transfer is not waited for: it is paused until Deliver takes a part, and the loop
    // would not end.
    const auto isWaiting = [](const auto& transfer) { return !transfer->hasArrived && !transfer->isOver && !transfer->IsFull(); };
    if (transport) ReadResults(); // a transfer may have ended while it was sent, and would wake nobody
    while (std::ranges::any_of(transfers, isWaiting))
    {
        // Wakes after 100 milliseconds at the latest, so that curl goes on counting silence when
        // nothing arrives.
        curl_multi_poll(transport, nullptr, 0, 100, nullptr);
        ReadResults();
    }
}

void Web::SetListener(std::function<void()> listener) { toolListener = std::move(listener); }

void Web::Close()
{
    // The transfers go first, as each takes its handle out of the transport, which must still
    // exist then. Their callbacks are not called.
    transfers.clear();
    if (transport) curl_multi_cleanup(std::exchange(transport, nullptr));
}

void WebCall::Abort() const
{
    const auto transfer = Find(number_);
    if (!transfer) return;
    if (toolListener) toolListener();
    // The entry stays in the list until the next Deliver, as Abort may be called while Deliver
    // goes through it. The final callback is not called any more.
    transfer->isOver = true;
    transfer->Stop();
}

std::string WebAnswer::StatusName() const
{
    struct Name
    {
        int status;
        const char* text;
    };
    static constexpr Name names[] = {{200, "OK"}, {201, "Created"}, {202, "Accepted"}, {204, "NoContent"},
        {206, "PartialContent"}, {301, "MovedPermanently"}, {302, "Found"}, {304, "NotModified"}, {400, "BadRequest"},
        {401, "Unauthorized"}, {403, "Forbidden"}, {404, "NotFound"}, {405, "MethodNotAllowed"}, {406, "NotAcceptable"},
        {408, "RequestTimeout"}, {409, "Conflict"}, {410, "Gone"}, {411, "LengthRequired"}, {413, "RequestEntityTooLarge"},
        {414, "RequestUriTooLong"}, {415, "UnsupportedMediaType"}, {429, "TooManyRequests"}, {500, "InternalServerError"},
        {501, "NotImplemented"}, {502, "BadGateway"}, {503, "ServiceUnavailable"}, {504, "GatewayTimeout"}};
    for (const Name& name : names)
        if (name.status == status) return name.text;
    // A status that is not in the table is given as its number: 418 becomes "418".
    return std::to_string(status);
}
