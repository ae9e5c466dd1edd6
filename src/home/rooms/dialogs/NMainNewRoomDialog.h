#pragma once

#include <string>

#include "ui/dialogs/NGameDialogBase.h"

class Image;
class Text;

// A room has opened: the player may look at it in the list, or go there at once.
class NMainNewRoomDialog : public NGameDialogBase {
    DESCRIBED(NMainNewRoomDialog, NGameDialogBase)

public:
    void Initialize(int roomId);
    void InitForPet(int roomId);  // the room of a pet that has just moved in
    void InitForFTE(const std::string& storyId) override;
    int RoomId() const { return m_roomId; }

private:
    // In the template
    Ref<Image> icon, background;
    Ref<Text> title, desc, txtGoToRoomButton;
    Ref<SceneObject> commonButtonsGo, buttonForRoom2Go;  // the second has but one way to go
    Ref<SceneObject> closeButton, backToRoomButton, sprKey, goFestivalDecoRoot;

    int m_roomId = 0;
    bool entersOnClose = false, isShowEnterRoom = false;

    void Show(int roomId, bool hasChoice);
    void GoToRoom();
    void onGoRoomList();
    void onGoBackToRoom() { CloseDialog(); }
    void OnClose() override;
    bool LetsTipsPop() const override { return true; }
};

// The same in short for a room of the festival that is on.
class NMainNewFestivalRoomUnlockDialog : public NGameDialogBase {
    DESCRIBED(NMainNewFestivalRoomUnlockDialog, NGameDialogBase)

public:
    void Initialize(int roomId);

private:
    // In the template
    Ref<Image> iconImg;
    Ref<Text> textTitle;
    Ref<SceneObject> goFestivalDecoRoot;
};
