/*
 * Looks up hosts without blocking, and measures how long an address takes to answer. FindAddresses
 * hands a request to the system and keeps it in a list; Deliver later takes out the finished ones
 * and calls back on the caller's thread. A Ping sends its question in the constructor and is then
 * polled through IsDone, which closes the socket once there is an answer or the time is up.
 */
#include "engine/system/Network.h"

#include "engine/Engine.h"

#include <algorithm>
#include <arpa/inet.h>
#include <cerrno>
#include <chrono>
#include <cstring>
#include <netdb.h>
#include <netinet/ip_icmp.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

namespace
{
bool isReachable = true, isStalled = false;

// The system holds pointers to call, and call points to host and wanted, so a Lookup must not move
// while it is under way. That is why the list holds it by unique_ptr.
struct Lookup
{
    std::string host;
    addrinfo wanted{};
    gaicb call{};
    std::function<void(const std::vector<std::string>&)> done;
};
std::vector<std::unique_ptr<Lookup>> lookups;

std::vector<std::string> AddressesOf(const addrinfo* found)
{
    std::vector<std::string> addresses;
    for (; found; found = found->ai_next)
    {
        char text[NI_MAXHOST];
        if (getnameinfo(found->ai_addr, found->ai_addrlen, text, sizeof text, nullptr, 0, NI_NUMERICHOST) == 0)
            addresses.emplace_back(text);
    }
    return addresses;
}
}

bool Network::IsReachable() { return isReachable; }
void Network::SetReachable(bool reachable) { isReachable = reachable; }
bool Network::IsStalled() { return isStalled; }
void Network::SetStalled(bool stalled) { isStalled = stalled; }

void Network::FindAddresses(const std::string& host, std::function<void(const std::vector<std::string>&)> done)
{
    Lookup& lookup = *lookups.emplace_back(std::make_unique<Lookup>());
    lookup.host = host;
    lookup.wanted.ai_socktype = SOCK_STREAM; // else each address comes once for every kind
    lookup.call.ar_name = lookup.host.c_str();
    lookup.call.ar_request = &lookup.wanted;
    lookup.done = std::move(done);
    gaicb* calls[] = {&lookup.call};
    getaddrinfo_a(GAI_NOWAIT, calls, 1, nullptr);
}

void Network::Deliver()
{
    for (size_t i = 0; i < lookups.size();)
    {
        if (gai_error(&lookups[i]->call) == EAI_INPROGRESS)
        {
            i++;
            continue;
        }
        // Taken out of the list before the callback, which may itself call FindAddresses and so
        // change the list. The index stays, as the next lookup has moved into this place.
        const std::unique_ptr<Lookup> lookup = std::move(lookups[i]);
        lookups.erase(lookups.begin() + ptrdiff_t(i));
        const std::vector<std::string> addresses = AddressesOf(lookup->call.ar_result);
        if (lookup->call.ar_result) freeaddrinfo(lookup->call.ar_result);
        Engine::Guard(nullptr, [&] { lookup->done(addresses); });
    }
}

// Only waits; the callbacks are still left to Deliver. gai_suspend can return early, on a signal
// for instance, so the state is asked again each time.
void Network::WaitForAll()
{
    for (const auto& lookup : lookups)
    {
        const gaicb* calls[] = {&lookup->call};
        while (gai_error(&lookup->call) == EAI_INPROGRESS) gai_suspend(calls, 1, nullptr);
    }
}

void Network::Close()
{
    WaitForAll(); // until then the system writes to these objects
    for (const auto& lookup : lookups)
        if (lookup->call.ar_result) freeaddrinfo(lookup->call.ar_result);
    lookups.clear();
    isReachable = true;
    isStalled = false;
}

// ---- ping --------------------------------------------------------------------------------------------------------------

namespace
{
double Seconds() // of the machine's own clock: what is measured does not follow the game's
{
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

struct Address
{
    sockaddr_storage bytes{};
    socklen_t size = 0;
    int family = AF_UNSPEC;
};

// Takes numeric addresses only and looks up no names. Both views lie on the same bytes, and the
// family stays AF_UNSPEC when the text is neither kind.
Address ReadAddress(const std::string& text, int port)
{
    Address address;
    auto& four = reinterpret_cast<sockaddr_in&>(address.bytes);
    auto& six = reinterpret_cast<sockaddr_in6&>(address.bytes);
    if (inet_pton(AF_INET, text.c_str(), &four.sin_addr) == 1)
    {
        address.size = sizeof four;
        four.sin_port = htons(uint16_t(port));
        address.family = AF_INET;
    }
    else if (inet_pton(AF_INET6, text.c_str(), &six.sin6_addr) == 1)
    {
        address.size = sizeof six;
        six.sin6_port = htons(uint16_t(port));
        address.family = AF_INET6;
    }
    address.bytes.ss_family = sa_family_t(address.family);
    return address;
}
}

Ping::Ping(const std::string& address, int port) : start_(Seconds())
{
    const Address to = ReadAddress(address, port);
    if (to.family == AF_UNSPEC) return;
    const auto* bytes = reinterpret_cast<const sockaddr*>(&to.bytes);
    // Only IPv4 tries the echo; an IPv6 address goes straight to the timed connection below.
    if (to.family == AF_INET) socket_ = socket(AF_INET, SOCK_DGRAM | SOCK_NONBLOCK | SOCK_CLOEXEC, IPPROTO_ICMP);
    if (socket_ >= 0)
    {
        icmphdr echo{}; // the system fills in the rest
        echo.type = ICMP_ECHO;
        isEcho_ = sendto(socket_, &echo, sizeof echo, 0, bytes, to.size) == sizeof echo;
        if (isEcho_) return;
        Close(-1);
    }
    // Without the right to ask for an echo: how long a connection takes.
    socket_ = socket(to.family, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
    // A connect that doesn't block normally reports EINPROGRESS and goes on. With any other error
    // the ping is over at once, without an answer.
    if (socket_ >= 0 && connect(socket_, bytes, to.size) != 0 && errno != EINPROGRESS) Close(-1);
}

Ping::~Ping() { Close(-1); }

// With no socket open, the time that was measured stays. Closing an open one stores the time
// given, -1 for no answer.
void Ping::Close(int milliseconds)
{
    if (socket_ >= 0) close(socket_);
    else milliseconds = milliseconds_;
    socket_ = -1;
    milliseconds_ = milliseconds;
}

bool Ping::IsDone()
{
    if (socket_ < 0) return true;
    constexpr double longest = 5;
    const double passed = Seconds() - start_;
    // An echo has come when there is something to read, a connection is settled when the socket
    // can be written to.
    pollfd state{socket_, short(isEcho_ ? POLLIN : POLLOUT), 0};
    // A timeout of 0 makes poll return at once, so a frame is never held up. After 5 seconds
    // without an answer the ping ends with -1.
    if (poll(&state, 1, 0) <= 0)
    {
        if (passed > longest) Close(-1);
        return socket_ < 0;
    }
    // A refused connection is an answer too. Of one that stands, the system knows the time better than the frames tell it.
    tcp_info info{};
    socklen_t size = sizeof info;
    const bool isKnown = !isEcho_ && getsockopt(socket_, IPPROTO_TCP, TCP_INFO, &info, &size) == 0 && info.tcpi_rtt > 0;
    // tcpi_rtt is in microseconds: 23400 becomes 23. The other way takes the seconds since the
    // start, 0.05 becoming 50, and that also holds the wait until somebody asked.
    Close(int(isKnown ? info.tcpi_rtt / 1000 : passed * 1000));
    return true;
}
