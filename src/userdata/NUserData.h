#pragma once

#include <algorithm>
#include <memory>

#include "core/records/Serializer.h"
#include "engine/base/Found.h"
#include "engine/base/Listeners.h"
#include "userdata/Account.h"
#include "userdata/SavedFields.h"

class NFurnitureGroupData;
class NHouseData;
class NRoomData;
enum class IntroGroup : int;

// The records of the features: class, name in the save, getter. Include a record's own header to use it.
#define USER_RECORDS(X)                                                      \
    X(NUserVersionMap, _versionMap, versionMap)                              \
    X(EnergyData, _energy, energyData)                                       \
    X(NM3UserData, _m3UserData, m3UserData)                                  \
    X(NUserIAPData, _iapData, iapData)                                       \
    X(NDailyTaskData, _dailyTaskData, dailyTaskData)                         \
    X(N8DayTaskData, _new8DayTaskData, new8DayTaskData)                      \
    X(NMonthlySignInData, _monthlySignInData, monthlySignInData)             \
    X(NOwnedHousesData, _ownedHouses, ownedHouses)                           \
    X(NSevenDaysRewardData, _sevenDaysData, sevenDaysData)                   \
    X(NLoginCycleRewardData, _loginCycleRewardData, loginCycleRewardData)    \
    X(NCalenderData, _calenderData, calenderData)                            \
    X(NBeginnerEventData, _beginnerEventData, beginnerEventData)             \
    X(NRecruitData, _recruitData, recruitData)                               \
    X(NMonopolyData, _monopolyData, monopolyData)                            \
    X(NUserMailData, _userMailData, userMailData)                            \
    X(NShareData, _shareData, shareData)                                     \
    X(NUserChallengeData, _challengeData, challengeData)                     \
    X(NUserConstantWinData, _constantWinData, constantWinData)               \
    X(NBeatLevelData, _beatLevelData, beatLevelData)                         \
    X(NTotalRechargeData, _totalRechargeData, TotalRechargeData)             \
    X(NWeekendRewardData, _weekendRewardData, weekenrRewardData)             \
    X(NSalePackageData, _salePackageData, salePackageData)                   \
    X(NFestivalData, _festivalData, festivalData)                            \
    X(NFestivalGiftData, _festivalGiftData, festivalGiftData)                \
    X(NProfileData, _profileData, profileData)                               \
    X(NBattlePassData, _battlePassData, battlePassData)                      \
    X(NAchievementData, _achievementData, achievementData)                   \
    X(NBeatLevelRaceData, _beatLevelRaceData, BeatLevelRaceData)             \
    X(NMapExploreData, _mapExploreData, MapExploreData)                      \
    X(NMapExploreEventData, _mapExploreEventData, MapExploreEventData)       \
    X(NMapExploreQuestData, _mapExploreQuestData, MapExploreQuestData)       \
    X(NMapExploreScoreData, _mapExploreScoreData, MapExploreScoreData)       \
    X(NUserMemberShipData, _memberShipData, memberShipData)                  \
    X(NUserAnalysisData, _analysisData, analysisData)                        \
    X(NPiggyBankData, _piggyBankData, piggyBankData)                         \
    X(NValueKeyData, _valueKeyData, ValueKeyData)                            \
    X(NTournamentData, _tournamentData, tournamentData)                      \
    X(NAlbumData, _albumData, albumData)                                     \
    X(NPetData, _petData, PetData)                                           \
    X(NStoryMailData, _storyMailData, StoryMailData)                         \
    X(NBakeCakeEventData, _bakeCakeData, BakeCakeData)                       \
    X(NSnackBarEventData, _snackBarData, SnackBarData)                       \
    X(NHouseReturnData, _houseReturnData, HouseReturnData)                   \
    X(NJuiceStationData, _juiceStationData, JuiceStationData)                \
    X(NBrandTourData, _brandTourData, BrandTourData)                         \
    X(NUserTypeData, _userTypeData, UserTypeData)                            \
    X(NStoryTriggerEventData, _storyTriggerEventData, StoryTriggerEventData) \
    X(NDialogPopupEventData, _dialogPopupEventData, DialogPopupEventData)    \
    X(NBrandData, _brandData, BrandData)                                     \
    X(NExtraLevelData, _extraLevelData, ExtraLevelData)                      \
    X(NBrandTreasureData, _brandTreasureData, BrandTreasureData)             \
    X(NAdIdfaData, _adIdfaData, ADIdfaData)                                  \
    X(NAdData, _adData, AdData)                                              \
    X(NEliteTourData, _eliteTourData, EliteTourData)                         \
    X(NReviewData, _reviewData, ReviewData)                                  \
    X(NDailyPackData, _dailyPackData, dailyPackData)

