/*
 * Fills and runs two notices that send the player to the update link. The first takes its title,
 * text and optional reward from SetShowInfo, which also sizes the text area; the second has fixed
 * content and opens by template name, at most one at a time. In both, ClickUpdate opens the link
 * and leaves the dialog standing.
 */
#include "runtime/version/NMainVersionUpdateDialog.h"

#include <algorithm>

#include "engine/device/Device.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "runtime/NGameConfig.h"
#include "tables/ItemTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/rewards/NSimpleRewardItem.h"
#include "userdata/queries/Items.h"

DESCRIBE(NMainVersionUpdateDialog) {
    FIELD(title);
    FIELD(infoShowText);
    FIELD(rm);
    FIELD(rewardItem);
    HANDLER(ClickUpdate);
}
DESCRIBE(NMainEditionErrorDialog) { HANDLER(ClickUpdate); }

static VersionUpdateContent News() {
    VersionUpdateContent content;
    content.version_update_title = "Grandma's Attic";
    content.version_update_content = "The attic is open! Find out what Grandma has kept there for all these years.";
    content.update_rewards = {{.id = NGameTableTools::GetItemIdOfType(ItemType::GEM), .count = 50}};
    return content;
}
SAMPLE(Main_Recommend_Update_Dialog) {
    NUIManager::Instance()->PushDialog<NMainVersionUpdateDialog>(name)->SetShowInfo(News());
}
SAMPLE(Main_Compel_Update_Dialog) {
    auto news = News();
    news.update_rewards.clear();
    NUIManager::Instance()->PushDialog<NMainVersionUpdateDialog>(name)->SetShowInfo(news);
}
SAMPLE(Main_Edition_Error_Dialog) { NMainEditionErrorDialog::Open(); }

// Nobody pushes it, so it opens itself.
void NMainVersionUpdateDialog::OnStart() {
    if (!dialogManager()->IsDialogShow(this)) OnPush({});
}
// Mirrors OnStart: a dialog that the manager shows is closed through it, while one that opened
// itself has to call its own OnPop.
void NMainVersionUpdateDialog::OnClose() {
    if (dialogManager()->IsDialogShow(this))
        CloseDialog();
    else
        OnPop({});
}

void NMainVersionUpdateDialog::SetShowInfo(const VersionUpdateContent& content) {
    const auto& rewards = content.update_rewards;
    // The test for an empty list comes first because it guards rewards[0]. An id or count of 0
    // also means no reward.
    const bool hasReward = !rewards.empty() && rewards[0].id > 0 && rewards[0].count > 0;
    title->SetText(content.version_update_title);
    infoShowText->SetText(content.version_update_content);
    const float width = rm->rect().Size().x, most = hasReward ? withRewardMaskH : withOutRewardMaskH;
    // A text that needs 260 gets 200 beside a reward, but its full 260 without one, where the
    // limit is 300.
    rm->rect().SetSize({width, std::min(infoShowText->PreferredHeight(width, infoShowText->GetFontSize()), most)});
    rewardItem->sceneObject().SetActive(hasReward);
    if (hasReward) rewardItem->Init(rewards[0].id, rewards[0].count);
}

void NMainVersionUpdateDialog::ClickUpdate() { Device::OpenLink(NGameConfig::UpdateUrl()); }

void NMainEditionErrorDialog::Open() {
    const auto dialogs = NUIManager::Instance();
    if (!dialogs->FindDialogByName(TemplateName)) dialogs->PushDialog(TemplateName, {}, true);
}
void NMainEditionErrorDialog::ClickUpdate() { Device::OpenLink(NGameConfig::UpdateUrl()); }
