/*
 * Emits, moves and draws particles. Play sets the clock to minus the delay and wakes the system if
 * it is active. From then on Advance ages and moves the particles, drops the dead and lets Emit
 * add new ones, until nothing plays and none is left. New ones come through Add, which keeps the
 * limit. Draw changes no particle and derives colour and scale from the age as a share of the
 * life.
 */
#include "platform/motion/Particles.h"

#include "platform/draw/Painter.h"
#include "platform/scene/template/Fields.h"
#include "platform/time/Random.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace platform
{
FIELDS(Burst, time, count)
FIELDS(Particles, delay, duration, loop, rate, count, bursts, most, startsItself, area, radius, direction,
       spread, speed, pull, drag, inWorld, sprites, frame, anyFrame, life, size, sizeOverLife, colors,
       anyColor, aligned, angle, spin)

namespace
{
constexpr float RADIANS_PER_DEGREE = std::numbers::pi_v<float> / 180;
}

float Span::Draw() const
{
    return from == to ? from : Random::ForLooks().Range(from, to);
}

bool FromText(std::string_view text, Span& span)
{
    std::array<float, 2> numbers;
    const int count = NumbersFromText(text, numbers);
    if (count < 1)
        return false;
    span = {numbers[0], numbers[count - 1]};
    return true;
}

void Particles::Play(bool withChildren)
{
    if (withChildren)
    {
        for (Particles* system : GetObject().GetAllInChildren<Particles>())
            system->Play(false);
        return;
    }
    _playing = true;
    _time = -delay;
    _stream = 0;
    _particles.reserve(most);
    if (IsActive())
        StartNow();
}

void Particles::OnEnabled()
{
    if (startsItself)
        Play(false);
}

// Thousands of systems wait hidden for their moment, and need no room for particles meanwhile.
void Particles::OnDisabled()
{
    Stop(false, true);
    _particles.shrink_to_fit();
}

void Particles::Stop(bool withChildren, bool clear)
{
    if (withChildren)
    {
        for (Particles* system : GetObject().GetAllInChildren<Particles>(true))
            system->Stop(false, clear);
        return;
    }
    _playing = false;
    if (clear)
        _particles.clear();
}

bool Particles::Advance(float seconds)
{
    for (Particle& particle : _particles)
    {
        particle.age += seconds;
        particle.speed += pull * seconds;
        // The floor of 0 keeps a long step from turning the flight around: drag 3 over 0.5 s would
        // give a factor of -0.5.
        particle.speed = particle.speed * std::max(1 - drag * seconds, 0.f);
        particle.place += particle.speed * seconds;
        particle.angle += particle.spin * seconds;
    }
    // The dead go before Emit, so that their room counts for new ones, which first move in the
    // next step.
    std::erase_if(_particles, [](const Particle& particle) { return particle.age >= particle.life; });
    if (_playing)
        Emit(seconds);
    return _playing || !_particles.empty();
}

void Particles::Emit(float seconds)
{
    float last = _time;
    _time += seconds;
    // Each round that ends within the step gets its own bursts: with duration 1, going on from 0.9
    // by 0.3 covers 0.9 to 1, then 0 to 0.2. A duration of 0 is kept out, as it would never leave
    // the loop.
    for (; loop && duration > 0 && _time >= duration; _time -= duration)
        AddBursts(std::exchange(last, 0.f), duration);
    AddBursts(last, _time);
    if (_time > 0)
        _stream += rate * seconds;
    // The rest below 1 is carried over: rate 30 at 1/60 s adds 0.5, a particle every second frame.
    // What Add turns down at the limit is lost, not put off.
    for (; _stream >= 1; --_stream)
        Add();
    _playing = loop || _time < duration;
}

void Particles::AddBursts(float from, float end)
{
    const auto add = [&](const Burst& burst)
    {
        // The start of the span counts and its end doesn't, so a burst on the border of two steps
        // comes once.
        for (int i = 0; burst.time >= from && burst.time < end && i < burst.count; ++i)
            Add();
    };
    add({0, count});
    std::ranges::for_each(bursts, add);
}

void Particles::Add()
{
    if (Count() >= most)
        return;
    Generator& chance = Random::ForLooks();
    const float way = (direction + chance.Range(-spread / 2, spread / 2)) * RADIANS_PER_DEGREE;
    const Vec2 outwards{std::cos(way), std::sin(way)};
    Particle particle;
    particle.place = {chance.Range(-area.x / 2, area.x / 2), chance.Range(-area.y / 2, area.y / 2)};
    particle.place += outwards * radius;
    particle.speed = outwards * speed.Draw();
    // Ages are divided by the life, so it must stay above 0.
    particle.life = std::max(life.Draw(), 0.01f);
    particle.size = size.Draw();
    particle.angle = angle.Draw();
    particle.spin = spin.Draw();
    if (anyFrame && !sprites.empty())
        particle.frame = chance.Range(0, static_cast<int>(sprites.size()));
    if (anyColor)
        particle.color = chance.Range(0, static_cast<int>(colors.size()));
    if (inWorld)
    {
        const Affine& place = GetObject().World();
        // The difference of two placed points turns and scales the speed but leaves out the
        // object's offset. It needs the local place, which is therefore changed only afterwards.
        particle.speed = place * Vec3(particle.place + particle.speed) - place * Vec3(particle.place);
        particle.place = place * Vec3(particle.place);
        particle.size *= std::abs(place.Scale().x);
    }
    _particles.push_back(particle);
}

int Particles::FrameOf(const Particle& particle) const
{
    const int frames = static_cast<int>(sprites.size());
    if (frame >= 0)
        return std::min(frame, frames - 1);
    if (anyFrame)
        return particle.frame;
    // With 8 frames, age 0.5 in a life of 2 shows frame 2.
    return std::min(static_cast<int>(particle.age / particle.life * frames), frames - 1);
}

Color Particles::ColorOf(const Particle& particle) const
{
    if (colors.empty())
        return {};
    if (anyColor)
        return colors[particle.color % colors.size()];
    // Three colours at a quarter of the life give 0.5, halfway from the first to the second.
    const float place = particle.age / particle.life * (colors.size() - 1);
    const size_t from = std::min(static_cast<size_t>(place), colors.size() - 1);
    return Lerp(colors[from], colors[std::min(from + 1, colors.size() - 1)], place - from);
}

float Particles::AngleOf(const Particle& particle) const
{
    if (!aligned)
        return particle.angle;
    return particle.angle + std::atan2(particle.speed.y, particle.speed.x) / RADIANS_PER_DEGREE;
}

void Particles::ForEachPicture(const PictureCall& call) const
{
    for (const Sprite& sprite : sprites)
        call(sprite.Texture());
}

void Particles::Draw(Painter& painter)
{
    if (sprites.empty())
        return;
    const Color tint = painter.GetColor();
    // Particles in the world already hold their world place, so the object's own is taken out of
    // the painter's.
    const Affine place = inWorld ? painter.Place() * GetObject().World().Inverse() : painter.Place();
    for (const Particle& particle : _particles)
    {
        const float share = particle.age / particle.life;
        const float scale = particle.size * (sizeOverLife.IsEmpty() ? 1 : sizeOverLife.At(share));
        painter.SetColor(tint * ColorOf(particle));
        painter.SetPlace(place * Affine::Make(particle.place, AngleOf(particle), {scale, scale}));
        painter.DrawSprite(sprites[FrameOf(particle)]);
    }
}
}
