// Newer versions of the game: notices, saves that this one cannot handle, and what is new in this one.
#include <algorithm>

#include "core/time/NTimeUtils.h"
#include "engine/device/Settings.h"
#include "home/main/HomeEvents.h"
#include "home/rooms/NFurnitureGroupView.h"
#include "home/story/NIntroManager.h"
#include "home/story/StoryEvents.h"
#include "match3/levels/LevelEvents.h"
#include "match3/model/NEraseManager.h"
#include "network/NGameNetwork.h"
#include "runtime/NGameConfig.h"
#include "runtime/NGameLogic.h"
#include "runtime/NGameRuntime.h"
#include "runtime/version/MainUpdateIntroductionDialog.h"
#include "runtime/version/NMainVersionUpdateDialog.h"
#include "tables/ConfigTables.h"
#include "tables/HomeTables.h"
#include "ui/dialogs/DialogEvents.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataEvents.h"
#include "userdata/queries/Home.h"
#include "userdata/queries/Levels.h"
#include "userdata/queries/RoomProgress.h"

using UpdateType = VersionUpdateContent::UpdateType;

static NUserData& User() { return *NGameRuntime::UserData(); }

// Two kinds of trigger lead to a request for a newer version. Finishing the last room or level
// asks within the cooldown, while login and the debug event ask regardless of it. The answer is
// shown at once or parked in waitingVersionUpdate until the home is entered.
void NGameLogic::ListenToVersions() {
    Listen(&NGameLogic::IntroduceVersion);
    Listen<BuyFurnitureSuccess>([this](const auto& event) { TryRoomFinishVersionUpdateRequest(event.roomId); });
    Listen<FinishDecorationSelect>([this](const auto& event) {
        // A selection counts only when it was a confirmed purchase whose group view is still there
        // to look up the room.
        if (!event.isBuy || !event.confirmed || !event.furnitureGroupView) return;
        TryRoomFinishVersionUpdateRequest(
            NGameTableTools::FindRoomForFurnitureGroup(event.furnitureGroupView->groupEntry()->Id)->Id);
    });
    Listen<PassedOneMainLevel>([this](const auto&) {
        if (NGameTableTools::IfPassEndLevel()) RequestVersionUpdate(false);
    });
    Listen<LoginFinished>([this](const auto&) { RequestVersionUpdate(true); });
    Listen<DebugVersionUpdate>([this](const auto&) { RequestVersionUpdate(true); });
    Listen<CurrentlyEnterHome>([this](const auto&) {
        // The exchange empties the slot before the notice is shown, so each parked notice appears
        // once.
        if (const auto content = std::exchange(waitingVersionUpdate, {})) ShowVersionUpdate(*content);
    });
    Listen<FirstEnterMain>([this](const auto&) {  // the answer may have been quicker than the home
        // Unlike the handler above, this goes back through OnVersionUpdate, so a running story or
        // intro can park the notice again.
        if (const auto content = std::exchange(waitingVersionUpdate, {})) OnVersionUpdate(*content);
    });
    // The check runs for each loaded save and once more when the servers' map arrives, whichever
    // comes first.
    Listen<UserDataLoaded>([this](const auto&) { CheckVersion(); });
    Listen<DialogPushFinish>([](const auto& event) {  // the home comes after the save was checked
        if (event.dialogName == "Main_Dialog")
            NUIManager::Instance()->ForceDialogTop(NMainEditionErrorDialog::TemplateName);
    });
    Listen(&NGameLogic::OnGetServerSupportVersion);
}

// Notices -----------------------------------------------------------------------------------------------------------

