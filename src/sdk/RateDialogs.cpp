/*
 * Handles the answers to the questions about the game. Each answer is recorded at once, but its
 * follow-up waits in DisappearEvent. Yes to the first question passes the waiting callback on with
 * PopUpRateCDialog; the other answers send RateIt or DontRateIt and then call it.
 */
#include "sdk/RateDialogs.h"

#include "analytics/PlayerRecords.h"
#include "core/bus/NEventManager.h"
#include "engine/scene/Promise.h"
#include "sdk/SocialEvents.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/dialogs/NUIManager.h"

DESCRIBE(RateDialog) {}
DESCRIBE(NMainRateADialog) {
    HANDLER(OnLoveIt);
    HANDLER(OnNotReally);
}
DESCRIBE(NMainRateBDialog) {
    HANDLER(OnRate);
    HANDLER(OnNoThanks);
}

SAMPLE(Main_Rate_A_Dialog) { NUIManager::Instance()->PushDialog(name); }
SAMPLE(Main_Rate_B_Dialog) { NUIManager::Instance()->PushDialog(name); }
SAMPLE(Main_Rate_C_Dialog) { NUIManager::Instance()->PushDialog(name); }

template <class Event>
static void Tell(const Event& event) {
    NEventManager::Instance()->Send(event);
}

void RateDialog::Init(std::function<void()> onClose) { _onCloseCallback = Promise<>(std::move(onClose)); }

// The follow-up must be added before CloseDialog starts the closing. An answer given while the
// dialog is already closing adds no second one.
void RateDialog::Answer(const char* record, std::function<void()> then) {
    Send(NGB_SendSystemTapBi::Create(record));
    if (!isClosing()) DisappearEvent.Add(std::move(then));
    CloseDialog();
}

// Listeners get DontRateIt before the waiting code goes on; an empty callback is skipped.
static std::function<void()> Refuse(std::function<void()> onClose) {
    return [onClose = std::move(onClose)] {
        Tell(DontRateIt());
        if (onClose) onClose();
    };
}

void NMainRateADialog::OnLoveIt() {
    // The exchange empties the member, so a later answer can't hand on the same callback again.
    Answer("enjoy_yes", [onClose = std::exchange(_onCloseCallback, {})] { Tell(PopUpRateCDialog::Create(onClose)); });
}
void NMainRateADialog::OnClose() { Answer("enjoy_no", Refuse(std::exchange(_onCloseCallback, {}))); }

void NMainRateBDialog::OnRate() {
    Answer("rate_yes", [onClose = std::exchange(_onCloseCallback, {})] {
        Tell(RateIt());
        if (onClose) onClose();
    });
}
void NMainRateBDialog::OnClose() { Answer("rate_no", Refuse(std::exchange(_onCloseCallback, {}))); }
