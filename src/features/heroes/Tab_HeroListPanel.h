// The three faces of the hero tab: the list of all special heroes, the player's own first; the albums; the exchange.
#pragma once

#include "collections/KeyPairOfLists.h"
#include "rules/heroes/HeroId.h"
#include "ui/RectTransformBehaviour.h"
#include "ui/widgets/ShownFor.h"

class SpecialMergeCardItem;
class TabAlbumPanel;
class Tab_ExchangePannel;
class TextTable;
class Toggle;

class Tab_HeroListPanel : public RectTransformBehaviour
{
public:
    enum TAB_SELECT
    {
        HERO,
        ALBUM,
        EXCHANGE
    };

    Ref<SceneObject> heroListContens_;
    std::vector<Ref<Toggle>> tog_Tribe_;  // all heroes, then by eTribeType
    std::vector<Ref<Toggle>> tog_Select_; // by TAB_SELECT
    Ref<TextTable> titleText_;
    Ref<SceneObject> scrollView_, tribeObject_;
    Ref<TabAlbumPanel> albumPanel_;
    Ref<Tab_ExchangePannel> exchangePannel_;

    void InitHeroListPanel();
    void TabInit(); // the list, with all tribes
    void SelectHeroTab(TAB_SELECT select);
    void Reset() override { InitHeroPannel(); }
    void OnClickHeroGradeInfo();
    void OnFixedStep() override;

    const std::vector<Ref<SpecialMergeCardItem>>& GetHeroCardList_() const { return heroCardList_; }
    // The heroes whose next level the player can pay, by their level, the lowest first.
    KeyPairOfLists<int, Ref<SpecialMergeCardItem>> MakeLevelUpSpecialMergeCardItem() const;

    FIELDS_OF(RectTransformBehaviour, heroListContens_, tog_Tribe_, tog_Select_, titleText_, scrollView_, tribeObject_,
        albumPanel_, exchangePannel_)
    CALLS_OF(RectTransformBehaviour, OnClickHeroGradeInfo)

protected:
    void OnFirstUse() override;

private:
    void InitHeroPannel();
    SpecialMergeCardItem* ItemAt(size_t place, const std::string& name); // made when the list is not that long yet
    void ShowTribe(eTribeType tribe);

    std::vector<Ref<SpecialMergeCardItem>> heroCardList_; // made once, and filled anew
    eTribeType shownTribe_ = eTribeType::none;            // none: all
    ShownFor shownFor_;                                   // heroes and copies
};
