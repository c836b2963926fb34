// What all figures of one kind share: bones, pictures on them, skins and animations. Read once from a text such as
//
//     like two-legged                                the lines of another skeleton stand here
//     bone head  chest  -4 40                        at x y from its parent; turn and size may follow. Named again: moved
//     slot arm   arm elbow                           drawn in this order; its picture bends along several bones
//     skin default
//       head  Figures/wolf  0 30  size .8            middle of the picture from the slot's first bone
//     animation walk .8
//       chest turn  0:2  .4:-2  .8:2                 see Keys.h; added to where the bone rests
//       event action_1 .4
//     animation skill_1 is attack_1
//     animation die                                  without a length: more for one that stands elsewhere
//
// Lengths are pixels (100 are one unit of the world), y goes up, angles are degrees, counter-clockwise.
#pragma once

#include "engine/Geometry.h"
#include "engine/animation/Keys.h"

#include <array>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

struct BoneForm // how a bone stands to its parent
{
    float x = 0, y = 0, turn = 0, wide = 1, tall = 1;
    Matrix Placed() const;
};

class SkeletonData
{
public:
    struct Bone
    {
        std::string name;
        int parent = -1; // stands before its children
        BoneForm rest;
        Matrix place;   // at rest, from the skeleton's origin
        Matrix unplace; // its inverse
    };
    struct Slot
    {
        std::string name;
        std::vector<int> bones;
        float alpha = 1;
    };
    struct Picture
    {
        std::string sprite; // none: the slot shows nothing
        BoneForm form;
        Color tint;
    };
    struct Skin
    {
        std::string name;
        std::vector<Picture> pictures; // by slot
    };
    struct Track
    {
        enum Property : uint8_t
        {
            X,
            Y,
            Turn,
            Wide,
            Tall,
            Size,
            Alpha
        } property;
        int target; // a slot for Alpha, else a bone
        Keys keys;
    };
    struct Event
    {
        float time;
        std::string name;
    };
    struct Animation
    {
        std::string name;
        float duration = 0;
        std::vector<Track> tracks;
        std::vector<Event> events; // by time
    };

    // By resource path ("Skeletons/wolf"), kept for later callers. Null when there is none.
    static std::shared_ptr<const SkeletonData> Load(std::string_view path);

    // From such a text; `name` stands in log lines. A broken line is logged and left out.
    SkeletonData(std::string_view text, std::string_view name);

    int FindBone(std::string_view name) const; // -1 when absent; so do the next two
    int FindSlot(std::string_view name) const;
    int FindSkin(std::string_view name) const;
    const Animation* FindAnimation(std::string_view name) const; // null when absent

    std::vector<Bone> bones;
    std::vector<Slot> slots;
    std::vector<Skin> skins;
    std::vector<Animation> animations;

private:
    struct Reader;
};

// Where bones and slots are at one moment.
class SkeletonPose
{
public:
    void Rest(const SkeletonData& data); // the setup pose
    void RestSlots(const SkeletonData& data);
    void Apply(const SkeletonData& data, const SkeletonData::Animation& animation,
        float time); // what the animation doesn't move is at rest

    // The corners of a slot's picture of `size` pixels, four for each strip of it: a picture on one bone is one strip, one
    // on several bends along them.
    struct Corner
    {
        Vector2 place;
        float u, v; // shares of the picture, from its upper left
    };
    void Shape(const SkeletonData& data, size_t slot, const BoneForm& picture, Vector2 size, std::vector<Corner>& corners) const;

    std::vector<Matrix> bones; // from the skeleton's origin
    std::vector<float> alphas; // of the slots

private:
    std::vector<BoneForm> forms_;
    void Place(const SkeletonData& data);
};
