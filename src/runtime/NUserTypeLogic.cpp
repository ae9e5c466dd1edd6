/*
 * Decides which A/B group a player moves to. A market tag from the server or a payment first
 * stores a group in the user data, where it waits; TryToSwitch later makes it the current one, at
 * a level change or at the end of an early story part. Merging old groups and drawing halves skip
 * the waiting and move him at once, on a level change. All these moves go through MoveTo, which
 * keeps the save and the runtime on the same group.
 */
#include "runtime/NUserTypeLogic.h"

#include "analytics/PlayerRecords.h"
#include "core/numbers/RandomUtils.h"
#include "core/text/StringUtils.h"
#include "core/time/NTimeUtils.h"
#include "engine/base/Contains.h"
#include "home/main/PopEvents.h"
#include "network/NGameNetwork.h"
#include "runtime/LoginEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataEvents.h"
#include "userdata/UserDataProps.h"
#include "userdata/analytics/NUserTypeData.h"
#include "userdata/shop/NUserIAPData.h"

DESCRIBE(NUserTypeLogic) {}

static NUserData& User() { return *NGameRuntime::UserData(); }

void NUserTypeLogic::registerEvents() {
    Listen<TryTriggerTag>(
        [](const auto& event) { User().UserTypeData().TryTriggerPara(event.condType, event.condPara); });
    Listen<LoginFinished>([this](const auto&) {
        Send(NGB_UserType::Create(User().UserTypeData().UserTypeString()));
        TryToRequestMarketTag();
    });
    // Coming home is a further chance for a request that failed or came too early; the pause
    // between requests keeps it from going out on each visit.
    Listen<PopDialogEvents::PopCondition>([this](const auto& event) {
        if (event.condition == PopCondition::enter_home) TryToRequestMarketTag();
    });
    Listen(&NUserTypeLogic::OnStoryContent);
    Listen<UserDataProps::Level>([this](const auto&) { OnLevel(); });
}

// Between a log-in and the end of its choices the save may name another group than the one that is played.
static bool IsSettled() { return User().abTestGroup() == NGameRuntime::CurrentABTestGroup(); }

// Both must change together: IsSettled compares them, and OnLevel does nothing while they differ.
static void MoveTo(int group) {
    User().SetAbTestGroup(group);
    NGameRuntime::Instance()->SetCurrentABTestGroup(group);
}

static bool IsInList(const std::string& groups, int group) {
    return Contains(GameUtils::ParseStrList(groups, ';'), group);
}

// Whether the player stays where he is at this level. Each new group has a column of such levels.
static bool IsNonChangeLevel(int group, int level) {
    const auto config = NGameRuntime::ChangeGroupConfig();
    // For group 10004 the column is FOR_10004_NON_CHANGE_LEVEL. Without a config, such a column or
    // a text in it, no level holds the move back.
    const int column = NTableManager::GetChangeGroupConfig().ColumnOf(Format("FOR_{0}_NON_CHANGE_LEVEL", group));
    if (!config || column < 0 || GameUtils::IsConfigStringNull(config->strCol[column])) return false;
    bool isListed = false;
    for (const auto text : Split(config->strCol[column], ';')) {
        int listed = 0;
        if (!ParseNumber(Trimmed(text), listed)) LogError("Switch >> Illegal non change level: {0}", text);
        isListed |= listed == level;
    }
    return isListed;
}

// The order matters. A group that CheckPaidUser finds can be applied at this same level, and
// merging comes before the draw, so a player of group 5 goes to 0 and may go on to 74 in one call.
void NUserTypeLogic::OnLevel() {
    if (!IsSettled()) return;
    CheckPaidUser();
    if (!IsNonChangeLevel(User().SwitchToGroupLater(), User().GetLevel())) TryToSwitch();
    TryToMergeGroupSwitch();
    TryToGroupNumberABTest();
}

// What the servers expect of the player -------------------------------------------------------------------------------

void NUserTypeLogic::TryToRequestMarketTag() {
    const NUserData& user = User();
    // Nothing is asked once the waiting move has been made, while a group still waits, or before
    // the log-in.
    if (user.UserTagGroupSwitched() || user.SwitchToGroupLater() > 0 || !NGameRuntime::Instance()->HasLoggedIn())
        return;
    // A server time earlier than the stamp counts as 0 seconds, so the pause still holds.
    const int now = NTimeUtils::StableServerTime(), elapsed = std::max(now - requestMarketTagTimeStamp, 0);
    if (elapsed < requestMarketTagInterval)
        return LogInfo("RequestMarketTag Cd countdown:{0} < {1}", elapsed, requestMarketTagInterval);
    // Set before the answer comes, so that a failed request also waits 120 seconds for the next
    // one.
    requestMarketTagTimeStamp = now;
    NGameNetwork::Instance()->GetUserTag("paid_forecast", Bind(this, [this](bool ok, const std::string& tag) {
                                             LogInfo("RequestMarketTag Switch >> GetUserTag: res = {0}, tag = {1}", ok,
                                                     tag);
                                             if (ok) OnMarketTag(ToLower(tag));
                                         }));
}

// Goes by the group that is played. 66 and 67 lead to 10009 here, but to 10010 in CheckPaidUser,
// for those who have already paid.
static int GetWillPayUserABTestGroup() {
    switch (NGameRuntime::CurrentABTestGroup()) {
        case 66:
        case 67:
            return 10009;
        case 70:
        case 71:
            return 10011;
        case 72:
        case 73:
            return 10013;
        default:
            return 10004;
    }
}

