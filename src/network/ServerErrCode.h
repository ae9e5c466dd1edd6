/*
 * Lists the error codes of the servers and turns the text of an answer into one of them.
 */
#pragma once

#include "engine/base/Enum.h"
#include "engine/base/Text.h"

// What the servers answer in "err_code", by name or by number.
ENUM(ServerErrCode, None = 0, UnknownProject = 1, InvalidConfig = 2, LoginFailed = 3, UnsupportMethod = 4,
     FacebookVerifyFailed = 5, FacebookAlreadyBind = 6, SaveVerionConflict = 7, TryAgain = 17,
     AppleSignInVerifyFailed = 30, AppleSignInAlreadyBind = 31, ParamsError = 100, OK = 200, GeneralError = 1000,
     SensitiveWord = 1002, SensitiveName = 1003, HasJoinGuild = 1600, PermissionsInsufficient = 1601,
     CannotJoinGuild = 1602, CannotSupportRepeated = 1604, SupportExpired = 1605, NoSuchGuild = 1610,
     NotHaveGuildYet = 1611, HasBeenKickoutRecent = 1614, GuildMemberMax = 1615, CannotKickoutMember = 1616,
     GuildNameExist = 1617, GuildApplyListFull = 1618, GuildJoinNeedLevelNotEnough = 1620,
     CannotKickoutRankMember = 1621, SupportAwardReachDailyLimit = 1622, CannotKickoutInActivity = 1624,
     NotInThisGuild = 1625, ChatGiftReceivedLimit = 1626, MemberNotInGuild = 1630)

// None for a text that is no code.
inline ServerErrCode ParseErrCode(std::string_view text) {
    auto code = ServerErrCode::None;
    int number = 0;
    // The name is tried first and the number only if that fails, so "LoginFailed" and "3" give the
    // same code. A number is cast without a look at the list: "5000" becomes a value that has no
    // name, and a switch over codes needs a default. "0" cannot be told from a text that is no
    // code.
    if (!ParseExact(text, code) && ParseNumber(text, number)) code = static_cast<ServerErrCode>(number);
    return code;
}
