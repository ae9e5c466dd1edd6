/*
 * Passes each record on to the registered providers, either to all or to those whose Name is in a
 * list. LogFreshEvent adds a lasting mark in Settings, which NFunnelLogic uses to tell a step
 * once.
 */
#include "analytics/NTrackingManager.h"

#include <algorithm>

#include "engine/device/Settings.h"

void NTrackingManager::RegisterProvider(std::unique_ptr<NTrackingProvider> provider) {
    // Init runs before the provider joins the list, so it is set up before its first record.
    provider->Init();
    providers.push_back(std::move(provider));
}

void NTrackingManager::LogEvent(const std::string& name, const JsonNode& fields) {
    for (const auto& provider : providers) provider->LogEvent(name, fields);
}

void NTrackingManager::LogEventToProviders(const std::string& name, const JsonNode& fields, Names names) {
    // A name that no provider has is passed over silently.
    for (const auto& provider : providers)
        if (std::ranges::find(names, provider->Name()) != names.end()) provider->LogEvent(name, fields);
}

bool NTrackingManager::LogFreshEvent(const std::string& name, const JsonNode& fields, Names names) {
    // The mark belongs to the event name alone: a second call with other providers is refused too.
    const std::string mark = "tracking.fresh." + name;
    if (Settings::GetInt(mark) == 1) return false;
    Settings::Set(mark, 1);
    LogEventToProviders(name, fields, names);
    return true;
}

void NTrackingManager::LogPurchase(float amount, const std::string& currency, const JsonNode& fields) {
    for (const auto& provider : providers) provider->LogPurchase(amount, currency, fields);
}

void NTrackingManager::LogTutorialCompleted(bool success, const JsonNode& fields) {
    for (const auto& provider : providers) provider->LogTutorialCompleted(success, fields);
}

void NTrackingManager::LogLevelCompleted(int level, bool success, const JsonNode& fields) {
    for (const auto& provider : providers) provider->LogLevelCompleted(level, success, fields);
}
