/*
 * Keeps the team state of the running game in one record that is built on first use, and answers
 * questions from it. Messages enter through AddCachedChatInfos, which drops what is known, hidden
 * or old news but still raises the highest number received; the unread count rests on that number
 * and on the read mark. Help requests are found by their id, and a member's newest one by his id
 * first. The hidden ids go to a file for each team and user and the read mark to the settings, so
 * both outlast the record. On a change of team, ResetCachedChatInfos has to run before
 * LoadInivisibleMsgs.
 */
#include "events/teams/NBrandHelper.h"

#include <algorithm>

#include "core/bus/NEventManager.h"
#include "core/numbers/NConsistentRandom.h"
#include "core/records/NFileUtil.h"
#include "core/time/NTimeUtils.h"
#include "engine/assets/Files.h"
#include "engine/base/ProcessState.h"
#include "engine/device/Settings.h"
#include "events/teams/BrandEvents.h"
#include "resources/NResourceManagerEx.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/PlayerTables.h"
#include "userdata/NUserData.h"
#include "userdata/battlepass/NBattlePassData.h"
#include "userdata/queries/Pictures.h"
#include "userdata/rewards/NProfileData.h"
#include "userdata/teams/NBrandData.h"

static constexpr const char* readMark = "BRAND_CHAT_LAST_READ_MSG_ID";
static constexpr int shortestChatCD = 5, longestChatCD = 80;

namespace {
struct Known {
    DateTime _lastRefreshMemberDataTime;
    std::optional<NBrandInfo> _detailData;
    OrderedMap<long long, NBrandCreateSupportStatus> cacheSupportInfo;
    OrderedMap<std::string, long long> cacheCreaterToInfo;  // the newest request of each member
    std::vector<NBrandChatInfo> cachedChatInfos;
    OrderedMap<std::string, long long> cachedLeaveChatInfos;  // the last time that he has left
    OrderedSet<long long> invisibleMsgs;
    NBrandHelper::ChatNotes notes;
    int getChatListCD = shortestChatCD;
    // Zero also means "not counted yet": unreadMsgCount never trusts a stored 0.
    int lastUnreadCount = 0;
    long long lastLatestSeqId = 0;  // when they were counted
    // The highest number of all that came, including messages that were filtered out. Only
    // ClearCachedChatInfos sets it back.
    long long receivedSeqId = 0;
    OrderedMap<std::string, NBrandMemberInfoSimple> chatUserDatas;
};
}  // namespace

// Reset of the process state empties the record, and the next call builds a new one with default
// values and registers the reset again. References into the record must not be kept across that
// point.
static Known& Cache() {
    static std::optional<Known> known;
    if (!known) {
        known.emplace();
        ProcessState::OnReset([] { known.reset(); });
    }
    return *known;
}

// --- The team -------------------------------------------------------------------------------------------------------

NBrandData& NBrandHelper::BrandData() { return NGameRuntime::UserData()->BrandData(); }
bool NBrandHelper::IsInBrand() { return BrandData().IsInBrand(); }
bool NBrandHelper::IsGiftTaken() { return BrandData().IsGiftTaken(); }

bool NBrandHelper::IsBrandShown() {
    return NGameRuntime::UserData()->GetLevel() >= NGameRuntime::GameConfig()->BrandShowLevel;
}

bool NBrandHelper::IsBrandUnlock() {
    return NGameRuntime::UserData()->GetLevel() >= NGameRuntime::GameConfig()->BrandUnlockLevel;
}

// Points into the record itself, so the next SetDetailData changes what the caller sees. Copy what
// has to last.
Found<const NBrandInfo> NBrandHelper::DetailData() {
    const auto& detail = Cache()._detailData;
    return detail ? &*detail : nullptr;
}

void NBrandHelper::SetDetailData(NBrandInfo detail) {
    // This has to come before the move below, after which the list of members can no longer be
    // relied on.
    for (const auto& member : detail.member_info) Cache().chatUserDatas.Set(member.user_id, member.ToSimple());
    Cache()._detailData = std::move(detail);
}

// An id without a row gets a substitute from the table. The choice is seeded with the id, so the
// same unknown badge keeps the same picture as long as the table stays the same. The result is
// empty when the table is.
TableRow<NTableBrandLogoAvatar> NBrandHelper::GetBrandLogo(int logoId) {
    if (const auto logo = NTableManager::GetBrandLogoAvatarByID(logoId)) return logo;
    const auto logos = NTableManager::GetBrandLogoAvatar().entries();
    if (logos.empty()) return {};
    return NTableManager::GetBrandLogoAvatarByID(
        logos[NConsistentRandom(logoId).Range(0, static_cast<int>(logos.size()) - 1)].Id);
}

int NBrandHelper::BrandFrameAvatarId() {
    return DetailData()->HasWonTour() ? TourRankBrandLogoFrame : DefaultBrandLogoFrame;
}

