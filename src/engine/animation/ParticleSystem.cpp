/*
 * Runs and draws the particles of an effect. Each frame OnAnimate moves the living ones, removes
 * those whose life is over and lets Emit decide how many are due, which Make then creates. Draw
 * only reads what is there. The parts here and those of the data go by the same index, so they
 * must be replaced together. Places and speeds are in pixels and become units of the world only
 * through UnitsPerPixel.
 */
#include "engine/animation/ParticleSystem.h"

#include "base/Random.h"
#include "engine/Engine.h"
#include "engine/TextLines.h"
#include "engine/drawing/Painter.h"
#include "engine/drawing/SpriteRenderer.h"

#include <algorithm>

COMPONENTS(ParticleSystem)

namespace
{
// Particles have dice of their own: what is drawn must not change what happens in the game.
Random& Chance()
{
    // One row of numbers for all systems, begun from a fixed seed.
    static Random random(1);
    return random;
}
float Between(ParticleRange range) { return range.low + (range.high - range.low) * Chance().Between(0.0f, 1.0f); }
}

bool ParticleSystem::Ready() { return KeepLoaded(*this, effect, loaded_, data_); }

void ParticleSystem::SetData(std::shared_ptr<const ParticleData> made)
{
    loaded_ = effect;
    data_ = std::move(made);
    // Drops all living particles and makes one empty part for each in the data. Without data there
    // is none, so the loop in Draw never reaches the null pointer.
    parts_.assign(data_ ? data_->parts.size() : 0, {});
}

float ParticleSystem::LongestLife() { return Ready() ? data_->LongestLife() * lifetime : 0; }
float ParticleSystem::UnitsPerPixel() const { return Owner()->IsRect() ? 1 : 1 / PixelsPerUnit; }

int ParticleSystem::Count() const
{
    size_t count = 0;
    for (const Part& part : parts_) count += part.particles.size();
    return int(count);
}

void ParticleSystem::OnEnabled()
{
    if (playsAtOnce) Play();
}

void ParticleSystem::Play()
{
    // Without an effect it stays off. Particles that are still alive from before go on living.
    isPlaying_ = Ready();
    time_ = 0;
    // The fraction left from the last run must not count in the new one.
    for (Part& part : parts_) part.owed = 0;
}

// Only ends the making of new ones; the others live out their time.
void ParticleSystem::Stop() { isPlaying_ = false; }

void ParticleSystem::Clear()
{
    Stop();
    for (Part& part : parts_) part.particles.clear();
}

void ParticleSystem::OnAnimate()
{
    if (!Ready()) return;
    // A negative speed counts as standing still.
    const float seconds = (isUnscaled ? Time::RealDelta() : Time::Delta()) * std::max(speed, 0.0f);
    for (size_t i = 0; i < parts_.size(); i++)
    {
        const ParticlePart& made = data_->parts[i];
        std::vector<Particle>& particles = parts_[i].particles;
        // A long frame must not turn the flight around: drag 3 over half a second would give -.5,
        // and becomes 0.
        const float kept = std::max(0.0f, 1 - made.drag * seconds);
        for (Particle& particle : particles)
        {
            particle.age += seconds;
            // Speed changes first, and the place then moves by the new speed.
            particle.speed.y -= made.fall * seconds;
            particle.speed = particle.speed * kept;
            particle.place = particle.place + particle.speed * seconds;
            particle.turn += particle.spin * seconds;
        }
        // Before Emit, so that the dead do not take up room under the limit in Make.
        std::erase_if(particles, [](const Particle& particle) { return particle.age >= particle.life; });
        if (isPlaying_ && seconds > 0) Emit(i, time_, time_ + seconds);
    }
    if (!isPlaying_) return;
    // After the loop, so that all parts emit for the same stretch of time.
    time_ += seconds;
    // Goes on while a burst is still to come or a rate still runs. A burst exactly at time_
    // counts, because the next Emit includes its start.
    isPlaying_ = std::ranges::any_of(data_->parts, [this](const ParticlePart& part) {
        const bool hasBursts = std::ranges::any_of(part.bursts, [this](const auto& burst) { return burst.time >= time_; });
        return hasBursts || (part.rate > 0 && (part.rateSeconds < 0 || part.rateSeconds > time_));
    });
}