void NGameLogic::TryRoomFinishVersionUpdateRequest(int roomId) {
    // A type may have no last room, hence the null test before the ids are compared.
    const auto isLast = [roomId](std::string_view type) {
        const auto last = NGameTableTools::GetLastRoom(type);
        return last && last->Id == roomId;
    };
    // The room must be the last of its type, and that type's finish test must pass as well. Any
    // other room gives false and sends nothing.
    const bool isFinished = isLast(NGameTableTools::ROOM_TYPE_MAIN)    ? NGameTableTools::IfLastRoomFinish()
                            : isLast(NGameTableTools::ROOM_TYPE_EVENT) ? NGameTableTools::IfLastEventRoomFinish()
                                                                       : false;
    if (isFinished) RequestVersionUpdate(false);
}

void NGameLogic::RequestVersionUpdate(bool force) {
    // The time is that of the last suggestion shown, on the device's own clock. With
    // RecommendUpdateGuide at 3600 and a suggestion 600 seconds ago, an unforced call stops here,
    // while a forced one goes on.
    const TimeSpan since = NTimeUtils::GetLocalNow() - NTimeUtils::LoadDateTime(VERSION_UPDATE_KEY, {});
    const bool isInCd = since <= TimeSpan::FromSeconds(NGameRuntime::GameConfig()->RecommendUpdateGuide);
    if (isInCd && !force) return LogInfo("version update is in cd!");
    if (!NGameRuntime::Instance()->HasLoggedIn()) return;
    NGameNetwork::Instance()->RequestVersionUpdate(
        Bind(this, [this, isInCd](bool ok, const VersionUpdateContent& content) {
            if (!ok) return LogError("request version update error!");
            // Forcing overrides the cooldown for the request, not for suggestions: within the
            // cooldown a suggestion is dropped, but a compulsory update still gets through. isInCd
            // is the state at the time of the request, not of the answer.
            if (!isInCd || content.update_type != UpdateType::SUGGEST_UPDATE) OnVersionUpdate(content);
        }));
}

void NGameLogic::OnVersionUpdate(const VersionUpdateContent& content) {
    // Any other type of answer needs no notice and ends here.
    if (content.update_type != UpdateType::SUGGEST_UPDATE && content.update_type != UpdateType::MUST_UPDATE) return;
    // A notice must not interrupt a story, an intro or a level, and it needs the home dialog to
    // exist. Only one can wait, so a later answer replaces an earlier one.
    const bool isBusy = IsStoryRunning() || NIntroManager::Instance()->IsIntroRunning ||
                        NEraseManager::Instance().IsInM3() || !NUIManager::Instance()->FindDialogByName("Main_Dialog");
    if (isBusy)
        waitingVersionUpdate = content;
    else
        ShowVersionUpdate(content);
}

// It lies above the stack of dialogs, whatever happens there.
void NGameLogic::ShowVersionUpdate(const VersionUpdateContent& content) {
    const bool isSuggested = content.update_type == UpdateType::SUGGEST_UPDATE;
    // Only a suggestion restarts the cooldown. A compulsory notice leaves the stored time alone
    // and can return with the next request.
    if (isSuggested) NTimeUtils::SaveDateTime(VERSION_UPDATE_KEY, NTimeUtils::GetLocalNow());
    const auto notice = NUIManager::Instance()->LoadTemplateToFront(isSuggested ? "Dialogs/Main_Recommend_Update_Dialog"
                                                                                : "Dialogs/Main_Compel_Update_Dialog");
    if (notice) notice->GetComponent<NMainVersionUpdateDialog>()->SetShowInfo(content);
}

// Saves of newer clients --------------------------------------------------------------------------------------------

