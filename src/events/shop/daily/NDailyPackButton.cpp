/*
 * Turns the state number of the daily pack data into the button's text and its urgent look, and
 * opens the pack's dialog on a click.
 */
#include "events/shop/daily/NDailyPackButton.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/shop/daily/NDailyPackLogic.h"
#include "runtime/NGameRuntime.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"

DESCRIBE(NDailyPackButton) { HANDLER(OnClick); }

void NDailyPackButton::Refresh() {
    // Indexed by the state, which must therefore stay within 0 to 3. States 1 and 3 share a text,
    // and only 2 is urgent.
    constexpr const char* texts[] = {"TID_CODE_DAILY_PACK_ICON_1", "TID_CODE_DAILY_PACK_ICON_2",
                                     "TID_CODE_DAILY_PACK_ICON_3", "TID_CODE_DAILY_PACK_ICON_2"};
    const int state = NGameRuntime::UserData()->dailyPackData().GetShowButtonState();
    NLocalizeLabel::SetText(label, texts[state]);
    SetUrgent(state == 2);
}

void NDailyPackButton::OnClick() {
    NUIManager::Instance()->PushDialogIfNotExist("Main_Daily_Pack_Dialog");
    NGameRuntime::GetLogic<NDailyPackLogic>()->Report("open", "");
}
