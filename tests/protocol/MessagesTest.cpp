/*
 * Checks how protocol messages are encoded, decoded, compared, hashed, merged and printed, and how
 * ProtoDic pairs ids with message types. A general pass walks through the listed proto files:
 * FullContent writes a text that fills a type, and CheckWithNested sends the message read from it
 * through these functions. Tables of cases then fix the exact bytes, as hex, for single messages,
 * for input in another form and for malformed input. Messages are made from descriptors, so a case
 * names its type by a string. The ProtoDic test needs a process in which Setup has not been called
 * yet.
 */
#include <cmath>
#include <gmock/gmock.h>
#include <google/protobuf/descriptor.pb.h>
#include <google/protobuf/stubs/logging.h>
#include <google/protobuf/text_format.h>
#include <sstream>

#include "protocol/Messages.h"
#include "protocol/ProtoDic.h"
#include "protocol/ad.pb.h"
#include "protocol/bag.pb.h"
#include "protocol/fight.pb.h"
#include "protocol/internal.pb.h"

using google::protobuf::Descriptor;
using google::protobuf::DescriptorPool;
using google::protobuf::FieldDescriptor;
using google::protobuf::Message;
using google::protobuf::MessageFactory;

namespace {

// The prototype belongs to the factory and is shared; New makes an empty message that the caller
// owns.
std::unique_ptr<Message> Make(const Descriptor* type) {
    return std::unique_ptr<Message>(MessageFactory::generated_factory()->GetPrototype(type)->New());
}

// Takes the name without its package, and nested types with a dot, as "FightInfoRsp.Hitter". The
// name must exist, because the lookup gives null for others and the overload above uses its
// argument unchecked.
std::unique_ptr<Message> Make(const std::string& type) {
    return Make(DescriptorPool::generated_pool()->FindMessageTypeByName("msg." + type));
}

// Reads numbers with spaces between them, so "0a 03" gives the bytes 10 and 3 and an empty text
// gives none.
std::string FromHex(const std::string& hex) {
    std::string bytes;
    std::istringstream in(hex);
    // An int, because reading into a char would take a single character and not a number.
    for (int byte; in >> std::hex >> byte;) bytes += static_cast<char>(byte);
    return bytes;
}

// Writes the form that the cases use, lower case with single spaces, so bytes can be compared as
// text and a failure stays readable.
std::string ToHex(const std::string& bytes) {
    std::string hex;
    // Unsigned, or bytes from 80 on could turn negative and index outside the digits. af gives 10
    // and 15, so "a" and "f".
    for (const unsigned char byte : bytes) {
        if (!hex.empty()) hex += ' ';
        hex += "0123456789abcdef"[byte >> 4];
        hex += "0123456789abcdef"[byte & 15];
    }
    return hex;
}

// Gives every field a value of its own, and lists two of them.
std::string FullContent(const Descriptor* type, int& number) {
    std::string content;
    for (int i = 0; i < type->field_count(); ++i) {
        const auto* field = type->field(i);
        for (int left = field->is_repeated() ? 2 : 1; left > 0; --left) {
            // The counter is shared with the nested calls, so numbers don't repeat within one
            // message and a value that lands in the wrong field shows. The recursion ends only
            // because no type contains itself.
            const auto digits = std::to_string(++number);
            content += field->name() + ": ";
            switch (field->cpp_type()) {
                case FieldDescriptor::CPPTYPE_MESSAGE:
                    content += "{ " + FullContent(field->message_type(), number) + "}";
                    break;
                case FieldDescriptor::CPPTYPE_STRING:
                    // The accented letter takes two bytes in UTF-8, so a length counted in
                    // characters would be wrong: with the digit 7 the text has 3 bytes.
                    content += "'é" + digits + "'";
                    break;
                case FieldDescriptor::CPPTYPE_BOOL:
                    // False would be the default and leave no trace in the bytes.
                    content += "true";
                    break;
                case FieldDescriptor::CPPTYPE_INT64:
                    // Number 5 gives -987654321005, which doesn't fit into 32 bits, so a value cut
                    // short shows.
                    content += "-98765432100" + digits;
                    break;
                case FieldDescriptor::CPPTYPE_FLOAT:
                case FieldDescriptor::CPPTYPE_DOUBLE:
                    // A value like 7.1 has no exact binary form, so lost precision would show.
                    content += digits + ".1";
                    break;
                default:
                    // Enums come here too; the text format takes their number as well as a name.
                    content += digits;
            }
            content += " ";
        }
    }
    return content;
}

// Checks the type and then those declared inside it, and returns how many that were: a type with
// two plain nested ones gives 3.
int CheckWithNested(const Descriptor* type) {
    SCOPED_TRACE(type->full_name());
    const auto message = Make(type), read = Make(type), merged = Make(type);
    // A message in which nothing is set takes no bytes, and its hash is the bare starting value.
    EXPECT_EQ(msg::Encode(*message), "");
    EXPECT_EQ(msg::Hash(*message), 1);
    int number = 0;
    EXPECT_TRUE(google::protobuf::TextFormat::ParseFromString(FullContent(type, number), message.get()));
    const auto bytes = msg::Encode(*message);
    EXPECT_TRUE(msg::Decode(bytes, *read));
    EXPECT_TRUE(msg::Equal(*message, *read));
    // Equal messages are not enough: writing again has to give the same bytes in the same order.
    EXPECT_EQ(ToHex(msg::Encode(*read)), ToHex(bytes));
    // Merging into an empty message has to come out as a full copy, with the same hash.
    msg::Merge(*merged, *message);
    EXPECT_TRUE(msg::Equal(*message, *merged));
    EXPECT_EQ(msg::Hash(*message), msg::Hash(*merged));
    // A filled message may equal an empty one only where the type has no field to fill.
    EXPECT_EQ(msg::Equal(*message, *Make(type)), type->field_count() == 0);

    int count = 1;
    for (int i = 0; i < type->nested_type_count(); ++i) count += CheckWithNested(type->nested_type(i));
    return count;
}

}  // namespace

