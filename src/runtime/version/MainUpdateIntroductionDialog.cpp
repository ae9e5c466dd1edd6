/*
 * Works out what to tell a player about new versions, and shows it with an optional gift. Next
 * compares the version table with the last id kept in the user data, moves that id forward and
 * gathers one entry from the rows not yet seen. Init fills the dialog from such an entry and pays
 * out the gift.
 */
#include "runtime/version/MainUpdateIntroductionDialog.h"

#include <algorithm>

#include "core/text/StringUtils.h"
#include "engine/base/Log.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "resources/NResourceManager.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/rewards/RewardRow.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Items.h"

DESCRIBE(MainUpdateIntroductionDialog) {
    FIELD(titleText);
    FIELD(txtIntro);
    FIELD(btnText);
    FIELD(updateImg);
    FIELD(gift);
}

SAMPLE(Main_Version_Update_Dialog) {
    NUIManager::Instance()->PushDialog<MainUpdateIntroductionDialog>(name)->Init(
        {.ShowUpdate = 1,
         .UpdateRes = "Icon/button/paint",
         .UpdateDesc = "There are new colours for your walls.",
         .GiveawayId = NGameTableTools::GetItemIdOfType(ItemType::GEM),
         .GiveawayNum = 20});
}

MutableUpdateEntry MutableUpdateEntry::Next() {
    std::vector<const NTableVersionUpdate::Entry*> rows;
    for (const auto& row : NTableManager::GetVersionUpdate().entries()) rows.push_back(&row);
    std::sort(rows.begin(), rows.end(), [](const auto* a, const auto* b) { return a->Id > b->Id; });
    MutableUpdateEntry entry;
    if (rows.empty()) return entry;

    NUserData& user = *NGameRuntime::UserData();
    const int newest = rows.front()->Id;
    int seen = user.UpdateIntroductionEntryId();
    if (seen == -1) seen = newest - 1;  // to a new player only the newest one is new
    if (seen < 0 || seen > newest)
        LogError("NGameRuntime.Instance.UserData.UpdateIntroductionEntryId out of bound {0}", seen);
    // Stored before anything is shown, so a second call finds nothing new. It also brings an id
    // above the newest back into range.
    if (newest != user.UpdateIntroductionEntryId()) user.SetUpdateIntroductionEntryId(newest);
    if (seen >= newest) return entry;

    bool hasWords = false;
    // Goes from new to old and takes the first gift and the first words, perhaps from different
    // rows. With 3 seen, words in row 6 and a gift in row 5, both are taken and row 4 ends the
    // loop.
    for (const auto* row : rows) {
        if (row->Id <= seen || (hasWords && entry.GiveawayId != 0)) break;
        if (entry.GiveawayId == 0) entry.GiveawayId = row->GiveawayId, entry.GiveawayNum = row->GiveawayNum;
        if (hasWords || row->ShowUpdate == 0) continue;
        hasWords = true;
        entry.UpdateRes = row->UpdateRes;
        entry.UpdateTitle = row->UpdateTitle;
        entry.UpdateDesc = row->UpdateDescAndroid;
    }
    // Words from an older row alone do not open the dialog: it takes a gift, or a newest row that
    // asks to be shown.
    entry.ShowUpdate = entry.GiveawayId != 0 || rows.front()->ShowUpdate == 1;
    return entry;
}

void MainUpdateIntroductionDialog::Init(const MutableUpdateEntry& entry) {
    const auto isNull = GameUtils::IsConfigStringNull;
    NLocalizeLabel::SetText(titleText, isNull(entry.UpdateTitle) ? "TID_UI_NEW_VERSION" : entry.UpdateTitle);
    if (!isNull(entry.UpdateRes)) updateImg->SetSprite(NResourceManager::CreateSync<Sprite>(entry.UpdateRes));
    NLocalizeLabel::SetText(txtIntro, entry.UpdateDesc);
    // The gift is granted while the dialog is being filled, and the tiles it yields decide the
    // button's text.
    gift->Show(Payout::Grant(entry.GiveawayId, entry.GiveawayNum, "VersionUpdate"));
    NLocalizeLabel::SetText(btnText, !gift->Tiles().empty() ? "TID_UI_COLLECT" : "TID_UI_CONFIRM");
}