#define DECLARE_RECORD(Type, field, getter) class Type;
USER_RECORDS(DECLARE_RECORD)
#undef DECLARE_RECORD

// The player's save: what he owns, how far he is, and one record for each feature. The runtime holds the player's
// own; others are made to look into copies from elsewhere.
//
// Whatever changes a saved value calls NotifyDataChange, and NUserDataLogic writes the save in the next frame. Times
// are whole seconds.
class NUserData : public IJsonUserData, public SavedFields<NUserData> {
    DESCRIBED(NUserData, IJsonUserData)

public:
    static constexpr const char *AB_TEST_PREF_KEY = "ABTestPrefKey", *LEVEL_PREF_KEY = "LevelPrefKey";

    NUserData();
    ~NUserData() override;
    NUserData(const NUserData&) = delete;
    void InitUserData();  // the purse and the A/B group of a new player

    // --- The document -----------------------------------------------------------------------------------------
    // All saved fields, written into the document that was read last: keys that this class does not know survive, those
    // of newer versions and those of features that are not there yet.
    const JsonNode& Document() const;
    JsonNode ToJson() const override { return Document(); }
    // What the document lacks becomes as in a new save; what is not saved stays. False when a part was unreadable.
    bool FromJson(const JsonNode& json) override { return FromDocument(json); }
    bool Load(JsonNode json);                          // reads it, and announces it with LoadedEvent
    static bool IsCompleteJson(const JsonNode& json);  // it was not cut off
    static bool CanReadAll(const JsonNode& json);      // tried on a record that nobody else sees
    bool IsInLoading() const { return _isInLoading; }
    bool IsPlayers() const;  // not a copy from elsewhere: its group and level are also kept as settings

    // --- Changes ----------------------------------------------------------------------------------------------
    void NotifyDataChange() { _shouldNotifyDataChange = true; }
    bool ShouldNotifyDataChange() const { return _shouldNotifyDataChange; }
    void DoNotifyDataChange();  // once at the end of a frame with changes

    Listeners<> DataChangedEvent, LoadedEvent, NameChangedEvent, AvatarUrlChangedEvent;
    // Something has come back by itself. That is saved here, but is no progress: it must not outweigh what the player
    // has done on another device.
    Listeners<> RecoveredEvent;
    Listeners<long long> CoinChangedEvent, GemChangedEvent, PetCoinChangedEvent, TicketChangedEvent;  // by how much
    Listeners<> FestivalCurrencyChangeEvent, LevelChangedEvent, EnergyChangedEvent, CurRoomBeautyChangedEvent;
    Listeners<NFurnitureGroupData&> UnlockAFurnitureGroupEvent;
    Listeners<NRoomData&, Found<NRoomData>> NewRoomUnlockedEvent;     // and the room before it
    Listeners<NHouseData&, Found<NHouseData>> NewHouseUnlockedEvent;  // and the house before it
    Listeners<NRoomData&> RoomDecoratedMarkEvent;
    Listeners<int, bool, const std::string&> ObtainFurnitureGroupEvent;   // id, is special, slot
    Listeners<int, bool, bool, const std::string&> ObtainFurnitureEvent;  // id, is special, for a video, slot
    Listeners<const std::string&> CollectPhotoEvent;

    // --- Identity ---------------------------------------------------------------------------------------------
    std::string GetClientId() const;  // of this device
    const std::string& GetUserId() const { return _userId; }
    void SetUserId(std::string_view userId) { _userId = userId; }  // comes with every log-in: no change of the save
    Account account;

    // Counters of the uploads. None of these marks the save as changed, or it would be written for ever.
    void IncreaseRecordVersion();
    void AssignProgressID() { ++_progressId; }
    void AssignSyncID() { _syncId = _progressId; }
    long long processId() const { return _progressId; }
    long long syncId() const { return _syncId; }
    void SetRencentLocalStableTime(int time) { _rencentLocalStableTime = time; }
    int GetRecentLocalStableTime() const { return _rencentLocalStableTime; }

