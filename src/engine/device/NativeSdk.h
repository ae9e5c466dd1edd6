#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <variant>
#include <vector>

// The door to the SDK of the phone's maker. Every call goes through it, by the name of a class, a static method,
// and the exact types of its values:
//
//     static const NativeClass sdk("com.mivo.ad.wrapper.AdWrapper");
//     const bool isReady = sdk.Call<bool>("hasRewardedVideo", slot);
//
// The SDK answers later by calling a NativeListener, on a thread of its own. On a desktop DesktopSdk stands in.

// A text that may be missing, which is not the same as "".
using NativeText = std::optional<std::string>;

// Something of the phone that the game only hands on, such as its current activity.
struct NativeObject {
    std::string name;
    std::string type = "Activity";
    bool operator==(const NativeObject&) const = default;
};

class NativeListener;
using NativeValue = std::variant<std::monostate, NativeText, bool, int, long long, float, std::vector<std::string>,
                                 NativeObject, std::shared_ptr<NativeListener>>;
using NativeValues = std::vector<NativeValue>;

// The SDK has no such class or method, or has failed.
struct NativeError : std::runtime_error {
    using runtime_error::runtime_error;
};

// An interface that the SDK calls. A class for each of its interfaces names the methods, in the SDK's order:
//
//     class ReviewCallback : public NativeListener {
//     public:
//         ReviewCallback() : NativeListener("com.mivo.core.rate.ReviewCallback") {
//             Method("onComplete", &ReviewCallback::onComplete);
//         }
//         virtual void onComplete() = 0;
//     };
class NativeListener {
public:
    virtual ~NativeListener() = default;
    NativeListener(const NativeListener&) = delete;
    NativeListener& operator=(const NativeListener&) = delete;

    const std::string interfaceName;
    void Call(const std::string& method, const NativeValues& values) const;  // for the SDK, on any thread
    std::vector<std::string> Signatures() const;                             // "onComplete()"

protected:
    explicit NativeListener(std::string interfaceName) : interfaceName(std::move(interfaceName)) {}

    template <class Listener, class... Values>
    void Method(const std::string& name, void (Listener::*method)(Values...)) {
        auto* self = static_cast<Listener*>(this);
        methods.push_back({name, {NativeValue(std::decay_t<Values>())...}, [self, method](const NativeValues& values) {
                               [&]<size_t... I>(std::index_sequence<I...>) {
                                   (self->*method)(std::get<std::decay_t<Values>>(values[I])...);
                               }
                               (std::index_sequence_for<Values...>());
                           }});
    }

private:
    struct MethodInfo {
        std::string name;
        NativeValues types;  // an empty value of each
        std::function<void(const NativeValues&)> call;
    };
    std::vector<MethodInfo> methods;
};

// "showBanner(int)": a method as the SDK declares it.
std::string NativeSignature(const std::string& method, const NativeValues& values);
// "showInterstitial(level_end, null)"
std::string NativeCallText(const std::string& method, const NativeValues& values);

// What the phone offers.
class NativeSdk {
public:
    virtual ~NativeSdk() = default;
    static NativeSdk& Instance();

    virtual void FindClass(const std::string& name) = 0;  // throws when there is none
    virtual NativeValue CallStatic(const std::string& className, const std::string& method,
                                   const NativeValues& values) = 0;
    virtual NativeObject CurrentActivity() = 0;  // changes when the phone makes it anew: ask each time
    NativeObject ContentResolver() { return {CurrentActivity().name + ".getContentResolver()", "ContentResolver"}; }
};

class NativeClass {
public:
    explicit NativeClass(std::string name) : name(std::move(name)) { NativeSdk::Instance().FindClass(this->name); }

    template <class Result = void, class... Values>
    Result Call(const std::string& method, const Values&... values) const {
        const NativeValue result = NativeSdk::Instance().CallStatic(name, method, {Value(values)...});
        if constexpr (!std::is_void_v<Result>) {
            if (const auto* value = std::get_if<Result>(&result)) return *value;
            throw NativeError(name + "." + method + " answers another type");
        }
    }

private:
    static NativeValue Value(std::nullptr_t) { return NativeText(); }
    template <class T>
    static NativeValue Value(const T& value) {
        if constexpr (std::is_enum_v<T>)
            return static_cast<int>(value);
        else if constexpr (std::is_convertible_v<const T&, std::shared_ptr<NativeListener>>)
            return std::shared_ptr<NativeListener>(value);
        else if constexpr (std::is_convertible_v<const T&, NativeText>)
            return NativeText(value);
        else
            return value;
    }

    const std::string name;
};
