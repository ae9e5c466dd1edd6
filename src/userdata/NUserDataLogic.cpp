/*
 * Ties the player's record to the event bus, keeps it stored on the device and on the server, and
 * carries out the choice between two copies. registerEvents answers requests from the bus, and
 * ListenToRecord passes the record's own events on to it. A change reaches OnDataChanged, which
 * sets one dirty flag for the device and one for the server; OnUpdate works both off, each with
 * its own wait after failures. Uploads also need a finished login. A loaded record goes through
 * PostUserDataLoaded, which brings levels, energy and houses into order before UserDataLoaded is
 * sent.
 */
#include "userdata/NUserDataLogic.h"

#include <algorithm>

#include "analytics/EconomyRecords.h"
#include "core/bus/Ask.h"
#include "core/time/NTimeUtils.h"
#include "core/time/NTimerManager.h"
#include "engine/assets/Files.h"
#include "engine/device/Settings.h"
#include "engine/scene/Time.h"
#include "events/rewards/album/AlbumEvents.h"
#include "events/rewards/tasks/TaskEvents.h"
#include "events/shop/ShopEvents.h"
#include "home/rooms/FurnitureEvents.h"
#include "home/rooms/NOwnedHousesData.h"
#include "home/rooms/RoomEvents.h"
#include "match3/levels/BoosterEvents.h"
#include "match3/model/NEraseManager.h"
#include "match3/model/NM3UserData.h"
#include "network/NGameNetwork.h"
#include "network/ServerErrCode.h"
#include "protocol/misc.pb.h"
#include "runtime/NAccountManager.h"
#include "runtime/NGameConfig.h"
#include "runtime/NGameRuntime.h"
#include "runtime/NPrivilegeManager.h"
#include "sdk/MivoAdWrapper.h"
#include "sdk/MivoTrackingWrapper.h"
#include "tables/HomeTables.h"
#include "tables/LevelTables.h"
#include "userdata/EnergyData.h"
#include "userdata/LocalSave.h"
#include "userdata/NUserData.h"
#include "userdata/Payout.h"
#include "userdata/UserDataProps.h"
#include "userdata/Wallet.h"
#include "userdata/explore/NMapExploreData.h"
#include "userdata/mini/NExtraLevelData.h"
#include "userdata/queries/Items.h"
#include "userdata/rewards/NPetData.h"
#include "userdata/shop/NDailyPackData.h"

DESCRIBE(NUserDataLogic) {}

static NUserData& User() { return *NGameRuntime::UserData(); }

