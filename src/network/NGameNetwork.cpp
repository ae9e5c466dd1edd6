#include "network/NGameNetwork.h"

#include <google/protobuf/descriptor.h>
#include <google/protobuf/message.h>

#include "protocol/ProtoDic.h"

DESCRIBE(NGameNetwork) {}

void NGameNetwork::Save(const JsonNode&, const JsonNode&, Callback callback) { callback(false, "bad login state"); }

void NGameNetwork::BackupUserData(const std::string&, const JsonNode&, const JsonNode&) {
    LogInfo("no back-up: not connected");
}

// No socket carries the frame.
void NGameNetwork::SendMessage(const google::protobuf::Message& message) {
    if (ProtoDic::ContainProtoType(message.GetDescriptor()))
        ProtoDic::Frame(message);
    else
        LogError("Wrong proto type! Msg.{0}", message.GetDescriptor()->name());
}
