/*
 * Stands in for the mobile SDK on a desktop: calls arrive as a class name, a method name and
 * values, and are checked against a table of declarations. The constructor reads that table and
 * then registers answers for the methods that need more than an empty result. CallStatic checks a
 * call, records it if asked, and looks for an answer, then for an on/off switch, then for the
 * empty value of the declared type. Listeners are called through CallLater, from the loop and not
 * from within the call. One instance holds the answers, switches, listeners and recorded calls
 * until the process state is reset.
 */
#include "engine/device/DesktopSdk.h"

#include <algorithm>
#include <cstdlib>
#include <thread>

#include "engine/assets/Files.h"
#include "engine/assets/Md5.h"
#include "engine/base/Log.h"
#include "engine/base/ProcessState.h"
#include "engine/device/Clock.h"
#include "engine/device/Device.h"
#include "engine/scene/Loop.h"

// The SDK as its maker declares it: classes with their static methods, and the interfaces that it calls.
static constexpr std::string_view declarations = R"(
com.mivo.core.wrapper.CoreWrapper
  String getSdkVersion()
  void setUserId(String)
  String getUserId()
  void setGotUserConsentWithUrl(String)
  void promptUserConsent(Activity)
  void promptUserConsentWithCallback(Activity, MivoUserConsentListener)
  void promptUserConsentImmediately(Activity, MivoUserConsentProgressListener)
  boolean isUserConsentWillShowImmediately()
  void showInAppReviews(Activity, ReviewCallback)
  void showDebugView(Activity)
  void showHTMLDialog(Activity, String, MivoHTMLListener)
  boolean isHTMLDialogShownInOnlyOnceMode(Activity, String)
  void finishActivity(Activity)
  void reloadConfigFromServer(int)
  boolean hasNotchScreen(Activity)
  int getNotchHeight(Activity)
com.mivo.core.MivoUserConsentListener
  void onUserConsentPromptedResult(boolean)
  void onUserConsentAccepted()
com.mivo.core.MivoUserConsentProgressListener
  void onUserConsentProgress(int)
com.mivo.core.rate.ReviewCallback
  void onComplete()
com.mivo.core.MivoHTMLListener
  void onFailure(String)
  void onHTMLResult(String, Activity)

com.mivo.ad.wrapper.AdWrapper
  void setupAdListeners(AdListener, AdListener, AdBannerListener)
  void setUserId(String)
  void setAdjustId(String)
  void showInterstitial(String, String)
  void setInterstitialEnabled(String, boolean)
  boolean isInterstitialEnabled(String)
  boolean hasInterstitial(String)
  float getInterstitialEcpm(String)
  void showRewardedVideo(String, String)
  void setRewardedVideoEnabled(String, boolean)
  boolean isRewardedVideoEnabled(String)
  boolean hasRewardedVideo(String)
  float getRewardedVideoEcpm(String)
  void showAppOpen(String, String)
  void showAppOpenWithTimeout(String, String, float)
  void setAppOpenEnabled(String, boolean)
  boolean isAppOpenEnabled(String)
  boolean hasAppOpen(String)
  float getAppOpenEcpm(String)
  void setAdTypeEnabled(String, boolean)
  boolean isAdTypeEnabled(String)
  boolean isAdTypeEmpty(String)
  String getAdInfo()
  void showBanner()
  void showBanner(int)
  void hideBanner()
  boolean isBannerShown()
  boolean isBannerShowing()
  float getBannerHeight()
  float getBannerHeightInPixels()
  float getPredefinedBannerHeightInPixels()
  void showDebugView(Activity)
com.mivo.ad.AdListener
  void onAdOpened(String, String)
  void onAdOpenFailed(String, String)
  void onAdClosed(String, String, boolean)
com.mivo.ad.AdBannerListener
  void onAdHeightChanged(int)

com.mivo.tracking.wrapper.TKWrapper
  void setUserId(String)
  String getUserId()
  void trackEvent(String, String)
  void trackOnlyOnceEvent(String, String)
  void trackStandardPurchase(float, String, String)
  void trackStandardLevelAchieved(int, String)
  void trackStandardLevelEnd(int, boolean, String)
  void trackStandardTutorialBegin(String, String)
  void trackStandardTutorialComplete(String, String)
  void trackStandardUnlockAchievement(String, String)
  void trackStandardAdImpression(String, String)
  void trackStandardAdClick(String, String)
  void sendUserActEventsByUserId(String)
  String[] getAllRegisteredEventNames()
  boolean hasRegisteredEventName(String)
  String getAdjustId()
  String getGpsAdid()
  void showDebugView(Activity)