void ParticleSystem::Emit(size_t part, float from, float to)
{
    const ParticlePart& made = data_->parts[part];
    // The start belongs to the stretch and the end does not, so a burst at 0 comes in the first
    // frame and none comes twice.
    for (const ParticlePart::Burst& burst : made.bursts)
        if (burst.time >= from && burst.time < to) Make(part, burst.count);
    // A rate that ends within this frame counts only up to its end.
    const float until = made.rateSeconds < 0 ? to : std::min(to, made.rateSeconds);
    if (made.rate <= 0 || until <= from) return;
    float& owed = parts_[part].owed;
    // Collects fractions over the frames: at 30 a second and 60 frames a second each adds .5, so
    // every second frame makes one particle.
    owed += (until - from) * made.rate;
    const int count = int(owed);
    owed -= float(count);
    Make(part, count);
}

void ParticleSystem::Make(size_t part, int count)
{
    // What goes beyond this is dropped and not made up for later.
    constexpr size_t Most = 500; // particles of one part
    const ParticlePart& made = data_->parts[part];
    std::vector<Particle>& particles = parts_[part].particles;
    const Matrix& world = Owner()->World();
    const float unit = UnitsPerPixel();
    for (; count > 0 && particles.size() < Most; count--)
    {
        // Aim 90 with spread 60 gives angles from 30 to 150 degrees.
        const float angle = (made.aim + made.spread * Chance().Between(-1.0f, 1.0f)) * Degree, pace = Between(made.speed);
        Particle particle{};
        // The area is the full width and height: 40 means 20 to either side.
        particle.place = made.from + made.area * Vector2{Chance().Between(-0.5f, 0.5f), Chance().Between(-0.5f, 0.5f)};
        particle.speed = {std::cos(angle) * pace, std::sin(angle) * pace};
        particle.life = Between(made.life) * lifetime;
        particle.turn = Between(made.turn);
        particle.spin = Between(made.spin);
        particle.size = Between(made.size);
        // One share for all channels, so the colour lies on the line between the two tints.
        const float mix = Chance().Between(0.0f, 1.0f);
        const auto mixed = [&](float Color::*channel) {
            return made.tints[0].*channel + (made.tints[1].*channel - made.tints[0].*channel) * mix;
        };
        particle.tint = {mixed(&Color::r), mixed(&Color::g), mixed(&Color::b), mixed(&Color::a)};
        // Goes to units for the world matrix and back to pixels, so that Draw can treat both kinds
        // alike.
        if (made.stays) particle.place = world.Point(particle.place * unit) * (1 / unit); // counted from the scene's origin
        particles.push_back(particle);
    }
}

void ParticleSystem::Draw(Painter& painter, const Matrix& place, float alpha)
{
    const float unit = UnitsPerPixel();
    for (size_t i = 0; i < parts_.size(); i++)
    {
        const ParticlePart& made = data_->parts[i];
        if (!made.sprite || parts_[i].particles.empty()) continue;
        // Particles that stay already contain the object's matrix from when they were made, so its
        // present one is taken out again.
        const Matrix origin = made.stays ? place * Owner()->World().Inverse() : place;
        // Scales the axes but not the origin, which is in units already.
        const Matrix pixels{origin.a * unit, origin.b * unit, origin.c * unit, origin.d * unit, origin.x, origin.y};
        // The root of the determinant is the mean scale of the matrix. It is multiplied by the
        // largest size at the start; growth is not counted.
        const Region region =
            made.sprite->OnSheet(std::sqrt(std::abs(pixels.a * pixels.d - pixels.b * pixels.c)) * made.size.high);
        if (!region.sheet) continue;
        const Vector2 half = made.sprite.Size() * 0.5f;
        for (const Particle& particle : parts_[i].particles)
        {
            const float age = particle.age / particle.life;
            const float size = particle.size * (made.grow.IsEmpty() ? 1 : made.grow.At(age)),
                        seen = made.fade.IsEmpty() ? 1 : made.fade.At(age);
            // Looking ahead replaces turn and spin.
            const float angle = made.looksAhead ? std::atan2(particle.speed.y, particle.speed.x) : particle.turn * Degree;
            const float cosine = std::cos(angle) * size, sine = std::sin(angle) * size;
            const Matrix turned = pixels * Matrix{cosine, sine, -sine, cosine, particle.place.x, particle.place.y};
            const Color& tint = particle.tint;
            // The picture is centred on the particle's place. The component's colour multiplies
            // the tint, and the fade multiplies the alpha.
            painter.Quad(turned, {-half.x, -half.y, half.x * 2, half.y * 2}, region,
                Tint({tint.r * color.r, tint.g * color.g, tint.b * color.b, tint.a * color.a}, alpha * seen));
        }
    }
}
