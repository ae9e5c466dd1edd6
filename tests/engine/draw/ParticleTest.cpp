/*
 * Checks particle systems and trails by running frames and reading back counts and corners. Make()
 * gives an inactive system with a fixed seed; a test sets it up and activates it. Drawn() lets a
 * renderer draw into a fresh list and copies the vertices, and At() finds the middle of one
 * particle in them. Many expected values are worked out from speed, drag, rate and lifetime, so
 * they also show how these settings are meant.
 */
#include <gtest/gtest.h>

#include "engine/draw/LineRenderer.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/scene/Loop.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"
#include "engine/scene/Transform.h"

namespace {

struct Particles : testing::Test {
    ~Particles() override { Loop::Reset(); }

    // Not active yet, so that its settings count from the start.
    ParticleSystem& Make(SceneObject* parent = nullptr) {
        auto& made = SceneObject::Create("particles", parent, false).AddComponent<ParticleSystem>();
        // The same for all, so that chance gives the same result in each run and in two systems
        // alike.
        made.seed = 7;
        return made;
    }
    static std::vector<DrawList::PaintedVertex> Drawn(Renderer& renderer) {
        DrawList list;
        list.Begin({});
        renderer.Draw(list);
        // A copy, because the list ends with this function.
        return {list.vertices.Data(), list.vertices.Data() + list.vertices.Count()};
    }
    // The centre of a particle.
    static Vector2 At(ParticleSystem& system, int index) {
        const auto drawn = Drawn(system);
        // Four corners for each particle. The first and the third lie opposite each other, so
        // their middle is the centre however it is turned. at() throws if there is no such
        // particle.
        const auto &low = drawn.at(index * 4), &high = drawn.at(index * 4 + 2);
        return {(low.x + high.x) / 2, (low.y + high.y) / 2};
    }
};

}  // namespace

TEST_F(Particles, ComeByRateAndBurstAfterTheDelayAndEnd) {
    auto& system = Make();
    // Not a round 0.5: counting takes place every quarter of a second, and the odd delay keeps
    // births and deaths off those moments.
    system.delay = 0.52f;
    system.duration = 1;
    system.rate = 10;
    system.bursts = {{0.25f, 5}};
    system.lifetime = {2, 2};
    system.sceneObject().SetActive(true);
    std::string counts;
    for (int i = 0; i < 16; ++i) {
        Loop::Frames(5, 0.05);
        // "+" while it plays, nothing while its last particles live, "." when all is over.
        counts += std::to_string(system.Count()) + (system.IsPlaying() ? "+ " : system.IsAlive() ? " " : ". ");
    }
    // At 1 second it has played for 0.48: five by rate, from 0 to 0.4, and the burst of five make
    // 10. At 2.75 it stands at 2.23, and the three born by 0.2 have outlived their 2 seconds,
    // which leaves 12.
    EXPECT_EQ(counts, "0+ 0+ 3+ 10+ 13+ 15+ 15 15 15 15 12 5 2 0. 0. 0. ");

    system.isLooping = true;
    system.lifetime = {0.1f, 0.1f};
    system.rate = 0;
    system.Play();
    int frames = 0;
    for (int i = 0; i < 100; ++i) {
        Loop::Frame(0.05);
        frames += system.Count() > 0;
    }
    // The bursts come at 0.77, 1.77 and so on up to 4.77: the delay is waited for once and not in
    // each round.
    EXPECT_EQ(frames, 10);  // two frames in each of five rounds
}

TEST_F(Particles, StopPauseAndClearReachTheChildrenAndTheOtherClock) {
    auto& parent = Make();
    auto& child = Make(&parent.sceneObject());
    child.sceneObject().SetActive(true);
    child.usesRealTime = true;
    // Long enough that none dies during the test; the counts change only by births and by Clear().
    parent.lifetime = child.lifetime = {5, 5};
    parent.isLooping = child.isLooping = true;
    parent.sceneObject().SetActive(true);
    // Game time stands still, so only the child, which goes by real time, gets its five particles
    // in half a second.
    Time::scale = 0;
    Loop::Frames(5, 0.1);
    EXPECT_EQ(parent.Count(), 0);
    EXPECT_EQ(child.Count(), 5);
    Time::scale = 1;
    parent.Pause();
    Loop::Frames(5, 0.1);
    // Pausing the parent has stopped the child too, though it runs on the other clock.
    EXPECT_EQ(child.Count(), 5);
    parent.Play();
    Loop::Frames(5, 0.1);
    EXPECT_EQ(child.Count(), 10);
    // With false the children are left alone. The child gets no new particles only because emits
    // is off, and it still counts as playing.
    parent.Stop(false);
    child.emits = false;
    Loop::Frames(5, 0.1);
    EXPECT_EQ(parent.Count(), 5);
    EXPECT_EQ(child.Count(), 10);
    EXPECT_TRUE(child.IsPlaying());
    parent.Clear();
    EXPECT_EQ(parent.Count() + child.Count(), 0);
}

