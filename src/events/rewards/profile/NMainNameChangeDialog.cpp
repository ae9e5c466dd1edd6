/*
 * Lets the player name himself or his pet, in a free, a paid and a guided form. Init or InitForFTE
 * must follow the push, as they set the mode that the texts, the buttons and the submit go by.
 * OnSubmit trims and checks the text, then Rename picks the way to store it, and only a rename
 * that is not free goes through Buy. While the player types, the text is filtered to readable
 * characters and a limited width.
 */
#include "events/rewards/profile/NMainNameChangeDialog.h"

#include <algorithm>

#include "analytics/PlayerRecords.h"
#include "core/text/GivenNames.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"
#include "home/story/StoryEvents.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/ConfigTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"
#include "userdata/NUserDataUtils.h"
#include "userdata/UserDataEvents.h"
#include "userdata/queries/BadWords.h"
#include "userdata/rewards/NPetData.h"
#include "userdata/rewards/NProfileData.h"

DESCRIBE(NMainNameChangeDialog) {
    FIELD(input);
    FIELD(currentName);
    FIELD(price);
    FIELD(title);
    FIELD(hint);
    FIELD(okButton);
    FIELD(buyButton);
    FIELD(closeButton);
    FIELD(randomButton);
    FIELD(fteObjects);
    HANDLER(OnSubmit);
    HANDLER(RandomName);
}

SAMPLE(Main_Name_Change_Dialog) {
    NUIManager::Instance()->PushDialog<NMainNameChangeDialog>(name)->Init(ChangeNameMode::UserNmae);
}

void NProfileHelper::AskForName(ChangeNameMode mode) {
    NUIManager::Instance()->PushDialog<NMainNameChangeDialog>("Main_Name_Change_Dialog")->Init(mode);
}

static NUserData& User() { return *NGameRuntime::UserData(); }
static int Price() { return NGameRuntime::GameConfig()->RenamePrice; }

void NMainNameChangeDialog::OnWake() {
    input->characterLimit = LongestName;
    input->onChanged.Add(Bind(this, [this](const std::string& text) {
        const std::string kept = LimitStringLen(Readable(text), LongestName);
        // SetText may raise onChanged again; the comparison stops the loop, since text that is
        // already cut to the limit comes back unchanged.
        if (kept != text) input->SetText(kept);
    }));
}

std::string NMainNameChangeDialog::CurrentName() const {
    return _mode == ChangeNameMode::PetName ? User().PetData().PetName() : User().GetUserName();
}

// The pet's name costs nothing, and neither does the player's first change. From the second on he
// pays, unless the table's price is 0.
bool NMainNameChangeDialog::IsFree() const {
    return _isFTE || _mode == ChangeNameMode::PetName || User().nameChangedTimes() < 1 || Price() == 0;
}

void NMainNameChangeDialog::Init(ChangeNameMode mode) {
    _mode = mode;
    const bool isPet = mode == ChangeNameMode::PetName;
    currentName->SetText(CurrentName());
    if (isPet) NLocalizeLabel::SetText(title, "TID_UI_PET_RENAME_TITLE");
    hint->sceneObject().SetActive(!isPet && Price() != 0);
    if (!IsFree()) NLocalizeLabel::SetText(hint, "TID_CODE_PAY_RENAME", Price());
    price->SetText(NumberText(Price()));
    // Exactly one of the two buttons is shown, by the same test that Rename uses to decide on
    // payment.
    okButton->SetActive(IsFree());
    buyButton->SetActive(!IsFree());
    randomButton->SetActive(!isPet);
}

void NMainNameChangeDialog::InitForFTE(const std::string& storyId) {
    NGameDialogBase::InitForFTE(storyId);
    // Set before Init, so that IsFree holds and the free button appears. The title, the hint and
    // the empty name come after Init, which would otherwise overwrite them.
    _isFTE = true;
    Init(ChangeNameMode::UserNmae);
    closeButton->SetActive(false);
    for (const auto& object : fteObjects) object->SetActive(true);
    Send<StartChangeNameFte>();
    NLocalizeLabel::SetText(title, "TID_UI_NAME");
    NLocalizeLabel::SetText(hint, "TID_UI_PLEASE_ENTER_NAME");
    hint->sceneObject().SetActive(true);
    currentName->SetText("");
}

void NMainNameChangeDialog::OnBackKey() {
    // The guided naming cannot be left by the back key, just as its close button is hidden.
    if (!_isFTE) NGameDialogBase::OnBackKey();
}

void NMainNameChangeDialog::OnClose() {
    NGameDialogBase::OnClose();
    Send<EndChangeNameFte>();
}

void NMainNameChangeDialog::RandomName() { input->SetText(NUserDataUtils::GetRandomName()); }

void NMainNameChangeDialog::OnSubmit() {
    // An empty field means that the player has changed his mind, except in the guided form, where
    // a name is required. Mere spaces pass this test and lead to the prompt below.
    if (input->GetText().empty() && !_isFTE) return OnClose();
    const std::string name(Trimmed(input->GetText()));
    if (name.empty())
        return GameUtils::Prompt(_mode == ChangeNameMode::PetName ? "TID_CODE_PLEASE_ENTER_PET_NAME"
                                                                  : "TID_CODE_PLEASE_ENTER_NAME");
    // An unchanged name closes the dialog without a check or a payment. A forbidden one leaves it
    // open for another try.
    if (name != CurrentName()) {
        if (!NGameTableTools::InputValidation(name)) return GameUtils::Prompt("TID_CODE_NAME_NOT_ALLOWED");
        Rename(name);
    }
    OnClose();
}

// The order decides: the guided form comes first and uses SetUserName, while a later free change
// goes through UserChangedName like a paid one.
void NMainNameChangeDialog::Rename(const std::string& name) {
    if (_isFTE) return User().SetUserName(name);
    if (_mode == ChangeNameMode::PetName) return User().PetData().SetPetName(name);
    if (IsFree()) return User().UserChangedName(name);
    Buy(name);
}

void NMainNameChangeDialog::Buy(const std::string& name) {
    const auto take = [&](bool isPaid) {
        if (!isPaid) return;
        User().UserChangedName(name);
        Send(NGB_UserRename{.gemCost = Price(),
                            .gemAfter = User().GetGems(),
                            .stage = User().nameChangedTimes(),
                            .iconId = User().profileData().iconId()});
    };
    Send(UserCheckAndCostItem{.item = ItemType::GEM, .count = Price(), .callback = take, .slot = "rename"});
}

// What a name may be made of -----------------------------------------------------------------------------------------

std::string NMainNameChangeDialog::LimitStringLen(std::string_view text, int length) {
    // Counting in UTF-32 keeps a character from being cut in the middle of its bytes.
    std::u32string kept;
    int weight = 0;
    for (const char32_t c : ToUtf32(text)) {
        // The weight is tested before a character is added, so a wide one may go over the limit by
        // one. With a length of 4, three letters weigh 3, a wide character after them is still
        // kept for 5, and the next is dropped.
        if (weight >= length) break;
        kept += c;
        weight += (c >= 0x4E00 && c <= 0x9FFF) || c >= 0xFF00 ? 2 : 1;
    }
    return ToUtf8(kept);
}