// Messages are found through the descriptors, so a new one is tested without being named here. The
// size of its file and the total at the end have to be adjusted with it.
TEST(Messages, EveryMessageOfEveryFileIsReadAsItWasWritten) {
    // The size of a file's description changes with nearly every name, number and type in it: peers rely on them.
    const std::pair<const char*, size_t> files[] = {
        {"ad.proto", 273},     {"admin.proto", 123},     {"bag.proto", 1361},   {"error.proto", 1880},
        {"fight.proto", 5728}, {"friend.proto", 476},    {"gm.proto", 235},     {"guild.proto", 1291},
        {"iap.proto", 60},     {"internal.proto", 2065}, {"login.proto", 1525}, {"mail.proto", 345},
        {"misc.proto", 798},   {"msgid.proto", 2648},    {"rank.proto", 272},   {"reason.proto", 434},
        {"tour.proto", 933},   {"userdata.proto", 2164},
    };
    int count = 0;
    for (const auto& [name, size] : files) {
        const auto* file = DescriptorPool::generated_pool()->FindFileByName(name);
        // Stops the test, since the file is used right below; a wrong size only counts as a
        // failure and lets the other files be checked.
        ASSERT_TRUE(file) << name;
        google::protobuf::FileDescriptorProto description;
        file->CopyTo(&description);
        EXPECT_EQ(description.ByteSizeLong(), size) << name;
        for (int i = 0; i < file->message_type_count(); ++i) count += CheckWithNested(file->message_type(i));
    }
    // Includes the nested types, which CheckWithNested adds to what it returns.
    EXPECT_EQ(count, 198);
}

