/*
 * Runs the page of a festival, whose template is named by the festival's own row. Fill stores the
 * id, sets the texts and the clock, and listens for the end of the festival; the handlers then use
 * the stored id to lead to the sale, the shop, the gift guide, the next level or a room. Most of
 * these ways close the page before they open anything else. Derived pages can replace the sale,
 * level and room steps. A separate small component shades the ends of a scrolled list.
 */
#include "events/festival/pages/FestivalPage.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "events/festival/FestivalEvents.h"
#include "events/festival/NFestivalHelper.h"
#include "events/festival/currency/NFestivalCurrencyHelper.h"
#include "events/festival/pages/NMainFestivalDetailDialog.h"
#include "events/shop/sale/SaleEvents.h"
#include "home/main/PopEvents.h"
#include "home/main/ShownHome.h"
#include "home/rooms/NRoomData.h"
#include "home/story/NStoryRole.h"
#include "match3/levels/LevelEvents.h"
#include "runtime/TextUtils.h"
#include "tables/EventTables.h"
#include "tables/ItemTables.h"
#include "ui/NCountdownLabel.h"
#include "ui/ShopInterfaces.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"

using Helper = NFestivalHelper;

DESCRIBE(FestivalPage) {
    FIELD(TextTitle);
    FIELD(TextDescription);
    FIELD(StartGameEntryTitle);
    FIELD(StartGameEntryDescription);
    // The optional parts may be missing from a template. Code here checks StoryRole and sound
    // before using them, and derived pages must do the same with the buttons.
    OPTIONAL_FIELD(StartGameNormalButton);
    OPTIONAL_FIELD(StartGameFinishButton);
    OPTIONAL_FIELD(SalePackNormalButton);
    OPTIONAL_FIELD(SalePackFinishShow);
    FIELD(TextCountdown);
    OPTIONAL_FIELD(StoryRole);
    OPTIONAL_FIELD(sound);
    HANDLER(OnClickSalePackage);
    HANDLER(OnClickExtraGift);
    HANDLER(OnClickFestivalGift);
    HANDLER(OnClickEnterRoom);
    HANDLER(OnClickStartGame);
}
DESCRIBE(ScrollFades) {
    FIELD(Scroller);
    FIELD(FadeTop);
    FIELD(FadeBottom);
}

Ref<NGameDialogBase> FestivalPage::ShowCurrent() {
    const auto festival = NTableManager::GetFestivalByID(Helper::CurrentRunningFestival());
    // No running festival, or a row without a template name, gives an empty reference, so callers
    // have to check the result.
    if (!festival || festival->FestivalUi.empty()) return {};
    const auto page = NUIManager::Instance()->PushDialog(festival->FestivalUi, {}, false, festival->Id);
    // A page of this type gets its festival here. For another type the cast gives nothing, and the
    // page has to find its festival by itself.
    if (const auto full = page.As<NMainFestivalDetailDialog>()) full->Init(festival->Id);
    return page;
}

void FestivalPage::Fill(const std::string& festivalId) {
    // Must come first: CurrencyName below and the listener for the end both read the stored id.
    _festivalId = festivalId;
    Helper::RecordDetailDialogOpen();
    if (const auto festival = NTableManager::GetFestivalByID(festivalId)) {
        NLocalizeLabel::SetText(TextTitle, festival->Title);
        NLocalizeLabel::SetText(TextDescription, festival->Desc);
        NLocalizeLabel::SetText(StartGameEntryTitle, "TID_CODE_MORE_COINS", CurrencyName());
        NLocalizeLabel::SetText(StartGameEntryDescription, "TID_CODE_MORE_CANDIES_DESC_2", CurrencyName());
    }
    // The clock follows the running festival, not the stored id, and is held at 0, so -5 seconds
    // still reads as 0. Its callback is empty because the closing comes from the FestivalEnd
    // event.
    TextCountdown->Init([] { return std::max(static_cast<int>(Helper::CurrentRunningFestivalLeftSecs()), 0); }, {});
    Listen<FestivalEnd>([this](const auto& event) {
        // The end of another festival leaves this page open.
        if (event.festivalId == _festivalId) OnClose();
    });
    if (!sound.empty()) PlaySound(sound);
    if (StoryRole) StoryRole->PlayOpenAnimation();
}

std::string FestivalPage::CurrencyName() const {
    const auto currency = NFestivalCurrencyHelper::CurrencyOf(_festivalId);
    return currency ? GameUtils::Localization(currency->Title) : "";
}

void FestivalPage::OnClose() {
    // The role's farewell has to start before the base class begins to close the page. Templates
    // without a role skip it.
    if (StoryRole) StoryRole->PlayCloseAnimation();
    NGameDialogBase::OnClose();
}

void FestivalPage::OnClickSalePackage() {
    OnClose();
    Send<SalePackShowDialog>();
}

void FestivalPage::OnClickExtraGift() {
    OnClose();
    const auto shop = NUIManager::Instance()->PushDialogIfNotExist("Main_Shop_Dialog");
    // The slot is chosen only if the dialog that came back really is a shop.
    if (const auto opened = shop.As<IShopDialog>()) opened->SetSlot("iap_festival_gift");
}

void FestivalPage::OnClickFestivalGift() {
    OnClose();
    NUIManager::Instance()->PushDialogIfNotExist("Main_Festival_Gift_Guide_Dialog");
}

void FestivalPage::OnClickStartGame() {
    OnClose();
    PlayNextLevel();
}

// --- Into its rooms -------------------------------------------------------------------------------------------------

void FestivalPage::OnClickEnterRoom() {
    const int roomId = Helper::GetFestivalLastUnlockRoomId(_festivalId);
    const auto current = ShownHome::OwnRoom();
    // Without an unlocked room of the festival, or without an own room on show, the tap does
    // nothing and the page stays.
    if (roomId < 1 || !current) return;
    // The player is already in that room, so closing the page is enough to bring him there.
    if (current->id() == roomId) return OnClose();
    EnterRoom(roomId);
}

void FestivalPage::EnterRoom(int roomId) { ShownHome::GoToRoom(roomId); }

void ScrollFades::OnUpdate() {
    const float place = Scroller->NormalizedPosition().y;  // 1 at the upper end
    // The margin of 0.05 keeps a list resting almost at its end from showing a shade. At 1 only
    // the lower shade is on, at 0.5 both are, and at 0.02 only the upper one.
    FadeTop->SetActive(place < 0.95f);
    FadeBottom->SetActive(place > 0.05f);
}
