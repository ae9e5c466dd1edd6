// What the save keeps of the player himself: his looks, photos, habits and mails.
#include "PlayerTest.h"
#include "analytics/PlayerRecords.h"
#include "engine/base/Log.h"
#include "events/mini/review/UserAchievement.h"
#include "events/rewards/album/AlbumEvents.h"
#include "home/rooms/NOwnedHousesData.h"
#include "tables/ItemTables.h"
#include "tables/PlayerTables.h"
#include "tables/StoryTables.h"
#include "userdata/analytics/NUserAnalysisData.h"
#include "userdata/analytics/NUserTypeData.h"
#include "userdata/mini/NReviewData.h"
#include "userdata/queries/BadWords.h"
#include "userdata/queries/Pictures.h"
#include "userdata/rewards/NAlbumData.h"
#include "userdata/rewards/NGameFriendsSendHeartData.h"
#include "userdata/rewards/NPetData.h"
#include "userdata/rewards/NProfileData.h"
#include "userdata/rewards/NRecruitData.h"
#include "userdata/rewards/NUserMailData.h"
#include "userdata/story/NStoryMailData.h"

using namespace NGameTableTools;

namespace {

struct Player : PlayerTest {
    // Gives "none" for an empty row, so a failed lookup shows as a plain difference instead of a
    // dereferenced null.
    static std::string IdOf(TableRow<NTableAlbum> album) { return album ? std::to_string(album->Id) : "none"; }
};

}  // namespace

TEST_F(Player, OwnsThePicturesAndFramesOfEverybody) {
    SetRows("player_avatar", {{{"ID", "1"}, {"TYPE", "normal"}, {"ORDER", "5"}, {"IS_OBTAINED", "1"}},
                              {{"ID", "2"}, {"TYPE", "normal"}, {"ORDER", "3"}, {"ICON", "a/b"}},
                              {{"ID", "3"}, {"TYPE", "facebook"}, {"ORDER", "1"}}});
    SetRows("avatar_frame", {{{"ID", "6"}, {"TYPE", "normal"}, {"ORDER", "2"}},
                             {{"ID", "7"}, {"TYPE", "normal"}, {"ORDER", "3"}, {"IS_OBTAINED", "1"}}});
    NUserData& player = NGameRuntime::Instance()->CreateUserData();
    NProfileData& profile = player.profileData();
    // The lowest ORDER among the normal pictures wins, so it is 2 with order 3. Picture 3 has an
    // even lower one but is of another type.
    EXPECT_EQ(GetDefaultAvatarId(), 2);
    EXPECT_EQ(GetFaceBookAvatorId(), 3);
    EXPECT_EQ(profile.iconId(), 2);
    // The frame is chosen differently: 7 is the one marked as obtained, although 6 has the lower
    // ORDER.
    EXPECT_EQ(profile.FrameId(), 7);
    EXPECT_EQ(profile.ownedIconIdList(), std::vector{1});

    // A picture is accepted without a row in the table, whereas a frame needs one, as 8 shows
    // below. Adding something already owned returns false in both cases.
    EXPECT_TRUE(profile.AddOwnedIcon(9));
    EXPECT_FALSE(profile.AddOwnedIcon(9));
    EXPECT_TRUE(profile.IsNewAvatar(9));
    EXPECT_FALSE(profile.AddFrame(7));
    EXPECT_FALSE(profile.AddFrame(8));
    EXPECT_TRUE(profile.AddFrame(6));
    // Only the first visit to an owned frame returns true, since it takes away the mark of being
    // new.
    EXPECT_TRUE(profile.VisitFrame(6));
    EXPECT_FALSE(profile.VisitFrame(6));
    EXPECT_FALSE(profile.VisitFrame(8));

    profile.SetIconId(9);
    // Loading replaces the lists by those of the save and then appends what everybody owns, hence
    // 2 before 1 and 6 before 7. Picture 9 is not in the save, so the chosen picture falls back to
    // the default, and nothing loaded counts as new.
    player.FromJson(JsonNode::Parse(R"({"_profileData":{"_ownedIconIdList":["2"],"_ownFrameList":["6"]}})"));
    EXPECT_EQ(profile.ownedIconIdList(), (std::vector{2, 1}));
    EXPECT_EQ(profile.OwnFrameLis(), (std::vector{6, 7}));
    EXPECT_FALSE(profile.HasNewAvatar() || profile.HasNewFrame());
    EXPECT_EQ(profile.iconId(), 2);

    SetRows("item", {{{"ID", "1"}, {"TYPE_PARAM", "2"}}, {{"ID", "2"}, {"TYPE_PARAM", "cat"}}});
    EXPECT_EQ(GetAvatarIconPath(NTableManager::GetItemByID(1)), "a/b");
    // The item's parameter has to be the ID of a picture; "cat" is none and gives an empty path.
    EXPECT_EQ(GetAvatarIconPath(NTableManager::GetItemByID(2)), "");
    EXPECT_EQ(GetPlayerAvatarByIcon("a/b")->Id, 2);
    std::string name;
    EXPECT_TRUE(IsAvatarTemplate("Icon/avatars/prefabs/cat", name));
    EXPECT_EQ(name, "cat");
    // The folder name is matched with its case, and "prefabs" needs a folder in front of it. A
    // path that fails leaves the name empty.
    EXPECT_FALSE(IsAvatarTemplate("Icon/avatars/Prefabs/cat", name));
    EXPECT_FALSE(IsAvatarTemplate("prefabs/cat", name));
    EXPECT_EQ(name, "");

    EXPECT_EQ(player.PetData().PetName(), "TID_STORY_NAME_CORGI");
    player.PetData().SetPetName("Rex");
    // Until the player picks a name, the pet has a text key in its place.
    EXPECT_EQ(player.PetData().PetName(), "Rex");
}