std::string NBrandHelper::OwnAvatar() {
    const NUserData& user = *NGameRuntime::UserData();
    const int icon = user.profileData().iconId(), usual = NGameTableTools::GetDefaultAvatarId();
    const bool isOfAccount = icon == NGameTableTools::GetFaceBookAvatorId();
    // The address of the account's picture goes out for the account icon and for the default icon
    // alike. Without an address, the account icon is sent as the default id; any other icon is
    // sent as its own number even if an address is known.
    if ((isOfAccount || icon == usual) && !user.GetAvatarUrl().empty()) return user.GetAvatarUrl();
    return NumberText(isOfAccount ? usual : icon);
}

// --- What teams are drawn with --------------------------------------------------------------------------------------

bool NBrandHelper::IsResourceReady() { return HasArrived(NResourceManagerEx::CheckAssetLatestStatus(BundleName)); }

bool NBrandHelper::IsResourceDownloaded() {
    return IsDownloaded(NResourceManagerEx::CheckAssetLatestStatus(BundleName));
}

std::string NBrandHelper::GetResPath(std::string_view relativePath) {
    return std::string(BundleName) + "/" + std::string(relativePath);
}

// --- Chat -----------------------------------------------------------------------------------------------------------

const std::vector<NBrandChatInfo>& NBrandHelper::CachedChatInfos() { return Cache().cachedChatInfos; }
NBrandHelper::ChatNotes& NBrandHelper::Notes() { return Cache().notes; }
long long NBrandHelper::latestChatSeqID() { return Cache().receivedSeqId; }

static bool IsVisible(const NBrandChatInfo& message) {
    return message.ShouldDisplay() && !Cache().invisibleMsgs.Has(message.global_seq_id);
}

// Of others, the player only sees who comes and goes while he is there.
static bool IsOldNews(const NBrandChatInfo& message) {
    const long long entered = NBrandHelper::BrandData().EnterChatSeqId();
    // An entry number of 0 makes all such messages of others old. With an entry at 50, message 50
    // is still old and 51 is shown.
    return message.msg_type == NBrandChatInfo::System && message.user_id != NGameRuntime::UserData()->GetUserId() &&
           (entered == 0 || entered >= message.global_seq_id);
}

// Appends in the order of the list and never sorts, so the list must come oldest first;
// unreadMsgCount depends on that order.
void NBrandHelper::AddCachedChatInfos(const std::vector<NBrandChatInfo>& list, bool firstTime) {
    auto& cached = Cache().cachedChatInfos;
    bool isRecordOld = false;
    for (const auto& message : list) {
        // Done before the filters, so that a message which is not shown moves the number on, too.
        Cache().receivedSeqId = std::max(Cache().receivedSeqId, message.global_seq_id);
        // Searched from the end, where a message that comes twice is most likely to lie.
        const bool isKnown = std::any_of(cached.rbegin(), cached.rend(), [&](const NBrandChatInfo& other) {
            return other.global_seq_id == message.global_seq_id;
        });
        if (isKnown || !IsVisible(message)) continue;
        const auto writer = GetChatMemberInfo(message.user_id);
        // A writer without a name cannot be shown properly, which is a reason to fetch the team's
        // record. Messages without a user id do not count.
        const bool isUnknown = !message.user_id.empty() && (!writer || writer->nick_name.empty());
        isRecordOld |= isUnknown || message.msg_type == NBrandChatInfo::System;  // somebody came, went, or leads now
        // The test comes after isRecordOld is set: old news stays out of the chat but still tells
        // that the record is out of date.
        if (!IsOldNews(message)) cached.push_back(message);
    }
    // One request serves the whole list, however many messages called for it.
    if (isRecordOld && !firstTime) NEventManager::Instance()->Send<GetBrandInfo>();
}

// Hidden ids, help requests, notes and the read mark stay, because the chat of the same team is to
// be filled again.
void NBrandHelper::ClearCachedChatInfos() {
    Cache().cachedChatInfos.clear();
    Cache().cachedLeaveChatInfos.Clear();
    Cache().receivedSeqId = 0;
}

// Applies the test of arrival again, since a message may have lost its right to be shown while it
// lay in the cache.
void NBrandHelper::RefrshCachedChatInfos() {
    std::erase_if(Cache().cachedChatInfos, [](const NBrandChatInfo& message) { return !IsVisible(message); });
}

void NBrandHelper::ResetCachedChatInfos() {
    ClearCachedChatInfos();
    Cache().invisibleMsgs.Clear();
    Cache().cacheSupportInfo.Clear();
    Cache().cacheCreaterToInfo.Clear();
    Cache().notes = {};
    // Forces a new count, as the stored one belongs to the old team.
    Cache().lastUnreadCount = 0;
    Settings::Delete(readMark);  // the numbers of another team begin elsewhere
}

