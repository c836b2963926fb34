// The odds of each special hero, by grade. The odds of the gift card and of taming have the same frame, with a text of their own.
#pragma once

#include "rules/heroes/HeroId.h"
#include "ui/PopupBehaviour.h"

class Image;
class Text;

class PopupProbabilityItem : public Component
{
public:
    Ref<Image> face_;
    Ref<Text> txtName_, txtProbability_;

    void Set(eHeroGradeType grade, int heroid, float percent);

    FIELDS(face_, txtName_, txtProbability_)
};

class PopupProbability : public PopupBehaviour
{
public:
    std::vector<Ref<SceneObject>> parents; // of the rows, by grade - 1
    std::string probabilityItem_;          // the template of a row
    bool isLoad = false;                   // it lists the special heroes; else it shows what its template has

    void ShowStart() override;
    FIELDS_OF(PopupBehaviour, parents, probabilityItem_, isLoad)

private:
    bool isCreate = false; // the rows are there
};
