/*
 * Shows two dialogs about a festival's currency. The first is given a festival's id, tells the
 * player that there is enough of its currency, and on a tap sends the game to that festival's
 * first room. The second takes the festival that is running now, names its currency, counts down
 * the time left and leads into the next level. Both find the currency through
 * NFestivalCurrencyHelper and leave their icon and texts untouched when there is none.
 */
#include "events/festival/currency/NMainFestivalCurrencyCompleteDialog.h"

#include <algorithm>

#include "core/text/TimeTextUtils.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/festival/NFestivalHelper.h"
#include "events/festival/currency/NFestivalCurrencyHelper.h"
#include "home/main/HomeEvents.h"
#include "home/main/ShownHome.h"
#include "home/rooms/NRoomData.h"
#include "match3/levels/LevelEvents.h"
#include "runtime/CheckUtils.h"
#include "runtime/TextUtils.h"
#include "tables/EventTables.h"
#include "tables/ItemTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Festivals.h"

DESCRIBE(NMainFestivalCurrencyCompleteDialog) {
    FIELD(descText);
    FIELD(icon);
    HANDLER(OnClickGo);
}
DESCRIBE(NMainFestivalCurrency) {
    FIELD(title);
    FIELD(desc);
    FIELD(leftTimeDesc);
    FIELD(icon);
    HANDLER(OnPlay);
}

SAMPLE(Main_Festival_Currency_Complete_Dialog) { NFestivalCurrencyHelper::ShowComplete("winter"); }
SAMPLE(Main_Festival_Currency_Dialog) { NUIManager::Instance()->PushDialog(name); }

void NMainFestivalCurrencyCompleteDialog::Init(const std::string& festivalId) {
    // Kept before the currency is looked up, because OnClickGo needs the id even if the texts were
    // never filled.
    _festivalId = festivalId;
    const auto currency = NFestivalCurrencyHelper::CurrencyOf(festivalId);
    if (!currency) return;
    icon->SetSprite(currency->Icon);
    NLocalizeLabel::SetText(descText, "TID_UI_FESTIVAL_CURRENCY_COMPLETE_DESC",
                            GameUtils::Localization(currency->Title));
}

void NMainFestivalCurrencyCompleteDialog::OnClickGo() {
    const auto room = ShownHome::Room();
    const int first = NFestivalHelper::GetFestivalFirstRoomId(_festivalId);
    // With no room on show the player counts as elsewhere, so the jump is still offered.
    const bool isElsewhere = !room || NGameTableTools::GetFestivalIdForRoomId(room->id()) != _festivalId;
    // The jump needs a first room (-1 means none), a player outside this festival's rooms, and a
    // room that is ready. Otherwise the button merely closes the dialog.
    if (first != -1 && isElsewhere && ShownHome::IsRoomReady(first))
        Send(GoToRoomForId{.roomId = first, .showFade = true});
    CloseDialog();
}

void NMainFestivalCurrency::OnStart() {
    const auto currency = NFestivalCurrencyHelper::CurrencyOf(NFestivalHelper::CurrentRunningFestival());
    if (!currency) return;
    const std::string name = GameUtils::Localization(currency->Title);
    icon->SetSprite(currency->Icon);
    NLocalizeLabel::SetText(title, "TID_UI_MULTIPLE_FESTIVAL_CURRENCY_TITLE", name);
    NLocalizeLabel::SetText(desc, "TID_UI_MULTIPLE_FESTIVAL_CURRENCY_CONTENT", name);
    // Fills the label right away, so that it isn't blank until the timer first fires.
    CountDown();
    GameUtils::ScheduleTimedCallback(sceneObject(), 1, [this] { return CountDown(); });
}

bool NMainFestivalCurrency::CountDown() {
    // Clamped, so a dialog left open past the end of the festival shows zero and no negative time.
    const int seconds = std::max(0, static_cast<int>(NFestivalHelper::CurrentRunningFestivalLeftSecs()));
    NLocalizeLabel::SetText(leftTimeDesc, "TID_UI_MULTIPLE_FESTIVAL_CURRENCY_END",
                            GameUtils::DurationToHMSOrDayHourIfDayLessThan(seconds, 2, "TID_CODE_WEEKLY_CH_TIME_SHOW",
                                                                           "TID_CODE_TIME_MORE_THAN_ONE_DAY"));
    return false;
}

void NMainFestivalCurrency::OnPlay() { NUIManager::Instance()->PopDialog(this, PlayNextLevel); }
