// Setters of interface elements that forgive a missing one: a warning is written, and nothing else happens.
#pragma once

#include "engine/animation/Tween.h"
#include "engine/drawing/Image.h"
#include "engine/drawing/Text.h"
#include "scene/GUtil.Objects.h"

#include <functional>
#include <string>
#include <string_view>

namespace UIUtil
{
// ---- labels ----

// A label with a TextTable takes the text as an id, if there is one. "\n" written with two characters breaks the line.
void SetUI_Text(const Ref<Text>& co, std::string_view text);
void SetUI_Text(ObjectOf parent, std::string_view path, std::string_view text);
void SetUI_TextNumber(const Ref<Text>& co, const FormatArg& num);
void SetUI_TextAddListner(const Ref<Text>& co, std::string_view text); // never an id
std::string GetUI_Text(const Ref<Text>& co);

void SetUI_TextColor(const Ref<Text>& co, Color color);
void SetUI_TextColor(const Ref<Text>& co, std::string_view hexcolor); // "#f80", "#ff8800cc", "red"; stays when it is none
void SetUI_TextColor(const Ref<Text>& co, std::string_view text, Color color);
void SetUI_TextColor(const Ref<Text>& co, uint8_t r, uint8_t g, uint8_t b, uint8_t a);
void SetUI_TextColor(const Ref<Text>& co, std::string_view text, uint8_t r, uint8_t g, uint8_t b, uint8_t a);
void SetUI_TextAlpha(const Ref<Text>& co, float a);

// ---- pictures ----

void SetUI_ImageSprite(const Ref<Image>& co, const Sprite& spr); // a missing sprite changes nothing
void SetUI_ImageColor(const Ref<Image>& co, Color color);
void SetUI_ImageAlpha(const Ref<Image>& co, float a);
void SetUI_ImageFillAmount(const Ref<Image>& co, float rate); // 0 to 1
void SetUI_ImageFillAmount(const Ref<Image>& co, double cur, double max);
}

namespace TweenExtension
{
Tween DelayedCall(float delay, std::function<void()> callback, bool ignoreTimeScale = false); // Stop takes it back
}

namespace ClipboardExtension
{
void CopyToClipboard(const std::string& str);
}

namespace ClipboardHelper
{
std::string CLIPBOARD();
inline void CLIPBOARD(const std::string& text) { ClipboardExtension::CopyToClipboard(text); }
}