void NUserDataLogic::registerEvents() {
    // Each of these makers reads the record when it is called and keeps no value of its own, so
    // NotifyProperty sends what holds at that moment. Properties such as Energy or Beauty are made
    // without a value: the message tells that something changed, and the listener has to look it
    // up.
    DefineProperty<UserDataProps::Id>([] { return UserDataProps::Id::Create(User().GetUserId()); });
    DefineProperty<UserDataProps::Name>([] { return UserDataProps::Name::Create(User().GetUserName()); });
    DefineProperty<UserDataProps::AvatarUrl>([] { return UserDataProps::AvatarUrl::Create(User().GetAvatarUrl()); });
    DefineProperty<UserDataProps::Coin>([] { return UserDataProps::Coin::Create(User().GetCoins()); });
    DefineProperty<UserDataProps::Gem>([] { return UserDataProps::Gem::Create(User().GetGems()); });
    DefineProperty<UserDataProps::Ticket>([] { return UserDataProps::Ticket::Create(User().GetTickets()); });
    DefineProperty<UserDataProps::Level>([] { return UserDataProps::Level::Create(User().GetLevel()); });
    DefineProperty<UserDataProps::Energy>([] { return UserDataProps::Energy(); });
    DefineProperty<UserDataProps::Beauty>([] { return UserDataProps::Beauty(); });
    DefineProperty<UserDataProps::FestivalCurrency>([] { return UserDataProps::FestivalCurrency(); });
    DefineProperty<UserDataProps::PteCoin>([] { return UserDataProps::PteCoin::Create(User().GetPetCoins()); });
    DefineProperty<UserDataProps::PetName>([] { return UserDataProps::PetName::Create(User().PetData().PetName()); });
    DefineProperty<UserDataProps::ExtraLevelEnergy>([] { return UserDataProps::ExtraLevelEnergy(); });
    DefineProperty<UserDataProps::MapExploreEnergy>([] { return UserDataProps::MapExploreEnergy(); });
    ListenToRecord(User());

    // What the player was shown, he is not shown again after a crash.
    NTimerManager::Repeat(*this, 1, [this] {
        // After a failed local save localWait is above 0, and the settings wait as long. They tell
        // what was shown of the save, so they should not reach the disk ahead of it.
        if (localWait <= 0) Settings::Flush();
    });
    Listen(&NUserDataLogic::OnLoginFinished);
    Listen<IsProcessingConflict>([this](const auto& event) { event.callback(isProcessingConflict); });
    Listen(&NUserDataLogic::OnBackup);
    Listen(&NUserDataLogic::OnLoadRemote);
    Listen(&NUserDataLogic::OnPauseNewRoomNotify);
    // The callback runs whether or not the payment succeeded, so whoever asked can always go on.
    Listen<UserCheckAndCostItem>([](const auto& event) {
        const bool isPaid = Wallet::Pay(event.item, event.count, event.slot, event.hasAnim);
        if (event.callback) event.callback(isPaid);
    });
    Listen<RequestShowItemShop>([](const auto& event) { Wallet::ShowItemShop(event.itemType); });
    Listen<UserAddItem>([](const auto& event) { Wallet::Add(event); });
    Listen<UserAddItemWithAnim>([](const auto& event) {
        const auto reward = Payout::Grant(UserAddItem{.item = event.item,
                                                      .count = event.count,
                                                      .slot = event.slot,
                                                      .para = event.para,
                                                      .chestId = event.chestId});
        reward.FlyFrom(event.startPos, {.showsCounter = event.showReceivingUI, .flyPara = event.flyPara});
    });
    Listen(&NUserDataLogic::OnFinishLevel);
    Listen(&NUserDataLogic::OnChangeLevel);
    Listen(&NUserDataLogic::OnFacebookUser);
    Listen(&NUserDataLogic::OnAppleUser);
    Listen(&NUserDataLogic::OnResNotify);
    Listen<UserSyncCurAvatar>([](const auto& event) {
        msg::SetAvatarReq request;
        request.set_id(event.id);
        NGameNetwork::Instance()->SendMessage(request);
    });
    Listen<LoadLocalUserData>([this](const auto&) { LoadAgain(); });
    Listen<SaveLocalUserData>([this](const auto&) { SaveToLocal(true); });
    Listen(&NUserDataLogic::OnBuyProduct);
    Listen<UserAcceptIAP>([this](const auto& event) {
        // Starts as false, so the callback reports a purchase as granted only if AcceptIAP has
        // returned true.
        bool isGranted = false;
        Guarded("a purchase", [&] { isGranted = AcceptIAP(event); });
        if (event.callback) event.callback(isGranted);
    });
    // Set here and cleared in OnLoadRemote, once one of the two copies has been taken. In between,
    // IsProcessingConflict is answered with true.
    Listen<ProcessConflict>([this](const auto&) { isProcessingConflict = true; });
    Listen<DebugSaveData>([this](const auto&) { SaveForDebug(); });
    Listen<DebugLoadData>([this](const auto&) { LoadForDebug(); });
    Listen<GetCurrencyCount>([](const auto& event) {
        if (event.callBack) event.callBack(Wallet::Balance(event.item));
    });
    Listen<UserCheckCurrencyEnough>([](const auto& event) {
        const bool isEnough = Wallet::Balance(event.item) >= event.priceNum;
        if (!isEnough && event.isCheckShowShop) Wallet::ShowItemShop(event.item);
        if (event.callBack) event.callBack(isEnough);
    });
}

