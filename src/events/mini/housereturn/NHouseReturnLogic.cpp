/*
 * Drives a run of a returning festival, from notice through offer and play to the emptying of its
 * rooms. Activity events, finished downloads and arrivals at home lead to Update, which works out
 * the state anew from the calendar, the kept data and the files at hand. That state lives in
 * NHouseReturnData, so the buttons, packs and pop-ups below ask for it there or through the
 * helper. A new run can begin once the rooms of the last one are emptied, and it can turn to PLAY
 * after Return has stored the chosen festival and its rooms.
 */
#include "events/mini/housereturn/NHouseReturnLogic.h"

#include "analytics/EventRecords.h"
#include "core/text/TimeTextUtils.h"
#include "core/time/NTimeUtils.h"
#include "core/time/NTimerManager.h"
#include "engine/base/Contains.h"
#include "engine/base/Log.h"
#include "engine/device/Settings.h"
#include "engine/ui/Text.h"
#include "engine/web/Network.h"
#include "events/festival/FestivalEvents.h"
#include "events/festival/NFestivalHelper.h"
#include "events/festival/currency/NFestivalCurrencyHelper.h"
#include "events/festival/offers/NFestivalIapPackageHelper.h"
#include "events/festival/offers/NFestivalIapPackageLogic.h"
#include "events/framework/ActivityEvents.h"
#include "events/framework/NCalenderLogic.h"
#include "events/framework/NEventHelper.h"
#include "events/mini/housereturn/HouseReturnDialogs.h"
#include "events/mini/housereturn/HouseReturnEvents.h"
#include "events/mini/housereturn/NHouseReturnHelper.h"
#include "events/shop/ShopEvents.h"
#include "home/main/HomeEvents.h"
#include "home/main/PopEvents.h"
#include "home/main/ShownHome.h"
#include "home/rooms/FurnitureEvents.h"
#include "home/rooms/NFurnitureGroupData.h"
#include "home/rooms/NOwnedHousesData.h"
#include "home/rooms/RoomEvents.h"
#include "home/rooms/RoomListEvents.h"
#include "home/rooms/list/NRoomBaseBundle.h"
#include "resources/BundleEvents.h"
#include "resources/NResourceManager.h"
#include "resources/NResourceManagerEx.h"
#include "resources/OtaEvents.h"
#include "runtime/LoginEvents.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/EventTables.h"
#include "tables/HomeTables.h"
#include "tables/ShopTables.h"
#include "ui/PromptEvents.h"
#include "ui/common/NCommonMessageDialog.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"
#include "userdata/framework/NCalenderData.h"
#include "userdata/mini/NHouseReturnData.h"
#include "userdata/queries/Events.h"
#include "userdata/queries/Festivals.h"
#include "userdata/queries/Home.h"
#include "userdata/queries/Packs.h"

DESCRIBE(NHouseReturnLogic) {}

using Helper = NHouseReturnHelper;
using State = NHouseReturnData::EventState;

static NHouseReturnData& Data() { return NGameRuntime::UserData()->HouseReturnData(); }
static std::string Tag() { return NGameTableTools::EVENT_TYPE_HOUSE_RETURN; }

std::string NHouseReturnLogic::ActivityTag() const { return Tag(); }
bool NHouseReturnLogic::IsEventRunning() const { return Helper::IsEventPlay(); }
int NHouseReturnLogic::CurrentEventId() const { return Data().EventId(); }

static int ReturnOf(int eventId) {  // -1: there is none
    // The event row carries the id of its house return as a parameter. The id is checked against
    // the table first, so Announce and Open can take a negative result as a run that can't begin.
    const int id = NGameTableTools::EventParamId(NTableManager::GetEventByID(eventId));
    return NTableManager::GetHouseReturnByID(id) ? id : -1;
}

void NHouseReturnLogic::BeginSample() {
    const auto run = NEventHelper::BeginSampleRun(Tag());
    // The pair holds the run's unique id first and the event id second, the reverse of the order
    // in which Data().Open takes them.
    if (!run || !Helper::ChooseFestival()) return;
    Data().Open(State::OPEN, run->second, run->first, ReturnOf(run->second));
    Preload();
    Send<ForceUpdateActivityState>();
}

