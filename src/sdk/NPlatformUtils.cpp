/*
 * Hands the game's wishes to the phone through the SDK's Utils class and brings the answers back.
 * Simple calls return their result directly. A call that is answered by the SDK's interface takes
 * a listener along, made anew by Answers so that the callbacks of two requests can't mix. The
 * listener turns each answer it passes on into an event or a callback in the main thread. The time
 * zone and the free area of the screen are worked out here without the SDK.
 */
#include "sdk/NPlatformUtils.h"

#include <map>

#include "core/bus/NEventManager.h"
#include "core/bus/NMainThreadRunner.h"
#include "engine/device/Clock.h"
#include "engine/device/Device.h"
#include "engine/device/NativeSdk.h"
#include "engine/window/Screen.h"
#include "sdk/GalleryEvents.h"
#include "sdk/NotificationPlan.h"
#include "sdk/ShareEvents.h"

static NativeClass FirstUse() {
    NativeClass sdk("com.mivosdk.core.Utils");
    sdk.Call("setActivity", NativeSdk::Instance().CurrentActivity());  // else it can show nothing
    return sdk;
}
static const NativeClass& Sdk() {
    // Made at the first call and kept, so setActivity runs once and before any other method of the
    // class.
    static const NativeClass sdk = FirstUse();
    return sdk;
}

std::string NPlatformUtils::GetSystemLanguage() {
    return SystemLangToLanguageCode(Sdk().Call<NativeText>("getLanguage").value_or(""));
}

std::string NPlatformUtils::GetTimeZone() {
    // Milliseconds become seconds for the offset, and its seconds become whole hours. A negative
    // number brings its own sign, so only the plus is written: 7200 gives "UTC+2", 0 gives "UTC+0"
    // and -18000 gives "UTC-5".
    const int hours = Clock::ZoneOffset(Clock::UtcMs() / 1000) / 3600;
    return (hours < 0 ? "UTC" : "UTC+") + std::to_string(hours);
}
void NPlatformUtils::SendEmail(std::string_view title, std::string_view body, std::string_view address) {
    Sdk().Call("sendEmail", NativeText(title), NativeText(body), NativeText(address));
}
void NPlatformUtils::RateApp(std::string_view appId) { Sdk().Call("rateApp", NativeText(appId)); }
void NPlatformUtils::SetClipboard(std::string_view content) { Sdk().Call("setClipboard", NativeText(content)); }

bool NPlatformUtils::HasNavBar() { return Sdk().Call<bool>("hasNavBar"); }
std::string NPlatformUtils::GetIpAddress() {
    const std::string address = Device::IpAddress();
    return address.empty() ? "?" : address;
}

void NPlatformUtils::Exit() { Sdk().Call("exit"); }

// --- Notifications --------------------------------------------------------------------------------------------------

void NPlatformUtils::ClearNotifications() { Sdk().Call("unScheduleNotification", NativeText()); }

void NPlatformUtils::ScheduleNotifications(const std::vector<NNotification::sNotification>& list) {
    // The notifications go over one at a time, and this call and the one at the end mark them as
    // one list.
    Sdk().Call("beginScheduleNotification");
    for (const auto& one : list) {
        const NativeText title = one.title, text = one.text;
        // An interval below 1 means that it is shown once. With 86400 it comes after `seconds` and
        // then again each day.
        if (one.intervalSeconds < 1)
            Sdk().Call("addNotification", one.id, one.seconds, title, text);
        else
            Sdk().Call("addRepeatNotification", one.id, one.seconds, title, text, one.intervalSeconds);
    }
    Sdk().Call("endScheduleNotification", NativeText());
}

// The SDK has one interface for all its answers.
class UtilsListener : public NativeListener {
public:
    // Both are set before the listener goes to the SDK, so that an answer finds them. They stay
    // empty for calls that are answered by events.
    NPlatformUtils::OnPermission onPermission;
    NPlatformUtils::GdprCallbacks gdpr;