void NBrandHelper::CheckHasLeaveChatInfo(const std::vector<NBrandChatInfo>& list) {
    for (const auto& message : list) {
        const auto news = message.GetSysInfo();
        if (!news || news->sysType != NBrandChatSysInfo::Left) continue;
        // A member's first entry starts at 0, and the maximum makes the order of the list
        // irrelevant. If he left at 40 and again at 70, then 70 stays.
        long long& left = Cache().cachedLeaveChatInfos[message.user_id];
        left = std::max(left, message.global_seq_id);
    }
}

bool NBrandHelper::IsLeaveUserMsg(std::string_view userId, long long seqId) {
    // With a departure at 70, message 60 was written before it and 75 after he came back. Whoever
    // has not left has 0 here, so the answer is false for him.
    return seqId < Cache().cachedLeaveChatInfos.Get(userId, 0);
}

// Marks the gift as used up in the cached message itself. Number, writer and kind must all fit,
// otherwise nothing changes.
void NBrandHelper::SetChatBattlePassMaxClaimedNum(long long seqId, std::string_view userId) {
    for (auto& message : Cache().cachedChatInfos)
        if (message.global_seq_id == seqId && message.user_id == userId && message.BattlePassInfo()) {
            message.battle_pass_gift->cur_award_times = message.battle_pass_gift->max_award_times;
            return;
        }
}

void NBrandHelper::UpdateChatMemberInfos(const std::vector<NBrandMemberInfoSimple>& list) {
    for (const auto& member : list) Cache().chatUserDatas.Set(member.user_id, member);
}

// The player's own entry is made from his current data on each call, so it needs no update when he
// changes his name or picture. Others come from the cache, as a copy, or as nothing if they are
// unknown.
std::optional<NBrandMemberInfoSimple> NBrandHelper::GetChatMemberInfo(const std::string& userId) {
    const auto& user = NGameRuntime::UserData();
    if (userId == user->GetUserId())
        return NBrandMemberInfoSimple{userId, user->GetUserName(), OwnAvatar(),
                                      NumberText(user->profileData().FrameId()),
                                      user->battlePassData().isBoughtCredit()};
    const auto member = Cache().chatUserDatas.Find(userId);
    return member ? std::optional(*member) : std::nullopt;
}

// --- Hidden messages ------------------------------------------------------------------------------------------------

// "": there is none. The servers choose the ids, and no file must lie elsewhere.
static std::string HiddenMessagesFile() {
    const std::string team = NBrandHelper::BrandData().GuildId(), user = NGameRuntime::UserData()->GetUserId();
    if (team.empty() || (team + user).find_first_of("/\\") != std::string::npos) return "";
    return files::PersistentFolder() + "/invisible_" + team + "_" + user;
}

// Without a file the set stays as it is, which is why the ids of the previous team have to be
// cleared beforehand.
void NBrandHelper::LoadInivisibleMsgs() {
    const std::string file = HiddenMessagesFile();
    if (file.empty() || !NFileUtil::CheckFileExits(file)) return;
    const auto json = NFileUtil::ReadString(file, NFileUtil::ENCODE_TYPE::UTF8BOM);
    NBrandInvisibleMsgs hidden;
    saved::Read<FieldMark::Server>(hidden, JsonNode::Parse(json.value_or("")));
    // The file replaces the set and is not merged into it.
    Cache().invisibleMsgs = {};
    for (const long long id : hidden.seqIds) Cache().invisibleMsgs.Add(id);
}

void NBrandHelper::WriteInivisibleMsgs() {
    const std::string file = HiddenMessagesFile();
    if (file.empty()) return;
    NBrandInvisibleMsgs hidden;
    for (const long long id : Cache().invisibleMsgs) hidden.seqIds.push_back(id);
    NFileUtil::WriteString(file, saved::Write<FieldMark::Server>(hidden).Print(), NFileUtil::ENCODE_TYPE::UTF8BOM);
}

// The id is kept although the message goes, so that AddCachedChatInfos refuses it when it comes
// again. Without `write` the id stays in memory until a later call writes the whole set.
void NBrandHelper::AddInvisibleChatInfo(const NBrandChatInfo& message, bool write) {
    const long long id = message.global_seq_id;  // the message may be the one that goes
    Cache().invisibleMsgs.Add(id);
    std::erase_if(Cache().cachedChatInfos, [id](const NBrandChatInfo& other) { return other.global_seq_id == id; });
    if (write) WriteInivisibleMsgs();
}

// --- Unread messages ------------------------------------------------------------------------------------------------