void NHouseReturnLogic::registerEvents() {
    NEventHelper::Instance().RegisterEventHandle(this);
    const auto update = [this](const auto&) { Update(); };
    const auto updateOwn = [this](const auto& event) {
        if (event.activityTag == Tag()) Update();
    };
    Listen<ActivityStart>(updateOwn);
    Listen<ActivityEnd>(updateOwn);
    Listen<ActivityStateUpdated>([this](const auto& event) {
        if (event.cfg && event.cfg->Type == Tag()) Update();
    });
    Listen<LoginFinished>(update);
    Listen<NewRoomUnlocked>([](const auto& event) { NoteReturn(event.roomData); });
    Listen<FurDecoPanelClosed>([](const auto& event) {
        if (event.furGroupData) NoteReturn(&event.furGroupData->roomData());
    });
    // Rooms of the last run may still wait to be emptied because the player was in one. Coming
    // home or changing rooms gives another chance, and LastEndId above zero tells that something
    // waits.
    Listen<PopEnterOrExitCondition>([this](const auto& event) {
        static constexpr PopCondition arrivals[] = {PopCondition::logged_in, PopCondition::m3_pass,
                                                    PopCondition::m3_fail, PopCondition::switch_room};
        if (event.isEnter && Contains(arrivals, event.condition) && Data().LastEndId() > 0) Update();
    });
    Listen<TryPopDialog>([this](const auto& event) {
        static constexpr PopEvent own[] = {PopEvent::return_house_disappear, PopEvent::return_house_tips,
                                           PopEvent::house_return_coin, PopEvent::house_return_notice};
        // The trigger is called even when PopUp has nothing to show, so whoever asked gets an
        // answer either way.
        if (Contains(own, event.eventType)) event.trigger(PopUp(event.eventType));
    });
    Listen(&NHouseReturnLogic::OfferFurniture);
    Listen<ShowHouseReturnCoinPackage>([](const auto&) {
        const auto dialog = NUIManager::Instance()->PushDialogIfNotExist("Main_Festival_Cur_Pck_Return_Dailog");
        if (const auto packs = dialog.As<NHouseReturnCurrencyPackDialog>()) packs->Init();
    });
    Listen<IAP_PurchaseSuccessFinal>([this](const auto& event) { OnBought(event.id); });
    // Bought currency may now cover all that is left. TellOfEnough shows its dialog itself, so the
    // result isn't needed here.
    Listen<OnPurchaseSuccessDialogClose>([](const auto& event) {
        if (Contains(Helper::GetCurCoinPackageIapEntry(), event.IapId)) TellOfEnough();
    });
    ListenForFiles();
    // If the activities were set up before this logic registered, the state is worked out at once
    // instead of waiting for the next event.
    if (NActivityHelper::Instance().IsInitialized) Update();
}

// Missing files hold a run in OPEN. Some of these events start a preload, which ends in Update,
// and the others call Update directly, so the run can move on to PLAY when its files are there.
void NHouseReturnLogic::ListenForFiles() {
    Listen<ResourceManagerExInitForceDiffed>([this](const auto&) { Preload(); });
    Listen<UpdateRoomDownloadState>([this](const auto& event) {
        if (event.roomBaseBundle && Contains(Helper::GetCurRoomIds(), event.roomBaseBundle->roomId)) Update();
    });
    Listen<ActivityBundleLoaded>([this](const auto& event) {
        if (event.activityTag == Tag()) Preload();
    });
    Listen<FestivalResLoadSuccess>([this](const auto&) { Update(); });
}

// Its run ------------------------------------------------------------------------------------------------------------

void NHouseReturnLogic::Update() {
    // This comes first because Announce and Open refuse to begin a run while LastEndId is above
    // zero. Clearing here lets a new run start in the same pass.
    ClearRooms();
    NActivityState state = NActivityState::NotYetCome;
    // The answer must arrive while Send runs, since the lambda writes to a local that is read
    // right after. Without an answer the state stays NotYetCome and the event is closed below.
    Send(RefreshActivityState::Create(Tag(), [&](NActivityState current, const auto&) { state = current; }));
    const bool isRunning = IsRunning(state) && NActivityHelper::IsActivityUnlock(Tag());
    if (isRunning)
        Open(NActivityHelper::GetLoopActivityUniqueId(Tag()), state);
    else if (state == NActivityState::PreNotice)
        Announce();
    else
        Data().Close();
    Send(HouseReturnEvents::UpdateState::Create(Data().State()));
    // NOTICE passes this check as well as OPEN and PLAY, so the event's entry and the resource
    // priority are also set for a festival that is merely announced.
    if (Data().State() == State::CLOSE) return;
    Send(EventOpen::Create(Tag()));
    Send(ResourceChangeFestivalPriority::Create(Helper::GetCurFestivalId()));
}

