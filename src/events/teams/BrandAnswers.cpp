// What the records of teams answer, beyond their fields.
#include <algorithm>

#include "core/text/FormText.h"
#include "core/text/GivenNames.h"
#include "core/text/Localization.h"
#include "core/text/TimeTextUtils.h"
#include "engine/base/Contains.h"
#include "events/battlepass/NBattlePassHelper.h"
#include "events/teams/BrandRecords.h"
#include "events/teams/NBrandHelper.h"
#include "runtime/NGameRuntime.h"
#include "userdata/NUserData.h"
#include "userdata/battlepass/NBattlePassData.h"
#include "userdata/framework/NCalenderData.h"
#include "userdata/queries/Levels.h"
#include "userdata/rewards/NProfileData.h"
#include "userdata/teams/NBrandData.h"
#include "userdata/teams/NBrandTourData.h"
#include "userdata/teams/NBrandTreasureData.h"

static const std::string& OwnId() { return NGameRuntime::UserData()->GetUserId(); }

template <class Record>
static std::optional<Record> Read(const JsonNode& json) {
    // Anything but a JSON object gives no record, so callers can tell it from a record full of
    // defaults.
    if (!json.IsObject()) return {};
    Record record;
    saved::Read<FieldMark::Server>(record, json);
    return record;
}

// --- Teams ----------------------------------------------------------------------------------------------------------

std::string WithoutEscapes(std::string_view avatar) { return Replaced(std::string(avatar), "\\u0026", "&"); }

// A level above GetMaxLevel is cut to it, and BrandLevel adds up the cut ones: with a maximum of
// 900, members of 1000 and 300 make 1200.
int NBrandMemberInfo::Level() const { return std::min(level, NGameTableTools::GetMaxLevel()); }

NBrandMemberInfoSimple NBrandMemberInfo::ToSimple() const {
    return {user_id, nick_name, avatar, avatar_frame, IsBoughtCredit()};
}

std::string NBrandInfo::GetSelfRole() const {
    const auto self = std::ranges::find(member_info, OwnId(), &NBrandMemberInfo::user_id);
    // A player who is not in the list counts as a plain member, so a lacking record does not make
    // him the leader.
    return self == member_info.end() ? "member" : self->role;
}

int NBrandInfo::BrandLevel() const {
    int level = 0;
    for (const auto& member : member_info) level += member.Level();
    return level;
}

const char* NBrandInfo::BransState() const {
    return allow_join == Closed ? "TID_CODE_BRAND_STATUS_OFF" : "TID_CODE_BRAND_STATUS_ON";
}

std::string NBrandJoinResult::KickOutCd() const {
    return kick_out_cd < 1 ? "" : GameUtils::DurationToHourOrMinute(kick_out_cd);
}

// --- Messages -------------------------------------------------------------------------------------------------------

static bool IsNews(const std::optional<NBrandChatSysInfo>& info) {
    using enum NBrandChatSysInfo::Type;
    // A missing record is no news, and neither is a sysType outside these five.
    return info && Contains(std::initializer_list<int>{Joined, Left, SentAway, NewLeader, Founded}, info->sysType);
}

// Of each member only the newest request counts, and only while he still needs help.
static bool IsOpen(const NBrandChatInfo& message, NBrandChatSupportInfo request) {
    // The request is a copy, so bringing it up to date leaves the caller's record untouched.
    request.Refresh();
    // A request with 5 of 5 is done and one with 3 of 5 is still open; a maximum of 0 counts as
    // not open.
    if (request.max_progress == 0 || request.cur_progress == request.max_progress || request.IsExpire) return false;
    const auto newest = NBrandHelper::GetSupportInfo(request.creator);
    // If the helper knows no request of this creator, this one stands. One with another id still
    // passes when its message is at least as new as the request the helper knows.
    return !newest || newest->support_id == request.support_id || message.create_time >= newest->create_time;
}

// The season of a gift goes on, and its giver is still there.
static bool IsOpen(const NBrandChatInfo& message, const NBrandChatBattlePassInfo& gift) {
    return NTableManager::GetEventByID(gift.battle_pass_id) && NBattlePassHelper::ActivityCountDown() > 0 &&
           NGameRuntime::UserData()->calenderData().IsEventRunning(gift.battle_pass_id, true) &&
           !NBrandHelper::IsLeaveUserMsg(message.user_id, message.global_seq_id);
}

