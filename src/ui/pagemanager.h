// The pages of the main screen.
#pragma once

#include "ui/pagebasemanager.h"

class PageManager : public PageInstance<PageManager>
{
public:
    void AwakeSelf() override { Reset(); }
    void ShowPageCatacom();
};
