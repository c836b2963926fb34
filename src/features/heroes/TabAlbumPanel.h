// The albums, a face of the hero tab: a banner for each, which opens it.
#pragma once

#include "engine/objects/Component.h"

class Button;
class Image;
class TextTable;
struct HeroAlbum;

class AlbumMainItem : public Component
{
public:
    Ref<Image> albumMainImage_;
    std::vector<Ref<Image>> heroImages_; // those of its first set stand on the banner
    Ref<TextTable> albumTitleTxt_;
    Ref<Button> albumMainButton_;
    Ref<SceneObject> commingSoon_;

    void InitAlbumTitle(std::shared_ptr<HeroAlbum> album);
    void OnClickAlbumItem();

    FIELDS(albumMainImage_, heroImages_, albumTitleTxt_, albumMainButton_, commingSoon_)
    CALLS(OnClickAlbumItem)

private:
    void ShowHeroes();

    std::shared_ptr<HeroAlbum> albumData_;
};

class TabAlbumPanel : public Component
{
public:
    std::string albumMainItemResources_;
    Ref<SceneObject> albumMainContents_;

    void InitAlbumTitle();
    FIELDS(albumMainItemResources_, albumMainContents_)

private:
    bool bIsSet_ = false; // the banners are made
};
