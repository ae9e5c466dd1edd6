/*
 * Tests mail from its arrival to the payment of its rewards. Arrive writes mails to a file of the
 * device and reports a finished log-in, whereupon NMailLogic takes them up and tells their number
 * by a MailCount event, which the fixture keeps. The tests then consume mails through the logic or
 * the inbox dialog and compare gems, energy and the mails left over.
 */
#include "core/records/JsonObject.h"
#include "engine/assets/Files.h"
#include "engine/base/Contains.h"
#include "engine/device/Device.h"
#include "events/rewards/mail/MailEvents.h"
#include "events/rewards/mail/NMailLogic.h"
#include "events/rewards/mail/NMainInboxDialog.h"
#include "match3/model/NM3UserData.h"
#include "runtime/LoginEvents.h"
#include "ui/GameDialogs.h"
#include "userdata/EnergyData.h"
#include "userdata/rewards/NUserMailData.h"

namespace {

// A letter box whose mails come from the device, as without a network.
struct Mails : DeviceFolder, GameDialogs {
    Mails() {
        SetRows("game_config", {{{"ID", "1"}, {"MAX_ENERGY", "5"}, {"FRIEND_EVERYDAY_ENERGY_LIMIT", "20"}}});
        SetRows("item",
                {{{"ID", "1"}, {"TYPE", "coin"}}, {{"ID", "2"}, {"TYPE", "gem"}}, {{"ID", "3"}, {"TYPE", "energy"}}});
        user->SetUserId("me");
        StartLogic<NMailLogic>();
        NEventManager::Instance()->Listen<MailCount>([this](const auto& event) { count = event.count; });
    }
    void Arrive(std::initializer_list<const char*> mails) {
        JsonNode list = JsonNode::Array();
        for (const char* mail : mails) list.Add(JsonNode::Parse(mail));
        // The file has to exist before LoginFinished is sent, because that event makes the logic
        // look for mails.
        files::Write(path + "/mail" + Device::Id(), JsonObject({{"mails", list}}).Print());
        Send(LoginFinished::Create());
    }
    static NMailLogic& Logic() { return *NGameRuntime::GetLogic<NMailLogic>(); }
    int count = 0;
};

// Besides one energy (item 3) the letter claims 999 gems (item 2), which must not be paid for a
// friend's mail. Doubled braces come out of Format as single ones.
std::string Heart(int id) {
    return Format(R"({{"_id":"{0}","to":"me","content":{{"type":"friend_energy",)"
                  R"("data":{{"rewards":[{{"id":3,"count":1}},{{"id":2,"count":999}}]}}}}}})",
                  id);
}

}  // namespace

TEST_F(Mails, ArePaidOnceAndToTheirOwner) {
    user->userMailData().AddConsumeIds({"taken"});
    Arrive(
        {R"({"_id":"taken","to":"me","content":{"type":"system","data":{"rewards":[{"id":2,"count":5}]}}})",
         R"({"_id":"hers","to":"somebody else","content":{"type":"system"}})",
         R"({"_id":"a","to":"me","content":{"type":"system","data":{"rewards":[{"id":2,"count":5}]}}})",
         R"({"_id":"b","to":"me","content":{"type":"system","data":{"rewards":[{"id":2,"count":7},{"id":1,"count":9}]}}})"});
    EXPECT_EQ(count, 2);
    // The 5 and 7 gems merge into one entry of 12 beside the 9 coins, and the unknown id adds
    // nothing.
    const auto rewards = Logic().ConsumeMails({"a", "b", "unknown"});
    EXPECT_EQ(rewards.size(), 2u) << "equal things come together";
    EXPECT_EQ(user->GetGems() + user->GetGemsDelay(), 12);
    EXPECT_EQ(count, 0);
    EXPECT_TRUE(Logic().ConsumeMails({"a"}).empty());
}

TEST_F(Mails, HeartsOfFriendsComeUntilTheDaysLimit) {
    user->energyData().DecreaseEnergy(5);
    Arrive({Heart(1).c_str(), Heart(2).c_str(), Heart(3).c_str()});
    // With 18 of 20 received, two of the three hearts fit in and the third mail stays in the box.
    user->userMailData().SetTodayReceivedEnergy(18);
    const int before = user->energyData().curValue();
    const long long gems = user->GetGems();
    Send(MailShowDialog::Create());
    Wait(0.5);
    Tap("collect_all");
    EXPECT_EQ(count, 1);
    EXPECT_EQ(user->energyData().curValue(), before + 2);
    EXPECT_EQ(user->GetGems(), gems) << "friends write these mails themselves";
    EXPECT_EQ(user->userMailData().TodayReceivedEnergy(), 20);
}

TEST_F(Mails, ThatComeWhileTheInboxIsOpenAreShown) {
    Arrive({Heart(1).c_str()});
    Send(MailShowDialog::Create());
    Wait(0.5);
    const auto rows = [] {
        const auto inbox = NUIManager::Instance()->GetTop();
        return inbox->sceneObject().GetComponentsInChildren<NMainMailItem>().size();
    };
    EXPECT_EQ(rows(), 1u);
    // The first heart comes again with the second; two rows, not three, show that its id isn't
    // listed twice.
    Arrive({Heart(1).c_str(), Heart(2).c_str()});
    Wait(0.1);
    EXPECT_EQ(rows(), 2u);
}

TEST_F(Mails, WhatIsLostSoonComesFirstThenTheNewest) {
    const int now = NTimeUtils::StableServerTime();
    std::vector<NJson::Mail> mails(4);
    const char* names[] = {"old", "new", "soon", "sooner"};
    for (int i = 0; i < 4; ++i) {
        mails[i].id = names[i];
        mails[i].content.ReadJson(JsonNode::Parse(R"({"type":"system","data":{"rewards":[{"id":2,"count":5}]}})"));
        mails[i].createdTime = now + i;
        // An expiredTime of 0 means no end. Soon ends at now + 3000 and sooner at now + 2000, so
        // sooner leads; the endless two follow by createdTime, newest first.
        mails[i].expiredTime = i > 1 ? now + 5000 - i * 1000 : 0;
    }
    std::string order;
    for (const auto& mail : NMainInboxDialog::GetMailsByMailType(mails, "system")) order += mail.id + " ";
    EXPECT_EQ(order, "sooner soon new old ");
}
