/*
 * Shows a member's picture and name, switches the pages of a tabbed dialog, and holds the small
 * checks that dialogs of teams make on what a player enters. A change of tab comes in through the
 * callback of the tab control and ends with one page hidden and the next one shown. The functions
 * of BrandInput keep no state between calls; they work on the control or text handed to them and
 * read limits, level and connection from the runtime.
 */
#include "events/teams/BrandViews.h"

#include "core/scene/SceneUtils.h"
#include "core/text/StringUtils.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"
#include "events/battlepass/NBattlePassHelper.h"
#include "events/rewards/profile/NPortrait.h"
#include "events/teams/BrandEvents.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/ConfigTables.h"
#include "ui/common/NCommonMessageDialog.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/widgets/FadingGroup.h"
#include "ui/widgets/NumberControls.h"
#include "ui/widgets/TabControl.h"
#include "userdata/NUserData.h"
#include "userdata/queries/BadWords.h"

DESCRIBE(BrandMemberFace) {
    FIELD(portrait);
    OPTIONAL_FIELD(txtName);
    OPTIONAL_FIELD(txtNameGold);
}
DESCRIBE(BrandTabDialog) {
    FIELD(Tabs);
    FIELD(pages);
}

void BrandMemberFace::Show(const NBrandMemberInfoSimple& member) {
    if (member.user_id == NGameRuntime::UserData()->GetUserId())
        portrait->ShowOwn();
    else
        portrait->Show(member.Avatar(), member.avatar_frame);
    // The switch of names needs both labels. A template that lacks either one shows the picture
    // only.
    if (!txtName || !txtNameGold) return;
    const bool isGold = member.isGold && NBattlePassHelper::GoldenNameOpen();
    for (const auto& label : {txtName, txtNameGold}) label->SetText(member.nick_name);
    txtName->sceneObject().SetActive(!isGold);
    txtNameGold->sceneObject().SetActive(isGold);
}

void BrandTabDialog::SelectTab(int index) {
    // Set before SetSelect, so that a change it reports already opens the page. If it reports
    // none, CurrentPage is still empty and the page is opened by hand below.
    Tabs->SelectChanged = [this](int chosen) { OnSelectChanged(chosen); };
    Tabs->SetSelect(index);
    if (!CurrentPage) OnSelectChanged(Tabs->CurrentIndex());  // it was chosen already
}

void BrandTabDialog::OnSelectChanged(int index) {
    // A negative index is ignored, and so is the page that is already open. at() throws for an
    // index beyond the pages, so the plain access below stays in range.
    if (index < 0 || pages.at(static_cast<size_t>(index)) == CurrentPage) return;
    const auto& next = pages[static_cast<size_t>(index)];
    if (CurrentPage) {
        CurrentPage->Hide();
        GameUtils::GetOrAddComponent<FadingGroup>(next->sceneObject());
    }
    CurrentPage = next;
    CurrentPage->Show();
}

// What players write -------------------------------------------------------------------------------------------------

void BrandInput::Limit(InputField& input, int length, std::function<void(const std::string&)> onChanged) {
    input.characterLimit = length;
    input.onChanged.Add(
        [field = Ref<InputField>(&input), length, onChanged = std::move(onChanged)](const std::string& text) {
            // Cutting in UTF-32 keeps or drops a code point whole, where a cut in bytes could
            // split it. With a length of 3, "abcd" becomes "abc"; that differs from the text, so
            // it is written back and onChanged is not called in this pass.
            std::u32string kept = ToUtf32(GameUtils::FilterEmoji(text));
            kept.resize(std::min(kept.size(), static_cast<size_t>(length)));
            const std::string allowed = ToUtf8(kept);
            if (allowed != text) return field->SetText(allowed);
            if (onChanged) onChanged(allowed);
        });
}

void BrandInput::OfferLevels(NumberControlWithText& stepper) {
    const auto config = NGameRuntime::GameConfig();
    const int first = config->BrandUnlockLevel, step = config->BrandChangeLevelPerGear;
    // A step of 0 would divide by zero, so then only the first level is offered. The division
    // drops the rest: with a first level of 20, a step of 5 and a player on 33, 13 / 5 gives 2 and
    // the highest offer is 30.
    const int steps = step == 0 ? 0 : (NGameRuntime::UserData()->GetLevel() - first) / step;
    stepper.Init(first, first + steps * step, step);
}

std::vector<std::string> BrandInput::JoinStates() {
    return {GameUtils::Localization("TID_CODE_BRAND_STATUS_OFF"), GameUtils::Localization("TID_CODE_BRAND_STATUS_ON")};
}

bool BrandInput::IsAllowed(std::string_view description) {
    return description.empty() || NGameTableTools::InputValidation(description);
}

bool BrandInput::IsOffline() {
    const bool isOffline = NGameRuntime::Instance()->IsOffline();
    if (isOffline) GameUtils::Prompt("TID_UI_NO_NETWORK_SYSTEM_DESC");
    return isOffline;
}

Ref<NCommonMessageDialog> BrandInput::AskToLeave(const std::string& userId, const char* title) {
    // The id is captured by value, since the press comes after this function has returned. The
    // connection is checked at the press, as it may have gone while the question was open.
    const auto leave = [userId](int button) {
        if (button == NCommonMessageDialog::RIGHT_INDEX && !IsOffline())
            NEventManager::Instance()->Send(OnQuitBrand::Create(userId));
    };
    const auto dialog = NCommonMessageDialog::Show(true, true, leave, false);
    if (!dialog) return {};
    dialog->autoCloseWhenConfirm = false;
    NLocalizeLabel::SetText(dialog->titleLabel, title);
    NLocalizeLabel::SetText(dialog->buttonLeftLabel, "TID_UI_CANCEL");
    NLocalizeLabel::SetText(dialog->buttonRightLabel, "TID_UI_CONFIRM");
    return dialog;
}
