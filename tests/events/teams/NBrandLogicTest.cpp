// The player's side of teams, with real servers and neighbours moved by orders.
#include "events/rewards/mail/MailEvents.h"
#include "events/teams/BrandEvents.h"
#include "events/teams/NBrandHelper.h"
#include "events/teams/NBrandLogic.h"
#include "network/ServerTest.h"
#include "ui/PromptEvents.h"
#include "userdata/teams/NBrandData.h"

namespace {

// Plays the game's side against a server that the tests move with Tell. Found puts the player into
// a team of his own; Chat and the collected tips show what has reached him.
struct Teams : DeviceFolder, ServerTest {
    Teams() {
        SetRows("game_config", {{{"ID", "1"},
                                 {"BRAND_MEMBER_MAX", "9"},
                                 {"BRAND_ENERGY_LIMIT", "10"},
                                 {"RECOMMEND_BRAND_NUM", "9"},
                                 {"BRAND_ENERGY_COOLDOW", "3600"}}});
        SetRows("player_name", {{{"ID", "1"}, {"EN_NAME", "Ann"}},
                                {{"ID", "2"}, {"EN_NAME", "Ben"}},
                                {{"ID", "3"}, {"EN_NAME", "Cid"}},
                                {{"ID", "4"}, {"EN_NAME", "Dot"}},
                                {{"ID", "5"}, {"EN_NAME", "Eve"}},
                                {{"ID", "6"}, {"EN_NAME", "Flo"}}});
        town = std::make_unique<GameServer>(GameServer::Setup{.neighbours = 6});  // five of them have a team
        NGameConfig::UseServer(town->address);
        user->SetUserName("Zoe");
        StartLogic<NBrandLogic>();
        LogIn();
        NGameRuntime::Instance()->SetHasLoggedIn(true);
        // The id comes from the network, so it can be set only after the log-in. From then on the
        // game and the server mean the same player.
        user->SetUserId(Network().uid);
        // Each tip is followed by a space, so the expected texts end in one, and a tip that came
        // twice would show.
        NEventManager::Instance()->Listen<PromptShowTip>([this](const auto& event) { seen += event.text + " "; });
    }
    // Returns when the answers are in. A plain Send leaves the question on its way, which the last
    // two tests need.
    template <class T>
    void SendAndWait(const T& event) {
        Send(event);
        Answers();
    }
    void Found() { SendAndWait(CreateBrand{.Name = "Us", .Logo = 3, .CanJoin = NBrandInfo::Open}); }
    static std::string Chat() {
        std::string text;
        for (const auto& message : NBrandHelper::CachedChatInfos()) text += message.Content() + "|";
        return text;
    }

    std::unique_ptr<GameServer> town;
};

}  // namespace

TEST_F(Teams, WhatOthersWriteAndAskForComesByItself) {
    Found();
    EXPECT_TRUE(user->BrandData().IsOwner());
    ASSERT_EQ(town->Tell("enter Flo Us"), "");
    town->Tell("write Flo tea & cake🍰");
    town->Tell("ask Flo");
    Frames(80);  // the first look comes after six seconds
    Answers();
    EXPECT_EQ(NBrandHelper::latestChatSeqID(), 4);
    EXPECT_EQ(NBrandHelper::GetChatMemberInfo(NBrandHelper::CachedChatInfos().back().user_id)->nick_name, "Flo");
    EXPECT_EQ(NBrandHelper::unreadMsgCount(), 2);

    // A copy, since the list changes once the request has been helped, and its last entry is then
    // another one.
    const NBrandChatInfo request = NBrandHelper::CachedChatInfos().back();
    SendAndWait(HelpSupport::Create(&request));
    EXPECT_EQ(NBrandHelper::GetSupportInfo(request.user_id)->cur_progress, 1);
    SendAndWait(HelpSupport::Create(&request));
    EXPECT_NE(NBrandHelper::CachedChatInfos().back().global_seq_id, request.global_seq_id)
        << "it can't be helped twice";
    SendAndWait(SendChatMsg::Create("thanks + bye"));
    // The cake sign is gone, while & and + come through the escaping as they were. The request no
    // longer stands between the two texts.
    EXPECT_TRUE(Chat().ends_with("tea & cake|thanks + bye|")) << Chat();
}

TEST_F(Teams, HeartsThatComeAreLookedForInTheInbox) {
    Found();
    ASSERT_EQ(town->Tell("enter Flo Us"), "");
    int looks = 0;
    NEventManager::Instance()->Listen<MailFetchFromServer>([&looks](const auto&) { ++looks; });
    SendAndWait(RequestHelp::Create());
    SendAndWait(GetSupportInfo::Create());
    EXPECT_EQ(looks, 0);
    town->Tell("help Flo");
    SendAndWait(GetSupportInfo::Create());
    // Asked twice after one gift: only progress that has grown since the last answer sends the
    // game to the inbox.
    SendAndWait(GetSupportInfo::Create());
    EXPECT_EQ(looks, 1);
}

TEST_F(Teams, WhatIsLostOnTheWayIsSaid) {
    const auto isSaid = [this](const auto& event) {
        town->Tell("fail guild 500");
        // The comparison is with the whole text, so older tips have to go first. A second tip
        // fails the test as well as none.
        seen.clear();
        SendAndWait(event);
        town->Tell("good");
        return seen == "TID_UI_NO_NETWORK_SYSTEM_DESC ";
    };
    // These two are sent without a team, the ones after Found with one, hence the order.
    EXPECT_TRUE(isSaid(CreateBrand{.Name = "Us", .Logo = 3, .CanJoin = NBrandInfo::Open}));
    EXPECT_TRUE(isSaid(QuickJoinBrand()));
    Found();
    EXPECT_TRUE(isSaid(SendChatMsg::Create("Hello")));
    EXPECT_TRUE(isSaid(RequestHelp()));
    EXPECT_TRUE(isSaid(OnQuitBrand::Create(user->GetUserId())));
}

TEST_F(Teams, WhoIsNoMemberAnyMoreIsToldOnce) {
    std::vector<NBrandInfo> teams;
    NEventManager::Instance()->Listen<OnGetRecommendBrandResult>([&](const auto& event) { teams = *event.BrandList; });
    SendAndWait(GetRecommendBrandInfo());
    ASSERT_EQ(teams.size(), 1u);
    SendAndWait(JoinBrand::Create(&teams[0]));
    EXPECT_EQ(NBrandHelper::DetailData()->name, teams[0].name);
    EXPECT_FALSE(user->BrandData().IsOwner());
    // Goes past the game's logic, so the game's own data still says that he is a member.
    Network().LeaveBrand({teams[0].guild_id, false, Network().uid}, {});  // by another device
    Answers();
    // Only empties the collected tips.
    Seen();
    // Three questions are out before the first answer is in, and each finds him outside the team.
    // Together they may bring a single tip.
    Send(GetBrandInfo());
    Send(GetSupportInfo());
    SendAndWait(GetChatList());
    EXPECT_EQ(Seen(), "TID_CODE_BRAND_EXPELLED_INFO ");
    EXPECT_FALSE(user->BrandData().IsInBrand());
}

TEST_F(Teams, WhatWasAskedInTheOldTeamIsNotHeardInTheNextOne) {
    Found();
    Send(GetChatList());
    Send(CheckBrand());
    user->BrandData().QuitBrand();
    NBrandHelper::ResetCachedChatInfos();
    // Only now do the answers arrive, when their team is left and the cache is empty. They must
    // neither bring the membership back nor fill the chat.
    Answers();
    EXPECT_FALSE(user->BrandData().IsInBrand());
    EXPECT_EQ(Chat(), "");
}
