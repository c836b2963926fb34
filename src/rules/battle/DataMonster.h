// A monster of a wave or a mode: who, and at which level.
#pragma once

#include <cstdint>
#include <memory>
#include <string_view>

class DataHero;

struct DataMonster
{
    int32_t ID = 0; // 0: nobody
    int32_t Level = 1;

    DataMonster() = default;
    DataMonster(int id, int level) : ID(id), Level(level) {}
    explicit DataMonster(std::string_view text); // "3101005,40"

    bool IsEmpty() const { return ID == 0; }
    std::shared_ptr<DataHero> MakeHero() const; // ready to fight; none for nobody
};
