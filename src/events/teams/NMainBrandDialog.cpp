/*
 * Serves a player without a team: one page lists the teams that the servers recommend, the other
 * founds a new one. Requests leave as events and their outcomes come back as events. When a team
 * has been founded or joined, the dialog closes itself and asks for the team's own dialog to open.
 * A failed join makes the list page, if it is in front, ask for new teams. A tap on a row opens
 * the info dialog, and it is there that the request to join that team is sent.
 */
#include "events/teams/NMainBrandDialog.h"

#include <algorithm>

#include "core/scene/SceneUtils.h"
#include "core/text/GivenNames.h"
#include "engine/base/Random.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/InputField.h"
#include "engine/ui/RecyclingList.h"
#include "engine/ui/Text.h"
#include "events/teams/BrandChatSample.h"
#include "events/teams/BrandEvents.h"
#include "events/teams/NBrandHelper.h"
#include "events/teams/NMainBrandInfoDialog.h"
#include "events/teams/NMainBrandLogoDialog.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/ConfigTables.h"
#include "tables/PlayerTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/widgets/CollectionControl.h"
#include "ui/widgets/Entrance.h"
#include "ui/widgets/NumberControls.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataEvents.h"
#include "userdata/queries/BadWords.h"

DESCRIBE(NMainBrandDialog) {}
DESCRIBE(NBrandListItem) {
    FIELD(emblem);
    FIELD(TxtBrandName);
    FIELD(TxtMemberNum);
    FIELD(TxtLevel);
    HANDLER(OnJoin);
}
DESCRIBE(NMainBrandJoinPage) {
    FIELD(listView);
    FIELD(EmptyView);
    FIELD(Waiting);
    HANDLER(OnClick);
    HANDLER(OnQuickJoin);
}
DESCRIBE(NMainBrandCreatePage) {
    FIELD(emblem);
    FIELD(TxtBrandName);
    FIELD(TxtBrandDesc);
    FIELD(TgCanJoin);
    FIELD(NumJoinLevel);
    FIELD(TxtCreateCost);
    FIELD(reward);
    HANDLER(OnSelectLogo);
    HANDLER(OnSubmit);
}

// Tab 0 is the page that founds a team, tab 1 the one that lists teams.
static Ref<NMainBrandDialog> OpenSample(const char* name, int tab) {
    const auto dialog = NUIManager::Instance()->PushDialog<NMainBrandDialog>(name);
    dialog->Init(tab);
    return dialog;
}
// The answer is sent by hand once the dialog is open, because the page has to be listening by
// then. The page copies the teams out of the event.
SAMPLE(Main_Brand_Dialog) {
    OpenSample(name, 1);
    const auto teams = BrandChatSample::Teams();
    NEventManager::Instance()->Send(OnGetRecommendBrandResult::Create(&teams));
}
SAMPLE(Main_Brand_Dialog, create) { OpenSample(name, 0); }
// An answer without a list counts as an empty one, so the page shows its empty view.
SAMPLE(Main_Brand_Dialog, empty) {
    OpenSample(name, 1);
    NEventManager::Instance()->Send<OnGetRecommendBrandResult>();
}

// --- The dialog -----------------------------------------------------------------------------------------------------

void NMainBrandDialog::OnStart() {
    // A failure does nothing here: the page stays open with all that has been typed.
    Listen<OnCreateBrandResult>([this](const auto& event) {
        if (event.Result && event.Result->Success()) OnJoined(true);
    });
    Listen<OnJoinBrandResult>([this](const auto& event) { OnJoined(event.Result && event.Result->Success()); });
    Listen<QuickJoinBrandResult>([this](const auto& event) { OnJoined(event.Result && event.Result->Success()); });
    // He was in it all the time: the answer had been lost, or he has joined on another device.
    Listen<OnGetBrandInfoResult>([this](const auto& event) {
        // After a join this answer can arrive while the dialog is already on its way out. Without
        // the check on closing, the team's dialog would be asked for twice.
        if (event.Result->Success() && !isClosing()) OnJoined(true);
    });
}

void NMainBrandDialog::OnJoined(bool ok) {
    if (ok) {
        CloseDialog();
        Send(TryOpenBrandDialog::Open(1));
    } else if (const auto page = CurrentPage.As<NMainBrandJoinPage>()) {
        // On the founding page the cast gives null, and a failure changes nothing there.
        page->DoRequestRecommend();
    }
}

// --- Teams to join --------------------------------------------------------------------------------------------------

void NBrandListItem::SetItemData(const NBrandInfoSimple& team) {
    // The row keeps its own copy, since a tap comes later, when the page may already hold another
    // list.
    _data = team;
    emblem->Show(team.badge_id, team.HasWonTour());
    TxtBrandName->SetText(team.name);
    TxtMemberNum->SetText(Format("{0}/{1}", team.current_member_count, team.max_member_count));
    // A team that asks for level 0 is shown with level 1.
    NLocalizeLabel::SetText(TxtLevel, "TID_CODE_LEVEL", std::max(team.min_join_level, 1));
}

