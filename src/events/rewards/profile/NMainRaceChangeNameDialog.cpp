/*
 * Fills two lists of cells, portraits and frames, from the tables, and lets the player try them on
 * before anything is stored. Init has to run after the dialog is pushed: it notes the ids in use,
 * adds the cells, and then draws marks and preview. A tap goes through Choose, which changes only
 * the page's chosen cell and redraws. OnSubmit turns the two choices into events, and
 * NProfileLogic writes them into the profile data. The words under the preview depend on the open
 * tab, so a change of tab redraws as well.
 */
#include "events/rewards/profile/NMainRaceChangeNameDialog.h"

#include <algorithm>

#include "engine/template/Template.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Button.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/battlepass/NBattlePassHelper.h"
#include "events/explore/map/NMapExploreEventHelper.h"
#include "events/festival/NFestivalHelper.h"
#include "events/rewards/profile/NProfileHelper.h"
#include "events/rewards/profile/ProfileEvents.h"
#include "runtime/NGameRuntime.h"
#include "runtime/PictureUtils.h"
#include "runtime/TextUtils.h"
#include "sdk/NSocialManager.h"
#include "tables/BattlePassTables.h"
#include "tables/ExploreTables.h"
#include "tables/PlayerTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/widgets/TabControl.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataProps.h"
#include "userdata/battlepass/NBattlePassData.h"
#include "userdata/rewards/NProfileData.h"

DESCRIBE(ProfileCell) {
    FIELD(Icon);
    FIELD(Picture);
    FIELD(Selector);
    FIELD(LockedGround);
    FIELD(UseMark);
    FIELD(NewMark);
    FIELD(LockMark);
    FIELD(LabelMark);
}

DESCRIBE(NMainRaceChangeNameDialog) {
    FIELD(tabs);
    FIELD(cell);
    FIELD(avatarRoot);
    FIELD(frameRoot);
    FIELD(avatarRedPoint);
    FIELD(frameRedPoint);
    FIELD(imgAvatar);
    FIELD(imgFrame);
    FIELD(txtName);
    FIELD(goldenNameText);
    FIELD(txtDesc);
    FIELD(btnSubmit);
    HANDLER(OnChangeName);
    HANDLER(OnSubmit);
}

DESCRIBE(NMainProfileGuideDialog) { HANDLER(OnOpenProfileDialog); }

static NProfileData& Profile() { return NGameRuntime::UserData()->profileData(); }

SAMPLE(Main_Race_Change_Name_Dialog) {
    constexpr int snowman = 22, leaves = 2;
    NGameRuntime::UserData()->battlePassData().Open(1, 1, 6, true);
    Profile().AddOwnedIcon(snowman);
    Profile().SetFrameId(leaves);
    NUIManager::Instance()->PushDialog<NMainRaceChangeNameDialog>(name)->Init("");
}

SAMPLE(Main_Profile_Guide_Dialog) { NUIManager::Instance()->PushDialog(name); }

// --- One of them ----------------------------------------------------------------------------------------------------

void ProfileCell::Show(bool isUsed, bool isNew, const std::string& label) {
    // Reads isOwned, so the caller has to set that before it calls Show. A cell that is not owned
    // gets the lock, the dark ground and a half transparent picture.
    UseMark->SetActive(isUsed);
    NewMark->SetActive(isNew);
    LockMark->SetActive(!isOwned);
    Picture->alpha = isOwned ? 1 : 0.5f;
    LockedGround->SetActive(!isOwned);
    LabelMark->sceneObject().SetActive(!label.empty());
    // The label is the name of a sprite. An empty one hides the mark instead of looking for a
    // picture.
    if (!label.empty()) LabelMark->SetSprite(label);
    sceneObject().SetActive(true);
}

void ProfileCell::SetSelected(bool isSelected) {
    Selector->SetActive(isSelected);
    // Once selected, a cell loses its new mark for as long as the dialog is open, as choosing
    // another one does not bring it back.
    if (isSelected) NewMark->SetActive(false);
}

// --- What there is --------------------------------------------------------------------------------------------------

static bool HasAccount() {
    const auto network = NSocialManager::Instance().Get(NSocialPlatformType::Facebook);
    return network && network->IsLoggedIn();
}

// Whether one can get it now: what is over is only shown to those who have it.
static bool IsToBeHad(std::string_view type, std::string_view param) {
    int id = 0;
    if (type == NProfileData::NormalType) return true;
    if (type == NProfileData::FacebookType) return HasAccount();
    // The param of a festival is compared as text, so this comes before the parsing below. A row
    // without a param is refused, whatever is running.
    if (type == NProfileData::FestivalType) return !param.empty() && param == NFestivalHelper::CurrentRunningFestival();
    // The types below name their event by number. A param that is no number means that the row
    // can't be had.
    if (!ParseNumber(param, id)) return false;
    if (type == NProfileData::BattlepassType)
        return NBattlePassHelper::IsActivityOpen() && NBattlePassHelper::EventData().battlePassId() == id;
    if (type != "map_explore" || !NMapExploreEventHelper::IsEventRunning()) return false;
    const auto map = NMapExploreEventHelper::Config();
    // A row with param 3 can be had only while the running map has Id 3. Any other type has
    // already been turned down above.
    return map && map->Id == id;
}

