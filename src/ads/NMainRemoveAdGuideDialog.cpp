/*
 * Plays a short film, holds the music while it runs and leads to the packs. Init starts it,
 * OnUpdate waits for its end, and a tap pauses it and shows the packs early. IsPlayEnd is set by
 * the end or by a purchase, and from then on the film neither ends again nor goes on.
 */
#include "ads/NMainRemoveAdGuideDialog.h"

#include "ads/NAdLogic.h"
#include "analytics/EconomyRecords.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/FilmPlayer.h"
#include "engine/ui/Image.h"
#include "events/shop/ShopEvents.h"
#include "runtime/NGameRuntime.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/ads/NAdData.h"

DESCRIBE(NMainRemoveAdGuideDialog) {
    FIELD(adVideoPlayer);
    FIELD(videoImg);
    HANDLER(OnClickVideo);
}

SAMPLE(Main_Remove_Ad_Guide_Dialog) { NUIManager::Instance()->PushDialog<NMainRemoveAdGuideDialog>(name)->Init(); }

void NMainRemoveAdGuideDialog::Init() {
    adVideoPlayer->Prepare(*videoImg);
    Play();
    NGameRuntime::UserData()->AdData().OnShowRemoveAdGuide();
    Send(NGB_InterGuide::Create("begin", ""));
}

void NMainRemoveAdGuideDialog::OnStart() {
    // A purchase can come while the packs lie over the film. IsPlayEnd is set before closing, so
    // OnUpdate sends no "end" and offers no packs to someone who has just bought.
    Listen<IAP_PurchaseSuccessFinal>([this](const auto& event) {
        Send(NGB_InterGuide::Create("buy", NumberText(event.id)));
        IsPlayEnd = true;
        Pause();
        CloseDialog();
    });
}

void NMainRemoveAdGuideDialog::Play() {
    adVideoPlayer->Play();
    Send(PauseMusic::Create(true, WhereSwitchMusic::ad));
}

void NMainRemoveAdGuideDialog::Pause() {
    adVideoPlayer->Pause();
    Send(PauseMusic::Create(false, WhereSwitchMusic::ad));
}

void NMainRemoveAdGuideDialog::OnUpdate() {
    if (IsPlayEnd || isClosing() || adVideoPlayer->Left() > 0) return;
    IsPlayEnd = true;
    Pause();
    Send(NGB_InterGuide::Create("end", ""));
    NAdLogic::ShowRemoveAdPackageDialog(true);
    CloseDialog();
}

// The film waits until he has looked at the packs.
void NMainRemoveAdGuideDialog::OnClickVideo() {
    // While the film is paused for the packs, another tap must not open them again.
    if (!adVideoPlayer->IsPlaying()) return;
    Pause();
    Send(NGB_InterGuide::Create("pop", ""));
    auto goOn = Bind(this, [this] {
        if (!IsPlayEnd && !isClosing()) Play();
    });
    // Without a dialog there is no closing to wait for, so the film goes on at once.
    if (const auto packs = NAdLogic::ShowRemoveAdPackageDialog(true))
        packs->ClosedEvent.Add(goOn);
    else
        goOn();
}

// However it ends, the music comes back.
void NMainRemoveAdGuideDialog::OnDestroyed() {
    // The bus may be gone by now, hence the check.
    if (const auto bus = NEventManager::Instance()) bus->Send(PauseMusic::Create(false, WhereSwitchMusic::ad));
}
