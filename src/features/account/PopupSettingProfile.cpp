/*
 * Fills a list with one cell for each picture in DataGlobal::mLstProfileImage and marks the chosen
 * one. A touch only moves the mark and selectProfileIdx_; the player's data changes when the
 * server replies to OnClickApply. Cells are made once and filled anew at each Reset.
 */
#include "features/account/PopupSettingProfile.h"

#include "merge/special/SpecialCardExchangeItem.h"
#include "net/WebPacket.h"
#include "rules/DataGlobal.h"
#include "rules/account/ProfileImage.h"
#include "startup/content/ResourcesLoader.h"
#include "state/DataUserMgr.h"

COMPONENTS(PopupSettingProfile)

void PopupSettingProfile::Reset()
{
    InitCardSet();
    // Comes after InitCardSet, since at the first opening there are no cells to mark before it.
    OnClickProfileEvent(DataUserMgr::Instance().DataTime.ProfileIndex);
}

void PopupSettingProfile::InitCardSet()
{
    constexpr int FirstSpecial = 11;
    SceneObject* model = ResourcesLoader::FindTemplate("Prefabs/2_UI/SpecialCardExchangeListItem_");
    const int bestCard = DataUserMgr::Instance().DataTime.MaxNormalCardMergeLevel;
    std::vector<SceneObject*> locked;
    for (size_t i = 0; i < DataGlobal::mLstProfileImage.size(); i++)
    {
        if (i == specialCardLst_.size())
            specialCardLst_.push_back(GUtil::AddChildTemplate<SpecialCardExchangeItem>(
                cardContets_, model, Format("{0}_{1}", model->Name(), i), false));
        const ProfileImage& picture = *DataGlobal::mLstProfileImage[i];
        SpecialCardExchangeItem& cell = *specialCardLst_[i];
        cell.InitProfileImage(picture, WhileAlive(this, &PopupSettingProfile::OnClickProfileEvent));
        // Below 11 the best merged card decides: with a best level of 7, picture 7 keeps its place
        // and picture 8 goes to the end. From 11 on the cell itself is asked, so it must have been
        // given its picture first.
        if (picture.index < FirstSpecial ? picture.index > bestCard : !cell.IsEnableProfile()) locked.push_back(cell.Owner());
    }
    for (SceneObject* cell : locked) cell->SetLastSibling();
}

void PopupSettingProfile::OnClickProfileEvent(int index)
{
    selectProfileIdx_ = index;
    // Compares the place in the list with the picture's number, so the pictures must be listed by
    // number from 0.
    for (size_t i = 0; i < specialCardLst_.size(); i++) specialCardLst_[i]->ProfileCheckItem(int(i) == index);
}

void PopupSettingProfile::OnClickApply()
{
    const int chosen = selectProfileIdx_;
    WebPacket::Instance().Send_member_changeicon(std::to_string(chosen), [self = Ref(this), chosen](const std::string&) {
        DataUserMgr::Instance().DataTime.SetProfileIndex(chosen);
        if (self) self->Answer(true);
    });
}
