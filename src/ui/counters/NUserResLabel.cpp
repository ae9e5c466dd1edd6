#include "ui/counters/NUserResLabel.h"

#include <cstdlib>

#include "core/text/TimeTextUtils.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "userdata/UserDataProps.h"

DESCRIBE(NUserResLabel) {}
DESCRIBE(NUserBalanceLabel) {}
DESCRIBE(NUserCoinLabel) {}
DESCRIBE(NUserGemLabel) {}
DESCRIBE(NUserTicketLabel) {}
DESCRIBE(NUserPetCoinLabel) {}

void NUserResLabel::Init() {
    Listen<UserResSyncPause>([this](const auto& event) {
        if (event.type == GetItemType()) OnSyncPause();
    });
    Listen<UserResSyncAnim>([this](const auto& event) {
        if (event.type == GetItemType()) OnSyncAnim(event);
    });
}

void NUserResLabel::OnSyncPause() { _syncPause = _syncWaiting = true; }

void NUserResLabel::OnSyncAnim(const UserResSyncAnim& event) {
    countsNext = event.isCounting;
    if (event.notify) Send(UserResNotify::Create(GetItemType()));
}

void NUserResLabel::Sync(long long count) {
    if (std::exchange(_syncPause, false)) return;
    _syncWaiting = false;
    if (count == _currentDisplayCount) return;
    const auto from = std::exchange(_currentDisplayCount, count);
    if (std::exchange(countsNext, false) && from)
        Count(*from, count);
    else
        Show(count);
}

// The tween has the name of the flights, since the end of a level stops all others.
void NUserResLabel::Count(long long from, long long to) {
    if (counting) counting->Kill();
    const float seconds = std::llabs(to - from) == 1 ? 0.1f : 0.8f;
    counting = Tween(*this).Id("prompt_fly_res");
    counting->Change([from] { return from; }, Bind(this, [this](long long count) { Show(count); }), to, seconds);
}

void NUserResLabel::Show(long long count) { label->SetText(GameUtils::ToLocalizedString(count, "F0")); }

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
