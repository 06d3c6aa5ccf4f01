#pragma once
#include "core/common.h"
#include "engine/event.h"
#include "net/messages.h"
#include "net/server_time.h"

#include <string>
#include <string_view>
#include <vector>

namespace yondel {
class Connection;
class QueuedDispatcher;
class Replay;

/// What the network manager needs from the rest of the game.
struct NetworkSurroundings {
    /// The text for a key in the player's language; the key itself when there is none.
    std::function<std::string(const std::string& key)> text;
    /// Shows a text until the player confirms it.
    std::function<void(const std::string& text, std::function<void()> onOk)> showError;
    struct Address {
        std::string host;
        int port = 0;
    };
    std::function<Address()> gameServer;
    std::function<bool()> isOffline;
    /// Called every frame between ConnectServer and the end of the connection.
    std::function<void()> whileConnected;
};

/// Manages the connection to a game server. Features only need net/messages.h and GameTime::Now().
class NetworkManager : public ManagerBase<NetworkManager> {
public:
    explicit NetworkManager(NetworkSurroundings surroundings);
    ~NetworkManager();

    void InitializeManager();
    void FinalizeManager();
    /// To be called every frame, before the rest of the game.
    void Update();
    /// When the game is resumed, requests the server's time again.
    void OnApplicationPause(bool pause);
    void OnFieldSceneStart() { networkTimeoutLimit = BattleNetworkTimeoutLimit; }

    /// Starts to connect and returns true. Returns false when there is a connection already, and in offline mode.
    bool ConnectServer();
    bool ConnectServer(const std::string& host, int port);
    void DisconnectServer() { DisposeOnDisconnect(); }
    void ReconnectServer();
    bool IsConnect() const;
    /// A number that differs for each connection.
    int ConnectionNumber() const { return connectionNumber; }

    static SenderClient& GetSender() { return Sender(); }
    static DispatcherClient& GetReceiver() { return Receiver(); }
    static bool ExistSender() { return GetInstance() && GetInstance()->connection; }
    static bool ExistReceiver() { return GetInstance() && GetInstance()->hasReceiver; }
    Replay& GetReplay() { return *replay; }

    /// Reports a failed download to the player and ends the connection. The message goes to the log.
    void OnLoadError(const std::string& message);
    /// Reports a failed download to the player, but keeps the connection.
    void OnError(const std::string& message);
    /// The server accepted the connection but didn't answer in time. This is reported like a server that can't be
    /// reached. `waitedFor` goes to the log.
    void OnSilence(const std::string& waitedFor) { OnConnectionError("no " + waitedFor); }
    /// Codes below SvResultErrorCodeLine are the four kinds of success.
    static constexpr bool IsError(std::uint32_t result) { return result >= SvResultErrorCodeLine; }
    float GetNetworkTimeoutLimit() const { return networkTimeoutLimit; }

    static constexpr std::uint32_t SvResultErrorCodeLine = 4;
    static constexpr float BattleNetworkTimeoutLimit = 35;
    static constexpr float ChatRoomNetworkTimeoutLimit = 60;

    // The reasons with which OnDisconnectedActionServer is raised.
    static constexpr std::string_view DisconnectResultAtDefault = "Default";
    static constexpr std::string_view DisconnectResultAtChange = "Change";
    static constexpr std::string_view DisconnectResultAtConnection = "Connection";
    static constexpr std::string_view DisconnectResultAtRead = "Read";
    /// Raised with the reason for the end of a connection, after the player has confirmed the error texts. One frame
    /// after a connection is disposed, "Default" or "Change" is reported, also when another reason was reported before.
    Event<std::string_view> OnDisconnectedActionServer;
    /// The game was resumed and has received the server's time again.
    Event<> OnApplicationPauseRelease;

    /// True while the client changes from one server to the next. The old server may then close the connection, without
    /// an error for the player.
    bool IsChangingConnection = false;
    /// Whether the account's data have been requested since the last change of server.
    bool IsInitialized = false;

    ServerTime serverTime{*this};

private:
    friend class TestServer;
    /// A lost connection, to be disposed in the next frame. Without a reason no event is raised for it.
    struct Loss {
        int connection;
        std::string_view reason;
        friend bool operator==(const Loss&, const Loss&) = default;
    };
    void AddLoss(std::string_view reason);
    void HandleLoss(const Loss& loss);
    void AddError(const std::string& key);
    void ErrorDisplay(std::function<void()> continuation);
    void SendOrGiveUp();
    void OnConnectionError(const std::string& error);
    void OnReadError(const std::string& error);
    void OnSendError(const std::string& error);
    void OnDisconnected();
    void DisposeOnDisconnect();

    const NetworkSurroundings surroundings;
    bool hasReceiver = false;
    std::unique_ptr<Replay> replay;
    /// The last queue belongs to the newest connection. Those before it belong to connections that ended since the last
    /// frame, whose messages are still handled.
    std::vector<std::shared_ptr<QueuedDispatcher>> received;
    std::unique_ptr<Connection> connection;
    int connectionNumber = 0;
    bool isNowConnecting = false;
    bool isReconnecting = false;
    bool isResuming = false;
    TimeSpan connectBeginTime;
    std::vector<Loss> losses;
    std::vector<std::string> errorTexts;
    float networkTimeoutLimit = BattleNetworkTimeoutLimit;
};

} // namespace yondel