com.mivo.tracking.provider.adjust.wrapper.TKAdjustWrapper
  void setTKAdjustListener(TKAdjustListener)
com.mivo.tracking.provider.adjust.TKAdjustListener
  void onDeeplinkResponse(String)

com.mivo.social.wrapper.SocialWrapper
  void init(Activity, ShareListener)
  boolean isInstall(int)
  boolean isSupport(int)
  void shareToPlatform(int, String, String)
  void shareToPlatform(int, String, String, String)
  void shareToAll(String, String, String, String)
  boolean isSupportLogin(int)
  void login(int, SocialCallback)
  boolean isLoggedIn(int)
  String getUserId(int)
  String getLoginData(int)
  void logout(int)
  void getUserInfo(int, SocialCallback)
  void getFriendsInfo(int, SocialCallback)
  void showDebugView()
com.mivo.social.share.ShareListener
  void shareSuccessCallback()
  void shareFailedCallback()
com.mivo.social.login.SocialCallback
  void onOperationFinished(boolean, String)

com.mivosdk.core.Utils
  void setActivity(Activity)
  String getUDID(String)
  String getLanguage()
  String getCountryCode()
  long getTotalMemory()
  String getDeviceName()
  String getDeviceProductName()
  String getOSVersion()
  long getSystemUpTime()
  long getFileSystemFreeSize()
  boolean hasNavBar()
  void exit()
  void sendEmail(String, String, String)
  void rateApp(String)
  void setClipboard(String)
  void requestNotificationPermission(UtilsListener)
  void getNotificationSettings(UtilsListener)
  void openNotificationSettings()
  void beginScheduleNotification()
  void addNotification(int, int, String, String)
  void addRepeatNotification(int, int, String, String, int)
  void endScheduleNotification(String)
  void unScheduleNotification(String)
  boolean requestGalleryPermission(UtilsListener)
  void saveImageToGallery(String, String, UtilsListener)
  void saveVideoToGallery(String, String, UtilsListener)
  void nativeShare(String, String, String, String, UtilsListener)
  boolean isFbMessengerInstalled()
  boolean isFbAppInstalled()
  void shareToFbMessenger(String, String, String, String, UtilsListener)
  void showSystemGdpr(String, String, String, String, String, String, UtilsListener)
com.mivosdk.core.UtilsListener
  void onShareResult(String)
  void onSucceedInSavingToGallery(boolean)
  void onFailedToSaveToGallery(boolean)
  void onSucceedInGrantingPermissionToGallery()
  void onFailedToGrantPermissionToGallery()
  void onFailedToShareFbm(String)
  void onSucceedInSharingFbm()
  void onCancelShareFbm()
  void onGdprAgree()
  void onGdprCancel()
  void onOpenGdprUrl()
  void onCheckPermission(int, int, String)
com.mivosdk.core.AssetPacks
  String[] getAssetLocation(Activity, String, String)

android.provider.Settings$Secure
  String getString(ContentResolver, String)
)";

static std::unique_ptr<DesktopSdk> instance;

// Made at the first use and dropped at the reset, which it registers anew each time it is made. A
// reference kept over a reset would dangle, and answers, switches and recorded calls begin afresh.
DesktopSdk& DesktopSdk::Get() {
    if (!instance) {
        instance.reset(new DesktopSdk);
        ProcessState::OnReset([] { instance.reset(); });
    }
    return *instance;
}
// Code that knows only the NativeSdk interface gets the same object as Get, so what is set on one
// is seen through the other.
NativeSdk& NativeSdk::Instance() { return DesktopSdk::Get(); }

DesktopSdk::DesktopSdk() {
    Methods* methods = nullptr;
    // A line without indentation names a class, and the indented lines after it are its methods. "
    // String getUserId()" is stored as signature "getUserId()" with result "String"; the cut is at
    // the first blank, as parameter lists contain blanks too. Empty lines select an entry with an
    // empty name, which gets no methods because a class line always follows before the next
    // method.
    for (const auto line : Split(declarations, '\n')) {
        const std::string_view text = Trimmed(line);
        if (!line.starts_with(' '))
            methods = &classes[std::string(text)];
        else
            methods->emplace_back(text.substr(text.find(' ') + 1), text.substr(0, text.find(' ')));
    }
    // Comes after the table is read. The answers are kept apart from it: an answer for a method
    // that is not declared is never reached, because CallStatic looks in the table first.
    AnswerCore();
    AnswerAds();
    AnswerSocial();
    AnswerUtils();
}

