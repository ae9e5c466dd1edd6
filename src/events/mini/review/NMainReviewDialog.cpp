/*
 * Shows the player's year as a book, with texts filled in once and pages turned by swipe or tap.
 * OnStart prepares the data and fills all pages; OnAppearStart plays the opening, after which Open
 * brings up the first page. Open, Turn and the closing share _moving: while it is set, no page
 * turns and CustomClose does nothing. It starts out set, so the book takes no turns until Open has
 * finished.
 */
#include "events/mini/review/NMainReviewDialog.h"

#include "core/time/NTimeUtils.h"
#include "core/time/RoutineOperations.h"
#include "engine/animation/SkeletonImage.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/framework/EventPart.h"
#include "events/framework/NEventHelper.h"
#include "events/mini/review/NReviewLogic.h"
#include "runtime/TextUtils.h"
#include "sdk/ShareEvents.h"
#include "tables/MainTables.h"
#include "tables/PlayerTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"

DESCRIBE(NMainReviewPage) {
    FIELD(TxtDesc);
    // A page without pictures may leave this out; SetImg then finds an empty list and does
    // nothing.
    OPTIONAL_FIELD(ImgList);
}
DESCRIBE(NMainReviewDialog) {
    FIELD(SpineRoot);
    FIELD(Middle);
    FIELD(_pages);
    HANDLER(CustomClose);
    HANDLER(OnShareClick);
}

SAMPLE(Main_Review_Dialog) { OpenEventSample<NReviewLogic>(name); }

static NReviewData& Year() { return NGameRuntime::UserData()->ReviewData(); }

// What the pages tell ------------------------------------------------------------------------------------------------

template <class... Values>
void NMainReviewPage::SetText(size_t index, const std::string& content, const Values&... values) {
    if (index >= TxtDesc.size()) return;
    TxtDesc[index]->sceneObject().SetActive(!content.empty());
    if (!content.empty()) NLocalizeLabel::SetText(TxtDesc[index], content, values...);
}

void NMainReviewPage::SetImg(size_t index, const std::string& sprite) {
    if (index < ImgList.size()) ImgList[index]->SetSprite(sprite);
}

void NMainReviewDialog::OnStart() {
    // The data has to be ready before the pages are filled, because the texts aren't refreshed
    // later.
    if (!Year().LocalDataReady()) Year().InitLocalData();
    FillPages(Year());
}

// The first day counts too: a difference of 0 days gives 1, and one of 364 gives 365.
static int DaysSince(const DateTime& date) { return (NTimeUtils::GetServerUTCTime() - date).Days() + 1; }

void NMainReviewDialog::FillPages(const NReviewData& year) {
    const std::string id = "TID_CODE_ANNUAL_REVIEW_PAGE_";
    // Pages are numbered from 1, so page(8) is _pages[7]. The access is range-checked, and the
    // list needs at least eight pages.
    const auto page = [&](int number) -> NMainReviewPage& { return *_pages.at(number - 1); };
    const DateTime first = year.FirstDate();
    page(1).SetText(0, "TID_UI_ANNUAL_REVIEW_TITLE");
    page(1).SetText(1, id + "1", year.CacheUserName());
    page(2).SetText(0, "TID_UI_ANNUAL_REVIEW_PAGE_2");
    page(3).SetText(0, id + "3", first.Year(), first.Month(), first.Day(), DaysSince(first));
    page(4).SetText(0, id + "4", year.FinishedLevel(), year.TotalCoin(), year.TotalCombineBooster());

    page(5).SetText(0, id + (year.IsHouse2Unlock() ? "5_0_2" : "5_0_1"));
    // A count of 0 passes an empty text, which hides the line instead of telling of nothing.
    page(5).SetText(1, year.UnlockMainRoomCount() > 0 ? id + "5_1" : "", year.UnlockMainRoomCount());
    page(5).SetText(2, year.FestivalReserveCount() > 0 ? id + "5_2" : "", year.FestivalReserveCount());
    page(5).SetText(3, id + "5_3", year.FurnitureCount());

    page(6).SetText(0, id + (year.IsInBrand() ? "6_0_2" : "6_0_1"));
    page(6).SetText(1, "TID_UI_ANNUAL_REVIEW_PAGE_6_1");
    const auto logo = year.IsInBrand() ? NTableManager::GetBrandLogoAvatarByID(year.LogoId()) : nullptr;
    // Without a logo row or the downloaded pictures, the page keeps the image it already has.
    if (logo && NEventHelper::IsOtaDownloadedOrReady("brand", true)) page(6).SetImg(0, "brand/" + logo->Icon);

    page(7).SetText(0, id + (year.IsHouse2Unlock() ? "7_0_2" : "7_0_1"));
    page(7).SetText(1, id + (year.IsPetRoomUnlock() ? "7_1_2" : "7_1_1"), year.CachePetName());

    page(8).SetText(0, id + "8_1", year.CacheUserName());
    // The keyword is itself a text id. Here it is put into another text, so it is translated
    // first; the next line passes it as the content, which SetText looks up itself.
    page(8).SetText(1, id + "8_0", GameUtils::Localization(year.Keyword()));
    page(8).SetText(2, year.Keyword());
}

