// What a refusal of the game server means to the game: a row of the table error_code.
#pragma once

#include "collections/KeyPairOfList.h"

#include <cstdint>
#include <string>
#include <string_view>

struct WebErrorCode
{
    std::string ErrorName;
    int32_t ErrorCode = 0;
    bool IsStart = false; // the game starts again after the message
    bool IsQuit = false;
    int32_t StringID = 0; // the message; 0: none

    bool IsError(std::string_view name) const { return ErrorName == name; }
    std::string ToError() const; // "wronggold[12] = False"

    inline static KeyPairOfList<int, WebErrorCode> mLstWebErrorCode; // by code, the first counts
};
