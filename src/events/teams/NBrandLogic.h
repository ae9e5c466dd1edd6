#pragma once

#include "core/bus/NLogicBase.h"
#include "core/time/DateTime.h"
#include "events/teams/BrandEvents.h"
#include "events/teams/BrandRecords.h"

struct TryPopDialog;

// The player's team: whoever wants something of it sends an event, and this is the only one who asks the servers. What
// it learns is in NBrandData and NBrandHelper.
class NBrandLogic : public NLogicBase {
    DESCRIBED(NBrandLogic, NLogicBase)

public:
    // What a message is shown as.
    NESTED_ENUM(NBrandChatType, Other, Self, Sys, HelpSelf, HelpOther, BattlePass)

    // Tells the player why something didn't work. `args`: for the text, if it takes some.
    static void ProcessErrorCode(const std::string& errorMsg, const std::string& args = {});
    static void ProcessErrorCode(ServerErrCode errorCode, const std::string& args = {});

private:
    void registerEvents() override;

    // --- Members (NBrandLogic.cpp) ------------------------------------------------------------------------------
    long long _lastCheckTime = 0;  // by the opened dialog, in local seconds

    void ListenForMembers();
    void OnLoginFinished();
    void SendMemberData();
    void OnCheckBrand();
    void OnCreateBrand(const CreateBrand& event);
    void OnJoinBrand(const JoinBrand& event);
    void OnQuickJoinBrand();
    void OnSearchBrand(const SearchBrandInfo& event);
    void OnGetRecommendBrand();
    void OnGetBrandInfo(const GetBrandInfo& event);
    void OnUpdateBrand(const UpdateBrand& event);
    void LetGo(const OnQuitBrand& event);
    void OnQuitResult(const QuitBrandResult& event);
    void EnterTeam(const std::string& id, const std::string& role);

    // --- Dialogs (NBrandLogicDialogs.cpp) -------------------------------------------------------------------------
    void ListenForDialogs();
    void TakeFirstJoinGift();
    void OpenDialog(int tab);
    void OpenPreview();
    void OfferOtherTeams();  // after the player has left one
    void LoadResources(const std::function<void(bool)>& callback);
    void PopUpUnlock(const TryPopDialog& event);

    // --- Chat, help and gifts (NBrandLogicChat.cpp) ---------------------------------------------------------------
    bool _sendingMsg = false;
    DateTime _lastSendingMsgTime;

    void ListenForChat();
    void LookForNews();
    void CheckNewMsg();
    void OnGetChatList(const GetChatList& event);
    void SendMessage(NBrandChatInfo message, const std::string& words, const std::function<void()>& onTaken);
    template <class Result>
    void TakeMessages(const Result& result, bool isAll);
    void OnRequestHelp();
    void OnGetSupportInfo();
    void ReportFullRequest();
    void OnHelpSupport(const HelpSupport& event);
    void OnSendGift(const SendBattlePassGiftChatMsg& event);
};
