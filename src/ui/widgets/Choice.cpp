/*
 * Reports the index of a toggle that goes on, and activates one scene object of a row.
 */
#include "ui/widgets/Choice.h"

#include "scene/GUtil.Objects.h"

void Choice::WhenMade(const std::vector<Ref<Toggle>>& toggles, const std::function<void(int index)>& chosen)
{
    for (size_t i = 0; i < toggles.size(); i++)
    {
        // An empty place is skipped but still counted, so the others keep their index.
        if (!toggles[i]) continue;
        toggles[i]->changed.Add([chosen, i](bool isOn) {
            if (isOn) chosen(int(i));
        });
    }
}

void Choice::Show(const std::vector<Ref<SceneObject>>& faces, int index)
{
    for (size_t i = 0; i < faces.size(); i++) GUtil::SetActive(faces[i], int(i) == index);
}