    // --- Name and picture -------------------------------------------------------------------------------------
    const std::string& GetUserName();  // a player without a name gets one
    void SetUserName(std::string_view name);
    void UserChangedName(std::string_view name);  // the player did it himself
    std::string GetAvatarUrl() const { return _userAvatarUrl.value_or(""); }
    void SetAvatarUrl(std::string_view url);  // of the social account; "": the picture chosen in the game counts

    // --- Balances and level -----------------------------------------------------------------------------------
    // Modify... stops at the floor of a balance, Set... stores any value. A price is affordable when the balance is at
    // least as high.
    long long GetCoins() const { return _coins; }
    long long GetGems() const { return _gems; }
    long long GetPetCoins() const { return _petCoins; }
    long long GetTickets() const { return _tickets; }
    void ModifyCoins(long long delta, bool notify);
    void SetCoins(long long value);
    void ModifyGems(long long delta, bool notify);
    void ModifyPetCoins(long long delta);
    void ModifyTickets(long long delta);

    // Gems and coins that are granted, but still on their way to the counter.
    long long GetGemsDelay() const { return _gemsDelay; }
    long long GetCoinsDelay() const { return _coinsDelay; }
    void ModifyGemsDelay(long long delta) { Store(_gemsDelay, _gemsDelay + delta); }
    void ModifyCoinsDelay(long long delta) { Store(_coinsDelay, _coinsDelay + delta); }
    void MergeGemsFromDelay(bool notify);
    void MergeCoinsFromDelay(bool notify);

    int GetFestivalCurrencys(std::string_view currency) const { return _festivalCurrencys.Get(currency); }
    int GetFestivalCurrencys(int itemId) const;
    void ModifyFestivalCurrencys(std::string_view currency, int delta);

    int GetLevel() const { return _level; }                  // the next one to play
    int GetFinishedLevel() const { return _finishedLevel; }  // the highest one won
    void SetLevel(int level);
    void ModifyLevel(int delta) { SetLevel(std::max(_level + delta, 1)); }
    void SetFinishedLevel(int level) { Store(_finishedLevel, level); }

    // --- What the player has been shown -----------------------------------------------------------------------
    // Groups of tutorial steps. Some count as passed without having been shown.
    bool IsFTEPassed(IntroGroup group) const;
    void SetFTEPassed(IntroGroup group);
    void SetFTENotPassed(IntroGroup group);
    void RemovePassedFTE(int group);  // for debug tools: the save is not marked
    // By the A/B group: the test of another first session, and steps that only older groups have.
    static bool IsNewFTEProcedureTest();
    static bool HasNameChangeFTE();
    static bool HasCurrencyFurnitureGroupFTE();

    bool IsStoryPassed(std::string_view storyId) const;
    // `para`: the answer chosen in it. `includeRepel`: also those that can no longer come after it.
    void SetStoryPassed(std::string_view storyId, int para, bool includeRepel);
    void ResetStory(std::string_view storyId) { _passedStories.Remove(storyId); }  // the caller marks the save
    std::vector<std::string> GetPassedStories() const;
    int GetPassedStoryOptionId(std::string_view storyId) const { return _passedStories.Get(storyId, -1); }
    void SetStoryExtraRecords(std::string_view storyId, JsonNode extra);  // what the story logic notes for a story
    JsonNode GetStoryExtraRecords(std::string_view storyId) const;

    // Kinds of introductions in levels: each is shown once, whatever level it is at.
    bool IsLevelIntroTypePassed(std::string_view type) const;
    void SetLevelIntroTypePassed(std::string_view type);
    void SetLevelIntroTypeNotPassed(std::string_view type);
    bool LevelIntroTypeMigrated() const { return _levelIntroTypeMigrated; }
    void MigrateLevelIntroData();  // old saves know groups where newer ones have kinds

    void AddPopedFeature(std::string_view id);
    bool IsFeaturePoped(std::string_view id) const;

    void DebugSetAllFTEData();
    void DebugSetAllStoryPassed();
    void SwapStoryAndFTEData();  // nothing counts as shown
    void SwapFTEData();
    void TestClearFestivalStory();

    // --- Without ads ------------------------------------------------------------------------------------------
    void IncreaseNoAdsTime(int seconds);
    int GetNoAdsTimeCountDown() const;
    void ResetNoAdsTime() { Store(_noAdsTime, 0); }
    int NoAdsTime() const { return _noAdsTime; }
    bool IsAdFree() const;  // no interstitials, whatever the time