// Fills in the description of a locked cell. Rows of other types, and passes missing from the
// table, give an empty name.
static std::string PassName(std::string_view type, std::string_view param) {
    int id = 0;
    const bool isOfPass = type == NProfileData::BattlepassType && ParseNumber(param, id);
    const auto pass = isOfPass ? NTableManager::GetBattlePassByID(id) : nullptr;
    return pass ? GameUtils::Localization(pass->PassName) : "";
}

// What can still be had comes first, then what the player has.
template <class Rows>
static auto Sorted(const Rows& rows, bool (NProfileData::*isOwned)(int) const) {
    // Holds pointers to the table's own rows, so they stay good only while the table keeps its
    // rows in place.
    std::vector<const typename Rows::value_type*> sorted;
    for (const auto& row : rows) {
        // The picture of his account is his as long as he is logged in there.
        const bool isShown = row.Type != NProfileData::FacebookType && (Profile().*isOwned)(row.Id);
        // An account's row gets in only through IsToBeHad, even if the profile counts it as
        // collected. Other rows stay once they are owned, also after their event is over.
        if (isShown || IsToBeHad(row.Type, row.TypeParam)) sorted.push_back(&row);
    }
    // The key is a pair of owned and Order, and false sorts before true. An owned row with Order 1
    // and locked ones with 5 and 2 become locked 2, locked 5, owned 1. Rows with equal keys keep
    // the order of the table.
    std::ranges::stable_sort(sorted, {}, [isOwned](const auto* row) {
        return std::pair((Profile().*isOwned)(row->Id), static_cast<int>(row->Order));
    });
    return sorted;
}

// Works for avatars and frames alike, as both kinds of row have Name, Desc, Type and TypeParam.
template <class Row>
static void TakeWords(ProfileCell& cell, const Row& row) {
    cell.sceneObject().name = row.Name;
    cell.description = row.Desc;
    cell.passName = PassName(row.Type, row.TypeParam);
}

ProfileCell& NMainRaceChangeNameDialog::AddCell(SceneObject& root, Page& page, int id) {
    auto& made = *Template::Copy(cell->sceneObject(), &root).GetComponent<ProfileCell>();
    made.id = id;
    // The handler keeps references to the page, a member of this dialog, and to the cell, which
    // hangs below the dialog's root. A tap on the cell already chosen does nothing.
    made.GetComponent<Button>()->onClick.Add(Bind(this, [this, &page, &made] {
        if (page.chosen != &made) Choose(page, made);
    }));
    // The cell in use starts as the chosen one. If its id is not in the list, chosen stays empty,
    // which Page takes as valid and unchanged, so the player can still submit the other page.
    if (id == page.usedId) page.chosen = &made;
    return made;
}

void NMainRaceChangeNameDialog::Init(const std::string& picture) {
    // Has to be set before the first ShowAvatar, which reads it for the account's portrait.
    accountPicture = picture;
    tabs->SelectChanged = [this](int) { RefreshChoice(); };
    // AddCell compares each id with usedId, so it must be known before the loop. The same holds
    // for the frames below.
    avatars.usedId = Profile().iconId();
    for (const auto* row : Sorted(NTableManager::GetPlayerAvatar().entries(), &NProfileData::IsCollectedAvatar)) {
        ProfileCell& made = AddCell(*avatarRoot, avatars, row->Id);
        // An account's row is in the list only while he is logged in, so it counts as owned here
        // without asking the profile.
        made.isOwned = row->Type == NProfileData::FacebookType || Profile().IsCollectedAvatar(row->Id);
        TakeWords(made, *row);
        ShowAvatar(*made.Icon, row->Id);
        made.Show(row->Id == avatars.usedId, Profile().IsNewAvatar(row->Id), row->Label);
    }
    frames.usedId = Profile().FrameId();
    for (const auto* row : Sorted(NTableManager::GetAvatarFrame().entries(), &NProfileData::IsCollectedFrame)) {
        // If he wears such a frame, no cell is chosen, and the preview falls back on usedId.
        if (SameIgnoringCase(row->Type, "brand")) continue;  // those of teams
        ProfileCell& made = AddCell(*frameRoot, frames, row->Id);
        made.isOwned = Profile().IsCollectedFrame(row->Id);
        TakeWords(made, *row);
        made.Icon->SetSprite(row->Icon);
        made.Show(row->Id == frames.usedId, Profile().IsNewFrame(row->Id), row->Label);
    }
    const bool isGolden =
        NGameRuntime::UserData()->battlePassData().isBoughtCredit() && NBattlePassHelper::GoldenNameOpen();
    // The name stands in two texts, and just one of them is visible. The golden one needs both the
    // bought pass and the feature being open.
    goldenNameText->sceneObject().SetActive(isGolden);
    txtName->sceneObject().SetActive(!isGolden);
    RefreshMarks();
    RefreshChoice();
    // Comes last because NProfileLogic answers by emptying a list of new icon ids, and the cells
    // and red points should have been drawn from it before.
    Send<ProfileDialogOpen>();
}

