#pragma once

#include "sdk/NGameFriendInfo.h"
#include "ui/dialogs/NGameDialogBase.h"

class Button;
class NPortrait;
class RecyclingList;
class Text;

// A friend in the list, or the player himself.
class NFriendItem : public NComponentBase {
    DESCRIBED(NFriendItem, NComponentBase)

public:
    void Show(int place, const std::shared_ptr<NGameFriendInfo>& person, bool isPlayer);
    void FlyHeart(float after = 0);  // to his portrait, if he can get one

private:
    Ref<SceneObject> m_roomNodeSelf, m_roomNodeFriend;  // behind the player's own row, and behind others
    std::vector<Ref<SceneObject>> rankMarks;            // the first three places, and all others
    Ref<Text> placeLabel;
    Ref<NPortrait> portrait;
    Ref<Text> m_gameUserName, m_UserGoldenName, m_fbName, levelLabel, txtRoomDesc, m_wealthValue;
    Ref<SceneObject> goWealthWithBeauty;
    Ref<SceneObject> roomButton, heartButton, heartSent;

    std::shared_ptr<NGameFriendInfo> info;

    void onRoomClicked();
    void OnHeart();
};

// The player among his friends, the furthest first. He can visit them, send them hearts, and invite more.
class NMainFriendDialog : public NGameDialogBase {
    DESCRIBED(NMainFriendDialog, NGameDialogBase)

public:
    void init(const NGameFriendsList& friends);  // none: the invitation stands in their place
    void Refresh();

private:
    Ref<RecyclingList> friendsList;
    Ref<SceneObject> inviteSceneObject;
    Ref<SceneObject> heartsForAll;

    NGameFriendsList rows;
    std::shared_ptr<NGameFriendInfo> player = std::make_shared<NGameFriendInfo>();

    void OnStart() override;
    void OnAppearFinished() override;
    void OnDisappearFinished() override;
    void ReadPlayer();
    NGameFriendsList UnSendFriends() const;  // who can still get a heart today
    void onAskFriends();
    void OnHeartsForAll();
};
