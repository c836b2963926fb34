// What a build that plays without the server (ConstClass::ISNOTPACKET) does by itself, beside the operations of the same kind in
// DataUserMgr, DataTime and DataGlobal.
#pragma once

namespace WithoutServer
{
void DrawHeroTaming(int slot); // a new offer, without tries
void DrawMissingHeroTaming();  // for every slot that has none

// The whole of the player's state, in the stored preferences.
void SaveState();
void LoadState(); // what is not there stays as it is
}
