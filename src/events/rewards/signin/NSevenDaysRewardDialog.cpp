/*
 * Shows the presents of the first seven days as tiles and plays their claim. OnStart fills the
 * tiles from the table and the user data; the button then either closes the dialog or, after an
 * online check, runs Claim. The logic grants everything at once, and the dialog only spreads the
 * show over time before it closes itself.
 */
#include "events/rewards/signin/NSevenDaysRewardDialog.h"

#include "core/scene/SceneUtils.h"
#include "core/time/BehaviourExt.h"
#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/rewards/signin/NSevenDaysRewardLogic.h"
#include "runtime/GameEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/RewardTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/rewards/NSimpleRewardItem.h"
#include "ui/widgets/FadingGroup.h"
#include "userdata/NUserData.h"
#include "userdata/rewards/NSevenDaysRewardData.h"

DESCRIBE(NSevenDaysItem) {
    FIELD(specialObj);
    FIELD(gotObj);
    FIELD(titleLabel);
    FIELD(reward);
    FIELD(iconImg);
}
DESCRIBE(NSevenDaysRewardDialog) {
    FIELD(items);
    FIELD(buttonText);
    HANDLER(OnComfirm);
}

static NSevenDaysRewardData& Data() { return NGameRuntime::UserData()->sevenDaysData(); }

SAMPLE(Main_7days_Dialog) {
    Data().Reset();
    Data().SetLastUnlockDays(3);
    Data().SetLastGotDays(1);
    NUIManager::Instance()->PushDialog(name);
}

void NSevenDaysItem::Init(TableRow<NTable7daysLogin> row) {
    NLocalizeLabel::SetText(titleLabel, "TID_CODE_7DAYS_DAY", row->Id);
    reward->Init(row->ItemId, row->ItemNum);
    iconImg->SetSprite(row->RewardIconRes);
    // With lastUnlockDays 3 and lastGotDays 1, as in the sample above, tiles 1 to 3 light up, tile
    // 1 then turns to its taken state, and 2 and 3 wait.
    specialObj->SetActive(Data().lastUnlockDays() >= row->Id);
    gotObj->SetActive(false);
    if (Data().lastGotDays() >= row->Id) SetForGotState();
}

void NSevenDaysItem::SetForGotState() {
    // Serves both Init, for days taken earlier, and the claim, so it has to bring a lit tile to
    // the taken state by itself.
    specialObj->GetComponent<FadingGroup>()->Show(false);
    gotObj->SetActive(true);
    GameUtils::GetOrAddComponent<CanvasGroup>(reward->sceneObject()).alpha = 0.4f;
}

void NSevenDaysRewardDialog::OnStart() {
    NSevenDaysRewardLogic::NoteShown();
    const auto days = NTableManager::Get7daysLogin().entries();
    // Stops at the shorter list: tiles and table rows needn't match in number.
    for (size_t i = 0; i < std::min<size_t>(items.size(), days.size()); ++i) items[i]->Init(days[i]);
    NLocalizeLabel::SetText(buttonText, Data().HasNewReward() ? "TID_CODE_RECEIVE" : "TID_CODE_CONFIRM");
}

void NSevenDaysRewardDialog::OnComfirm() {
    // A tap during the show must not start a second claim or close the dialog early.
    if (isAnimating) return;
    if (!Data().HasNewReward()) return OnClose();
    Send(CheckUserOffline::Create(Bind(this, [this](bool isOnline) { isOnline ? Claim() : OnClose(); })));
}

void NSevenDaysRewardDialog::Claim() {
    // Read before the logic claims, which changes the same data. With 1 day taken and 3 unlocked,
    // the presents belong to items[1] and items[2].
    const auto first = static_cast<size_t>(Data().lastGotDays());
    const auto logic = NGameRuntime::GetLogic<NSevenDaysRewardLogic>();
    if (!logic) return OnClose();
    isAnimating = true;
    float after = 0;
    for (size_t i = first; const Payout& reward : logic->Claim()) {
        // Presents beyond the last tile are already granted; they just don't fly.
        if (i >= items.size()) break;
        const auto item = items[i++];
        // Each present starts 0.3 s after the one before: two tiles change at 0 and 0.3, their
        // presents fly at 0.1 and 0.4, and the dialog closes at 0.8.
        BehaviourExt::Delay(*this, after, [item] {
            item->SetForGotState();
            item->PlayAnimation("complete");
        });
        reward.FlyFrom(item->transform().Position(), {.after = after + 0.1f});
        after += 0.3f;
    }
    BehaviourExt::Delay(*this, after + 0.2f, [this] { OnClose(); });
}
