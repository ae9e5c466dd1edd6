/*
 * Fills the team and chat helpers with made-up data for samples of dialogs. Teams builds the list
 * of teams, Join makes the player leader of the first one and writes a short chat, and Write adds
 * more lines. Messages go through NBrandHelper's cache, which Join empties, so Join has to come
 * before Write.
 */
#include "events/teams/BrandChatSample.h"

#include "core/text/FormText.h"
#include "core/time/NTimeUtils.h"
#include "events/teams/NBrandHelper.h"
#include "runtime/NGameRuntime.h"
#include "userdata/NUserData.h"
#include "userdata/teams/NBrandData.h"

static constexpr const char* people[] = {"Tilda", "Otto", "Bruno", "Hazel", "Felix", "Maja",
                                         "Remy",  "Wren", "Lars",  "Josie", "Otis",  "Stella"};

static NBrandInfo Team(int number, const char* name, int size) {
    // The number spreads the values: team 4 gets guild id 1208, badge 5 and a joining level of 25
    // + 4 % 3 * 10 = 35.
    NBrandInfo team{.badge_id = number + 1,
                    .guild_id = NumberText(number + 1204),
                    .name = name,
                    .desp = "We play in the evening and help each other",
                    .min_join_level = 25 + number % 3 * 10,
                    .current_member_count = size,
                    .max_member_count = 30,
                    .allow_join = NBrandInfo::Open,
                    .weekly_help_count = size * 7,
                    .extra = NCommonExtra{number + 1}};
    // The leader comes first, which Join relies on when it puts the player in his place. Levels
    // fall by 17 a member, so the last of thirty has 640 - 29 * 17 = 147.
    for (int i = 0; i < size; ++i)
        team.member_info.push_back({.user_id = Format("member{0}", i),
                                    .nick_name = people[i % std::size(people)],
                                    .avatar = NumberText(i % 10 + 1),
                                    .role = i == 0 ? "leader" : "member",
                                    .level = 640 - i * 17,
                                    .weekly_help_count = (i * 7) % 23,
                                    .avatar_frame = NumberText(i % 3 + 1),
                                    .info = NExtraMemberInfo{i == 2}});
    return team;
}

std::vector<NBrandInfoSimple> BrandChatSample::Teams() {
    std::vector<NBrandInfoSimple> teams;
    const char* names[] = {"The Hedgehogs", "Tea at Five",   "Muddy Boots",    "Seven Teapots",
                           "Lazy Sundays",  "Cats on Roofs", "Sunflower Hill", "Second Breakfast"};
    // Sizes fall by three from 30, so the eighth team has 30 - 21 = 9 members.
    for (int i = 0; const char* name : names) teams.push_back(Team(i, name, 30 - i * 3)), ++i;
    return teams;
}

static NBrandChatInfo Message(int ago, const char* writer, int type) {
    // The number is one above the latest the helper reports, so a message has to be added before
    // the next is made, or both would get the same.
    return {.global_seq_id = NBrandHelper::latestChatSeqID() + 1,
            .user_id = writer,
            .msg_type = type,
            .create_time = NTimeUtils::StableServerTime() - ago};
}

static void Say(const char* writer, int ago, const char* words) {
    auto message = Message(ago, writer, NBrandChatInfo::Text);
    // Escaped because NBrandChatInfo::Content unescapes the text before it is shown.
    message.content = FormEscaped(words);
    NBrandHelper::AddCachedChatInfos({message}, true);
}

static void Ask(const char* writer, int progress) {
    auto message = Message(400, writer, NBrandChatInfo::Help);
    // The request takes its message's number as its id, so requests made one after the other stay
    // distinct.
    message.extra =
        JsonNode::Parse(Format(R"({{"support_id":{0},"cur_progress":{1},"max_progress":5,"creator":"{2}"}})",
                               message.global_seq_id, progress, writer));
    NBrandHelper::AddCachedChatInfos({message}, true);
}

void BrandChatSample::Join() {
    auto& user = *NGameRuntime::UserData();
    const std::string own = user.GetUserId();
    auto team = Teams().front();
    // Only the id changes and the role stays "leader", so GetSelfRole, which searches by id, gives
    // the same role as the one saved below.
    team.member_info[0].user_id = own;
    NBrandHelper::ResetCachedChatInfos();
    user.BrandData().SaveBrandInfo(team.guild_id, "leader");
    user.BrandData().SetEnterChatSeqId(1);
    user.BrandData().TakeFirstJoinGift();
    NBrandHelper::SetDetailData(team);
    NBrandHelper::SaveLastRefreshMemberData();
    NBrandHelper::Notes().activeMemberCount = 7;

    Say("member4", 90'000, "Good night, neighbours!");
    Say("member3", 1500, "Third place! Who plays for the tour tonight?");
    auto news = Message(1400, "member1", NBrandChatInfo::System);
    news.extra = JsonNode::Parse(R"({"sysType":1,"nick_name":"Otto"})");
    NBrandHelper::AddCachedChatInfos({news}, true);
    Ask("member2", 2);
    Say(own.c_str(), 30, "I'm in! See you at eight.");
}

void BrandChatSample::Write(int count) {
    const char* words[] = {"We can still make it this weekend!", "Tea break.",
                           "My cat walked over the screen and won the level. She is very proud of it, and so am I."};
    // Ages run from count down to 1 second, so the newest comes last. Messages 0, 3, 6 and so on
    // are by the first writer, the others by the second.
    for (int i = 0; i < count; ++i) Say(people[i % 3 == 0 ? 0 : 1], count - i, words[i % std::size(words)]);
}
