/*
 * Registers answers with DesktopSdk under the names that the game calls. A call that needs the
 * player opens a page through PhonePage::Show and returns; where a listener waits for the answer,
 * it gets it by CallLater once the page is left. Handlers read trouble when they are called, so a
 * failure can be switched on or off while the game runs. The account and the notification choice
 * are kept in Settings, whereas reminders live in a list in memory that ShowDueReminders works
 * through.
 */
#include "desktop/Phone.h"

#include <algorithm>
#include <atomic>
#include <spawn.h>
#include <sys/wait.h>

#include "desktop/PhonePages.h"
#include "desktop/PhonePeople.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/ProcessState.h"
#include "engine/base/Text.h"
#include "engine/device/Clock.h"
#include "engine/device/DesktopSdk.h"
#include "engine/device/Device.h"
#include "engine/device/Settings.h"
#include "engine/window/Window.h"

static DesktopSdk& Sdk() { return DesktopSdk::Get(); }

// The value must hold a NativeText, or std::get throws; one without a text counts as empty.
static std::string TextAt(const NativeValues& values, int index) {
    return std::get<NativeText>(values[index]).value_or("");
}

void Phone::TakeOver() {
    ProcessState::OnReset([] { trouble = PhoneTrouble::none; });
    AnswerAds();
    AnswerSocial();
    AnswerSharing();
    AnswerPermissions();
    AnswerReminders();
}

// --- Ads -----------------------------------------------------------------------------------------------------------

void Phone::AnswerAds() {
    const auto show = [](bool isVideo) {
        return [isVideo](const NativeValues& values) {
            // Taken when the ad is asked for: if this page has to wait behind another, a listener
            // set meanwhile doesn't get its answers.
            const NativeValue listener = isVideo ? Sdk().videoListener : Sdk().interstitialListener;
            if (trouble == PhoneTrouble::deadad)
                return DesktopSdk::CallLater(listener, "onAdOpenFailed", {values[0], values[1]});
            PhonePage::Show<FilmPage>("Film", [=](FilmPage& page) {
                static constexpr const char* shops[]{"Bakery", "Paint", "Flowers"};
                static size_t shown = 0;
                // Films take turns, and both kinds of ad share the counter: an interstitial that
                // gets "Films/Bakery_short" is followed by a video with "Films/Paint", then comes
                // Flowers, then Bakery again.
                const std::string film = std::string("Films/") + shops[shown++ % std::size(shops)];
                page.Play(isVideo ? film : film + "_short", isVideo, [=](bool isSeen) {
                    // The last value is false for an interstitial even when it was seen to its
                    // end; only a video can earn something.
                    DesktopSdk::CallLater(listener, "onAdClosed", {values[0], values[1], isVideo && isSeen});
                });
                DesktopSdk::CallLater(listener, "onAdOpened", {values[0], values[1]});
            });
        };
    };
    Sdk().On("AdWrapper.showInterstitial", show(false));
    Sdk().On("AdWrapper.showRewardedVideo", show(true));
    // Answered by a function, so each question sees the trouble of the moment. With deadad there
    // still is an ad, which then fails to open.
    for (const char* question : {"AdWrapper.hasInterstitial", "AdWrapper.hasRewardedVideo"})
        Sdk().SetAnswer(question, [](auto&) { return trouble != PhoneTrouble::noad; });
}

// --- Accounts ------------------------------------------------------------------------------------------------------

static constexpr const char* loggedIn = "phone.account";  // its id, until somebody logs out

static JsonNode Describe(const phone::Person& person) {
    JsonNode node = JsonNode::Object();
    node.Add("id", person.id);
    node.Add("name", person.name);
    return node;
}

