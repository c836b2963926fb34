// Chance that changes smoothly, for what trembles or drifts.
#pragma once

float PerlinNoise(float x, float y); // 0 to 1, about one bump a unit; the same for the same point
