/*
 * Ties the protocol's message types to numeric ids and back. Setup fills two tables, which all the
 * lookups read, so it has to run before them. On the way out, Frame puts the id in front of the
 * encoded message. On the way in, an id leads to a type, and the type to a parser that makes a new
 * message from the bytes.
 */
#include "protocol/ProtoDic.h"

#include <unordered_map>

#include "protocol/Messages.h"
#include "protocol/ad.pb.h"
#include "protocol/admin.pb.h"
#include "protocol/bag.pb.h"
#include "protocol/error.pb.h"
#include "protocol/fight.pb.h"
#include "protocol/friend.pb.h"
#include "protocol/gm.pb.h"
#include "protocol/guild.pb.h"
#include "protocol/iap.pb.h"
#include "protocol/login.pb.h"
#include "protocol/mail.pb.h"
#include "protocol/misc.pb.h"
#include "protocol/rank.pb.h"
#include "protocol/tour.pb.h"

namespace {

// The two tables mirror each other and are filled together in Register. Types are keyed by the
// address of their descriptor, of which each generated class has one.
std::unordered_map<int, ProtoDic::ProtoType> types;
std::unordered_map<ProtoDic::ProtoType, int> ids;

// Gives the types consecutive ids, in the order written.
template <int First, class... Types>
void Register() {
    int id = First;
    // The braces keep the order of the template arguments: Register<3, LoginReq, LoginRsp> gives
    // LoginReq 3 and LoginRsp 4. Changing the order of a list therefore changes the ids on the
    // wire.
    for (ProtoDic::ProtoType type : {Types::descriptor()...}) {
        types[id] = type;
        ids[type] = id++;
    }
}

}  // namespace

void ProtoDic::Setup() {
    // A second call finds the table filled and changes nothing.
    if (!types.empty()) return;
    using namespace msg;
    Register<3, LoginReq, LoginRsp>();
    // From here on each block begins right where the one before it ends: AdConfRsp gets 260 and
    // AdminReq 261. A type added to the end of an earlier block would take the first id of the
    // next. The later Register would then overwrite that id in `types`, while `ids` would hold it
    // for both types.
    Register<259, AdConfReq, AdConfRsp>();
    Register<261, AdminReq, AdminRsp, GameAdminReq>();
    Register<264, SyncMoneyRsp, SyncBallRsp, SyncClubRsp, SyncItemRsp, SyncChestRsp, UseItemReq, UseItemRsp,
             ChestOpenReq, ChestOpenRsp, ChestFreshReq, ChestFreshRsp, UpgradeClubReq, UpgradeClubRsp, BuyBallReq,
             BuyBallRsp, GoodsFreshReq, GoodsFreshRsp, MallBuyReq, MallBuyRsp>();
    Register<283, ErrorMsg>();
    // Twenty-five types from 284 on, so FriendFightRsp gets 308 and the next block starts at 309.
    Register<284, MatchReq, MatchRsp, MatchCancelReq, MatchCancelRsp, EnterRoomRsp, FightInfoRsp, HitStartRsp,
             HitActionMsg, HitResultReq, HitResultRsp, HitEndReq, HitEndRsp, FightFinishReq, FightFinishRsp,
             HitCountDownRsp, RoomCmdReq, RoomCmdRsp, ChangeBallReq, ChangeBallRsp, RestartReq, RestartRsp,
             ReconnectReq, ReconnectRsp, FriendFightReq, FriendFightRsp>();
    Register<309, FbIdToUidReq, FbIdToUidRsp, SendCoinsReq, SendCoinsRsp, InviteFriendsReq, InviteFriendsRsp,
             SentCoinUidListReq, SentCoinUidListRsp>();
    Register<317, GmReq, GmRsp>();
    Register<319, GuildCmdReq, GuildCmdRsp, GuildInfoRsp, GuildMemberRsp, GuildCreateReq, GuildCreateRsp,
             GuildModifyReq, GuildFindReq, GuildFindRsp>();
    Register<328, TransactionReq, TransactionRsp>();
    Register<330, BindFacebookReq, BindFacebookRsp, AuthReq, AuthRsp, LogoutReq, LogoutRsp, KickOutMsg, ForceUpgradeRsp,
             FacebookAwardReq, SyncPropRsp, AskDataReq, SyncFightInfoRsp, UserBriefReq, UserBriefRsp, UserStatusReq,
             UserStatusRsp>();
    Register<346, MailFreshReq, MailFreshRsp, MailSendReq, MailSendRsp, MailCollectReq, MailCollectRsp>();
    Register<352, HeartbeatReq, HeartbeatRsp, BroadcastRsp, SetAvatarReq, SetAvatarRsp, SyncAvatarRsp, SyncVipRsp,
             VipRewardReq, VipRewardRsp, RewardVideoReq, RewardVideoRsp, NewDayReq, NewDayRsp, CommandReq,
             CommandRsp>();
    Register<367, RankListReq, RankListRsp, RankUpdateReq>();
    Register<370, UnlockTourRsp, SyncTourRsp>();
    Register<372, PingMsg>();
    Register<373, RobotDataReq>();
    Register<374, ChangeNameReq, ChangeNameRsp>();
    Register<376, RobotHitResultReq, RoomChatMsg>();
    // Ten types, the last with id 387; 388 is the first number free behind them.
    Register<378, BonusOpenReq, BonusOpenRsp, BonusSignupReq, BonusSignupRsp, BonusUploadReq, BonusUploadRsp,
             BonusAwardReq, BonusAwardRsp, BonusRankReq, BonusRankRsp>();
}

// False for every id until Setup has run.
bool ProtoDic::ContainProtoId(int protoId) { return types.contains(protoId); }
bool ProtoDic::ContainProtoType(ProtoType type) { return ids.contains(type); }
// Throws std::out_of_range for an unknown id, so ask ContainProtoId first about ids that come from
// outside.
ProtoDic::ProtoType ProtoDic::GetProtoTypeByProtoId(int protoId) { return types.at(protoId); }
int ProtoDic::GetProtoIdByProtoType(ProtoType type) { return ids.at(type); }

ProtoDic::Parser ProtoDic::GetMessageParser(ProtoType type) {
    // A type that was not registered gives an empty parser, which the caller has to test for
    // before using it.
    if (!ContainProtoType(type)) return {};
    // The factory owns this prototype and keeps it for the life of the program, so the parser may
    // hold the bare pointer.
    const auto* empty = google::protobuf::MessageFactory::generated_factory()->GetPrototype(type);
    return [empty](const std::string& bytes) {
        std::unique_ptr<Message> message(empty->New());
        // Decode leaves what it could read in the message. Here that part is thrown away, and
        // malformed bytes give a null pointer.
        if (!msg::Decode(bytes, *message)) message.reset();
        return message;
    };
}

std::string ProtoDic::Frame(const Message& message) {
    // Throws std::out_of_range if the message's type was not registered.
    const int id = GetProtoIdByProtoType(message.GetDescriptor());
    // The id takes two bytes, the lower one first: 259 is 0x0103 and goes out as 03 01. This has
    // room for ids up to 65535. No length is added, and a message with nothing set gives a frame
    // of just these two bytes.
    return std::string{static_cast<char>(id & 0xff), static_cast<char>(id >> 8)} + msg::Encode(message);
}
