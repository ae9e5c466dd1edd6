#pragma once

#include <functional>
#include <memory>
#include <string>

namespace google::protobuf {
class Descriptor;
class Message;
}  // namespace google::protobuf

// Which id stands for which type of message in a socket frame. The game never fills this table: no transport is
// attached, and so every send ends as a wrong type.
class ProtoDic {
public:
    using Message = google::protobuf::Message;
    using ProtoType = const google::protobuf::Descriptor*;  // message.GetDescriptor()

    // Null for malformed input.
    using Parser = std::function<std::unique_ptr<Message>(const std::string& bytes)>;

    static void Setup();  // fills the table, once

    static bool ContainProtoId(int protoId);
    static bool ContainProtoType(ProtoType type);

    // These throw std::out_of_range for what the table lacks.
    static ProtoType GetProtoTypeByProtoId(int protoId);
    static int GetProtoIdByProtoType(ProtoType type);

    static Parser GetMessageParser(ProtoType type);  // empty when the table lacks the type

    // The id in two bytes, the low one first, then the message. The length is up to the transport.
    static std::string Frame(const Message& message);
};
