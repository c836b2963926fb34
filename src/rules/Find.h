// How far something has come: a quest, a dispatch, the next level of a buff.
#pragma once

enum class eFind
{
    none,     // there is no such thing, or it has not begun
    find,     // under way
    complete, // done, its reward waits
    max,      // its reward is taken
};
