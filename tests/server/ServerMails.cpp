/*
 * Keeps the mails of a player as an array in his kept JSON. Post adds to it, for the game's own
 * sending, the developers' order and other features alike. New lists what has not expired and
 * changes nothing; Read removes the mails it is given, and expired ones with them.
 */
#include "server/ServerMails.h"

#include "core/records/JsonObject.h"
#include "engine/base/Contains.h"

static const ServerFeature::Listed<ServerMails> listed;

ServerMails::ServerMails(GameServer& server) : ServerFeature(server, "mails") {
    Answer("/game/v2/mail/get_new_mail", &ServerMails::New);
    Answer("/game/v2/mail/read_mail", &ServerMails::Read);
    Answer("/game/v2/mail/send_new_mail", &ServerMails::Send);
    Order("mail JSON", "everybody gets a mail with this content",
          [this](std::string_view json) -> std::optional<std::string> {
              const JsonNode content = JsonNode::Parse(json);
              if (!content) return "a mail is JSON: {\"type\":\"system\",\"message\":\"Hello\"}";
              // With this->, as the bare name would mean the constructor's parameter, which the
              // lambda does not capture.
              for (const auto& player : this->server.Players())
                  if (player->IsHuman()) Post(*player, content);
              return "";
          });
}

void ServerMails::Post(ServerPlayer& to, const JsonNode& content, long long lifetime) {
    to.kept.Change("mails").Add(JsonObject({{"_id", server.NewId("mail")},
                                            {"content", content},
                                            {"to", to.id},
                                            {"created_time", server.Now()},
                                            {"expired_time", lifetime > 0 ? server.Now() + lifetime : 0}}));
}

// An end of 0 means never. A mail posted at 1000 for 60 seconds ends at 1060: it is still listed
// at 1059, and no longer at 1060.
static bool IsExpired(const JsonNode& mail, long long now) {
    const long long end = mail["expired_time"].Integer();
    return end && end <= now;
}

JsonNode ServerMails::New(ServerPlayer& player, const JsonNode&) {
    JsonNode mails = JsonNode::Array();
    for (const JsonNode& mail : player.kept["mails"])
        if (!IsExpired(mail, server.Now())) mails.Add(mail);
    return Good({{"mails", mails}});
}

JsonNode ServerMails::Read(ServerPlayer& player, const JsonNode& body) {
    std::erase_if(player.kept.Change("mails").Nodes(), [&](const JsonNode& mail) {
        return Contains(body["mail_ids"], mail["_id"]) || IsExpired(mail, server.Now());
    });
    return Good();
}

JsonNode ServerMails::Send(ServerPlayer&, const JsonNode& body) {
    // Ids that nobody has are skipped, and the answer is good all the same.
    for (const JsonNode& id : body["to"])
        if (ServerPlayer* player = server.Find(id.Text())) {
            Post(*player, body["mail"], body["expired_seconds"].Integer());
            // Called here and not in Post, so that only mails sent by the game set it off.
            if (onSent) onSent(*player, body["mail"]);
        }
    return Good();
}
