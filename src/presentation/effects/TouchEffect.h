// What a touch leaves anywhere on the screen: marks that follow the finger, a click, and the time of the last touch, for which
// the screen saver and the board's automatic moves wait. A touch beside an open menu folds it.
#pragma once

#include "ui/RectTransformBehaviour.h"

#include <string>

struct Touch;

class TouchEffect : public RectTransformBehaviour
{
public:
    static constexpr float TOUCHTIME = 0.5f; // seconds of a mark's life

    std::string mTemplates; // path of the mark

    void OnFirstFrame() override;
    void OnFrame() override;
    FIELDS_OF(RectTransformBehaviour, mTemplates)

private:
    void Begin(Vector2 place);
    void Move(Vector2 place);
    void Mark(Vector2 place);

    Vector2 mMouseposition;
    double mPrevTime = 0; // of the last mark
};
