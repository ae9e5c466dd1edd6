/*
 * Shows a picture with words on it and runs a callback when the player shares it. Init comes first
 * and hides the picture; Show brings it later, and only then does the share button work. Sharing
 * also closes the dialog, so OnShare goes through OnClose, and both report what happened under the
 * id given to Init.
 */
#include "sdk/NMainShareDialog.h"

#include "analytics/PlayerRecords.h"
#include "core/scene/Photograph.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "runtime/NGameRuntime.h"
#include "sdk/ShareEvents.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"

DESCRIBE(NMainShareDialog) {
    FIELD(img);
    FIELD(message);
    OPTIONAL_FIELD(Messages);
    FIELD(shareRoot);
    HANDLER(OnShare);
}

template <class Event>
static void Show(const Event& event) {
    NGameRuntime::UserData()->SetLevel(60);
    NEventManager::Instance()->Send(event);
}
SAMPLE(Main_Share_Dialog) { Show(ShareRankReward{.shareId = "rank_1"}); }
SAMPLE(Main_Share_Dialog, settings) { Show(ShareNormal{.id = "settings"}); }
SAMPLE(Main_Share_Dialog, last_level) { Show(ShareM3AllClear()); }
SAMPLE(Main_Share_Dialog, furniture) { Show(ShareRankReward{.shareId = "get_furniture_6", .desc = "Garden flowers"}); }
SAMPLE(Main_Review_Share_Dialog) {
    Show(ShareNormal{.id = "annual_review",
                     .descLines = {"My year", "Wilhelmina's year in Dwellwick:", "level 1240,",
                                   "12 of the rooms finished,", "and a happy corgi.", "a wonderful neighbour"}});
}

void NMainShareDialog::Init(const std::string& id, const std::vector<std::string>& lines,
                            std::function<void()> onShare) {
    _id = id;
    _shareCallback = std::move(onShare);
    img->SetEnabled(false);
    // There must be at least one line, as the first is taken unasked.
    NLocalizeLabel::SetText(message, lines.front());
    // Line i + 1 goes to label i: of six lines the first is the message and the other five go to
    // Messages. Labels without a line stay as they are, and lines without a label are left out.
    for (size_t i = 0; i < Messages.size() && i + 1 < lines.size(); ++i) {
        Messages[i]->sceneObject().SetActive(!lines[i + 1].empty());
        NLocalizeLabel::SetText(Messages[i], lines[i + 1]);
    }
    Send(NGB_SendShareSendBi::Create(_id, "show"));
}

void NMainShareDialog::Show(Ref<Texture> picture) {
    img->texture = picture;
    img->SetEnabled(true);
}

Pixels NMainShareDialog::Capture() const {
    static constexpr int width = 900, height = 472;
    return GameUtils::Photograph(*shareRoot, width, height);
}

void NMainShareDialog::OnShare() {
    // The picture is checked first, so a press that comes too early doesn't set _shared and the
    // next one can still count. After that a second press finds it set and does nothing.
    if (!img->IsEnabled() || std::exchange(_shared, true)) return;
    _shareCallback();
    OnClose();
    Send(ClickShareDialogButton::Create(_id));
}

void NMainShareDialog::OnClose() {
    Send(ShareDialogClose::Create(_id));
    // OnShare has set _shared before it comes here, so "close" is recorded only for a player who
    // leaves without sharing.
    if (!_shared) Send(NGB_SendShareSendBi::Create(_id, "close"));
    CloseDialog();
}
