/*
 * Emits particles, lets them age and draws them. Play, Restart or OnEnabled reach Begin, which
 * sets the clock to zero and the random numbers to their start. OnLateUpdate then moves the clock
 * through Advance, which has EmitBetween add what falls into that stretch and removes what has
 * outlived its time. No particle is moved step by step: Add fixes its start, speed and pull, and
 * Draw works out everything else from its age. Birth times and the clock must therefore always be
 * shifted together.
 */
#include "engine/draw/ParticleSystem.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/DrawTemplates.h"
#include "engine/scene/IdleTime.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"
#include "engine/scene/Transform.h"

DESCRIBE(ParticleBurst) {
    OPTIONAL_FIELD(time);
    OPTIONAL_FIELD(count);
}
DESCRIBE(ParticleSystem) {
    OPTIONAL_FIELD(delay);
    OPTIONAL_FIELD(duration);
    OPTIONAL_FIELD(isLooping);
    OPTIONAL_FIELD(usesRealTime);
    OPTIONAL_FIELD(playsAutomatically);
    OPTIONAL_FIELD(seed);
    OPTIONAL_FIELD(emits);
    OPTIONAL_FIELD(rate);
    OPTIONAL_FIELD(bursts);
    OPTIONAL_FIELD(mostParticles);
    OPTIONAL_FIELD(shape);
    OPTIONAL_FIELD(shapeSize);
    OPTIONAL_FIELD(direction);
    OPTIONAL_FIELD(spread);
    OPTIONAL_FIELD(lifetime);
    OPTIONAL_FIELD(speed);
    OPTIONAL_FIELD(size);
    OPTIONAL_FIELD(angle);
    OPTIONAL_FIELD(spin);
    OPTIONAL_FIELD(gravity);
    OPTIONAL_FIELD(drag);
    OPTIONAL_FIELD(pointsAhead);
    OPTIONAL_FIELD(sizeOverLife);
    OPTIONAL_FIELD(opacityOverLife);
    OPTIONAL_FIELD(colors);
    OPTIONAL_FIELD(sprite);
    OPTIONAL_FIELD(sheet);
    OPTIONAL_FIELD(isFrameRandom);
    OPTIONAL_FIELD(scale);
    OPTIONAL_FIELD(staysInWorld);
}

// Control -------------------------------------------------------------------------------------------------

template <class Call>
void ParticleSystem::ForAll(bool withChildren, Call call) {
    if (!withChildren) return call(*this);
    for (const auto& system : sceneObject().GetComponentsInChildren<ParticleSystem>(true))
        if (system) call(*system);
}

void ParticleSystem::Begin() {
    static uint32_t starts = 0;
    // The factor spreads seeds that lie close together. The lowest bit is set because NextRandom
    // would give nothing but zeros from a zero. Without a seed, a counter shared by all systems
    // makes the starts differ.
    random = (seed ? static_cast<uint32_t>(seed) : ++starts) * 2654435761u | 1;
    // The clock goes back to zero, so the births move with it: one born at 3 when the clock shows
    // 5 becomes -2 and is still 2 seconds old.
    for (Particle& particle : particles) particle.born -= time;  // those of the last run go on
    time = nextByRate = 0;
    state = State::Playing;
}

void ParticleSystem::Play(bool withChildren) {
    ForAll(withChildren, [](ParticleSystem& system) {
        if (system.state == State::Paused)
            system.state = State::Playing;
        else if (system.state == State::Stopped)
            system.Begin();
    });
}

void ParticleSystem::Restart(bool withChildren) {
    constexpr double instant = 1e-6;
    // This has to come before Begin, which would otherwise carry the old particles over into the
    // new run.
    Clear(withChildren);
    ForAll(withChildren, [](ParticleSystem& system) {
        system.Begin();
        // The end of a stretch is not part of it, so it needs some length to include time 0, where
        // the rate's first particle and the earliest bursts are due.
        system.Advance(instant);  // else the first frame would be empty
    });
}

void ParticleSystem::Stop(bool withChildren) {
    ForAll(withChildren, [](ParticleSystem& system) { system.state = State::Stopped; });
}

