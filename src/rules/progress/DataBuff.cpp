/*
 * Finds the slot of a buff and keeps levels from going below zero.
 */
#include "rules/progress/DataBuff.h"

#include <algorithm>

int DataBuff::BuffValue(eDataBuff edatabuff) const
{
    // getshinytier is 1 and takes slot 0; none becomes -1 and is refused.
    const int place = int(edatabuff) - 1;
    return place >= 0 && place < int(Buff.size()) ? std::max(0, Buff[size_t(place)]) : -1;
}

void DataBuff::SetBuffValue(eDataBuff edatabuff, int value)
{
    const int place = int(edatabuff) - 1;
    if (place >= 0 && place < int(Buff.size())) Buff[size_t(place)] = std::max(0, value);
}