void NBrandHelper::ReadMsg(long long seqId) {
    Settings::Set(readMark, NumberText(seqId == -1 ? latestChatSeqID() : seqId));
    Settings::Flush();
    // This does not claim that nothing is unread. It makes unreadMsgCount count again, so reading
    // up to an older message still leaves the newer ones counted.
    Cache().lastUnreadCount = 0;
    Cache().lastLatestSeqId = latestChatSeqID();
    // Sent last, so that listeners who ask for the count find the new mark.
    NEventManager::Instance()->Send<BrandRefreshUnreadMsg>();
}

int NBrandHelper::unreadMsgCount() {
    Known& known = Cache();
    // A stored count holds until a newer message arrives. Zero is always counted again.
    if (known.lastUnreadCount != 0 && known.lastLatestSeqId == latestChatSeqID()) return known.lastUnreadCount;
    long long read = 0;
    ParseNumber(Settings::GetText(readMark), read);
    const auto& messages = known.cachedChatInfos;
    // Relies on ascending numbers: all from the first newer message onwards count as new. With the
    // mark at 10 and messages 10, 11 from the system and 12, it starts at 11 and counts one.
    const auto firstNew =
        std::ranges::find_if(messages, [read](const auto& message) { return message.global_seq_id > read; });
    known.lastUnreadCount = static_cast<int>(std::count_if(
        firstNew, messages.end(), [](const auto& message) { return message.msg_type != NBrandChatInfo::System; }));
    known.lastLatestSeqId = latestChatSeqID();
    return known.lastUnreadCount;
}

// 99 is still written out, and 100 is the first to become "99+".
std::string NBrandHelper::UnreadText(int count) { return count > 99 ? "99+" : NumberText(count); }

// --- Help -----------------------------------------------------------------------------------------------------------

void NBrandHelper::AddSupportInfos(const std::vector<NBrandCreateSupportStatus>& list) {
    for (const auto& status : list) AddSupportInfo(status);
}

// Stores each request under its id, but moves the member's pointer only for a first request or one
// that is not older. If his newest is request 7 made at time 100, request 9 at 100 replaces it and
// 7 is returned. Request 5 at 90 is merely stored, and 7 again only updates itself.
std::optional<NBrandCreateSupportStatus> NBrandHelper::AddSupportInfo(const NBrandCreateSupportStatus& status) {
    const auto newest = GetSupportInfo(status.user_id);
    std::optional<NBrandCreateSupportStatus> replaced;
    if (newest && status.support_id != newest->support_id && status.create_time >= newest->create_time)
        replaced = *newest;
    if (!newest || replaced) Cache().cacheCreaterToInfo.Set(status.user_id, status.support_id);
    Cache().cacheSupportInfo.Set(status.support_id, status);
    return replaced;
}

Found<NBrandCreateSupportStatus> NBrandHelper::GetSupportInfo(long long supportId) {
    return Cache().cacheSupportInfo.Find(supportId);
}

Found<const NBrandCreateSupportStatus> NBrandHelper::GetSupportInfo(const std::string& userId) {
    const auto newest = Cache().cacheCreaterToInfo.Find(userId);
    return newest ? GetSupportInfo(*newest) : Found<NBrandCreateSupportStatus>();
}

// Fractions of elapsed seconds are cut off, so the wait is rounded up and does not end early. With
// a cooldown of 3600 seconds, 3000 elapsed leave 600, and 4000 leave 0 instead of a negative
// number.
int NBrandHelper::RequestCD() {
    const DateTime last = NTimeUtils::TimeStampToUtcDateTime(BrandData().LastRequestTime());
    const auto elapsed = static_cast<long long>((NTimeUtils::GetNormalRefreshTime() - last).TotalSeconds());
    return static_cast<int>(std::max(NGameRuntime::GameConfig()->BrandEnergyCooldow - elapsed, 0LL));
}

// --- How often the servers are asked --------------------------------------------------------------------------------

int NBrandHelper::GetChatListCD() { return Cache().getChatListCD; }
// Repeated calls give 10, 20, 40 and 80 seconds, and then stay at 80 until the reset to 5.
void NBrandHelper::AddGetChatListCD() { Cache().getChatListCD = std::min(Cache().getChatListCD * 2, longestChatCD); }
void NBrandHelper::ResetGetChatListCD() { Cache().getChatListCD = shortestChatCD; }

// Exactly 20 seconds are not enough yet. The question itself records nothing: whoever asks the
// servers has to call SaveLastRefreshMemberData, or the next question is answered from the old
// time.
bool NBrandHelper::ShouldRefreshMemberData(bool force) {
    const TimeSpan passed = NTimeUtils::GetNormalRefreshTime() - Cache()._lastRefreshMemberDataTime;
    return force || passed.TotalSeconds() > DataRequestMinInterval;
}

void NBrandHelper::SaveLastRefreshMemberData() {
    Cache()._lastRefreshMemberDataTime = NTimeUtils::GetNormalRefreshTime();
}
