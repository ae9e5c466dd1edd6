#pragma once

#include <tuple>

#include "events/teams/NBrandChatItems.h"

class RecyclingList;

// What the team writes, and where the player writes and asks for hearts.
class NBrandChatPage : public NPageBase {
    DESCRIBED(NBrandChatPage, NPageBase)

public:
    void Refresh() override { Rebuild(true); }

private:
    Ref<RecyclingList> vScroller;
    Ref<InputField> inputEdit;
    Ref<SceneObject> txtNoMsg, btnRequest, btnRequestCD;
    Ref<Text> txtRequstNum, txtRequestCD;

    static constexpr int _inputLimit = 100;
    std::vector<BrandChatDisplayInfo> _chatInfos;
    long long _latestSeqId = 0;  // when the list was made last
    bool _sending = false, _requestWaiting = false;
    std::tuple<int, int, bool> _shownState{-1, -1, false};  // of the buttons: seconds, hearts, whether he may ask

    void OnWake() override;
    void Rebuild(bool force);
    void OnSetMsgInvisible(const BrandSetMsgInvisible& event);
    void OnSetChatBattlePassMaxClaimedNum(const SetChatBattlePassMaxClaimedNum& event);
    void OnSubmit();
    void RefreshButtonState();
    void OnRequestForHelp();
    void OnRequestCD();
};
