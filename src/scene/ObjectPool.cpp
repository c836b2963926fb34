/*
 * Fills a pool ahead of use and hands out copies by place; a place outside the list adds one copy
 * at its end, however far off it was.
 */
#include "scene/ObjectPool.h"

void TemplatePool::MakePool(int cnt, ObjectOf parent, std::string_view sname, bool isNoSet)
{
    if (!mGOTemplate || int(size()) >= cnt) return;
    Keep(parent, sname, isNoSet);
    // Counted once beforehand, since CreatePool makes size() grow.
    for (int missing = cnt - int(size()); missing > 0; missing--) CreatePool(parent, mName, isNoSet);
}

SceneObject* TemplatePool::GetIndex(int i)
{
    return i >= 0 && i < int(size()) ? (*this)[size_t(i)].Get() : CreatePool(mGOParent, mName, mIsNoSet);
}