// The record's own events become those of the bus.
void NUserDataLogic::ListenToRecord(NUserData& user) {
    // Makes a handler for one property. The argument serves only to name its type, and whatever
    // the event itself carries is dropped, because NotifyProperty builds the value anew from the
    // record.
    const auto notifies = [this]<class Property>(Property) {
        return Bind(this, [this](auto&&...) { NotifyProperty<Property>(); });
    };
    user.NameChangedEvent.Add(notifies(UserDataProps::Name()));
    user.AvatarUrlChangedEvent.Add(notifies(UserDataProps::AvatarUrl()));
    user.CoinChangedEvent.Add(Bind(this, [this](long long delta) {
        NotifyProperty<UserDataProps::Coin>();
        // Only spending counts for the daily task, and progress is positive: a delta of -50 adds
        // 50.
        if (delta < 0) Send(DailyTaskProgressAdded::Create(NDailyTaskType::CostNCoins, -delta));
    }));
    user.GemChangedEvent.Add(Bind(this, [this](long long delta) {
        NotifyProperty<UserDataProps::Gem>();
        if (delta >= 0) return;
        Send(DailyTaskProgressAdded::Create(NDailyTaskType::CostNDiamonds, -delta));
        // This task counts occasions, not gems: paying 30 gems adds 30 to the task above and 1 to
        // this one.
        Send(DailyTaskProgressAdded::Create(NDailyTaskType::UseBoosterOrDiamonds, 1));
    }));
    user.TicketChangedEvent.Add(notifies(UserDataProps::Ticket()));
    user.FestivalCurrencyChangeEvent.Add(notifies(UserDataProps::FestivalCurrency()));
    user.PetCoinChangedEvent.Add(notifies(UserDataProps::PteCoin()));
    user.m3UserData().BoosterChangeEvent.Add(Bind(this, [this](std::string_view booster, int change) {
        Send(BoosterChange::Create(std::string(booster), change));
    }));
    user.LevelChangedEvent.Add(notifies(UserDataProps::Level()));
    user.EnergyChangedEvent.Add(notifies(UserDataProps::Energy()));
    user.CurRoomBeautyChangedEvent.Add(notifies(UserDataProps::Beauty()));
    user.PetData().PetNameChangeEvent.Add(notifies(UserDataProps::PetName()));
    // Listeners first get the values as loaded. OnLoaded may still change the level, which is why
    // it sends that property once more at its end.
    user.LoadedEvent.Add(Bind(this, [this] {
        NotifyAll();
        OnLoaded();
    }));
    user.DataChangedEvent.Add(Bind(this, [this] { OnDataChanged(); }));
    // Marks the local copy alone: no new record version is counted and no upload is asked for.
    user.RecoveredEvent.Add(Bind(this, [this] { isLocalDirty = true; }));
    user.UnlockAFurnitureGroupEvent.Add(
        Bind(this, [this](NFurnitureGroupData& group) { Send(FurnitureGroupUnlocked::Create(&group)); }));
    user.NewRoomUnlockedEvent.Add(
        Bind(this, [this](NRoomData& room, Found<NRoomData> previous) { OnNewRoom(room, previous); }));
    user.NewHouseUnlockedEvent.Add(Bind(this, [this](NHouseData& house, Found<NHouseData> previous) {
        Send(NewHouseUnlocked::Create(&house, previous));
    }));
    user.RoomDecoratedMarkEvent.Add(Bind(this, [this](NRoomData& room) { Send(RoomDecoratedMark::Create(&room)); }));
    user.ObtainFurnitureGroupEvent.Add(Bind(this, [this](int id, bool isSpecial, const std::string& slot) {
        Send(ObtainFurnitureGroup::Create(id, isSpecial, slot));
    }));
    user.ObtainFurnitureEvent.Add(Bind(this, [this](int id, bool isSpecial, bool isForVideo, const std::string& slot) {
        Send(ObtainFurniture{.furnitureId = id, .isSpecial = isSpecial, .isWatchingVideo = isForVideo, .slot = slot});
    }));
    user.CollectPhotoEvent.Add(Bind(this, [this](const std::string& photo) { Send(CollectPhoto::Create(photo)); }));
    user.ExtraLevelData().ExtraLevelEnergyChangedEvent.Add(notifies(UserDataProps::ExtraLevelEnergy()));
    user.MapExploreData().OnMapEnergyChanged.Add(notifies(UserDataProps::MapExploreEnergy()));
}

void NUserDataLogic::OnWake() {
    NLogicBase::OnWake();
    // CheckEnergy compares against this flag. Taking it from the record keeps the first check from
    // missing an end of unlimited energy that falls between waking and that check.
    isUnlimitedEnergy = User().energyData().hasUnlimitedEnergy();
}

void NUserDataLogic::NotifyAll() {
    NotifyProperty<UserDataProps::Id>();
    NotifyProperty<UserDataProps::Name>();
    NotifyProperty<UserDataProps::AvatarUrl>();
    NotifyProperty<UserDataProps::Coin>();
    NotifyProperty<UserDataProps::Gem>();
    NotifyProperty<UserDataProps::Energy>();
    NotifyProperty<UserDataProps::Beauty>();
    NotifyProperty<UserDataProps::Level>();
}