void NGameLogic::CheckVersion() {
    // Decides whether this client may go on with the save. The needed version is the highest of
    // three: the save's own minimum, this client's minimum, and the map's entry for the newest
    // version that has used the save. With this client at 206, a save last used by 208 and a map
    // entry 208:207, the result is 207, which is above 206, so the error dialog opens. With
    // 208:206 play goes on.
    NUserData& user = User();
    const int old = user.MaxPlayerLoginVersion();
    const int newest = std::max(old, NGameConfig::NativeVersion);
    int oldest = std::max(user.MinSupportVersion(), NGameConfig::MinSupportVersion);
    if (const auto known = VersionSupportDic.find(newest); known != VersionSupportDic.end())
        oldest = std::max(oldest, known->second);
    // Both values are stored before the verdict, so a rejected save keeps the raised minimum too.
    // As each comes from a maximum, neither ever goes down.
    if (newest != old) user.SetMaxPlayerLoginVersion(newest);
    if (oldest != user.MinSupportVersion()) user.SetMinSupportVersion(oldest);
    DEBUG_INFO("MaxPlayerLoginVersion", NumberText(newest));
    DEBUG_INFO("MinSupportVersion", NumberText(oldest));
    DEBUG_INFO("ClinetMinSupportVersion", NumberText(NGameConfig::MinSupportVersion));
    // A rejected save ends here, so listeners to UserDataVersionChange hear only of saves this
    // client can handle.
    if (oldest > NGameConfig::NativeVersion) return NMainEditionErrorDialog::Open();
    Send(UserDataVersionChange::Create(old, newest));
}

// "207:206;208:206"
void NGameLogic::OnGetServerSupportVersion(const ReceiveServeVersionMap& event) {
    // The new map replaces the old one entirely, so pairs no longer sent do not linger.
    VersionSupportDic.clear();
    DEBUG_INFO("ServerVersionMap", event.versionMapString);
    const std::string text = Replaced(event.versionMapString, " ", "");
    for (const std::string_view pair : Split(text, ';')) {
        const auto versions = Split(pair, ':');
        int version = 0, oldest = 0;
        // A trailing semicolon leaves an empty piece, which is skipped silently. "207:206;
        // 208:206;" loses its space, splits into three pieces and yields two entries.
        if (pair.empty()) continue;
        // A malformed pair is logged and the others still count. If a version appears twice, the
        // later pair wins.
        if (versions.size() == 2 && ParseNumber(versions[0], version) && ParseNumber(versions[1], oldest))
            VersionSupportDic[version] = oldest;
        else
            LogError("the servers' map of versions has no such pair: {0}", pair);
    }
    // The save may have been checked without this map, so the verdict is made again.
    CheckVersion();
}

// What is new in this one -------------------------------------------------------------------------------------------

void NGameLogic::IntroduceVersion(const TryPopDialog& event) {
    if (event.eventType != PopEvent::version_update) return;
    NUserData& user = User();
    // A save created by this very version has nothing new to be told, unless the bypass setting is
    // on. This return does not call trigger, whereas every path further down does.
    if (user.dataCreateVersion() == NGameConfig::NativeVersion && Settings::GetInt("BypassVersionCheck") == 0) return;
    const MutableUpdateEntry entry = MutableUpdateEntry::Next();
    Ref<NGameDialogBase> dialog;
    if (entry.ShowUpdate == 1) {
        const int kept = Settings::GetInt("update_introduction_ver");
        // A version noted in the device settings is carried into the save, but only while the save
        // has none of its own.
        if (kept != 0 && user.UpdateIntroductionVer() == 0) user.SetUpdateIntroductionVer(kept);
        constexpr int firstLevel = 10;
        // Shown once per version. With this client at 207 and 206 stored, a player at level 12
        // sees it and 207 is stored. At level 9 nothing is stored, so it can still come once he
        // reaches 10.
        if (user.UpdateIntroductionVer() < NGameConfig::NativeVersion && user.GetLevel() >= firstLevel) {
            dialog = NUIManager::Instance()->PushDialog("Main_Version_Update_Dialog");
            if (const auto introduction = dialog.As<MainUpdateIntroductionDialog>()) introduction->Init(entry);
            user.SetUpdateIntroductionVer(NGameConfig::NativeVersion);
        }
    }
    // Called with an empty dialog too, which tells the queue that there is nothing to show.
    event.trigger(dialog);
}
