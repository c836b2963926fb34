/*
 * Names GameManager in COMPONENTS; there is no other code here.
 */
#include "startup/gamemanager.h"

COMPONENTS(GameManager)