void NBrandListItem::OnJoin() { NMainBrandInfoDialog::Show(_data); }

void NMainBrandJoinPage::OnWake() {
    // Starts without rows. The callback reads `_brandList` whenever a row is drawn, so the list
    // must be in place before its count is set.
    listView->Start(0, [this](RecyclingList& list, int index) {
        const auto row = list.NewRow("Item1");
        row->GetComponent<NBrandListItem>()->SetItemData(_brandList.at(static_cast<size_t>(index)));
        return row;
    });
    Listen<OnGetRecommendBrandResult>(
        [this](const auto& event) { ShowTeams(event.BrandList ? *event.BrandList : std::vector<NBrandInfoSimple>()); });
}

void NMainBrandJoinPage::DoRequestRecommend() {
    // Offline no answer will come, so the waiting mark goes, and the teams from before stay as
    // they are.
    if (BrandInput::IsOffline()) return Waiting->SetActive(false);
    Waiting->SetActive(true);
    EmptyView->SetActive(false);
    Send<GetRecommendBrandInfo>();
}

void NMainBrandJoinPage::ShowTeams(std::vector<NBrandInfoSimple> teams) {
    _brandList = std::move(teams);
    Waiting->SetActive(false);
    EmptyView->SetActive(_brandList.empty());
    listView->sceneObject().SetActive(!_brandList.empty());
    listView->SetCount(static_cast<int>(_brandList.size()));
    // The content gets one Entrance with the first list, and later lists begin that same one
    // again.
    GameUtils::GetOrAddComponent<Entrance>(listView->content->sceneObject()).Begin();
}

void NMainBrandJoinPage::OnClick() { NUIManager::Instance()->PushDialog("Main_Brand_Search_Dialog"); }
void NMainBrandJoinPage::OnQuickJoin() { Send<QuickJoinBrand>(); }

// --- A new team -----------------------------------------------------------------------------------------------------

void NMainBrandCreatePage::OnWake() {
    reward->SetActive(!NBrandHelper::IsGiftTaken());
    TgCanJoin->Init(BrandInput::JoinStates(), 1);
    BrandInput::OfferLevels(*NumJoinLevel);
    BrandInput::Limit(*TxtBrandName, LongestName);
    BrandInput::Limit(*TxtBrandDesc, DescLimit);
    TxtCreateCost->SetText(NumberText(NGameRuntime::GameConfig()->BrandCreatGem));
    const auto logos = NTableManager::GetBrandLogoAvatar().entries();
    // A new team starts with a random emblem. If the table has no rows, `_curLogo` stays at 1 and
    // no emblem is drawn here.
    if (!logos.empty()) OnSelectLogoComplete(logos[Random::Range(0, static_cast<int>(logos.size()))].Id);
}

void NMainBrandCreatePage::OnSelectLogo() {
    // The id comes back only when the choice is confirmed. Closing the other dialog in another way
    // leaves the emblem as it was.
    NMainBrandLogoDialog::Show(_curLogo, Bind(this, [this](int logoId) { OnSelectLogoComplete(logoId); }));
}

void NMainBrandCreatePage::OnSelectLogoComplete(int logoId) {
    _curLogo = logoId;
    emblem->Show(logoId, false);
}

void NMainBrandCreatePage::OnSubmit() {
    if (BrandInput::IsOffline()) return;
    // Gems are checked before the texts, so a player who has too few is led to the shop even if
    // the name would be refused as well.
    if (NGameRuntime::UserData()->GetGems() < NGameRuntime::GameConfig()->BrandCreatGem)
        return Send(RequestShowItemShop::Create(ItemType::GEM));
    const std::string name(Trimmed(TxtBrandName->GetText()));
    // Line breaks are cut out, not turned into spaces: "a\nb" becomes "ab".
    const std::string desc = Replaced(std::string(Trimmed(TxtBrandDesc->GetText())), "\n", "");
    // The length counts UTF-16 units, so an emoji outside the basic plane counts as two and needs
    // just one more letter to reach three.
    if (LengthUtf16(name) < ShortestName) return GameUtils::Prompt("TID_CODE_NAME_WRONG_LENGTH");
    if (!NGameTableTools::InputValidation(name)) return GameUtils::Prompt("TID_CODE_NAME_BAD_WORD");
    if (!BrandInput::IsAllowed(desc)) return GameUtils::Prompt("TID_CODE_DESC_BAD_WORD");
    // CanJoin is one more than the index of the control: index 0 goes out as 1, index 1 as 2.
    Send(CreateBrand{.Name = name,
                     .Desc = desc,
                     .Logo = _curLogo,
                     .CanJoin = TgCanJoin->Index() + 1,
                     .RequireLevel = NumJoinLevel->Value()});
}
