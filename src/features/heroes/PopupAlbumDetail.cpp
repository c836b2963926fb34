/*
 * Fills the popup of one album. InitAlbumSet stores the album, draws the panel of its heroes and a
 * row for each set, and notes how far the complete sets reach. ShowStory relies on that note, so
 * the story is as recent as the last InitAlbumSet. Choosing the hero tab runs InitAlbumSet again
 * with the stored album and so brings colours and counts up to date.
 */
#include "features/heroes/PopupAlbumDetail.h"

#include "engine/drawing/Image.h"
#include "engine/drawing/Text.h"
#include "engine/widgets/Toggle.h"
#include "platform/studio/KRV_Helper.h"
#include "scene/TextTable.h"
#include "state/DataUserMgr.h"
#include "tables/JsonTableMgr.h"
#include "ui/popups/PopupManager.h"
#include "ui/widgets/Choice.h"

#include <algorithm>

COMPONENTS(AlbumBuffItem, AlbumDetailCharItem, PopupAlbumDetail)

void PopupManager::ShowPopupAlbumDetail(const std::shared_ptr<HeroAlbum>& _data, Answer closed)
{
    Open<PopupAlbumDetail>("PopupHeroAlbum", Usual(std::move(closed)), [&](PopupAlbumDetail& popup) {
        popup.InitAlbumSet(_data);
        if (_data) KRV_Helper::Instance().FA_LogMenu("album_menu", _data->ALBUMID() / 100);
    });
}

namespace
{
// The grade of the player's hero with the same number; none when the player lacks that hero.
eHeroGradeType OwnedGradeOf(int heroid)
{
    // The match ignores grades: a hero owned at another grade than heroid is found too, and the
    // owned grade comes back.
    for (const int owned : DataUserMgr::Instance().SpecialHeroIds())
        if (DataHeroBase::GetIDToNumber(owned) == DataHeroBase::GetIDToNumber(heroid)) return DataHeroBase::GetIDToGrade(owned);
    return eHeroGradeType::none;
}

std::string BonusLine(const HeroAlbum::Album& set)
{
    std::string line;
    for (const HeroAlbum::Stat& bonus : set.LstStat)
        if (bonus.StringId != 0) line += (line.empty() ? "" : ", ") + JsonTableMgr::Instance().GetString(bonus.StringId);
    return line;
}
}

// ---- a set ----

bool AlbumBuffItem::InitAlbumBuffItem(const HeroAlbum::Album& set)
{
    int count = 0, total = 0;
    const bool isComplete = IsBuffActive(set.LstHeroID, count, total);
    TextTable::SetText(buffMainString_, set.StringID);
    buffSubString_->SetText(BonusLine(set));
    buffCharCount_->SetText(Format("({0}/{1})", count, total));
    buffActiveImg_->sprite = buffActiveSprite_[isComplete];
    itemDisableObj_->SetActive(!isComplete);

    // The lowest grade in the set wins: grades 2 and 3 give stars_2. A set without heroes keeps
    // the legendary start value.
    int stars = int(eHeroGradeType::legendary);
    for (const int heroid : set.LstHeroID) stars = std::min(stars, int(DataHeroBase::GetIDToGrade(heroid)));
    gradeImg_->sprite = Sprites::Find("CommonComponentUI", Format("stars_{0}", stars));
    return isComplete;
}

// A hero counts when owned at the listed grade or a higher one, so none must rank below the grades
// that sets ask for. An empty set is complete, as 0 >= 0.
bool AlbumBuffItem::IsBuffActive(const std::vector<int32_t>& heroes, int& count, int& total)
{
    total = int(heroes.size());
    count = int(std::ranges::count_if(heroes, [](int id) { return OwnedGradeOf(id) >= DataHeroBase::GetIDToGrade(id); }));
    return count >= total;
}

// ---- the heroes ----

int AlbumDetailCharItem::InitCharcterSet()
{
    int coloured = 0;
    for (size_t i = 0; i < characterImgList_.size(); i++)
    {
        Image& picture = *characterImgList_[i];
        const int heroid = GUtil::StringToInt(picture.Owner()->Name());
        // Here a hero of any grade is enough for colour, while a set's count also asks for the
        // grade.
        const bool isOwned = OwnedGradeOf(heroid) != eHeroGradeType::none;
        picture.grey = isOwned ? 0 : 1;
        picture.color = isOwned ? Color{} : unmetColor_;
        coloured += isOwned;
        if (const auto card = DataUserMgr::Instance().GetCardInformation(heroid))
            TextTable::SetText(nameList_[i], card->cardNameID_);
    }
    return coloured;
}

// ---- the popup ----

void PopupAlbumDetail::OnFirstUse()
{
    Choice::WhenMade(toggleBtn_, [this](int tab) { SelectHeroTab(TAB_SELECT(tab)); });
}

void PopupAlbumDetail::Reset() { toggleBtn_[HERO]->SetOn(true); }

// Null keeps the former album. The pointer is taken by value because SelectHeroTab passes
// albumData_ itself, and the move must come from a copy.
void PopupAlbumDetail::InitAlbumSet(std::shared_ptr<HeroAlbum> album)
{
    if (!album) return;
    albumData_ = std::move(album);
    albumImage_->sprite = Sprites::Find("HeroAlbumUI", albumData_->AlbumFullName);
    TextTable::SetText(albumTitleTxt_, albumData_->AlbumNameID);
    for (size_t i = 0; i < detailPanel_.size(); i++)
    {
        // The hundreds of the id choose the panel: id 305 gives 3, which is the panel at index 2.
        const bool isIts = int(i) + 1 == albumData_->ALBUMID() / 100;
        GUtil::SetActive(detailPanel_[i], isIts);
        if (isIts) detailPanel_[i]->InitCharcterSet();
    }

    const auto& sets = albumData_->LstAlbum;
    // Rows are added but not removed; the loop below hides those that a shorter album leaves over.
    while (albumBuffList_.size() < sets.size())
        albumBuffList_.emplace_back(GUtil::NewTemplateGameObj<AlbumBuffItem>(buffItemResources_, albumBuffContents_));
    activeHeroCnt_ = 0;
    for (size_t i = 0; i < albumBuffList_.size(); i++)
    {
        GUtil::SetActive(albumBuffList_[i], i < sets.size());
        if (i < sets.size() && albumBuffList_[i]->InitAlbumBuffItem(sets[i].value)) activeHeroCnt_ = i + 1;
    }
}

void PopupAlbumDetail::SelectHeroTab(TAB_SELECT tab)
{
    Choice::Show(tabPanelObject_, tab);
    if (tab == HERO) InitAlbumSet(albumData_);
    else ShowStory();
}

void PopupAlbumDetail::ShowStory()
{
    // The count leaves 0 only after an album was stored, so this return also keeps the code below
    // from a null albumData_.
    if (activeHeroCnt_ == 0) return TextTable::SetText(storyText_, 400011);
    std::string story;
    for (size_t i = 0; i < activeHeroCnt_; i++)
        story += JsonTableMgr::Instance().GetString(albumData_->LstAlbum[i].value.DescriptionID) + "\n";
    storyText_->SetText(story);
}
