/*
 * Gives the content of a list a column, row or grid layout and lets its size follow the rows. Both
 * forms of PrevSet find the children through CreateBaseObj, then let Arrange swap the layout, and
 * ScrollsOnly tells them which way the list runs.
 */
#include "ui/widgets/ScrollView.h"

COMPONENTS(ScrollView)

void ScrollView::CreateBaseObj()
{
    // Runs once: later calls don't search again, even when a child wasn't found.
    if (std::exchange(mPreSet, true)) return;
    mContent = GUtil::GetChild(this, "Viewport/Content");
    mCellBase = GUtil::GetChild(this, "Viewport/Cell");
    GUtil::TrySetActive(mCellBase, false);
}

bool ScrollView::ScrollsOnly(bool sideways) const
{
    const Scroll* scroll = CachedScrollRect();
    return scroll && scroll->horizontal == sideways && scroll->vertical != sideways;
}

template<class Kind> Kind& ScrollView::Arrange(bool growsWide, bool growsHigh)
{
    Edges padding;
    if (Arrangement* present = mContent->Get<Arrangement>())
    {
        // Saved before the old layout goes, so that a padding from SetPadding outlives a change of
        // kind.
        padding = present->padding;
        if (!mContent->Get<Kind>()) present->Destroy();
    }
    Kind& layout = *mContent->GetOrAdd<Kind>();
    layout.padding = padding;
    SizeFitter& fitter = *mContent->GetOrAdd<SizeFitter>();
    fitter.horizontal = growsWide;
    fitter.vertical = growsHigh;
    Layout::Changed(*mContent);
    return layout;
}

void ScrollView::PrevSet(float spacing)
{
    CreateBaseObj();
    if (!mContent) return;
    if (ScrollsOnly(false)) Arrange<Column>(false, true).spacing = spacing;
    if (ScrollsOnly(true)) Arrange<Row>(true, false).spacing = spacing;
}

void ScrollView::PrevSet(Vector2 spacing, Vector2 size, int columncnt)
{
    CreateBaseObj();
    if (!mContent) return;
    Grid& grid = Arrange<Grid>(true, true);
    grid.cell = size;
    grid.spacing = spacing;
    // With a columncnt of 3, a list that scrolls only up and down gets 3 columns, and one that
    // scrolls only sideways 3 rows. Otherwise both are 0.
    grid.columns = ScrollsOnly(false) ? columncnt : 0;
    grid.rows = ScrollsOnly(true) ? columncnt : 0;
}

void ScrollView::SetPadding(Edges rect)
{
    // Doesn't look for the content itself, so CreateBaseObj or PrevSet has to come first.
    Arrangement* layout = mContent ? mContent->Get<Arrangement>() : nullptr;
    if (!layout) layout = GUtil::AddComponent<Column>(mContent);
    if (!layout) return;
    layout->padding = rect;
    Layout::Changed(*mContent);
}

Vector2 ScrollView::GetGridSize()
{
    CreateBaseObj();
    if (!mContent) return {};
    const Grid* grid = mContent->Get<Grid>();
    return grid ? grid->cell : mContent->Size();
}
