/*
 * Defines InitVipLevel as a single call that reports its own name.
 */
#include "base/log.h"
#include "state/rules/dataglobal.h"

void DataGlobal::InitVipLevel() { NotBuilt("DataGlobal::InitVipLevel"); }
