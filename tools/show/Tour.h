// A walk through all the game's tabs, pages and popups with a well-grown account, to look at them. It prints their flaws
// (Flaws.h), and each popup, page or sheet of the phone that it has not come by: a new one needs a stop in Tour.Stops.cpp.
#pragma once

#include "tools/player/Player.h"

#include <set>

class PopupManager;

class Tour
{
public:
    using Commands = std::function<void(const std::string& line)>; // does those of `show`

    // Each screen is saved as PREFIXname.png, unless the prefix is "-".
    Tour(Player& player, const Sandbox& sandbox, Commands commands, std::string prefix);
    bool Walk(); // true when there was nothing to print

private:
    // ---- the way, in its order ----

    void Arrival();
    void Board();
    void Shop();
    void Heroes();
    void Dispatches();
    void Catacomb();
    void Raid();
    void Menus();
    void Profile();
    void Guide();
    void Dialogs();
    void Return();

    // ---- each goes on from where the player is ----

    void Stop(const std::string& name, const std::string& commands = "wait 1");
    void Glance(const std::string& name, const std::string& commands); // without a picture: one of many that are alike
    PopupManager& CloseAllWindows();                                   // the manager can open the next one
    void AddRivals();

    void Tell(const std::string& where, const std::string& flaw);

    Player& player_;
    const Sandbox& sandbox_;
    Commands commands_;
    std::string prefix_;
    std::set<std::string> unseen_, told_;
};
