// Ids of special heroes: three fish, each of a higher grade, and a human.
#pragma once

constexpr int Eel = 2'202'001, Carp = 2'203'002, Shark = 2'204'003, Knight = 2'103'004;
