// The pages of the main screen.
#pragma once

#include "ui/PageBaseManager.h"

class PageManager : public PageInstance<PageManager>
{
public:
    void AwakeSelf() override { Reset(); }
    void ShowPageCatacom();
};