// The rooms of the last run are emptied first: the player may still stand in one of them.
void NHouseReturnLogic::Announce() {
    const int event = NActivityHelper::GetPreNoticingActivityWithTag(Tag());
    // Update runs often, so a notice that already stands for this event is left as it is, provided
    // a festival can still be offered.
    if (Data().State() == State::NOTICE && Data().EventId() == event && Helper::ChooseFestival()) return;
    // Close goes before ClearRooms, which does nothing unless the state is CLOSE. If LastEndId is
    // still above zero afterwards, the notice is put off until a later Update.
    Data().Close();
    ClearRooms();
    if (Data().LastEndId() > 0 || ReturnOf(event) < 0 || !Helper::ChooseFestival()) return;
    Data().PreNotice(event, ReturnOf(event));
    Preload();
}

void NHouseReturnLogic::Open(int run, NActivityState state) {
    auto& data = Data();
    // A different id means a new run, which may begin just while the activity is Running. In
    // another state the kept data stays untouched.
    if (run != data.Id()) {
        if (state != NActivityState::Running) return;
        // The kept run may never have been closed, for example when the game was off as it ended.
        // With run 7 kept, 6 closed last and 8 now running, 7 is closed before 8 is opened.
        if (data.Id() > 0 && data.CloseUniqueId() != data.Id()) data.Close();
        ClearRooms();
        const int event = NActivityHelper::GetRunningActivitiesWithTag(Tag());
        if (data.LastEndId() > 0 || ReturnOf(event) < 0 || !Helper::ChooseFestival())
            return data.SetState(State::CLOSE);
        data.Open(State::OPEN, event, run, ReturnOf(event));
        Preload();
    } else if (data.FestivalId().empty() && !Helper::ChooseFestival()) {  // the save may be another one
        return data.SetState(State::CLOSE);
    }
    // Festival and rooms are stored when the player accepts in Return. Before that the run stays
    // OPEN, and it also falls back to OPEN if the files aren't ready, so PLAY implies both.
    const bool hasReturned = !data.FestivalId().empty() && !data.RoomIds().empty();
    data.SetState(hasReturned && Helper::IsResourceForOpenReady() ? State::PLAY : State::OPEN);
}

// Does nothing until the calendar is ready, the player is logged in, the event is closed and an
// ended run is noted. Callers read LastEndId afterwards to learn whether rooms still wait.
void NHouseReturnLogic::ClearRooms() {
    const auto calendar = NGameRuntime::GetLogic<NCalenderLogic>();
    if (!calendar || !calendar->Initialized() || !NGameRuntime::Instance()->HasLoggedIn() ||
        Data().State() != State::CLOSE || Data().LastEndId() < 1)
        return;
    // The ended run may still be the one that the calendar runs. With LastEndId 7, nothing is
    // cleared while run 7 is running, but it is once run 8 runs or none does.
    const bool goesOn = NActivityHelper::IsActivityRunning(Tag()) &&
                        NActivityHelper::GetLoopActivityUniqueId(Tag()) == Data().LastEndId();
    if (!goesOn) Data().TryEndClearData();
}

void NHouseReturnLogic::Preload() {
    const std::string festival = Helper::GetCurFestivalId();
    if (festival.empty()) return;
    // The festival id serves as a bundle name itself, and the bundle of its house is added if it
    // has one. Update follows the loading, as readiness decides between OPEN and PLAY.
    std::vector<std::string> bundles{festival};
    if (const auto house = NGameTableTools::GetFestivalHouse(festival))
        bundles.push_back(NResourceManager::HouseBundle(house->Id));
    NResourceManagerEx::Instance().PreloadResourcesForAssetNames(bundles, Bind(this, [this] { Update(); }));
}

// Marks a room of the played festival as returned, once. Unlocking a room and closing its
// furniture panel both lead here, so a room that is marked already is skipped.
void NHouseReturnLogic::NoteReturn(Found<NRoomData> room) {
    if (room && Helper::CheckIsPlayHouseReturnRoom(room->id()) && !room->IsRoomReturn()) room->ChangeRoomReturn(true);
}

void NHouseReturnLogic::OnMainButton() {
    if (!Helper::IsResourceForOpenReady()) return GameUtils::Prompt("TID_UI_EVENT_RESKIN_NOT_DOWNLOAD");
    if (Data().State() == State::PLAY) return GoToRooms();
    // NOTICE and OPEN go on to the dialog, so the player can look at an announced festival before
    // he can return to it.
    if (Data().State() == State::CLOSE) return;
    const auto dialog = NUIManager::Instance()
                            ->PushDialogIfNotExist("Main_Return_House_Dialog", Helper::GetEventBundleName())
                            .As<NMainReturnHouseDialog>();
    if (dialog) dialog->Init();
}

