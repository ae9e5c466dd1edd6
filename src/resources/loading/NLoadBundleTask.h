#pragma once

#include <functional>

#include "engine/base/Log.h"
#include "engine/device/Clock.h"
#include "resources/NTaskPool.h"
#include "resources/records/NResourceRecord.h"

// How a load ended, or from where an asset comes. InResource: it is built in.
ENUM(NLoadResourceStatus, Ok, NotReady, NotExist, DependencyError, TypeError, ChildAssetError, SceneAssetError,
     InResource)

// How a load reports back: with one of these, once. The name is that of the asset, or of the bundle in full.
struct NLoadAssetCallbacks {
    std::function<void(const std::string& name, float seconds)> success;
    std::function<void(const std::string& name, NLoadResourceStatus status, const std::string& message)> failure;

    void Fail(const std::string& name, NLoadResourceStatus status, const std::string& message) const {
        if (failure) Guarded("NLoadAssetCallbacks", [&] { failure(name, status, message); });
    }
};

// A bundle that somebody wants open.
struct NLoadBundleTask : ITask<NLoadBundleTask> {
    NLoadBundleTask(const NAssetBundleInfo& info, int priority, NLoadAssetCallbacks callbacks)
        : ITask(priority), info(info), callbacks(std::move(callbacks)) {}

    const NAssetBundleInfo info;
    const NLoadAssetCallbacks callbacks;
    long long startTime = 0;  // of the device's up-time, in ms

    // An empty message: it is open.
    void End(const std::string& message) {
        const std::string& name = info.name.FullName();
        const float seconds = static_cast<float>(Clock::UpTimeMs() - startTime) / 1000;
        if (!message.empty())
            callbacks.Fail(name, NLoadResourceStatus::NotExist, message);
        else if (callbacks.success)
            Guarded("NLoadAssetCallbacks", [&] { callbacks.success(name, seconds); });
        Done = true;
    }
};
