/*
 * Finds teams by name and shows the hits in pages. The checked keyword goes out as an event, and
 * the answer hands over all hits at once, so turning a page needs no further request. The rows are
 * those of the list of recommended teams. A successful join closes the dialog, and a failed one
 * searches again.
 */
#include "events/teams/NMainBrandSearchDialog.h"

#include "core/scene/SceneUtils.h"
#include "core/text/GivenNames.h"
#include "engine/input/Input.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/InputField.h"
#include "engine/ui/RecyclingList.h"
#include "events/teams/BrandChatSample.h"
#include "events/teams/BrandEvents.h"
#include "events/teams/NMainBrandDialog.h"
#include "runtime/TextUtils.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/widgets/Entrance.h"
#include "ui/widgets/NumberControls.h"
#include "userdata/queries/BadWords.h"

DESCRIBE(NMainBrandSearchDialog) {
    FIELD(InputSearch);
    FIELD(EmptyView);
    FIELD(listView);
    FIELD(PageIndicator);
    HANDLER(OnSearchClick);
}

// The teams are captured by value, since the answer is sent when the dialog has appeared and the
// caller's list may be gone by then.
static void OpenSample(const char* name, const std::vector<NBrandInfoSimple>& teams) {
    NUIManager::Instance()->PushDialog(name)->AppearEvent.Add(
        [teams] { NEventManager::Instance()->Send(OnSearchBrandResult::Create(&teams)); });
}
SAMPLE(Main_Brand_Search_Dialog) {
    std::vector<NBrandInfoSimple> teams;
    // Repeated to have something to page through: four teams would already make 24 rows, more than
    // the 20 of one page.
    for (int i = 0; i < 6; ++i)
        for (const auto& team : BrandChatSample::Teams()) teams.push_back(team);
    OpenSample(name, teams);
}
SAMPLE(Main_Brand_Search_Dialog, empty) { OpenSample(name, {}); }

void NMainBrandSearchDialog::OnStart() {
    listView->Start(0, [this](RecyclingList& list, int index) {
        const auto row = list.NewRow("Item1");
        row->GetComponent<NBrandListItem>()->SetItemData(_page.at(static_cast<size_t>(index)));
        return row;
    });
    PageIndicator->OnValueChanged = [this](int page) { OnPageChanged(page); };
    BrandInput::Limit(*InputSearch, LongestName);
    // The focus also goes when the player closes the dialog, or presses the button that searches.
    InputSearch->onEndEdit.Add([this](const std::string&) {
        if (!Input::keys.empty()) OnSearchClick();  // with the return key
    });
    Listen<OnSearchBrandResult>(
        [this](const auto& event) { ShowTeams(event.BrandList ? *event.BrandList : std::vector<NBrandInfoSimple>()); });
    Listen<OnJoinBrandResult>([this](const auto& event) {
        // An answer without a result counts as a failure. The new search takes what is in the
        // field now, which may differ from the last keyword.
        if (event.Result && event.Result->Success())
            CloseDialog();
        else
            OnSearchClick();
    });
}

void NMainBrandSearchDialog::OnSearchClick() {
    if (BrandInput::IsOffline()) return;
    const std::string keyword(Trimmed(InputSearch->GetText()));
    if (keyword.empty()) return GameUtils::Prompt("TID_CODE_INPUT_NONE");
    // Counted after trimming, so "  ab " has two characters and is refused.
    if (LengthUtf16(keyword) < ShortestKeyword) return GameUtils::Prompt("TID_CODE_NAME_WRONG_LENGTH");
    if (!NGameTableTools::InputValidation(keyword)) return GameUtils::Prompt("TID_CODE_NAME_BAD_WORD");
    Send(SearchBrandInfo::Create(keyword));
}

void NMainBrandSearchDialog::ShowTeams(std::vector<NBrandInfoSimple> teams) {
    _dataPager.DataList = std::move(teams);
    // With 45 hits there are three pages. The indicator is shown from two pages on, and its range
    // stays 1 to 1 when nothing was found.
    const int pages = _dataPager.PageCount();
    EmptyView->SetActive(pages == 0);
    listView->sceneObject().SetActive(pages > 0);
    PageIndicator->sceneObject().SetActive(pages > 1);
    PageIndicator->Init(1, std::max(pages, 1), 1);
    // Called directly, so that the rows change even if the indicator stood at 1 before.
    OnPageChanged(1);
}

void NMainBrandSearchDialog::OnPageChanged(int pageIndex) {
    // The indicator counts from 1 and the pager from 0: page 2 asks for index 1. `_page` must be
    // set before the count, as the rows are drawn from it.
    _page = _dataPager.GetPageData(pageIndex - 1);
    listView->SetCount(static_cast<int>(_page.size()));
    GameUtils::GetOrAddComponent<Entrance>(listView->content->sceneObject()).Begin();
}