TEST(Messages, HaveTheseBytes) {
    // The bytes are made of tags and values, where a tag is the field number times 8 plus the wire
    // type. In "08 03 12 09 19 ..." 08 is field 1 with the number 3, 12 is field 2 with a length
    // of 9, and 19 is field 3 inside it with eight bytes, the lowest first.
    struct Case {
        const char *type, *content, *bytes;
    };
    // Numbers take seven bits a byte, the lowest first: "ac 02" is 44 + 2 * 128 = 300. The tag "88
    // 02" is 8 + 2 * 128 = 264, so field 33. A negative number is widened to 64 bits and takes ten
    // bytes. Negative zero is left out, while an empty message that is set still takes a tag and a
    // length of 0.
    const Case cases[] = {
        {"AdConfRsp", "code: ERR_NO_CFG banner { referenceEcpm: 1.5 }", "08 03 12 09 19 00 00 00 00 00 00 f8 3f"},
        {"AdItem", "referenceEcpm: -0.0", ""},
        {"AdItem", "referenceEcpm: nan", "19 00 00 00 00 00 00 f8 7f"},
        {"AdminReq", "info: 'abc'", "0a 03 61 62 63"},
        {"Ball", "count: -1", "10 ff ff ff ff ff ff ff ff ff 01"},
        {"BonusOpenRsp", "code: ERR_BONUS_NOT_OPEN", "08 af 02"},
        {"BonusSignupRsp", "coin: -1", "10 ff ff ff ff ff ff ff ff ff 01"},
        {"BonusUploadReq", "data {}", "0a 00"},
        {"BonusUploadReq", "is_new_record: true", "20 01"},
        {"ChangeBallRsp", "gateid: 'g1'", "1a 02 67 31"},
        {"ChestFreshRsp", "chestLoginTime: 300", "18 ac 02"},
        {"ChestOpenRsp", "mode: 1 id: 7 tabId: 2 droplist {}", "10 01 18 07 20 02 2a 00"},
        {"CommandReq", "cmd: GuideUpdate", "08 02"},
        {"CommandRsp", "cmd: 2", "10 02"},
        {"CreateRoomRsp", "code: Fail roomid: 5 tourid: 3", "08 01 20 05 28 03"},
        {"EnterRoomRsp", "extra: true", "30 01"},
        {"EnterRoomRsp", "mode: Reconnect roomid: 7 users { uid: 'a' }", "08 02 18 07 42 03 0a 01 61"},
        {"ErrorMsg", "code: 999", "08 e7 07"},
        {"ErrorMsg", "code: ERR_BONUS_NO_AWARD", "08 b0 02"},
        {"FightFinishReq", "result: Lose", "08 01"},
        {"FightFinishRsp", "infos { uid: 'a' } roomid: 7", "4a 03 0a 01 61 50 07"},
        {"FightFinishRsp", "isChestFull: true", "40 01"},
        {"FightInfo", "infos: 3", "0a 01 03"},
        {"FightInfoRsp", "normal: true hitter {} roomid: 3", "08 01 12 00 28 03"},
        {"FightInfoRsp.Hitter", "offlineTime: -1", "18 ff ff ff ff ff ff ff ff ff 01"},
        {"FriendFightEventMsg", "result: true info {}", "10 01 32 00"},
        {"FriendFightReq", "mode: CancelAll iid: 'x'", "08 06 22 01 78"},
        {"FriendFightRsp", "lockCoin: -1", "40 ff ff ff ff ff ff ff ff ff 01"},
        {"FriendFightRsp", "mode: Invitation result: ERR_FAIL", "10 02"},
        {"GmReq", "TargetServerTypes: [1, 2]", "22 02 01 02"},
        {"GoodsFreshRsp", "goods {} goods {}", "1a 00 1a 00"},
        {"GuildCmdReq", "mode: 9", "08 09"},
        {"GuildDesc", "public: true", "18 01"},
        {"GuildFindReq", "trophy {}", "2a 00"},
        {"GuildInfo", "desc {}", "52 00"},
        {"HitActionMsg", "mode: ADJ_CAMERA adjBall {}", "22 00"},
        {"HitActionMsg.RoundStart", "ballId: 7", "28 07"},
        {"HitCountDownRsp", "hitLeft: -1", "18 ff ff ff ff ff ff ff ff ff 01"},
        {"HitStartRsp", "hitter: 'h' timestamp: 5 infos { uid: 'a' } roomid: 2", "0a 01 68 10 05 22 03 0a 01 61 28 02"},
        {"HitStartRsp", "wind { x: 1 }", "1a 05 0d 00 00 80 3f"},
        {"KickOutMsg", "reason: ServerMaintenance", "08 01"},
        {"LoginReq", "facebook {}", "12 00"},
        {"Mail", "type: Player", "10 01"},
        {"MailCollectRsp", "idlist: ['a', 'b'] droplist {}", "12 01 61 12 01 62 1a 00"},
        {"MailFreshReq", "all: true", "08 01"},
        {"MailSendReq", "mail {}", "0a 00"},
        {"MatchRsp", "result: ERR_MATCH_WAITING", "08 28"},
        {"NotifyFightResultMsg", "resultInfo {}", "22 00"},
        {"Point", "x: -1", "08 ff ff ff ff ff ff ff ff ff 01"},
        {"RankInfo", "uid: 'a' rank: 5", "0a 01 61 18 05"},
        {"RestartRsp", "unlockChest: true", "20 01"},
        {"RobotDataReq", "rounds { hitTime: 1.5 } rounds {}", "0a 05 0d 00 00 c0 3f 0a 00"},
        {"RoomChatMsg", "chatId: 3 roomId: 9", "08 03 10 09"},
        {"RoomCmdReq", "cmd: ExtraDraw", "08 0d"},
        {"RoomCmdRsp", "result: ERR_FAIL cmd: 13", "08 02 10 0d"},
        {"SyncClubRsp", "remove: true", "08 01"},
        {"SyncMoneyRsp", "money: 1 value: 100 reason: RCIap", "08 01 10 64 18 03"},
        {"TransferMsg", "mode: 1 msgid: 900 data: '\\001\\002\\003'", "08 01 10 84 07 32 03 01 02 03"},
        {"UseItemReq", "mode: 2 id: 5", "08 02 10 05"},
        {"UserData", "changeNameNum: 1", "88 02 01"},
        {"UserData", "coin: 5 tours { id: 1 }", "18 05 82 01 02 08 01"},
        {"UserData", "currentClubs: [1, 2] fightInfo {}", "5a 02 01 02 8a 01 00"},
        {"UserStatusRsp", "userStatus {}", "0a 00"},
        {"Wind", "x: -0.0 z: 1", "15 00 00 80 3f"},
    };
    for (const auto& [type, content, bytes] : cases) {
        SCOPED_TRACE(std::string(type) + " " + content);
        const auto message = Make(type), read = Make(type);
        // Ends the whole test, because a text that can't be parsed leaves nothing to compare.
        ASSERT_TRUE(google::protobuf::TextFormat::ParseFromString(content, message.get()));
        EXPECT_EQ(ToHex(msg::Encode(*message)), bytes);
        // The same bytes are also read back and written again, so both directions are held to the
        // table.
        EXPECT_TRUE(msg::Decode(FromHex(bytes), *read));
        EXPECT_EQ(ToHex(msg::Encode(*read)), bytes);
    }
}

