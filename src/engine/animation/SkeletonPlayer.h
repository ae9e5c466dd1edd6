#pragma once

#include "engine/animation/Skeleton.h"
#include "engine/base/Listeners.h"
#include "engine/base/Object.h"

class DrawList;
struct Paint;

// Moves a skeleton: what SkeletonRenderer and SkeletonImage have in common. It plays one animation at a time, each
// from the setup pose or, when it blends, from how the bones stood before; in scaled game time.
class SkeletonPlayer {
public:
    virtual ~SkeletonPlayer() = default;

    std::string initialSkin;        // "": none, which shows the pictures of no skin
    std::string startingAnimation;  // "": stands in the setup pose
    bool isLooping = true;          // the starting animation
    float timeScale = 1;

    const std::shared_ptr<Skeleton>& GetSkeleton() const { return skeleton; }  // may be none
    void SetSkeleton(std::shared_ptr<Skeleton> value);                         // restarts
    void Restart();  // with the fields above, as if it had just been made
    // For other pictures on this player alone: takes a copy of its skeleton, from its beginning. Empty without one.
    std::vector<std::shared_ptr<Material>> OwnMaterials();

    // False, and nothing changes, for what the skeleton does not have.
    bool SetSkin(std::string_view name);
    bool HasSkin() const { return skin >= 0; }
    std::string Skin() const { return skeleton && HasSkin() ? skeleton->skins[skin] : ""; }

    // From its beginning, and at once. `whenCompleted` is called when it ends for the first time, never when another
    // one takes its place.
    bool Play(std::string_view animation, bool isLooped = false, std::function<void()> whenCompleted = {});
    std::string Animation() const { return playing ? playing->name : ""; }
    float Duration() const { return playing ? playing->length : 0; }  // of that animation, in seconds at time scale 1
    bool IsOver() const { return isOver; }                            // it stands in its last pose

    void GoOnFrom(const SkeletonPlayer& other);  // blends on from how one with the same bones stands now

    void Advance();               // by this frame
    void Advance(float seconds);  // 0: shows at once what was changed
    void ResetToSetup();          // shows the setup pose until it advances again

    Listeners<> onComplete;                 // each time an animation, or a round of one that loops, ends
    Listeners<const std::string&> onEvent;  // of animations

protected:
    std::shared_ptr<Skeleton> skeleton;
    void DrawPictures(DrawList& list, const Matrix& toWorld, Paint paint);

private:
    int skin = -1;
    const Skeleton::Animation* playing = nullptr;
    int plays = 0;          // counts what was begun, so that an update notices when a handler begins another
    double time = 0;        // within the round
    float eventsUntil = 0;  // this was their last moment; below 0: even those at the start are due
    bool loops = false, isOver = false;
    std::function<void()> completed;

    void CallEvents(float until);

    // What it looks like now, made when somebody looks.
    bool isPosed = false;
    std::vector<Matrix> places;                     // of the bones
    std::vector<Skeleton::BonePlace> pose, before;  // on their parents: by the animation, and when it began
    float blended = 0;                              // how long it has been moving on from there
    struct Shown {
        int picture;
        Color color;
    };
    std::vector<Shown> shown;  // of the slots
    std::vector<int> order;    // of the slots, from the back
    void Pose(const Skeleton::Animation* animation);
};
