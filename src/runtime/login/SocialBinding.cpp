// How a player connects his game with a social account, which may have a game of its own.
#include "engine/device/Device.h"
#include "home/rooms/NOwnedHousesData.h"
#include "network/NGameNetwork.h"
#include "network/ServerErrCode.h"
#include "runtime/NAccountManager.h"
#include "runtime/NGameRuntime.h"
#include "runtime/login/DataChoice.h"
#include "runtime/login/NLoginLogic.h"
#include "runtime/login/NMainDataChangeDialog.h"
#include "sdk/NSocialManager.h"
#include "ui/common/NCommonMessageDialog.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/UserDataEvents.h"

// Connects a social account with the running game. The servers' reply goes to OnBound, which
// confirms the connection, signs the account out again, or finds that it has a game of its own. In
// that case OfferOtherAccount asks the player, and a yes leads to SwitchAccount, which adopts the
// other save and logs in anew. Until he agrees, his own record stays untouched.
void NLoginLogic::OnSocialLoggedIn(const SocialLoggedIn& event) {
    const auto onAnswer = [this, platform = event.platform, slot = event.slot](bool ok, const std::string& reply) {
        if (ok) return OnBound(platform, slot, JsonNode::Parse(reply));
        LogError("LoginProcedure >> BindSocialUser result, paltform: {0} error: {1}", ToText(platform), reply);
        Send(SocialLogout::Create(platform));  // else the next start would use that account without a question
    };
    NGameNetwork::Instance()->BindSocialUser("1", event.platform, Bind(this, onAnswer));
}

void NLoginLogic::OnBound(NSocialPlatformType platform, const std::string& slot, const JsonNode& reply) {
    if (IsInLevel()) {
        // Everything is captured by value, since the reply has to last until the level is over.
        postponed.push_back([=, this] { OnBound(platform, slot, reply); });
        return;
    }
    const ServerErrCode code = ParseErrCode(reply["err_code"].RawText());
    if (code == ServerErrCode::OK) return Send(SocialConfirmLogIn::Create(platform, true, slot));
    const bool isApple = code == ServerErrCode::AppleSignInAlreadyBind;
    const bool hasOtherGame = isApple || code == ServerErrCode::FacebookAlreadyBind;
    // While the player connects again he may be choosing between two saves of his own.
    if (!hasOtherGame || _loginState != LoginState::LOGIN_SUCCESS) return Send(SocialLogout::Create(platform));

    const JsonNode& file = reply["file"];
    if (!file) LogInfo("LoginProcedure >> New account!");
    // Data that is absent means a new game, but data that is present and incomplete is refused,
    // just like a file that cannot be parsed.
    const bool isCutOff = file["data"] && !NUserData::IsCompleteJson(file["data"]);  // and no new game
    if (isCutOff || !NAccountManager::Instance().ParseServerFile(file)) {
        NSocialManager::Instance().Get(platform)->LogOut();
        NCommonMessageDialog::Tell("", "TID_CODE_OFFLINE_WARNING_TEXT", "TID_UI_CONFIRM");
        return;
    }
    // Facebook has one question for both cases. Apple has two, depending on whether the account
    // brought a file.
    OfferOtherAccount(platform, !isApple ? "TID_CODE_LOGIN_CONFIRM"
                                : file   ? "TID_CODE_APPLE_ID_LOGIN_CONFIRM"
                                         : "TID_UI_CHANGE_NO_DATA_ID");
}

// Shows the other save and waits for a yes or no. ParseServerFile must have succeeded before,
// because the save is taken from `userDataServer` without a check.
void NLoginLogic::OfferOtherAccount(NSocialPlatformType platform, const std::string& question) {
    const NUserData& other = *NAccountManager::Instance().userDataServer;
    // Taken before the player's record becomes the other one.
    const auto stat = std::make_shared<DataChoice>(*NGameRuntime::UserData(), other,
                                                   NGB_ChooseData::BI_CHOOSE_DATA_SLOT_SWITCHACCOUNT);
    // The statistic is shared because both the handler and its copies need it. It can be reported
    // after the switch, as it holds its own copies of the two saves.
    const auto confirm = [=, this] {
        SwitchAccount(platform);
        stat->Report(NGB_ChooseData::BI_CHOOSE_DATA_SERVER);
    };
    const auto cancel = [=, this] {
        LogInfo("FB >> ProcessUserChoice >> uid: {0}, cancel, logout", NGameRuntime::UserData()->GetUserId());
        Send(SocialLogout::Create(platform));
    };
    const auto dialog = NUIManager::Instance()->PushDialog<NMainDataConfirmDialog>("Main_Data_Confirm_Dialog");
    if (dialog) dialog->Init(other, question, Bind(this, confirm), Bind(this, cancel));
}

void NLoginLogic::SwitchAccount(NSocialPlatformType platform) {
    const NUserData& other = *NAccountManager::Instance().userDataServer;
    // Handed over as a callback, so the record is replaced as part of the change of test group. It
    // refers to local names and has to run before this method returns.
    const auto adopt = [&] { NGameRuntime::UserData()->FromJson(other.Document()); };
    NGameRuntime::Instance()->SetCurrentABTestGroup(other.abTestGroup(), adopt, false, false);
    // Stored before StartLogin, which asks for the local save to be loaded: by then that has to be
    // the adopted one.
    Send<SaveLocalUserData>();
    LogInfo("LoginProcedure >> GameEvents.SocialLoggedIn, select server data platform: {0}", ToText(platform));
    // Set before the log-in starts. OnServerDataGot reads it when the answer comes, passes it on
    // to the comparison and confirms the social account.
    _switchAccountWhenAlreadyBind = true;
    // The other platforms are signed out, so that this account alone stands for the game.
    Send(SocialLogoutOthers::Create(platform));
    StartLogin(platform);
}
