/*
 * Keeps the whole state of a player: amounts, names, progress and one record for each feature,
 * with the way to JSON and back. The constructor makes the records and then sets the starting
 * amounts. A load first puts the state of a fresh instance over the old one and then reads the
 * document on top. The methods that change an amount raise its event after the change and report a
 * data change at the end. The level and the test group are also copied to the settings, but only
 * from the instance that the runtime holds as the player's.
 */
#include "userdata/NUserData.h"

#include <algorithm>
#include <limits>

#include "ads/NAdLogic.h"
#include "core/bus/NEventManager.h"
#include "core/text/TimeTextUtils.h"
#include "core/time/NTimeUtils.h"
#include "engine/device/Device.h"
#include "engine/device/Settings.h"
#include "events/rewards/achievements/AchievementEvents.h"
#include "events/rewards/profile/ProfileEvents.h"
#include "events/shop/sale/NSalePackageData.h"
#include "home/rooms/NOwnedHousesData.h"
#include "match3/model/NM3UserData.h"
#include "runtime/NGameConfig.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/ItemTables.h"
#include "userdata/EnergyData.h"
#include "userdata/NUserDataUtils.h"
#include "userdata/NUserVersionMap.h"
#include "userdata/NValueKeyData.h"
#include "userdata/ads/NAdData.h"
#include "userdata/ads/NAdIdfaData.h"
#include "userdata/analytics/NUserAnalysisData.h"
#include "userdata/analytics/NUserTypeData.h"
#include "userdata/battlepass/NBattlePassData.h"
#include "userdata/explore/NMapExploreData.h"
#include "userdata/explore/NMapExploreEventData.h"
#include "userdata/explore/NMapExploreQuestData.h"
#include "userdata/explore/NMapExploreScoreData.h"
#include "userdata/explore/NMonopolyData.h"
#include "userdata/festival/NFestivalData.h"
#include "userdata/festival/NFestivalGiftData.h"
#include "userdata/framework/NCalenderData.h"
#include "userdata/framework/NDialogPopupEventData.h"
#include "userdata/mini/NBakeCakeEventData.h"
#include "userdata/mini/NBeatLevelData.h"
#include "userdata/mini/NBeginnerEventData.h"
#include "userdata/mini/NExtraLevelData.h"
#include "userdata/mini/NHouseReturnData.h"
#include "userdata/mini/NJuiceStationData.h"
#include "userdata/mini/NReviewData.h"
#include "userdata/mini/NSnackBarEventData.h"
#include "userdata/mini/NUserChallengeData.h"
#include "userdata/mini/NUserConstantWinData.h"
#include "userdata/queries/Items.h"
#include "userdata/rewards/N8DayTaskData.h"
#include "userdata/rewards/NAchievementData.h"
#include "userdata/rewards/NAlbumData.h"
#include "userdata/rewards/NDailyTaskData.h"
#include "userdata/rewards/NLoginCycleRewardData.h"
#include "userdata/rewards/NMonthlySignInData.h"
#include "userdata/rewards/NPetData.h"
#include "userdata/rewards/NProfileData.h"
#include "userdata/rewards/NRecruitData.h"
#include "userdata/rewards/NSevenDaysRewardData.h"
#include "userdata/rewards/NUserMailData.h"
#include "userdata/rewards/NWeekendRewardData.h"
#include "userdata/sdk/NShareData.h"
#include "userdata/shop/NDailyPackData.h"
#include "userdata/shop/NPiggyBankData.h"
#include "userdata/shop/NTotalRechargeData.h"
#include "userdata/shop/NUserIAPData.h"
#include "userdata/shop/NUserMemberShipData.h"
#include "userdata/story/NStoryMailData.h"
#include "userdata/story/NStoryTriggerEventData.h"
#include "userdata/teams/NBrandData.h"
#include "userdata/teams/NBrandTourData.h"
#include "userdata/teams/NBrandTreasureData.h"
#include "userdata/tournaments/NBeatLevelRaceData.h"
#include "userdata/tournaments/NEliteTourData.h"
#include "userdata/tournaments/NTournamentData.h"

