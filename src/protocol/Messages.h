#pragma once

#include <string>

namespace google::protobuf {
class Message;
}

// What the protocol settles for all its messages beyond the generated classes: fields that a message does not
// know are dropped, and a floating-point field at −0 counts as not set. Use these functions instead of the
// classes' own methods for the same purpose.
namespace msg {

using google::protobuf::Message;

std::string Encode(const Message& message);

// Reads the bytes into the message, on top of what it holds. False for malformed input; what was read before
// the fault stays in the message.
[[nodiscard]] bool Decode(const std::string& bytes, Message& message);

// Adds what is set in `other`, a message of the same type; lists are appended.
void Merge(Message& message, const Message& other);

bool Equal(const Message& a, const Message& b);  // NaN equals nothing, but a message always equals itself
std::size_t Hash(const Message& message);        // 1 while nothing is set
std::string ToText(const Message& message);      // JSON

}  // namespace msg
