/*
 * Holds the main screen under a dialog while an object flies to its target. Init starts the
 * flight, whose end sends CloseDialogEmpty; the dialog listens for that event, whoever sends it,
 * and closes shortly after. Waking turns the protection of the main screen on and destruction
 * turns it off, so the two messages must stay a pair.
 */
#include "ui/common/NCommonEmptyDialog.h"

#include "core/bus/NEventManager.h"
#include "core/time/RoutineManager.h"
#include "engine/base/Log.h"
#include "engine/template/TemplateType.h"
#include "home/main/MainEvents.h"
#include "resources/NResourceManager.h"
#include "ui/ResourceEvents.h"
#include "ui/dialogs/DialogEvents.h"
#include "ui/dialogs/DialogSample.h"

DESCRIBE(NCommonEmptyDialog) {}

SAMPLE(Common_Empty_Dialog) {
    const auto dialog = NUIManager::Instance()->PushDialog<NCommonEmptyDialog>(name);
    dialog->Init("Dialogs/chests/chest_gift", dialog->dialogManager()->ContentLayer(), {300, 200, 0}, {});
}

// Not in OnStart: what it was opened for may be over before that.
void NCommonEmptyDialog::OnWake() {
    // The contents of the event are ignored, so each open dialog of this class closes on it.
    Listen<CloseDialogEmpty>([this](const auto&) { OnCloseEmpty(); });
    Send(NGH_ProtectMainDialogFromInterrupting::Create(true));
}

// However it ends.
void NCommonEmptyDialog::OnDestroyed() {
    // The bus can be gone by the time the dialog is destroyed, hence the test.
    if (const auto bus = NEventManager::Instance()) bus->Send(NGH_ProtectMainDialogFromInterrupting::Create(false));
}

// Also while something covers it, or it would lie there for good.
void NCommonEmptyDialog::OnCloseEmpty() {
    // The exchange returns the old flag: the first event gets false and starts the delay, a second
    // one gets true and does nothing, so OnClose is scheduled once.
    if (!std::exchange(_closeEvtProcessed, true)) RoutineExtensions::DoDelay(Bind(this, [this] { OnClose(); }), 0.2f);
}

void NCommonEmptyDialog::Init(const std::string& path, Ref<SceneObject> target, const Vector3& start,
                              std::function<void()> callback) {
    const auto flying = NResourceManager::CreateSync<SceneObject>(path);
    if (flying) {
        flying->SetParent(&sceneObject(), false);
        flying->SetActive(true);
    }
    // The closure keeps the callback but no pointer to the dialog; it reports the end through the
    // bus instead.
    Send(FlyEffectAnim{.flyObj = flying,
                       .fromPos = start,
                       .target = target,
                       .onFinish =
                           [callback = std::move(callback)] {
                               // The callback comes before the event, so its work is done before
                               // closing begins.
                               if (callback) Guarded("the end of a flight", callback);
                               NEventManager::Instance()->Send<CloseDialogEmpty>();
                           },
                       .TENSION = 0.2f});
}