// Sends a property again on request, without any change to the record. Kinds that have no property
// here are ignored.
void NUserDataLogic::OnResNotify(const UserResNotify& event) {
    switch (event.type) {
        case ItemType::COIN:
            return NotifyProperty<UserDataProps::Coin>();
        case ItemType::GEM:
            return NotifyProperty<UserDataProps::Gem>();
        case ItemType::ENERGY:
            return NotifyProperty<UserDataProps::Energy>();
        case ItemType::BEAUTY:
            return NotifyProperty<UserDataProps::Beauty>();
        case ItemType::TICKET:
            return NotifyProperty<UserDataProps::Ticket>();
        case ItemType::FESTIVAL_CURRENCY:
            return NotifyProperty<UserDataProps::FestivalCurrency>();
        case ItemType::PET_COIN:
            return NotifyProperty<UserDataProps::PteCoin>();
        case ItemType::EXTRA_LEVEL_ENERGY:
            return NotifyProperty<UserDataProps::ExtraLevelEnergy>();
        case ItemType::MAP_EXPLORE_ENERGY:
            return NotifyProperty<UserDataProps::MapExploreEnergy>();
        default:
            return;
    }
}

// --- Energy ---------------------------------------------------------------------------------------------------------

void NUserDataLogic::OnStart() {
    // The first check is made at once, so energy that came back while the game was closed does not
    // wait for the timer.
    CheckEnergy();
    NTimerManager::Repeat(*this, 0.1f, [this] { CheckEnergy(); });
}

// Credits the energy that time has restored, and notices when unlimited energy has run out.
void NUserDataLogic::CheckEnergy() {
    EnergyData& energy = User().energyData();
    if (const int points = energy.RecoveredPoints(); points > 0) {
        const int before = energy.curValue();
        energy.IncreaseEnergy(points, true);
        const int item = NGameTableTools::GetItemIdOfType(ItemType::ENERGY);
        // The record holds what was really added, not the points offered: if 3 points are due and
        // the value goes from 4 to 6, it says 2.
        Send(NGB_SendAddItemBi{.itemId = item, .itemCount = energy.curValue() - before, .reason = "recovery"});
    }
    // Stores the new state and keeps the old one for comparison. Unlimited energy ends by the
    // clock, with no change to the record that would raise an event, so the notice has to come
    // from here, once, at the step from true to false.
    const bool wasUnlimited = std::exchange(isUnlimitedEnergy, energy.hasUnlimitedEnergy());
    if (wasUnlimited && !isUnlimitedEnergy) NotifyProperty<UserDataProps::Energy>();
}

void NUserDataLogic::AddUnlimitedEnergyTime(int seconds) { User().energyData().IncreaseUnlimitedTimeStamp(seconds); }

// --- Levels ---------------------------------------------------------------------------------------------------------

void NUserDataLogic::OnFinishLevel(const FinishM3Level& event) {
    Send(NGF_EndLevel::Create(event.level));
    const auto levels = NTableManager::GetM3Level().entries();
    if (levels.empty()) return;
    NUserData& user = User();
    if (user.GetFinishedLevel() < event.level) user.SetFinishedLevel(event.level);
    // Takes the last row of the table for the highest level, so the rows must be in order. With
    // 100 levels, finishing number 100 gives min(101, 100), and the player stays at 100.
    const int next = std::min(event.level + 1, levels.back().Id);
    if (user.GetLevel() < next) user.SetLevel(next);
}

void NUserDataLogic::OnChangeLevel(const ChangeUserLevel& event) {
    const auto levels = NTableManager::GetM3Level().entries();
    if (levels.empty()) return;
    const auto byId = [](const auto& a, const auto& b) { return a.Id < b.Id; };
    const auto [first, last] = std::minmax_element(levels.begin(), levels.end(), byId);
    NUserData& user = User();
    // The target is clamped to the table and turned back into a difference: at level 3 with a
    // delta of -5 and a first level of 1, the target is 1 and the change -2.
    user.ModifyLevel(std::clamp(user.GetLevel() + event.delta, first->Id, last->Id) - user.GetLevel());
    // PostUserDataLoaded works the level out as the finished level plus one. Without this line the
    // next load would undo the change.
    user.SetFinishedLevel(user.GetLevel() - 1);
}

// --- New rooms ------------------------------------------------------------------------------------------------------

void NUserDataLogic::OnNewRoom(NRoomData& room, Found<NRoomData> previous) {
    // Rooms that turn up while a save is being loaded are no news to the player.
    if (User().IsInLoading()) return;
    if (isNewRoomPaused)
        newRoomId = room.id();
    else
        Send(NewRoomUnlocked::Create(&room, previous));
}

