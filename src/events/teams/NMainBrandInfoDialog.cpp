/*
 * Shows a team to a player who may want to join it, with its members ranked by level. Show opens
 * the dialog and hands it the team; the dialog keeps a copy, from which the member rows are drawn
 * and the request to join is made. The member row also serves the player's own team page, where
 * callbacks decide whether it can be tapped and whether it offers removal.
 */
#include "events/teams/NMainBrandInfoDialog.h"

#include <algorithm>

#include "engine/template/TemplateType.h"
#include "engine/ui/Button.h"
#include "engine/ui/RecyclingList.h"
#include "engine/ui/Text.h"
#include "events/teams/BrandChatSample.h"
#include "events/teams/BrandEvents.h"
#include "runtime/NGameRuntime.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"

DESCRIBE(NBrandMemberListItem) {
    FIELD(face);
    FIELD(rankFlags);
    FIELD(txtRank);
    FIELD(txtLevel);
    FIELD(txtHelpCount);
    FIELD(goOwner);
    FIELD(goNormalBg);
    FIELD(goSelfBg);
    OPTIONAL_FIELD(goRemove);
    HANDLER(OnClick);
    HANDLER(OnRemove);
}
DESCRIBE(NMainBrandInfoDialog) {
    FIELD(emblem);
    FIELD(TxtBrandName);
    FIELD(TxtBrandLevel);
    FIELD(TxtBrandDesc);
    FIELD(TxtRequireLevel);
    FIELD(TxtBrandState);
    FIELD(TxtBrandUUID);
    FIELD(TxtMemberNum);
    FIELD(TxtHelpCount);
    FIELD(listView);
    HANDLER(OnJoin);
}

SAMPLE(Main_Brand_Info_Dialog) { NMainBrandInfoDialog::Show(BrandChatSample::Teams().front()); }

void NBrandMemberListItem::Init(int rank, const NBrandMemberInfo& data, std::function<void()> onClick) {
    _clickItem = std::move(onClick);
    GetComponent<Button>()->SetEnabled(_clickItem != nullptr);
    face->Show(data.ToSimple());
    // Ranks count from 0. Ranks 0 to 2 light their own flag and all later ones share the flag at
    // index 3: rank 7 gives min(7, 3) = 3.
    for (int i = 0; const auto& flag : rankFlags) flag->SetActive(i++ == std::min(rank, 3));
    txtRank->SetText(NumberText(rank + 1));
    NLocalizeLabel::SetText(txtLevel, "TID_CODE_LEVEL", data.Level());
    txtHelpCount->SetText(NumberText(data.weekly_help_count));
    goOwner->SetActive(data.role == "leader");
    const bool isOwn = data.user_id == NGameRuntime::UserData()->GetUserId();
    goSelfBg->SetActive(isOwn);
    goNormalBg->SetActive(!isOwn);
    // Rows are used again for other members, so a removal offered before has to be withdrawn here.
    if (goRemove) goRemove->SetActive(false);
}

// Call it after Init, which hides the button again. The row must have `goRemove`, which is
// optional for rows that only use Init.
void NBrandMemberListItem::OfferRemoval(std::function<void()> onRemove) {
    _onRemove = std::move(onRemove);
    goRemove->SetActive(true);
}

void NMainBrandInfoDialog::Show(const NBrandInfoSimple& team) {
    const auto dialog = NUIManager::Instance()->PushDialog<NMainBrandInfoDialog>("Main_Brand_Info_Dialog");
    if (dialog) dialog->Init(team);
}

void NMainBrandInfoDialog::Init(const NBrandInfoSimple& team) {
    _data = team;
    emblem->Show(team.badge_id, team.HasWonTour());
    TxtBrandName->SetText(team.name);
    TxtBrandLevel->SetText(NumberText(team.BrandLevel()));
    TxtBrandDesc->SetText(team.desp);
    TxtRequireLevel->SetText(NumberText(team.min_join_level));
    NLocalizeLabel::SetText(TxtBrandState, team.BransState());
    NLocalizeLabel::SetText(TxtBrandUUID, "TID_CODE_BRAND_ID_1", team.guild_id);
    TxtMemberNum->SetText(Format("{0}/{1}", team.current_member_count, team.max_member_count));
    TxtHelpCount->SetText(NumberText(team.weekly_help_count));
    // The index of a row becomes its rank, so the sorting has to come before the list starts.
    // Members of equal level keep the order in which they came.
    std::ranges::stable_sort(_data.member_info, std::greater(), &NBrandMemberInfo::Level);
    listView->Start(static_cast<int>(_data.member_info.size()), [this](RecyclingList& list, int index) {
        const auto row = list.NewRow("Item1");
        // No callback is passed, so the button of the row is switched off.
        row->GetComponent<NBrandMemberListItem>()->Init(index, _data.member_info.at(static_cast<size_t>(index)));
        return row;
    });
}

void NMainBrandInfoDialog::OnJoin() {
    if (BrandInput::IsOffline()) return;
    // The request is given the address of the dialog's own copy, so it goes out before the dialog
    // closes. The outcome is left to the dialogs that listen for it.
    Send(JoinBrand::Create(&_data));
    CloseDialog();
}
