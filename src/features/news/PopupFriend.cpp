/*
 * Registers the popup and its panel, which have no behaviour themselves.
 */
#include "features/news/PopupFriend.h"

COMPONENTS(PopupFriend, PopupFriendPannel)
