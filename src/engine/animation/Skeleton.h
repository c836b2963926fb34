// A figure: pictures on bones that animations move, in the world or on a screen. What it looks like and how it moves is
// shared data (SkeletonData.h). In the world it stands at its object's place, on a screen on the lower edge of its rectangle.
//
//     figure->SetSkin("default");
//     figure->Play("attack_1", false);
//     figure->PlayNext("idle", true);
//     figure->onEvent = [this](const std::string& event) { ... };
#pragma once

#include "engine/animation/SkeletonData.h"
#include "engine/drawing/Graphic.h"
#include "engine/sprites/Sprite.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

class Skeleton : public Graphic
{
public:
    std::string data;      // resource path: "Skeletons/wolf"
    std::string animation; // with which it starts; empty: it rests
    bool isLooping = true; // whether that one repeats
    float timeScale = 1;
    float lean = 0; // its picture is sheared to the right by this share of the height; its bones stay

    const SkeletonData* Data();                             // null when there is none
    void SetData(std::shared_ptr<const SkeletonData> made); // in place of what lies at that path

    // Starts afresh with the settings above: the default skin, at rest, its own animation from the beginning.
    void Restart();

    bool SetSkin(std::string_view name); // false when there is none of that name; the old one stays
    void RestSlots();
    void Rest(); // bones and slots, as they stand without an animation

    // One animation plays at a time, without a change-over. False when there is none of that name; the old one goes on.
    bool Play(std::string_view name, bool isRepeating);
    bool PlayNext(std::string_view name, bool isRepeating); // after what plays now; a repeating one then ends with its round
    void Stop();                                            // leaves the figure as it stands
    void Apply();                                           // shows at once what the animation says for now, without any notice

    // Told only while the figure moves on by itself in a frame, so that the start of an animation that was set earlier still
    // arrives. Each may play another animation, deactivate the figure or destroy it.
    std::function<void(const std::string& animation)> onStarted;
    std::function<void(const std::string& event)> onEvent;

    std::optional<Vector2> BonePlace(std::string_view name); // in the object's own units

    void Draw(Painter& painter, const Matrix& place, float alpha) override;
    Vector2 PreferredSize() override; // of the figure at rest
    void OnCreated() override;
    void OnAnimate() override;
    FIELDS_OF(Graphic, data, animation, isLooping, timeScale)

private:
    struct Playing
    {
        const SkeletonData::Animation* animation = nullptr;
        bool isRepeating = false;
        float time = 0;
        bool isNew = true; // its start has not been told
    };
    struct Notice
    {
        bool isStart;
        const std::string* name;
    };

    bool Ready();
    void Advance(float seconds, std::vector<Notice>& notices);
    Matrix FromPixels() const; // to the object's own units

    std::shared_ptr<const SkeletonData> data_;
    std::string loaded_; // the path of `data_`
    SkeletonPose pose_;
    int skin_ = -1;
    std::vector<Sprite> sprites_; // by slot
    Playing now_;
    std::vector<Playing> next_;
    uint32_t plays_ = 0; // counts what is played, so that notices of a replaced animation end
};
