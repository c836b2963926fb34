// The game as a person starts it. Settings can be given on the command line as name=value.
#include "base/Log.h"
#include "base/storage/Files.h"
#include "base/storage/Settings.h"
#include "engine/Engine.h"
#include "engine/drawing/Window.h"
#include "engine/objects/Scenes.h"
#include "engine/sprites/Sprite.h"
#include "platform/local/ServerKeeper.h"

#include <csignal>
#include <cstdio>

namespace
{
void PrintOnlyFaults()
{
    SetLogQuiet(true);
    AddLogListener([](LogKind kind, const std::string& line) {
        if (kind != LogKind::Info) std::fprintf(stderr, "%s: %s\n", kind == LogKind::Error ? "error" : "warning", line.c_str());
    });
}

void Play()
{
    const std::string content = Settings::Get("packed_folder");
    Engine::Open({.title = "Brindlemoor", .contentFolder = content, .dataFolder = Settings::UserFolder()});
    if (const Sprite mark = Sprites::Find("Logo", "mark")) Window::SetIcon(mark->Read(128, 128));
    const bool hasContent = Scenes::Load("Boot");
    if (hasContent) Engine::Run();
    Engine::Close();
    if (!hasContent) throw std::runtime_error("its pictures and screens are not in " + content + "; ./play puts them there");
}
}

int main(int count, char** arguments)
{
    std::signal(SIGPIPE, SIG_IGN); // a log that nobody reads any more must not end the game before it has saved
    Settings::SetFrom(count, arguments);
    if (!Settings::IsOn("verbose")) PrintOnlyFaults();
    try
    {
        ClaimFolder(Settings::UserFolder());
        ServerKeeper server;
        std::vector<std::string> command(arguments, arguments + count); // the server gets the same settings
        command[0] = Settings::Get("server_program");
        if (!command[0].empty())
        {
            const std::string address = server.Start(command);
            if (address.empty()) return 1;
            Settings::Set("server_url", address);
        }
        Play();
    }
    catch (const std::exception& error)
    {
        std::fprintf(stderr, "Brindlemoor can't start: %s.\n", error.what());
        return 1;
    }
}
