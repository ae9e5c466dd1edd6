/*
 * Keeps the festival parts of the main screen and of a festival's page up to date. The counter
 * picks its icon from the room on show or the running festival, and shows a plus while the room's
 * festival still needs currency. It listens to login, festival, currency and house return events
 * and recomputes from user data each time, keeping only the last wish about the plus. The page
 * item decides once, at its start, between its normal and its multiple look.
 */
#include "events/festival/currency/NMainFestivalCurrencyUi.h"

#include "core/time/RoutineManager.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/festival/FestivalEvents.h"
#include "events/festival/NFestivalHelper.h"
#include "events/festival/currency/NFestivalCurrencyHelper.h"
#include "events/mini/housereturn/HouseReturnEvents.h"
#include "home/main/ShownHome.h"
#include "home/rooms/NRoomData.h"
#include "runtime/LoginEvents.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/ItemTables.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataProps.h"
#include "userdata/festival/NFestivalData.h"
#include "userdata/mini/NHouseReturnData.h"
#include "userdata/queries/Festivals.h"

DESCRIBE(NMainFestivalCurrencyUi) {
    FIELD(icon);
    // May be missing from a layout, which is why the refresh tests it before use.
    OPTIONAL_FIELD(plus);
}
DESCRIBE(NFestivalCurrencyTarget) {}
DESCRIBE(NFestivalCurrencyMultipleItem) {
    OPTIONAL_FIELD(title);
    OPTIONAL_FIELD(desc);
    OPTIONAL_FIELD(bgNormal);
    FIELD(bgMultiple);
    FIELD(button);
}

void NMainFestivalCurrencyUi::OnStart() {
    // These events say nothing about whether the plus is allowed, so they pass on the value last
    // given from outside. Passing true here would bring back a plus that the screen had switched
    // off.
    const auto refresh = [this](const auto&) { RefreshFestivalFestivalDataUi(mayShow); };
    Listen<LoginFinished>([this](const auto&) { RefreshFestivalCurrencyIcon(); });
    Listen<FestivalStateUpdated>([this](const auto&) { RefreshFestivalCurrencyIcon(); });
    // What he pays for is his in the same frame, and then he needs less.
    Listen<UserDataProps::FestivalCurrency>([this](const auto&) {
        RoutineExtensions::DoDelay(Bind(this, [this] { RefreshFestivalFestivalDataUi(mayShow); }), 0);
    });
    Listen<FestivalUpdateCurrencyEnoughData>(refresh);
    Listen<UpdateHouseReturnCurrencyEnoughData>(refresh);
}

void NMainFestivalCurrencyUi::RefreshFestivalCurrencyIcon() {
    const auto room = ShownHome::Room();
    auto currency = room ? NFestivalHelper::GetItemFestivalForRoomId(room->id()) : nullptr;
    // Reached without a room, and also in a room that has no festival currency of its own.
    if (!currency) currency = NFestivalCurrencyHelper::CurrencyOf(NFestivalHelper::CurrentRunningFestival());
    if (currency) icon->SetSprite(currency->Icon);
    // With no currency at all the icon is switched off, and the old sprite isn't left on show.
    icon->SetEnabled(static_cast<bool>(currency));
}

// A festival that has come back has a record of its own.
static bool IsEnough(NRoomData& room, const std::string& festival) {
    // Either record will do, but the second is only asked in a room that has come back. Elsewhere
    // it has no say.
    return NFestivalHelper::IsCurrencyEnough(festival) ||
           (room.IsRoomReturn() && NGameRuntime::UserData()->HouseReturnData().IsCurrencyEnough(festival));
}

void NMainFestivalCurrencyUi::RefreshFestivalFestivalDataUi(bool isShow) {
    // Stored before anything else, so the wish is kept even when no festival room is on show and
    // later events can apply it.
    mayShow = isShow;
    const auto room = ShownHome::Room();
    const std::string festival = room ? NGameTableTools::GetFestivalIdForRoomId(room->id()) : "";
    // A festival that isn't empty implies a room, as the line above gives an empty one without it;
    // that is why `room` can be dereferenced here. The plus needs both the wish and a lack of
    // currency.
    if (plus && !festival.empty()) plus->SetActive(isShow && !IsEnough(*room, festival));
}

void NFestivalCurrencyMultipleItem::OnStart() {
    const auto currency = NFestivalCurrencyHelper::CurrencyOf(NFestivalHelper::CurrentRunningFestival());
    // A multiple of 1 is the ordinary yield; 2, for example, switches to the other background.
    // Since `isMore` includes the currency, the code after the early return uses it without
    // another test.
    const bool isMore = currency && NGameRuntime::UserData()->festivalData().festivalCurrencyMultiple() > 1;
    if (bgNormal) bgNormal->SetActive(!isMore);
    bgMultiple->SetActive(isMore);
    // The button gets its handler further down, so in the ordinary case a tap opens nothing.
    if (!isMore) return;
    const std::string name = GameUtils::Localization(currency->Title);
    if (title) NLocalizeLabel::SetText(title, "TID_UI_MULTIPLE_FESTIVAL_CURRENCY_TITLE", name);
    if (desc) NLocalizeLabel::SetText(desc, "TID_UI_MULTIPLE_FESTIVAL_CURRENCY_CONTENT", name);
    button->onClick.Add([] { NUIManager::Instance()->PushDialogIfNotExist("Main_Festival_Currency_Dialog"); });
}
