// How the stand-ins for the phone's services behave. By themselves they answer at once, and well. Tests and try-outs plan
// otherwise, by the service's name:
//
//     LocalPlatform::Plan("purchase", {.isFailing = true});             the next purchase
//     LocalPlatform::Plan("loadAdvert", {.isFailing = true}, 3);        the next three
//     LocalPlatform::Plan("LoginByProviderSNS", {.seconds = 2, .parts = 3});
//
// The publisher's services are named as its methods; those of others stand with their classes.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

struct Behaviour
{
    bool isFailing = false;
    float seconds = 0;                   // of real time, until it answers
    int parts = 1;                       // into which the publisher cuts its answer
    std::optional<std::string> answer{}; // the publisher's, in place of its own
};

namespace LocalPlatform
{
void Plan(std::string_view service, const Behaviour& behaviour, int times = 1);
Behaviour Next(std::string_view service); // takes the plan's next entry
void ForgetPlans();

// At the start of a later frame, also while the game stands still.
void AnswerLater(float seconds, std::function<void()> answer);

std::string PathOf(std::string_view file); // in the user's folder; "" when nothing is kept
std::string NewToken();                    // random, fit to prove something
}
