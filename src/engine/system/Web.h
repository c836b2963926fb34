// Requests to web servers. They run beside the frames, without threads; what comes back arrives as calls at the start of a
// later frame, never inside the call that sent the request.
//
//     Web::Send({.address = url, .body = json}, WhileAlive(this, [this](const WebAnswer& answer) { … }));
#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

struct WebPart // of a long answer
{
    int status;
    std::string_view bytes;
    float percent; // received so far; 100 with the last part, and always when the server does not tell the length
};

struct WebRequest
{
    std::string address{};
    std::optional<std::string> body{}; // makes it a POST; without one it is a GET
    std::string contentType = "application/json";
    std::string head{}; // of a POST: one more line, "Name: value"
    float connectSeconds = 10;
    float silentSeconds = 10;                     // without a byte to or from the server
    std::function<void(const WebPart&)> onPart{}; // at most one a frame; the answer's text then stays empty
    size_t partSize = 1'000'000;
};

struct WebAnswer
{
    int status = 0; // 0 when none came
    std::string text;
    std::string error; // of the connection; "" when the server has answered
    bool IsSuccess() const { return error.empty() && status >= 200 && status < 300; }
    std::string StatusName() const; // "NotFound"
};

class WebCall
{
public:
    WebCall() = default;
    void Abort() const; // its call-back is not called

private:
    friend class Web;
    explicit WebCall(uint64_t number) : number_(number) {}
    uint64_t number_ = 0;
};

class Web
{
public:
    static WebCall Send(WebRequest request, std::function<void(const WebAnswer&)> done);

    static void Deliver();    // called by each frame
    static void WaitForAll(); // until every answer is there, or its time is out
    static void Close();

    static void SetListener(std::function<void()> listener); // for tools: called just before a request leaves or is aborted
};
