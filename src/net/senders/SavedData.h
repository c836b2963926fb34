// The player's clock and his first times, as the server keeps them.
#pragma once

struct SavedClock;
struct SavedFlags;

void Fill(SavedClock& saved); // from the player
void Fill(SavedFlags& saved);
void SetSaveData(const SavedClock& saved); // to the player
void SetSaveCheck(const SavedFlags& saved);
