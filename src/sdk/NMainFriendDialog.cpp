/*
 * Ranks the player among his friends and lets him send hearts, visit rooms and invite. init sorts
 * the friends' records and the player's own into `rows`, and the list has NFriendItem::Show fill a
 * row from the record at its index. The records are shared, so Refresh can rewrite the player's in
 * place and redraw the shown rows, but it does not sort again. CanGetHeart is the one test behind
 * the heart buttons and the choice of who is sent one.
 */
#include "sdk/NMainFriendDialog.h"

#include <algorithm>
#include <tuple>

#include "core/bus/Ask.h"
#include "core/scene/LayoutUtils.h"
#include "core/text/TimeTextUtils.h"
#include "engine/animation/Tween.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/RecyclingList.h"
#include "engine/ui/Text.h"
#include "engine/web/Network.h"
#include "events/battlepass/NBattlePassHelper.h"
#include "events/rewards/profile/NPortrait.h"
#include "events/rewards/profile/ProfileEvents.h"
#include "home/main/HomeEvents.h"
#include "home/main/PopEvents.h"
#include "home/rooms/NOwnedHousesData.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "sdk/NSocialManager.h"
#include "sdk/SocialEvents.h"
#include "tables/ConfigTables.h"
#include "tables/HomeTables.h"
#include "ui/ResourceEvents.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataProps.h"
#include "userdata/battlepass/NBattlePassData.h"
#include "userdata/queries/Home.h"
#include "userdata/queries/Switches.h"
#include "userdata/rewards/NProfileData.h"

DESCRIBE(NFriendItem) {
    FIELD(m_roomNodeSelf);
    FIELD(m_roomNodeFriend);
    FIELD(rankMarks);
    FIELD(placeLabel);
    FIELD(portrait);
    FIELD(m_gameUserName);
    FIELD(m_UserGoldenName);
    FIELD(m_fbName);
    FIELD(levelLabel);
    FIELD(txtRoomDesc);
    FIELD(m_wealthValue);
    FIELD(goWealthWithBeauty);
    FIELD(roomButton);
    FIELD(heartButton);
    FIELD(heartSent);
    HANDLER(onRoomClicked);
    HANDLER(OnHeart);
}
DESCRIBE(NMainFriendDialog) {
    FIELD(friendsList);
    FIELD(inviteSceneObject);
    FIELD(heartsForAll);
    HANDLER(onAskFriends);
    HANDLER(OnHeartsForAll);
}

SAMPLE(Main_Friend_Dialog) {
    static constexpr const char* names[]{"Anouk", "Bruno", "Emmy", "Casper", "Wilhelmina", "Otis", "Maja", "Remy"};
    auto& user = *NGameRuntime::UserData();
    user.SetLevel(142);
    user.profileData().SetIfProfilDataEverOpend(true);  // else it asks how he wants to look
    NGameFriendsList friends;
    for (int i = 0; i < 8; ++i) {
        friends.push_back(std::make_shared<NGameFriendInfo>());
        NGameFriendInfo& info = *friends.back();
        info.id = info.gameUserId = Format("sample{0}", i);
        info.gameUserName = names[i];
        info.name = Format("{0} Martin", names[i]);
        // The levels go 214, 187, 160, 133 and so on down to 25, so the player with his 142 stands
        // fourth, the first place that has no mark of its own.
        info.level = 214 - i * 27;
        info.profileIconID = i % 8 + 1;
        info.profileFrameId = i % 3 + 1;
        info.newestHouseId = i < 2 ? 2 : 1;
        // The index runs 2, 1, 0 and begins again, so that neighbours in the list show different
        // rooms.
        info.newestRoomId = NTableManager::GetHouseByID(info.newestHouseId)->GetRoomByIndex(2 - i % 3);
        info.abTestGroup = user.abTestGroup();
        info.battlePass = i == 0;
    }
    NUIManager::Instance()->PushDialog<NMainFriendDialog>(name)->init(friends);
}
SAMPLE(Main_Friend_Dialog, alone) {
    NGameRuntime::UserData()->profileData().SetIfProfilDataEverOpend(true);
    NUIManager::Instance()->PushDialog<NMainFriendDialog>(name)->init({});
}

// --- The list -------------------------------------------------------------------------------------------------------

