/*
 * Fills the dialog that offers a season of the battle pass and the help dialogs that explain it.
 * Both read the current pass and its event from NBattlePassHelper when they start, so a season has
 * to be running before they are pushed. The start dialog then leads on to the main dialog, but
 * only through its ClosedEvent and once the matching lesson is finished. The help dialog serves
 * several templates and fills just the parts that a template has.
 */
#include "events/battlepass/NMainBattlePassStartDialog.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/battlepass/NBattlePassHelper.h"
#include "events/battlepass/NBattlePassLogic.h"
#include "events/battlepass/PassPictures.h"
#include "home/story/NIntroManager.h"
#include "runtime/TextUtils.h"
#include "tables/BattlePassTables.h"
#include "tables/EventTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/rewards/RewardRow.h"

DESCRIBE(NMainBattlePassStartDialog) {
    FIELD(title);
    FIELD(avatar);
    FIELD(avatarFrame);
    HANDLER(OnOpen);
}
DESCRIBE(NMainBattlePassHelpDialog) {
    // Optional, as the templates differ in what they hold: OnStart tests each reference before it
    // uses it.
    OPTIONAL_FIELD(title);
    OPTIONAL_FIELD(desc);
    OPTIONAL_FIELD(titleId);
    OPTIONAL_FIELD(descId);
    OPTIONAL_FIELD(avatar);
    OPTIONAL_FIELD(avatarFrame);
    OPTIONAL_FIELD(energyPlane);
    OPTIONAL_FIELD(refreshCdObj);
    OPTIONAL_FIELD(teamGems);
    OPTIONAL_FIELD(rewards);
}

using Helper = NBattlePassHelper;

// The season must begin before the push, because the dialogs look up the pass while they start.
// The samples choose a season by its event id: 6 by default, 38 or 39 for the others.
static void OpenSample(const char* name, int eventId = 6) {
    NBattlePassLogic::BeginSeason(eventId);
    Helper::PushDialog(name);
}
SAMPLE(Main_Battle_Pass_Start_Dialog) { OpenSample(name); }
SAMPLE(Main_Battle_Pass_Start_Dialog, harbour) { OpenSample(name, 38); }
SAMPLE(Main_Battle_Pass_Start_Dialog, village) { OpenSample(name, 39); }
SAMPLE(Main_Battle_Pass_Finish_Dialog) { OpenSample(name); }
SAMPLE(Main_Battle_Pass_Finish_Dialog, harbour) { OpenSample(name, 38); }
SAMPLE(Main_Battle_Pass_Finish_Dialog, village) { OpenSample(name, 39); }
SAMPLE(Main_Battle_Pass_Help_Dialog) { OpenSample(name); }
SAMPLE(Main_Battle_Pass_Quest_Help_Dialog) { OpenSample(name, 38); }
SAMPLE(Main_Battle_Pass_Level_Help_Dialog) { OpenSample(name); }
SAMPLE(Main_Battle_Pass_Buy_Help_Dialog) { OpenSample(name); }
SAMPLE(Main_Battle_Pass_More_Step_Help_Dialog) { OpenSample(name); }

// The beginning -------------------------------------------------------------------------------------------------------

std::string NMainBattlePassStartDialog::ActivityTag() const { return Helper::ActivityTag; }

void NMainBattlePassStartDialog::OnStart() {
    NBaseEventStartDialog::OnStart();
    // Without a row for the event the title keeps the words of the template.
    if (const auto event = Helper::GetBattlePassEvtEntry()) NLocalizeLabel::SetText(title, event->Title);
    ShowPortraitOfPass(avatar, avatarFrame);
    // Only a pass with quests has tasks to bring up to date here.
    if (Helper::GetBattlePassMode() == BattlePassMode::Quest) Helper::EventData().TryRefreshTasks();
}

// Before the lesson of the pass is over its own steps lead there.
void NMainBattlePassStartDialog::OnOpen() {
    const bool hasQuests = Helper::GetBattlePassMode() == BattlePassMode::Quest;
    const auto lesson = hasQuests ? IntroGroup::IntroBattlepassQuestBasicHelp : IntroGroup::IntroBattlepassBasicHelp;
    // Has to be added before CloseDialog, or the main dialog would miss the moment. The callback
    // captures nothing, so it does not depend on this dialog still being there.
    if (NIntroManager::IsGroupFinished(lesson)) ClosedEvent.Add([] { Helper::ShowBattleBassMainDialog(); });
    CloseDialog();
}

// Help ----------------------------------------------------------------------------------------------------------------

void NMainBattlePassHelpDialog::OnStart() {
    const auto pass = Helper::GetBattlePassEntry();
    const auto event = Helper::GetBattlePassEvtEntry();
    // With no running season the template stays just as it was drawn.
    if (!pass || !event) return;
    const std::string passName = GameUtils::Localization(pass->PassName),
                      season = GameUtils::Localization(event->Title);
    // A template without its own titleId shows the title of the event. The name of the pass goes
    // along as an argument in both cases.
    if (title) NLocalizeLabel::SetText(title, titleId.empty() ? std::string(event->Title) : titleId, passName);
    if (desc) NLocalizeLabel::SetText(desc, descId, passName, season);
    ShowPortraitOfPass(avatar, avatarFrame);
    if (energyPlane) energyPlane->SetActive(HasMorePlanes());
    if (refreshCdObj) refreshCdObj->SetActive(Helper::GetBattlePassMode() == BattlePassMode::Quest);
    // A pass that sends no gems (GemSendNum of 0) hides the part about the team.
    if (teamGems) teamGems->SetActive(pass->GemSendNum > 0);
    if (rewards) rewards->Show(Helper::GetExtraPaidChestRewardItems(pass->Id, false));
}
