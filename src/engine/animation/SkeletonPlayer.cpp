/*
 * Plays one animation of a skeleton and draws the result. Play and Restart only set the state;
 * Advance moves the time, calls the handlers that fall due and marks the pose as out of date.
 * Apart from ResetToSetup, which poses at once, the bones are computed when DrawPictures finds
 * isPosed false. Handlers may begin another animation or set another skeleton from within Advance:
 * that counts up `plays`, and the loops stop once it differs from the number they started with.
 */
#include "engine/animation/SkeletonPlayer.h"

#include <algorithm>
#include <numeric>

#include "engine/draw/DrawList.h"
#include "engine/scene/IdleTime.h"
#include "engine/scene/Time.h"

void SkeletonPlayer::SetSkeleton(std::shared_ptr<Skeleton> value) {
    skeleton = std::move(value);
    Restart();
}

std::vector<std::shared_ptr<Material>> SkeletonPlayer::OwnMaterials() {
    if (!skeleton) return {};
    // This copy still shares its materials with the old skeleton; only the loop below separates
    // them, so that changes to the returned ones stay with this player.
    const auto own = std::make_shared<Skeleton>(*skeleton);
    for (auto& material : own->materials) material = std::make_shared<Material>(*material);
    SetSkeleton(own);
    return own->materials;
}

void SkeletonPlayer::Restart() {
    skin = -1;
    playing = nullptr;
    // Stops an Advance that is under way, since `playing` is gone. The old `completed` is dropped
    // without being called.
    ++plays;
    completed = {};
    isPosed = isOver = false;
    // Without a pose, the Play below copies an empty `before`, so the starting animation does not
    // blend in.
    pose.clear();
    if (!initialSkin.empty()) SetSkin(initialSkin);
    if (!startingAnimation.empty()) Play(startingAnimation, isLooping);
}

bool SkeletonPlayer::SetSkin(std::string_view name) {
    if (!skeleton) return false;
    const auto found = std::find(skeleton->skins.begin(), skeleton->skins.end(), name);
    if (found == skeleton->skins.end()) {
        LogWarning("the skeleton \"{0}\" has no skin \"{1}\"", skeleton->path, name);
        return false;
    }
    const int chosen = static_cast<int>(found - skeleton->skins.begin());
    // A blend under way ends here too, as Pose needs a `before` with one entry for each bone.
    // Choosing the same skin again disturbs nothing.
    if (std::exchange(skin, chosen) != chosen) isPosed = false, pose.clear(), before.clear();  // other bones
    return true;
}

bool SkeletonPlayer::Play(std::string_view animation, bool isLooped, std::function<void()> whenCompleted) {
    const auto* found = skeleton ? skeleton->Find(animation) : nullptr;
    if (!found) {
        LogWarning("the skeleton \"{0}\" has no animation \"{1}\"", skeleton ? skeleton->path : "", animation);
        return false;
    }
    playing = found;
    loops = isLooped;
    completed = std::move(whenCompleted);
    ++plays;
    time = 0;
    eventsUntil = -1;
    isPosed = isOver = false;
    // The last computed pose, with its blending, so that breaking into a blend goes on from there
    // without a jump.
    before = pose;
    blended = 0;
    return true;
}

void SkeletonPlayer::GoOnFrom(const SkeletonPlayer& other) {
    if (other.skeleton != skeleton || other.skin != skin) return;
    // `pose` is set as well, so that a Play before the next draw still copies it into `before`.
    before = pose = other.pose;
    blended = 0;
    isPosed = false;
}

void SkeletonPlayer::CallEvents(float until) {
    const int play = plays;
    // Due is what lies after `from`, up to and including `until`. Going from 0.5 to 0.6 calls an
    // event at 0.6 but not one at 0.5, which the update before has called.
    const float from = std::exchange(eventsUntil, until);
    const auto current = skeleton;  // a handler may set another one
    for (size_t i = 0; play == plays && i < playing->events.size(); ++i)
        if (const auto& event = playing->events[i]; event.time > from && event.time <= until)
            onEvent.Call("SkeletonPlayer", event.value);
}

void SkeletonPlayer::Advance() {
    // A loop counts as idle only once it has blended in; until then, and for an animation that
    // ends, the usual delta applies.
    const bool isIdle = playing && loops && blended >= playing->blend;
    Advance(isIdle ? IdleTime::delta : Time::delta);
}

void SkeletonPlayer::Advance(float seconds) {
    isPosed = false;
    // Counted even when the animation is over, so that a blend longer than the animation still
    // finishes.
    blended += seconds * timeScale;
    if (!playing || isOver) return;
    const int play = plays;
    time += seconds * timeScale;
    // One turn for each round that ends. With length 1, a time of 0.9 and a step of 0.3, the first
    // turn calls the events up to 1 and completes the round, the second those from 0 to 0.2.
    while (play == plays && !isOver) {
        const float length = playing->length;
        const bool isRoundOver = time >= length;
        CallEvents(isRoundOver ? length : static_cast<float>(time));
        if (!isRoundOver || play != plays) return;
        // A loop of length 0 ends like one that does not loop; otherwise this would never return.
        if (loops && length > 0) {
            time -= length;
            eventsUntil = -1;
        } else {
            time = length;
            isOver = true;
        }
        // Taken out before the call, so that later rounds do not repeat it and a handler can set a
        // new one through Play.
        if (const auto call = std::exchange(completed, {})) Guarded("SkeletonPlayer", call);
        onComplete.Call("SkeletonPlayer");
    }
}

