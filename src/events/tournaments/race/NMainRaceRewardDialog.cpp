/*
 * Gives the player the chest of his rank and settles the race as soon as the dialog starts; the
 * taps only lead through the animation. Once it is closed, a timer looks for a quiet moment at
 * home to open the dialog that comes next.
 */
#include "events/tournaments/race/NMainRaceRewardDialog.h"

#include "core/time/BehaviourExt.h"
#include "core/time/NTimerManager.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/tournaments/race/BeatLevelRaceEvents.h"
#include "events/tournaments/race/NBeatLevelRaceHelper.h"
#include "events/tournaments/race/RaceDialogs.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/rewards/RewardRow.h"
#include "userdata/tournaments/NBeatLevelRaceData.h"

DESCRIBE(NMainRaceRewardDialog) {
    FIELD(rewards);
    FIELD(desc);
    FIELD(row);
}

SAMPLE(Main_Race_Reward_Dialog) {
    OpenRaceSample(name, [](NBeatLevelRaceData& race) { race.RefreshPlayerRank(1); });
}

// It waits for what else pops up at home; whoever goes on to the next level is left in peace.
static void OpenWhatFollows() {
    const auto ui = NUIManager::Instance();
    // While home lies under another dialog, this asks again every 1.5 seconds. Once home is no
    // longer open, the chain ends and nothing is sent.
    if (ui->IsTop("Main_Dialog"))
        NEventManager::Instance()->Send(BeatLevelRaceEvents::TryPopRaceDialog::Create(AfterTheRace()));
    else if (ui->FindDialogByName("Main_Dialog"))
        BehaviourExt::Delay(*NTimerManager::Instance(), 1.5f, OpenWhatFollows);
}

// The race ends together with the grant, so the chest is got once, whatever becomes of this dialog.
void NMainRaceRewardDialog::OnStart() {
    // The rank is read and the chest filled from it before the settlement goes out, so neither
    // depends on what the listeners do with the race.
    const int rank = NBeatLevelRaceHelper::EventData().Rank();
    for (int place = 1; place <= static_cast<int>(rewards.size()); ++place)
        rewards[place - 1]->SetActive(place == rank);
    NLocalizeLabel::SetText(desc, "TID_CODE_BEAT_LEVEL_RACE_REWARD_DESC", rank);
    PlaySound("ui_beat_level_race_reward_appear");
    row->Show(NChestUtils::GenerateChestItems(NBeatLevelRaceHelper::GetChestIdByRank(rank)));
    row->Grant(NBeatLevelRaceHelper::ActivityTag);
    Send<BeatLevelRaceEvents::FinishRaceSettlement>();
    // The timer runs on the manager, because this dialog no longer exists when it fires.
    ClosedEvent.Add([] { BehaviourExt::Delay(*NTimerManager::Instance(), 1.5f, OpenWhatFollows); });
}

void NMainRaceRewardDialog::OnClose() {
    if (_isOpenReward) return CloseDialog();
    // The first tap starts the animation, and further taps are swallowed until its callback sets
    // _isOpenReward. The next one then closes the dialog.
    if (std::exchange(isOpening, true)) return;
    PlaySound("ui_beat_level_race_reward_open");
    PlayAnimation("Main_Race_Reward_Dialog_click", [this] { _isOpenReward = true; });
}
