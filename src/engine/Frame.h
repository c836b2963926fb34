// One frame after another: what runs in which order stands in Frame.cpp. Step, Run and the clocks are told in Engine.h.
#pragma once

bool IsQuitPutOff(); // somebody needs frames to get ready for the end

void EndFrames(); // the clocks go back to the start, when the engine closes
