/*
 * Keeps labels in step with values held beside them. A TextNumber joins its numbers with mDiv and
 * rewrites its text on each SetNumber, an ImageNumber passes its numbers on to such a label in a
 * child, and a TextTimer goes round a list of texts by the clock. Values may be set before the
 * label exists; they are kept and written on creation.
 */
#include "ui/widgets/TextNumber.h"

#include "engine/drawing/Image.h"
#include "scene/UIUtil.h"

#include <algorithm>

COMPONENTS(TextNumber, ImageNumber, TextTimer)

namespace
{
// None at all when a piece is no whole number.
TextNumber::Numbers ReadNumbers(std::string_view text, std::string_view dividers)
{
    TextNumber::Numbers numbers;
    // With "12/345" the pieces start at 0 and 3, and the next start, 7, ends the loop. The <= lets
    // a divider at the end yield one more, empty piece.
    for (size_t start = 0; start <= text.size();)
    {
        // Each character of the dividers parts the text by itself. Without a further one, npos is
        // cut down to the end of the text.
        const size_t end = std::min(text.find_first_of(dividers, start), text.size());
        const auto number = ReadLong(text.substr(start, end - start));
        if (!number) return {};
        numbers.push_back(*number);
        start = end + 1;
    }
    return numbers;
}
}

void TextNumber::OnCreated()
{
    if (mTxt) return;
    mTxt = Owner()->GetOrAdd<Text>();
    // Numbers that were set before creation take precedence over those in the label.
    if (mLstValue.empty()) mLstValue = ReadNumbers(mTxt->text, mDiv);
    SetText();
}

void TextNumber::SetNumber(Numbers numbers)
{
    mLstValue = std::move(numbers);
    if (mTxt) SetText(); // else when it is created
}

void TextNumber::SetNumber(const Ref<TextNumber>& co, Numbers numbers)
{
    if (co) co->SetNumber(std::move(numbers));
    else GUtil::Warning_NoObj("SetNumber(null)");
}

void TextNumber::SetText()
{
    std::string text;
    for (size_t i = 0; i < mLstValue.size(); i++) text += (i ? mDiv : "") + GUtil::RoundAndFormat(mLstValue[i], MINVALUE);
    UIUtil::SetUI_Text(mTxt, text);
}

void ImageNumber::OnFirstUse()
{
    Owner()->GetOrAdd<Image>();
    mTxtNumber = GUtil::GetChild<TextNumber>(this, "Text");
}

void ImageNumber::SetNumber(TextNumber::Numbers numbers)
{
    // mTxtNumber is filled in OnFirstUse, so the set-up has to come before its use.
    Create_Obj();
    TextNumber::SetNumber(mTxtNumber, std::move(numbers));
}

void ImageNumber::SetNumber(const Ref<ImageNumber>& co, TextNumber::Numbers numbers)
{
    if (co) co->SetNumber(std::move(numbers));
    else GUtil::Warning_NoObj("SetNumber(null)");
}

void TextTimer::OnCreated()
{
    // A label given by the template keeps its own text until the first change.
    if (mTxt) return;
    mTxt = Owner()->GetOrAdd<Text>();
    UIUtil::SetUI_Text(mTxt, mArrString.empty() ? "" : mArrString[0]);
}

void TextTimer::OnFixedStep()
{
    if (mArrString.empty() || mTime == 0) return;
    mUpdateTime += Time::Delta();
    if (mUpdateTime < mTime) return;
    // The surplus is dropped, so a long step moves on by one text at most.
    mUpdateTime = 0;
    mCurString = (mCurString + 1) % mArrString.size();
    UIUtil::SetUI_Text(mTxt, mArrString[mCurString]);
}
