#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "core/bus/Singleton.h"
#include "engine/base/Found.h"
#include "sdk/NSocialPlatformType.h"

namespace NSocial {

ENUM(ActionResult, Success, Fail, Cancel)

// A profile at a social network.
struct UserInfo {
    std::string id, name, picture;  // the picture's address
};

}  // namespace NSocial

// A social network with whose account players log in. Answers come later, on the main thread.
class INSocialPlatform {
public:
    virtual ~INSocialPlatform() = default;
    virtual NSocialPlatformType type() const = 0;
    virtual bool IsSupport() const = 0;  // on this device
    virtual bool IsLoggedIn() const = 0;
    virtual void LogIn(std::function<void(NSocial::ActionResult)> callback) = 0;
    virtual void LogOut() = 0;
    virtual void FetchUserInfo(std::function<void(NSocial::ActionResult, const NSocial::UserInfo&)> callback) = 0;
    virtual void FetchFriendsInfo(std::function<void(NSocial::ActionResult, std::vector<NSocial::UserInfo>)> callback) {
        callback(NSocial::ActionResult::Fail, {});
    }
    virtual std::string GetAuthToken() const = 0;  // for the game's servers; "" while he is not logged in there
};

class NSocialFB : public INSocialPlatform {
public:
    NSocialPlatformType type() const override { return NSocialPlatformType::Facebook; }
    bool IsSupport() const override;
    bool IsLoggedIn() const override;
    void LogIn(std::function<void(NSocial::ActionResult)> callback) override;
    void LogOut() override;
    void FetchUserInfo(std::function<void(NSocial::ActionResult, const NSocial::UserInfo&)> callback) override;
    void FetchFriendsInfo(std::function<void(NSocial::ActionResult, std::vector<NSocial::UserInfo>)> callback) override;
    std::string GetAuthToken() const override;
};

// Only Apple's own phones offer it.
class NSocialApple : public INSocialPlatform {
public:
    NSocialPlatformType type() const override { return NSocialPlatformType::Apple; }
    bool IsSupport() const override { return false; }
    bool IsLoggedIn() const override { return false; }
    void LogIn(std::function<void(NSocial::ActionResult)> callback) override { callback(NSocial::ActionResult::Fail); }
    void LogOut() override {}
    void FetchUserInfo(std::function<void(NSocial::ActionResult, const NSocial::UserInfo&)> callback) override {
        callback(NSocial::ActionResult::Fail, {});
    }
    std::string GetAuthToken() const override { return {}; }
};

// Knows all of them.
class NSocialManager : public SingletonNew<NSocialManager> {
public:
    void Init() override;
    Found<INSocialPlatform> Get(NSocialPlatformType type) const;
    bool IsPlatformSupport(NSocialPlatformType type) const;
    NSocialPlatformType GetSoicalLoggedIn() const;  // the first with which the player is logged in, or None

private:
    std::vector<std::unique_ptr<INSocialPlatform>> platforms;
};
