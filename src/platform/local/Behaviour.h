// How the stand-ins for the phone's services behave. Normally every request succeeds and is answered at once. Tests plan failures
// and delays, by the name of the service:
//
//     LocalPlatform::Plan("purchase", {.isFailing = true});                     the next purchase fails
//     LocalPlatform::Plan("loadAdvert", {.isFailing = true}, 3);                the next three adverts don't load
//     LocalPlatform::Plan("LoginByProviderSNS", {.seconds = 2, .parts = 3});    the next sign-in is answered after two seconds
//
// A service is named where it calls Next. Those of the publisher's platform have the names of its methods.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

struct Behaviour
{
    bool isFailing = false;
    float seconds = 0;                   // of real time until the answer comes
    int parts = 1;                       // the publisher's platform sends its answer in so many messages
    std::optional<std::string> answer{}; // the publisher's platform sends this text instead of its own answer
};

namespace LocalPlatform
{
void Plan(std::string_view service, const Behaviour& behaviour, int times = 1);
Behaviour Next(std::string_view service); // how the present request shall go; takes it off the plan
void ForgetPlans();

// Calls `answer` at the start of a later frame, also while the game stands still.
void AnswerLater(float seconds, std::function<void()> answer);

std::string PathOf(std::string_view file); // in the user's folder; "" when the game runs without one and keeps nothing
std::string NewToken();                    // random, for sign-ins and receipts that nobody can guess
}
