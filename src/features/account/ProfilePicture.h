// How a player is shown beside his name: on the main screen, in his profile and in rankings.
#pragma once

#include "engine/drawing/Image.h"

void ShowProfilePicture(const Ref<Image>& image, int index); // a number that no picture has leaves it as it is
std::string ShownName(const std::string& nickname);          // also of a player who has not named himself
