// What all questions to the servers have in common.
#include <gmock/gmock.h>

#include "engine/base/Log.h"
#include "network/NHttpManager.h"
#include "network/ServerTest.h"

TEST_F(ServerTest, QuestionsCarryTheirChecksumAndTheSession) {
    // The key follows the text before hashing; the other order would give a different sum.
    EXPECT_EQ(NGameNetwork::CalcSum("abc"), Md5("abc" + MD5_SIGING_KEY));
    LogIn();
    Network().RequestDyncTables(0, 0);
    Answers();
    // Holds the login and the request for tables, in this order. The indexes below depend on there
    // being two, hence the ASSERT.
    const auto questions = server.TakeQuestions();
    ASSERT_EQ(questions.size(), 2u);
    for (const auto& question : questions) {
        EXPECT_EQ(question.headers.at("content-type"), "application/json; charset=UTF-8");
        EXPECT_EQ(question.headers.at("checksumflag"), NGameNetwork::CalcSum(question.body));
    }
    // The login is what obtains the session, so it can't carry one yet.
    EXPECT_FALSE(questions[0].headers.contains("authorization"));
    EXPECT_EQ(questions[1].headers.at("authorization"), "bearer session2");
}

TEST_F(ServerTest, AnswersCountWhenTheirChecksumIsRight) {
    LogIn();
    // Clears earlier orders, gives the new one and reports whether the answer counted. Each call
    // therefore stands for itself.
    const auto brief = [this](const char* order) {
        server.Tell("good");
        server.Tell(order);
        bool isGood = false;
        Network().GetUserBriefs(IdType::USERID, {}, {}, [&](bool ok, const auto&) { isGood = ok; });
        Answers();
        return isGood;
    };
    EXPECT_TRUE(brief("good"));
    // A forged answer arrives without an HTTP error and must still be refused.
    EXPECT_FALSE(brief("forge batch_load"));
    EXPECT_FALSE(brief("fail batch_load 500"));
    NGameConfig::BIServer = "";  // a service without an address lets no other off its checksum
    EXPECT_FALSE(brief("forge batch_load"));
}

TEST_F(ServerTest, TheLogTellsWhichQuestionsWaitForAnswers) {
    LogCapture log;
    const std::string url = server.address + "/share/exists/dwellwick";
    std::string answers;
    const auto note = [&](bool ok, const std::string& text, WebRequest&) { answers += Format("{0}:{1} ", ok, text); };
    NHttpManager::MakeHTTPRequest(url, "", note, 5);
    // A question without a callback is listed as waiting like the others.
    NHttpManager::MakeHTTPRequest(url, "", {}, 5);
    EXPECT_EQ(log.lines.back().text, Format("sending url:2\nsending url 1. {0}\nsending url 2. {0}\n", url));
    Answers();
    EXPECT_EQ(log.lines.back().text, "sending url:0\n");
    // Together these give an answer with the text "refused" and status 500. One way of asking
    // reports the text, the other the status.
    server.Tell("say exists refused");
    server.Tell("fail exists 500");
    NHttpManager::MakeHTTPRequest(url, "{}", note, 5);
    NHttpManager::Get(url, "", [&](bool ok, const std::string& text) { answers += Format("{0}:{1} ", ok, text); });
    Answers();
    // The first success is fixed in its place. The two failures run at the same time and may come
    // in either order, so they are only searched for.
    EXPECT_THAT(answers, testing::AllOf(testing::StartsWith("True:0 "), testing::HasSubstr("False:HTTP 500 "),
                                        testing::HasSubstr("False:refused ")));
}

TEST_F(ServerTest, RecordsOfAnalyticsKnowPlayerAndDevice) {
    // The group is false until the player is switched, even for one who has paid. After that, the
    // tag "iaa" gives "iaa", or "iap" for a paying player, and another tag gives plain true.
    const auto group = [this](bool isSwitched, bool hasPaid, const char* tag) {
        user->SetUserTagGroupSwitched(isSwitched);
        user->SetUserTagGroupSwitchedByPaidUser(hasPaid);
        user->SetUserServerTag(tag);
        return NGameNetwork::GetSimpleCommonInfo()["changeGroup"];
    };
    EXPECT_EQ(group(false, true, "iaa"), JsonNode(false));
    EXPECT_EQ(group(true, false, "other"), JsonNode(true));
    EXPECT_EQ(group(true, false, "iaa"), JsonNode("iaa"));
    EXPECT_EQ(group(true, true, "iaa"), JsonNode("iap"));

    // The time is 22:13:20.123 UTC; 12600 seconds less, three and a half hours, make it 18:43:20.
    // The text carries seven digits of fraction and the offset.
    Clock::Stop(1'700'000'000'123, 1'000'000, -12'600);
    user->SetUserId("me");
    JsonNode info = JsonNode::Parse(R"({"old":1})");
    NGameNetwork::AddCommonFieldsToObj(info);
    EXPECT_EQ(info["client_time"].Text(), "2023-11-14T18:43:20.1230000-03:30");
    EXPECT_EQ(info["user_id"].Text(), "me");
    EXPECT_EQ(info["levelId"].Text(), "1");
    EXPECT_EQ(info["buildEnv"].Text(), "production");
}
