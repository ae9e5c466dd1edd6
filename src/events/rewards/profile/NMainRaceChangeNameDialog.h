#pragma once

#include <string>

#include "ui/dialogs/NGameDialogBase.h"

class Button;
class CanvasGroup;
class Image;
class TabControl;
class Text;

// A portrait or a frame that the player can choose, or sees what he could have.
class ProfileCell : public NComponentBase {
    DESCRIBED(ProfileCell, NComponentBase)

public:
    int id = 0;
    bool isOwned = false;
    std::string description, passName;  // how one gets it

    Ref<Image> Icon;
    void Show(bool isUsed, bool isNew, const std::string& label);
    void SetSelected(bool isSelected);

private:
    Ref<CanvasGroup> Picture;
    Ref<SceneObject> Selector, LockedGround, UseMark, NewMark, LockMark;
    Ref<Image> LabelMark;
};

// The player chooses how others see him: a portrait, a frame around it, and his name. Nothing changes until he says so
// with the button.
class NMainRaceChangeNameDialog : public NGameDialogBase {
    DESCRIBED(NMainRaceChangeNameDialog, NGameDialogBase)

public:
    void Init(const std::string& accountPicture);  // its address; "": he has no account

private:
    struct Page {
        int usedId = 0;
        Ref<ProfileCell> chosen;
        bool IsValid() const { return !chosen || chosen->isOwned; }
        bool IsChanged() const { return chosen && chosen->id != usedId; }
    };
    Page avatars, frames;
    std::string accountPicture;

    Ref<TabControl> tabs;
    Ref<ProfileCell> cell;  // copied for each
    Ref<SceneObject> avatarRoot, frameRoot, avatarRedPoint, frameRedPoint;
    Ref<Image> imgAvatar, imgFrame;
    Ref<Text> txtName, goldenNameText, txtDesc;
    Ref<Button> btnSubmit;

    void OnWake() override;
    ProfileCell& AddCell(SceneObject& root, Page& page, int id);
    void ShowAvatar(Image& image, int id);
    void Choose(Page& page, ProfileCell& chosen);
    void RefreshMarks();
    void RefreshChoice();
    void OnChangeName();
    void OnSubmit();
};

// Leads the player there when he first meets others.
class NMainProfileGuideDialog : public NGameDialogBase {
    DESCRIBED(NMainProfileGuideDialog, NGameDialogBase)
    void OnOpenProfileDialog();
};
