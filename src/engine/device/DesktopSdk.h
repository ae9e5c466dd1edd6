#pragma once

#include <map>

#include "engine/device/NativeSdk.h"

// Stands in for the phone's SDK: knows every class, method and type of the real one, refuses what that would
// refuse, and answers as a phone would. Tests tell it what to answer and read what was called.
class DesktopSdk : public NativeSdk {
public:
    static DesktopSdk& Get();  // the next test finds a fresh one

    // "AdWrapper.hasRewardedVideo": the class without its package, for all methods of that name.
    using Answer = std::function<NativeValue(const NativeValues& values)>;
    void SetAnswer(const std::string& method, Answer answer) { answers[method] = std::move(answer); }
    void SetAnswer(const std::string& method, NativeValue value) {
        answers[method] = [value](const NativeValues&) { return value; };
    }

    void On(const std::string& method, std::function<void(const NativeValues&)> act);  // answers nothing

    NativeValue interstitialListener, videoListener, shareListener;  // what the game has registered

    bool isRecording = false;
    std::vector<std::string> calls;  // "AdWrapper.showInterstitial(level_end, null)"

    // Calls the game as the SDK does: in the next frame, on another thread. The main thread waits meanwhile, so
    // that every run is the same.
    static void CallLater(const NativeValue& listener, const std::string& method, NativeValues values = {});

    NativeObject activity{"activity"};

    void FindClass(const std::string& name) override;
    NativeValue CallStatic(const std::string& className, const std::string& method,
                           const NativeValues& values) override;
    NativeObject CurrentActivity() override { return activity; }

private:
    DesktopSdk();
    void CheckListener(const NativeListener& listener) const;
    void AnswerCore();
    void AnswerAds();
    void AnswerSocial();
    void AnswerUtils();

    // By class or interface, then by signature: the type of the result.
    using Methods = std::vector<std::pair<std::string, std::string>>;
    std::map<std::string, Methods> classes;
    std::map<std::string, Answer> answers;
    std::map<std::string, bool> switches;  // what "set...Enabled" was told
};