// Documents list the keys in this order.
DESCRIBE(NUserData) {
    // Opens the pair of marks that IsCompleteJson compares; _completeEnd closes it.
    SAVED(_completeBegin);
    SAVED(_userId);
    SAVED(_userName);
    SAVED(_lastRefreshNormalTime);
    SAVED(_abTestGroup);
    SAVED(_serverAbTestGroup);
    SAVED(_serverAbTestGroupUsed);
    SAVED(_progressId);
    SAVED(_syncId);
    SAVED(_rencentLocalStableTime);
    SAVED(_versionMap);
    SAVED(_coins);
    SAVED(_gems);
    SAVED(_petCoins);
    SAVED(_gemsDelay);
    SAVED(_coinsDelay);
    SAVED(_tickets);
    SAVED(_festivalCurrencys);
    SAVED(_level);
    SAVED(_finishedLevel);
    SAVED(_energy);
    SAVED(_userAvatarUrl);
    SAVED(_todayShowVideoAdCount);
    SAVED(_upgradeVersionRewardClaimed);
    SAVED(_passedFTEs);
    SAVED(_passedStories);
    SAVED(_passedStoriesExtraRecords);
    SAVED(_passedLevelIntroTypes);
    SAVED(_removeAds);
    SAVED(_m3UserData);
    SAVED(_iapData);
    SAVED(_dailyTaskData);
    SAVED(_new8DayTaskData);
    SAVED(_monthlySignInData);
    SAVED(_ownedHouses);
    SAVED(_sevenDaysData);
    SAVED(_loginCycleRewardData);
    SAVED(_calenderData);
    SAVED(_beginnerEventData);
    SAVED(_recruitData);
    SAVED(_monopolyData);
    SAVED(_halloWeenExtraSaleValid);
    SAVED(_currentLevelChestId);
    SAVED(_nameChangedTimes);
    SAVED(_currentRunningStory);
    SAVED(_userMailData);
    SAVED(_shareData);
    SAVED(_challengeData);
    SAVED(_constantWinData);
    SAVED(_totalRechargeData);
    SAVED(_weekendRewardData);
    SAVED(_salePackageData);
    SAVED(_beatLevelData);
    SAVED(_dataCreateVersion);
    SAVED(_updateIntroductionVer);
    SAVED(_dataEnv);
    SAVED(_festivalData);
    SAVED(_festivalGiftData);
    SAVED(_profileData);
    SAVED(_battlePassData);
    SAVED(_achievementData);
    SAVED(_beatLevelRaceData);
    SAVED(_mapExploreData);
    SAVED(_mapExploreEventData);
    SAVED(_mapExploreQuestData);
    SAVED(_mapExploreScoreData);
    SAVED(_facebookId);
    SAVED(_facebookName);
    SAVED(_appleId);
    SAVED(_hasBoundFb);
    SAVED(_isSocialRewardCollected);
    SAVED(_hasPrivilege);
    SAVED(_shownFeatureLevel);
    SAVED(_popedFeature);
    SAVED(_lastOnlineTime);
    SAVED(_isRegressUser);
    SAVED(_memberShipData);
    SAVED(_analysisData);
    SAVED(_updateIntroductionEntryId);
    SAVED(_piggyBankData);
    SAVED(_valueKeyData);
    SAVED(_giftClaimedFestival);
    SAVED(_dataCreationTime);
    SAVED(_localDataCreationTime);
    SAVED(_m3PassedNumDFestival);
    SAVED(_maxPlayerLoginVersion);
    SAVED(_minSupportVersion);
    SAVED(_festivalCurrencyGotThisTime);
    SAVED(_lastFestivalID);
    SAVED(_tournamentData);
    SAVED(_albumData);
    SAVED(_petData);
    SAVED(_newBeginnerEventEndTime);
    SAVED(_lastLoginDate);
    SAVED(_loginDayCount);
    SAVED(_gdprMigrated);
    SAVED(_storyMailData);
    SAVED(_bakeCakeData);
    SAVED(_snackBarData);
    SAVED(_houseReturnData);
    SAVED(_juiceStationData);
    SAVED(_brandTourData);
    SAVED(_userTypeData);
    SAVED(_switchToGroupLater);
    SAVED(_userTagGroupSwitchedByPaidUser);
    SAVED(_userTagGroupSwitched);
    SAVED(_userServerTag);
    SAVED(_storyTriggerEventData);
    SAVED(_dialogPopupEventData);
    SAVED(_brandData);
    SAVED(_levelIntroTypeMigrated);
    SAVED(_extraLevelData);
    SAVED(_brandTreasureData);
    SAVED(_noAdsTime);
    SAVED(_adIdfaData);
    SAVED(_adData);
    SAVED(_eliteTourData);
    SAVED(_reviewData);
    SAVED(_facebookFollowGift);
    SAVED(_groupNumberABTestTriggerMap);
    SAVED(_dailyPackData);
    // Records that have come since.
    const auto isListed = [&](std::string_view name) {
        // Looks through the fields that the describer already holds, so a record named in the list
        // above is not saved a second time.
        return std::ranges::find(describer.info.fields, name, &FieldInfo::name) != describer.info.fields.end();
    };
#define SAVE_RECORD(Type, field, getter) \
    if (!isListed(#field)) SAVED(field);
    // Stands before _completeEnd, so that records added here also lie between the two marks.
    USER_RECORDS(SAVE_RECORD)
#undef SAVE_RECORD
    SAVED(_completeEnd);
    // Comes after the end mark, so IsCompleteJson says nothing about it.
    SAVED(_countDownFinishtFurniture);
}

// Hands the owning NUserData to a record whose constructor takes one and makes the others without
// it. The choice falls at compile time and the other branch is dropped, so a record without a
// default constructor still compiles and both kinds can stand in USER_RECORDS.
template <class Record>
static Record* MakeRecord(NUserData& userData) {
    if constexpr (std::is_constructible_v<Record, NUserData&>)
        return new Record(userData);
    else
        return new Record();
}

// Stamps the data with the current version, environment and creation times. The creation time is
// taken from two clocks, the server's stable one and the local one, and each may only be compared
// with its own.
NUserData::NUserData()
    : _dataCreateVersion(NGameConfig::NativeVersion),
      _dataEnv(NGameConfig::BuildEnv),
      _dataCreationTime(NTimeUtils::StableServerTime()),
      _localDataCreationTime(NTimeUtils::GetLocalNowTime()) {
#define MAKE_RECORD(Type, field, getter) field.record = MakeRecord<Type>(*this);
    // The records receive *this while it is still being built: a record's constructor must not
    // count on records that come later in the list, nor on the starting amounts.
    USER_RECORDS(MAKE_RECORD)
#undef MAKE_RECORD
    InitUserData();
    // Stays last, since a record made after it could raise the flag again.
    _shouldNotifyDataChange = false;  // some records fill themselves as if they had changed
}

NUserData::~NUserData() = default;

// Takes the starting coins and gems from the first row of the game config; with an empty table
// both are 0.
void NUserData::InitUserData() {
    const auto configs = NTableManager::GetGameConfig().entries();
    _coins = configs.empty() ? 0 : configs.front().InitCoin;
    _gems = configs.empty() ? 0 : configs.front().InitGem;
    _petCoins = 0;
    // The group comes from the settings, where FromDocument stores it, so a fresh instance begins
    // with the stored group.
    _abTestGroup = Settings::GetInt(AB_TEST_PREF_KEY);
}

// Writes the members into the document kept from the last call or load and keeps the result, which
// is why a const method changes _document. The reference shows the state at this call: later
// changes appear only after the next one.
const JsonNode& NUserData::Document() const {
    _document = NUserDataSerializer<NUserData>().ToJson(*this, std::move(_document));
    return _document;
}

// Replaces the whole state. A document that is not an object is refused before anything changes,
// but after that check the state has been replaced even when the result is false.
bool NUserData::FromDocument(JsonNode json) {
    if (!json.IsObject()) return false;
    // The destructor clears the flag on every way out, also when a read throws.
    struct Loading {
        explicit Loading(bool& flag) : flag(flag) { flag = true; }
        ~Loading() { flag = false; }
        bool& flag;
    } loading(_isInLoading);

    // Nothing of the player who was here before may stay.
    Read(NUserData().Document());
    // Replaces the kept document too, so that the next Document() starts from this player's and
    // not from the previous one's.
    _document = std::move(json);
    const bool isComplete = Read(_document);
    // The fresh state has just put in the running version. Without this line, a document that
    // names no version would pass for one created by it.
    if (!_document.Has("_dataCreateVersion")) _dataCreateVersion = 0;
    // A document loaded into another instance leaves the settings alone.
    if (IsPlayers()) Settings::Set(AB_TEST_PREF_KEY, _abTestGroup);
    return isComplete;
}

// Reads over the present state and resets nothing, so a full change of player needs the two calls
// in FromDocument.
bool NUserData::Read(const JsonNode& json) { return NUserDataSerializer<NUserData>().FromJson(*this, json); }

// A temporary instance takes the read, so the data in use stays as it is whatever the outcome.
bool NUserData::CanReadAll(const JsonNode& json) { return json.IsObject() && NUserData().Read(json); }

// Stores the level before it raises LoadedEvent, so listeners find members and setting in step.
// The event also comes when the document was refused and the old state is still there; only the
// result tells.
bool NUserData::Load(JsonNode json) {
    const bool isComplete = FromDocument(std::move(json));
    StoreLevelSetting();
    LoadedEvent();
    return isComplete;
}

// Compares addresses, not contents: a copy with the same user id is not the player's. While the
// runtime has no user data, the answer is false.
bool NUserData::IsPlayers() const {
    const auto players = NGameRuntime::UserData();
    return players && &*players == this;
}

// Only a document that carries the start mark must carry the end mark. With neither it passes,
// with both set to 1 it passes, and with _completeBegin alone it fails.
bool NUserData::IsCompleteJson(const JsonNode& json) {
    return json.IsObject() && (json["_completeBegin"].Text() != "1" || json["_completeEnd"].Text() == "1");
}

void NUserData::DoNotifyDataChange() {
    // Cleared before the listeners run, so that a flag raised by one of them stays for the next
    // round.
    _shouldNotifyDataChange = false;
    DataChangedEvent();
}

std::string NUserData::GetClientId() const { return Device::Id(); }

void NUserData::IncreaseRecordVersion() { _versionMap->IncreaseVersion(); }

// Not const, because the first call on an empty name draws a random one and stores it; later calls
// then return that name.
const std::string& NUserData::GetUserName() {
    if (_userName.empty()) Store(_userName, NUserDataUtils::GetRandomName());
    return _userName;
}

void NUserData::SetUserName(std::string_view name) {
    if (name == _userName) return;
    _userName = name;
    NameChangedEvent();
    NotifyDataChange();
}

// Unlike SetUserName, this counts the change and does not compare names: called with the current
// name, it still adds one and raises the event.
void NUserData::UserChangedName(std::string_view name) {
    _userName = name;
    ++_nameChangedTimes;
    NameChangedEvent();
    NotifyDataChange();
}

// Not worth a save of its own: it comes anew with every log-in.
void NUserData::SetAvatarUrl(std::string_view url) {
    _userAvatarUrl = url;
    // An empty url announces the default icon as the new choice before the listeners hear of the
    // url.
    if (url.empty()) NEventManager::Instance()->Send(SetNewProfileIconId::Create(_profileData->defalutIconId()));
    AvatarUrlChangedEvent();
}

// Load and SetLevel both call this, so the setting follows the level of the player's own instance,
// while temporary ones return at once.
void NUserData::StoreLevelSetting() const {
    if (!IsPlayers()) return;
    Settings::Set(LEVEL_PREF_KEY, _level);
    Settings::Flush();
}

// What remains of an amount after a change: never less than nothing, and never more than fits.
template <class Amount, class Delta>
static Amount Changed(Amount amount, Delta delta) {
    // The builtin adds as if without limits and reports whether the sum fits Amount, so the two
    // types may differ. For an int, 2147483647 and 1 stay 2147483647, while 5 and -8 give 0
    // through the line below.
    if (__builtin_add_overflow(amount, delta, &amount)) return delta > 0 ? std::numeric_limits<Amount>::max() : 0;
    return std::max<Amount>(amount, 0);
}

// Listeners get the delta that was asked for, not the part that took effect: 30 coins and -50
// leave 0, and the event carries -50. A false notify silences only the coin event; the achievement
// and the data change still go out.
void NUserData::ModifyCoins(long long delta, bool notify) {
    _coins = Changed(_coins, delta);
    // Only gains count for the achievement. Its count is an int, so a larger gain is capped there
    // instead of wrapping around.
    if (delta >= 1)
        NEventManager::Instance()->Send(
            AchievementAction{.type = EAchievementType::Get_Item,
                              .prama1 = std::to_string(NGameTableTools::GetItemIdOfType(ItemType::COIN)),
                              .count = static_cast<int>(std::min<long long>(delta, std::numeric_limits<int>::max())),
                              .notify = true});
    if (notify) CoinChangedEvent(delta);
    NotifyDataChange();
}

// Takes the value as it is, with no achievement. Listeners get the difference: from 100 to 80 they
// receive -20.
void NUserData::SetCoins(long long value) {
    const long long old = std::exchange(_coins, value);
    CoinChangedEvent(value - old);
    NotifyDataChange();
}

// Works like ModifyCoins, but no achievement goes with it.
void NUserData::ModifyGems(long long delta, bool notify) {
    _gems = Changed(_gems, delta);
    if (notify) GemChangedEvent(delta);
    NotifyDataChange();
}

void NUserData::ModifyPetCoins(long long delta) {
    _petCoins = Changed(_petCoins, delta);
    PetCoinChangedEvent(delta);
    NotifyDataChange();
}

void NUserData::ModifyTickets(long long delta) {
    _tickets = Changed(_tickets, delta);
    TicketChangedEvent(delta);
    NotifyDataChange();
}

// Empties the delayed amount before it is added, so a listener that calls this again finds 0 and
// cannot add it twice. With nothing delayed, no event is raised.
void NUserData::MergeGemsFromDelay(bool notify) {
    if (const long long gems = std::exchange(_gemsDelay, 0)) ModifyGems(gems, notify);
}

// Goes through ModifyCoins, so the coins count for the achievement at the moment of the merge.
void NUserData::MergeCoinsFromDelay(bool notify) {
    if (const long long coins = std::exchange(_coinsDelay, 0)) ModifyCoins(coins, notify);
}

// The item's TypeParam is the key under which the amount is kept. An id that the tables do not
// know gives 0.
int NUserData::GetFestivalCurrencys(int itemId) const {
    const auto item = NTableManager::GetItemByID(itemId);
    return item ? GetFestivalCurrencys(item->TypeParam) : 0;
}

void NUserData::ModifyFestivalCurrencys(std::string_view currency, int delta) {
    int& amount = _festivalCurrencys[currency];
    amount = Changed(amount, delta);
    // Carries neither currency nor delta, so listeners have to look the amounts up.
    FestivalCurrencyChangeEvent();
    NotifyDataChange();
}

// The two counters belong to the festival named in _lastFestivalID, so all three have to change
// together.
void NUserData::InitFestivalUserStats(std::string_view festivalId) {
    _festivalCurrencyGotThisTime = _m3PassedNumDFestival = 0;
    Store(_lastFestivalID, festivalId);
}

void NUserData::SetLevel(int level) {
    _level = level;
    // Comes before the event, so a listener that reads the setting finds the new level.
    StoreLevelSetting();
    LevelChangedEvent();
    NotifyDataChange();
}

// _noAdsTime is the end of the ad-free time, and the seconds go on top of that end or of now,
// whichever is later. At time 1000, 60 seconds turn an end of 1300 into 1360 and an end of 400
// into 1060, so time already run out costs nothing.
void NUserData::IncreaseNoAdsTime(int seconds) {
    Store(_noAdsTime, Changed(std::max(_noAdsTime, NTimeUtils::GetLocalStableTime()), seconds));
}

// At time 1000, an end of 1300 leaves 300 seconds and an end of 400 leaves 0.
int NUserData::GetNoAdsTimeCountDown() const { return std::max(_noAdsTime - NTimeUtils::GetLocalStableTime(), 0); }

// Either the ad record says so, or the player has paid while purchases of any kind free from ads.
// This method does not itself read _noAdsTime.
bool NUserData::IsAdFree() const {
    return _adData->IsAdFree() ||
           (_iapData->IsPaidUser() && NAdLogic::CurPurchaseAdFreeType() == NAdLogic::PurchaseAdFreeType::AnyPay);
}

float NUserData::GetSinglePurchaseMaxMoney() const { return _iapData->GetMaxMoneyOfProducts(); }
float NUserData::GetSinglePurchaseMaxMoneyByLatelyDays(int days) const {
    return _iapData->GetMaxMoneyOfProductsByLatelyDays(days);
}
float NUserData::GetSinglePurchaseMaxMoneyByActiveDays(const std::vector<int>& days) const {
    return _iapData->GetMaxMoneyOfProductsByActiveDays(days);
}
float NUserData::GetTotalPurchaseMoney() const { return _iapData->GetTotalMoneyOfProducts(); }
bool NUserData::isMemberShip() const { return _memberShipData->isMember(); }

// Both times come from the same local clock; _dataCreationTime would not fit here. If the clock
// was set back to before the creation, the result is 0.
int NUserData::UserLocalLifeTime() const { return std::max(NTimeUtils::GetLocalNowTime() - _localDataCreationTime, 0); }

// The division keeps parts of a day, so half a day gives 0.5. The debug offset is added after the
// limit at 0, so a negative one can bring the result below it.
double NUserData::UserLocalLifeTimeDays() const {
    return static_cast<double>(UserLocalLifeTime()) / GameUtils::ONE_DAY + Settings::GetInt("debug_local_day_offset");
}

void NUserData::AddGiftClaimedFestival(std::string_view festivalId) { AddOnce(_giftClaimedFestival, festivalId); }

bool NUserData::IsGiftClaimedForFestivalId(std::string_view festivalId) const {
    return Contains(_giftClaimedFestival, festivalId);
}

void NUserData::AddCountDownFinishFurniture(int itemId) { AddOnce(_countDownFinishtFurniture, itemId); }

// Hands out the first id and removes it from the list; -1 means that the list is empty.
int NUserData::PopCountDownFinishFurniture() {
    if (_countDownFinishtFurniture.empty()) return -1;
    // Copied out, because the removal below destroys the element itself.
    const int itemId = _countDownFinishtFurniture.front();
    RemoveCountDownFinishFurniture(itemId);
    return itemId;
}

void NUserData::RemoveCountDownFinishFurniture(int itemId) {
    // Removes every entry with this id; an id that is not there reports no change.
    if (std::erase(_countDownFinishtFurniture, itemId) > 0) NotifyDataChange();
}

void NUserData::AddTriggerGroupNumberUniqueId(int group, int uniqueId) {
    AddOnce(_groupNumberABTestTriggerMap[group], uniqueId);
}

bool NUserData::IsTriggerGroupNumberUniqueId(int group, int uniqueId) const {
    // Unlike the [] above, Find adds no entry, which a const method could not do. An unknown group
    // gives false.
    const auto ids = _groupNumberABTestTriggerMap.Find(group);
    return ids && Contains(*ids, uniqueId);
}

// Forgets the ids of all groups at once and reports a change even if there were none.
void NUserData::RemoveTriggerGroup() {
    _groupNumberABTestTriggerMap.Clear();
    NotifyDataChange();
}
