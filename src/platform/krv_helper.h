// The studio's helper: sign-in, adverts, analytics, purchases and prices through one object.
#pragma once

#include "base/log.h"
#include "foundation/isingleton.h"

class KRV_Helper : public ISingleton<KRV_Helper>
{
public:
    void GetPriceLocal() { NotBuilt("KRV_Helper::GetPriceLocal"); } // of all products; the store answers later
};
