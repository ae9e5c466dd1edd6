#pragma once

#include <functional>
#include <optional>

#include "engine/base/Log.h"
#include "engine/device/Clock.h"
#include "resources/NTaskPool.h"
#include "resources/records/NResourceRecord.h"

// How a load ended, or from where an asset comes. InResource: it is built in.
ENUM(NLoadResourceStatus, Ok, NotReady, NotExist, DependencyError, TypeError, ChildAssetError, SceneAssetError,
     InResource)

// How a load of an asset or of a bundle reports back: with one of these, once.
struct NLoadAssetCallbacks {
    std::function<void(const std::string& name, float seconds)> success;
    std::function<void(const std::string& name, NLoadResourceStatus status, const std::string& message)> failure;
};

// What both kinds of load have in common.
template <class Self>
struct NLoadTask : ITask<Self> {
    NLoadTask(std::string name, int priority, NLoadAssetCallbacks callbacks)
        : ITask<Self>(priority), name(std::move(name)), callbacks(std::move(callbacks)) {}

    const std::string name;
    const NLoadAssetCallbacks callbacks;
    long long startTime = 0;  // of the device's up-time, in ms

    void Succeed() {
        const float seconds = static_cast<float>(Clock::UpTimeMs() - startTime) / 1000;
        End([&] { callbacks.success(name, seconds); }, callbacks.success != nullptr);
    }
    void Fail(NLoadResourceStatus status, const std::string& message) {
        End([&] { callbacks.failure(name, status, message); }, callbacks.failure != nullptr);
    }

private:
    template <class Function>
    void End(Function report, bool isWanted) {
        if (isWanted) Guarded("NLoadTask", report);
        this->Done = true;
    }
};

struct NLoadBundleTask : NLoadTask<NLoadBundleTask> {
    NLoadBundleTask(const NAssetBundleInfo& info, int priority, NLoadAssetCallbacks callbacks)
        : NLoadTask(info.name.FullName(), priority, std::move(callbacks)), info(info) {}

    const NAssetBundleInfo info;
};

struct NLoadAssetTask : NLoadTask<NLoadAssetTask> {
    // Reads the asset once its bundle is open, and tells whether there is one.
    using Read = std::function<void(std::function<void(bool isFound)>)>;

    NLoadAssetTask(std::string assetName, Read read, std::optional<NAssetBundleInfo> info, int priority,
                   NLoadAssetCallbacks callbacks)
        : NLoadTask(std::move(assetName), priority, std::move(callbacks)),
          read(std::move(read)),
          info(std::move(info)) {}

    const Read read;
    const std::optional<NAssetBundleInfo> info;  // none: it is built in
};
