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

/// What the connection asks of the game above it.
struct NetworkSurroundings {
    /// The player's text for a key; a missing key shows itself.
    std::function<std::string(const std::string& key)> text;
    /// Shows a text to the player until he has read it.
    std::function<void(const std::string& text, std::function<void()> onOk)> showError;
    struct Address {
        std::string host;
        int port = 0;
    };
    std::function<Address()> gameServer;
    std::function<bool()> isOffline;
    /// Every frame between ConnectServer and the end of the connection.
    std::function<void()> whileConnected;
};

/// Drives the connection to a game server. What features need of it is in net/messages.h and GameTime::Now().
class NetworkManager : public ManagerBase<NetworkManager> {
public:
    explicit NetworkManager(NetworkSurroundings surroundings);
    ~NetworkManager();

    void InitializeManager();
    void FinalizeManager();
    /// First thing in every frame.
    void Update();
    /// A resumed game asks for the server's time, which may have run on without it.
    void OnApplicationPause(bool pause);
    void OnFieldSceneStart() { networkTimeoutLimit = BattleNetworkTimeoutLimit; }

    /// True at once when it starts to connect; false when there is a connection, and in offline mode.
    bool ConnectServer();
    bool ConnectServer(const std::string& host, int port);
    void DisconnectServer() { DisposeOnDisconnect(); }
    void ReconnectServer();
    bool IsConnect() const;
    /// Another one for each connection.
    int ConnectionNumber() const { return connectionNumber; }

    static SenderClient& GetSender() { return Sender(); }
    static DispatcherClient& GetReceiver() { return Receiver(); }
    static bool ExistSender() { return GetInstance() && GetInstance()->connection; }
    static bool ExistReceiver() { return GetInstance() && GetInstance()->hasReceiver; }
    Replay& GetReplay() { return *replay; }

    /// A load failed: the player is told, and the connection ends. The message is for the log.
    void OnLoadError(const std::string& message);
    /// The same without an end.
    void OnError(const std::string& message);
    /// The server took the connection and then said nothing: as if it couldn't be reached. The text is for the log.
    void OnSilence(const std::string& waitedFor) { OnConnectionError("no " + waitedFor); }
    /// Whether a server's result code is none of the four successes.
    static constexpr bool IsError(std::uint32_t result) { return result >= SvResultErrorCodeLine; }
    float GetNetworkTimeoutLimit() const { return networkTimeoutLimit; }

    static constexpr std::uint32_t SvResultErrorCodeLine = 4;
    static constexpr float BattleNetworkTimeoutLimit = 35;
    static constexpr float ChatRoomNetworkTimeoutLimit = 60;

    // Why a connection ended.
    static constexpr std::string_view DisconnectResultAtDefault = "Default";
    static constexpr std::string_view DisconnectResultAtChange = "Change";
    static constexpr std::string_view DisconnectResultAtConnection = "Connection";
    static constexpr std::string_view DisconnectResultAtRead = "Read";
    /// The reason, once the player has read what there was to say. "Default" or "Change" follows one frame after every
    /// connection that was given up, whatever else was told about it.
    Event<std::string_view> OnDisconnectedActionServer;
    /// The game was resumed and has the server's time again.
    Event<> OnApplicationPauseRelease;

    /// The login sets it while it moves from one server to the next: the old one may then hang up without a word.
    bool IsChangingConnection = false;
    /// The account's data has arrived since the last change of server.
    bool IsInitialized = false;

    ServerTime serverTime{*this};

private:
    friend class TestServer;
    /// A connection that is to be cleaned up in the next frame; without a reason nobody is told.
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
    /// Of the newest connection, and before it of those that have ended since the last frame: what they brought counts.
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
