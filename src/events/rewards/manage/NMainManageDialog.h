#pragma once

#include <array>
#include <vector>

#include "ui/dialogs/NGameDialogBase.h"
#include "ui/dialogs/NPageBase.h"
#include "userdata/Payout.h"

class TabControl;

// What waits for the player in each part of the hub.
class NRedDotManager {
public:
    static bool ShouldNotifyQuest();
    static bool ShouldNotifyAchievement();
    static bool ShouldNotifyAlbumNew();
    static bool ShouldNotifyAlbumGift();
};

// The tasks, the album and the achievements, a page for each, which is made when it is first shown. What the player
// takes here flies to its counters when he leaves.
class NMainManageDialog : public NGameDialogBase {
    DESCRIBED(NMainManageDialog, NGameDialogBase)

public:
    NESTED_ENUM(FunctionType, Invalid, Quest, Album, Achievement);

    void Init(FunctionType type);
    void OnClose() override;
    void Keep(const Payout& reward) { rewards.push_back(reward); }

private:
    static constexpr int pageCount = 3;

    Ref<TabControl> tabs;
    std::vector<Ref<SceneObject>> pageRoots, redDots, locks;  // by page
    std::array<Ref<NPageBase>, pageCount> pages;
    int shown = -1;
    std::vector<Payout> rewards;

    void OnStart() override;
    bool LetsTipsPop() const override { return true; }
    void ShowPage(int page);
    void UpdateMarks();
};

// The way to it on the main screen.
class NMainManageButton : public NUINode {
    DESCRIBED(NMainManageButton, NUINode)

private:
    Ref<SceneObject> RedDot;
    void OnStart() override;
    void UpdateRedDot();
    void OnClickManage();
};
