// The two plainest demo screens of the publisher's platform: a title and two columns of buttons that they make themselves. They
// stand in the scenes "QXSampleScene" and "QXSampleAnotherScene", and lead to each other.
#pragma once

#include "platform/samples/DemoScreen.h"

class DemoMenu : public DemoScreen
{
protected:
    struct Entry
    {
        std::string text;
        std::function<void()> action{};
        std::optional<std::string> log{}; // what a press writes, when that is not the text; "" for nothing
    };

    void Build(const std::string& title, const std::vector<Entry>& left, const std::vector<Entry>& right);
    void ListenToStore(const std::string& retryName, Listener retry);
    static void Say(const std::string& line);

private:
    void BuildColumn(float x, const std::vector<Entry>& entries);
};

class QXMenuScript : public DemoMenu
{
public:
    void OnFirstFrame() override;
};

class QXAnotherMenuScript : public DemoMenu
{
public:
    void OnFirstFrame() override;

private:
    static void FinishRetried(const std::string& reply);
    static void TurnConsentsOver();
};
