// One frame after another: what runs in which order stands in Frame.cpp. Step, Run and the clocks are told in Engine.h.
#pragma once

bool IsQuitPutOff(); // a component needs some more frames before the program can end

void EndFrames(); // the clocks go back to the start, when the engine closes