TEST_F(Player, HasAnAvatarThatNoServerHearsOf) {
    StartLogic();
    // Has to exist before the message is sent, or the line it looks for would be missed.
    const LogCapture log;
    Send(UserSyncCurAvatar::Create(3));
    EXPECT_TRUE(log.Has("Wrong proto type! Msg.SetAvatarReq"));
}

TEST_F(Player, CollectsPhotosInAlbums) {
    // A column can hold several photos separated by commas, and columns may be left out, as
    // PHOTO_ID_2 is here. Album 1 is complete with a, b and c.
    SetRows("album", {{{"ID", "1"},
                       {"ORDER", "5"},
                       {"TYPE", "main"},
                       {"PHOTO_ID_1", "a,b"},
                       {"PHOTO_ID_3", "c"},
                       {"REWARD_CHEST_ID", "7"}},
                      {{"ID", "2"}, {"ORDER", "2"}, {"ALBUM_TITLE", "two"}, {"PHOTO_ID_2", "d"}},
                      {{"ID", "3"}, {"ORDER", "1"}, {"PHOTO_ID_1", "c,"}}});
    SetRows("photo", {{{"ID", "a"}, {"RESOURCE", "pic/a"}}, {{"ID", "x"}, {"RESOURCE", "_null"}}});
    Note<NGB_SendAlbumPhotoBi>([](const auto& e) { return e.photo_id + ":" + e.album_title + ":" + e.slot; });
    Note<ClaimedAlbum>([](const auto&) { return "claimed"; });
    NAlbumData& photos = user->albumData();
    // A photo whose resource is "_null" is refused. One without a row, such as c, is accepted the
    // first time.
    EXPECT_FALSE(photos.AddPhoto("x"));
    EXPECT_TRUE(photos.AddPhoto("c"));
    EXPECT_FALSE(photos.AddPhoto("c"));
    EXPECT_TRUE(photos.AddPhoto("d"));
    EXPECT_EQ(Seen(), "c::main d:two: ");
    EXPECT_EQ(IdOf(photos.NewestAlbum()), "2");
    // Albums 1 and 3 both list c. The first in the table is found, although 3 has the lower ORDER.
    EXPECT_EQ(IdOf(GetAlbumByPhoto("c")), "1");
    EXPECT_EQ(IdOf(GetAlbumByPhoto("x")), "none");

    // The query also acts: a complete album without a chest is claimed on the way, and the search
    // goes on for one that has a reward to show.
    EXPECT_EQ(IdOf(photos.ClaimableAlbum()), "none");
    EXPECT_EQ(Seen(), "claimed ");  // the second one, which has no chest
    // Album 1 still lacks a and b, which gives -1. Once claimed it gives 1.
    EXPECT_EQ(photos.AlbumClaimState(1), -1);
    photos.AddPhoto("a");
    photos.AddPhoto("b");
    Seen();
    EXPECT_EQ(IdOf(photos.ClaimableAlbum()), "1");
    // The second call must do nothing, so a single "claimed" is seen.
    for (int i = 0; i < 2; ++i) photos.ClaimAlbum(1);
    EXPECT_EQ(Seen(), "claimed ");
    EXPECT_EQ(photos.AlbumClaimState(1), 1);
    EXPECT_EQ(photos.AlbumClaimState(3), -1);  // nobody can collect the photo behind its comma

    EXPECT_TRUE(photos.IsNewAlbum(1));
    photos.OpenAlbum(1);
    EXPECT_FALSE(photos.IsNewAlbum(1));
    // Clears the pending change, so that the check below answers for OpenPhoto alone.
    user->DoNotifyDataChange();
    photos.OpenPhoto("d");
    EXPECT_TRUE(user->ShouldNotifyDataChange()) << "else it is new again at the next start";
    EXPECT_EQ(IdOf(photos.NewestAlbum()), "none");
}

