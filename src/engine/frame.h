// One frame after another: what runs in which order stands in frame.cpp. Step, Run and the clocks are told in engine.h.
#pragma once

void EndFrames(); // the clocks go back to the start, when the engine closes
