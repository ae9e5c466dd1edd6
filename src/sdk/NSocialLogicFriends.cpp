// The player's friends: who they are, how they live, and the hearts that he sends them.
#include "analytics/PlayerRecords.h"
#include "core/records/JsonObject.h"
#include "core/time/NTimerManager.h"
#include "engine/base/Contains.h"
#include "engine/device/Settings.h"
#include "engine/web/Network.h"
#include "events/rewards/mail/MailEvents.h"
#include "network/NGameNetwork.h"
#include "runtime/NGameConfig.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "sdk/MivoSocialWrapper.h"
#include "sdk/NMainFriendDialog.h"
#include "sdk/NSocialLogic.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"

using NSocial::ActionResult;

void NSocialLogic::ListenForFriends() {
    Listen<ShowFriendsDialog>([this](const auto&) { ShowFBFriendsDialog(); });
    Listen<CanSendHeartToFriend>([this](const auto& event) {
        if (event.callback)
            event.callback(!Contains(heartsOnTheWay, event.fbUserId) &&
                           m_sendHeartData.canSendHeart(event.fbUserId, MAX_TIMES_TO_SEND_HEART_PER_DAY));
    });
    Listen<SendHeartToFriend>([this](const auto& event) { SendHearts(event.friends); });
    Listen<ShareToFbMessenger>([](const auto&) {
        MivoSocialWrapper::ShareToAll(GameUtils::Localization("TID_UI_FB_INVITATION_TITLE"),
                                      GameUtils::Localization("TID_UI_FB_INVITE_FRIEND_DESC"),
                                      NGameConfig::ShareServer + "/" + NGameConfig::GameName, "", {});
    });
}

// --- What the device keeps ------------------------------------------------------------------------------------------

static std::string CacheKey() { return "nsl.ls.friends_" + NGameRuntime::UserData()->GetClientId() + "_1"; }

static NGameFriendsList LoadFriends() {
    NGameFriendsList friends;
    // Reads the shape that SaveFriends writes, {"friends": [...]}, one entry per friend; the two
    // must change together. The key holds the client id, so each one has a list of its own on the
    // device.
    const JsonNode cache = JsonNode::Parse(Settings::GetText(CacheKey()));
    for (const JsonNode& json : cache["friends"]) {
        friends.push_back(std::make_shared<NGameFriendInfo>());
        friends.back()->FromJson(json);
    }
    return friends;
}

static void SaveFriends(const NGameFriendsList& friends) {
    JsonNode list = JsonNode::Array();
    for (const auto& person : friends) list.Add(person->ToJson());
    Settings::Set(CacheKey(), JsonObject({{"friends", std::move(list)}}).Print());
}

// Both copies have to go: if the stored one stayed, OnStart would bring the old friends back in
// the next run.
void NSocialLogic::ForgetFriends() {
    m_serializedFriends.clear();
    Settings::Delete(CacheKey());
}

void NSocialLogic::OnStart() {
    m_sendHeartData.load();
    // The list from the last run serves the friends dialog until TakeFriends replaces it.
    m_serializedFriends = LoadFriends();
    // One call per second is what makes stepIn a number of seconds, since TimeOutTick lowers it by
    // one each time.
    NTimerManager::ScheduleTimedCallback(sceneObject(), 1, [this] {
        TimeOutTick();
        return false;
    });
    Send(NGB_SendSocialFriendStep::Create(ToText(socialState), "logic start"));
}

// --- Who they are, and how they live --------------------------------------------------------------------------------

void NSocialLogic::SetSocialState(SocialGameState state, int timeOut, const std::string& message) {
    socialState = state;
    stepIn = timeOut;
    // A new start or a log-out makes running questions outdated. If friendsAsked was 4 when a
    // question went out, START makes it 5, and the answer that remembers 4 is ignored.
    if (state == SocialGameState::START || state == SocialGameState::INIT) ++friendsAsked;
    DEBUG_INFO("social_login", ToText(state));
    Send(NGB_SendSocialFriendStep::Create(ToText(state), message));
}

void NSocialLogic::TimeOutTick() {
    // Below 0 nothing is due. Both 0 and 1 act on the next tick, since the count is lowered before
    // it is tested, and 30 acts on the thirtieth.
    if (stepIn < 0 || --stepIn > 0) return;
    // Disarmed before the step runs, so a state that sets no new time, as in the default case, is
    // not handled again on the following tick.
    stepIn = -1;
    switch (socialState) {
        case SocialGameState::START:
        case SocialGameState::FB_FRIENDS_FAILED:
            return FetchFriendsFromFB();
        case SocialGameState::FB_FRIENDS_SUCCESSED:
        // A failure here repeats only the question to the game; the people from Facebook are still
        // in m_activeFriends.
        case SocialGameState::GAME_FREINDS_FAILED:
            return FetchFriendsFromGame();
        case SocialGameState::GAME_FREINDS_SUCCESSED:
            return SetSocialState(SocialGameState::DONE, -1);
        default:
            // FB_FRIENDS_LOADING is the state that gets here with its time run out. Nothing is
            // cancelled: friendsAsked is unchanged, so a late answer is still taken.
            LogWarning("[Social]: no answer yet in the state {0}", ToText(socialState));
    }
}

static constexpr int patience = 10, retryAfter = 30;  // seconds