TEST_F(Particles, FlyTheSameWayForTheSameSeedWhateverTheFrames) {
    auto& a = Make();
    auto& b = Make();
    for (ParticleSystem* system : {&a, &b}) {
        system->shape = ParticleShape::Circle;
        system->spread = 30;
        system->speed = {50, 200};
        system->gravity = 300;
        system->lifetime = {3, 3};
        system->staysInWorld = true;
    }
    a.sceneObject().SetActive(true);
    Loop::Frames(10, 0.1);
    // Kept before "a" is switched off. After 1 second at the default rate, 0 is the oldest of ten
    // and 9 the youngest.
    const Vector2 first = At(a, 0), last = At(a, 9);
    a.sceneObject().SetActive(false);
    b.sceneObject().SetActive(true);
    // The same second in ten times as many frames. Summing up speeds frame by frame would put the
    // fall off by about 300 * 1 * 0.1 / 2 = 15 in the long frames, far beyond the tolerance.
    Loop::Frames(100, 0.01);
    EXPECT_NEAR(At(b, 0).x, first.x, 0.01);
    EXPECT_NEAR(At(b, 9).y, last.y, 0.01);
    b.transform().SetLocalPosition({500, 0});  // what flies stays behind
    EXPECT_NEAR(At(b, 0).x, first.x, 0.01);
}

TEST_F(Particles, ChangeOverTheirLife) {
    auto& system = Make();
    system.rate = 0;
    system.bursts = {{0, 1}};
    system.size = {10, 10};
    // From 1 to 3 with a slope of 2 at both ends, a straight line: halfway through life the size
    // is doubled.
    system.sizeOverLife = Curve({{0, 1, 0, 2}, {1, 3, 2, 0}});
    system.colors = {{1, 0, 0}, {0, 1, 0}, {0, 0, 1}};
    system.sheet = {2, 2};
    system.spin = {90, 90};
    system.scale = 2;
    system.sceneObject().SetActive(true);
    // Half a second, half of the default lifetime. So the colour is the middle one, and the sheet
    // has come to the third of its four frames.
    Loop::Frames(10, 0.05);
    const auto corners = Drawn(system);
    ASSERT_EQ(corners.size(), 4);
    const auto &lowerLeft = corners[0], &upperRight = corners[2];
    EXPECT_EQ(lowerLeft.color, PackedColor(0, 255, 0));
    // 10 doubled by the curve and again by scale gives a side of 40.
    EXPECT_NEAR((Vector2{lowerLeft.x, lowerLeft.y} - Vector2{upperRight.x, upperRight.y}).Length(), 40 * std::sqrt(2),
                0.1);
    EXPECT_NEAR(lowerLeft.x, upperRight.x, 0.1);  // turned by 45 degrees
    EXPECT_EQ(lowerLeft.u, 0);                    // the third frame
    // The third frame begins the second row: u from 0 to 0.5, v from 0.5 to 1.
    EXPECT_EQ(lowerLeft.v, 1);
    EXPECT_EQ(upperRight.u, 0.5f);
}

TEST_F(Particles, SlowDownAndPointAhead) {
    auto& system = Make();
    system.rate = 0;
    system.bursts = {{0, 1}};
    system.lifetime = {9, 9};
    system.direction = -90;  // to the right
    system.gravity = 50;
    system.drag = 2;
    system.pointsAhead = true;
    system.sceneObject().SetActive(true);
    const auto up = [&] {  // of its picture
        // From the lower to the upper left corner, as long as the picture is high.
        const auto corners = Drawn(system);
        return Vector2{corners[1].x - corners[0].x, corners[1].y - corners[0].y};
    };
    Loop::Frame(0.01);
    EXPECT_GT(up().x, 29);
    Loop::Frames(50, 0.1);
    EXPECT_NEAR(At(system, 0).x, 100 / 2, 0.1);  // its speed through its drag
    EXPECT_LT(up().y, -29) << "at the end it only falls";
    const float before = At(system, 0).y;
    Loop::Frames(10, 0.1);
    // By now it falls at an even speed, gravity through drag: 25 in a second.
    EXPECT_NEAR(At(system, 0).y, before - 50 / 2, 0.1);
}