TEST_F(Player, GetsThePhotosOfStoriesPassedLongAgo) {
    SetRows("room", {{{"ID", "2"}}, {{"ID", "3"}}});
    SetRows("photo", {{{"ID", "a"}, {"RESOURCE", "pic/a"}}, {{"ID", "b"}, {"RESOURCE", "pic/b"}}});
    SetRows("story_content", {{{"ID", "1"}, {"UI_BG_RES", "pic/a"}}, {{"ID", "2"}, {"UI_BG_RES", "pic/b"}}});
    // A photo is reached in steps: the story's dialogs name a content row, its background picture
    // names the resource, and the photo with that resource is added. The first story has its
    // dialog in column 2, so an empty column 1 must not end the search.
    SetRows("story", {{{"ID", "opened"}, {"TRIGGER", "7"}, {"TRIGGER_PARA", "2"}, {"DIALOG_2", "1"}},
                      {{"ID", "locked"}, {"TRIGGER", "7"}, {"TRIGGER_PARA", "3"}, {"DIALOG_1", "2"}},
                      {{"ID", "level"}, {"TRIGGER", "1"}, {"TRIGGER_PARA", "2"}, {"DIALOG_1", "2"}},
                      {{"ID", "festive"}, {"TRIGGER", "14"}, {"TRIGGER_PARA", "2"}}});
    Read(R"({"_ownedHouses":{"houses":[{"houseId":1,"rooms":[{"roomId":2,"furnitureGroups":[]}]}],
            "ownedFurnitureGroupIds":[],"ownedFurnitureIds":[]}})");
    user->SetCurrentRunningStory("opened");  // the game ended while it was told
    user->albumData().CheckAlbumData();
    // A story that is still running is not passed, even though its room is open. Otherwise the
    // player would miss the rest of it.
    EXPECT_TRUE(user->GetPassedStories().empty());
    user->SetCurrentRunningStory("");
    user->albumData().CheckAlbumData();
    EXPECT_EQ(user->GetPassedStories(), std::vector<std::string>{"opened"});
    EXPECT_EQ(user->albumData().NewestPhoto()->Id, "a");

    // The story with trigger 14 waits until the room's blueprint was displayed; owning the room is
    // not enough.
    user->ownedHouses().getUnlockedRoom(NTableManager::GetRoomByID(2))->MarkBlueprintDisplayed();
    user->albumData().CheckAlbumData();  // that of a festival's room comes until the player was there
    EXPECT_EQ(user->GetPassedStories(), (std::vector<std::string>{"opened", "festive"}));
}

