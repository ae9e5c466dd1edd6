#pragma once

#include "ui/counters/NUserResourceTarget.h"

// Finds where on the screen things of a kind are counted. Of several counters the one drawn on top is meant.
class FindResLabel {
public:
    static Ref<NUserResourceTarget> GetTargetByFlyType(ItemType type);  // none when nothing counts it now
    template <class T>
    static Ref<T> GetTargetByFlyType() {
        return GetTarget(T::StaticClass()).template As<T>();
    }

private:
    static Ref<NUserResourceTarget> GetTarget(const ClassInfo& type);
};
