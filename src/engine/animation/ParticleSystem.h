// Many small pictures that fly, fall and fade: sparks, bubbles, dust. What they are like stands in a file (ParticleData.h).
#pragma once

#include "engine/animation/ParticleData.h"
#include "engine/drawing/Graphic.h"

#include <memory>
#include <string>
#include <vector>

class ParticleSystem : public Graphic
{
public:
    std::string effect;      // resource path: "Effects/hit"
    bool playsAtOnce = true; // each time the object becomes active
    float speed = 1;
    float lifetime = 1;      // all lives are so many times longer
    bool isUnscaled = false; // goes on while the game stands still

    void Play();                                  // from the beginning; what still flies goes on
    void Stop();                                  // no new ones
    void Clear();                                 // what flies is gone
    bool IsPlaying() const { return isPlaying_; } // new ones still come
    int Count() const;                            // particles that fly now
    float LongestLife();                          // seconds that one of them lives at most

    void SetData(std::shared_ptr<const ParticleData> made); // in place of what lies at that path

    void Draw(Painter& painter, const Matrix& place, float alpha) override;
    void OnEnabled() override;
    void OnDisabled() override { Clear(); }
    void OnAnimate() override;
    FIELDS_OF(Graphic, effect, playsAtOnce, speed, lifetime, isUnscaled)

private:
    struct Particle
    {
        Vector2 place, speed;
        float age, life, turn, spin, size;
        Color tint;
    };
    struct Part
    {
        std::vector<Particle> particles;
        float owed = 0; // shares of a particle that the rate has not made yet
    };

    bool Ready();
    void Make(size_t part, int count);
    void Emit(size_t part, float from, float to);
    float UnitsPerPixel() const;

    std::shared_ptr<const ParticleData> data_;
    std::string loaded_;
    std::vector<Part> parts_;
    float time_ = 0; // since it began to play
    bool isPlaying_ = false;
};