TEST_F(Player, BelongsToSegmentsByWhatHeBuys) {
    // The second condition is filled in only if a second pack is given; otherwise its type is
    // "_null".
    const auto condition = [](const char* id, const char* tag, const char* type1, const char* pack1,
                              const char* pack2 = "") {
        return Row{{"ID", id},
                   {"TAG_ID", tag},
                   {"CONDITION_TYPE_1", type1},
                   {"CONDITION_PARAM_1", pack1},
                   {"CONDITION_TYPE_2", *pack2 ? "not_buy_iap_id" : "_null"},
                   {"CONDITION_PARAM_2", pack2}};
    };
    // In a group the lowest ORDER is the best tag: big, then middle, then small.
    SetRows("tag", {{{"ID", "small"}, {"GROUP", "pay"}, {"ORDER", "5"}},
                    {{"ID", "big"}, {"GROUP", "pay"}, {"ORDER", "2"}},
                    {{"ID", "middle"}, {"GROUP", "pay"}, {"ORDER", "3"}}});
    // Tag "small" has two rows, and either will do. Within a row both conditions must be met:
    // buying 102 and not buying 103.
    SetRows("tag_condition",
            {condition("1", "small", "buy_iap_id", "101"), condition("2", "small", "buy_iap_id", "102", "103"),
             condition("3", "big", "buy_iap_id", "500"), condition("4", "middle", "buy_iap_id", "300")});
    // Relation 1 asks for all conditions and 2 for any of them, so "both" needs payer and big
    // while "payer" needs small or big. An empty list under relation 2 matches everybody, and
    // relation 3 matches nobody.
    SetRows("user_type", {{{"ID", "both"},
                           {"ORDER", "2"},
                           {"CONDITION_RELATION", "1"},
                           {"CONDITION_TYPE_1", "user_type"},
                           {"CONDITION_PARAM_1", "payer"},
                           {"CONDITION_TYPE_2", "tag"},
                           {"CONDITION_PARAM_2", "big"}},
                          {{"ID", "payer"},
                           {"ORDER", "4"},
                           {"CONDITION_RELATION", "2"},
                           {"CONDITION_TYPE_1", "tag"},
                           {"CONDITION_PARAM_1", "small"},
                           {"CONDITION_TYPE_2", "tag"},
                           {"CONDITION_PARAM_2", "big"}},
                          {{"ID", "all"}, {"ORDER", "9"}, {"CONDITION_RELATION", "2"}},
                          {{"ID", "nobody"}, {"CONDITION_RELATION", "3"}}});
    SetRows("user_type_rules_config", {{{"ID", "1"}, {"USER_TYPE", "all"}, {"BEGINNER_PACK_LINE", "7"}},
                                       {{"ID", "2"}, {"USER_TYPE", "both"}},
                                       {{"ID", "3"}, {"USER_TYPE", "payer"}, {"BEGINNER_PACK_LINE", "8"}}});
    Note<NGB_UserType>([](const auto& e) { return e.target; });
    NUserTypeData& types = user->UserTypeData();
    types.TryTriggerPara("buy_iap_id", "101");
    EXPECT_EQ(types.UserTypeString(), "");  // the first start
    EXPECT_FALSE(types.GetRule("beginner_pack_line"));

    // Loading assigns the segments, but that alone must not mark the save as changed.
    EXPECT_FALSE(Changes([&] { Read("{}"); }));
    EXPECT_EQ(types.UserTypeString(), "all-");
    EXPECT_EQ(types.GetRule("beginner_pack_line")->Id, 1);
    // There is no such column among the rules, so the answer is empty.
    EXPECT_FALSE(types.GetRule("other"));
    types.TryTriggerPara("not_buy_iap_id", "103");
    EXPECT_EQ(Seen(), "");
    const std::string half = user->Document().Print();
    // Half of a condition was met before the save. It has to survive loading, or buying 102 would
    // not complete the row.
    Read(half);
    types.TryTriggerPara("buy_iap_id", "102");
    EXPECT_EQ(Seen(), "payer-all- ");
    // Both "all" and "payer" have a rule with this column filled. Payer has ORDER 4 against 9 and
    // wins.
    EXPECT_EQ(types.GetRule("beginner_pack_line")->Id, 3);

    // The best tag of a group counts, and lower ones are no longer followed.
    types.TryTriggerPara("buy_iap_id", "500");
    EXPECT_EQ(Seen(), "payer-all-both- ");
    const JsonNode group = user->Document()["_userTypeData"]["_tags"]["pay"];
    EXPECT_EQ(group["_matchedTags"].Print(), R"(["small","big"])");
    EXPECT_TRUE(group["_matchingTags"].Has("middle"));
    JsonNode fresh = user->Document();
    // With the followed tags removed, loading would normally start them anew. "big" is already
    // matched and better than "middle", so the list stays empty.
    fresh.Find("_userTypeData")->Find("_tags")->Find("pay")->Set("_matchingTags", JsonNode::Object());
    user->FromJson(fresh);
    EXPECT_EQ(user->Document()["_userTypeData"]["_tags"]["pay"]["_matchingTags"].Count(), 0);
}

