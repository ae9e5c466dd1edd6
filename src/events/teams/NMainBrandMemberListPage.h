#pragma once

#include "events/teams/BrandViews.h"

class NCommonMessageDialog;
class RecyclingList;

// Who is in the player's team. A leader may send members away: a tap on one offers it for a while.
class NMainBrandMemberListPage : public NPageBase {
    DESCRIBED(NMainBrandMemberListPage, NPageBase)

public:
    void Refresh() override { Init(false); }

private:
    Ref<Text> texMemNumber;
    Ref<SceneObject> goWaiting;
    Ref<RecyclingList> listView;

    std::vector<NBrandMemberInfo> _rankList;
    std::string _selectUserId;
    RoutineHandle hidesRemove;
    Ref<NCommonMessageDialog> _quitConfirmDlg;

    void OnWake() override;
    void Init(bool force);
    void ShowRank();
    void Select(const std::string& userId);
    void OnRemoveMember();
    void OnClickInfo();
    void OnQuitResult(ServerErrCode res, const std::string& userId);
};
