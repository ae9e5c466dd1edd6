/*
 * Opens the festival page variants as samples and holds the few handlers in which they differ.
 * Variants of the detail dialog are filled through Init, which also deals with the first gift.
 * Those built on HolidayPage only store a festival id, and OnStart does the filling. The overrides
 * change how a page closes or how a click is answered, and mostly hand over to their base.
 */
#include "events/festival/pages/HolidayPages.h"

#include "core/time/BehaviourExt.h"
#include "engine/template/TemplateType.h"
#include "events/festival/FestivalEvents.h"
#include "events/festival/NFestivalHelper.h"
#include "home/main/ShownHome.h"
#include "runtime/NGameRuntime.h"
#include "ui/dialogs/DialogSample.h"
#include "userdata/NUserData.h"

DESCRIBE(NMainFestivalDetailDialogEx) {}
DESCRIBE(NMainFestivalPeachblossom19Dialog) {}
DESCRIBE(NMainFestivalAnniversary19Dialog) {}
DESCRIBE(NMainFestivalChildren19Dialog) {}
DESCRIBE(NMainFestivalEaster19Dialog) {}
DESCRIBE(HolidayPage) {}
DESCRIBE(NMainFestivalChristmasDialog) {}
DESCRIBE(NMainFestivalHalloweenDialog) {}
DESCRIBE(NMainFestivalThanksgivingDialog) {}
DESCRIBE(NMainFestivalValentine19Dialog) {}

static void OpenVariant(const char* name, const char* festivalId) {
    // Marked before Init, because Init ends in ShowFirstGift, which would otherwise grant the gift
    // and lay its panel over the sample.
    NGameRuntime::UserData()->AddGiftClaimedFestival(festivalId);
    NUIManager::Instance()->PushDialog<NMainFestivalDetailDialog>(name, {}, false, festivalId)->Init(festivalId);
}
SAMPLE(Main_Festival_Detail_Ex_Dialog) { OpenVariant(name, "harvest"); }
SAMPLE(Main_Festival_Peachblossom19_Dialog) { OpenVariant(name, "blossom"); }
SAMPLE(Main_Festival_Anniversary19_Dialog) { OpenVariant(name, "halloween_2018"); }
SAMPLE(Main_Festival_Children19_Dialog) { OpenVariant(name, "blossom"); }
SAMPLE(Main_Festival_Easter19_Dialog) { OpenVariant(name, "blossom"); }

static void OpenHoliday(const char* name, const char* festivalId) {
    NUIManager::Instance()->PushDialog<HolidayPage>(name, {}, false, festivalId)->ShowAs(festivalId);
}
SAMPLE(Main_Festival_Christmas_Dialog) { OpenHoliday(name, "winter"); }
SAMPLE(Main_Festival_Halloween_Dialog) { OpenHoliday(name, "halloween_2018"); }
SAMPLE(Main_Festival_Thanksgiving_Dialog) { OpenHoliday(name, "harvest"); }
SAMPLE(Main_Festival_Valentine19_Dialog) { OpenHoliday(name, "blossom"); }

void NMainFestivalAnniversary19Dialog::OnClose() {
    // While the gift waits, closing means taking it. That call clears the flag, so a later close
    // reaches the base, which still refuses until the panel has gone.
    if (_isShowingGiftPanel) return OnClickClaimFirstTimeGift();
    NMainFestivalDetailDialog::OnClose();
}

void NMainFestivalAnniversary19Dialog::EnterRoom(int roomId) {
    if (!ShownHome::IsRoomReady(roomId)) return NMainFestivalDetailDialog::EnterRoom(roomId);  // it tells so
    OnClose();
    // The wait is started on the UI manager and captures only the room id, so nothing in it refers
    // to this dialog, which has been told to close by then.
    BehaviourExt::Delay(*NUIManager::Instance(), 0.3f, [roomId] { ShownHome::GoToRoom(roomId); });
}

void HolidayPage::OnStart() {
    FestivalPage::OnStart();
    // Without an id from ShowAs the page shows the festival that runs now.
    Fill(_festivalId.empty() ? NFestivalHelper::CurrentRunningFestival() : _festivalId);
}

void NMainFestivalThanksgivingDialog::OnClickSalePackage() {
    Send(ShowFestivalIapPackage());
    OnClose();
}

void NMainFestivalValentine19Dialog::OnClickStartGame() {
    // std::exchange returns the old value: the first click passes, later ones on this page do
    // nothing.
    if (!std::exchange(_hasClickStartGame, true)) HolidayPage::OnClickStartGame();
}
