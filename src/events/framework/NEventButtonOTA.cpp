/*
 * Shows a download bar instead of the time until the event's files are here. Reports of the
 * resource updater are kept by bundle name and averaged into the bar. UpdateUI swaps the two nodes
 * once the reports add up to 1 or IsBundleReady agrees, and leaves the rest to NEventButton.
 */
#include "events/framework/NEventButtonOTA.h"

#include <algorithm>

#include "engine/base/Contains.h"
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
    // Also empty without a module or a row, which IsBundleReady then takes as nothing to wait for.
    return row ? row->ResName : "";
}
bool NEventButtonOTA::IsBundleReady() const {
    const std::string bundle = BundleName();
    return bundle.empty() || NEventHelper::IsOtaDownloadedOrReady(bundle, true);  // many need no files of their own
}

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
    // Bundles without a report count as 0 here, so this half speaks just for downloads that the
    // button has followed. Files that were here before are left to IsBundleReady.
    const bool isReady = Progress([](const auto&) { return false; }) >= 1 || IsBundleReady();
    TimeNode->SetActive(isReady);
    DownloadNode->SetActive(!isReady);
    NEventButton::UpdateUI();
}

// Each part weighs the same, however many bundles it has. With parts {A, B} and {C}, A at 1, B at
// 0.5 and no report of C, the result is (0.5 + 0.25 + 0) / 2 = 0.375. Downloads must return at
// least one part, since their number is the divisor.
float NEventButtonOTA::Progress(bool (*wasHereBefore)(const std::string& bundle)) const {
    float sum = 0;
    const auto parts = Downloads();
    for (const auto& bundles : parts)
        for (const auto& bundle : bundles) {
            const auto known = progress.find(bundle);
            const float come = known != progress.end() ? known->second : wasHereBefore(bundle) ? 1.0f : 0;
            sum += come / static_cast<float>(bundles.size());
        }
    return sum / static_cast<float>(parts.size());
}

void NEventButtonOTA::UpdateDownloadProgress(const NUpdateInfo& info) {
    const std::string name = info.name.FullName();
    const auto parts = Downloads();
    if (std::ranges::none_of(parts, [&](const auto& bundles) { return Contains(bundles, name); })) return;
    progress[name] = info.Arrived();
    // Unlike in UpdateUI, bundles that were downloaded without a report count as full, so the bar
    // doesn't start too low.
    DownloadBar->fillAmount =
        Progress([](const auto& bundle) { return NEventHelper::IsOtaDownloadedOrReady(bundle, false); });
    if (info.Status == NTaskStatus::Done) UpdateUI();
}
