/*
 * Follows the state of a connection and shows it to the player. The current environment picks a
 * handler, whose text appears while waiting. Messages about stability show or hide one layer and
 * are passed on as NetworkSensitive events. Other modules set the environment and fetch the
 * reconnect data by events too.
 */
#include "network/NNetworkLogic.h"

#include "network/NGameNetwork.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/widgets/NMainWaitingDialog.h"

DESCRIBE(NNetworkLogic) {}

void INetworkStateHandler::ShowWaiting(bool value) {
    // The exchange stores the new value and returns the old one. A repeated call with the same
    // value ends here, so each handler shows and hides in turn.
    if (std::exchange(watingDisplay, value) == value) return;
    if (value)
        NMainWaitingDialog::ShowWaiting(Text());
    else
        NMainWaitingDialog::HideWaiting();
}

void NNetworkLogic::registerEvents() {
    _handlers[NetworkEnv::DEFAULT] = std::make_unique<DefaultHandler>();
    _handlers[NetworkEnv::IN_MATCHING] = std::make_unique<MatchingHandler>();
    _handlers[NetworkEnv::IN_GAMING] = std::make_unique<GameHandler>();
    // Must come after the handlers are filled in, since SetEnv falls back on the one of DEFAULT.
    SetEnv(NetworkEnv::DEFAULT);
    ClearReconnectEnv();
    NGameNetwork::Instance()->AddHandler<NetworkStateSensitive>(
        Bind(this, [this](const NetworkStateSensitive& state) { OnSensitive(state); }));
    Listen<NetworkSetEnv>([this](const auto& event) { SetEnv(event.env); });
    Listen<NetworkGetAndClearReconnectEnv>([this](const auto& event) {
        // The callback gets a reference to the member, which is cleared right afterwards. It must
        // copy what it wants to keep.
        event.callback(_reconnectEnv);
        ClearReconnectEnv();
    });
}

void NNetworkLogic::SetEnv(NetworkEnv env) {
    const auto own = _handlers.find(env);
    // Keeps the environment asked for, even where the handler below is the one of DEFAULT.
    _env = env;
    _handler = (own == _handlers.end() ? _handlers[NetworkEnv::DEFAULT] : own->second).get();
    LogInfo("Change network env to {0}", ToText(env));
}

void NNetworkLogic::OnSensitive(const NetworkStateSensitive& state) {
    if (state.stable) return CloseUnstableSensitive();
    // The layer is loaded at the first unstable message and reused later. If loading fails, the
    // event still goes out and the next message tries again.
    if (!networkUnstableSensitive)
        networkUnstableSensitive = NUIManager::Instance()->LoadTemplateToFront("Dialogs/Network_Unstable");
    if (networkUnstableSensitive) networkUnstableSensitive->SetActive(true);
    Send(NetworkSensitive::Create(false));
}

void NNetworkLogic::CloseUnstableSensitive() {
    // Until a layer has been loaded there is nothing to take back, so no stable event is sent
    // either.
    if (!networkUnstableSensitive) return;
    networkUnstableSensitive->SetActive(false);
    Send(NetworkSensitive::Create(true));
}
