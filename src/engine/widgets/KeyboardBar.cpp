/*
 * Mirrors the text of the open touch keyboard each frame; the two buttons only finish the
 * keyboard, and the next frame, finding it no longer open, destroys the bar's object.
 */
#include "engine/widgets/KeyboardBar.h"

#include "engine/Engine.h"
#include "engine/Touches.h"
#include "engine/drawing/Text.h"
#include "engine/templates/Templates.h"

COMPONENTS(KeyboardBar)

void KeyboardBar::Show()
{
    // A call while a bar exists loads no second one.
    if (!Engine::FindComponent<KeyboardBar>()) Templates::Load("Prefabs/KeyboardBar", nullptr);
}

void KeyboardBar::OnClickDone() { TouchKeyboard::Finish(TouchKeyboard::Done); }
void KeyboardBar::OnClickCancel() { TouchKeyboard::Finish(TouchKeyboard::Cancelled); }

void KeyboardBar::OnFrame()
{
    if (TouchKeyboard::GetStatus() != TouchKeyboard::Open) return Owner()->Destroy();
    Owner()->SetLastSibling(); // over all canvases
    if (Written) Written->SetText(TouchKeyboard::Shown());
}