void NSocialLogic::FetchFriendsFromFB() {
    // Set before asking, so that an answer given during the call would not be overwritten by the
    // loading state.
    SetSocialState(SocialGameState::FB_FRIENDS_LOADING, patience);
    const auto onAnswer = [this, asked = friendsAsked](ActionResult result, const auto& people) {
        if (asked != friendsAsked) return;
        if (result != ActionResult::Success) return SetSocialState(SocialGameState::FB_FRIENDS_FAILED, retryAfter);
        // Cleared only once a good answer is there. The entries get no more than id, name and
        // picture; AskForHomes fills in the rest.
        m_activeFriends.clear();
        for (const auto& person : people) {
            m_activeFriends.push_back(std::make_shared<NGameFriendInfo>());
            NGameFriendInfo& info = *m_activeFriends.back();
            info.id = person.id;
            info.name = person.name;
            info.picture = person.picture;
        }
        SetSocialState(SocialGameState::FB_FRIENDS_SUCCESSED, 0, Format("friends count: {0}", people.size()));
    };
    NSocialManager::Instance().Get(Platform::Facebook)->FetchFriendsInfo(Bind(this, onAnswer));
}

void NSocialLogic::FetchFriendsFromGame() {
    SetSocialState(SocialGameState::GAME_FREINDS_LOADING, -1);
    // Offline with friends to ask about, it fails at once and tries again in 30 seconds. With none
    // there is nothing to ask, so AskForHomes goes straight on to TakeFriends and stores an empty
    // list.
    if (NGameRuntime::Instance()->IsOffline() && !m_activeFriends.empty())
        return SetSocialState(SocialGameState::GAME_FREINDS_FAILED, retryAfter, "user is offline");
    AskForHomes(0);
}

// A few at a time: a furnished home is a long text, and no frame should wait for many of them.
void NSocialLogic::AskForHomes(size_t from) {
    static constexpr size_t atOnce = 10;
    // The next group is asked for only when the one before has been answered. With 23 friends, the
    // calls with 0, 10 and 20 ask for 10, 10 and 3, and the call with 30 ends here.
    if (from >= m_activeFriends.size()) return TakeFriends();
    std::vector<std::string> ids;
    for (size_t i = from; i < std::min(from + atOnce, m_activeFriends.size()); ++i)
        ids.push_back(m_activeFriends[i]->id);
    const auto onAnswer = [this, asked = friendsAsked, from](bool ok, const NGameNetwork::UserBriefs& briefs) {
        if (asked != friendsAsked) return;
        // This ends the chain. The retry begins again with the first friend, not with the group
        // that failed.
        if (!ok) return SetSocialState(SocialGameState::GAME_FREINDS_FAILED, retryAfter, "get user brieds failed");
        for (const auto& [key, brief] : briefs) {  // servers may know him by another id
            const std::string& account = brief.Data["_facebookId"].Text();
            const auto find = [this](const std::string& id) {
                return std::ranges::find_if(m_activeFriends, [&](const auto& person) { return person->id == id; });
            };
            // The Facebook id within the brief goes first and the key of the answer is the
            // fallback. A brief that fits neither way is skipped, and a friend without a brief
            // keeps what Facebook told.
            const auto byAccount = find(account), person = byAccount == m_activeFriends.end() ? find(key) : byAccount;
            if (person != m_activeFriends.end()) (*person)->Read(brief.Data);
        }
        AskForHomes(from + atOnce);
    };
    NGameNetwork::Instance()->GetUserBriefs(IdType::FACEBOOKID, ids, NGameFriendInfo::Fields(), Bind(this, onAnswer));
}

void NSocialLogic::TakeFriends() {
    // Removed before the list is copied and saved, so they reach neither the dialog nor the
    // device.
    const auto cheaters = std::erase_if(m_activeFriends, [](const auto& person) { return person->cheaterCount > 0; });
    // The known list changes only here, when the whole chain has succeeded; until then the dialog
    // shows the earlier one.
    m_serializedFriends = m_activeFriends;
    SaveFriends(m_serializedFriends);
    SetSocialState(SocialGameState::GAME_FREINDS_SUCCESSED, 0,
                   Format("friends: {0} cheater: {1}", m_serializedFriends.size(), cheaters));
}

// --- What the player does with them ---------------------------------------------------------------------------------

void NSocialLogic::SendHearts(const NGameFriendsList& friends) {
    std::vector<std::string> players, ids;
    for (const auto& person : friends) {
        // Someone without a game id cannot get game mail. Of three friends with one such among
        // them, two get a heart, and if nobody is left nothing is sent.
        if (person->gameUserId.empty()) continue;
        ids.push_back(person->id);
        players.push_back(person->gameUserId);
    }
    if (players.empty()) return;
    // Marked before sending, so CanSendHeartToFriend refuses these friends while the answer is
    // out.
    std::ranges::copy(ids, std::back_inserter(heartsOnTheWay));
    // The ids are captured by copy, since the answer may come after this call has returned. The
    // mail goes by game id, while the marks and the daily count go by the friend's own id.
    const auto onAnswer = [this, ids](bool isSent) {
        for (const std::string& id : ids) {
            // The mark goes whatever the answer is, but the day's heart is counted only if it was
            // sent, so after a failure the player can try again.
            std::erase(heartsOnTheWay, id);
            if (isSent) m_sendHeartData.sendHeart(id);
        }
        if (isSent) return;
        GameUtils::Prompt("TID_UI_NO_NETWORK_SYSTEM_DESC");
        Send<HeartsNotSent>();
    };
    Send(MailSendEnergy::Create(players, NJson::MailContent::MailTypeFriendEnergy, Bind(this, onAnswer)));
}

void NSocialLogic::ShowFBFriendsDialog() {
    const bool isConnected = Network::Reachability() != NetworkReachability::None;
    const auto dialog = NUIManager::Instance()->PushDialogIfNotExist("Main_Friend_Dialog").As<NMainFriendDialog>();
    // Without a connection the dialog gets an empty list, even if friends are known from an
    // earlier run.
    if (dialog) dialog->init(isConnected ? m_serializedFriends : NGameFriendsList());
}