void SkeletonPlayer::ResetToSetup() {
    // Pose leaves isPosed true, which keeps DrawPictures from posing by the animation until
    // something clears it.
    if (skeleton) Pose(nullptr);
}

// The pose ------------------------------------------------------------------------------------------------

// The key that holds at that time, or null before the first.
template <class T>
static const Skeleton::Key<T>* KeyAt(const std::vector<Skeleton::Key<T>>& keys, float time) {
    // Of keys at the same time the last one holds: with keys at 0, 1, 1 and 2, time 1 gives the
    // third.
    const auto next = std::upper_bound(keys.begin(), keys.end(), time,
                                       [](float at, const Skeleton::Key<T>& key) { return at < key.time; });
    return next == keys.begin() ? nullptr : &next[-1];
}

static Color ColorAt(const std::vector<Skeleton::Key<Color>>& keys, float time) {
    const auto* key = KeyAt(keys, time);
    if (!key) return keys.empty() ? Color{} : keys.front().value;
    const auto* next = key == &keys.back() ? key : key + 1;
    const float between = next->time - key->time;
    // `between` is 0 at the last key, where `next` is the key itself, so its color stays.
    return between > 0 ? Lerp(key->value, next->value, (time - key->time) / between) : key->value;
}

static void Change(Skeleton::BonePlace& place, Skeleton::BoneChange change, float value) {
    switch (change) {
        case Skeleton::BoneChange::x:
            place.at.x += value;
            break;
        case Skeleton::BoneChange::y:
            place.at.y += value;
            break;
        case Skeleton::BoneChange::angle:
            place.angle += value;
            break;
        case Skeleton::BoneChange::scaleX:
            place.scale.x *= value;
            break;
        case Skeleton::BoneChange::scaleY:
            place.scale.y *= value;
            break;
    }
}

void SkeletonPlayer::Pose(const Skeleton::Animation* animation) {
    const float now = static_cast<float>(time);
    static std::vector<Skeleton::BonePlace> local;  // only to keep its memory
    local.clear();
    for (size_t i = 0; i < skeleton->bones.size(); ++i) {
        local.push_back(skeleton->bones[i].place);
        // Entry 0 is for no skin, hence skin + 1, here and for the pictures.
        local.back().at = skeleton->bonesAt[skin + 1][i];
    }
    shown.clear();
    for (const auto& slot : skeleton->slots) shown.push_back({slot.shown, slot.color});
    order.resize(shown.size());
    std::iota(order.begin(), order.end(), 0);

    if (animation) {
        for (const auto& track : animation->bones) Change(local[track.bone], track.change, track.curve.At(now));
        for (const auto& track : animation->slots) {
            if (const auto* key = KeyAt(track.shows, now)) shown[track.slot].picture = key->value;
            if (!track.colors.empty()) shown[track.slot].color = shown[track.slot].color * ColorAt(track.colors, now);
            const auto* above = KeyAt(track.above, now);
            if (!above || above->value < 0 || above->value == track.slot) continue;
            // Moves the slot directly in front of the other: with order 0 1 2 3, slot 0 above 2
            // gives 1 2 0 3. Later tracks work on the order this leaves.
            std::erase(order, track.slot);
            order.insert(std::find(order.begin(), order.end(), above->value) + 1, track.slot);
        }
        if (blended < animation->blend && before.size() == local.size()) {
            // Eases in and out: a quarter of the blend time gives 0.0625 * 2.5, about 0.16 of the
            // way.
            const float part = blended / animation->blend, smooth = part * part * (3 - 2 * part);
            for (size_t i = 0; i < local.size(); ++i) {
                local[i].at = Lerp(before[i].at, local[i].at, smooth);
                local[i].angle = Lerp(before[i].angle, local[i].angle, smooth);
                local[i].scale = Lerp(before[i].scale, local[i].scale, smooth);
            }
        }
        pose = local;
    }

    places.clear();
    for (size_t i = 0; i < local.size(); ++i) {
        const auto& [at, angle, scale] = local[i];
        const Matrix own = Matrix::Place(at, Quaternion::AboutZ(angle), {scale.x, scale.y, 1});
        const int parent = skeleton->bones[i].parent;
        // Parents must come before their children in `bones`, as places[parent] has to exist by
        // now.
        places.push_back(parent < 0 ? own : places[parent] * own);
    }
    isPosed = true;
}

void SkeletonPlayer::DrawPictures(DrawList& list, const Matrix& toWorld, Paint paint) {
    if (!skeleton) return;
    if (!isPosed) Pose(playing);
    static std::vector<Vertex> corners;  // only to keep its memory
    // Kept apart because paint.material is overwritten for each slot. It replaces the pictures'
    // materials, but the texture still comes from theirs.
    const Material* own = paint.material;
    for (const int slot : order) {
        const auto& [index, color] = shown[slot];
        const Skeleton::Picture* picture = index < 0 ? nullptr : &skeleton->slots[slot].pictures[skin + 1][index];
        const Material* material =
            picture && picture->material >= 0 ? skeleton->materials[picture->material].get() : nullptr;
        const auto texture = material ? material->GetTexture("_MainTex") : Ref<Texture>();
        if (!texture) continue;
        corners.clear();
        for (const auto& corner : picture->corners) {
            // Each corner hangs on two bones; weight 1 follows the first alone, 0 the second.
            const Vector2 first = places[corner.bones[0]].Point(corner.places[0]);
            const Vector2 second = places[corner.bones[1]].Point(corner.places[1]);
            corners.push_back({Lerp(second, first, corner.weight), corner.uv, color});
        }
        paint.texture = texture.Get();
        paint.material = own ? own : material;
        list.AddQuads(corners, toWorld, paint);
    }
}