void NUserDataLogic::OnPauseNewRoomNotify(const UserPauseNewRoomNotify& event) {
    // While a complete room is celebrated, the new one has its turn only afterwards.
    isNewRoomPaused = event.isPause || IsTrue<IsPlayingAllFinishAnim>();
    if (isNewRoomPaused) return;
    // The id is taken out and replaced by -1, which stands for no waiting room, so that ending
    // another pause does not announce the same room twice. The room before it is looked up now,
    // since only the id was kept.
    const auto entry = NTableManager::GetRoomByID(std::exchange(newRoomId, -1));
    const NOwnedHousesData& houses = User().ownedHouses();
    const auto room = houses.getUnlockedRoom(entry);
    if (room) Send(NewRoomUnlocked::Create(room, houses.getPreviousRoomData(entry)));
}

// --- The account ----------------------------------------------------------------------------------------------------

void NUserDataLogic::OnLoginFinished(const LoginFinished&) {
    // From here on MayUpload can be true; LoadAgain takes this back.
    isLoginFinished = true;
    failedUploads = 0;                      // in a session that is over
    User().dailyPackData().FixClaimTime();  // the servers have told the time
    MivoTrackingWrapper::SetUserId(User().GetUserId());
}

void NUserDataLogic::OnFacebookUser(const SocialProps::UserInfo<NSocialFB>& profile) {
    NUserData& user = User();
    user.SetFacebookId(profile._id);
    user.SetFacebookName(profile._name);
    user.SetAvatarUrl(profile._picture);
    // Comes after the account data is stored, so that the check sees the record with the new id.
    // OnAppleUser keeps the same order.
    NPrivilegeManager::CheckUser();
    LogInfo("[UserData] got fb id: {0}", user.FacebookId());
    NotifyProperty<UserDataProps::AvatarUrl>();
}

void NUserDataLogic::OnAppleUser(const SocialProps::UserInfo<NSocialApple>& profile) {
    User().SetAppleId(profile._id);
    LogInfo("[UserData] got apple id: {0}", User().AppleId());
    NPrivilegeManager::CheckUser();
}

// --- Saving ---------------------------------------------------------------------------------------------------------

static bool IsClaimedByNewerClient(const NUserData& user) {
    // Such a save needs a newer client than this one. It is neither written nor uploaded here,
    // because this client might drop what it does not know. Equal versions count as supported.
    return user.MinSupportVersion() > NGameConfig::NativeVersion;
}

static constexpr float localPause = 3;  // seconds after a failure: there may be room again at any moment
// The same for uploads, after so many of them.
static float WaitAfter(int failures) { return static_cast<float>(1 << std::min(failures, 6)); }

void NUserDataLogic::OnDataChanged() {
    // Loading fills the record with what is already stored. Counting that as a change would raise
    // the version and cause a needless upload.
    if (User().IsInLoading()) return;
    User().IncreaseRecordVersion();
    isLocalDirty = isServerDirty = true;
}

void NUserDataLogic::OnLateUpdate() {
    // Changes are announced at the end of the frame, so that several of them in one frame can
    // share one announcement, one version and one save.
    if (User().ShouldNotifyDataChange()) User().DoNotifyDataChange();
}

void NUserDataLogic::OnUpdate() {
    if (IsClaimedByNewerClient(User())) return;
    localWait -= Time::realDelta;
    if (isLocalDirty && localWait <= 0) SaveToLocal();

    if (isUploading || !MayUpload()) return;
    // The timer runs only while something is waiting and no upload is under way. Even without
    // failures a change therefore waits about a second, and what follows in that time goes along
    // with it.
    serverTimer += Time::delta;
    if (serverTimer >= WaitAfter(failedUploads)) SaveToServer();
}

// Uploading needs a finished login, something to send, a user id to send it under, and a save this
// client may write.
bool NUserDataLogic::MayUpload() const {
    return isLoginFinished && isServerDirty && !User().GetUserId().empty() && !IsClaimedByNewerClient(User());
}

// The game may never come back from the background.
void NUserDataLogic::OnPause(bool isPaused) {
    if (isPaused) Secure();
}

