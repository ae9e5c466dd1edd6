#pragma once

#include "analytics/NTrackingBiCache.h"
#include "analytics/NTrackingProvider.h"

// Our own service. Records wait on the device until it has them, and go there in small batches, one at a time.
class NTrackingProviderInHouse : public NTrackingProvider {
public:
    NTrackingProviderInHouse();
    void Init() override;
    std::string_view Name() const override { return "InHouse"; }
    void LogEvent(const std::string& name, const JsonNode& fields) override;

private:
    void FlushEvents();
    void OnSent(bool isOk, long long seqId, const std::string& message);

    NTrackingBiCache _cache;
    bool _sending = false;
};