TEST_F(Player, ReceivesMails) {
    SetRows("story_mail",
            {{{"ID", "a"}, {"LEVEL", "5"}}, {{"ID", "b"}, {"LEVEL", "3"}}, {{"ID", "c"}, {"LEVEL", "3"}}});
    user->SetLevel(4);
    std::string order;
    NStoryMailData& letters = user->StoryMailData();
    // The loop ends when no letter is left for level 4. Each one has to be marked as claimed, or
    // the same letter would come back endlessly.
    while (const auto mail = letters.GetSmallestUnclaimed()) {
        order += mail->Id;
        letters.AddClaimedId(mail->Id);
    }
    // Equal levels keep the order of the table. Letter a needs level 5 and becomes available
    // exactly there.
    EXPECT_EQ(order, "bc");
    user->SetLevel(5);
    EXPECT_EQ(letters.GetSmallestUnclaimed()->Id, "a");

    NUserMailData& mails = user->userMailData();
    mails.AddConsumeIds({"1", "2", "1"});
    EXPECT_EQ(mails.ConsumedIds(), (std::vector<std::string>{"1", "2"}));
    // An ID that is already known must not cause another save, and neither must a flag set to the
    // value it has.
    EXPECT_FALSE(Changes([&] { mails.AddConsumeIds({"2"}); }));
    mails.RemoveConsumedId("1");
    EXPECT_FALSE(mails.IsConsumedId("1"));
    EXPECT_FALSE(Changes([&] { user->recruitData().SetNeedRecruit(false); }));
}

TEST_F(Player, SendsOneHeartADayToEachFriend) {
    SetClock("2024-03-06 05:00:00");
    NGameFriendsSendHeartData hearts;
    hearts.sendHeart("ann");
    // A second object stands for the next start. It knows only what sendHeart itself wrote to the
    // settings.
    NGameFriendsSendHeartData afterRestart;
    afterRestart.load();
    // The second argument is the daily limit: one heart was sent, so 1 refuses and 2 still allows.
    EXPECT_FALSE(afterRestart.canSendHeart("ann", 1));
    EXPECT_TRUE(afterRestart.canSendHeart("ann", 2));
    EXPECT_TRUE(afterRestart.canSendHeart("bob", 1));
    SetClock("2024-03-07 05:00:00");
    EXPECT_TRUE(afterRestart.canSendHeart("ann", 1));
    afterRestart.sendHeart("bob");
    // The first heart of a new day replaces yesterday's list, so ann is gone and only bob is kept
    // under the new date.
    EXPECT_EQ(Settings::GetText("nsl.csh.date") + Settings::GetText("nsl.csh.uisht"), R"(2024-03-07{"bob":1})");
}

