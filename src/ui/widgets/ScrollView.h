// Lays out, from code, a list that has the children "Viewport/Content" and "Viewport/Cell", the hidden model of its rows.
#pragma once

#include "engine/widgets/Lines.h"
#include "engine/widgets/Scroll.h"
#include "ui/RectTransformBehaviour.h"

class ScrollView : public RectTransformBehaviour
{
public:
    void CreateBaseObj(); // finds the children
    Scroll* CachedScrollRect() const { return Owner()->Get<Scroll>(); }

    // Puts the rows one behind the other. The content grows with them.
    void PrevSet(float spacing); // the way the list scrolls; nothing happens when it scrolls both ways or none
    void PrevSet(Vector2 spacing, Vector2 size, int columncnt); // as a grid; rows, where it scrolls sideways
    void SetPadding(Edges rect);
    Vector2 GetGridSize(); // of a cell; without a grid, of the content

    template<class T> void ResetChild()
    {
        if (!mContent) return;
        for (size_t i = 0, count = mContent->Children().size(); i < count; i++)
            if (SceneObject* row = mContent->Child(i); row && row->Get<T>()) row->Get<T>()->Reset();
    }

    FIELDS_OF(RectTransformBehaviour)

private:
    template<class Kind> Kind& Arrange(bool growsWide, bool growsHigh); // in place of any other layout
    bool ScrollsOnly(bool sideways) const;

    Ref<SceneObject> mContent, mCellBase;
    bool mPreSet = false;
};
