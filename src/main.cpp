// The game as a person starts it. Settings can be given on the command line as name=value.
#include "base/Log.h"
#include "base/Text.h"
#include "base/storage/Settings.h"
#include "engine/Engine.h"
#include "engine/objects/Scenes.h"

int main(int count, char** arguments)
{
    for (int i = 1; i < count; i++)
    {
        const auto parts = Split(arguments[i], '=');
        if (parts.size() == 2) Settings::Set(std::string(parts[0]), std::string(parts[1]));
    }
    try
    {
        Engine::Open({.title = "Brindlemoor",
            .contentFolder = Settings::Get("packed_folder", "build/content"),
            .dataFolder = Settings::UserFolder()});
        if (Scenes::Load("Boot")) Engine::Run();
        Engine::Close();
    }
    catch (const std::exception& error)
    {
        LogError("Brindlemoor can't start: {0}", error.what());
        return 1;
    }
}
