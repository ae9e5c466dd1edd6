/*
 * Fills the dialog that announces the returning festival and the one that sells its currency. Init
 * writes what stays the same, then the state events switch the button and a one-second timer
 * renews the countdown. The state and the festival come from the shared user data and helper, so
 * the dialog itself stores neither.
 */
#include "events/mini/housereturn/HouseReturnDialogs.h"

#include "core/text/TimeTextUtils.h"
#include "core/time/NTimerManager.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/festival/NFestivalHelper.h"
#include "events/framework/NActivityHelper.h"
#include "events/mini/housereturn/HouseReturnEvents.h"
#include "events/mini/housereturn/NHouseReturnHelper.h"
#include "events/mini/housereturn/NHouseReturnLogic.h"
#include "resources/NResourceManagerEx.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/EventTables.h"
#include "tables/ShopTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"

DESCRIBE(NMainReturnHouseDialog) {
    FIELD(roomNameText);
    FIELD(festivalStartTimeText);
    FIELD(countDownText);
    FIELD(startObj);
    FIELD(greyObj);
    FIELD(barnOpen);
    FIELD(festivalImg);
    HANDLER(OnClickReturn);
}
DESCRIBE(NHouseReturnCurrencyPackDialog) {}

using Helper = NHouseReturnHelper;
using State = NHouseReturnData::EventState;

static NHouseReturnData& Data() { return NGameRuntime::UserData()->HouseReturnData(); }
static NHouseReturnLogic& Logic() { return *NGameRuntime::GetLogic<NHouseReturnLogic>(); }

// Prepares the data that both samples read; it has to run before a dialog's Init, which asks the
// helper for the current festival. It changes the level in the user data.
static void BeginSample() {
    constexpr int level = 60;  // it is open then
    NGameRuntime::UserData()->SetLevel(level);
    Logic().BeginSample();
}
SAMPLE(Main_Return_House_Dialog) {
    BeginSample();
    NUIManager::Instance()->PushDialog<NMainReturnHouseDialog>(name, {}, false, Helper::GetEventBundleName())->Init();
}
SAMPLE(Main_Festival_Cur_Pck_Return_Dailog) {
    BeginSample();
    NUIManager::Instance()->PushDialog<NHouseReturnCurrencyPackDialog>(name)->Init();
}

// The way there ------------------------------------------------------------------------------------------------------

void NMainReturnHouseDialog::OnStart() {
    Listen<HouseReturnEvents::UpdateState>([this](const auto&) { UpdateButtonUi(); });
    NTimerManager::Repeat(*this, 1, [this] { UpdateCountdown(); });
}

void NMainReturnHouseDialog::Init() {
    const std::string id = Helper::GetCurFestivalId();
    const auto festival = NTableManager::GetFestivalByID(id);
    // An unknown festival leaves all texts and pictures as the template has them.
    if (!festival) return;
    festivalStartTimeText->SetText(NFestivalHelper::GetFestivalStartTime("TID_CODE_RETURN_ROOM_TIME", id));
    NLocalizeLabel::SetText(roomNameText, "TID_CODE_RETURN_ROOM_NAME", GameUtils::Localization(festival->Title));
    // A scene is looked up beside the picture by the festival's id as its name. If there is one it
    // is switched on and no image is loaded; otherwise the picture gets the festival's return
    // icon.
    if (const auto scene = festivalImg->sceneObject().Parent()->Find(id))
        scene->SetActive(true);
    else
        festivalImg->SetSprite(NResourceManagerEx::LoadImageOrRaw(festival->FestivalReturnIcon));
    UpdateButtonUi();
    UpdateCountdown();
}

void NMainReturnHouseDialog::UpdateButtonUi() {
    const bool isAhead = Data().State() == State::NOTICE;
    // In PLAY and CLOSE the last look stays, so the button doesn't flip while the dialog is on its
    // way out.
    if (!isAhead && Data().State() != State::OPEN) return;
    greyObj->SetActive(isAhead);
    startObj->SetActive(!isAhead);
    barnOpen->SetActive(!isAhead);
}

void NMainReturnHouseDialog::UpdateCountdown() {
    const bool isAhead = Data().State() == State::NOTICE;
    const int seconds = isAhead ? Helper::GetPreNoticeCountDown() : Helper::GetEndCountdown();
    // The value for no date is caught before it could be written out as a duration. As with the
    // button, states other than NOTICE and OPEN leave the old text in place.
    if (seconds == NActivityHelper::never || (!isAhead && Data().State() != State::OPEN)) return;
    // NOTICE counts down to the beginning and OPEN to the end. A negative rest is shown as 0.
    NLocalizeLabel::SetText(countDownText,
                            isAhead ? "TID_CODE_RETURN_HOUSE_BEGIN_TIME" : "TID_CODE_RETURN_HOUSE_END_TIME",
                            GameUtils::DurationToHMSOrDayUnified(std::max(seconds, 0)));
}

void NMainReturnHouseDialog::OnClickReturn() { Logic().Return(*this); }

// Currency -----------------------------------------------------------------------------------------------------------

void NHouseReturnCurrencyPackDialog::Init() {
    std::vector<Pack> packs;
    // The helper has already dropped ids of 0, so an unused column doesn't lead to a lookup; the
    // packs keep the order of the table's columns.
    for (const int id : Helper::GetCurCoinPackageIapEntry()) packs.push_back(NTableManager::GetIapStoreByID(id));
    Offer(packs, "iap", Helper::GetCurFestivalEntry());
}
