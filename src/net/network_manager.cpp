/*
 * Keeps the connection to a game server and turns its failures into error texts and events. The
 * connection's callbacks mostly just record texts and losses. Update then delivers queued
 * messages, sends, and handles the losses recorded up to that point, in this order, so that
 * messages received before a failure still arrive. Each connection gets its own queue and number,
 * which lets an old one finish while a newer one is open. InitializeManager comes first, since the
 * queues receive the replay that it creates.
 */
#include "net/network_manager.h"

#include "core/platform/network_quality.h"
#include "core/settings/game_settings_helper.h"
#include "engine/device_clock.h"
#include "engine/log.h"
#include "net/connection.h"
#include "net/queued_dispatcher.h"
#include "net/replay.h"

#include <algorithm>

namespace yondel {

NetworkManager::NetworkManager(NetworkSurroundings surroundings) : surroundings(std::move(surroundings)) {}
NetworkManager::~NetworkManager()
{
    // The sender outlives this object, and its callback captures this.
    if (connection) Sender().SetConnection({});
}

void NetworkManager::InitializeManager()
{
    replay = std::make_unique<Replay>([] { return GameSettingsHelper::ColosseumReplayVersion.Value(); });
    hasReceiver = true;
    serverTime.Initialize();
    // Captures nothing and looks up the instance at each call, so it may stay registered after
    // this manager is gone.
    NetworkQualityComponent::answerTime = []() -> std::optional<float> {
        const auto& network = GetInstance();
        if (!network || !network->IsConnect()) return std::nullopt;
        return network->serverTime.PingPongTime();
    };
}

void NetworkManager::FinalizeManager()
{
    serverTime.Dispose();
    isResuming = false;
    DisposeOnDisconnect();
}

bool NetworkManager::IsConnect() const { return connection && connection->IsConnected(); }

bool NetworkManager::ConnectServer()
{
    const auto [host, port] = surroundings.gameServer();
    return ConnectServer(host, port);
}

bool NetworkManager::ConnectServer(const std::string& host, int port)
{
    // An attempt in progress doesn't count as connected, so another call replaces it.
    if (IsConnect() || surroundings.isOffline()) return false;
    // Shared by all managers, so that a recorded loss can't be mistaken for that of another
    // connection.
    static int connections = 0;
    connectionNumber = ++connections;
    isNowConnecting = true;
    connectBeginTime = DeviceUptime();
    received.push_back(std::make_shared<QueuedDispatcher>(Receiver(), replay.get()));
    connection = std::make_unique<Connection>(host, port, received.back(),
        Connection::Callbacks{
            .onConnectComplete = [this] { isNowConnecting = false; },
            .onConnectionError = [this](const std::string& error) { OnConnectionError(error); },
            .onReadError = [this](const std::string& error) { OnReadError(error); },
            .onSendError = [this](const std::string& error) { OnSendError(error); },
            .onDisconnected = [this] { OnDisconnected(); },
        });
    Sender().SetConnection([this](std::span<const std::uint8_t> frame) { connection->Send(frame); });
    serverTime.Reset();
    return true;
}

void NetworkManager::ReconnectServer()
{
    if (!IsConnect()) {
        ConnectServer();
        return;
    }
    DisposeOnDisconnect();
    // Update connects again after it has handled the recorded losses.
    isReconnecting = true;
}

void NetworkManager::Update()
{
    // Iterates with an index, since a message handler may open a new connection, which appends to the vector.
    for (std::size_t i = 0; i < received.size(); ++i) received[i]->PollAll();
    // The older queues have just been polled for the last time. The newest one stays, because its
    // connection may still fill it.
    if (received.size() > 1) received.erase(received.begin(), received.end() - 1);

    // Connections that are lost from here on are handled in the next frame.
    const std::vector<Loss> lost = std::exchange(losses, {});
    // Read before the losses raise events, so a request to reconnect that is set by such an event
    // waits for the next frame.
    const bool reconnect = isReconnecting;
    if (connection) {
        serverTime.Update();
        SendOrGiveUp();
    }
    for (const Loss& loss : lost) HandleLoss(loss);
    if (reconnect && !IsConnect()) {
        isReconnecting = false;
        ConnectServer();
    }
    // Checked again, since handling a loss may have ended the connection.
    if (connection) SafeInvoke(surroundings.whileConnected);
    // Shows the texts that no loss has taken along, such as those of OnError.
    ErrorDisplay({});
}

void NetworkManager::SendOrGiveUp()
{
    constexpr TimeSpan connectLimit{30'000};
    if (IsConnect()) {
        connection->SendQueueFunction();
    } else if (isNowConnecting && DeviceUptime() - connectBeginTime > connectLimit) {
        connection->Dispose();
        OnConnectionError("no answer");
    }
}

void NetworkManager::OnApplicationPause(bool pause)
{
    if (pause) return;
    // Resuming again before the answer sends another ping but registers no second callback, so the
    // release event is raised once.
    if (std::exchange(isResuming, true)) return serverTime.RequestSendPing();
    serverTime.RequestSendPing(WhileAlive(*this, [this] {
        isResuming = false;
        OnApplicationPauseRelease();
    }));
}

void NetworkManager::OnConnectionError(const std::string& error)
{
    isNowConnecting = false; // else SendOrGiveUp could report the same failure again in this frame
    Log(LogKind::Warning, "connection, connect: " + error);
    AddError("DIC_ERROR_SV_CONNECTION");
    AddLoss(DisconnectResultAtConnection);
}

void NetworkManager::OnReadError(const std::string& error)
{
    Log(LogKind::Warning, "connection, read: " + error);
    if (!IsChangingConnection) AddError("DIC_ERROR_SV_READ");
    // An empty reason still gets the connection disposed, but raises no event. OnDisconnected
    // supplies "Change".
    AddLoss(IsChangingConnection ? std::string_view() : DisconnectResultAtRead);
}

void NetworkManager::OnSendError(const std::string& error)
{
    Log(LogKind::Warning, "connection, send: " + error);
    AddError("DIC_ERROR_SV_SEND");
    // Ends the connection at once and records no reason of its own.
    DisposeOnDisconnect();
}

void NetworkManager::OnLoadError(const std::string& message)
{
    OnError(message);
    DisposeOnDisconnect();
}

void NetworkManager::OnError(const std::string& message)
{
    Log(LogKind::Error, "load: " + message);
    AddError("DIC_ERROR_SV_DOWNLOAD");
}

void NetworkManager::OnDisconnected()
{
    AddLoss(IsChangingConnection ? DisconnectResultAtChange : DisconnectResultAtDefault);
}

void NetworkManager::AddLoss(std::string_view reason)
{
    const Loss loss{connectionNumber, reason};
    // Repeated reports of one failure collapse into one entry per connection and reason.
    if (std::ranges::find(losses, loss) == losses.end()) losses.push_back(loss);
}

void NetworkManager::HandleLoss(const Loss& loss)
{
    // If a newer connection has been opened, it stays.
    if (loss.connection == connectionNumber) DisposeOnDisconnect();
    if (loss.reason == DisconnectResultAtChange) {
        OnDisconnectedActionServer(loss.reason);
    } else if (!loss.reason.empty()) {
        // If texts are waiting, the event follows the player's confirmation; otherwise it is
        // raised within this call.
        ErrorDisplay(WhileAlive(*this, [this, reason = loss.reason] { OnDisconnectedActionServer(reason); }));
    }
}

void NetworkManager::DisposeOnDisconnect()
{
    isNowConnecting = false;
    Sender().SetConnection({});
    // The member is already empty when Close runs, and a second call finds nothing to close.
    if (const auto ended = std::exchange(connection, nullptr)) ended->Close();
}

void NetworkManager::AddError(const std::string& key) { errorTexts.push_back(surroundings.text(key)); }

void NetworkManager::ErrorDisplay(std::function<void()> continuation)
{
    if (errorTexts.empty()) return SafeInvoke(continuation);
    std::string all;
    // The list is emptied before the texts are shown, so texts added meanwhile wait for the next
    // display.
    for (const std::string& text : std::exchange(errorTexts, {})) all += (all.empty() ? "" : "\n") + text;
    surroundings.showError(all, std::move(continuation));
}

} // namespace yondel
