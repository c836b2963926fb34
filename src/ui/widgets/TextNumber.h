// Labels that look after themselves: numbers in their short form, "1234/56K", alone or on a picture, and texts that take turns.
#pragma once

#include "engine/drawing/Text.h"
#include "ui/RectTransformBehaviour.h"

class TextNumber : public Component
{
public:
    using Numbers = std::vector<int64_t>;
    static constexpr int64_t MINVALUE = 10'000; // from here on a number is shortened

    void SetNumber(Numbers numbers);
    static void SetNumber(const Ref<TextNumber>& co, Numbers numbers);
    void SetText();

    std::string mDiv = "/";
    Ref<Text> mTxt; // without one it takes its own, and the numbers that stand there
    Numbers mLstValue;

    void OnCreated() override;
    FIELDS(mDiv, mTxt, mLstValue)
};

class ImageNumber : public RectTransformBehaviour // with a TextNumber in its child "Text"
{
public:
    void SetNumber(TextNumber::Numbers numbers);
    static void SetNumber(const Ref<ImageNumber>& co, TextNumber::Numbers numbers);

    void Reset() override { Create_Obj(); }
    FIELDS_OF(RectTransformBehaviour)

protected:
    void OnFirstUse() override;

private:
    Ref<TextNumber> mTxtNumber;
};

class TextTimer : public Component
{
public:
    std::vector<std::string> mArrString;
    float mTime = 1; // seconds for each; 0: the first stays
    Ref<Text> mTxt;

    void OnCreated() override;
    void OnFixedStep() override;
    FIELDS(mArrString, mTime, mTxt)

private:
    float mUpdateTime = 0;
    size_t mCurString = 0;
};