void NUserDataLogic::Secure() {
    // Others get the chance to put their last changes into the record before it is written. The
    // order here matters: OnLateUpdate then announces those changes, and only that sets the dirty
    // flags tested below.
    Send<GameMayEnd>();
    OnLateUpdate();
    // A save that was written without a flush may still be lost with the process, so it is written
    // again even if nothing has changed since.
    if (isLocalDirty || isUnflushed) SaveToLocal(true);
    Settings::Flush();                // after the save, which moves the base of the clock
    if (MayUpload()) SaveToServer();  // beside one that is on its way: there may be no later frame
}

void NUserDataLogic::OnQuit() { Secure(); }

// Writes the whole record to the file of this device. Returns false without touching any flag when
// there is no client id yet or the save belongs to a newer client; a failed write also returns
// false, but leaves the save due again.
bool NUserDataLogic::SaveToLocal(bool isFlushed) {
    NUserData& user = User();
    const std::string device = user.GetClientId();
    if (device.empty() || IsClaimedByNewerClient(user)) return false;
    // Put into the record before it is written, since the next start compares the clock with this
    // time in PostUserDataLoaded.
    user.SetRencentLocalStableTime(NTimeUtils::GetLocalStableTime());
    if (!LocalSave(device).Write(user.Document(), isFlushed)) {
        isLocalDirty = true;
        // OnUpdate counts this down and tries again when it has run out, instead of failing anew
        // in each frame.
        localWait = localPause;
        return false;
    }
    LogInfo("save user data!");
    isLocalDirty = false;
    isUnflushed = !isFlushed;
    Settings::Flush();  // they tell what was shown of that
    return true;
}

void NUserDataLogic::SaveToServer() {
    TryToAssignAdjustIdIfNot();
    NUserData& user = User();
    // Cleared before sending, not when the reply comes: a change made during the upload sets it
    // again and is sent with the next one. Clearing it later would lose that change.
    isServerDirty = false;
    isUploading = true;
    serverTimer = 0;
    // Has to come before the document is handed over, so that the server receives the new id with
    // it.
    user.AssignProgressID();
    LogInfo("[BUG-CHECK] begin save userdata to server time:{0}", NTimeUtils::GetLocalNowTime());
    NGameNetwork::Instance()->Save(
        user.Document(), user.versionMap().ToJson(),
        Bind(this, [this](bool ok, const std::string& reply) { OnSavedToServer(ok, reply); }));
}

void NUserDataLogic::OnSavedToServer(bool ok, const std::string& reply) {
    LogInfo("[BUG-CHECK] finish save userdata to server time:{0} err:{1}, msg:{2}", NTimeUtils::GetLocalNowTime(), ok,
            reply);
    isUploading = false;
    // Stays None when the request itself has failed. That is neither OK nor a conflict, so the
    // upload is counted as failed and repeated.
    auto code = ServerErrCode::None;
    if (ok) ParseEnum(JsonNode::Parse(reply)["err_code"].RawText(), code);
    if (code == ServerErrCode::OK) User().AssignSyncID();
    // A conflict is not repeated: the player is asked which copy he wants, and his level ends for that.
    const bool isAnswered = code == ServerErrCode::OK || code == ServerErrCode::SaveVerionConflict;
    failedUploads = isAnswered ? 0 : failedUploads + 1;
    // Only adds to the flag, because a change made during the upload may have set it already.
    // After a third failure in a row the save is due again and waits 8 seconds.
    isServerDirty |= !isAnswered;
}

// Called with every upload, because the id may still be empty at the first ones. Once it has been
// passed on, the flag ends the attempts.
void NUserDataLogic::TryToAssignAdjustIdIfNot() {
    if (isAdjustIdAssigned) return;
    const std::string id = MivoTrackingWrapper::GetAdjustId();
    if (id.empty()) return;
    LogInfo("Try to assign adjust Id: {0}", id);
    MivoAdWrapper::SetAdjustId(id);
    isAdjustIdAssigned = true;
}

// --- Loading --------------------------------------------------------------------------------------------------------

// Whoever has won a level has furnished something: without a home, the server's copy may be the better one.
static void CheckProfile(const NUserData& user) {
    if (user.GetLevel() <= 1 || user.ownedHouses().beautyValue() > 0) return;
    // OnLoadRemote reads this flag and then reports both copies of the save.
    NGameRuntime::Instance()->UserDataExceptionGot = true;
    NEventManager::Instance()->Send(UserProfileExceptionGot::Create(true, user.Document().Print()));
}

