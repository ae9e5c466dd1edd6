#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/Json.h"

// Mails as the servers keep them. A text is given as it stands, or by its id with parameters: {"p": [...]}.
namespace NJson {

struct MailFromData {
    std::string id;  // of a player
    std::string name;
    std::string img;  // the address of his picture; in help of the team the id of his avatar
    int iconId = -1;  // his avatar; in mails of the makers the item of one

    void ReadJson(const JsonNode& json);
    JsonNode WriteJson() const;
};

struct MailDataReward {
    int itemId = 0;
    int itemCount = 0;
};

struct MailData {
    std::vector<MailDataReward> rewards;
    JsonNode extra;  // "slot": the reason of the grant

    void ReadJson(const JsonNode& json);
    JsonNode WriteJson() const;
};

struct MailContent {
    static constexpr const char *MailTypeSystem = "system", *MailTypeFriendEnergy = "friend_energy",
                                *MailTypeBrandEnergy = "guild_help";

    std::string type;
    std::optional<MailFromData> from;
    std::string message;
    std::string message_id;
    JsonNode message_params;
    std::string title;
    std::string title_id;
    JsonNode title_params;
    std::optional<MailData> data;

    void ReadJson(const JsonNode& json);
    JsonNode WriteJson() const;
};

struct Mail {
    std::string id;
    MailContent content;
    std::string to;
    int createdTime = 0;  // seconds since 1970 of the servers' clock
    int expiredTime = 0;  // up to 0: never

    bool ReadJson(const JsonNode& json);  // false for a mail without content
    JsonNode WriteJson() const;

    bool HasRewards() const { return content.data && !content.data->rewards.empty(); }
    int GetExpireCountDown() const;    // seconds
    bool IsMailExpireWarning() const;  // its rewards are lost soon
};

// A message to one player's phone.
struct PushMessage {
    std::string uid, title, body;

    void ReadJson(const JsonNode& json);
    JsonNode WriteJson() const;
};

}  // namespace NJson