    // Ties the names in the SDK's interface to the methods here. Answers that differ only in their
    // event, their outcome or their callback share a template: Tell, OnSaved or Run.
    UtilsListener() : NativeListener("com.mivosdk.core.UtilsListener") {
        Method("onShareResult", &UtilsListener::OnShared);
        Method("onSucceedInSavingToGallery", &UtilsListener::OnSaved<true>);
        Method("onFailedToSaveToGallery", &UtilsListener::OnSaved<false>);
        Method("onSucceedInGrantingPermissionToGallery", &UtilsListener::Tell<SucceedInGrantingPermissionToGallery>);
        Method("onFailedToGrantPermissionToGallery", &UtilsListener::Tell<FailedToGrantPermissionToGallery>);
        Method("onFailedToShareFbm", &UtilsListener::OnFbmFailed);
        Method("onSucceedInSharingFbm", &UtilsListener::Tell<SucceedInSharingFbm>);
        Method("onCancelShareFbm", &UtilsListener::Tell<CancelShareFbm>);
        Method("onGdprAgree", &UtilsListener::Run<&NPlatformUtils::GdprCallbacks::onAgree>);
        Method("onGdprCancel", &UtilsListener::Run<&NPlatformUtils::GdprCallbacks::onCancel>);
        Method("onOpenGdprUrl", &UtilsListener::Run<&NPlatformUtils::GdprCallbacks::onOpenUrl>);
        Method("onCheckPermission", &UtilsListener::OnCheckPermission);
    }
    // For answers that carry nothing but the fact itself. RequestGalleryPermission uses it from
    // outside, when it has the answer at once.
    template <class T>
    void Tell() {
        Send(T());
    }

private:
    template <class T>
    static void Send(const T& event) {
        // Whatever thread the answer comes on, those who listen run in the main one. The event is
        // copied, as the caller's own is gone by the time the task runs.
        NMainThreadRunner::CallInMainThread([event] { NEventManager::Instance()->Send(event); });
    }
    void OnShared(NativeText result) { Send(MivoSDK_NativeShareDone::Create(result.value_or(""))); }
    void OnFbmFailed(NativeText error) { Send(FailedToShareFbm::Create(error.value_or(""))); }
    // Whether it worked is fixed by the name under which this was registered; the argument only
    // tells a picture from a video.
    template <bool isSaved>
    void OnSaved(bool isImage) {
        if (isImage)
            Send(SaveImageToGalleryDone::Create(isSaved));
        else
            Send(SaveVideoToGalleryDone::Create(isSaved));
    }
    template <auto callback>
    void Run() {
        // `callback` points to a member of GdprCallbacks, so onGdprAgree runs gdpr.onAgree. One
        // that was not given is passed over.
        if (gdpr.*callback) NMainThreadRunner::CallInMainThread(gdpr.*callback);
    }
    void OnCheckPermission(int, int requestCode, NativeText state) {
        constexpr int postNotifications = 1000000;
        // Answers under another request code are dropped. The callback and the text are copied
        // into the task, which may run when the listener is gone.
        if (requestCode == postNotifications)
            NMainThreadRunner::CallInMainThread(
                [callback = onPermission, text = state.value_or("")] { callback(text); });
    }
};

static std::shared_ptr<UtilsListener> Answers(NPlatformUtils::OnPermission onPermission = {}) {
    const auto listener = std::make_shared<UtilsListener>();
    listener->onPermission = std::move(onPermission);
    return listener;
}

void NPlatformUtils::RequestNotificationAuthorization(OnPermission callback) {
    Sdk().Call("requestNotificationPermission", Answers(std::move(callback)));
}
// The state comes to the callback through OnCheckPermission, as it does for a request, and not as
// a result of this call.
void NPlatformUtils::GetNotificationAuthorization(OnPermission callback) {
    Sdk().Call("getNotificationSettings", Answers(std::move(callback)));
}

void NPlatformUtils::OpenNotificationSettings() { Sdk().Call("openNotificationSettings"); }

// --- The photo gallery ----------------------------------------------------------------------------------------------

void NPlatformUtils::RequestGalleryPermission() {
    const auto listener = Answers();
    // On true the success is reported from here, in the same way as an answer of the SDK, so those
    // who wait need to know only the two events.
    if (Sdk().Call<bool>("requestGalleryPermission", listener)) listener->Tell<SucceedInGrantingPermissionToGallery>();
}
void NPlatformUtils::SaveImageToGallery(const std::string& album, const std::string& path) {
    Sdk().Call("saveImageToGallery", NativeText(album), NativeText(path), Answers());
}
void NPlatformUtils::SaveVideoToGallery(const std::string& album, const std::string& path) {
    Sdk().Call("saveVideoToGallery", NativeText(album), NativeText(path), Answers());
}