bool NBrandChatInfo::ShouldDisplay() const {
    if (msg_type == Text) return true;
    if (msg_type == System) return IsNews(GetSysInfo());
    // GetSupportInfo is empty for any type but Help, so gifts pass on to the check below. A Help
    // message whose extra is no object falls through as well, finds no gift there and is not
    // displayed.
    if (const auto request = GetSupportInfo()) return IsOpen(*this, *request);
    const auto gift = BattlePassInfo();
    return gift && IsOpen(*this, *gift);
}

std::string NBrandChatInfo::Content() const {
    if (msg_type == Text) {
        const std::string text = Readable(FormUnescaped(content));
        // A message with nothing readable left still gets a visible sign, so its text is not
        // blank.
        return text.empty() ? "…" : text;
    }
    const auto news = GetSysInfo();
    if (!news) return "";
    const auto about = [&](const char* id) { return Localization::Translate(id, news->nick_name); };
    switch (news->sysType) {
        case NBrandChatSysInfo::Joined:
            return about("TID_CODE_BRAND_JOIN");
        case NBrandChatSysInfo::Left:
            return about("TID_CODE_LEAVE_INFO");
        case NBrandChatSysInfo::SentAway:
            return about("TID_CODE_EXPELLED_INFO");
        case NBrandChatSysInfo::Founded:
            return about("TID_CODE_BRAND_JBUILDING");
        case NBrandChatSysInfo::NewLeader:
            // This line is for the player whose id the message carries; for others the text is
            // empty.
            return user_id == OwnId() ? Localization::Translate("TID_CODE_TAKEOVER_INFO_1") : "";
        default:
            return "";
    }
}

std::optional<NBrandChatSysInfo> NBrandChatInfo::GetSysInfo() const {
    return msg_type == System ? Read<NBrandChatSysInfo>(extra) : std::nullopt;
}

std::optional<NBrandChatSupportInfo> NBrandChatInfo::GetSupportInfo() const {
    return msg_type == Help ? Read<NBrandChatSupportInfo>(extra) : std::nullopt;
}

Found<const NBrandChatBattlePassInfo> NBrandChatInfo::BattlePassInfo() const {
    // Unlike the two above, this reads a field of the message and not extra, and both the type and
    // the field have to be there.
    return msg_type == Gift && battle_pass_gift ? &*battle_pass_gift : nullptr;
}

void NBrandChatSupportInfo::Refresh() {
    const auto status = NBrandHelper::GetSupportInfo(support_id);
    // Without a status the numbers that came with the message stay as they are. support_id and
    // creator are not touched below, so the request keeps its identity.
    if (!status) return;
    cur_progress = status->cur_progress;
    max_progress = status->max_progress;
    is_supported = status->is_supported;
    IsExpire = status->IsExpire;
}

// --- Ranks ----------------------------------------------------------------------------------------------------------

NBrandUserRankItemData NBrandUserRankItemData::CreateSelf(std::string_view type) {
    const auto& user = NGameRuntime::UserData();
    // A type other than these two gets a score of 0 and no error. The rank is not set in this
    // record; SelfRank takes it from the list.
    const long long score = type == "brand_treasure" ? user->BrandTreasureData().Score()
                            : type == "tour_brand"   ? user->BrandTourData().Score()
                                                     : 0;
    return {.user_id = OwnId(),
            .nick_name = user->GetUserName(),
            .avatar = NBrandHelper::OwnAvatar(),
            .role = user->BrandData().Role(),
            .can_join = true,
            .score = score,
            .avatar_frame = NumberText(user->profileData().FrameId()),
            .info = NExtraMemberInfo{user->battlePassData().isBoughtCredit()}};
}

Found<const NBrandUserRankItemData> NBrandActivityRankInfo::SelfBrandUserRankItemData() const {
    const auto self = std::ranges::find(rank_data, OwnId(), &NBrandUserRankItemData::user_id);
    return self == rank_data.end() ? nullptr : &*self;
}

long long NBrandActivityRankInfo::SelfRank() const {
    const auto self = SelfBrandUserRankItemData();
    // -1 stands for a player who is not in rank_data, so callers have to test for it before using
    // it as a place.
    return self ? self->rank : -1;
}
