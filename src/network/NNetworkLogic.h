#pragma once

#include <map>
#include <memory>

#include "core/bus/NLogicBase.h"
#include "engine/base/Enum.h"

// What a player does while a socket connects him with others.
ENUM(NetworkEnv, DEFAULT, IN_MATCHING, IN_GAMING)

// Where he goes on after the connection was lost.
struct ReconnectEnv {
    std::string mainDialogPage;
};

// --- What happens to the connection: messages for NGameNetwork::AddHandler ------------------------------------------

struct NetworkDisconnect {};
struct NetworkUnstable {};
struct NetworkTimeOut {};
struct NetworkStateSensitive {
    bool stable = false;
};
struct NetworkStable {
    bool isReconnect = false;
};

// --- Events ---------------------------------------------------------------------------------------------------------

struct NetworkSetEnv : NGameEventBase<NetworkSetEnv> {
    NetworkEnv env{};
};
struct NetworkSensitive : NGameEventBase<NetworkSensitive> {
    bool isStable = false;
};
struct NetworkGetAndClearReconnectEnv : NGameEventBase<NetworkGetAndClearReconnectEnv> {
    std::function<void(const ReconnectEnv&)> callback;
};

// --- Waiting for the connection, told by what the player does --------------------------------------------------------

class INetworkStateHandler {
public:
    virtual ~INetworkStateHandler() = default;
    void ShowWaiting(bool value);

private:
    virtual const char* Text() const = 0;
    bool watingDisplay = false;
};
class DefaultHandler : public INetworkStateHandler {
    const char* Text() const override { return "TID_CODE_OFF_LINE"; }
};
class MatchingHandler : public DefaultHandler {};
class GameHandler : public INetworkStateHandler {
    const char* Text() const override { return "TID_CODE_SELF_RECONNECTINT"; }
};

// Shows the player how good the connection of a socket is. The game has none, and therefore does not start this module.
class NNetworkLogic : public NLogicBase {
    DESCRIBED(NNetworkLogic, NLogicBase)

public:
    void SetEnv(NetworkEnv env);  // one without a handler of its own takes the one of DEFAULT
    NetworkEnv Env() const { return _env; }
    INetworkStateHandler& Handler() const { return *_handler; }
    void ClearReconnectEnv() { _reconnectEnv = {}; }
    void CloseUnstableSensitive();

protected:
    void registerEvents() override;

private:
    void OnSensitive(const NetworkStateSensitive& state);

    NetworkEnv _env = NetworkEnv::DEFAULT;
    ReconnectEnv _reconnectEnv;
    std::map<NetworkEnv, std::unique_ptr<INetworkStateHandler>> _handlers;
    INetworkStateHandler* _handler = nullptr;   // one of them
    Ref<SceneObject> networkUnstableSensitive;  // the layer that tells it
};