// --- Sharing, and a question about the player's data -----------------------------------------------------------------

void NPlatformUtils::NativeShare(std::string_view title, std::string_view content, std::string_view url,
                                 std::string_view image) {
    Sdk().Call("nativeShare", NativeText(title), NativeText(content), NativeText(url), NativeText(image), Answers());
}
void NPlatformUtils::ShareToFbMessenger(std::string_view title, std::string_view subtitle, std::string_view imageUrl,
                                        std::string_view url) {
    // The outcome comes as SucceedInSharingFbm, CancelShareFbm or FailedToShareFbm, the last with
    // the SDK's error text.
    Sdk().Call("shareToFbMessenger", NativeText(title), NativeText(subtitle), NativeText(imageUrl), NativeText(url),
               Answers());
}
bool NPlatformUtils::IsFbMessengerInstalled() { return Sdk().Call<bool>("isFbMessengerInstalled"); }
bool NPlatformUtils::IsFbAppInstalled() { return Sdk().Call<bool>("isFbAppInstalled"); }

void NPlatformUtils::ShowSystemGdpr(std::string_view title, std::string_view message, std::string_view linkTitle,
                                    std::string_view linkUrl, std::string_view agreeTitle, std::string_view cancelTitle,
                                    GdprCallbacks callbacks) {
    const auto listener = Answers();
    // Must come before the call: Run looks the callbacks up in the listener when the player
    // answers.
    listener->gdpr = std::move(callbacks);
    Sdk().Call("showSystemGdpr", NativeText(title), NativeText(message), NativeText(linkTitle), NativeText(linkUrl),
               NativeText(agreeTitle), NativeText(cancelTitle), listener);
}

// --------------------------------------------------------------------------------------------------------------------

std::string NPlatformUtils::SystemLangToLanguageCode(std::string_view sysLang) {
    // Codes must match exactly, in small letters: "de" gives "DE", but "de-AT" is not found and
    // gives DefaultLanguage. Indonesian is there twice, as Java has long used the old code "in"
    // for "id".
    static const std::map<std::string_view, const char*> LangMap{
        {"zhs", "CHS"}, {"zh", "CH"}, {"en", "EN"}, {"de", "DE"}, {"fr", "FR"}, {"it", "IT"},
        {"ja", "JP"},   {"ko", "KR"}, {"es", "ES"}, {"ru", "RU"}, {"th", "TH"}, {"pt", "PT"},
        {"in", "IN"},   {"id", "IN"}, {"nl", "DU"}, {"tr", "TR"}};
    const auto code = LangMap.find(sysLang);
    return code == LangMap.end() ? DefaultLanguage : code->second;
}

// `low` and `high`: what is covered at both ends of the screen's longer side.
static void Balance(float& low, float& high) {
    // An end where nothing is covered gets the margin of the other, so the picture stays in the
    // middle: 90 and 0 become 90 and 90. Two different margins such as 90 and 40 stay, and so do
    // two zeros.
    if (low == 0) low = high;
    if (high == 0) high = low;
}

Rect NPlatformUtils::GetSafeArea() {
    Rect covered = Screen::unsafe;  // its size holds what the right and the top lose
    const auto screen = Screen::Size();
    // Only the longer side gives way; what is covered along the other is ignored. On a screen of
    // 2400 x 1080 with 90 covered on the left, both ends lose 90, and the result starts at 90 and
    // is 2220 wide and 1080 high.
    if (screen.x > screen.y) {
        Balance(covered.x, covered.width);
        return {covered.x, 0, screen.x - covered.x - covered.width, screen.y};
    }
    // Upright, and for a square screen too: on 1080 x 2400 with 100 covered at the top, the result
    // starts at 100 and is 2200 high.
    Balance(covered.y, covered.height);
    return {0, covered.y, screen.x, screen.y - covered.y - covered.height};
}
