#pragma once

#include "platform/draw/Renderer.h"
#include "platform/draw/pictures/Sprite.h"
#include "platform/motion/Curve.h"
#include "platform/motion/Moving.h"

#include <string_view>
#include <vector>

namespace platform
{
// Each particle draws its own value between the two.
struct Span
{
    float from = 0;
    float to = 0;
    float Draw() const;
};
bool FromText(std::string_view text, Span& span); // "1" or "1 2"

// So many at once, at a time of each round.
struct Burst
{
    float time = 0;
    int count = 0;
};

// Sparks, leaves, smoke: sprites that come out of the object, fly and fade. They belong to it as one
// picture: order, blend mode and colour are the renderer's.
class Particles final : public Renderer, private Moving
{
public:
    // ---- When they come
    float delay = 0;
    float duration = 1; // The seconds of a round.
    bool loop = true;
    float rate = 0; // a second
    int count = 0;  // So many start at once as a round begins.
    std::vector<Burst> bursts;
    int most = 200;           // The limit at any time.
    bool startsItself = true; // Starts as soon as its object appears.

    // ---- Where they start and go, in units and degrees
    Vec2 area;            // Lies around the object.
    float radius = 0;     // A head start on their way. With a speed below 0 they gather from there.
    float direction = 90; // up
    float spread = 360;   // The angle over which directions spread.
    Span speed{100, 100};
    Vec2 pull;            // The speed gained in a second.
    float drag = 0;       // The share of speed lost in a second.
    bool inWorld = false; // Particles under way don't follow the object.

    // ---- How they look
    std::vector<Sprite> sprites; // The frames of a sheet, shown one after another over a life.
    int frame = -1;              // Shows only this one, unless it is -1.
    bool anyFrame = false;       // Each particle keeps one by chance.
    Span life{1, 1};
    Span size{1, 1};
    Curve sizeOverLife;        // Multiplies the size. Without points it is always 1.
    std::vector<Color> colors; // Spread evenly over the life. Without any they are white.
    bool anyColor = false;     // Each particle keeps one by chance.
    bool aligned = false;      // The picture's right side points the way they fly.
    Span angle;
    Span spin; // degrees a second

    Particles() { SetOrder(0); }

    // Plays from the start of the first round, with all particle systems below the object.
    void Play(bool withChildren = true);
    // No more particles come. Those under way live on, unless they are cleared.
    void Stop(bool withChildren = true, bool clear = false);
    bool IsPlaying() const { return _playing; }
    int Count() const { return static_cast<int>(_particles.size()); }

    void Draw(Painter& painter) override;
    void ForEachPicture(const PictureCall& call) const override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    struct Particle
    {
        Vec2 place;
        Vec2 speed;
        float age = 0;
        float life = 1;
        float size = 1;
        float angle = 0;
        float spin = 0;
        int frame = 0;
        int color = 0;
    };

    bool Advance(float seconds) override;
    void Emit(float seconds);
    void AddBursts(float from, float end);
    void Add();
    int FrameOf(const Particle& particle) const;
    Color ColorOf(const Particle& particle) const;
    float AngleOf(const Particle& particle) const;

    std::vector<Particle> _particles;
    float _time = 0;   // The time in the round; below 0 while it waits.
    float _stream = 0; // The share of the next particle that is due.
    bool _playing = false;
};
}
