#pragma once

#include <initializer_list>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "analytics/NTrackingProvider.h"
#include "core/bus/Singleton.h"

// Hands the records of analytics to all who take them, in the order in which they came.
class NTrackingManager : public SingletonNew<NTrackingManager> {
public:
    using Names = std::initializer_list<std::string_view>;

    void RegisterProvider(std::unique_ptr<NTrackingProvider> provider);

    void LogEvent(const std::string& name, const JsonNode& fields);
    void LogEventToProviders(const std::string& name, const JsonNode& fields, Names providers);
    // Once in the life of an installation, whether or not somebody takes it. Answers whether this was the time.
    bool LogFreshEvent(const std::string& name, const JsonNode& fields, Names providers);
    void LogPurchase(float amount, const std::string& currency, const JsonNode& fields);
    void LogTutorialCompleted(bool success, const JsonNode& fields);
    void LogLevelCompleted(int level, bool success, const JsonNode& fields);

private:
    std::vector<std::unique_ptr<NTrackingProvider>> providers;
};
