/*
 * Lists the two ranking components, which have no behaviour yet.
 */
#include "features/news/PopupRanking.h"

COMPONENTS(PopupRanking, PopupRankingPannel)
