// The states of an animator and what moves in each. Read from a text such as
//
//     # A panel that comes from below.
//     state closed                                  the first one is where it begins
//       .      y      0:-900                        Keys.h; added to where the node stands
//     state open .7 on Open                         so long; entered by a trigger, from any other state
//       .      y      0:-900  over .5:0
//       Title  alpha  .4:0  .6:1
//       call UpdateSpecialHeroText .6               an operation of the animator's object, or the nearest above
//     state close .6 on Close from open then closed
//     state glow 1 repeat if Shown                  as soon as that is true; "unless Shown": false
//     state show .3 on Show sets Shown              makes it true; "clears Shown": false
//     state jump is open                            the same movements
//
// A node is "." (the animator's own), a name below it, or a path; "*" stands for every child. What moves: x, y, turn, wide,
// tall, size, alpha, active, or a number among the fields of its components, such as fillAmount. What a state does not
// mention stays as the one before has left it.
#pragma once

#include "engine/animation/Keys.h"
#include "engine/templates/BoundCall.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

class ClipSet
{
public:
    enum class Movement
    {
        X,
        Y,
        Turn,
        Wide,
        Tall,
        Alpha,
        Active,
        Number // among the fields of the node's components
    };
    struct Track
    {
        std::string node;
        Movement movement;
        std::string field; // the name of that number
        Keys keys;
    };
    struct Call
    {
        float time;
        BoundCall call;
    };
    struct State
    {
        std::string name;
        float length = 0;
        bool repeats = false;
        std::string trigger, from, then, condition, sets, clears;
        bool wanted = true; // what the condition must be
        std::vector<Track> tracks;
        std::vector<Call> calls; // by time
    };

    static std::shared_ptr<const ClipSet> Load(std::string_view path); // "Clips/panel"; null when there is none
    ClipSet(std::string_view text, std::string_view name);             // a broken line is logged and left out

    int Find(std::string_view state) const; // -1 when absent
    std::vector<State> states;
};
