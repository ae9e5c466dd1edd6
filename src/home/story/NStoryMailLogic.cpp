/*
 * Answers the story_mail turn of the pop-up queue with the smallest unclaimed letter, opening its
 * dialog and granting its present. Each way through that turn calls event.trigger once, with
 * nothing when there is no letter or no dialog, so the queue gets its answer.
 */
#include "home/story/NStoryMailLogic.h"

#include "analytics/FunnelEvents.h"
#include "home/main/PopEvents.h"
#include "home/story/NStoryMailDialog.h"
#include "runtime/NGameRuntime.h"
#include "tables/StoryTables.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/Payout.h"
#include "userdata/story/NStoryMailData.h"

DESCRIBE(NStoryMailLogic) {}

void NStoryMailLogic::OnTryPopDialog(const TryPopDialog& event) {
    if (event.eventType != PopEvent::story_mail) return;
    NStoryMailData& letters = NGameRuntime::UserData()->StoryMailData();
    const auto mail = letters.GetSmallestUnclaimed();
    if (!mail) return event.trigger({});
    const auto dialog = NUIManager::Instance()->PushDialog<NStoryMailDialog>("Main_Story_Mail_Dialog");
    if (!dialog) return event.trigger({});  // it comes another time, with its present
    Send(LogFunnelManually::Create("story_mail_open"));
    // Granted only once the dialog exists. If the grant gives nothing, the letter is still shown
    // but stays unclaimed.
    const auto reward = Payout::Grant(mail->RewardItem, mail->RewardItemNum, "story_mail");
    if (reward) {
        Send(LogFunnelManually::Create("story_mail_reward"));
        letters.AddClaimedId(mail->Id);
    }
    dialog->Init(mail, reward);
    event.trigger(dialog);
}
