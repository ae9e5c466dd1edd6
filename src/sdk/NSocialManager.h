#pragma once

#include <memory>
#include <vector>

#include "core/bus/Singleton.h"
#include "engine/base/Found.h"
#include "sdk/NSocialPlatformType.h"

// A social network with whose account players log in.
class INSocialPlatform {
public:
    virtual ~INSocialPlatform() = default;
    virtual NSocialPlatformType type() const = 0;
    virtual bool IsSupport() const = 0;            // on this device
    virtual std::string GetAuthToken() const = 0;  // for the game's servers; "" while he is not logged in there
};

class NSocialFB : public INSocialPlatform {
public:
    NSocialPlatformType type() const override { return NSocialPlatformType::Facebook; }
    bool IsSupport() const override;
    std::string GetAuthToken() const override;
};

// Only Apple's own phones offer it.
class NSocialApple : public INSocialPlatform {
public:
    NSocialPlatformType type() const override { return NSocialPlatformType::Apple; }
    bool IsSupport() const override { return false; }
    std::string GetAuthToken() const override { return {}; }
};

// Knows all of them.
class NSocialManager : public SingletonNew<NSocialManager> {
public:
    void Init() override;
    Found<INSocialPlatform> Get(NSocialPlatformType type) const;
    bool IsPlatformSupport(NSocialPlatformType type) const;

private:
    std::vector<std::unique_ptr<INSocialPlatform>> platforms;
};
