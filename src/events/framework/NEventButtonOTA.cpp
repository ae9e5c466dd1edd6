#include "events/framework/NEventButtonOTA.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "events/framework/ActivityEvents.h"
#include "events/framework/NEventHelper.h"
#include "resources/NResourceManagerEx.h"
#include "resources/downloads/NResourceUpdater.h"

DESCRIBE(NEventButtonOTA) {
    FIELD(DownloadNode);
    FIELD(TimeNode);
    FIELD(DownloadBar);
}

std::string NEventButtonOTA::BundleName() const {
    const auto event = NEventHelper::Instance().Find(ActivityTag());
    const auto row = event ? event->EventRow() : nullptr;
    return row ? row->ResName : "";
}
bool NEventButtonOTA::IsBundleReady() const { return NEventHelper::IsOtaDownloadedOrReady(BundleName(), true); }

void NEventButtonOTA::OnStart() {
    DownloadBar->fillAmount = 0;
    NResourceManagerEx::Instance().ResourceUpdateChange.Add(
        Bind(this, [this](const NUpdateInfo& info, const std::string&) { UpdateDownloadProgress(info); }));
    Listen<ActivityBundleLoaded>([this](const auto& event) {
        if (event.activityTag == ActivityTag() && event.bundleName == BundleName()) UpdateUI();
    });
    NEventButton::OnStart();
}

void NEventButtonOTA::UpdateUI() {
    const bool isReady = arrived == BundleName() || IsBundleReady();
    TimeNode->SetActive(isReady);
    DownloadNode->SetActive(!isReady);
    NEventButton::UpdateUI();
}

void NEventButtonOTA::UpdateDownloadProgress(const NUpdateInfo& info) {
    if (info.name.FullName() != BundleName()) return;
    DownloadBar->fillAmount = info.Arrived();
    if (info.Status != NTaskStatus::Done || arrived == BundleName()) return;
    arrived = BundleName();
    UpdateUI();
}
