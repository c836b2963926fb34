// The guide that a player can look things up in: its index of topics, the two pages of a topic, and a notice of one sentence.
#pragma once

#include "engine/drawing/Image.h"
#include "engine/widgets/Button.h"
#include "rules/tutorial/GameGuide.h"
#include "scene/TextTable.h"
#include "ui/PopupBehaviour.h"

#include <optional>

class PopupGameGuide : public PopupBehaviour
{
public:
    void OnClickTopic(const std::string& name); // its row in `game_guide`
    CALLS_OF(PopupBehaviour, OnClickTopic)
};

class PopupGameGuideInfo : public PopupBehaviour
{
public:
    static constexpr int maxGuideImage = 2; // pages

    Ref<Button> mBtnClose, mBtnArrowL, mBtnArrowR; // the first turns the page while there is another
    Ref<Image> mImgGuide;                          // the page's picture
    std::vector<Sprite> mSprites;                  // for that
    std::vector<Ref<SceneObject>> mScenes;         // stand on it, posed from the game's own cards and figures: "guide_gift_2"
    std::vector<Ref<Image>> mImgCheck;             // a mark for each page
    Ref<TextTable> mTxtTitle, mTxtInfo, mTxtClose;

    void SetGuideTable(const std::string& name); // nothing changes for a topic that is none
    void SetGuideInfo(int selectIdx);
    Sprite GetGuideSprite(std::string_view name) const;

    void OnClickClose();
    void OnClickArrow(int step);

    FIELDS_OF(PopupBehaviour, mBtnClose, mBtnArrowL, mBtnArrowR, mImgGuide, mSprites, mScenes, mImgCheck, mTxtTitle, mTxtInfo,
        mTxtClose)
    CALLS_OF(PopupBehaviour, OnClickClose, OnClickArrow)

private:
    bool IsLastPage() const { return mSelectIdx == maxGuideImage - 1; }

    std::optional<GameGuide> mGameGuide;
    int mSelectIdx = 0;
};

class PopupGuideNotice : public PopupBehaviour
{
public:
    Ref<TextTable> mTitle, mContent;
    Ref<Image> mCard; // shows the player's own shining card, if he has one

    void SetText(const std::string& titleIndex, const std::string& contentIndex); // ids of texts
    void OnClick() { Close(); }

    FIELDS_OF(PopupBehaviour, mTitle, mContent, mCard)
    CALLS_OF(PopupBehaviour, OnClick)
};