void DesktopSdk::FindClass(const std::string& name) {
    if (!classes.contains(name)) throw NativeError("the SDK has no class " + name);
}

// The value must have exactly the declared type, so int and long differ here. "void" falls through
// to the value that holds nothing.
static NativeValue EmptyValue(const std::string& type) {
    if (type == "String") return NativeText("");
    if (type == "boolean") return false;
    if (type == "int") return 0;
    if (type == "long") return 0LL;
    if (type == "float") return 0.0f;
    if (type == "String[]") return std::vector<std::string>();
    return {};
}

static std::string TextAt(const NativeValues& values, int index) {
    // An absent text reads as "". A value of another type makes std::get throw, so the index has
    // to fit the declared parameters.
    return std::get<NativeText>(values[index]).value_or("");
}

NativeValue DesktopSdk::CallStatic(const std::string& className, const std::string& method,
                                   const NativeValues& values) {
    FindClass(className);
    // The signature is made from the values that were passed and must match a declaration to the
    // letter. So showBanner() and showBanner(int) are told apart, and a wrong number or type of
    // values ends in an error.
    const std::string signature = NativeSignature(method, values);
    const Methods& methods = classes.at(className);
    const auto called =
        std::find_if(methods.begin(), methods.end(), [&](const auto& one) { return one.first == signature; });
    if (called == methods.end()) throw NativeError(className + " has no method " + signature);
    // Listeners are checked when they are handed over, even if this desktop never calls them.
    for (const auto& value : values)
        if (const auto* listener = std::get_if<std::shared_ptr<NativeListener>>(&value)) CheckListener(**listener);
    // Drops the package: "com.mivosdk.core.Utils" becomes "Utils.", the form in which answers are
    // registered and calls are recorded.
    const std::string shortName = className.substr(className.rfind('.') + 1) + ".";
    // Comes after the checks, so a refused call leaves no record, and before the answer, so calls
    // made by the answer itself come later in the list.
    if (isRecording) calls.push_back(shortName + NativeCallText(method, values));

    // Answers are found by name without parameters, so one answer serves all overloads of a
    // method. It also takes precedence over the switches below.
    if (const auto answer = answers.find(shortName + method); answer != answers.end()) return answer->second(values);
    // What isRewardedVideoEnabled(slot) answers is what setRewardedVideoEnabled(slot, true) said.
    if (method.ends_with("Enabled")) {
        // Dropping "is" or "set" gives both methods the same key: for the slot "a", both use
        // "RewardedVideoEnabled a". A slot that was never set reads false, and asking for it
        // enters it in the list that getAdInfo prints.
        bool& isOn = switches[method.substr(method.starts_with("is") ? 2 : 3) + " " + TextAt(values, 0)];
        if (method.starts_with("is")) return isOn;
        isOn = std::get<bool>(values[1]);
    }
    // Declared methods without an answer, and the setters of the switches, end here.
    return EmptyValue(called->second);
}

// Compares the whole lists, so a missing, extra or differently typed method fails, and so does
// another order than in the declarations. For an unknown interface the declared list is empty, and
// a listener with methods is refused.
void DesktopSdk::CheckListener(const NativeListener& listener) const {
    std::vector<std::string> declared;
    if (const auto known = classes.find(listener.interfaceName); known != classes.end())
        for (const auto& [signature, result] : known->second) declared.push_back(signature);
    if (listener.Signatures() != declared)
        throw NativeError("a listener does not have the methods of " + listener.interfaceName);
}

// Calls a listener after the current call has returned. A value that holds no listener is passed
// over, so ads and sharing work even before their listeners are set up. The lambda owns copies of
// listener, method and values, because those of the caller are gone by then.
void DesktopSdk::CallLater(const NativeValue& listener, const std::string& method, NativeValues values) {
    const auto* called = std::get_if<std::shared_ptr<NativeListener>>(&listener);
    if (!called) return;
    Loop::Post([listener = *called, method, values = std::move(values)] {
        // The listener runs on a thread other than the loop's, so it must not count on being on
        // that one. The join makes the loop wait until it is done, which also keeps what the inner
        // lambdas capture by reference alive.
        std::thread([&] { Guarded("an answer of the SDK", [&] { listener->Call(method, values); }); }).join();
    });
}

// What a desktop answers --------------------------------------------------------------------------------------