// All of this input has to be accepted. The last column is what is written afterwards, in the one
// form that Encode uses.
TEST(Messages, ReadWhatOthersWriteDifferentlyAndDropWhatTheyDoNotKnow) {
    struct Case {
        const char *type, *bytes, *written;
    };
    // Fields are written by their number, and the last of several single values wins: "10 01 08 02
    // 10 03" becomes "08 02 10 03". A message that comes in two parts is joined into one. Lists of
    // numbers may come singly, as "20 01", or packed, as "22 01 02", and are written packed.
    const Case cases[] = {
        {"AdminReq", "4a 01 78", ""},
        {"FightInfoRsp", "12 02 78 01", "12 00"},  // inside another message
        {"HitActionMsg.RoundStart", "08 01 28 07", "28 07"},
        {"NewDayReq", "08 01", ""},
        {"TransferMsg", "18 05 1a 01 61", ""},
        {"Ball", "0a 01 61 10 02", "10 02"},  // a text where the number belongs
        {"Wind", "0d 00 00 00 80", ""},       // −0
        {"Point", "10 01 08 02 10 03", "08 02 10 03"},
        {"EnterRoomRsp", "42 03 0a 01 61 08 01 42 03 0a 01 62", "08 01 42 03 0a 01 61 42 03 0a 01 62"},
        {"FightInfoRsp", "12 03 0a 01 61 12 02 10 04", "12 05 0a 01 61 10 04"},
        {"GmReq", "20 01 22 01 02", "22 02 01 02"},
        {"UserData", "8a 01 02 08 01 8a 01 03 0a 01 02", "8a 01 04 0a 02 01 02"},
    };
    for (const auto& [type, bytes, written] : cases) {
        const auto message = Make(type);
        EXPECT_TRUE(msg::Decode(FromHex(bytes), *message)) << type << " " << bytes;
        EXPECT_EQ(ToHex(msg::Encode(*message)), written) << type << " " << bytes;
    }
}

