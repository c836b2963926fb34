// All values of a hero, one a row: a face of the hero's detail popup.
#pragma once

#include "engine/objects/Component.h"

class DataHero;
class Image;
class Text;
class TextTable;

class PopupDetailStatItem : public Component
{
public:
    Ref<Image> backIamge_;
    Ref<TextTable> headerText_;
    Ref<Text> valueText_;

    void SetStatItemInfo(int header, const std::string& value, bool back); // `back`: on a stripe
    FIELDS(backIamge_, headerText_, valueText_)
};

class PopupDetailStatPanel : public Component
{
public:
    static constexpr int MAX_STAT_ITEM = 20;

    std::string itemResources_;
    Ref<SceneObject> contents_;

    void UpdateDetailState(const DataHero& hero);
    FIELDS(itemResources_, contents_)

private:
    std::vector<Ref<PopupDetailStatItem>> itemList_;
};
