#pragma once

#include <vector>

#include "engine/animation/Curve.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Sprite.h"

// Where particles start, and which way they fly when nothing else turns them.
//     Point   upwards           Circle, Ring   away from the centre, from anywhere in it or from its rim
//     Box     upwards
ENUM(ParticleShape, Point, Circle, Ring, Box)

struct ParticleBurst {
    RECORD(ParticleBurst)
    float time = 0;  // seconds after the start, again in every round of a loop
    int count = 10;
};

// Many small pictures that fly and fade. All that two numbers describe is drawn at random between them, for
// each particle. The same seed gives the same particles.
class ParticleSystem : public Renderer {
    DESCRIBED(ParticleSystem, Renderer)

public:
    // The run
    float delay = 0, duration = 1;  // seconds: before the first particle, and of one round
    bool isLooping = false;
    bool usesRealTime = false;       // goes on while the game's time is slowed down or stands still
    bool playsAutomatically = true;  // each time it is activated
    int seed = 0;                    // 0: another one each time

    // Emission
    bool emits = true;
    float rate = 10;  // a second
    std::vector<ParticleBurst> bursts;
    int mostParticles = 500;
    ParticleShape shape = ParticleShape::Point;
    Vector2 shapeSize{100, 100};      // all of it, in units
    float direction = 0, spread = 0;  // degrees: turns the way they fly, and how far at random to both sides

    // Each particle
    Vector2 lifetime{1, 1}, speed{100, 100}, size{30, 30}, angle{0, 0};
    Vector2 spin{0, 0};                   // degrees a second
    float gravity = 0;                    // units a second, each second
    float drag = 0;                       // slows it down: each 1 / drag seconds by two thirds
    bool pointsAhead = false;             // the top of its picture leads the way; the angle is added
    Curve sizeOverLife, opacityOverLife;  // from 0, its start, to 1; none: stays at 1
    std::vector<Color> colors{Color{}};   // that it passes through, evenly spread over its life
    Ref<Sprite> sprite;
    Vector2 sheet;               // columns and rows of frames in the sprite; 0: as its name tells, see Sprite::grid
    bool isFrameRandom = false;  // one frame for all its life instead of all in turn
    float scale = 1;             // of everything
    bool staysInWorld = false;   // the flying ones don't follow the object

    // With all particle systems below it, unless told otherwise.
    void Play(bool withChildren = true);     // goes on when it was paused, else starts when it is not playing
    void Restart(bool withChildren = true);  // from the beginning, without the old particles
    void Stop(bool withChildren = true);     // no new particles; those that fly go on
    void Pause(bool withChildren = true);
    void Clear(bool withChildren = true);  // removes the particles

    bool IsPlaying() const { return state == State::Playing; }
    bool IsAlive() const { return state == State::Playing || !particles.empty(); }
    int Count() const { return static_cast<int>(particles.size()); }

    void Draw(DrawList& list) override;

private:
    // What was drawn at random when it started. Where it is now follows from its age.
    struct Particle {
        double born;
        float lifetime, size, angle, spin;
        Vector2 from, velocity, pull;
        float frame;  // 0 to 1
    };
    enum class State : uint8_t { Stopped, Playing, Paused };

    template <class Call>
    void ForAll(bool withChildren, Call call);
    void Begin();
    void Advance(double seconds);
    void EmitBetween(double from, double to);
    void Add(double time);
    float Between(const Vector2& range) { return Lerp(range.x, range.y, NextRandom()); }
    float NextRandom();
    void OnEnabled() override;
    void OnDisabled() override;
    void OnLateUpdate() override;

    State state = State::Stopped;
    double time = 0;        // since the start
    double nextByRate = 0;  // when the rate gives the next particle
    uint32_t random = 1;
    std::vector<Particle> particles;  // the oldest first
};
