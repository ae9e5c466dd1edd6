/*
 * Lists the members of the player's team and lets its owner send others away. The page first shows
 * the team data that is already stored, asks the servers only when a refresh is due or forced, and
 * draws again when the answer comes. A tap selects a member for a few seconds, and his row then
 * offers removal, which asks for confirmation. The result returns as an event and leads to a
 * forced reload.
 */
#include "events/teams/NMainBrandMemberListPage.h"

#include <algorithm>

#include "core/time/BehaviourExt.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/RecyclingList.h"
#include "engine/ui/Text.h"
#include "events/teams/BrandEvents.h"
#include "events/teams/NBrandHelper.h"
#include "events/teams/NMainBrandInfoDialog.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/ConfigTables.h"
#include "ui/common/NCommonMessageDialog.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"
#include "userdata/teams/NBrandData.h"

DESCRIBE(NMainBrandMemberListPage) {
    FIELD(texMemNumber);
    FIELD(goWaiting);
    FIELD(listView);
    HANDLER(OnClickInfo);
}

static const std::string& OwnId() { return NGameRuntime::UserData()->GetUserId(); }

void NMainBrandMemberListPage::OnWake() {
    listView->Start(0, [this](RecyclingList& list, int index) {
        const auto row = list.NewRow("memberitem");
        const auto& member = _rankList.at(static_cast<size_t>(index));
        // For everybody but the owner, and on the owner's own row, the callback stays empty and
        // the row can't be tapped.
        const bool mayGo = NBrandHelper::BrandData().IsOwner() && member.user_id != OwnId();
        // The id is copied because `_rankList` can be replaced before the tap. A tap on the
        // selected member clears the selection.
        const auto choose = [this, id = member.user_id] { Select(id == _selectUserId ? "" : id); };
        const auto item = row->GetComponent<NBrandMemberListItem>();
        item->Init(index, member, mayGo ? choose : std::function<void()>());
        if (mayGo && member.user_id == _selectUserId) item->OfferRemoval([this] { OnRemoveMember(); });
        return row;
    });
    Listen<OnGetBrandInfoResult>([this](const auto&) { ShowRank(); });
    Listen<QuitBrandResult>([this](const auto& event) { OnQuitResult(event.res, event.userId); });
}

void NMainBrandMemberListPage::Init(bool force) {
    ShowRank();
    if (!NBrandHelper::ShouldRefreshMemberData(force)) return;
    if (BrandInput::IsOffline()) return;
    // Noted only when a request really goes out, so that an attempt made offline doesn't count as
    // a refresh.
    NBrandHelper::SaveLastRefreshMemberData();
    // The waiting mark is needed only if there is nothing to show yet. It is set after ShowRank,
    // which hides it.
    goWaiting->SetActive(_rankList.empty());
    Send<GetBrandInfo>();
}

void NMainBrandMemberListPage::ShowRank() {
    // This also runs when the answer is a failure, so the mark doesn't stay for ever.
    goWaiting->SetActive(false);
    const auto team = NBrandHelper::DetailData();
    _rankList = team ? team->member_info : std::vector<NBrandMemberInfo>();
    // Highest level first, then the smallest join time. The minus turns the order round: -30 comes
    // before -20.
    std::ranges::stable_sort(_rankList, {}, [](const auto& each) { return std::pair(-each.Level(), each.join_time); });
    texMemNumber->SetText(Format("{0}/{1}", _rankList.size(), NGameRuntime::GameConfig()->BrandMemberMax));
    listView->SetCount(static_cast<int>(_rankList.size()), false);
}

// --- Sending members away -------------------------------------------------------------------------------------------

void NMainBrandMemberListPage::Select(const std::string& userId) {
    constexpr float aWhile = 5;
    // Without this an older timer would end a newer selection: with taps at 0 and 4 seconds, the
    // second would last only one second.
    hidesRemove.Stop();
    _selectUserId = userId;
    listView->RefreshShown();
    if (!userId.empty()) hidesRemove = BehaviourExt::Delay(*this, aWhile, [this] { Select(""); });
}

void NMainBrandMemberListPage::OnRemoveMember() {
    const auto member = std::ranges::find(_rankList, _selectUserId, &NBrandMemberInfo::user_id);
    // A reload may have dropped him from the list since he was selected.
    if (member == _rankList.end()) return;
    _quitConfirmDlg = BrandInput::AskToLeave(_selectUserId, "TID_CODE_BRAND_REMOVE_TITLE");
    if (!_quitConfirmDlg) return;
    NLocalizeLabel::SetText(_quitConfirmDlg->messageLabel, "TID_CODE_BRAND_EXPELLED", member->nick_name);
    // Cleared last, as the question needs the selected id.
    Select("");
}

void NMainBrandMemberListPage::OnClickInfo() {
    Select("");
    NUIManager::Instance()->PushDialog("Main_Brand_Details_Dialog");
}

void NMainBrandMemberListPage::OnQuitResult(ServerErrCode res, const std::string& userId) {
    if (userId == OwnId()) return;  // the dialog closes
    if (res == ServerErrCode::CannotKickoutRankMember || res == ServerErrCode::CannotKickoutInActivity)
        return GameUtils::Prompt("TID_CODE_BRAND_CANNOT_REMOVE");
    // He is already gone, so after the prompt this goes on as a success does, to bring the list up
    // to date. Other errors leave the confirmation open.
    if (res == ServerErrCode::MemberNotInGuild) GameUtils::Prompt("TID_CODE_ERROR_NORMAL_DESC");
    if (res != ServerErrCode::OK && res != ServerErrCode::MemberNotInGuild) return;
    if (_quitConfirmDlg && !_quitConfirmDlg->isClosing()) _quitConfirmDlg->CloseDialog();
    Init(true);
}
