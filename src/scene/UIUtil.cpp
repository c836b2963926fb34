/*
 * Changes labels and pictures through references that may be empty, and wraps delayed calls and
 * the clipboard. Each setter ends in one helper that applies the change at once or logs a warning.
 * Text takes one of two ways: through Show, where a TextTable on the same object may treat it as
 * an id, or directly to the label, where that table isn't told.
 */
#include "scene/UIUtil.h"

#include "engine/system/Platform.h"
#include "scene/TextTable.h"
#include "scene/Vectors.h"

#include <algorithm>

namespace
{
constexpr char NoText[] = "UI Text Null", NoImage[] = "UI Image Null";

// Does something with the element, or writes the warning that it is missing.
template<class T, class To> void Change(const Ref<T>& co, const char* warning, const To& change)
{
    if (T* element = co.Get()) change(*element);
    else GUtil::Warning_NoObj(warning);
}

void Show(Text& label, std::string_view text)
{
    // The table remembers what it is given here, so a known id follows later changes of the
    // language.
    if (auto* table = label.Owner()->Get<TextTable>()) table->ChangeTableText(text);
    else label.SetText(text);
}

std::string WithBreaks(std::string_view text)
{
    std::string broken;
    // Each round moves the part before the break over and cuts it off with the two characters of
    // the break; what is left is added at the end. Other backslashes stay as they are.
    for (size_t at = text.find("\\n"); at != std::string_view::npos; at = text.find("\\n"))
    {
        broken += std::string(text.substr(0, at)) + "\n";
        text.remove_prefix(at + 2);
    }
    return broken + std::string(text);
}
}

namespace UIUtil
{
void SetUI_Text(const Ref<Text>& co, std::string_view text)
{
    Change(co, NoText, [text](Text& label) {
        // Most texts hold no backslash and are passed on without building a new string.
        if (text.find('\\') == std::string_view::npos) Show(label, text);
        else Show(label, WithBreaks(text));
    });
}

void SetUI_Text(ObjectOf parent, std::string_view path, std::string_view text)
{
    SetUI_Text(GUtil::GetChild<Text>(parent, path), text);
}

void SetUI_TextNumber(const Ref<Text>& co, const FormatArg& num)
{
    // Goes through Show, so on a label with a TextTable a number that is an id shows that id's
    // text.
    Change(co, "UI TextNumber Null", [&num](Text& label) { Show(label, GUtil::SafeString(num)); });
}

void SetUI_TextAddListner(const Ref<Text>& co, std::string_view text)
{
    // Adds no listener, but sets the text with its breaks. A TextTable on the label keeps its
    // earlier id, and ResetTable can bring that text back.
    Change(co, NoText, [text](Text& label) { label.SetText(WithBreaks(text)); });
}

std::string GetUI_Text(const Ref<Text>& co)
{
    std::string text;
    Change(co, NoText, [&text](const Text& label) { text = label.text; });
    return text;
}

void SetUI_TextColor(const Ref<Text>& co, Color color)
{
    Change(co, NoText, [color](Text& label) { label.color = color; });
}

void SetUI_TextColor(const Ref<Text>& co, std::string_view hexcolor)
{
    Change(co, NoText, [hexcolor](Text& label) { GUtil::TryParseColor(hexcolor, label.color); });
}

void SetUI_TextColor(const Ref<Text>& co, std::string_view text, Color color)
{
    Change(co, NoText, [text, color](Text& label) {
        // Set directly, so neither ids nor written line breaks are handled here, unlike in
        // SetUI_Text.
        label.SetText(text);
        label.color = color;
    });
}

namespace
{
// The parameters are floats so that the division keeps its fraction: 51 becomes 0.2, where whole
// numbers would give 0.
Color ColorOfBytes(float r, float g, float b, float a) { return {r / 255, g / 255, b / 255, a / 255}; }
}

void SetUI_TextColor(const Ref<Text>& co, uint8_t r, uint8_t g, uint8_t b, uint8_t a)
{
    SetUI_TextColor(co, ColorOfBytes(r, g, b, a));
}

void SetUI_TextColor(const Ref<Text>& co, std::string_view text, uint8_t r, uint8_t g, uint8_t b, uint8_t a)
{
    SetUI_TextColor(co, text, ColorOfBytes(r, g, b, a));
}

void SetUI_TextAlpha(const Ref<Text>& co, float a)
{
    Change(co, NoText, [a](Text& label) { label.color.a = a; });
}

void SetUI_ImageSprite(const Ref<Image>& co, const Sprite& spr)
{
    // Without a sprite nothing happens, not even the warning for a missing image.
    if (spr) Change(co, NoImage, [&spr](Image& image) { image.sprite = spr; });
}

void SetUI_ImageColor(const Ref<Image>& co, Color color)
{
    Change(co, NoImage, [color](Image& image) { image.color = color; });
}

void SetUI_ImageAlpha(const Ref<Image>& co, float a)
{
    Change(co, NoImage, [a](Image& image) { image.color.a = a; });
}

void SetUI_ImageFillAmount(const Ref<Image>& co, float rate)
{
    Change(co, NoImage, [rate](Image& image) { image.fillAmount = std::clamp(rate, 0.0f, 1.0f); });
}

void SetUI_ImageFillAmount(const Ref<Image>& co, double cur, double max)
{
    // A maximum of zero or less gives an empty bar instead of a division by zero. 30 of 120 fills
    // 0.25, and 150 of 120 gives 1.25, which the other overload cuts to 1.
    SetUI_ImageFillAmount(co, max > 0 ? float(cur / max) : 0.0f);
}
}

Tween TweenExtension::DelayedCall(float delay, std::function<void()> callback, bool ignoreTimeScale)
{
    Tween wait = Tween::Delay(nullptr, delay);
    if (ignoreTimeScale) wait.InRealTime();
    return wait.Then(std::move(callback));
}

void ClipboardExtension::CopyToClipboard(const std::string& str) { Platform::SetClipboard(str); }

std::string ClipboardHelper::CLIPBOARD() { return Platform::Clipboard(); }