// The first one that isn't furnished.
void NHouseReturnLogic::GoToRooms() {
    const auto& houses = NGameRuntime::UserData()->ownedHouses();
    Found<NRoomData> target;
    // The target is replaced as long as it is decorated. If A is decorated and B and C are not, A
    // gives way to B, and B stays. If all are decorated, the last unlocked room is the target.
    for (const auto& row : NGameTableTools::GetFestivalRooms(Helper::GetCurFestivalId()))
        if (const auto room = houses.getUnlockedRoom(row); room && (!target || target->decorated())) target = room;
    const auto here = ShownHome::OwnRoom();
    if (!target || (here && here->id() == target->id())) return;
    if (ShownHome::IsRoomReady(target->id())) Send(GoToRoomForId{.roomId = target->id(), .showFade = true});
}

void NHouseReturnLogic::Return(NGameDialogBase& dialog) {
    if (Data().State() == State::CLOSE) return GameUtils::Prompt("TID_UI_RETURN_HOUSE_END_TIPS");
    // In NOTICE it is too early and in PLAY he has returned already, so the tap is ignored.
    if (Data().State() != State::OPEN) return;
    if (!Helper::IsResourceForOpenReady()) return GameUtils::Prompt("TID_UI_EVENT_RESKIN_NOT_DOWNLOAD");
    TableRow<NTableRoom> first;
    // On failure the helper may fill in the room that must be furnished before. Its title goes
    // into the tip, and without a room there is no tip.
    if (!Helper::CheckPreRoomDecorate(first)) {
        if (first)
            Send(PromptShowTip::Create(
                GameUtils::Localization("TID_CODE_RETURN_HOUSE_OPEN_TIPS", GameUtils::Localization(first->Title),
                                        GameUtils::Localization("TID_CODE_RETURN_HOUSE_TITLE"))));
        return;
    }
    const std::string festival = Helper::GetCurFestivalId();
    const auto rooms = Helper::GetCurRoomIds();
    if (festival.empty() || rooms.empty()) return;
    dialog.CloseDialog();
    int unlocked = -1;
    if (!Data().OpenHouseReturn(festival, rooms, unlocked)) return;
    // The state is brought up to date before the news goes out, so listeners to the next two
    // events already find the stored festival.
    Update();
    Send(NGB_HouseReturn::Create(festival));
    // If OpenHouseReturn leaves unlocked at -1, the festival's first room is announced, otherwise
    // the first of the returning rooms, which the check above has shown to exist.
    Send(AnnounceNewRoom::Create(unlocked == -1 ? NFestivalHelper::GetFestivalFirstRoomId(festival) : rooms[0]));
}

// Packs --------------------------------------------------------------------------------------------------------------

void NHouseReturnLogic::OfferFurniture(const ShowHouseReturnFurniturePackage& event) {
    // Each way out calls closeCallback, here or by handing it on to NFestivalIapPackageLogic, so a
    // caller that waits for the end of the offer isn't left hanging.
    const auto refuse = [&event] {
        if (event.closeCallback) event.closeCallback();
    };
    if (Network::Reachability() == NetworkReachability::None) {
        GameUtils::Prompt("TID_CODE_NETWORK_ERROR");
        return refuse();
    }
    const auto here = ShownHome::OwnRoom();
    // A roomId of -1 stands for the room in which the player is. If he is in none of his own, -1
    // goes on to the search for packs.
    const int room = event.roomId != -1 ? event.roomId : here ? here->id() : -1;
    if (Helper::IsEventPlay() && !Helper::IsResourceForOpenReady()) Preload();
    if (!Helper::IsEventPlay() || !Helper::IsResourceForOpenReady()) return refuse();
    NFestivalIapPackageLogic::OfferFurniture(Helper::GetCurFestivalId(),
                                             Helper::GetHouseReturnFurniturePackagesOfRoom(room), event.furnitureId,
                                             event.closeCallback);
}

// Some packs keep the room for which they are.
void NHouseReturnLogic::OnBought(int packId) {
    const auto room = ShownHome::OwnRoom();
    if (!room || !Helper::CheckIsPlayHouseReturnRoom(room->id())) return;
    const bool isOfRoom = std::ranges::any_of(Helper::GetHouseReturnFurniturePackagesOfRoom(room->id()),
                                              [&](const auto& pack) { return pack->Id == packId; });
    // The pack must belong to the room where the player stands and be of the kind that keeps it.
    // The room is marked as returned before the purchase is noted on it.
    if (!isOfRoom || !NFestivalIapPackageHelper::KeepsRoom(packId)) return;
    if (!room->IsRoomReturn()) room->ChangeRoomReturn(true);
    room->SetIsBuyRoomReturnIap(true);
}

