#pragma once

#include "events/teams/BrandViews.h"

// The player's team: what it writes, and who is in it.
class NMainBrandSystemDialog : public BrandTabDialog {
    DESCRIBED(NMainBrandSystemDialog, BrandTabDialog)

private:
    Ref<NBrandEmblem> emblem;
    Ref<Text> txtBrandName, txtOnline, txtUnreadMsgCount;
    Ref<SceneObject> chatRedPoint;

    void OnStart() override;
    void Init();
    void RefreshActiveUsers();
    void RefreshUnreadMsg();
    void OnClickInfo();
    void OnSelectLogo();
};