    // --- What the player has paid, in dollars -------------------------------------------------------------------
    float GetSinglePurchaseMaxMoney() const;  // the highest price
    float GetSinglePurchaseMaxMoneyByLatelyDays(int days) const;
    float GetSinglePurchaseMaxMoneyByActiveDays(const std::vector<int>& days) const;  // yyyymmdd
    float GetTotalPurchaseMoney() const;
    bool isMemberShip() const;

    // --- Values of features without a record of their own -------------------------------------------------------
    int lastRefreshNormalTime() const { return _lastRefreshNormalTime; }  // yyyymmdd of the last game day begun
    void SetLastRefreshNormalTime(int day) { Store(_lastRefreshNormalTime, day); }
    int abTestGroup() const { return _abTestGroup; }
    void SetAbTestGroup(int group) { StoreNew(_abTestGroup, group); }
    int serverAbTestGroup() const { return _serverAbTestGroup; }
    bool serverAbTestGroupUsed() const { return _serverAbTestGroupUsed; }  // that group is still to be applied
    void SetServerAbTestGroupUsed(bool isUsed) { StoreNew(_serverAbTestGroupUsed, isUsed); }
    int SwitchToGroupLater() const { return _switchToGroupLater; }  // -1: none
    void SetSwitchToGroupLater(int group) { Store(_switchToGroupLater, group); }
    bool UserTagGroupSwitched() const { return _userTagGroupSwitched; }
    void SetUserTagGroupSwitched(bool isSwitched) { Store(_userTagGroupSwitched, isSwitched); }
    bool UserTagGroupSwitchedByPaidUser() const { return _userTagGroupSwitchedByPaidUser; }
    void SetUserTagGroupSwitchedByPaidUser(bool isSwitched) { Store(_userTagGroupSwitchedByPaidUser, isSwitched); }
    std::string UserServerTag() const { return _userServerTag.value_or(""); }
    void SetUserServerTag(std::string_view tag) { Store(_userServerTag, tag); }

    std::string FacebookId() const { return _facebookId.value_or(""); }
    void SetFacebookId(std::string_view id) { StoreId(_facebookId, id); }
    std::string FacebookName() const { return _facebookName.value_or(""); }
    void SetFacebookName(std::string_view name) {
        if (name != FacebookName()) Store(_facebookName, name);
    }
    std::string AppleId() const { return _appleId.value_or(""); }
    void SetAppleId(std::string_view id) { StoreId(_appleId, id); }
    bool HasBoundFb() const { return _hasBoundFb; }
    void SetHasBoundFb(bool isBound) { Store(_hasBoundFb, isBound); }
    bool IsSocialRewardCollected() const { return _isSocialRewardCollected || _hasBoundFb; }
    void SetIsSocialRewardCollected(bool isCollected) { Store(_isSocialRewardCollected, isCollected); }
    bool HasPrivilege() const { return _hasPrivilege; }
    void SetHasPrivilege(bool hasPrivilege) { Store(_hasPrivilege, hasPrivilege); }

    int dataCreateVersion() const { return _dataCreateVersion; }  // 0: before there were versions
    const std::string& dataEnv() const { return _dataEnv; }
    int dataCreationTime() const { return _dataCreationTime; }            // stable server time
    int localDataCreationTime() const { return _localDataCreationTime; }  // the device's clock
    int UserLocalLifeTime() const;                                        // seconds since then
    double UserLocalLifeTimeDays() const;
    // Worked out at each start, which is no progress: they go along with the next change.
    int MaxPlayerLoginVersion() const { return _maxPlayerLoginVersion; }  // the newest client that has played this save
    void SetMaxPlayerLoginVersion(int version) { _maxPlayerLoginVersion = version; }
    int MinSupportVersion() const { return _minSupportVersion; }  // older clients must not write it
    void SetMinSupportVersion(int version) { _minSupportVersion = version; }
    int UpdateIntroductionVer() const { return _updateIntroductionVer; }
    void SetUpdateIntroductionVer(int version) { Store(_updateIntroductionVer, version); }
    int UpdateIntroductionEntryId() const { return _updateIntroductionEntryId; }
    void SetUpdateIntroductionEntryId(int id) { Store(_updateIntroductionEntryId, id); }
    int UpgradeVersionRewardClaimed() const { return _upgradeVersionRewardClaimed; }

