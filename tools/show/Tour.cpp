/*
 * Leads a player through a fixed series of stops that share two sets: unseen_, the screen names
 * still to be met, and told_, the texts already printed. The constructor fills unseen_ from the
 * templates, each glance strikes out the names the player sees, and Walk reports what remains. A
 * runtime_error in a stop's commands is printed like a flaw, so the walk goes on to the next stop.
 */
#include "tools/show/Tour.h"

#include "battle/lane/UnitBaseManager.h"
#include "engine/objects/SceneObject.h"
#include "engine/templates/Templates.h"
#include "tools/show/Flaws.h"
#include "ui/popups/PopupManager.h"

#include <cstdio>

Tour::Tour(Player& player, const Sandbox& sandbox, Commands commands, std::string prefix)
    : player_(player),
      sandbox_(sandbox),
      commands_(std::move(commands)),
      prefix_(std::move(prefix))
{
    for (const char* folder : {"Prefabs/2_UI/Popup", "Prefabs/2_UI/Page", "Prefabs/4_Platform"})
        for (const std::string& path : Templates::Below(folder)) unseen_.insert(Templates::Original(path)->Name());
    for (const char* ofSamples : {"PlatformBanner", "krv_helper_moregame"}) unseen_.erase(ofSamples); // the game opens neither
}

bool Tour::Walk()
{
    for (const auto part : {&Tour::Arrival, &Tour::Board, &Tour::Shop, &Tour::Heroes, &Tour::Dispatches, &Tour::Catacomb,
             &Tour::Raid, &Tour::Menus, &Tour::Profile, &Tour::Guide, &Tour::Dialogs, &Tour::Return})
        (this->*part)();
    // Only after the last stop is the set final. Tell puts these names into told_ too, so one
    // screen without a stop is enough to make Walk return false.
    for (const std::string& name : unseen_) Tell("no stop shows", name);
    return told_.empty();
}

void Tour::Stop(const std::string& name, const std::string& commands)
{
    Glance(name, commands);
    if (prefix_ != "-") player_.Save(prefix_ + name + ".png");
}

void Tour::Glance(const std::string& name, const std::string& commands)
{
    try
    {
        commands_(commands);
        // Commands with "wait" anywhere in them set their own time, as the default "wait 1" does.
        if (commands.find("wait") == commands.npos) player_.Wait(1); // for it to come to rest
    }
    catch (const std::runtime_error& failure)
    {
        Tell(name, failure.what());
    }
    for (const std::string& flaw : FlawsOnScreen()) Tell(name, flaw);
    // Looks once, after the commands: a screen they open and close again has to be caught by a
    // stop of its own.
    std::erase_if(unseen_, [this](const std::string& screen) { return player_.Sees(screen); });
}

PopupManager& Tour::CloseAllWindows()
{
    PopupManager::Instance().RemoveAllCanvasPopup(); // some ignore the back key
    player_.Wait(0.7);
    player_.CloseWindows();
    UnitBaseManager::Instance().SetSpeed(0); // a lost stage would open its advice over any screen
    return PopupManager::Instance();
}

void Tour::Tell(const std::string& where, const std::string& flaw)
{
    if (told_.insert(flaw).second)
        std::printf("%s: %s\n", where.c_str(), flaw.c_str()); // once, though it lies behind many popups
}