void ParticleSystem::Pause(bool withChildren) {
    ForAll(withChildren, [](ParticleSystem& system) {
        // A stopped system is left alone: its last particles fly on, and a later Play starts it
        // anew instead of resuming.
        if (system.state == State::Playing) system.state = State::Paused;
    });
}

void ParticleSystem::Clear(bool withChildren) {
    ForAll(withChildren, [](ParticleSystem& system) { system.particles.clear(); });
}

void ParticleSystem::OnEnabled() {
    if (playsAutomatically) {
        particles.clear();
        Begin();
    }
}

void ParticleSystem::OnDisabled() {
    particles.clear();
    state = State::Stopped;
}

// Emission ------------------------------------------------------------------------------------------------

float ParticleSystem::NextRandom() {
    // The state must not be zero, and these steps never make it so from another value. The upper
    // 24 bits, which a float holds exactly, are divided by their largest value, so both 0 and 1
    // can come out.
    random ^= random << 13;
    random ^= random >> 17;
    random ^= random << 5;
    return static_cast<float>(random >> 8) / 16777215.0f;
}

void ParticleSystem::Add(double born) {
    // Every particle takes the same number of random values, whatever its settings are.
    const float where = NextRandom(), whereY = NextRandom(), turn = NextRandom();
    // Values in braces are worked out from left to right, so the random numbers go to the same
    // fields in each run. Changing the order of the fields changes what a seed looks like.
    Particle made{born, std::max(Between(lifetime), 0.0f), Between(size) * scale, Between(angle), Between(spin)};
    const float flight = Between(speed) * scale;
    made.frame = NextRandom();
    // This comes after the draws on purpose: a particle that finds no room still uses up its
    // numbers, and those after it stay the same.
    if (static_cast<int>(particles.size()) >= mostParticles) return;

    Vector2 way{0, 1};
    if (shape == ParticleShape::Circle || shape == ParticleShape::Ring) {
        way = {std::cos(where * 2 * pi), std::sin(where * 2 * pi)};
        // The root makes up for the outer parts of a circle being larger: 0.5 lands at 0.71 of the
        // radius, which has half the area within it.
        const float distance = shape == ParticleShape::Ring ? 1 : std::sqrt(whereY);  // evenly over the area
        made.from = way * shapeSize * (distance * 0.5f * scale);
    } else if (shape == ParticleShape::Box) {
        made.from = shapeSize * Vector2{where - 0.5f, whereY - 0.5f} * scale;
    }
    // The random value from 0 to 1 becomes -1 to 1, so a direction of 90 with a spread of 30 gives
    // 60 to 120 degrees.
    const float bend = (direction + spread * (turn * 2 - 1)) * pi / 180, c = std::cos(bend), s = std::sin(bend);
    made.velocity = Vector2{way.x * c - way.y * s, way.x * s + way.y * c} * flight;
    made.pull = {0, -gravity * scale};
    const Matrix& place = transform().ToWorld();
    // Everything is turned into world units once, at birth, as Draw then uses no matrix. The pull
    // is only scaled, for it already points down in the world.
    if (staysInWorld) {
        const float stretch = place.right.Length();
        made.from = place.Point(made.from);
        made.velocity = place.Direction(made.velocity);
        made.pull = made.pull * stretch;
        made.size *= stretch;
        made.angle += std::atan2(place.right.y, place.right.x) * 180 / pi;
    } else if (gravity != 0) {  // downwards in the world, however the object is turned
        // Draw will apply the object's matrix, so the world's downwards is taken back into its own
        // space: for an object turned by 90 degrees that is (-1, 0). Only the direction counts,
        // and an object without any height leaves no pull.
        const Vector3 down = place.Inverse().Direction({0, -1});
        made.pull = down.Length() > 0 ? Vector2(down / down.Length()) * (gravity * scale) : Vector2{};
    }
    particles.push_back(made);
}

