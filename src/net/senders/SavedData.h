// The player's clock and his first times, as the server keeps them.
#pragma once

struct SavedClock;
struct SavedFlags;

void Fill(SavedClock& saved); // from the player
void Fill(SavedFlags& saved);
void SetSaveData(const SavedClock& saved); // to the player; what is empty changes nothing
void SetSaveCheck(const SavedFlags& saved);
