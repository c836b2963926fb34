#include "features/news/PopupRanking.h"

#include "ui/main/MainMenuManager.h"

COMPONENTS(PopupRanking, PopupRankingPannel)

void PopupRanking::OnClickProfile()
{
    Close();
    MainMenuManager::Instance().OnClickMyProfile();
}
