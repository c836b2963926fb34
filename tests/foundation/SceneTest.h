// What the tests of scene helpers share: an engine that only counts, and the warnings that were written.
#pragma once

#include "base/Log.h"
#include "engine/Engine.h"

#include <gmock/gmock.h>

class SceneTest : public testing::Test
{
protected:
    SceneTest()
    {
        Engine::Open({.isDrawing = false});
        SetLogQuiet(true);
        listener_ = AddLogListener([this](LogKind kind, const std::string& line) {
            if (kind != LogKind::Info) warnings.push_back(line);
        });
    }
    ~SceneTest() override
    {
        Engine::Close();
        RemoveLogListener(listener_);
        SetLogQuiet(false);
    }

    std::vector<std::string> warnings;

private:
    int listener_;
};
