// What a festival tells the player when he comes home.
#include "core/time/NTimeUtils.h"
#include "engine/device/Settings.h"
#include "events/festival/NFestivalHelper.h"
#include "events/festival/NFestivalLogic.h"
#include "events/festival/currency/NFestivalCurrencyHelper.h"
#include "events/festival/pages/FestivalNews.h"
#include "events/festival/pages/FestivalPage.h"
#include "events/shop/ShopEvents.h"
#include "home/main/PopEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/EventTables.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/festival/NFestivalData.h"

using Dialog = Ref<NGameDialogBase>;
using Helper = NFestivalHelper;

static NUserData& User() { return *NGameRuntime::UserData(); }

// The end and the overtime offer answer the queue at once, with a dialog or with none. The detail
// and the currency may need files first, so they go through PopUpWhenLoaded, or return without an
// answer when they have nothing to tell.
void NFestivalLogic::ListenForPopUps() {
    Listen<TryPopDialog>([this](const auto& event) {
        switch (event.eventType) {
            case PopEvent::festival_detail:
                return TriggerFestivalDetail(event);
            case PopEvent::festival_end:
                return event.trigger(TriggerFestivalEnd());
            case PopEvent::festival_currency_complete:
                return TriggerFestivalCurrency(event);
            case PopEvent::festival_overtime:
                return event.trigger(TriggerFestivalOvertime());
            default:
                return;
        }
    });
    Listen<OnPurchaseSuccessDialogClose>([this](const auto& event) {
        const auto festival = NTableManager::GetFestivalByID(Helper::CurrentRunningFestival());
        // Only the two currency packs of the running festival matter here. The dialog opens
        // outside the queue, and its own checks decide whether there is anything to show.
        if (festival && (event.IapId == festival->GetCurrencyPckIapByIndex(0) ||
                         event.IapId == festival->GetCurrencyPckIapByIndex(1)))
            Load(
                [](bool isLoaded) {
                    if (isLoaded) ShowFestivalCurrencyCompleteDialog();
                },
                true);
    });
}

// The queue waits meanwhile: nothing else opens that this would cover.
void NFestivalLogic::PopUpWhenLoaded(const TryPopDialog& event, std::function<Dialog()> open) {
    // The hold must come before Load, which may answer before it returns. The trigger is copied
    // because the event is only a reference, and it gets an empty dialog if the files aren't
    // there, so that the queue is answered in either case.
    event.holdQuene();
    Load([answer = event.trigger, open = std::move(open)](bool isLoaded) { answer(isLoaded ? open() : Dialog()); },
         true);
}

// Once a day, until he has been told.
void NFestivalLogic::TriggerFestivalDetail(const TryPopDialog& event) {
    // The stored number is only read here. If it equals today's day of the year, such as 10 on 10
    // January, nothing is shown and the queue isn't held.
    const int today = NTimeUtils::GetNormalRefreshTime().DayOfYear();
    if (!Helper::FestivalActive() ||
        Settings::GetInt(Helper::GetStoryTriggerKey(Helper::CurrentRunningFestival())) == today)
        return;
    PopUpWhenLoaded(event, FestivalPage::ShowCurrent);
}

// --- The end --------------------------------------------------------------------------------------------------------

static Dialog ShowOver(const std::string& festivalId, std::string_view title) {
    const auto dialog = NUIManager::Instance()->PushDialog<NMainFestivalOverDialog>("Main_Festival_Over_Dialog");
    if (dialog) dialog->Init(festivalId, title);
    return dialog;
}

// Who has collected something is told what became of it; who has bought more days, when these are over, too.
Dialog NFestivalLogic::TriggerFestivalEnd() {
    if (!NGameRuntime::Instance()->HasLoggedIn()) return {};
    NFestivalData& data = User().festivalData();
    const std::string last = User().lastFestivalID();
    // An empty id means that the festival's own end is settled, so only the end of bought days is
    // left to tell. ExpireOvertime is called before the dialog is pushed, whether that opens or
    // not.
    if (last.empty()) {
        if (data.OvertimePackExpireTime() < 1 || Helper::IsDuringFestivalOvertime()) return {};
        data.ExpireOvertime();
        return ShowOver(Helper::LatestFestival(), "TID_UI_FESTIVAL_OVER_1");
    }
    const auto festival = NTableManager::GetFestivalByID(last);
    // FestivalOverDialog is a switch and a limit in one: below 1 the end isn't told at all,
    // otherwise it is the number of days in which it may be. With 7, a since.Days() of 7 still
    // passes and 8 doesn't. A festival that hasn't ended gives a negative span and is left alone.
    if (!festival || festival->FestivalOverDialog < 1 || User().festivalCurrencyGotThisTime() < 1) return {};
    const TimeSpan since = NTimeUtils::GetNormalRefreshTime() - Helper::GetFestivalEndTime(last);
    if (since < TimeSpan() || since.Days() > festival->FestivalOverDialog) return {};
    // The id is cleared even if bought days are running and no dialog opens. A later call then
    // takes the branch for an empty id and tells the player when those days are over.
    User().SetLastFestivalID("");
    return Helper::IsDuringFestivalOvertime() ? Dialog() : ShowOver(last, "TID_UI_FESTIVAL_OVER");
}

// Who has furnished is offered more days, once a day.
Dialog NFestivalLogic::TriggerFestivalOvertime() {
    static constexpr const char* lastDay = "ot_pop_time";
    const int today = NTimeUtils::TimeToDateInt(NTimeUtils::GetLocalNow());
    if (Settings::GetInt(lastDay) == today || !Helper::HasFestivalRoomEntered(Helper::LatestFestival()) ||
        !Helper::ShouldDisplayOvertimeSalePack(true))
        return {};
    const auto dialog = Helper::ShowFestivalOvertimePack(false);
    // The day is noted only if the dialog has opened, so a failed attempt doesn't use up today's
    // offer.
    if (dialog) Settings::Set(lastDay, today);
    return dialog;
}

// --- Enough currency ------------------------------------------------------------------------------------------------

static bool HasJustEnough() {
    return Helper::FestivalActive() && Helper::CheckCurrencyEnough(Helper::CurrentRunningFestival());
}

void NFestivalLogic::TriggerFestivalCurrency(const TryPopDialog& event) {
    // The test spares the queue a hold and a load for nothing. The dialog's method tests again,
    // because the festival may end or currency be spent while the files load.
    if (HasJustEnough()) PopUpWhenLoaded(event, ShowFestivalCurrencyCompleteDialog);
}

// He is told once that levels have no more for him.
Dialog NFestivalLogic::ShowFestivalCurrencyCompleteDialog() {
    if (!HasJustEnough()) return {};
    const std::string festival = Helper::CurrentRunningFestival(), isTold = "festival_currency_complete_" + festival;
    Dialog dialog;
    // The mark is kept for each festival, as in "festival_currency_complete_winter". A player who
    // has decorated all the rooms gets no dialog and no mark.
    if (Settings::GetInt(isTold) == 0 && !Helper::IsFestivalAllRoomsDecorated(festival))
        dialog = NFestivalCurrencyHelper::ShowComplete(festival);
    if (dialog) Settings::Set(isTold, 1);
    // This and the event below follow whenever there is enough currency, also when the dialog was
    // shown before or didn't open.
    User().festivalData().RecordCurrencyEnoughId(festival);
    NEventManager::Instance()->Send<FestivalUpdateCurrencyEnoughData>();
    return dialog;
}