void Phone::AnswerSocial() {
    Sdk().SetAnswer("SocialWrapper.isSupportLogin", true);
    Sdk().SetAnswer("SocialWrapper.isLoggedIn", [](auto&) { return Settings::Has(loggedIn); });
    Sdk().SetAnswer("SocialWrapper.getUserId", [](auto&) { return NativeText(Settings::GetText(loggedIn)); });
    Sdk().SetAnswer("SocialWrapper.getLoginData", [](auto&) {
        // While somebody is logged in, his id serves as the token; otherwise the answer is an
        // empty text, not an empty object.
        const std::string account = Settings::GetText(loggedIn);
        JsonNode data = JsonNode::Object();
        data.Add("token", account);
        return NativeText(account.empty() ? "" : data.Print());
    });
    Sdk().On("SocialWrapper.logout", [](auto&) { Settings::Delete(loggedIn); });
    Sdk().On("SocialWrapper.login", [](auto& values) {
        const NativeValue listener = values[1];
        const auto answer = [listener](bool isLoggedIn) {
            DesktopSdk::CallLater(listener, "onOperationFinished", {isLoggedIn, NativeText("{}")});
        };
        if (trouble == PhoneTrouble::nologin) return answer(false);
        PhonePage::Show<ChoicePage>("Choice", [answer](ChoicePage& page) {
            std::vector<std::string> names;
            for (const auto& account : phone::accounts) names.push_back(account.name);
            names.push_back("Cancel");
            page.Ask("Who are you?", names, [answer](int choice) {
                // Cancel stands behind the accounts: with three of them, 0 to 2 log in and 3,
                // which the back key gives as well, doesn't. The id is stored before the answer,
                // so the game finds itself logged in when it hears.
                const bool isAccount = choice < static_cast<int>(std::size(phone::accounts));
                if (isAccount) Settings::Set(loggedIn, phone::accounts[choice].id);
                answer(isAccount);
            });
        });
    });
    const auto tell = [](const NativeValue& listener, const JsonNode& data) {
        JsonNode answer = JsonNode::Object();
        answer.Add("data", data);
        DesktopSdk::CallLater(listener, "onOperationFinished", {true, NativeText(answer.Print())});
    };
    Sdk().On("SocialWrapper.getUserInfo", [tell](auto& values) {
        for (const auto& account : phone::accounts)
            if (Settings::GetText(loggedIn) == account.id) return tell(values[1], Describe(account));
        DesktopSdk::CallLater(values[1], "onOperationFinished", {false, NativeText("{}")});
    });
    Sdk().On("SocialWrapper.getFriendsInfo", [tell](auto& values) {
        JsonNode friends = JsonNode::Array();
        for (const auto& person : phone::friends) friends.Add(Describe(person));
        tell(values[1], friends);
    });
}

// --- Sharing and rating --------------------------------------------------------------------------------------------

void Phone::AnswerSharing() {
    // The calls below put the same things at different places, so each picks its own indices:
    // Messenger has its link at 3, where the others have the picture, and sends no picture.
    const auto offer = [](const std::string& picture, const std::string& words, const std::string& link,
                          std::function<void(bool)> onEnd) {
        PhonePage::Show<SharePage>("Share", [=](SharePage& page) { page.Offer(picture, words, link, onEnd); });
    };
    Sdk().On("SocialWrapper.shareToAll", [offer](auto& values) {
        offer(TextAt(values, 3), TextAt(values, 1), TextAt(values, 2), [](bool isShared) {
            // Unlike the ads' listeners, this one is looked up only when the player has decided.
            DesktopSdk::CallLater(Sdk().shareListener, isShared ? "shareSuccessCallback" : "shareFailedCallback");
        });
    });
    Sdk().On("Utils.nativeShare", [offer](auto& values) {
        offer(TextAt(values, 3), TextAt(values, 1), TextAt(values, 2), [listener = values[4]](bool isShared) {
            DesktopSdk::CallLater(listener, "onShareResult", {NativeText(isShared ? "0" : "1")});
        });
    });
    Sdk().On("Utils.shareToFbMessenger", [offer](auto& values) {
        offer("", TextAt(values, 1), TextAt(values, 3), [listener = values[4]](bool isShared) {
            DesktopSdk::CallLater(listener, isShared ? "onSucceedInSharingFbm" : "onCancelShareFbm");
        });
    });
    const auto askForStars = [](std::function<void()> onEnd) {
        PhonePage::Show<ChoicePage>("Choice", [onEnd](ChoicePage& page) {
            page.Ask("How many stars for Dwellwick?", {"★★★★★", "★★★★", "★★★", "★★", "★", "Not now"},
                     [onEnd](int) { onEnd(); });
        });
    };
    Sdk().On("Utils.rateApp", [askForStars](auto&) { askForStars([] {}); });
    Sdk().On("CoreWrapper.showInAppReviews", [askForStars](auto& values) {
        askForStars([listener = values[1]] { DesktopSdk::CallLater(listener, "onComplete"); });
    });
}

// --- Permissions ---------------------------------------------------------------------------------------------------

static constexpr const char* notifications = "phone.notifications";  // "authorized" or "denied" once he was asked

// Asks until the player has decided; then the answer stands until he changes it in the settings.
static void AskForNotifications(std::function<void()> onEnd) {
    PhonePage::Show<ChoicePage>("Choice", [onEnd](ChoicePage& page) {
        page.Ask("May Dwellwick send you notifications?", {"Allow", "Don't allow"}, [onEnd](int choice) {
            // The back key gives the last choice, so leaving the page that way counts as "Don't
            // allow".
            Settings::Set(notifications, choice == 0 ? "authorized" : "denied");
            if (onEnd) onEnd();
        });
    });
}

