/*
 * Gives messages one settled form before they are written, compared, merged or hashed. Settle
 * drops unknown fields and clears zeros in place; Settled does so on a copy, which lets the
 * functions with const arguments leave them untouched. Decode is the one that settles the caller's
 * own message.
 */
#include "protocol/Messages.h"

#include <google/protobuf/message.h>
#include <google/protobuf/util/json_util.h>
#include <google/protobuf/util/message_differencer.h>
#include <memory>
#include <vector>

namespace msg {

namespace {

using google::protobuf::FieldDescriptor;

void ClearNegativeZeros(Message& message) {
    const auto& reflection = *message.GetReflection();
    std::vector<const FieldDescriptor*> fields;
    // The list is a snapshot, so clearing fields in the loop does not disturb it.
    reflection.ListFields(message, &fields);  // those that the library takes for set, −0 among them
    for (const auto* field : fields) {
        switch (field->cpp_type()) {
            case FieldDescriptor::CPPTYPE_FLOAT:
                // −0 compares equal to 0 and is cleared, while NaN does not and stays.
                if (reflection.GetFloat(message, field) == 0) reflection.ClearField(&message, field);
                break;
            case FieldDescriptor::CPPTYPE_DOUBLE:
                if (reflection.GetDouble(message, field) == 0) reflection.ClearField(&message, field);
                break;
            case FieldDescriptor::CPPTYPE_MESSAGE:
                if (field->is_repeated()) {
                    for (int i = 0; i < reflection.FieldSize(message, field); ++i)
                        ClearNegativeZeros(*reflection.MutableRepeatedMessage(&message, field, i));
                } else {
                    // Only fields that are set get here. On an unset one MutableMessage would
                    // create an empty message and so change the content.
                    ClearNegativeZeros(*reflection.MutableMessage(&message, field));
                }
                break;
            default:
                break;
        }
    }
}

void Settle(Message& message) {
    message.DiscardUnknownFields();
    ClearNegativeZeros(message);
}

std::unique_ptr<Message> Settled(const Message& message) {
    // New gives an object of the argument's real type, though only the base class is known here.
    std::unique_ptr<Message> copy(message.New());
    copy->CopyFrom(message);
    Settle(*copy);
    return copy;
}

}  // namespace

std::string Encode(const Message& message) { return Settled(message)->SerializeAsString(); }

bool Decode(const std::string& bytes, Message& message) {
    const bool isWhole = message.MergeFromString(bytes);
    // Settles after a failure too, since what was read before the fault remains in the message.
    Settle(message);
    return isWhole;
}

// Settling `other` first keeps its −0 from overwriting a value: 5 merged with −0 stays 5. The copy
// also allows a message to be merged with itself.
void Merge(Message& message, const Message& other) { message.MergeFrom(*Settled(other)); }

bool Equal(const Message& a, const Message& b) {
    if (&a == &b) return true;
    // The types are compared first, because the differencer expects two messages of one type.
    return a.GetDescriptor() == b.GetDescriptor() &&
           google::protobuf::util::MessageDifferencer::Equals(*Settled(a), *Settled(b));
}

std::size_t Hash(const Message& message) {
    const auto bytes = Encode(message);
    // A message whose only set field is a float at −0 encodes to no bytes, and so hashes to 1 like
    // an empty one.
    return bytes.empty() ? 1 : std::hash<std::string>()(bytes);
}

std::string ToText(const Message& message) {
    std::string text;
    google::protobuf::util::MessageToJsonString(*Settled(message), &text);
    return text;
}

}  // namespace msg
