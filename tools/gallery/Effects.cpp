// Particle effects, each played again and again.
#include "tools/gallery/Gallery.h"

#include "engine/Resources.h"
#include "engine/animation/ParticleSystem.h"

namespace
{
// Looks every 1.5 seconds whether its effect has ended and only then starts it again. An effect is
// thus never cut off: one of 2 seconds is still playing at the first look and starts anew at 3.
class Replayed : public Component
{
public:
    Ref<ParticleSystem> effect;
    void OnFirstFrame() override { Start(Play()); }

private:
    Routine Play()
    {
        for (;;)
        {
            if (!effect->IsPlaying()) effect->Play();
            co_await Seconds(1.5);
        }
    }
};
COMPONENTS(Replayed)

void ShowEffects(const std::string& which)
{
    Ground({0.33f, 0.27f, 0.48f, 1});
    int index = 0;
    for (const std::string& path : Resources::TextsBelow("Effects"))
    {
        if (path.find(which) == std::string::npos) continue;
        // Four to a row, counting only the effects that are shown: index 5 lands at (404, 500).
        const Vector2 place{float(index % 4) * 264 + 140, float(index / 4) * 300 + 200};
        SceneObject* object = NewNode(path, place);
        auto* effect = object->Add<ParticleSystem>();
        effect->effect = path;
        object->Add<Replayed>()->effect = effect;
        Label(path.substr(path.find('/') + 1), {place.x - 120, place.y + 70}, 30);
        index++;
    }
}

const GalleryPage effects("effects", "every particle effect; WHICH: part of their names", ShowEffects);
}
