/*
 * Fills the letter from its table row and, on closing, lets the present fly from its place in the
 * dialog. Init takes a payout from its caller and holds it in _reward until OnClose.
 */
#include "home/story/NStoryMailDialog.h"

#include "analytics/FunnelEvents.h"
#include "core/text/StringUtils.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "resources/NResourceManagerEx.h"
#include "tables/ItemTables.h"
#include "tables/StoryTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/rewards/NSimpleRewardItem.h"

DESCRIBE(NStoryMailDialog) {
    FIELD(imgMail);
    FIELD(txtTitle);
    FIELD(txtTo);
    FIELD(txtContent);
    FIELD(txtFrom);
    FIELD(rewardItem);
}

SAMPLE(Main_Story_Mail_Dialog) {
    NUIManager::Instance()->PushDialog<NStoryMailDialog>(name)->Init(NTableManager::GetStoryMail().entries()[0]);
}

void NStoryMailDialog::Init(const TableRow<NTableStoryMail>& mail, Payout reward) {
    _reward = std::move(reward);
    imgMail->SetOverrideSprite(NResourceManagerEx::LoadImageOrRaw("Icon/story_mail/" + mail->PicRes));
    const auto item = NTableManager::GetItemByID(mail->RewardItem);
    rewardItem->sceneObject().SetActive(static_cast<bool>(item));
    if (item) rewardItem->Init(item->Id, mail->RewardItemNum);
    // The order matches GetContentByIndex: 0 goes to txtTitle, 3 to txtFrom. A label without words
    // is switched off.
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
    // The exchange leaves an empty payout behind, so the present can't fly twice. It starts before
    // the base class closes the dialog, since it needs the item's position.
    std::exchange(_reward, {}).FlyFrom(rewardItem->transform().Position(), {.after = 0.4f});
    NGameDialogBase::OnClose();
}
