// The studio's helper: sign-in, adverts, analytics, purchases and prices through one object.
#pragma once

#include "base/log.h"
#include "foundation/isingleton.h"

#include <map>
#include <string>

class KRV_Helper : public ISingleton<KRV_Helper>
{
public:
    std::string QX_GuestID; // the player's number at the publisher

    void GetPriceLocal() { NotBuilt("KRV_Helper::GetPriceLocal"); } // of all products; the store answers later
    void Attribution_EventLog(const std::string&, const std::map<std::string, std::string>&) { NotBuilt("KRV_Helper::Attribution_EventLog"); }
};
