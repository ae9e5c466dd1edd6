#include "runtime/NAccountManager.h"

#include "core/bus/NEventManager.h"
#include "engine/device/Device.h"
#include "engine/device/Settings.h"
#include "home/rooms/NOwnedHousesData.h"
#include "network/NGameNetwork.h"
#include "runtime/LoginEvents.h"
#include "runtime/NGameRuntime.h"
#include "userdata/Deeds.h"
#include "userdata/UserDataEvents.h"

static NEventManager& Bus() { return *NEventManager::Instance(); }

bool NAccountManager::ParseServerFile(const JsonNode& file) {
    userDataServer = std::make_unique<NUserData>();
    userDataServer->ownedHouses().addFirstHouse();
    const JsonNode& document = file["data"];
    hasServerFile = NUserData::IsCompleteJson(document);
    if (!hasServerFile) return true;

    // Its furniture and prizes stand in the tables of its own group.
    int group = NGameRuntime::CurrentABTestGroup();
    ParseNumber(document["_abTestGroup"].RawText(), group);
    LogInfo("changeAbtest ParseServerFile old:{0} server:{1}", NGameRuntime::CurrentABTestGroup(), group);
    bool isRead = false;
    NGameRuntime::Instance()->SetTempChangeABTestGroup(group, [&] {
        const JsonNode& versions = file["ver_map"];  // without it those in the save count
        isRead = userDataServer->Load(document) && (!versions || userDataServer->versionMap().FromJson(versions));
    });
    if (!isRead)
        LogError("LoginProcedure >> Load remote data got error! will use local data: {0}", "not all of it can be read");
    return isRead;
}

// Whoever has done nothing yet on a new device takes his game there without a question.
static bool HasBegun(const NUserData& user) {
    return user.GetLevel() > 1 || user.ownedHouses().beautyValue() > 0 || user.GetGems() > NUserData().GetGems();
}

// Whose game is on this device, and whether it has been played without the servers since.
static constexpr const char *ownerKey = "account.owner", *offlineKey = "account.offline";

void NAccountManager::BeforeLogin() {
    // It names the device in place of the account until a log-in has ended well.
    if (NGameRuntime::UserData()->GetUserId() != Device::Id()) return;
    Settings::Set(offlineKey, 1);
    Settings::Flush();
}

void NAccountManager::DiffLocalRemoteData(bool isSwitching) {
    LogInfo("LoginProcedure >> DiffLocalRemoteData >> uid: {0}", NGameNetwork::Instance()->uid);
    NUserData& user = *NGameRuntime::UserData();
    user.SetUserId(NGameNetwork::Instance()->uid);
    if (user.ShouldNotifyDataChange()) user.DoNotifyDataChange();  // what he did in this very frame counts, too
    lastTimeMergeResult = Decide(isSwitching);
    NGameRuntime::Instance()->ConsolePrint(
        "user", Format("useRemote: {0} l:{1}/{2} r:{3}/{4}", ToText(lastTimeMergeResult), user.processId(),
                       user.syncId(), userDataServer->processId(), userDataServer->syncId()));
    user.GetUserName();  // makes one for a player without
    if (lastTimeMergeResult == Decision::Conflict)
        return Bus().Send(UserProfilesMergeConflict::Create(&user, userDataServer.get()));
    LogInfo("LoginProcedure >> User Record: {0}", ToText(lastTimeMergeResult));
    GoOn(lastTimeMergeResult, isSwitching && hasServerFile);
}

// The first sure answer counts.
NAccountManager::Decision NAccountManager::Decide(bool isSwitching) {
    // Without a copy of theirs, that of the account which the player chose is already in his record.
    if (isSwitching && hasServerFile) return Decision::UseServer;
    const NUserData& user = *NGameRuntime::UserData();
    const Decision byVersions = user.versionMap().GetMergeResult(userDataServer->versionMap());
    // After a log-out the game here is still that of the account which was left, and has most changes of this device.
    const std::string owner = Settings::GetText(ownerKey);
    const bool isOfAnother = !owner.empty() && owner != NGameNetwork::Instance()->uid;
    const bool hidesTheirs =
        isOfAnother && byVersions == Decision::UseLocal && hasServerFile && HasBegun(*userDataServer);
    const bool isUploaded = user.processId() <= user.syncId() + 1;  // the last one may still have arrived
    if (hidesTheirs && isUploaded && !Settings::GetInt(offlineKey)) return Decision::UseServer;
    if (!hidesTheirs && byVersions != Decision::Conflict) return byVersions;
    if (!isOfAnother && !isSwitching)
        if (const Decision settled = Settle(); settled != Decision::Conflict) return settled;
    return HasBegun(user) ? Decision::Conflict : Decision::UseServer;
}

// Asks nobody who would lose nothing: the copy that has all that he did in the other one goes on, and of two such
// copies the richer one.
NAccountManager::Decision NAccountManager::Settle() {
    NUserData &local = *NGameRuntime::UserData(), &server = *userDataServer;
    const bool isLocalFull = HoldsDeedsOf(local, server), isServerFull = HoldsDeedsOf(server, local);
    if (!isLocalFull && !isServerFull) return Decision::Conflict;
    const auto wealth = [](const NUserData& user) { return std::pair(user.GetGems(), user.GetCoins()); };
    const bool isLocal = isLocalFull && (!isServerFull || wealth(local) >= wealth(server));
    Bus().Send(BackupUserData{.stat = {&server, &local, isLocal ? "local" : "server", "conflict"}});
    // An upload of the other copy may still arrive: no number of its changes is used again.
    const NUserData& other = isLocal ? server : local;
    (isLocal ? local : server).versionMap().ResolveConflict(other.versionMap());
    return isLocal ? Decision::UseLocal : Decision::UseServer;
}

void NAccountManager::ProcessUserChoice(Decision userChoice) {
    LogInfo("LoginProcedure >> ProcessUserChoice, userChoice: {0}", ToText(userChoice));
    choices.clear();  // the dialogs may still be closing when the home asks for its stories
    GoOn(userChoice, true);
}

void NAccountManager::GoOn(Decision decision, bool isConflict) {
    Bus().Send(UserLoadRemote::Create(decision, isConflict));
    Settings::Set(ownerKey, NGameNetwork::Instance()->uid);
    Settings::Delete(offlineKey);
    Settings::Flush();
    Bus().Send<UserProfileChosen>();
}
