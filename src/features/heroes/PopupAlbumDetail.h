// One album: its heroes, in colour as far as the player has them; its sets with their bonuses; the story that they have earned.
#pragma once

#include "engine/Geometry.h"
#include "engine/sprites/Sprite.h"
#include "rules/heroes/HeroAlbum.h"
#include "ui/PopupBehaviour.h"

class Text;
class TextTable;
class Toggle;

// The row of one set.
class AlbumBuffItem : public Component
{
public:
    std::vector<Sprite> buffActiveSprite_; // its ground: not complete, complete
    Ref<Image> buffActiveImg_;
    Ref<TextTable> buffMainString_, buffSubString_;
    Ref<Text> buffCharCount_;
    Ref<SceneObject> itemDisableObj_;
    Ref<Image> gradeImg_; // the stars that all of its heroes need

    bool InitAlbumBuffItem(const HeroAlbum::Album& set); // true: it is complete
    static bool IsBuffActive(const std::vector<int32_t>& heroes, int& count, int& total);

    FIELDS(buffActiveSprite_, buffActiveImg_, buffMainString_, buffSubString_, buffCharCount_, itemDisableObj_, gradeImg_)
};

// The pictures of one album's heroes. Each is named by its hero's id.
class AlbumDetailCharItem : public Component
{
public:
    std::vector<Ref<Image>> characterImgList_;
    std::vector<Ref<TextTable>> nameList_; // below them
    Color unmetColor_;

    int InitCharcterSet(); // how many are in colour
    FIELDS(characterImgList_, nameList_, unmetColor_)
};

class PopupAlbumDetail : public PopupBehaviour
{
public:
    enum TAB_SELECT
    {
        HERO,
        STORY
    };

    std::string buffItemResources_;
    std::vector<Ref<AlbumDetailCharItem>> detailPanel_; // by album
    Ref<Image> albumImage_;
    Ref<TextTable> albumTitleTxt_, storyText_;
    Ref<SceneObject> albumBuffContents_;
    std::vector<Ref<Toggle>> toggleBtn_;           // by TAB_SELECT
    std::vector<Ref<SceneObject>> tabPanelObject_; // the same

    void Reset() override;
    void InitAlbumSet(std::shared_ptr<HeroAlbum> album);
    void SelectHeroTab(TAB_SELECT tab);

    FIELDS_OF(PopupBehaviour, buffItemResources_, detailPanel_, albumImage_, albumTitleTxt_, storyText_, albumBuffContents_,
        toggleBtn_, tabPanelObject_)

protected:
    void OnFirstUse() override;

private:
    void ShowStory();

    std::vector<Ref<AlbumBuffItem>> albumBuffList_;
    std::shared_ptr<HeroAlbum> albumData_;
    size_t activeHeroCnt_ = 0; // sets up to the last complete one
};
