#pragma once

#include <string>
#include <string_view>

#include "engine/base/Json.h"
#include "engine/base/Object.h"

// Somebody who takes the records of analytics. A record is a name and fields.
class NTrackingProvider : public Object {
public:
    virtual void Init() {}
    virtual std::string_view Name() const = 0;
    virtual void LogEvent(const std::string& name, const JsonNode& fields) = 0;
    virtual void LogTutorialCompleted(bool success, const JsonNode& fields) { (void)success, (void)fields; }
    virtual void LogLevelCompleted(int level, bool success, const JsonNode& fields) {
        (void)level, (void)success, (void)fields;
    }
    void LogPurchase(float amount, const std::string& currency, JsonNode fields);

protected:
    // Texts that read like a number, a truth value or JSON become that.
    static JsonNode Parsed(const JsonNode& fields);
};