void Phone::AnswerPermissions() {
    // The question is 0 for a look at the settings and 1 for a request, and goes back with the
    // answer. A refusal hides the stored decision without changing it.
    const auto tell = [](const NativeValue& listener, int question) {
        const std::string state =
            trouble == PhoneTrouble::refusal ? "denied" : Settings::GetText(notifications, "notDetermined");
        DesktopSdk::CallLater(listener, "onCheckPermission", {question, 1000000, NativeText(state)});
    };
    Sdk().On("Utils.getNotificationSettings", [tell](auto& values) { tell(values[0], 0); });
    Sdk().On("Utils.requestNotificationPermission", [tell](auto& values) {
        const NativeValue listener = values[0];
        // Any stored decision, a denial too, is told without a page; openNotificationSettings is
        // the way to change it.
        if (trouble == PhoneTrouble::refusal || Settings::Has(notifications)) return tell(listener, 1);
        AskForNotifications([=] { tell(listener, 1); });
    });
    Sdk().On("Utils.openNotificationSettings", [](auto&) { AskForNotifications({}); });
    Sdk().SetAnswer("Utils.requestGalleryPermission", [](auto& values) {
        if (trouble == PhoneTrouble::refusal) DesktopSdk::CallLater(values[0], "onFailedToGrantPermissionToGallery");
        return trouble != PhoneTrouble::refusal;
    });
}

// --- Reminders -----------------------------------------------------------------------------------------------------

static std::vector<Phone::Reminder> reminders;

const std::vector<Phone::Reminder>& Phone::Reminders() { return reminders; }

void Phone::AnswerReminders() {
    ProcessState::OnReset([] { reminders.clear(); });
    const auto add = [](const NativeValues& values, int interval) {
        // Seconds become milliseconds in 64 bits: 30 days are 2,592,000 s, and their 2,592,000,000
        // ms don't fit a 32-bit int.
        reminders.push_back({std::get<int>(values[0]), Clock::UtcMs() + std::get<int>(values[1]) * 1000LL, interval,
                             TextAt(values, 2), TextAt(values, 3)});
    };
    Sdk().On("Utils.addNotification", [add](auto& values) { add(values, 0); });
    Sdk().On("Utils.addRepeatNotification", [add](auto& values) { add(values, std::get<int>(values[4])); });
    Sdk().On("Utils.unScheduleNotification", [](auto&) { reminders.clear(); });
    Window::whileMinimised.Add(ShowDueReminders);
}

// The desktop shows them by the program that it has for this; its texts are arguments, no shell reads them.
void Phone::ShowOnDesktop(const std::string& title, const std::string& text) {
    LogInfo("Phone: shows \"{0}\": {1}", title, text);
    if (!Device::reachesOut) return;
    // After "--" nothing is an option, so a title may begin with a dash. The list has to end in a
    // null pointer.
    const char* words[]{"notify-send", "--app-name=Dwellwick", "--", title.c_str(), text.c_str(), nullptr};
    pid_t child = 0;
    if (posix_spawnp(&child, words[0], nullptr, nullptr, const_cast<char**>(words), environ) != 0)
        return LogWarning("Phone: this desktop has no notify-send");
    static std::atomic<pid_t> last = 0;  // it is over by now, but listed until somebody asks
    // An ended child stays in the process table until it is waited for, so each call asks for the
    // one before, without blocking. The exchange hands a child to one thread alone. The first call
    // finds 0, which waitpid would take for any child of the process group.
    if (const pid_t known = last.exchange(child)) waitpid(known, nullptr, WNOHANG);
}

void Phone::ShowDueReminders() {
    const long long now = Clock::UtcMs();
    for (auto& reminder : reminders) {
        if (reminder.dueMs > now) continue;
        ShowOnDesktop(reminder.title, reminder.text);
        // The next time counts from the planned one, not from now, which keeps the rhythm: with an
        // hour's interval, due at 10:00 and first looked at by 12:30, it shows in three calls
        // running, until 13:00 is next. 0 marks one that is over.
        reminder.dueMs = reminder.interval > 0 ? reminder.dueMs + reminder.interval * 1000LL : 0;
    }
    // Removed after the loop, since erasing inside it would spoil its iterators.
    std::erase_if(reminders, [](const Reminder& reminder) { return reminder.dueMs == 0; });
}