void NMainRaceChangeNameDialog::ShowAvatar(Image& image, int id) {
    const auto row = NProfileHelper::GetPlayerAvatarByIdWithDefaultProtect(id);
    GameUtils::ClearImageMap(&image);
    // imgAvatar is used for one choice after another, so an override left from the account's
    // picture has to go before the next portrait is shown.
    image.SetOverrideSprite("");
    GameUtils::ShowAvatar(row->Icon, image);
    // The row's own icon is set first and stays visible if there is no address. The account's
    // picture is laid over it.
    if (row->Type == NProfileData::FacebookType && !accountPicture.empty())
        GameUtils::OverrideSpriteByURL(this, &image, accountPicture, true);
}

// --- The choice -----------------------------------------------------------------------------------------------------

void NMainRaceChangeNameDialog::OnWake() {
    // Writes into both texts, whichever Init has made visible, so a new name shows in either
    // style.
    Listen<UserDataProps::Name>([this](const auto& event) {
        txtName->SetText(event.name);
        goldenNameText->SetText(event.name);
    });
}

void NMainRaceChangeNameDialog::Choose(Page& page, ProfileCell& chosen) {
    page.chosen = &chosen;
    // A frame stops being new when it is tapped, before RefreshMarks asks again whether any are
    // left. Avatars are not handled here, as their list is emptied when the dialog opens.
    if (&page == &frames && Profile().IsNewFrame(chosen.id)) Profile().VisitFrame(chosen.id);
    RefreshMarks();
    RefreshChoice();
}

void NMainRaceChangeNameDialog::RefreshMarks() {
    avatarRedPoint->SetActive(Profile().HasNewAvatar());
    frameRedPoint->SetActive(Profile().HasNewFrame());
}

void NMainRaceChangeNameDialog::RefreshChoice() {
    // Goes through both lists and compares each cell with its page's choice, so the old selection
    // is cleared without being remembered.
    for (const Page* page : {&avatars, &frames})
        for (const auto& other :
             (page == &avatars ? avatarRoot : frameRoot)->GetComponentsInChildren<ProfileCell>(true))
            other->SetSelected(other == page->chosen);
    ShowAvatar(*imgAvatar, avatars.chosen ? avatars.chosen->id : avatars.usedId);
    imgFrame->SetSprite(NProfileHelper::GetAvatarFrameById(frames.chosen ? frames.chosen->id : frames.usedId)->Icon);
    // Looks at both pages: a locked frame blocks the button even while the tab of avatars is open.
    btnSubmit->isInteractable = avatars.IsValid() && frames.IsValid();

    // Tab 1 holds the frames, and every other index counts as the avatars.
    const Ref<ProfileCell> shown = (tabs->CurrentIndex() == 1 ? frames : avatars).chosen;
    const bool needsWords = shown && !shown->isOwned && !shown->description.empty();
    txtDesc->sceneObject().SetActive(needsWords);
    if (needsWords) NLocalizeLabel::SetText(txtDesc, shown->description, shown->passName);
}

void NMainRaceChangeNameDialog::OnChangeName() { NProfileHelper::AskForName(ChangeNameMode::UserNmae); }

void NMainRaceChangeNameDialog::OnSubmit() {
    // The same rule as for the button, so a locked choice is not sent even if this is called
    // another way.
    if (!avatars.IsValid() || !frames.IsValid()) return;
    // IsChanged is true only with a chosen cell, so the pointer can be used here and below.
    if (avatars.IsChanged()) Send(SetNewProfileIconId::Create(avatars.chosen->id));
    if (frames.IsChanged()) Send(SetAvatarFrame::Create(frames.chosen->id));
    // Sent once, even if both have changed. Without a change the dialog just closes.
    if (avatars.IsChanged() || frames.IsChanged()) Send(SetProfileSetted::Create(true));
    OnClose();
}

void NMainProfileGuideDialog::OnOpenProfileDialog() {
    // NProfileLogic pushes the profile dialog on this event, and then the guide goes away.
    Send<OpenProfileDialog>();
    OnClose();
}
