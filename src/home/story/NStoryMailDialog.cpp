#include "home/story/NStoryMailDialog.h"

#include "analytics/FunnelEvents.h"
#include "core/text/StringUtils.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "home/main/PopEvents.h"
#include "home/story/NStoryMailLogic.h"
#include "resources/NResourceManagerEx.h"
#include "runtime/NGameRuntime.h"
#include "tables/ItemTables.h"
#include "tables/StoryTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/rewards/NSimpleRewardItem.h"
#include "userdata/NUserData.h"
#include "userdata/story/NStoryMailData.h"

static constexpr const char* kDialog = "Main_Story_Mail_Dialog";

DESCRIBE(NStoryMailDialog) {
    FIELD(imgMail);
    FIELD(txtTitle);
    FIELD(txtTo);
    FIELD(txtContent);
    FIELD(txtFrom);
    FIELD(rewardItem);
}
DESCRIBE(NStoryMailLogic) {}

SAMPLE(Main_Story_Mail_Dialog) {
    NUIManager::Instance()->PushDialog<NStoryMailDialog>(name)->Init(NTableManager::GetStoryMail().entries()[0]);
}

void NStoryMailDialog::Init(const TableRow<NTableStoryMail>& mail, Payout reward) {
    _reward = std::move(reward);
    imgMail->SetOverrideSprite(NResourceManagerEx::LoadImageOrRaw("Icon/story_mail/" + mail->PicRes));
    const auto item = NTableManager::GetItemByID(mail->RewardItem);
    rewardItem->sceneObject().SetActive(static_cast<bool>(item));
    if (item) rewardItem->Init(item->Id, mail->RewardItemNum, false, true, false);
    const Ref<Text> labels[] = {txtTitle, txtTo, txtContent, txtFrom};
    for (int i = 0; i < 4; ++i) {
        const std::string words = mail->GetContentByIndex(i);
        const bool isEmpty = GameUtils::IsConfigStringNull(words);
        labels[i]->sceneObject().SetActive(!isEmpty);
        if (!isEmpty) NLocalizeLabel::SetText(labels[i], words);
    }
}

void NStoryMailDialog::OnClose() {
    Send(LogFunnelManually::Create("story_mail_close"));
    std::exchange(_reward, {}).FlyFrom(rewardItem->transform().Position(), {.after = 0.4f});
    NGameDialogBase::OnClose();
}

void NStoryMailLogic::OnTryPopDialog(const TryPopDialog& event) {
    if (event.eventType != PopEvent::story_mail) return;
    NStoryMailData& letters = NGameRuntime::UserData()->StoryMailData();
    const auto mail = letters.GetSmallestUnclaimed();
    if (!mail) return event.trigger({});
    const auto dialog = NUIManager::Instance()->PushDialog<NStoryMailDialog>(kDialog);
    if (!dialog) return event.trigger({});  // it comes another time, with its present
    Send(LogFunnelManually::Create("story_mail_open"));
    const auto reward = Payout::Grant(mail->RewardItem, mail->RewardItemNum, "story_mail");
    if (reward) {
        Send(LogFunnelManually::Create("story_mail_reward"));
        letters.AddClaimedId(mail->Id);
    }
    dialog->Init(mail, reward);
    event.trigger(dialog);
}
