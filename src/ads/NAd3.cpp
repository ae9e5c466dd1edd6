/*
 * Passes requests for ads to MivoAdWrapper and turns its reports into events on the bus. Init
 * hands over Tell, which translates each report; Show calls Tell itself when the SDK throws, so
 * that whoever waits for an end hears of this failure like of others. No state of a running ad is
 * kept here: the slot in the event says which one it was.
 */
#include "ads/NAd3.h"

#include "ads/AdEvents.h"
#include "analytics/NTrackingArgs.h"
#include "core/bus/NEventManager.h"
#include "engine/assets/Files.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "sdk/MivoAdWrapper.h"

static void Tell(const MivoAdWrapper::Report& ad) {
    using Report = MivoAdWrapper::Report;
    const auto bus = NEventManager::Instance();
    LogInfo("{0} at {1}: {2}", ad.isVideo ? "video" : "interstitial", ad.slot,
            ad.what == Report::Opened   ? "opened"
            : ad.what == Report::Closed ? "closed"
                                        : "could not open");
    // Videos and interstitials share this event for opening and for failing, so a listener has to
    // tell them apart by the slot. Only their closing has an event for each.
    if (ad.what != Report::Closed)
        bus->Send(NAdInterShowEvent::Create(ad.what == Report::Opened, ad.slot, ad.customParams));
    else if (ad.isVideo)
        bus->Send(NRewardAdClosed::Create(ad.isRewarded, ad.slot, ad.customParams));
    else
        bus->Send(NAdInterClosedEvent::Create(ad.slot, ad.customParams));
}

void NAd3::Init() { MivoAdWrapper::Init(Tell); }

static void SwitchOn(const char* type) {
    if (!MivoAdWrapper::IsAdTypeEnabled(type)) MivoAdWrapper::SetAdTypeEnabled(type, true);
}

void NAd3::SetInterPlacementEnabled(const std::string& slot) {
    // A slot that is on already is left alone; otherwise its type of ad is switched on before the
    // slot itself.
    if (MivoAdWrapper::IsInterstitialEnabled(slot)) return;
    SwitchOn(MivoAdWrapper::ADTYPE_INTER);
    MivoAdWrapper::SetInterstitialEnabled(slot, true);
}

void NAd3::SetRvPlacementEnabled(const std::string& slot) {
    if (MivoAdWrapper::IsRewardedVideoEnabled(slot)) return;
    SwitchOn(MivoAdWrapper::ADTYPE_RV);
    MivoAdWrapper::SetRewardedVideoEnabled(slot, true);
}

bool NAd3::IsRvReady(const std::string& slot) {
    return MivoAdWrapper::IsRewardedVideoEnabled(slot) && MivoAdWrapper::HasRewardedVideo(slot);
}

// One that the SDK refuses has not opened either.
static void Show(bool isVideo, const std::string& slot, const JsonNode& info) {
    try {
        isVideo ? MivoAdWrapper::ShowRewardedVideo(slot, info.Print())
                : MivoAdWrapper::ShowInterstitial(slot, info.Print());
    } catch (const std::exception& error) {
        Log::Exception(error, "an ad");
        // customParams stay empty, since there is no report from the SDK to take them from.
        Tell({.what = MivoAdWrapper::Report::OpenFailed, .isVideo = isVideo, .slot = slot});
    }
}

void NAd3::ShowInterAd(const std::string& slot) { Show(false, slot, NTrackingArgs::GetBasicAdBiInfo()); }
void NAd3::ShowRVAd(const std::string& slot, const JsonNode& info) { Show(true, slot, info); }

std::string NAd3::DumpDebugAdInfo() { return MivoAdWrapper::GetAdInfo(); }

void NAd3::ClearCache() {
    for (const char* network : {"supersonicads", "video-cache"}) {
        const std::string folder = files::PersistentFolder() + "/Cache/" + network;
        // A missing folder is passed over, and only a removal that succeeded is logged.
        if (files::Exists(folder) && files::Remove(folder)) LogInfo("cleared {0}", folder);
    }
}
