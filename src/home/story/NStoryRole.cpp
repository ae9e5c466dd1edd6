/*
 * Plays the animations of a story's speaker and runs callbacks when one ends. Everything is played
 * through Play, while mood, set in UseRoleSkin, names what he returns to after talking. Without a
 * skeleton the methods log an error and do nothing.
 */
#include "home/story/NStoryRole.h"

#include "core/scene/EffectUtils.h"
#include "engine/animation/SkeletonPlayer.h"
#include "engine/template/TemplateType.h"

DESCRIBE(NStoryRole) {}

SkeletonPlayer* NStoryRole::Animation() const {
    const auto player = sceneObject().GetComponentInChildren<SkeletonPlayer>();
    if (player && player->GetSkeleton()) return &*player;
    LogError("No state for skeleton animation!");
    return nullptr;
}

void NStoryRole::UseRoleSkin(const std::string& skinName, const std::string& idleAnimName) {
    const auto animation = Animation();
    if (!animation) return;
    if (!skinName.empty() && !animation->SetSkin(skinName)) LogError("There is no skin {0} for this role", skinName);
    GameUtils::CheckDefaultSkin(animation);
    if (!idleAnimName.empty()) mood = idleAnimName;
    SetAnimation(mood, true);
}

void NStoryRole::Play(const std::string& animationName, bool isLoop, const std::string& next) {
    const auto animation = Animation();
    if (!animation) return;
    GameUtils::CheckDefaultSkin(animation);
    const auto end = Bind(this, [this, next] {
        // The list is emptied first, so a callback that registers another leaves it for the next
        // end. The following animation starts before the callbacks, so one that a callback starts
        // isn't replaced by it.
        const auto callbacks = std::exchange(waiting, {});
        if (!next.empty()) PlayIdleAnimation(next);
        for (const auto& callback : callbacks) callback();
    });
    if (!animation->Play(animationName, isLoop, end)) LogWarning("A role has no animation {0}", animationName);
    animation->Advance(0);
}

void NStoryRole::GoOnFrom(const NStoryRole& other) {
    const auto own = Animation(), his = other.Animation();
    if (own && his) own->GoOnFrom(*his);
}

void NStoryRole::Talk(bool isTalking) {
    // Mood "glad" gives "talk_glad". A skeleton without that animation keeps doing what it does.
    const std::string talk = mood == "idle" ? "talk" : "talk_" + mood;
    const auto animation = Animation();
    if (animation && animation->GetSkeleton()->Find(talk)) SetAnimation(isTalking ? talk : mood, true);
}
