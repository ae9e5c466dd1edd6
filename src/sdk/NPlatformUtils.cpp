#include "sdk/NPlatformUtils.h"

#include <map>

#include "core/bus/NEventManager.h"
#include "core/bus/NMainThreadRunner.h"
#include "engine/device/Clock.h"
#include "engine/device/NativeSdk.h"
#include "engine/window/Screen.h"
#include "sdk/GalleryEvents.h"
#include "sdk/NotificationPlan.h"

static const NativeClass& Sdk() {
    static const NativeClass sdk("com.mivosdk.core.Utils");
    return sdk;
}

std::string NPlatformUtils::GetSystemLanguage() {
    return SystemLangToLanguageCode(Sdk().Call<NativeText>("getLanguage").value_or(""));
}

std::string NPlatformUtils::GetTimeZone() {
    const int hours = Clock::ZoneOffset(Clock::UtcMs() / 1000) / 3600;
    return (hours < 0 ? "UTC" : "UTC+") + std::to_string(hours);
}
void NPlatformUtils::SendEmail(std::string_view title, std::string_view body, std::string_view address) {
    Sdk().Call("sendEmail", NativeText(title), NativeText(body), NativeText(address));
}
void NPlatformUtils::RateApp(std::string_view appId) { Sdk().Call("rateApp", NativeText(appId)); }
void NPlatformUtils::SetClipboard(std::string_view content) { Sdk().Call("setClipboard", NativeText(content)); }

void NPlatformUtils::Exit() { Sdk().Call("exit"); }

// --- Notifications --------------------------------------------------------------------------------------------------

void NPlatformUtils::ClearNotifications() { Sdk().Call("unScheduleNotification", NativeText()); }

void NPlatformUtils::ScheduleNotifications(const std::vector<NNotification::sNotification>& list) {
    Sdk().Call("beginScheduleNotification");
    for (const auto& one : list)
        Sdk().Call("addNotification", one.id, one.seconds, NativeText(one.title), NativeText(one.text));
    Sdk().Call("endScheduleNotification", NativeText());
}

// The SDK has one interface for all its answers.
class UtilsListener : public NativeListener {
public:
    explicit UtilsListener(NPlatformUtils::OnPermission onPermission = {})
        : NativeListener("com.mivosdk.core.UtilsListener"), onPermission(std::move(onPermission)) {
        Method("onShareResult", &UtilsListener::OnText);
        Method("onSucceedInSavingToGallery", &UtilsListener::OnSaved);
        Method("onFailedToSaveToGallery", &UtilsListener::OnNotSaved);
        Method("onSucceedInGrantingPermissionToGallery", &UtilsListener::OnGalleryOpen);
        Method("onFailedToGrantPermissionToGallery", &UtilsListener::OnGalleryClosed);
        Method("onFailedToShareFbm", &UtilsListener::OnText);
        for (const char* event :
             {"onSucceedInSharingFbm", "onCancelShareFbm", "onGdprAgree", "onGdprCancel", "onOpenGdprUrl"})
            Method(event, &UtilsListener::OnEvent);
        Method("onCheckPermission", &UtilsListener::OnCheckPermission);
    }
    void OnGalleryOpen() { Tell(SucceedInGrantingPermissionToGallery()); }

private:
    template <class T>
    static void Tell(const T& event) {
        NMainThreadRunner::CallInMainThread([event] { NEventManager::Instance()->Send(event); });
    }
    void OnText(NativeText) {}
    void OnSaved(bool isImage) {
        if (isImage) Tell(SaveImageToGalleryDone::Create(true));
    }
    void OnNotSaved(bool isImage) {
        if (isImage) Tell(SaveImageToGalleryDone::Create(false));
    }
    void OnGalleryClosed() { Tell(FailedToGrantPermissionToGallery()); }
    void OnEvent() {}
    void OnCheckPermission(int, int requestCode, NativeText state) {
        constexpr int postNotifications = 1000000;
        if (requestCode == postNotifications)
            NMainThreadRunner::CallInMainThread(
                [callback = onPermission, text = state.value_or("")] { callback(text); });
    }
    const NPlatformUtils::OnPermission onPermission;
};

void NPlatformUtils::RequestNotificationAuthorization(OnPermission callback) {
    Sdk().Call("requestNotificationPermission", std::make_shared<UtilsListener>(std::move(callback)));
}
void NPlatformUtils::GetNotificationAuthorization(OnPermission callback) {
    Sdk().Call("getNotificationSettings", std::make_shared<UtilsListener>(std::move(callback)));
}

void NPlatformUtils::OpenNotificationSettings() { Sdk().Call("openNotificationSettings"); }

// --- The photo gallery ----------------------------------------------------------------------------------------------

void NPlatformUtils::RequestGalleryPermission() {
    const auto listener = std::make_shared<UtilsListener>();
    if (Sdk().Call<bool>("requestGalleryPermission", listener)) listener->OnGalleryOpen();
}
void NPlatformUtils::SaveImageToGallery(const std::string& album, const std::string& path) {
    Sdk().Call("saveImageToGallery", NativeText(album), NativeText(path), std::make_shared<UtilsListener>());
}

// --------------------------------------------------------------------------------------------------------------------

std::string NPlatformUtils::SystemLangToLanguageCode(std::string_view sysLang) {
    static const std::map<std::string_view, const char*> LangMap{
        {"zhs", "CHS"}, {"zh", "CH"}, {"en", "EN"}, {"de", "DE"}, {"fr", "FR"}, {"it", "IT"},
        {"ja", "JP"},   {"ko", "KR"}, {"es", "ES"}, {"ru", "RU"}, {"th", "TH"}, {"pt", "PT"},
        {"in", "IN"},   {"id", "IN"}, {"nl", "DU"}, {"tr", "TR"}};
    const auto code = LangMap.find(sysLang);
    return code == LangMap.end() ? DefaultLanguage : code->second;
}

// `low` and `high`: what is covered at both ends of the screen's longer side.
static void Balance(float& low, float& high) {
    if (low == 0) low = high;
    if (high == 0) high = low;
}

Rect NPlatformUtils::GetSafeArea() {
    Rect covered = Screen::unsafe;  // its size holds what the right and the top lose
    const auto screen = Screen::Size();
    if (screen.x > screen.y) {
        Balance(covered.x, covered.width);
        return {covered.x, 0, screen.x - covered.x - covered.width, screen.y};
    }
    Balance(covered.y, covered.height);
    return {0, covered.y, screen.x, screen.y - covered.y - covered.height};
}