TEST_F(Player, StartsTheGameOnManyDaysInARow) {
    NUserAnalysisData& launches = user->analysisData();
    for (int i = 0; i < 3; ++i) launches.ConstLaunch();
    launches.ResetConstLaunch();
    launches.ConstLaunch();
    // The reset starts a new run at 1, so one more launch makes 2. The length of the first run
    // stays at 3.
    EXPECT_EQ(launches.constLaunchDay(), 2);
    EXPECT_EQ(launches.firstConstLaunchDay(), 3);

    Read(R"({"_dataCreateVersion":"60"})");
    launches.ConstLaunch();
    // This save has a version but no launch records, so its first start is unknown and its first
    // run counts as over.
    EXPECT_EQ(launches.firstLaunchTime(), 0);
    EXPECT_TRUE(launches.firstConstLaunchEnded());
}

TEST_F(Player, MayNotHaveEveryName) {
    SetRows("bad_words", {{{"ID", "1"}, {"VALUE", "bolt"}}, {{"ID", "2"}, {"VALUE", "ok"}, {"STRICT", "1"}}});
    // Case is ignored, 0 passes for o, and 1 or i for l. An ordinary word is found inside longer
    // ones; a STRICT word has to stand alone between spaces.
    for (const char* bad : {"BOLT", "b0lt", "the bo1t", "boit", "thunderbolts", "nice  0k"})
        EXPECT_TRUE(IsNickNameBadWord(bad)) << bad;
    // A word split by a space or hyphen is not joined again. Neither "!" nor a tab separates
    // words, so the strict "ok" is not found next to them.
    for (const char* good : {"b-olt", "okay", "ok!", "nice \tok", "bo lt", "", "  "})
        EXPECT_FALSE(IsNickNameBadWord(good)) << good;
    SetRows("bad_words", {{{"ID", "1"}, {"VALUE", "okay"}}});
    EXPECT_FALSE(IsNickNameBadWord("okay"));  // from the next start on
}

TEST_F(Player, MayUseHisOwnName) {
    LoadGameRows("bad_words");
    // Some of these contain a word that is refused alone: "Yamashita" holds "shit" and "Ignazio"
    // holds "nazi". The list below must still catch the same words in "bullsh1t" and "neonazi", so
    // a change to the table has to satisfy both.
    for (const char* name : {"Yamashita", "Siriporn", "Ignazio", "Nazim", "the therapist", "en retard", "Scunthorpe"})
        EXPECT_FALSE(IsNickNameBadWord(name)) << name;
    for (const char* name : {"Shit", "bullsh1t", "neonazi", "rapists", "motherfucker", "the porno"})
        EXPECT_TRUE(IsNickNameBadWord(name)) << name;
}

