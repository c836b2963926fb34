/*
 * Registers the popup and its panel, which have no behaviour themselves.
 */
#include "features/news/PopupEvent.h"

COMPONENTS(PopupEvent, PopupEventPannel)
