// What the demo screens of the publisher's platform share. Their buttons each call one operation of QXPlugController, and what
// comes back goes into the log. The game opens none of them; `show scene QXExampleScene` does.
#pragma once

#include "base/Text.h"
#include "platform/publisher/QXPlugController.h"

class DemoScreen : public Component
{
public:
    static void Init(); // starts the platform
    void OnCreated() override;
    void OnDestroyed() override { StopListening(); }

    // These log like the events that a screen listens to, but no event brings them.
    static void OnProfileChange(const std::string& reply) { Logs("OnProfileChange")(reply); }
    static void OnIncompletePurchase(const std::string& reply) { Logs("OnIncompletePurchase")(reply); }

protected:
    using Listener = QXEventHandler::OnListener;

    static QXPlugController& Bridge() { return QXPlugController::Instance(); }
    static Listener Logs(const std::string& heading); // with the answer below it
    static QXEventHandler Logs(const std::string& success, const std::string& fail) { return {Logs(success), Logs(fail)}; }
    static void AskForPermissions(const QXEventHandler& handler); // camera, phone and accounts, as far as they are missing

    // Logs an event of the platform under its name, and then hands it to `then`.
    void Listen(QXEvent QXPlugController::*event, const std::string& name, Listener then = {});
    void StopListening();

private:
    std::vector<QXEvent QXPlugController::*> heard_;
};
