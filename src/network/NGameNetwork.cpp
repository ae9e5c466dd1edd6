#include "network/NGameNetwork.h"

DESCRIBE(NGameNetwork) {}

void NGameNetwork::Save(const JsonNode&, const JsonNode&, Callback callback) { callback(false, "bad login state"); }

void NGameNetwork::BackupUserData(const std::string&, const JsonNode&, const JsonNode&) {
    LogInfo("no back-up: not connected");
}