TEST(Messages, RefuseMalformedInputAndKeepWhatCameBefore) {
    // The library logs some of these errors itself; this keeps them out of the output until the
    // test ends.
    google::protobuf::LogSilencer silence;
    const std::string cases[] = {
        "08",                                   // no value
        "08 ff",                                // half a number
        "08 ff ff ff ff ff ff ff ff ff ff 01",  // a number without end
        "32 05 0a 01 61",                       // shorter than its length
        "32 ff ff ff ff 07 61",                 // by two gigabytes
        "2a 01 ff",                             // not UTF-8
        "00",                                   // field 0
        "0f",                                   // no such wire type
        "0c",                                   // the end of nothing
    };
    for (const auto& bytes : cases) {
        msg::TransferMsg message;
        // Each case follows "10 07", which sets msgid to 7. Decode has to report the failure and
        // still leave that value in the message.
        EXPECT_FALSE(msg::Decode(FromHex("10 07 " + bytes), message)) << bytes;
        EXPECT_EQ(message.msgid(), 7) << bytes;
    }
    msg::TransferMsg message;
    // 1b is 3 * 8 + 3, the start of a group in field 3, so a million groups are opened inside each
    // other. Following them all the way down could use up the stack.
    EXPECT_FALSE(msg::Decode(std::string(1000000, '\x1b'), message));  // groups in groups
}

TEST(Messages, NegativeZeroCountsAsNotSetAndNanEqualsNothing) {
    msg::HitStartRsp start, unset;
    start.mutable_wind()->set_x(-0.0f);
    // The call alone marks wind as present. Without it the two messages would differ in more than
    // the zero.
    unset.mutable_wind();
    EXPECT_EQ(ToHex(msg::Encode(start)), "1a 00");
    EXPECT_TRUE(msg::Equal(start, unset));
    EXPECT_EQ(msg::Hash(start), msg::Hash(unset));
    unset.mutable_wind()->set_x(2);
    // Negative zero counts as not set here as well, so the merge leaves the 2 in place.
    msg::Merge(unset, start);
    EXPECT_EQ(unset.wind().x(), 2);

    start.mutable_wind()->set_x(NAN);
    // A message equals itself even with NaN in it, but not its own copy.
    EXPECT_TRUE(msg::Equal(start, start));
    EXPECT_FALSE(msg::Equal(start, msg::HitStartRsp(start)));
    // Both are empty, so only their types tell them apart.
    EXPECT_FALSE(msg::Equal(msg::Ball(), msg::Item()));
}