// Fills the record from the file of this device. Without a save the record stays as it was handed
// in and still goes through PostUserDataLoaded, which gives a new player his level and home.
void NUserDataLogic::LoadFromLocal(NUserData& user) {
    auto found = LocalSave(user.GetClientId()).Read();
    if (found.document) {
        user.Load(std::move(found.document));
        CheckProfile(user);
        LogInfo("Load local userdata success");
    } else {
        LogInfo("there is no save on this device");
    }
    PostUserDataLoaded(user);
    // If the copy read was not the newest one, the record counts as changed, so that it is stored
    // again.
    if (!found.isNewest) user.NotifyDataChange();
}

void NUserDataLogic::LoadAgain() {
    isLoginFinished = false;  // nothing goes to the server before it is settled whose save this is
    // The record is loaded from its own document: nothing is read from the disk, but everything
    // that follows a load happens again.
    User().Load(User().Document());
    CheckProfile(User());
}

// Brings a loaded record into line with the tables and the clock. The clock is checked first,
// since the energy countdown below depends on the time.
void NUserDataLogic::PostUserDataLoaded(NUserData& user) {
    NTimeUtils::CheckLocalStableTimeByStorage(user.GetRecentLocalStableTime());
    if (const auto levels = NTableManager::GetM3Level().entries(); !levels.empty()) {
        // The level is derived from the finished one: 41 finished gives 42, unless the table ends
        // earlier. A level stored differently is corrected.
        const int level = std::min(levels.back().Id, user.GetFinishedLevel() + 1);
        if (level != user.GetLevel()) user.SetLevel(level);
        // Master levels come after the ordinary ones, so passed ones are reset while ordinary
        // levels are still open.
        if (user.m3UserData().masterLevelPassed() != 0 && !NEraseManager::Instance().IsM3Finished())
            user.m3UserData().SetMasterLevelPassed(0);
    }
    user.energyData().FixEnergyCd();
    user.ownedHouses().FixFestivalHousesForOldUser();
    user.ownedHouses().currentHouse();  // a new player moves in
    NPrivilegeManager::CheckUser();
}

void NUserDataLogic::OnLoaded() {
    NUserData& user = User();
    if (user.serverAbTestGroupUsed()) {
        user.SetAbTestGroup(user.serverAbTestGroup());
        // A group sent by the server is taken over once. If the flag stayed set, each later load
        // would apply it again.
        user.SetServerAbTestGroupUsed(false);
    }
    // Everything that relies on the loaded record waits in this callback until the group is set.
    // UserDataLoaded goes out after the delayed coins and gems are merged and the record is in
    // order, so listeners see the final values.
    NGameRuntime::Instance()->SetCurrentABTestGroup(user.abTestGroup(), Bind(this, [this, &user] {
                                                        user.MergeGemsFromDelay(true);
                                                        user.MergeCoinsFromDelay(true);
                                                        PostUserDataLoaded(user);
                                                        Send<UserDataLoaded>();
                                                        NotifyProperty<UserDataProps::Level>();
                                                    }));
}

// --- Two copies of the save -----------------------------------------------------------------------------------------

NGB_ChooseData ChooseDataStat::CreateBIEvent() const {
    return NGB_ChooseData{.flag = dataServer->GetUserId(),
                          .gemAfter = dataServer->GetGems(),
                          .coinAfter = dataServer->GetCoins(),
                          .times = dataServer->GetLevel(),
                          .target = dataLocal->GetUserId(),
                          .gemBefore = dataLocal->GetGems(),
                          .coin = dataLocal->GetCoins(),
                          .time = dataLocal->GetLevel(),
                          .result = chooseResult,
                          .slot = chooseSlot};
}

