#pragma once

#include "analytics/NTrackingProvider.h"

// The phone maker's SDK. It knows the device and the player itself.
class NTrackingProviderMivoSdk : public NTrackingProvider {
public:
    std::string_view Name() const override { return "MivoSdk Tracking"; }
    void LogEvent(const std::string& name, const JsonNode& fields) override;
    void LogTutorialCompleted(bool success, const JsonNode& fields) override;

private:
    static JsonNode MakeParams(const JsonNode& fields);
};