// All particles that start in this stretch of the time since the delay, at their exact times.
void ParticleSystem::EmitBetween(double from, double to) {
    const double end = isLooping ? to : std::min<double>(to, duration);
    // Moves up to this stretch, so that no particles are made up for when the rate was 0 for a
    // while.
    nextByRate = std::max(nextByRate, from);
    // The time goes on even while nothing is emitted, so that switching it on brings no backlog.
    // With a rate of 10, a next time of 0.3 and a stretch up to 0.45, particles start at 0.3 and
    // 0.4, and 0.5 is left for later.
    for (; rate > 0 && nextByRate < end; nextByRate += 1 / rate)
        if (emits) Add(nextByRate + delay);
    // A loop of no duration would otherwise never get past its first round.
    const double round = std::max(duration, 0.01f);
    // Begins with the round in which the stretch starts: with rounds of 2 seconds, 5.1 lies in the
    // one from 4.
    for (double start = isLooping ? std::floor(from / round) * round : 0; start < to; start += round) {
        // A burst right at the start of the stretch counts and one at its end doesn't, so that two
        // stretches in a row don't both emit it.
        for (const ParticleBurst& burst : bursts)
            if (const double at = start + burst.time; emits && at >= from && at < to && burst.time <= duration)
                for (int i = 0; i < burst.count; ++i) Add(at + delay);
        if (!isLooping) break;
    }
}

void ParticleSystem::Advance(double seconds) {
    const double before = time;
    time += seconds;
    if (state == State::Playing) {
        // Emission counts from the end of the delay: with a delay of 1, a step from 0.9 to 1.1
        // emits from 0 to 0.1.
        if (time > delay) EmitBetween(std::max(before - delay, 0.0), time - delay);
        // Stopping comes after emitting, so that the last piece of the duration still gives its
        // particles.
        if (!isLooping && time >= delay + duration) state = State::Stopped;
    }
    // Done in every state, so a stopped system empties itself. Coming last, it also takes those
    // whose whole life fell within this step.
    std::erase_if(particles, [this](const Particle& particle) { return time - particle.born >= particle.lifetime; });
}

void ParticleSystem::OnLateUpdate() {
    // A frame that took long does not shower the screen with what was missed.
    if (state == State::Paused || !IsAlive()) return;
    // While paused the clock stands still, and with it all particles, since they follow from it. A
    // stopped system gets here until its last one is gone.
    if (usesRealTime)
        Advance(Time::steadyDelta);
    else
        Advance(isLooping ? IdleTime::delta : Time::delta);
}

// Drawing -------------------------------------------------------------------------------------------------

static Color ColorAt(const std::vector<Color>& colors, float part) {
    if (colors.empty()) return {};
    // Of three colours, 0.75 gives 1.5: half way from the second to the third. At 1 both indices
    // are held at the last colour.
    const float place = part * static_cast<float>(colors.size() - 1);
    const size_t index = std::min(static_cast<size_t>(place), colors.size() - 1);
    return Lerp(colors[index], colors[std::min(index + 1, colors.size() - 1)], place - static_cast<float>(index));
}

namespace {

// What a frame of a picture shows: a part of the particle's square, from -1 to 1, and its place in the texture.
struct Frame {
    Vector2 low{-1, -1}, high{1, 1}, uvLow, uvHigh;
};

// Clear edges of a picture are cut off, so that the outer frames may lack some. A picture in one piece may also reach
// beyond its size.
Frame FrameAt(const Sprite& picture, int columns, int rows, int index) {
    Frame frame{{-1, -1}, {1, 1}, picture.uvLowerLeft, picture.uvUpperRight};
    const Rect pixels = picture.PixelArea({0, 0, picture.size.x, picture.size.y});
    if (columns * rows == 1) {
        const Vector2 half = picture.size / 2;
        if (half.x > 0 && half.y > 0) {
            // With a width of 100 and pixels from 10 to 90, this goes from -0.8 to 0.8, so the cut
            // edges don't stretch the picture.
            frame.low = Vector2{pixels.x, pixels.y} / half - Vector2{1, 1};
            frame.high = Vector2{pixels.Right(), pixels.Top()} / half - Vector2{1, 1};
        }
        return frame;
    }
    const Vector2 cell = picture.size / Vector2{static_cast<float>(columns), static_cast<float>(rows)};
    // Frames count from the upper left while y grows upwards: with 4 columns and 2 rows, frame 5
    // is the second one in the bottom row.
    const Vector2 corner = cell * Vector2{static_cast<float>(index % columns), rows - 1.0f - index / columns};
    const Vector2 low{std::max(corner.x, pixels.x), std::max(corner.y, pixels.y)};
    // A frame that was cut off completely shrinks to nothing here instead of turning inside out.
    const Vector2 high{std::max(std::min(corner.x + cell.x, pixels.Right()), low.x),
                       std::max(std::min(corner.y + cell.y, pixels.Top()), low.y)};
    // The texture holds only the pixels that were kept, so places are measured from their corner
    // and not from the picture's.
    const auto uv = [&](Vector2 at) {
        return frame.uvLow +
               (picture.uvUpperRight - picture.uvLowerLeft) * ((at - Vector2{pixels.x, pixels.y}) / pixels.Size());
    };
    const auto part = [&](Vector2 at) { return (at - corner) / cell * 2 - Vector2{1, 1}; };
    return {part(low), part(high), uv(low), uv(high)};
}

}  // namespace