void DesktopSdk::On(const std::string& method, std::function<void(const NativeValues&)> act) {
    // Wraps an action as an answer that returns nothing, for methods declared void; CallStatic
    // returns that value as it is.
    answers[method] = [act = std::move(act)](const NativeValues& values) { return act(values), NativeValue(); };
}

void DesktopSdk::AnswerCore() {
    SetAnswer("CoreWrapper.getSdkVersion", NativeText("desktop"));
    On("CoreWrapper.promptUserConsentWithCallback", [](auto& values) {
        // The listener is the second value, behind the activity. Both answers are posted
        // separately, the prompt's result before the consent.
        CallLater(values[1], "onUserConsentPromptedResult", {true});
        CallLater(values[1], "onUserConsentAccepted");
    });
    On("CoreWrapper.showInAppReviews", [](auto& values) { CallLater(values[1], "onComplete"); });
}

// Ads are over at once, and videos earn their reward.
void DesktopSdk::AnswerAds() {
    // Kept for the later show calls, which carry no listener of their own: the first is for
    // interstitials, the second for rewarded videos.
    On("AdWrapper.setupAdListeners", [this](auto& values) {
        interstitialListener = values[0];
        videoListener = values[1];
    });
    // Both kinds of ad share this course and differ in the listener and in the last value of
    // onAdClosed, which says whether the reward was earned. Both texts of the call are passed on
    // to the listener unchanged.
    const auto show = [](const NativeValue& listener, const NativeValues& values, bool isRewarded) {
        Device::Cover();
        CallLater(listener, "onAdOpened", values);
        // Posts a step that itself posts the closing, so that it comes a turn later than the
        // opening. The lambda copies listener and values, although they are references here; they
        // would not outlive the call.
        Loop::Post([=] { CallLater(listener, "onAdClosed", {values[0], values[1], isRewarded}); });
    };
    // Copies show but reads the listener through this at the time of the call, so a later
    // setupAdListeners counts.
    On("AdWrapper.showInterstitial", [=, this](auto& values) { show(interstitialListener, values, false); });
    On("AdWrapper.showRewardedVideo", [=, this](auto& values) { show(videoListener, values, true); });
    SetAnswer("AdWrapper.getAdInfo", [this](auto&) {
        std::string info;
        // One line for each switch that was set or asked for, such as "RewardedVideoEnabled a:
        // on".
        for (const auto& [name, isOn] : switches) info += name + (isOn ? ": on\n" : ": off\n");
        return NativeText(info);
    });
    // Interstitials and videos are always ready. App-open ads have no such answer, so hasAppOpen
    // gives the empty value, false.
    SetAnswer("AdWrapper.hasInterstitial", true);
    SetAnswer("AdWrapper.hasRewardedVideo", true);
}

// Nobody can log in. What is shared goes to the clipboard.
void DesktopSdk::AnswerSocial() {
    // The share listener comes once, with init; shareToAll reports to it later.
    On("SocialWrapper.init", [this](auto& values) { shareListener = values[1]; });
    On("SocialWrapper.shareToAll", [this](auto& values) {
        Device::SetClipboard(TextAt(values, 1) + " " + TextAt(values, 2));
        Device::Cover();
        CallLater(shareListener, "shareSuccessCallback");
    });
    for (const char* method : {"login", "getUserInfo", "getFriendsInfo"})
        On(std::string("SocialWrapper.") + method, [](auto& values) {
            // The operation failed, and its data is an empty JSON object, so that a reader still
            // finds valid JSON. isLoggedIn has no answer and gives false, which agrees with this.
            CallLater(values[1], "onOperationFinished", {false, NativeText("{}")});
        });
}

// Simplified Chinese has a code of its own.
static std::string SystemLanguage() {
    const DeviceFacts& facts = Device::Facts();
    // "zh" stays "zh" for TW and HK and becomes "zhs" for every other country, also when the
    // country is empty. Other languages pass unchanged.
    const bool isSimplified = facts.language == "zh" && facts.country != "TW" && facts.country != "HK";
    return isSimplified ? "zhs" : facts.language;
}

static bool SaveToGallery(const std::string& album, const std::string& path) {
    const char* home = std::getenv("HOME");
    // The user's own picture folder is used only if the device may reach out and HOME is set;
    // otherwise the files stay in a "Gallery" folder beneath the program's own.
    const std::string gallery =
        Device::reachesOut && home ? std::string(home) + "/Pictures" : files::PersistentFolder() + "/Gallery";
    const std::string folder = gallery + "/" + album;
    // The order matters: the album name is checked before a folder is made from it, and nothing is
    // copied if the folder fails. The file keeps its name: "/a/b/c.png" is saved as "c.png", and a
    // path without a slash is used whole, since npos + 1 is 0.
    return files::IsSafeRelative(album) && files::MakeFolder(folder) &&
           files::Copy(path, folder + "/" + path.substr(path.rfind('/') + 1));
}

