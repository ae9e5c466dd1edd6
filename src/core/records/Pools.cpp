/*
 * Recycles copies of one scene object: GetObject takes a waiting copy or makes a marked one, and
 * ReturnObject parks it, inactive, under the pool's parent. The PooledObject mark ties a copy to
 * its pool; an object without this pool's mark is destroyed on return.
 */
#include "core/records/Pools.h"

#include "engine/base/Log.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Template.h"

DESCRIBE(PooledObject) {}

SceneObject& NSimpleObjectPool::GetObject() {
    // Checks just the back, which is handed out next; dead references further down are dropped
    // when they get there.
    while (!inactiveInstances.empty() && !inactiveInstances.back())
        inactiveInstances.pop_back();  // destroyed meanwhile
    Ref<SceneObject> object;
    if (inactiveInstances.empty()) {
        object = &Template::Copy(*prefab, nullptr);
        object->AddComponent<PooledObject>().pool = this;
    } else {
        object = inactiveInstances.back();
        inactiveInstances.pop_back();
        object->SetParent(nullptr);
    }
    object->SetActive(true);
    return *object;
}

void NSimpleObjectPool::ReturnObject(Ref<SceneObject> toReturn) {
    if (!toReturn) return;
    const auto mark = toReturn->GetComponent<PooledObject>();
    if (!mark || mark->pool != this) {
        LogWarning("{0} was returned to a pool it wasn't spawned from! Destroying.", toReturn->name);
        toReturn->Destroy();
        return;
    }
    toReturn->SetParent(parent.Get());
    toReturn->SetActive(false);
    inactiveInstances.push_back(toReturn);
}
