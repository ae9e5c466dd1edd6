/*
 * Tests a team's chat as the player sees it, and the form escaping of text. Messages made by hand
 * go through AddCachedChatInfos, which drops what must not show, and are read back as ids in the
 * order of the cache. NBrandHelper also keeps the hidden messages, the mark up to which the player
 * has read and the newest request of a member, so a test sets these first and then looks at their
 * effect on a batch.
 */
#include "core/text/FormText.h"
#include "events/teams/BrandEvents.h"
#include "events/teams/NBrandHelper.h"
#include "userdata/PlayerTest.h"
#include "userdata/teams/NBrandData.h"

namespace {

using Message = NBrandChatInfo;

struct TeamChat : DeviceFolder, PlayerTest {
    TeamChat() {
        user->SetUserId("me");
        user->BrandData().SaveBrandInfo("t", "member");
    }
    static Message Words(long long id, const char* writer = "ben") { return {id, writer, Message::Text, "hi"}; }
    // A change in the team comes as a system message whose kind and name are in the JSON. Format
    // turns the doubled braces into single ones.
    static Message News(long long id, const char* about, int type = NBrandChatSysInfo::Joined) {
        Message message{id, about, Message::System};
        message.extra = JsonNode::Parse(Format(R"({{"sysType":{0},"nick_name":"Ben"}})", type));
        return message;
    }
    static std::string Shown() {
        std::string ids;
        for (const auto& message : NBrandHelper::CachedChatInfos()) ids += NumberText(message.global_seq_id) + " ";
        return ids;
    }
};

}  // namespace

TEST_F(TeamChat, KeepsWhatMayBeSeenOnce) {
    user->BrandData().SetEnterChatSeqId(3);
    // 2 is dropped because it lies before the player's entry at 3, while the words of 1 stay
    // although they are older still. 5 is of a type that isn't shown.
    NBrandHelper::AddCachedChatInfos({Words(1), News(2, "ben"), News(3, "me"), News(4, "ben"), News(5, "ben", 5)},
                                     true);
    EXPECT_EQ(Shown(), "1 3 4 ") << "the player hears of others from his own entry on";
    EXPECT_EQ(NBrandHelper::latestChatSeqID(), 5) << "or it would be asked for again";
    NBrandHelper::AddCachedChatInfos({News(4, "ben"), News(5, "ben", 5), Words(6)}, false);
    EXPECT_EQ(Shown(), "1 3 4 6 ") << "two answers may bring the same";
}

TEST_F(TeamChat, WhoComesGoesOrLeadsChangesTheTeam) {
    int asked = 0;
    NEventManager::Instance()->Listen<GetBrandInfo>([&](const auto&) { ++asked; });
    NBrandHelper::UpdateChatMemberInfos({{"ben", "Ben"}});
    NBrandHelper::AddCachedChatInfos({News(1, "ben")}, true);
    NBrandHelper::AddCachedChatInfos({Words(2)}, false);
    EXPECT_EQ(asked, 0);
    NBrandHelper::AddCachedChatInfos({News(3, "ben", NBrandChatSysInfo::Left)}, false);
    NBrandHelper::AddCachedChatInfos({News(4, "me", NBrandChatSysInfo::NewLeader)}, false);
    EXPECT_EQ(asked, 2);
}

TEST_F(TeamChat, HidesWhatThePlayerHasHiddenAlsoNextTime) {
    NBrandHelper::AddCachedChatInfos({Words(12), Words(13), Words(40)}, true);
    const auto hide = [](size_t at) { NBrandHelper::AddInvisibleChatInfo(NBrandHelper::CachedChatInfos()[at], true); };
    // Each call looks into the list as it is by then: the first takes out 12, so place 1 is 40 and
    // no longer 13.
    hide(0), hide(1);
    EXPECT_EQ(Shown(), "13 ");
    NBrandHelper::ResetCachedChatInfos();
    NBrandHelper::LoadInivisibleMsgs();
    NBrandHelper::AddCachedChatInfos({Words(12), Words(13), Words(40)}, true);
    EXPECT_EQ(Shown(), "13 ");

    user->BrandData().SaveBrandInfo("../x", "member");
    // The file is named after the team and the user, so a team id with a path in it must not put
    // one outside the folder.
    NBrandHelper::WriteInivisibleMsgs();
    EXPECT_FALSE(files::Exists(path + "/../x_me"));
}