    int lastOnlineTime() const { return _lastOnlineTime; }        // stable server time
    void SetLastOnlineTime(int time) { _lastOnlineTime = time; }  // every 10 s: goes along with the next change
    bool isRegressUser() const { return _isRegressUser; }         // is back after a long time
    void SetIsRegressUser(bool isRegressUser) { Store(_isRegressUser, isRegressUser); }
    int LastLoginDate() const { return _lastLoginDate; }  // yyyymmdd, local
    void SetLastLoginDate(int date) { Store(_lastLoginDate, date); }
    int LoginDayCount() const { return _loginDayCount; }
    void SetLoginDayCount(int count) { Store(_loginDayCount, count); }
    bool GDPRMigrated() const { return _gdprMigrated; }
    void SetGDPRMigrated(bool isMigrated) { Store(_gdprMigrated, isMigrated); }

    int currentLevelChestId() const { return _currentLevelChestId; }  // -1: not unlocked yet
    void SetCurrentLevelChestId(int id) { Store(_currentLevelChestId, id); }
    int nameChangedTimes() const { return _nameChangedTimes; }
    std::string currentRunningStory() const { return _currentRunningStory.value_or(""); }
    void SetCurrentRunningStory(std::string_view id) { Store(_currentRunningStory, id); }
    int shownFeatureLevel() const { return _shownFeatureLevel; }
    void SetShownFeatureLevel(int level) { Store(_shownFeatureLevel, level); }
    int NewBeginnerEventEndTime() const { return _newBeginnerEventEndTime; }
    void SetNewBeginnerEventEndTime(int time) { Store(_newBeginnerEventEndTime, time); }
    bool halloWeenExtraSaleValid() const { return _halloWeenExtraSaleValid; }
    void SetHalloWeenExtraSaleValid(bool isValid) { Store(_halloWeenExtraSaleValid, isValid); }

    // Of the current festival, which lastFestivalID names.
    int m3PassedNumDFestival() const { return _m3PassedNumDFestival; }
    void SetM3PassedNumDFestival(int count) { Store(_m3PassedNumDFestival, count); }
    int festivalCurrencyGotThisTime() const { return _festivalCurrencyGotThisTime; }
    void SetFestivalCurrencyGotThisTime(int count) { Store(_festivalCurrencyGotThisTime, count); }
    const std::string& lastFestivalID() const { return _lastFestivalID; }
    void SetLastFestivalID(std::string_view id) { Store(_lastFestivalID, id); }
    void AddFestivalCurrencyThisTime(int delta) {
        Store(_festivalCurrencyGotThisTime, _festivalCurrencyGotThisTime + delta);
    }
    void AddM3PassedNumDFestival() { Store(_m3PassedNumDFestival, _m3PassedNumDFestival + 1); }
    void InitFestivalUserStats(std::string_view festivalId);

    // Festivals whose gift the player has taken.
    void AddGiftClaimedFestival(std::string_view festivalId);
    bool IsGiftClaimedForFestivalId(std::string_view festivalId) const;
    void ClearGiftClaimedFestival() { Store(_giftClaimedFestival, std::vector<std::string>()); }

    // The gift for following the game on a social network; the player waits for it while he is there.
    void WaitForFacebookFollowGift() { isWaitingForFollowGift = true; }
    bool IsWaitingForFacebookFollowGift() const { return isWaitingForFollowGift; }
    void TakeFacebookFlowGift() { SetFollowGift(1); }
    bool IsTakenFacebookFollowGift() const { return _facebookFollowGift != 0; }
    void DebugResetFacebookFollowGift() { SetFollowGift(0); }

    // Furniture whose time has come, by item: the player is still to be told. The first in, the first out.
    void AddCountDownFinishFurniture(int itemId);
    int PopCountDownFinishFurniture();  // -1: there is none
    void RemoveCountDownFinishFurniture(int itemId);

    // Tests that move players to another A/B group: each one once in each group.
    void AddTriggerGroupNumberUniqueId(int group, int uniqueId);
    bool IsTriggerGroupNumberUniqueId(int group, int uniqueId) const;
    void RemoveTriggerGroup();
    const OrderedMap<int, std::vector<int>>& GetGroupNumberABTestTriggerMap() const {
        return _groupNumberABTestTriggerMap;
    }

    int GetTodayShowVideoAdCount() const { return _todayShowVideoAdCount; }
    void SetTodayShowVideoAdCount(int count) { Store(_todayShowVideoAdCount, count); }