void NUserTypeLogic::OnMarketTag(const std::string& tag) {
    // An unknown tag gives -1 and changes nothing. In group 70, "paid_forecast_willpay" gives
    // 10011, which is stored if CanChangeGroupId lists it. A refused group leaves the tag unstored
    // too.
    const int group = tag == "iaa"                     ? 11001
                      : tag == "paid_forecast_willpay" ? GetWillPayUserABTestGroup()
                      : tag == "paid_forecast_ad"      ? 10002
                                                       : -1;
    const auto config = NGameRuntime::ChangeGroupConfig();
    if (group == -1 || !config || !IsInList(config->CanChangeGroupId, group)) return;
    User().SetUserServerTag(tag);
    User().SetSwitchToGroupLater(group);
}

void NUserTypeLogic::CheckPaidUser() {
    NUserData& user = User();
    // A group that already waits is kept, even when the player pays after the market tag has
    // chosen it.
    if (user.SwitchToGroupLater() > 0 || !user.iapData().IsPaidUser()) return;
    static constexpr struct {
        int from, to;
    } moves[] = {{52, 10008}, {53, 10008}, {64, 10008}, {65, 10008}, {68, 10008}, {69, 10008},
                 {66, 10010}, {67, 10010}, {70, 10012}, {71, 10012}, {72, 10014}, {73, 10014}};
    const auto config = NGameRuntime::ChangeGroupConfig();
    // Each group stands in one row at most, so at most one move is stored. A payer in group 52
    // waits for 10008 if PayCanChangeGroupId lists it; in a group without a row he stays.
    for (const auto& [from, to] : moves) {
        if (from != user.abTestGroup() || !config || !IsInList(config->PayCanChangeGroupId, to)) continue;
        user.SetSwitchToGroupLater(to);
        user.SetUserTagGroupSwitchedByPaidUser(true);
    }
}

// True when the player has moved in this very call; OnStoryContent resets him on that answer
// alone.
bool NUserTypeLogic::TryToSwitch() {
    NUserData& user = User();
    const int group = user.SwitchToGroupLater();
    if (!IsSettled() || group <= 0 || user.UserTagGroupSwitched()) return false;
    LogInfo("Switch >> Apply new group {0}", group);
    user.SetSwitchToGroupLater(-1);
    // Closes the way for a second move: this method and TryToRequestMarketTag both stop at the
    // flag.
    user.SetUserTagGroupSwitched(true);
    MoveTo(group);
    return true;
}

// He has only just begun, and begins anew with the purse of his new group. What he may have bought stays his.
void NUserTypeLogic::OnStoryContent(const StoryContentFinishBi& event) {
    constexpr int first = 10100001, last = 10101005;
    // TryToSwitch stands last because it moves the player, which a story part outside the range
    // must not cause. Both ends of the range count. The levels of IsNonChangeLevel are not asked
    // here.
    if (event.storyContentId < first || event.storyContentId > last || !TryToSwitch()) return;
    NUserData& user = User();
    // One who has paid has moved by now, but keeps his progress.
    if (user.iapData().IsPaidUser()) return;
    LogInfo("Switch >> Reset {0}", user.abTestGroup());
    user.InitUserData();
    user.ModifyCoins(0, true);
    user.ModifyGems(0, true);
    user.ModifyPetCoins(0);
}

// Groups that are no more, and halves --------------------------------------------------------------------------------

void NUserTypeLogic::TryToMergeGroupSwitch() {
    const int old = User().abTestGroup();
    const auto isIn = [old](int first, int last) { return first <= old && old <= last; };
    // 1 to 21 become 0; 23 to 40 and 43 become 22; 42 and 44 to 51 become 41. So 30 goes to 22 and
    // 44 to 41, while 0, 22, 41 and those from 52 on stay as they are.
    const int group = isIn(1, 21) ? 0 : isIn(23, 40) || old == 43 ? 22 : old == 42 || isIn(44, 51) ? 41 : old;
    if (group == old) return;
    LogInfo("Switch >> old Group {0}  new group {1}", old, group);
    NGameRuntime::Instance()->ConsolePrint("switchMergeGroup", Format("old Group {0}  new group {1}", old, group));
    MoveTo(group);
}

// Half of each of these stays, the other half goes on in a new one.
void NUserTypeLogic::TryToGroupNumberABTest() {
    static constexpr struct { int GroupId, UniqueId, other; } draws[] = {{0, 1, 74}, {22, 2, 75}, {41, 3, 76}};
    NUserData& user = User();
    const int old = user.abTestGroup();
    for (const auto& draw : draws) {
        if (draw.GroupId != old || user.IsTriggerGroupNumberUniqueId(old, draw.UniqueId)) continue;
        const int group = Random::Range(0, 2) == 0 ? old : draw.other;
        // Staying needs a mark, or the next level would draw again. Moving needs none, as 74, 75
        // and 76 match no row.
        if (group == old)
            user.AddTriggerGroupNumberUniqueId(old, draw.UniqueId);
        else
            MoveTo(group);
        LogInfo("Switch >> sub old Group {0}  new group {1}", old, group);
        NGameRuntime::Instance()->ConsolePrint("GroupNumberABTest", Format("old Group {0}  new group {1}", old, group));
        return;
    }
}
