// The pages over the main screen, of which the newest is shown.
#pragma once

#include "foundation/scene/instance.h"

class PageManager : public GInstance<PageManager>
{
public:
    template<class Page> Page* GetPageComponent() const { return this->Owner()->template GetBelow<Page>(); } // none while it isn't shown
    bool IsShowPage() const
    {
        NotBuilt("PageManager::IsShowPage");
        return false;
    }
};
