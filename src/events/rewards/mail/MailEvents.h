#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/bus/NGameEvent.h"
#include "events/rewards/mail/MailRecords.h"

struct MailShowDialog : NGameEventBase<MailShowDialog> {};            // opens the inbox
struct MailFetchFromServer : NGameEventBase<MailFetchFromServer> {};  // looks whether there are new ones
struct MailRead : NGameEventBase<MailRead> {                          // the player has seen them in the inbox
    std::vector<std::string> ids;
};
struct MailCount : NGameEventBase<MailCount> {  // a property: those that wait
    int count = 0;
};
// The player has seen today which mails of that type are lost soon.
struct RefreshMailExpiredRecord : NGameEventBaseNoDefaultCreate<RefreshMailExpiredRecord> {
    std::string mailType;
};

// --- To other players, by their ids. The sender is filled in --------------------------------------------------------

struct MailSend : NGameEventBase<MailSend> {
    NJson::MailContent mailContent;
    std::string to;
};
struct MailSendMultiple : NGameEventBase<MailSendMultiple> {
    NJson::MailContent mailContent;
    std::vector<std::string> to;
    std::function<void(bool isSent)> callback;
};
struct MailSendEnergy : NGameEventBase<MailSendEnergy> {  // a heart for each
    std::vector<std::string> to;
    std::string mailType;
    std::function<void(bool isSent)> callback;
};
