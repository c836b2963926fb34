// What the player gets: `gallery rewards "10001=123456,10002=30,2103004=2"`.
#include "engine/templates/Templates.h"
#include "features/rewards/PopupReward.h"
#include "state/DataUserMgr.h"
#include "tables/TableLoader.h"
#include "tools/gallery/Gallery.h"

namespace
{
void ShowRewards(const std::string& rewards)
{
    JSONLoader::ReadTextsFrom(CONTENT_FOLDER);
    const auto& heroes = DataUserMgr::Instance().GetSpecialCardInfomationNoGrade();
    std::string text = "10001=1240000,10002=30,10016=540,10017=12345,10007=96,10022=2,1000010=3";
    // Every ninth hero is added as "id=count", with a count that follows its position: the heroes
    // at 0, 9 and 18 get 1, 10 and 19.
    for (size_t i = 0; i < heroes.size(); i += 9)
        text += "," + std::to_string(heroes[i].value->cardID_) + "=" + std::to_string(i + 1);
    RewardList items, cards;
    // The sample text is used only when no rewards were given. MakeReward fills the two lists that
    // the popup takes separately.
    TableReward::MakeReward(rewards.empty() ? text : rewards, items, cards);
    Ground(Color(0.17f, 0.11f, 0.26f));
    Templates::Load("Prefabs/2_UI/Popup/PopupRewards", GalleryCanvas())->Get<PopupReward>()->SetRewardData(items, cards);
}

const GalleryPage page("rewards", "what the player gets: a reward text, or some of everything", ShowRewards);
}