// What pops up at home -----------------------------------------------------------------------------------------------

NHouseReturnLogic::Dialog NHouseReturnLogic::PopUp(PopEvent event) {
    switch (event) {
        case PopEvent::return_house_disappear:
            return TellOfLostRooms();
        case PopEvent::return_house_tips:
            return TellOfCurrency();
        case PopEvent::house_return_coin:
            return TellOfEnough();
        default:
            return WarnOfEnd();
    }
}

static Ref<NCommonMessageDialog> Tell(const char* title, const std::string& message) {
    return NCommonMessageDialog::Tell(title, message, "TID_UI_CONFIRM");
}

// Once a day, while its last hours pass before his eyes.
NHouseReturnLogic::Dialog NHouseReturnLogic::WarnOfEnd() {
    static constexpr const char* lastDay = "house_return_notice_last_tip_time";
    const auto row = Helper::GetCurHouseReturnEntry();
    const auto event = NTableManager::GetEventByID(Data().EventId());
    const int today = NTimeUtils::TimeToDateInt(NTimeUtils::GetNormalRefreshTime());
    // The countdown must have dropped below EndNotice. If that were 86400, 90000 seconds left
    // would give no warning and 80000 would.
    if (!Helper::IsEventOpenOrPlay() || !row || !event || Settings::GetInt(lastDay) == today ||
        Helper::GetEndCountdown() >= row->EndNotice)
        return {};
    // The title is copied into the lambda, while the countdown is read at each call, so the
    // repeated calls below show the time running down.
    const auto message = [title = std::string(event->Title)] {
        return GameUtils::Localization("TID_CODE_HOUSE_RETURN_WARNING_DESC", GameUtils::Localization(title),
                                       GameUtils::DurationToHMSOrDayUnified(Helper::GetEndCountdown()));
    };
    const auto dialog = Tell("TID_UI_HOUSE_RETURN_WARNING_TITLE", message());
    if (!dialog) return {};
    // The day is noted after the dialog has come up, so a failed attempt can be repeated the same
    // day.
    Settings::Set(lastDay, today);
    NTimerManager::Repeat(*dialog, 1, [dialog, message] { NLocalizeLabel::SetText(dialog->messageLabel, message()); });
    return dialog;
}

// Once in each run, in the first of its rooms.
NHouseReturnLogic::Dialog NHouseReturnLogic::TellOfCurrency() {
    // The run's id is part of the key, so run 12 uses return_house_tips_pop_12 and the next run
    // starts with an unset one.
    const std::string isTold = "return_house_tips_pop_" + std::to_string(Data().Id());
    if (!Helper::IsInHouseReturnFestival() || Settings::GetInt(isTold) != 0) return {};
    Settings::Set(isTold, 1);
    return Tell("TID_UI_HOUSE_RETURN_WARNING_TITLE", "TID_UI_COIN_GET_NOTICE_1_DESC");
}

NHouseReturnLogic::Dialog NHouseReturnLogic::TellOfLostRooms() {
    if (Data().LastEndShowId() < 1) return {};
    // Taken back before the rooms are looked at, so the question is settled once per ended run
    // even if nothing was lost.
    Data().SetLastEndShowId(-1);
    const auto& houses = NGameRuntime::UserData()->ownedHouses();
    const bool isAnyLost = std::ranges::any_of(Data().RoomIds(), [&](int id) {
        const auto room = houses.getUnlockedRoom(NTableManager::GetRoomByID(id));
        return room && !room->IsFestivalRoomReserve();
    });
    return isAnyLost ? Tell("TID_UI_DISAPPEAR_TITLE", "TID_UI_DISAPPEAR_DESC") : nullptr;
}

// He has enough for all that is left: once for each festival.
NHouseReturnLogic::Dialog NHouseReturnLogic::TellOfEnough() {
    const std::string festival = Helper::GetCurFestivalId();
    // The cheap checks stand before the sum over all that is left. The festival is recorded just
    // when the dialog has appeared, otherwise a later call tries again.
    if (!Helper::IsEventPlay() || Data().IsCurrencyEnough(festival) || !Helper::CheckFestivalCurrencyEnough())
        return {};
    const auto dialog = NFestivalCurrencyHelper::ShowComplete(festival);
    if (dialog) Data().RecordCurrencyEnoughId(festival);
    return dialog;
}
