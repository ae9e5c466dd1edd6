#pragma once

#include <functional>
#include <string>

#include "core/bus/NGameEvent.h"
#include "engine/base/Math.h"
#include "engine/scene/SceneObject.h"
#include "userdata/ItemType.h"

// The counters on the screen follow the player's balances. While a reward flies to one, it shows the old value:
// pause it before the grant, and let it catch up when the reward lands.

struct UserResSyncPause : NGameEventBase<UserResSyncPause> {
    ItemType type = ItemType::INVALID;
};

struct UserResSyncAnim : NGameEventBase<UserResSyncAnim> {
    ItemType type = ItemType::INVALID;
    bool notify = true;      // the counter asks for its value now
    bool isCounting = true;  // up to the new value; else it is there at once

    static UserResSyncAnim Create(ItemType type, bool notify = true) {
        return {{}, type, notify, type != ItemType::ENERGY};
    }
};

// A counter asks for the current value of its kind.
struct UserResNotify : NGameEventBase<UserResNotify> {
    ItemType type = ItemType::INVALID;
};

// Icons of an item fly from a place on the screen to the counter, or the other way.
struct FlyUserResourceAnim : NGameEventBase<FlyUserResourceAnim> {
    int itemId = 0;
    Vector3 fromPos;
    int count = 0;
    std::function<void()> onFinish;
    bool isReverse = false;
    float delayHideFlyEffect = 0;
    std::string flyPara;
};
struct FlyUserResourceAnimStart : NGameEventBase<FlyUserResourceAnimStart> {};
struct FlyUserResourceAnimEnd : NGameEventBase<FlyUserResourceAnimEnd> {};

// An object of the sender's own flies to a place on the screen.
struct FlyEffectAnim : NGameEventBase<FlyEffectAnim> {
    Ref<SceneObject> flyObj;
    Vector3 fromPos;
    Ref<SceneObject> target;
    std::function<void()> onFinish;
    bool isReverse = false;  // bends to the other side
    float TENSION = 0;       // how far: in parts of the way
    bool destroyFlyObj = true;
    float targetScale = 1;
    float startDelay = 0.5f, duration = 0.7f;  // seconds
};

// Something was spent: its counter shows it.
struct PlayUserResourceDecraseAnim : NGameEventBase<PlayUserResourceDecraseAnim> {
    ItemType itemType = ItemType::INVALID;
    std::string typeParam;
};
