#include "features/news/PopupRanking.h"

#include "engine/animation/Skeleton.h"
#include "engine/drawing/Text.h"
#include "features/account/ProfilePicture.h"
#include "features/account/RankingListItem.h"
#include "net/WebPacket.h"
#include "rules/DataGlobal.h"
#include "rules/packets/Stages.h"
#include "rules/progress/StageRanking.h"
#include "scene/TextTable.h"
#include "state/UnitBaseData.h"
#include "ui/main/MainMenuManager.h"
#include "ui/widgets/Choice.h"

COMPONENTS(PopupRanking, PopupRankingPannel, PodiumStep, RankingPodium)

void PopupRanking::OnClickProfile()
{
    Close();
    MainMenuManager::Instance().OnClickMyProfile();
}

void PodiumStep::Show(const StageRankingData* player)
{
    constexpr int TextStageReached = 210197;
    taken_->SetActive(player);
    free_->SetActive(!player);
    if (!player) return;
    name_->SetText(ShownName(player->name));
    TextTable::SetText(stage_, TextStageReached, {GUtil::StringToInt(player->stage)});
    if (const std::string* picture = ProfilePictureName(GUtil::StringToInt(player->icon)))
        figure_->data = "Skeletons/" + *picture;
    figure_->Restart();
}

void RankingPodium::OnEnabled()
{
    const int tribe = int(UnitBaseData::Instance().meTribeType);
    Show(tribe);
    if (!WebPacket::IsSendPacket<stage_ranking>() && DataGlobal::StageRankingInfo.CanRefreshTime(tribe, float(Time::RealNow())))
        WebPacket::Instance().Send_stage_ranking(tribe, WhileAlive(this, [this, tribe] { Show(tribe); }));
}

void RankingPodium::Show(int tribe)
{
    const StageRanking& ranking = DataGlobal::StageRankingInfo;
    for (int place = 0; const auto& step : steps_) step->Show(ranking.GetRanker(tribe, place++));
    myRank_->InitRankingItem(tribe, ranking.GetMyData(tribe));
    Choice::Show(lands_, tribe - 1);
}