// The book -----------------------------------------------------------------------------------------------------------

void NMainReviewDialog::OnAppearStart() {
    PlaySound("ui_annual_review_open");
    PlaySpineAnimation("book_open");
    StartRoutine(Open());
}

void NMainReviewDialog::PlaySpineAnimation(const char* animation) {
    SpineRoot->Play(animation);
    SpineRoot->Advance(0);
}

RoutineWait NMainReviewDialog::Play(const char* clip) {
    return WaitFor(std::make_shared<WaitForPlayAnimation>(Middle->GetComponent<ClipPlayer>(), clip));
}

Routine NMainReviewDialog::Open() {
    // The first page must wait for the opening animation, or it would appear on a book that is
    // still closed.
    co_await Until([this] { return SpineRoot->IsOver(); });
    _pages.front()->sceneObject().SetActive(true);
    co_await Play("main_review_page_appear");
    _moving = false;
}

Routine NMainReviewDialog::Turn(int step) {
    const int next = _curPage + step;
    // On the last of eight pages, 7 + 1 gives 8 and the turn is refused; so is -1 on the first.
    // This is checked before _moving is set, so a refused turn doesn't lock the book.
    if (_moving || next < 0 || next >= static_cast<int>(_pages.size())) co_return;
    _moving = true;
    PlaySpineAnimation(step > 0 ? "page_turn" : "page_turn_back");
    PlaySound("ui_annual_review_page_flip");
    co_await Play("main_review_page_disappear");
    // The pages change places between the two clips, after the old content has disappeared and
    // before the new one appears.
    _pages[_curPage]->sceneObject().SetActive(false);
    _pages[_curPage = next]->sceneObject().SetActive(true);
    co_await Play("main_review_page_appear");
    _moving = false;
}

// A finger may rest before it leaves: then the whole way counts.
void NMainReviewDialog::OnEndDrag(const PointerEvent& event) {
    // The last movement decides, so a finger that goes left and then flicks right turns back. If
    // it rested, a press at 500 and a release at 300 give -200, which turns forward.
    const float way = lastMovement != 0 ? lastMovement : event.position.x - event.pressPosition.x;
    StartRoutine(Turn(way > 0 ? -1 : 1));
}
void NMainReviewDialog::OnPointerClick(const PointerEvent&) { StartRoutine(Turn(1)); }

void NMainReviewDialog::CustomClose() {
    // The exchange tests and sets the flag in one go: a tap during a turn is ignored, and after an
    // accepted one neither a second tap nor a page turn gets through.
    if (!std::exchange(_moving, true)) OnClose();
}

float NMainReviewDialog::Disappear(std::function<void()> callback, bool needDestroy) {
    _moving = true;
    // A waiting Open or Turn would otherwise go on during the closing, show a page and clear
    // _moving.
    StopAllRoutines();
    Middle->SetActive(false);
    PlaySound("ui_annual_review_close");
    PlaySpineAnimation("book_close");
    return NGameDialogBase::Disappear(std::move(callback), needDestroy);
}

void NMainReviewDialog::OnShareClick() {
    const auto row = NTableManager::GetShareByID("annual_review");
    if (!row) return;
    const auto text = [](const char* id, const auto& value) { return GameUtils::Localization(id, value); };
    // With no rooms the line stays in the list as an empty text, so the lines after it keep their
    // places.
    const int rooms = Year().DecoratedRoomCount();
    Send(ShareNormal{.id = "annual_review",
                     .descLines = {GameUtils::Localization(row->Title),
                                   text("TID_CODE_ANNUAL_REVIEW_SHARE_DESC_1", Year().CacheUserName()),
                                   text("TID_CODE_ANNUAL_REVIEW_SHARE_DESC_2", Year().FinishedLevel()),
                                   rooms > 0 ? text("TID_CODE_ANNUAL_REVIEW_SHARE_DESC_3", rooms) : "",
                                   "TID_UI_ANNUAL_REVIEW_SHARE_DESC_4", Year().Keyword()}});
}