TEST_F(TeamChat, CountsWhatIsUnread) {
    EXPECT_EQ(NBrandHelper::unreadMsgCount(), 0);
    NBrandHelper::ReadMsg(10);
    NBrandHelper::AddCachedChatInfos({Words(8), News(11, "me"), Words(12), Words(9)}, true);
    // 8 and 9 lie below the mark of 10, though 9 came last. 11 and 12 are left, as news counts as
    // well as words.
    EXPECT_EQ(NBrandHelper::unreadMsgCount(), 2);
    NBrandHelper::ReadMsg();
    EXPECT_EQ(NBrandHelper::unreadMsgCount(), 0);
    NBrandHelper::ResetCachedChatInfos();
    NBrandHelper::AddCachedChatInfos({Words(1)}, true);
    EXPECT_EQ(NBrandHelper::unreadMsgCount(), 1) << "in a younger team";
}

TEST_F(TeamChat, ShowsTheNewestRequestOfEachMemberWhileItIsOpen) {
    const auto ask = [](long long id, int progress, int time) {
        Message message{id, "ben", Message::Help};
        message.create_time = time;
        message.extra = JsonNode::Parse(
            Format(R"({{"support_id":{0},"cur_progress":{1},"max_progress":5,"creator":"ben"}})", id, progress));
        return message;
    };
    NBrandHelper::AddSupportInfo({"t", "ben", 2, 1, 5, 200});
    EXPECT_FALSE(NBrandHelper::AddSupportInfo({"t", "ben", 1, 0, 5, 100}));
    EXPECT_EQ(NBrandHelper::GetSupportInfo(std::string("ben"))->support_id, 2);
    NBrandHelper::AddCachedChatInfos({ask(1, 0, 100), ask(2, 0, 200)}, true);
    EXPECT_EQ(Shown(), "2 ");
    // The request that was replaced comes back, so the answer is 2 although 3 was handed in.
    EXPECT_EQ(NBrandHelper::AddSupportInfo({"t", "ben", 3, 5, 5, 300})->support_id, 2);
    NBrandHelper::AddCachedChatInfos({ask(3, 5, 300)}, false);
    NBrandHelper::RefrshCachedChatInfos();
    EXPECT_EQ(Shown(), "") << "the last one is complete";
}

TEST_F(TeamChat, TheNextRequestForHelpHasToWait) {
    SetRows("game_config", {{{"ID", "1"}, {"BRAND_ENERGY_COOLDOW", "3600"}}});
    EXPECT_EQ(NBrandHelper::RequestCD(), 0);
    user->BrandData().RequestForHelp(5);
    Clock::Advance(3599.5);
    // Half a second is left and still counts as 1, so 0 means that the wait is over.
    EXPECT_EQ(NBrandHelper::RequestCD(), 1);
    Clock::Advance(0.6);
    EXPECT_EQ(NBrandHelper::RequestCD(), 0);
}

TEST(FormText, BrokenEscapesStayAsTheyAre) {
    // A sign is no hex digit, so %-1 stays. C3 A4 are the two bytes of one letter in UTF-8.
    const std::pair<const char*, const char*> cases[] = {
        {"tea+%26+cake", "tea & cake"}, {"100%", "100%"}, {"%4", "%4"}, {"%zz%-1", "%zz%-1"}, {"%C3%A4", "\xC3\xA4"}};
    for (const auto& [sent, meant] : cases) EXPECT_EQ(FormUnescaped(sent), meant);
    EXPECT_EQ(FormEscaped("tea & cake+"), "tea+%26+cake%2B");
}