void NMainFriendDialog::OnStart() {
    // The name goes into the record that `rows` shares, so drawing the rows again is enough.
    Listen<SocialProps::UserInfo<NSocialFB>>([this](const auto& event) {
        player->name = event._name;
        friendsList->RefreshShown();
    });
    const auto refresh = [this](const auto&) { Refresh(); };
    Listen<SetProfileSetted>(refresh);
    Listen<SetAvatarFrame>(refresh);
    Listen<UserDataProps::Name>(refresh);
    Listen<HeartsNotSent>(refresh);
}

// Fills the record that `rows` already holds instead of making a new one; the list would go on
// showing the old one. It sets neither gameUserId nor the icon and frame, and CanGetHeart and Show
// count on that.
void NMainFriendDialog::ReadPlayer() {
    NUserData& user = *NGameRuntime::UserData();
    player->gameUserName = user.GetUserName();
    player->level = user.GetLevel();
    player->battlePass = user.battlePassData().isBoughtCredit();
    const auto house = user.ownedHouses().SocialNewestHouse();
    const auto room = user.ownedHouses().SocialNewestRoom();
    player->newestHouseId = house ? house->id() : -1;
    player->newestRoomId = room ? room->id() : -1;
    player->wealth = user.ownedHouses().GetWealthValue();
}

void NMainFriendDialog::init(const NGameFriendsList& friends) {
    ReadPlayer();
    rows = friends;
    rows.push_back(player);
    // The level decides, then the house, then the room: level 51 in house 1 stands above level 50
    // in house 3. Equals keep their order, and as the player was added last, he comes after
    // friends who match him. ReadPlayer has to run before this, or he would be sorted with level
    // -1.
    std::ranges::stable_sort(rows, std::greater(), [](const auto& person) {
        return std::tuple(person->level, person->newestHouseId, person->newestRoomId);
    });
    inviteSceneObject->SetActive(friends.empty());
    friendsList->Start(static_cast<int>(rows.size()), [this](RecyclingList& list, int index) {
        const auto row = list.NewRow("user_info");
        const auto& person = rows[static_cast<size_t>(index)];
        // The pointers are compared, not the names, so a friend who is called the same is not
        // taken for the player.
        row->GetComponent<NFriendItem>()->Show(index + 1, person, person == player);
        return row;
    });
    Refresh();
}

void NMainFriendDialog::Refresh() {
    ReadPlayer();
    friendsList->RefreshShown();
    // With one friend left the button in his own row does the same, so this one needs at least
    // two.
    heartsForAll->SetActive(UnSendFriends().size() > 1);
}

void NMainFriendDialog::OnAppearFinished() {
    NGameDialogBase::OnAppearFinished();
    Send<SocialDialogOpen>();
}

void NMainFriendDialog::OnDisappearFinished() {
    NGameDialogBase::OnDisappearFinished();
    Send<CheckPopTipsCondition>();
}

void NMainFriendDialog::onAskFriends() {
    if (Network::Reachability() == NetworkReachability::None) return GameUtils::Prompt("TID_UI_NO_NETWORK_SYSTEM_DESC");
    Send<ShareToFbMessenger>();
}

// --- Hearts ---------------------------------------------------------------------------------------------------------

static bool CanGetHeart(const NGameFriendInfo& person) {
    // Somebody who has never played has no gameUserId, and then the question isn't even sent. The
    // player's own record has none either, which keeps him from sending himself a heart.
    return !person.gameUserId.empty() && IsTrue<CanSendHeartToFriend>(person.id);
}

NGameFriendsList NMainFriendDialog::UnSendFriends() const {
    NGameFriendsList friends;
    // Only pointers are copied; the player, who is in `rows` too, drops out by the test.
    std::ranges::copy_if(rows, std::back_inserter(friends), [](const auto& person) { return CanGetHeart(*person); });
    return friends;
}

void NMainFriendDialog::OnHeartsForAll() {
    // Each row adds 0.08 s, even one without a heart to send: if the second of three has none, the
    // hearts start after 0.08 and 0.24 s.
    float after = 0;
    for (const auto& row : friendsList->sceneObject().GetComponentsInChildren<NFriendItem>())
        row->FlyHeart(after += 0.08f);
    // The hearts go to everyone in `rows` who can get one, whether or not the list has a row for
    // him now. This comes after the flights, because FlyHeart needs the button that a refresh
    // hides once the heart is sent.
    Send(SendHeartToFriend::Create(UnSendFriends()));
    Refresh();
}

// --- A row ----------------------------------------------------------------------------------------------------------

