/*
 * Shows one won cake. NBakeCakeHelper::ShowBakeCakeReward pushes the dialog and calls Init, which
 * sets the picture, ties the caller's callback to the closing and plays a sound half a second
 * later.
 */
#include "events/mini/bakecake/NMainBakeCakeGetDialog.h"

#include "core/time/BehaviourExt.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "events/mini/bakecake/NBakeCakeHelper.h"
#include "events/mini/bakecake/NBakeCakeLogic.h"
#include "runtime/NGameRuntime.h"
#include "ui/dialogs/DialogSample.h"

DESCRIBE(NMainBakeCakeGetDialog) { FIELD(CakeImg); }

SAMPLE(Main_Bake_Cake_Get_Dialog) {
    NGameRuntime::GetLogic<NBakeCakeLogic>()->BeginSample();
    constexpr int birthdayCake = 5;
    NBakeCakeHelper::ShowBakeCakeReward(birthdayCake, {});
}

void NMainBakeCakeGetDialog::Init(int cakeId, std::function<void()> callBack) {
    CakeImg->SetSprite(NBakeCakeHelper::CakePicture(cakeId));
    // An empty function is not added, because calling one throws. The sample passes such a
    // callback.
    if (callBack) ClosedEvent.Add(std::move(callBack));
    BehaviourExt::Delay(*this, 0.5f, [this] { PlaySound("ui_get_bake_cake"); });
}