TEST_F(Particles, FindTheFramesOfAPictureWhoseClearEdgesAreCutOff) {
    Sprite& sheet = Sprite::Create(Texture::Create("atlas", 100, 100, TextureFormat::Color), {0, 0, 50, 20});
    // The whole sheet is 60 wide, three frames of 20. Only 50 of it lie in the atlas, as 10 were
    // cut off at the left.
    sheet.size = {60, 20};
    sheet.reach = {-10, 0, 0, 0};  // half of the first frame is clear
    sheet.grid = {3, 1};
    auto& system = Make();
    system.sprite = &sheet;
    system.rate = 0;
    system.bursts = {{0, 1}};
    system.speed = {0, 0};
    system.size = {20, 20};
    system.sceneObject().SetActive(true);
    const auto frame = [&] {
        const auto drawn = Drawn(system);
        // No area, just four numbers to compare: x and u at the left, then x and u at the right.
        return Rect{drawn[0].x, drawn[0].u, drawn[2].x, drawn[2].u};
    };
    Loop::Frame(0.1);
    // Only the right half of the first frame exists. It keeps its place from 0 to 10 instead of
    // being stretched over -10 to 10, and takes 10 of the atlas's 100 pixels.
    EXPECT_EQ(frame(), (Rect{0, 0, 10, 0.1f}));
    Loop::Frames(4, 0.1);
    // Halfway through life the second frame is shown. It is whole, and it begins where the 10
    // pixels of the first one end.
    EXPECT_EQ(frame(), (Rect{-10, 0.1f, 10, 0.3f}));
    sheet.grid = {1, 1};
    // All 60 are squeezed into 20, so the 10 that were cut off take 20 / 6 at the left.
    EXPECT_NEAR(frame().x, -10 + 20 / 6.0f, 0.01f) << "a picture in one piece is not stretched either";
}

TEST_F(Particles, ATrailFollowsFadesAndIsCleared) {
    auto& trail = SceneObject::Create("trail").AddComponent<TrailRenderer>();
    trail.lifetime = 0.5f;
    for (int i = 0; i < 20; ++i) {
        trail.transform().SetLocalPosition({i * 10.0f, 0});
        Loop::Frame(0.05);
    }
    float left = 1e9f, right = -1e9f;
    for (const auto& corner : Drawn(trail)) left = std::min(left, corner.x), right = std::max(right, corner.x);
    EXPECT_NEAR(right, 190, 1);
    // It moves by 200 a second and a trace lasts half a second, so 100 are left behind it. One
    // step of 10 more or less is allowed.
    EXPECT_NEAR(left, 90, 11);
    trail.transform().SetLocalPosition({-500, 0});
    trail.Clear();
    EXPECT_TRUE(Drawn(trail).empty());
    // After the jump and Clear() no line may lead from the old place to the new one, and an object
    // that stands still leaves no trail.
    Loop::Frames(20, 0.05);
    EXPECT_TRUE(Drawn(trail).empty());
}

TEST_F(Particles, ATrailIsAsWideAsItsObjectIsScaledAndTakesItsPictureFromAnAtlas) {
    auto& trail = SceneObject::Create("trail").AddComponent<TrailRenderer>();
    trail.transform().SetLocalScale(0.5f);
    trail.startWidth = trail.endWidth = 20;
    trail.sprite = &Sprite::Create(Texture::Create("atlas", 100, 100, TextureFormat::Color), {50, 0, 50, 50});
    Loop::Frame(0.05);
    trail.transform().SetLocalPosition({100, 0});
    Loop::Frame(0.05);
    const auto corners = Drawn(trail);
    ASSERT_EQ(corners.size(), 4u);
    // The first two corners lie across the trail: 20 wide, halved by the scale of the object.
    EXPECT_EQ(std::abs(corners[0].y - corners[1].y), 10);
    // The picture is the right half of the atlas in u and the first half in v.
    for (const auto& corner : corners) EXPECT_TRUE(corner.u >= 0.5f && corner.v <= 0.5f);
}
