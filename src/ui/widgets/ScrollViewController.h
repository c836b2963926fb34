// A list for long data that has only as many rows as can be seen: one that leaves at one end comes back at the other with
// other data. The controller sits beside a Scroll; a screen derives a row that shows a T, and a list that knows the heights.
// Heights count upwards from the content's upper edge, so rows lie below 0.
#pragma once

#include "engine/widgets/Lines.h"
#include "engine/widgets/Scroll.h"
#include "ui/RectTransformBehaviour.h"

#include <list>
#include <vector>

template<class T> class ScrollViewCell : public RectTransformBehaviour
{
public:
    Ref<SceneObject> GOScrollView; // these two are for its owner
    int Index = 0;
    int DataIndex = -1; // outside the data while it is hidden

    virtual void UpdateContent(const T& /*itemData*/) {}

    float Width() const { return Size().x; }
    float Height() const { return Size().y; }
    void SetWidth(float width) { SetSize({width, Height()}); }
    void SetHeight(float height) { SetSize({Width(), height}); }
    Vector2 Top() const { return Owner()->GetRect().anchoredPosition + Vector2(0, Owner()->LocalRect().Top()); }
    Vector2 Bottom() const { return Top() - Vector2(0, Height()); }
    void SetTop(Vector2 top) { SetPosition(top - Vector2(0, Owner()->LocalRect().Top())); }
    void SetBottom(Vector2 bottom) { SetTop(bottom + Vector2(0, Height())); }
};

template<class T> class ScrollViewController : public RectTransformBehaviour
{
public:
    using Cell = ScrollViewCell<T>;

    std::vector<T> tableData;
    Edges padding, visibleRectPadding; // around the rows; around what is seen, where rows are kept too
    float spacingHeight = 4;
    Ref<SceneObject> cellBase; // the row of which the others are copies, anchored at the content's upper edge

    Scroll* CachedScrollRect() const { return Owner()->template Get<Scroll>(); }
    virtual float CellHeightAtIndex(int /*index*/) const { return 0; }

    // After a change of the data.
    void UpdateContents()
    {
        UpdateContentSize();
        UpdateVisibleRect();
        const Cell* above = nullptr;
        for (const Ref<Cell>& cell : cells)
        {
            if (above) PutBelow(*cell, *above);
            else UpdateCellForIndex(*cell, cell->DataIndex);
            above = cell.Get();
        }
        if (cells.empty()) CreateFirstCell();
        FillVisibleRectWithCells();
    }

    void OnScrollPosChanged(Vector2 scrollPos)
    {
        UpdateVisibleRect();
        ReuseCells(scrollPos.y < prevScrollPos.y ? 1 : -1);
        prevScrollPos = scrollPos;
    }

    void OnFirstFrame() override
    {
        cellBase->SetActive(false);
        CachedScrollRect()->changed.Add(WhileAlive(this, [this](Vector2 scrollPos) { OnScrollPosChanged(scrollPos); }));
    }
    FIELDS_OF(RectTransformBehaviour, padding, visibleRectPadding, spacingHeight, cellBase)

private:
    int Count() const { return int(tableData.size()); }
    SceneObject& Content() const { return *CachedScrollRect()->Content; }
    Vector2 Gap() const { return {0, spacingHeight}; }

    void UpdateContentSize()
    {
        float height = padding.top + padding.bottom;
        for (int index = 0; index < Count(); index++) height += CellHeightAtIndex(index) + (index > 0 ? spacingHeight : 0);
        Content().SetSize({Content().Size().x, height});
    }

    void UpdateVisibleRect()
    {
        visibleTop_ = visibleRectPadding.top - Content().GetRect().anchoredPosition.y;
        visibleBottom_ = visibleTop_ - (Size().y + visibleRectPadding.top + visibleRectPadding.bottom);
    }

    Cell& CreateCellForIndex(int index)
    {
        Cell& cell = *cells.emplace_back(cellBase->Copy(cellBase->Parent())->template Get<Cell>());
        UpdateCellForIndex(cell, index);
        return cell;
    }

    void UpdateCellForIndex(Cell& cell, int index)
    {
        cell.DataIndex = index;
        cell.Owner()->SetActive(index >= 0 && index < Count());
        if (!cell.Owner()->IsActive()) return;
        cell.UpdateContent(tableData[size_t(index)]);
        cell.SetHeight(CellHeightAtIndex(index));
    }

    void PutBelow(Cell& cell, const Cell& above)
    {
        const Vector2 top = above.Bottom() - Gap();
        UpdateCellForIndex(cell, above.DataIndex + 1);
        cell.SetTop(top);
    }

    void PutAbove(Cell& cell, const Cell& below)
    {
        const Vector2 bottom = below.Top() + Gap();
        UpdateCellForIndex(cell, below.DataIndex - 1);
        cell.SetBottom(bottom);
    }

    void CreateFirstCell()
    {
        float top = -padding.top;
        for (int index = 0; index < Count(); top -= CellHeightAtIndex(index++) + spacingHeight)
        {
            if (top - CellHeightAtIndex(index) > visibleTop_) continue;
            return CreateCellForIndex(index).SetTop({0, top});
        }
    }

    void FillVisibleRectWithCells()
    {
        while (!cells.empty())
        {
            const Cell& last = *cells.back();
            if (last.DataIndex + 1 >= Count() || last.Bottom().y - spacingHeight < visibleBottom_) return;
            CreateCellForIndex(last.DataIndex + 1).SetTop(last.Bottom() - Gap());
        }
    }

    void ReuseCells(int scrollDirection) // above 0: towards the end
    {
        if (cells.empty()) return;
        while (scrollDirection > 0 && cells.front()->Bottom().y > visibleTop_)
        {
            PutBelow(*cells.front(), *cells.back());
            cells.splice(cells.end(), cells, cells.begin());
        }
        while (scrollDirection < 0 && cells.back()->Top().y < visibleBottom_)
        {
            PutAbove(*cells.back(), *cells.front());
            cells.splice(cells.begin(), cells, std::prev(cells.end()));
        }
        if (scrollDirection > 0) FillVisibleRectWithCells();
    }

    std::list<Ref<Cell>> cells; // from the top down
    float visibleTop_ = 0, visibleBottom_ = 0;
    Vector2 prevScrollPos{0, 1}; // a list begins at its top
};
