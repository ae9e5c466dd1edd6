/*
 * Keeps the balance labels in step with the player's data and with the rewards that fly to them.
 * Each balance label follows its own event and hands the value to Sync, which swallows it, shows
 * it or counts up to it. A pause event makes the next Sync a silent one; the later animation event
 * can ask for the value again and says whether to count. The level and name labels at the end take
 * no part in this and just write their text.
 */
#include "ui/counters/NUserResLabel.h"

#include <algorithm>
#include <cstdlib>

#include "core/text/TimeTextUtils.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/festival/FestivalEvents.h"
#include "events/festival/NFestivalHelper.h"
#include "home/rooms/NOwnedHousesData.h"
#include "runtime/NGameRuntime.h"
#include "tables/EventTables.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"
#include "userdata/Payout.h"
#include "userdata/UserDataProps.h"
#include "userdata/queries/Festivals.h"

DESCRIBE(NUserResLabel) {}
DESCRIBE(NUserBalanceLabel) {}
DESCRIBE(NUserCoinLabel) {}
DESCRIBE(NUserGemLabel) {}
DESCRIBE(NUserTicketLabel) {}
DESCRIBE(NUserPetCoinLabel) {}
DESCRIBE(NUserFestivalCurrencyLabel) { FIELD(currencyType); }
DESCRIBE(NUserFestivalRoomCurrencyLabel) {}
DESCRIBE(NUserLevelLabel) { FIELD(usedTid); }
DESCRIBE(NUserNameLabel) {}

void NUserResLabel::Init() {
    Listen<UserResSyncPause>([this](const auto& event) {
        if (event.type == GetItemType()) OnSyncPause();
    });
    Listen<UserResSyncAnim>([this](const auto& event) {
        if (event.type == GetItemType()) OnSyncAnim(event);
    });
}

// The two flags end at different times. The first swallows a single Sync; the second lasts until a
// Sync gets through, so IsWaiting is still true after the swallowed one.
void NUserResLabel::OnSyncPause() { _syncPause = _syncWaiting = true; }

// The first counter that hears of it asks for the value, which all of them get at once.
static ItemType countedByAll = ItemType::INVALID;

// Without `notify` the wish to count is just kept for the next change. With it, `countedByAll` is
// set only while Send runs, so that other labels of the same type count too and later changes do
// not.
void NUserResLabel::OnSyncAnim(const UserResSyncAnim& event) {
    countsNext = event.isCounting;
    if (!event.notify) return;
    if (event.isCounting) countedByAll = GetItemType();
    Send(UserResNotify::Create(GetItemType()));  // unlimited hearts are told with the hearts
    countedByAll = ItemType::INVALID;
    // A Sync whose value was already shown returns before it uses up this flag. Left standing, it
    // would make some later, unrelated change count. While the label still waits, the flag is kept
    // for the Sync that will end the wait.
    if (!_syncWaiting) countsNext = false;
}

// Shows the balance less what is still flying. With 150 owned and 50 on the way it shows 100. If
// the player spends down to 30 meanwhile, the difference of -20 becomes 0.
void NUserResLabel::Sync(long long count) {
    // A swallowed value is not remembered, so the next Sync still finds the difference and can
    // count it.
    if (std::exchange(_syncPause, false)) return;
    _syncWaiting = false;
    // Who waits for its icons has not seen it yet, and may spend it all the same.
    count = std::max(count - Payout::OnItsWay(GetItemType()), 0LL);
    // The same goal again leaves a running count undisturbed. The first Sync always passes, even
    // with 0, since nothing is stored yet.
    if (count == _currentDisplayCount) return;
    const auto from = std::exchange(_currentDisplayCount, count);
    // Two tweens must not write to one label. The new count starts from the goal of the old one,
    // not from the number on screen: when 100 to 150 is cut short by 170, it goes on from 150. The
    // very first value has nothing to count from and is shown directly.
    if (counting) counting->Kill();
    if ((std::exchange(countsNext, false) || countedByAll == GetItemType()) && from) {
        Count(*from, count);
        OnRunLabelSyncAnim();
    } else {
        Show(count);
        OnRunLabelSync(count);
    }
}