TEST(Messages, MergingAddsWhatIsSetAndSharesNothing) {
    msg::HitStartRsp message, other;
    message.set_roomid(4);
    message.mutable_wind()->set_x(1);
    message.add_infos()->set_uid("a");
    other.mutable_wind()->set_z(2);
    other.add_infos()->set_uid("b");
    msg::Merge(message, other);
    // Changed after the merge: the "b" in the text below shows that the entry was copied and isn't
    // shared. The two winds are joined field by field, while the lists are put one after the
    // other.
    other.mutable_infos(0)->set_uid("changed");
    EXPECT_EQ(msg::ToText(message), R"({"wind":{"x":1,"z":2},"infos":[{"uid":"a"},{"uid":"b"}],"roomid":4})");
    // Merging a message into itself doubles the list from 2 to 4 and must not run on over the
    // entries it is adding.
    msg::Merge(message, message);
    EXPECT_EQ(message.infos_size(), 4);
}

TEST(Messages, TextShowsNamesWhereThereAreSome) {
    msg::SyncMoneyRsp money;
    // The value appears in quotes, as JSON in protobuf's form writes 64-bit integers, since many
    // readers keep numbers only as doubles. The money is not set and is left out.
    money.set_value(5);
    money.set_reason(msg::RCIap);
    EXPECT_EQ(msg::ToText(money), R"({"value":"5","reason":"RCIap"})");
    // A number without a name in the enum is kept and shown bare, without quotes.
    money.set_reason(static_cast<msg::ReasonCode>(999));
    EXPECT_EQ(msg::ToText(money), R"({"value":"5","reason":999})");
    msg::AdConfReq request;
    // Accessors in C++ are in lower case, but the text keeps the spelling of the proto,
    // "Platform".
    request.set_platform("a");
    EXPECT_EQ(msg::ToText(request), R"({"Platform":"a"})");
}

TEST(ProtoDic, IsEmptyUntilSetUpAndThenPairsIdsWithTypes) {
    const auto* type = msg::UpgradeClubReq::descriptor();
    // Id 3 belongs to LoginReq once Setup has run, so this shows that the table is really empty
    // before.
    EXPECT_FALSE(ProtoDic::ContainProtoId(3));
    EXPECT_FALSE(ProtoDic::ContainProtoType(type));
    // A type that isn't known gives an empty function, which tests as false; Frame throws instead.
    EXPECT_FALSE(ProtoDic::GetMessageParser(type));
    EXPECT_THROW(ProtoDic::Frame(msg::UpgradeClubReq()), std::out_of_range);

    ProtoDic::Setup();
    // The second call must neither fail nor add anything; the count below would show it.
    ProtoDic::Setup();
    std::vector<int> ids;
    for (int id = 0; id < 1000; ++id) {
        if (!ProtoDic::ContainProtoId(id)) continue;
        ids.push_back(id);
        // Going from id to type and back has to end at the same id, so no two ids share a type.
        EXPECT_EQ(ProtoDic::GetProtoIdByProtoType(ProtoDic::GetProtoTypeByProtoId(id)), id);
    }
    EXPECT_EQ(ids.size(), 131);
    const std::pair<int, const char*> cases[] = {
        {3, "LoginReq"},  {283, "ErrorMsg"},    {308, "FriendFightRsp"}, {329, "TransactionRsp"},
        {372, "PingMsg"}, {377, "RoomChatMsg"}, {387, "BonusRankRsp"},
    };
    for (const auto& [id, name] : cases) EXPECT_EQ(ProtoDic::GetProtoTypeByProtoId(id)->name(), name);

    msg::UpgradeClubReq request;
    request.set_clubid(5);
    // The id comes first, in two bytes with the lower one in front: "13 01" is 0x0113, or 275. The
    // encoded message follows.
    EXPECT_EQ(ToHex(ProtoDic::Frame(request)), "13 01 08 05");
    // A message without content still has its id, so a frame is never shorter than these two
    // bytes.
    EXPECT_EQ(ToHex(ProtoDic::Frame(msg::ChestFreshReq())), "11 01");
    EXPECT_TRUE(msg::Equal(*ProtoDic::GetMessageParser(type)(FromHex("08 05")), request));
    // A tag without its value can't be read, and the parser then gives null instead of a
    // half-filled message.
    EXPECT_FALSE(ProtoDic::GetMessageParser(type)(FromHex("08")));
}