TEST_F(Player, LooksBackOnHisYear) {
    const auto keyword = [](const char* id, const char* type, const char* param, const char* order) {
        return Row{{"ID", id}, {"TEXT", id}, {"CONDITION_TYPE", type}, {"CONDITION_PARAM", param}, {"ORDER", order}};
    };
    SetRows("feature", {{{"ID", "1"}, {"IS_BEAUTY_ON", "1"}}});
    SetRows("furniture_group", {{{"ID", "101"}, {"ROOM_ID", "1"}}, {{"ID", "301"}, {"ROOM_ID", "3"}}});
    SetRows("room", {{{"ID", "1"}, {"TYPE", "main"}},
                     {{"ID", "2"}, {"TYPE", "main"}, {"IS_FORESHOW", "1"}},
                     {{"ID", "3"}, {"TYPE", "festival"}},
                     {{"ID", "4"}, {"TYPE", "pet"}},
                     {{"ID", "5"}, {"TYPE", "event"}}});
    SetRows("house", {{{"ID", "1"}, {"ROOM_1", "1"}, {"ROOM_2", "2"}}, {{"ID", "2"}}});
    // Writes a save with one furniture group in main room 1 and one in festival room 3, whose
    // state is the argument. Room 5 has no furniture at all. Doubled braces are literal ones for
    // Format.
    const auto open = [&](std::string_view stateInFestivalRoom) {
        const std::string group =
            R"({{"furnitureGroupId":{0},"state":"{1}","selectShowId":1,"ownedSelectShowIds":[1]}})";
        Read(Format(R"({{"_finishedLevel":"40","_ownedHouses":{{"houses":[{{"houseId":1,"rooms":[
                    {{"roomId":1,"furnitureGroups":[{0}]}},{{"roomId":5,"furnitureGroups":[]}}]}},{{"houseId":2,"rooms":[
                    {{"roomId":3,"furnitureGroups":[{1}]}}]}}],"ownedFurnitureGroupIds":[],"ownedFurnitureIds":[]}}}})",
                    Format(group, 101, "decorated"), Format(group, 301, stateInFestivalRoom)));
    };
    NReviewData& review = user->ReviewData();
    open("decorated");
    // The figures are counted from the save by this call, so it has to be repeated after each
    // open().
    review.InitLocalData();
    EXPECT_EQ(review.Keyword(), "");
    EXPECT_EQ(review.UnlockMainRoomCount(), 1);
    EXPECT_EQ(review.FestivalReserveCount(), 1);
    // Rooms 1 and 3 count. Room 5 has nothing in it to decorate and does not.
    EXPECT_EQ(review.DecoratedRoomCount(), 2);
    EXPECT_EQ(review.FurnitureCount(), 2);
    EXPECT_EQ(review.FinishedLevel(), 40);
    EXPECT_TRUE(review.IsHouse2Unlock());
    EXPECT_FALSE(review.IsPetRoomUnlock());
    open("unlocked");
    review.InitLocalData();
    // A festival room counts only with its furniture decorated; "unlocked" takes it out of both
    // figures.
    EXPECT_EQ(review.FestivalReserveCount(), 0);
    EXPECT_EQ(review.FurnitureCount(), 1);

    LogCapture log;
    EXPECT_TRUE(review.IsMatchKeyword("decorate_all", ""));
    EXPECT_FALSE(review.IsMatchKeyword("pet_furniture", "0"));
    // A parameter that is no number matches nothing and is logged.
    EXPECT_FALSE(review.IsMatchKeyword("festival", "one"));
    EXPECT_TRUE(log.Has("param error in festival"));
    // No festival room is decorated now, so 3 does not match and 4 does. Of the matches 1, 2 and 4
    // the lowest ORDER is 1, shared by 2 and 4, and the choice is between these.
    SetRows("keyword", {keyword("1", "default", "", "2"), keyword("2", "default", "", "1"),
                        keyword("3", "festival", "1", "0"), keyword("4", "festival", "0", "1")});
    std::string chosen;
    for (int run = 1; run <= 20; ++run) {
        // A new UniqueId draws a new keyword, while asking again within the same event returns the
        // same one. Finding "24" in the row shows that both candidates were drawn.
        review.Open(EventState::Open, true, {.UniqueId = run});
        chosen += *review.GetKeyWord();
        EXPECT_EQ(review.GetKeyWord(), std::string(1, chosen.back()));
    }
    EXPECT_EQ(chosen.find_first_not_of("24"), std::string::npos);
    EXPECT_NE(chosen.find("24"), std::string::npos);

    UserAchievement figures;
    figures.FromJsonString(R"({"first_date":"2023-05-06T10:11:12Z","coin_gain":70})");
    review.InitRemoteData(figures);
    // Fills in what the server's answer left out, such as the boosters, which get a value from 50
    // to 59. The date and the 70 coins that did arrive are kept.
    review.GetLocalIfNeeded();
    EXPECT_EQ(review.FirstDate().ToText(), "2023-05-06 10:11:12");
    EXPECT_EQ(review.TotalCoin(), 70);
    EXPECT_TRUE(review.TotalCombineBooster() >= 50 && review.TotalCombineBooster() < 60);
    EXPECT_TRUE(review.Close());
    EXPECT_FALSE(review.RemoteDataReady());
    review.InitRemoteData(figures);
    // Closing a second time returns false and leaves the newly arrived data in place, whereas the
    // first time discarded it.
    EXPECT_FALSE(review.Close());
    EXPECT_TRUE(review.RemoteDataReady());
}
