/*
 * Compiles the otherwise empty singleton that outlives its scenes as a component.
 */
#include "startup/GameManager.h"

COMPONENTS(GameManager)
