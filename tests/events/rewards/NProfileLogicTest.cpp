/*
 * Tests the player's avatar and frame: how they are unlocked, chosen and replaced by a default.
 * Events such as UnlockIcon reach NProfileLogic, which changes the NProfileData that Record
 * returns; SetProfileSetted events are noted as set or new. The helper's lookups and the dialog
 * are tried against the same few table rows.
 */
#include "events/rewards/profile/NProfileHelper.h"
#include "events/rewards/profile/NProfileLogic.h"
#include "events/rewards/profile/ProfileEvents.h"
#include "sdk/SocialEvents.h"
#include "tables/PlayerTables.h"
#include "ui/GameDialogs.h"
#include "userdata/battlepass/NBattlePassData.h"
#include "userdata/rewards/NProfileData.h"

namespace {

constexpr int usual = 1, ofAccount = 2, ofFestival = 3;

struct Profile : GameDialogs {
    Profile() {
        SetRows("feature", {{{"ID", "1"}}});
        // Avatars 1, 2 and 5 belong to the player from the start, 3 has to be unlocked, and 4
        // depends on battle pass 1.
        SetRows("player_avatar",
                {{{"ID", "1"}, {"TYPE", "normal"}, {"IS_OBTAINED", "1"}, {"NAME", "cat"}, {"ICON", "Avatar/cat"}},
                 {{"ID", "2"}, {"TYPE", "facebook"}, {"IS_OBTAINED", "1"}},
                 {{"ID", "3"}, {"TYPE", "festival"}},
                 {{"ID", "4"}, {"TYPE", "battle_pass"}, {"TYPE_PARAM", "1"}, {"NAME", "fox"}, {"ICON", "Avatar/fox"}},
                 {{"ID", "5"}, {"TYPE", "normal"}, {"IS_OBTAINED", "1"}, {"NAME", "dog"}, {"ICON", "Avatar/dog"}}});
        SetRows("avatar_frame",
                {{{"ID", "1"}, {"TYPE", "normal"}, {"IS_OBTAINED", "1"}}, {{"ID", "8"}, {"TYPE", "festival"}}});
        // The user data is made anew after the tables are filled, and user must point to the new
        // object, since Record and the tests go through it.
        user = &NGameRuntime::Instance()->CreateUserData();
        StartLogic<NProfileLogic>();
        Note<SetProfileSetted>([](const auto& event) { return event.ifSetted ? "set" : "new"; });
    }
    NProfileData& Record() { return user->profileData(); }
};

}  // namespace

TEST_F(Profile, WhatIsGainedStaysAndIsToldOnce) {
    Record().SetIfProfileDataSetted(true);
    // The second round unlocks what is already there, so two notes are logged, not four.
    for (int time = 0; time < 2; ++time) {
        Send(UnlockIcon::Create(ofFestival));
        Send(UnlockAvatarFrame::Create(8));
    }
    EXPECT_EQ(Seen(), "new new ");
    EXPECT_FALSE(Record().ifProfileDataSetted());
    EXPECT_TRUE(Record().IsCollectedAvatar(ofFestival) && Record().IsNewAvatar(ofFestival));
    EXPECT_TRUE(Record().IsCollectedFrame(8) && Record().IsNewFrame(8));
    Send(UnlockIcon::Create(-1));
    Send(UnlockAvatarFrame::Create(-1));
    EXPECT_EQ(Seen(), "");
}

TEST_F(Profile, ThePictureOfAnAccountComesAndGoesWithIt) {
    using enum NSocialPlatformType;
    const auto after = [this](NSocialPlatformType platform, bool isConfirmed) {
        Send(SocialConfirmLogIn::Create(platform, isConfirmed));
        return Record().iconId();
    };
    EXPECT_EQ(after(Facebook, false), usual);
    EXPECT_EQ(after(Apple, true), usual);
    EXPECT_EQ(after(Facebook, true), ofAccount);
    Send(SocialLogout::Create(Facebook));
    EXPECT_EQ(Record().iconId(), usual);
    // A log-out takes away the account's picture but not one chosen since.
    Send(SetNewProfileIconId::Create(ofFestival));
    Send(SocialLogout::Create(Facebook));
    EXPECT_EQ(Record().iconId(), ofFestival);
}

TEST_F(Profile, UnknownPicturesAndThoseOfAClosedPassAreTheUsualOne) {
    EXPECT_FALSE(NProfileHelper::GetPlayerAvatarByID(99));
    EXPECT_EQ(NProfileHelper::GetPlayerAvatarByIdWithDefaultProtect(99)->Id, usual);
    // The two lookups treat avatar 4, whose pass is closed, differently: this one falls back to
    // avatar 1, while the protected one returns row 4 and falls back for unknown ids such as 99.
    EXPECT_EQ(NProfileHelper::GetPlayerAvatarByID(4)->Id, usual);
    EXPECT_EQ(NProfileHelper::GetPlayerAvatarByIdWithDefaultProtect(4)->Id, 4);
    // The row has Avatar/cat, so the search by icon heeds upper and lower case.
    EXPECT_FALSE(NProfileHelper::GetPlayerAvatarByIcon("avatar/cat"));
    EXPECT_FALSE(NProfileHelper::IsAvatarResourceReady(99));
}

TEST_F(Profile, OnlyWhatThePlayerHasCanBeChosen) {
    // With its pass open the fox can be tapped, but the player hasn't collected it, so the choice
    // is refused and the dialog stays.
    user->battlePassData().Open(1, 1, 6, true);
    const auto choose = [this](const char* portrait) {
        Send(OpenProfileDialog::Create());
        Wait(0.5);
        Tap(portrait);
        Tap("use");
        Wait(0.5);
        return Record().iconId();
    };
    EXPECT_EQ(choose("fox"), usual);
    EXPECT_EQ(ui->GetDialogDepth(), 1);
    PressBack();
    Wait(0.5);
    Seen();
    EXPECT_EQ(choose("dog"), 5);
    EXPECT_EQ(ui->GetDialogDepth(), 0);
    EXPECT_EQ(Seen(), "set ");
    EXPECT_EQ(choose("dog"), 5);
    EXPECT_EQ(Seen(), "") << "nothing has changed";
}