// Rooms of a newer version have no name here.
static void ShowRoom(Text& label, const NGameFriendInfo& person) {
    const auto house = NTableManager::GetHouseByID(person.newestHouseId);
    const int room = NGameTableTools::GetRoomIndexOfHouse(person.newestHouseId, person.newestRoomId);
    // House and room must both be in this version's tables. The index counts from 0 and the text
    // from 1, so index 2 is shown as room 3.
    if (house && room >= 0)
        NLocalizeLabel::SetText(&label, "TID_UI_FRIEND_ROOM_NAME", GameUtils::Localization(house->Title), house->Id,
                                room + 1);
    else
        NLocalizeLabel::SetText(&label, "");
}

// A row is filled again on each redraw, so everything is set both ways here: what doesn't apply is
// switched off or emptied, or it would remain from the last time.
void NFriendItem::Show(int place, const std::shared_ptr<NGameFriendInfo>& person, bool isPlayer) {
    info = person;
    m_roomNodeSelf->SetActive(isPlayer);
    m_roomNodeFriend->SetActive(!isPlayer);
    // One mark is on, and the last one serves all further places: with four marks, place 2 turns
    // on the second and place 7 the fourth.
    for (int i = 0; i < static_cast<int>(rankMarks.size()); ++i)
        rankMarks[i]->SetActive(i == std::min<int>(place, static_cast<int>(rankMarks.size())) - 1);
    placeLabel->SetText(NumberText(place));
    // The player's record has no icon, frame or picture, so his portrait can't be drawn from it as
    // a friend's is.
    if (isPlayer)
        portrait->ShowOwn();
    else
        portrait->Show(info->profileIconID, info->profileFrameId, info->picture);

    const std::string& name = info->ShownAs();
    // Both labels get the name and one of them is shown. It takes the friend's pass and the golden
    // names being open at present.
    const bool isGolden = info->battlePass && NBattlePassHelper::GoldenNameOpen();
    m_gameUserName->SetText(name);
    m_UserGoldenName->SetText(name);
    m_gameUserName->sceneObject().SetActive(!isGolden);
    m_UserGoldenName->sceneObject().SetActive(isGolden);
    m_fbName->SetText(info->name);
    if (info->level >= 0)
        NLocalizeLabel::SetText(levelLabel, "TID_CODE_LEVEL", info->level);
    else
        NLocalizeLabel::SetText(levelLabel, "");
    ShowRoom(*txtRoomDesc, *info);
    goWealthWithBeauty->SetActive(NGameRuntime::Feature()->IsBeautyOn == 1);
    m_wealthValue->SetText(GameUtils::ToLocalizedString(info->wealth, "F0"));
    // The friend's own test group is asked, not the player's.
    roomButton->SetActive(!isPlayer && NGameTableTools::IsShowFriendRoomByGroupId(info->abTestGroup));
    const bool canGet = CanGetHeart(*info);
    heartButton->SetActive(canGet);
    // There are three cases: the button for who can get a heart, this mark for a player who can't
    // get one now, and neither for who has never played or for the player himself.
    heartSent->SetActive(!canGet && !info->gameUserId.empty());
}

void NFriendItem::onRoomClicked() { Send(EnterFriendRoom::Create(info)); }

// Only the picture: the heart is sent already, or will be.
void NFriendItem::FlyHeart(float after) {
    if (!heartButton->IsActiveSelf()) return;
    // A copy flies, so the button keeps its own heart for the next time it is shown.
    SceneObject& heart = Template::Copy(heartButton->Child(0), &sceneObject());
    const auto arrive = Bind(this, [this] {
        Send(PlaySound::Create("ui_energy"));
        Tween(portrait->sceneObject()).ScaleTo(1.15f, 0.1f).ScaleTo(1, 0.2f).Ease(Easing::OutBack);
    });
    Send(FlyEffectAnim{.flyObj = &heart,
                       .fromPos = GameUtils::MiddleOf(*heartButton),
                       .target = &portrait->sceneObject(),
                       .onFinish = arrive,
                       .TENSION = -0.08f,
                       .startDelay = after,
                       .duration = 0.5f});
}

void NFriendItem::OnHeart() {
    // The flight comes first, while the button is still there. At the end the whole dialog is
    // refreshed and not just this row, since heartsForAll depends on how many friends are left.
    FlyHeart();
    Send(SendHeartToFriend{.friends = {info}});
    sceneObject().GetComponentInParent<NMainFriendDialog>()->Refresh();
}
