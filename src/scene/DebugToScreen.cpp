#include "scene/DebugToScreen.h"

#include "engine/drawing/Text.h"
#include "engine/objects/SceneObject.h"
#include "foundation/GLog.h"

COMPONENTS(DebugToScreen)

void DebugToScreen::OnEnabled()
{
    listener_ = AddLogListener([this](LogKind kind, const std::string& message) {
        myLog += Format("\n [{0}] : {1}", GLog::KindNames[int(kind)], LogLine(kind, message));
    });
}

void DebugToScreen::OnDisabled() { RemoveLogListener(listener_); }

// Not in the listener: a message may come while labels are being drawn.
void DebugToScreen::OnLateFrame()
{
    Text* label = Owner()->GetOrAdd<Text>();
    label->markup = false;
    label->SetText(myLog);
}
