/*
 * Builds one banner for each album in the global table and opens an album's popup when its banner
 * is pressed. The panel makes the banners on its first showing, and later showings only switch it
 * on. Each banner keeps a shared hold on its album, so the click can pass on the same data that it
 * was drawn from.
 */
#include "features/heroes/TabAlbumPanel.h"

#include "engine/drawing/Image.h"
#include "engine/widgets/Button.h"
#include "merge/CardPictures.h"
#include "rules/DataGlobal.h"
#include "rules/heroes/HeroAlbum.h"
#include "scene/TextTable.h"
#include "state/DataUserMgr.h"
#include "ui/popups/PopupManager.h"

COMPONENTS(AlbumMainItem, TabAlbumPanel)

void AlbumMainItem::InitAlbumTitle(std::shared_ptr<HeroAlbum> album)
{
    albumData_ = std::move(album);
    const bool isActive = albumData_->IsActive;
    TextTable::SetText(albumTitleTxt_, albumData_->AlbumNameID);
    GUtil::SetActive(albumTitleTxt_, isActive);
    albumMainImage_->sprite = Sprites::Find("HeroAlbumUI", albumData_->AlbumBanner);
    albumMainImage_->grey = isActive ? 0 : 1;
    albumMainButton_->SetInteractable(isActive);
    commingSoon_->SetActive(!isActive);
    ShowHeroes();
}

void AlbumMainItem::ShowHeroes()
{
    // A closed album keeps its banner grey and without heroes; the emptiness test must come before
    // LstAlbum[0] is read.
    if (!albumData_->IsActive || albumData_->LstAlbum.empty()) return;
    const std::vector<int32_t>& heroes = albumData_->LstAlbum[0].value.LstHeroID;
    // The shorter list sets the bound: five heroes and three pictures fill three. A hero without a
    // card leaves his picture as it was.
    for (size_t i = 0; i < std::min(heroes.size(), heroImages_.size()); i++)
        if (const auto card = DataUserMgr::Instance().GetCardInformation(heroes[i]))
            heroImages_[i]->sprite = CardPictures::Whole(*card);
}

void AlbumMainItem::OnClickAlbumItem() { PopupManager::Instance().ShowPopupAlbumDetail(albumData_); }

void TabAlbumPanel::InitAlbumTitle()
{
    Owner()->SetActive(true);
    if (std::exchange(bIsSet_, true)) return;
    for (const auto& [id, album] : DataGlobal::LstHeroAlbum)
    {
        auto* banner = GUtil::NewTemplateGameObj<AlbumMainItem>(albumMainItemResources_, albumMainContents_);
        banner->Owner()->SetName(Format("Album_{0}", id / 100));
        banner->InitAlbumTitle(album);
    }
}
