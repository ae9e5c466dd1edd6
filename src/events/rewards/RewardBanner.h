#pragma once

#include <functional>
#include <string>

#include "ui/dialogs/NGameDialogBase.h"

class Image;
class Text;

// Whether something small may be told at home now: nothing covers the room, no story is told, nothing celebrates.
bool MayShowBanner();

// Tells of something that was reached, for a moment. A tap leads to more about it.
class RewardBanner : public NGameDialogBase {
    DESCRIBED(RewardBanner, NGameDialogBase)

protected:
    Ref<Image> icon;

    void Show(const std::string& picture, const std::string& title, const std::string& words);
    virtual void Lead() = 0;      // the player wants to know more
    virtual void OnTimeOver() {}  // and is still on the screen
    void OnUpdate() override;

private:
    Ref<Text> tipText, txtDesc;
    float left = 0;

    void OnGoManage();
};
