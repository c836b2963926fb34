// What all senders share:
//
//     Ask<hero_levelup>({success, fail, error}, SetHeroLevelUp, [=](hero_levelup& ask) { ask.level = std::to_string(level); });
//
// `fill` writes the request's own fields: when it is made, and again each time it is sent, so that board, gold and times are
// those of that moment. What must stay as it was at the call is captured by value. The player's gold and the time are written
// before it into every request that has fields for them.
// `take` applies the reply and answers false when it was refused. `succeed` gets the reply in place of the caller's success.
#pragma once

#include "net/SendPacket.h"
#include "net/WebPacket.h"
#include "net/WebPacket_Receive.h"

template<class Request, class Reply, class Fill, class Succeed>
void WebPacket::Ask(const Answers& answers, bool (*take)(const Reply&), Fill fill, Succeed succeed)
{
    const PacketKind& kind = KindOf<Request>();
    if (!MaySend(kind, answers)) return;
    const auto exchange = std::make_shared<SendPacket>();
    const auto request = std::make_shared<Request>();
    exchange->kind = &kind;
    exchange->request = request;
    exchange->fill = [request = request.get(), fill] { fill(*request); };
    exchange->take = [take](const recverror& reply) { return take(static_cast<const Reply&>(reply)); };
    exchange->succeed = [succeed](const recverror& reply) { succeed(static_cast<const Reply&>(reply)); };
    exchange->fail = answers.fail;
    exchange->error = answers.error;
    Reset(*exchange);
    Send(exchange);
}

template<class Request, class Reply, class Fill>
void WebPacket::Ask(const Answers& answers, bool (*take)(const Reply&), Fill fill)
{
    Ask<Request>(answers, take, fill, [success = answers.success](const Reply& reply) {
        if (success) success(reply.result);
    });
}

template<class Request, class Reply> void WebPacket::Ask(const Answers& answers, bool (*take)(const Reply&))
{
    Ask<Request>(answers, take, [](Request&) {});
}
