/*
 * Bridges consent, reviews and web pages to the SDK's native core class. Calls that show something
 * pass the current activity, and those that expect an answer add a listener object. Consent
 * answers are moved to the main thread, whereas the answer of a web page reaches its callback
 * directly on the thread that the SDK uses. The listener of a page doubles as the result handed to
 * the caller.
 */
#include "sdk/MivoCoreWrapper.h"

#include "core/bus/NMainThreadRunner.h"
#include "engine/base/Log.h"

static const NativeClass& Sdk() {
    static const NativeClass sdk("com.mivo.core.wrapper.CoreWrapper");
    return sdk;
}
// Asked for anew at each call instead of being kept, because Android may replace the activity
// while the game runs.
static NativeObject Activity() { return NativeSdk::Instance().CurrentActivity(); }

std::string MivoCoreWrapper::GetSDKVersion() { return Sdk().Call<NativeText>("getSdkVersion").value_or(""); }

void MivoCoreWrapper::SetGotUserConsentWithUrl(const std::string& url) {
    Sdk().Call("setGotUserConsentWithUrl", NativeText(url));
}

void MivoCoreWrapper::ShowDebugView() { Sdk().Call("showDebugView", Activity()); }

// --- Consent and reviews --------------------------------------------------------------------------------------------

namespace {

// Either function may be empty; each is tested before anything is queued for the main thread. The
// two answers are independent calls, so a prompt that was shown needn't be followed by an
// acceptance.
class UserConsentListener : public NativeListener {
public:
    UserConsentListener(std::function<void()> onAccepted, std::function<void(bool)> onPrompted)
        : NativeListener("com.mivo.core.MivoUserConsentListener"),
          onAccepted(std::move(onAccepted)),
          onPrompted(std::move(onPrompted)) {
        Method("onUserConsentPromptedResult", &UserConsentListener::onUserConsentPromptedResult);
        Method("onUserConsentAccepted", &UserConsentListener::onUserConsentAccepted);
    }

private:
    const std::function<void()> onAccepted;
    const std::function<void(bool)> onPrompted;

    void onUserConsentPromptedResult(bool isPrompted) {
        if (onPrompted) NMainThreadRunner::CallInMainThread([call = onPrompted, isPrompted] { call(isPrompted); });
    }
    void onUserConsentAccepted() {
        // Takes no arguments, so the function itself can be queued without a lambda around it.
        if (onAccepted) NMainThreadRunner::CallInMainThread(onAccepted);
    }
};

class ReviewListener : public NativeListener {
public:
    ReviewListener() : NativeListener("com.mivo.core.rate.ReviewCallback") {
        Method("onComplete", &ReviewListener::onComplete);
    }

private:
    // Only logged: the callback carries no result that could be passed on.
    void onComplete() { LogInfo("MivoCoreWrapper: the review is over"); }
};

}  // namespace

void MivoCoreWrapper::ShowUserConsentPrompt() { Sdk().Call("promptUserConsent", Activity()); }
void MivoCoreWrapper::ShowUserConsentPromptWithCallback(std::function<void()> onUserAccepted,
                                                        std::function<void(bool)> onPrompted) {
    Sdk().Call("promptUserConsentWithCallback", Activity(),
               std::make_shared<UserConsentListener>(std::move(onUserAccepted), std::move(onPrompted)));
}
void MivoCoreWrapper::ShowInAppReviews() {
    Sdk().Call("showInAppReviews", Activity(), std::make_shared<ReviewListener>());
}

// --- Pages of the web -----------------------------------------------------------------------------------------------

namespace {

// Plays two parts: the SDK calls it as a listener, and the game holds it as the result. Until an
// answer has come the key is empty, and after a failure it stays so.
class HTMLListener : public NativeListener, public MivoCoreWrapper::HTMLDialogResult {
public:
    explicit HTMLListener(MivoCoreWrapper::HTMLDialogActionCallback callback)
        : NativeListener("com.mivo.core.MivoHTMLListener"), callback(std::move(callback)) {
        Method("onFailure", &HTMLListener::onFailure);
        Method("onHTMLResult", &HTMLListener::onHTMLResult);
    }
    std::string GetKey() const override { return key; }
    void DismissView() override {
        // Without an answer there is no page to finish, so an early call does nothing.
        if (!activity.name.empty()) Sdk().Call("finishActivity", activity);
    }

private:
    const MivoCoreWrapper::HTMLDialogActionCallback callback;
    std::string key;
    NativeObject activity;

    // The callback isn't called here. Whoever waits for it must be able to go on without it.
    void onFailure(NativeText message) { LogWarning("MivoCoreWrapper: no page: {0}", message.value_or("")); }
    void onHTMLResult(NativeText answer, NativeObject page) {
        // Key and page are stored before the callback runs, so that it can already use GetKey and
        // DismissView on the result it receives.
        key = answer.value_or("");
        activity = std::move(page);
        if (callback) callback(key, *this);
    }
};

}  // namespace

std::shared_ptr<MivoCoreWrapper::HTMLDialogResult> MivoCoreWrapper::ShowHTMLDialogWithBundlePath(
    const std::string& htmlPath, HTMLDialogActionCallback callback) {
    // Shared ownership lets the caller keep the result for as long as it likes, whatever the SDK
    // does with its listener. The callback is optional.
    const auto listener = std::make_shared<HTMLListener>(std::move(callback));
    Sdk().Call("showHTMLDialog", Activity(), NativeText(htmlPath), listener);
    return listener;
}
