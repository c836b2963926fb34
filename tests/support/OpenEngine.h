// The fixture of all tests that need the engine: it is open, counts without drawing, on a screen of 1080 x 1920.
#pragma once

#include "base/Log.h"
#include "base/storage/TemporaryFolder.h"
#include "engine/Engine.h"
#include "engine/Screen.h"
#include "engine/Touches.h"
#include "engine/system/Network.h"
#include "tests/support/Ground.h"

#include <fstream>

class OpenEngine : public testing::Test
{
    TemporaryFolder temporary_;

protected:
    OpenEngine() { Open({.isDrawing = false}); }
    ~OpenEngine() override
    {
        Engine::Close();
        Network::SetReachable(true);
    }

    void Write(const std::string& name, const std::string& text) const // a file in `folder`
    {
        std::filesystem::create_directories((folder / name).parent_path());
        std::ofstream(folder / name) << text;
    }
    void OpenFolder() const { Open({.isDrawing = false, .contentFolder = folder}); } // anew, with `folder` as the content
    static void Open(const Engine::Settings& settings)                               // anew
    {
        Engine::Close();
        Screen::SetSize(Screen::DesignSize);
        Engine::Open(settings);
    }

    static void Pass(double seconds) { Engine::Step(int(seconds * 60) + 1); } // and a little more
    static void Tap(Vector2 pixel)
    {
        Touches::Press(pixel);
        Engine::Step();
        Touches::Release();
        Engine::Step();
    }

    const std::filesystem::path folder = temporary_.Path();
    std::vector<std::string>& faults = Ground::Faults();
};