// Carries out the choice between the local copy and the server's. Whichever is taken, the record
// ends up with the user id of the current connection.
void NUserDataLogic::OnLoadRemote(const UserLoadRemote& event) {
    using Choice = NUserVersionMap::RecordMergeResult;
    NUserData &user = User(), &server = *Found(NAccountManager::Instance().userDataServer.get());
    auto& runtime = *NGameRuntime::Instance();
    runtime.ConsolePrint("user", Format("useRemote: {0} l:{1}/{2} r:{3}/{4}", ToText(event.userChoice),
                                        user.processId(), user.syncId(), server.processId(), server.syncId()));
    if (runtime.UserDataExceptionGot) {
        // Both copies are reported, first the local one with true, then the server's with false.
        // The second report is made while the server copy's test group is set for the time being.
        Send(UserProfileExceptionGot::Create(true, user.Document().Print()));
        LogInfo("changeAbtest UserLoadRemote UserProfileExceptionGot");
        runtime.SetTempChangeABTestGroup(
            server.abTestGroup(), [&] { Send(UserProfileExceptionGot::Create(false, server.Document().Print())); });
    }

    if (event.userChoice == Choice::UseLocal) {
        // The copy that is kept settles its version map against the other one, so that the server
        // does not report the same conflict again on the next upload.
        if (event.isConflict) user.versionMap().ResolveConflict(server.versionMap());
        isServerDirty = true;  // the server may lack what was played without it
        SaveToLocal();
        // Nothing is loaded on this path, so the message that normally follows a load is sent by
        // hand.
        if (event.isConflict) Send<UserDataLoaded>();
        isProcessingConflict = false;
    } else if (event.userChoice == Choice::UseServer) {
        if (event.isConflict) {
            server.versionMap().ResolveConflict(user.versionMap());
            // The settled version map is news to the server even though the rest of the save came
            // from there.
            isServerDirty = true;
        }
        LogInfo("changeAbtest UserLoadRemote UseServer");
        const auto adopt = [&] {
            user.Load(server.Document());  // which is no change: the servers have it
            SaveToLocal(true);             // the last good save is another player's
            isProcessingConflict = false;
        };
        // The copy is adopted under its own test group. The callback uses local references, and
        // the user id is set below, so it has to run before this call returns; otherwise the load
        // would overwrite that id.
        runtime.SetCurrentABTestGroup(server.abTestGroup(), adopt, false, false);
    }

    user.SetUserId(NGameNetwork::Instance()->uid);
    user.GetUserName();  // makes one for a player without
    LogInfo("[BUG-CHECK] load remote data to userdata :{0}", NTimeUtils::GetLocalNowTime());
}

void NUserDataLogic::OnBackup(const BackupUserData& event) {
    const auto& [server, local, result, slot] = event.stat;
    // Both copies are stored under one id, that of the copy the player chose; any result other
    // than local counts as the server's.
    const std::string userId = (result == NGB_ChooseData::BI_CHOOSE_DATA_LOCAL ? local : server)->GetUserId();
    const auto upload = [&userId](NUserData& copy) {
        NGameNetwork::Instance()->BackupUserData(userId, copy.Document(), copy.versionMap().ToJson());
    };
    LogInfo("changeAbtest BackupUserData stat.dataServer");
    NGameRuntime::Instance()->SetTempChangeABTestGroup(server->abTestGroup(), [&, copy = server] { upload(*copy); });
    upload(*local);
}

// --- For developers -------------------------------------------------------------------------------------------------

static std::string DebugFile(const NUserData& user) {
    return files::PersistentFolder() + "/debugUserData" + user.GetClientId();
}

bool NUserDataLogic::SaveForDebug() {
    NUserData& user = User();
    if (files::PersistentFolder().empty()) return false;
    // Encoded like an ordinary local save, which is what LoadForDebug expects when it decodes the
    // file.
    if (!files::Write(DebugFile(user), LocalSave::Encode(user.Document()))) return false;
    LogInfo("save user data!");
    user.NotifyDataChange();
    return true;
}

void NUserDataLogic::LoadForDebug() {
    NUserData& user = User();
    const auto content = files::Read(DebugFile(user));
    JsonNode document = content ? LocalSave::Decode(*content) : JsonNode();
    // A missing file and an unreadable one both end here, with the record left as it was.
    if (!document) return LogError("user data json in uncompleted");
    document.Set("_versionMap", user.versionMap().ToJson());  // the changes of this save are still to be counted on
    user.Load(std::move(document));
    PostUserDataLoaded(user);
    LogInfo("Load debug userdata success");
}

// Finds the id of an earlier save by file name: among the files that begin with the prefix, the
// one changed last wins, and the rest of its name is returned, so userDataabc gives abc. Without
// such a file the result is empty. The files of SaveForDebug begin differently and are passed
// over.
std::string NUserDataLogic::SearchUUIDForMigration() {
    static constexpr std::string_view start = "userData";
    std::string newest;
    double youngest = 0;
    for (const std::string& name : files::List(files::PersistentFolder())) {
        if (!name.starts_with(start)) continue;
        const double age = files::ChangedSecondsAgo(files::PersistentFolder() + "/" + name);
        // The first match is taken whatever its age, because youngest holds no real age until
        // then. Of two files of equal age the one listed first stays.
        if (newest.empty() || age < youngest) {
            newest = name;
            youngest = age;
        }
    }
    return newest.empty() ? newest : newest.substr(start.size());
}