    // --- The records of the features --------------------------------------------------------------------------
#define DECLARE_GETTER(Type, field, getter) \
    Type& getter() { return *field; }       \
    const Type& getter() const { return *field; }
    USER_RECORDS(DECLARE_GETTER)
#undef DECLARE_GETTER

private:
    void StoreId(std::optional<std::string>& field, std::string_view id) {
        if (!id.empty()) StoreNew(field, std::string(id));
    }
    void SetFollowGift(int isTaken) {
        isWaitingForFollowGift = false;
        Store(_facebookFollowGift, isTaken);
    }
    bool FromDocument(JsonNode json);
    bool Read(const JsonNode& json);
    void StoreLevelSetting() const;

    // A plain owner: this header is read by nearly every file, and fifty std::unique_ptr took a second each time.
    template <class Record>
    struct Own {
        Own() = default;
        Own(const Own&) = delete;
        ~Own() { delete record; }
        Record& operator*() const { return *record; }
        Record* operator->() const { return record; }
        JsonNode ToJson() const { return record->ToJson(); }
        bool FromJson(const JsonNode& json) { return record->FromJson(json); }
        Record* record = nullptr;
    };
#define DECLARE_FIELD(Type, field, getter) Own<Type> field;
    USER_RECORDS(DECLARE_FIELD)
#undef DECLARE_FIELD

    std::string _completeBegin = "1", _completeEnd = "1";  // a document that was cut off lacks the second one
    std::string _userId, _userName;
    int _lastRefreshNormalTime = 0;
    int _abTestGroup = 0, _serverAbTestGroup = 0;
    bool _serverAbTestGroupUsed = false;
    long long _progressId = 0;  // uploads begun
    long long _syncId = 0;      // the last one that arrived
    int _rencentLocalStableTime = 0;
    long long _coins = 0, _gems = 0, _petCoins = 0, _tickets = 0;
    long long _gemsDelay = 0, _coinsDelay = 0;  // granted, but still flying to their label
    OrderedMap<std::string, int> _festivalCurrencys;
    int _level = 1;          // the next one to play
    int _finishedLevel = 0;  // the highest
    std::optional<std::string> _userAvatarUrl;
    int _todayShowVideoAdCount = 0;
    int _upgradeVersionRewardClaimed = 0;
    std::vector<int> _passedFTEs;                 // groups of the tutorial
    OrderedMap<std::string, int> _passedStories;  // with the answer chosen
    OrderedMap<std::string, JsonNode> _passedStoriesExtraRecords;
    std::vector<std::string> _passedLevelIntroTypes;
    bool _removeAds = false;  // of old saves
    bool _halloWeenExtraSaleValid = false;
    int _currentLevelChestId = -1;
    int _nameChangedTimes = 0;
    std::optional<std::string> _currentRunningStory;
    int _dataCreateVersion;
    int _updateIntroductionVer = 0;
    std::string _dataEnv;
    std::optional<std::string> _facebookId, _facebookName, _appleId;
    bool _hasBoundFb = false;
    bool _isSocialRewardCollected = false;
    bool _hasPrivilege = false;
    int _shownFeatureLevel = 0;
    std::vector<std::string> _popedFeature;
    int _lastOnlineTime = 0;
    bool _isRegressUser = false;
    int _updateIntroductionEntryId = -1;
    std::vector<std::string> _giftClaimedFestival;
    int _dataCreationTime, _localDataCreationTime;
    int _m3PassedNumDFestival = 0;
    int _maxPlayerLoginVersion = 0, _minSupportVersion = 0;
    int _festivalCurrencyGotThisTime = 0;
    std::string _lastFestivalID;
    int _newBeginnerEventEndTime = 0;
    int _lastLoginDate = 0, _loginDayCount = 0;
    bool _gdprMigrated = false;
    int _switchToGroupLater = -1;
    bool _userTagGroupSwitchedByPaidUser = false, _userTagGroupSwitched = false;
    std::optional<std::string> _userServerTag;
    bool _levelIntroTypeMigrated = false;
    int _noAdsTime = 0;                                              // the end, in local stable time
    int _facebookFollowGift = 0;                                     // 1: taken
    OrderedMap<int, std::vector<int>> _groupNumberABTestTriggerMap;  // tests that were applied, by group
    std::vector<int> _countDownFinishtFurniture;                     // still to be shown to the player

    mutable JsonNode _document = JsonNode::Object();  // read last
    bool _isInLoading = false;
    bool _shouldNotifyDataChange = false;
    bool isWaitingForFollowGift = false;
};