void ParticleSystem::Draw(DrawList& list) {
    if (particles.empty()) return;
    const Sprite& picture = sprite ? *sprite : Sprite::White();
    const Vector2 grid = sheet.x > 0 ? sheet : picture.grid;
    const int columns = std::max(static_cast<int>(grid.x), 1), rows = std::max(static_cast<int>(grid.y), 1),
              frames = columns * rows;
    // Height to width of a single frame: a picture of 400 by 100 with 4 columns has square frames,
    // which gives 1.
    const float tallness = picture.size.x > 0 ? picture.size.y * columns / (picture.size.x * rows) : 1;
    // The formulas below divide by the drag, so a tiny one is treated as none.
    const float slowing = drag > 0.01f ? drag : 0;

    static std::vector<Vertex> quads;  // only to keep its memory
    quads.clear();
    for (const Particle& particle : particles) {
        const float age = static_cast<float>(time - particle.born);
        if (age < 0 || particle.lifetime <= 0) continue;
        const float part = std::min(age / particle.lifetime, 1.0f);
        // How far it would be at its first speed, and how far the pull has moved it.
        const float kept = std::exp(-slowing * age), way = slowing > 0 ? (1 - kept) / slowing : age;
        // The way multiplies the first speed, the fall the pull. After 1 second they are 1 and 0.5
        // without drag, and about 0.63 and 0.37 with a drag of 1.
        const float fall = slowing > 0 ? (age - way) / slowing : age * age / 2;
        const Vector2 at = particle.from + particle.velocity * way + particle.pull * fall;
        const float half = particle.size / 2 * (sizeOverLife.IsEmpty() ? 1 : sizeOverLife.At(part));
        float turn = (particle.angle + particle.spin * age) * pi / 180;
        if (pointsAhead) {
            // The speed at this age, which is how fast the place above changes. A quarter turn is
            // taken off because a picture that isn't turned has its top upwards.
            const Vector2 ahead = particle.velocity * kept + particle.pull * way;
            turn += std::atan2(ahead.y, ahead.x) - pi / 2;
        }
        const Vector2 right = Vector2{std::cos(turn), std::sin(turn)} * half,
                      up = Vector2{-right.y, right.x} * tallness;
        Color color = ColorAt(colors, part);
        if (!opacityOverLife.IsEmpty()) color.a *= opacityOverLife.At(part);
        // At the very end of its life the part is 1, which would be one frame too far: of 8
        // frames, 0.5 shows frame 4 and 1 is held at 7.
        const int index = std::min(static_cast<int>((isFrameRandom ? particle.frame : part) * frames), frames - 1);
        const Frame frame = FrameAt(picture, columns, rows, index);
        for (const Vertex& corner : UprightQuad(frame.low, frame.high, frame.uvLow, frame.uvHigh, color))
            quads.push_back({at + right * corner.position.x + up * corner.position.y, corner.uv, corner.color});
    }
    // The matrix has to agree with the space that Add chose. Changing staysInWorld while particles
    // fly makes them jump.
    list.AddQuads(quads, staysInWorld ? Matrix{} : transform().ToWorld(), {picture.texture.Get(), material.Get()});
}