// The tween has the name of the flights, since the end of a level stops all others.
void NUserResLabel::Count(long long from, long long to) {
    // A single step would look slow over the full time. All other differences take equally long,
    // whether 5 or 5000.
    const float seconds = std::llabs(to - from) == 1 ? 0.1f : 0.8f;
    counting = Tween(*this).Id("prompt_fly_res");
    counting->Change([from] { return from; }, Bind(this, [this](long long count) { Show(count); }), to, seconds)
        .Then(Bind(this, [this] { OnFinishLabelSyncAnim(); }));
}

void NUserResLabel::Show(long long count) { label->SetText(GameUtils::ToLocalizedString(count, "F0")); }

// Without a text beside it the component follows nothing. An initial value must be set before this
// runs, and it passes through Sync like any other balance.
void NUserBalanceLabel::OnStart() {
    label = GetComponent<Text>();
    if (!label) return;
    Init();
    Follow();
    if (_initValue) Sync(*_initValue);
}

void NUserCoinLabel::Follow() {
    Listen<UserDataProps::Coin>([this](const auto& event) { Sync(event.count); });
}
void NUserGemLabel::Follow() {
    Listen<UserDataProps::Gem>([this](const auto& event) { Sync(event.count); });
}
void NUserTicketLabel::Follow() {
    Listen<UserDataProps::Ticket>([this](const auto& event) { Sync(event.count); });
}
void NUserPetCoinLabel::Follow() {
    Listen<UserDataProps::PteCoin>([this](const auto& event) { Sync(event.count); });
}

void NUserFestivalCurrencyLabel::Follow() {
    // The event does not say here which currency changed, so the label reads its own; an unchanged
    // amount ends in Sync.
    Listen<UserDataProps::FestivalCurrency>(
        [this](const auto&) { Sync(NGameRuntime::UserData()->GetFestivalCurrencys(currencyType)); });
}

void NUserFestivalRoomCurrencyLabel::Follow() {
    Listen<UserDataProps::FestivalCurrency>([this](const auto&) { ShowCurrent(); });
    Listen<FestivalStateUpdated>([this](const auto&) { ShowCurrent(); });
}

void NUserFestivalRoomCurrencyLabel::OnEnabled() {
    // Before OnStart there is no label yet. While a reward is flying, a Sync from here would use
    // up the pause or end the wait too early.
    if (label && !IsWaiting()) ShowCurrent();  // it may be another festival by now
}

// The festival of the current room wins over the running one. When neither gives a known festival,
// the label keeps its last number.
void NUserFestivalRoomCurrencyLabel::ShowCurrent() {
    const auto room = NGameRuntime::UserData()->ownedHouses().GetCurRoom();
    std::string id = room ? NGameTableTools::GetFestivalIdForRoomId(room->id()) : "";
    if (id.empty()) id = NFestivalHelper::CurrentRunningFestival();
    const auto festival = NGameTableTools::GetFestivalByFestivalId(id);
    if (festival) Sync(NGameRuntime::UserData()->GetFestivalCurrencys(festival->CurrencyId));
}

// Level and name ------------------------------------------------------------------------------------------------------

void NUserLevelLabel::OnStart() {
    const auto label = GetComponent<Text>();
    if (!label) return;
    Listen<UserDataProps::Level>([this, label](const auto& event) {
        if (usedTid.empty())
            label->SetText(std::to_string(event.level));
        else
            NLocalizeLabel::SetText(label, usedTid, event.level);
    });
}

void NUserNameLabel::OnStart() {
    if (const auto label = GetComponent<Text>())
        Listen<UserDataProps::Name>([label](const auto& event) { label->SetText(event.name); });
}