void DesktopSdk::AnswerUtils() {
    SetAnswer("Utils.getUDID", [](auto& values) { return Device::Id(TextAt(values, 0)); });
    // Answers only the question for "android_id", with the first 16 characters of a hash of the
    // device's id, so it stays the same as long as that id does. Other settings read as empty.
    SetAnswer("Settings$Secure.getString",
              [](auto& values) { return TextAt(values, 1) == "android_id" ? Md5(Device::Id()).substr(0, 16) : ""; });
    SetAnswer("Utils.getLanguage", [](auto&) { return SystemLanguage(); });
    SetAnswer("Utils.getCountryCode", [](auto&) { return Device::Facts().country; });
    SetAnswer("Utils.getTotalMemory", [](auto&) { return Device::Facts().memoryMegabytes; });
    SetAnswer("Utils.getDeviceName", [](auto&) { return Device::Facts().name; });
    SetAnswer("Utils.getDeviceProductName", [](auto&) { return Device::Facts().productName; });
    SetAnswer("Utils.getOSVersion", [](auto&) { return Device::Facts().systemVersion; });
    SetAnswer("Utils.getSystemUpTime", [](auto&) { return Clock::UpTimeMs(); });
    SetAnswer("Utils.getFileSystemFreeSize", [](auto&) { return Device::FreeKilobytes(); });
    SetAnswer("AssetPacks.getAssetLocation", [](auto& values) {  // a path, the place in that file, and the size there
        const std::string file = files::PackagedFolder() + "/packs/" + TextAt(values, 1) + "/" + TextAt(values, 2);
        // The file lies there by itself and not inside a larger archive, so its content begins at
        // 0 and its size is that of the file. A file that does not exist gives an empty list
        // instead of an error.
        return files::Exists(file) ? std::vector<std::string>{file, "0", NumberText(files::Size(file))}
                                   : std::vector<std::string>();
    });
    On("Utils.sendEmail",
       [](auto& values) { Device::SendMail(TextAt(values, 2), TextAt(values, 0), TextAt(values, 1)); });
    On("Utils.rateApp", [](auto& values) { Device::OpenStorePage(TextAt(values, 0)); });
    On("Utils.setClipboard", [](auto& values) { Device::SetClipboard(TextAt(values, 0)); });

    // The question's number, that of the permission to show notifications, and the answer.
    On("Utils.getNotificationSettings", [](auto& values) {
        // Begins with 0 where requestNotificationPermission below sends 1; by this the listener
        // can tell which of the two was asked.
        CallLater(values[0], "onCheckPermission", {0, 1000000, NativeText("authorized")});
    });
    On("Utils.requestNotificationPermission", [](auto& values) {
        CallLater(values[0], "onCheckPermission", {1, 1000000, NativeText("authorized")});
    });

    // The permission is there at once, so the listener that comes with the call is not called.
    SetAnswer("Utils.requestGalleryPermission", true);
    for (const bool isImage : {true, false})
        On(isImage ? "Utils.saveImageToGallery" : "Utils.saveVideoToGallery", [isImage](auto& values) {
            // The copy is made during the call, and only its result is posted. The file at the
            // given path may therefore be gone by the time the listener hears of it.
            const bool isSaved = SaveToGallery(TextAt(values, 0), TextAt(values, 1));
            // The listener's methods are the same for both kinds; the flag tells it whether an
            // image or a video was meant.
            CallLater(values[2], isSaved ? "onSucceedInSavingToGallery" : "onFailedToSaveToGallery", {isImage});
        });
    On("Utils.nativeShare", [](auto& values) {
        // As with shareToAll, the second and third texts go to the clipboard, joined by a blank.
        Device::SetClipboard(TextAt(values, 1) + " " + TextAt(values, 2));
        Device::Cover();
        CallLater(values[4], "onShareResult", {NativeText("0")});  // no error
    });
    On("Utils.shareToFbMessenger", [](auto& values) { CallLater(values[4], "onCancelShareFbm"); });
    // The listener is the seventh value, behind six texts. Consent is given without showing
    // anything.
    On("Utils.showSystemGdpr", [](auto& values) { CallLater(values[6], "onGdprAgree"); });
}
