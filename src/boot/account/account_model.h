#pragma once
#include "boot/world_connection.h"

#include "engine/date_time.h"
#include "engine/event.h"
#include "engine/routine.h"
#include "net/message_handlers.h"
#include "protocol/colosseum_forward.h"
#include "protocol/session_forward.h"
#include "protocol/structs_forward.h"
#include "protocol/yondel_battle_forward.h"

#include <functional>
#include <memory>

namespace yondel {

/// For developers: a login without the account service.
struct DebugLoginInfo {
    enum class DebugLoginType { CreateAccount = 1, AccountList };
    DebugLoginType Type = DebugLoginType::CreateAccount;
    std::string Token, Memo;
    struct Account {
        std::uint32_t accountid = 0;
        std::string memo, token;
    };
    std::vector<Account> DebugAccountList; // the accounts whose tokens can be chosen
};

/// The player's account: the login, the move of the client from one server to the next, and what the servers say about
/// the account. The model outlives a return to the title.
class AccountModel : public Model {
public:
    static AccountModel& Get() { return GetModel<AccountModel>(); }
    bool IsResetOnDelete() const override { return false; }
    void Reset() override;
    void Refresh() { OnChange(*this); }
    Event<AccountModel&> OnChange;
    /// Called once when the game starts; from then on the model handles the servers' messages.
    void OnGlobalSetUp();

    // The player's account data.

    /// A store is reviewing this version of the game: what reviewers must not see is hidden.
    bool IsInReview = false;
    /// The login server's token for this session; empty until the server has accepted the player.
    std::string SessionToken;
    /// The key under which the account's settings are stored; empty while nobody is logged in.
    const std::string& DisplayId() const { return displayId; }
    void SetDisplayId(std::string id);
    bool IsTermOfServiceAgreed = false, IsFellarySiteConnected = false;
    /// The world that was last chosen on this device for the selected access point.
    std::optional<std::uint32_t> SelectedWorldId() const;
    void SetSelectedWorldId(std::optional<std::uint32_t> worldId);
    static std::string GetSelectedWorldIdKey() { return "SelectedWorldId" + WorldConnection::ConnectionName(); }
    /// A token from a link that the player opened. It moves another account to this device.
    const std::string& LinkDeepLinkRestoreToken() const { return linkDeepLinkRestoreToken; }
    void SetLinkDeepLinkRestoreToken(std::string token);
    Event<const std::string&> OnChangeLinkDeepLinkRestoreToken;

    static std::string DeviceModel();
    static std::string DeviceSystem();
    static constexpr std::uint32_t PayPlatformType = 2; // the protocol's number for the store
    /// Opens the game's page in the store, where the player can get a newer version.
    static void OpenDownloadSite();

    // Asks the gate server whether this version may play, and whether a store is reviewing it. Exactly one of the
    // callbacks is called, once.
    void VersionCheck(std::function<void()> OnComplete, std::function<void()> OnVersionError,
        std::function<void(const std::string&)> OnOtherError);
    void InReviewCheck(std::function<void()> OnComplete, std::function<void(const std::string&)> OnError);

    // Functions of the login.

    /// If a login is running already, this only passes `debugInfo` to it.
    void Login(std::shared_ptr<yondel::DebugLoginInfo> debugInfo = {});
    /// Stops a running login, and closes its connection.
    void LoginCancel();
    /// Disconnects when the player goes to the title, and stops any change of servers.
    void LeaveServers();
    Event<> OnLoginStart, OnLoginCancel;
    std::shared_ptr<yondel::DebugLoginInfo> DebugLoginInfo;
    /// For developers: a login without a debug account waits at the login server until the developer has chosen one or
    /// continues without.
    bool LoginReadyControlMode = false;
    Event<AccountModel&> OnDebugLoginReady;
    void NotifyDebugLoginReady();
    /// True while the client moves from one server to the next: the loss of the current connection is then expected.
    bool IsMovingBetweenServers() const { return isChangingServer || (hasChangedServer && !connecting.Done()); }
    /// Whether a login server with a matching protocol version has greeted the client.
    bool IsLoginReady() const { return isLoginReady; }
    /// Shows the page with the latest news, and ends when the player has closed it.
    static Routine OpenInformation();
    /// Tells the login server that the field is loaded. The server replies with the player's area server, or tells the
    /// player to make an avatar.
    void RequestFieldSceneReady();
    /// Makes the client fetch all data from the next area server, even if it did so a moment ago.
    void ResetInitializeDataSyncTime() { initializeDataRequestTime.reset(); }

    /// Sends one request to a world's login server, over the open connection if there is one, otherwise over one that
    /// is closed afterwards. `connected` sends the request, and `T` is the type of the reply. `on_error` is called if
    /// no reply comes in time.
    ///     AccountModel::Get().InstantBalancerRequest<L2C_response_x>(world, [] { Sender().Send(C2L_request_x{}); },
    ///         [](const L2C_response_x& answer) { ... }, [] { ... });
    template <class T> void InstantBalancerRequest(std::optional<WorldConnection::WorldConnectionInfo> target,
        std::function<void()> connected, std::function<void(const T&)> answered, std::function<void()> on_error)
    {
        const auto listener = std::make_shared<MessageListener>();
        StartInstantRequest(std::move(target), std::move(connected), std::move(on_error),
            [listener, answered = std::move(answered)](std::function<void()> done) {
                Receiver().On<T>(*listener, [answered, done = std::move(done)](const T& answer) {
                    answered(answer);
                    done();
                });
            });
    }
    void CancelInstantBalancerRequest();

    /// For tests: seconds that a new connection waits after the last one has ended.
    static inline int ConnectionWaitTime = 0;

private:
    struct NextServer {
        std::string host;
        int port = 0;
    };
    using Listen = std::function<void(std::function<void()> done)>;

    Routine LoginProcess();
    void StopLogin();
    enum class LoginEnd { Field, Title, Elsewhere };
    Routine LoginSteps(std::shared_ptr<LoginEnd> end);
    RoutineOf<LoginEnd> LoginSequence();
    RoutineOf<bool> LoginToKit();
    RoutineOf<bool> AskForTerms();
    RoutineOf<bool> AskForBenchmark();
    static Routine ShowInheritAnnouncement();
    static Routine FirstGraphicsSetup();
    static Routine ShowRecommendationStandalone();
    Routine InitializeData();
    void InitializeModels();

    Routine ConnectAndAuth(NextServer server, bool fromChangeConnection);
    Routine ConnectToNextServer();
    void ChangeServer(std::string ip, int port, std::string accesstoken);
    void SetConnectionWaitTime();
    void StartInstantRequest(std::optional<WorldConnection::WorldConnectionInfo> target,
        std::function<void()> connected, std::function<void()> on_error, Listen listen);
    Routine InstantRequest(std::optional<WorldConnection::WorldConnectionInfo> target, std::function<void()> connected,
        std::function<void()> on_error, Listen listen);
    RoutineOf<bool> ConnectForInstantRequest(WorldConnection::WorldConnectionInfo target);
    bool CheckProtocolVersion(std::uint32_t major, std::uint32_t minor);

    void OnDisconnectedActionServer(std::string_view reason);
    void OnRecvL2CBalanceServerConnected(const L2C_balanceserver_connected& greeting);
    void OnRecvL2CResponceCreateUserToken(const L2C_response_create_user_token& answer);
    void OnRecvL2CResponceLogin(const L2C_response_login& answer);
    void OnRecvA2CAreaServerConnected(const A2C_areaserver_connected& greeting);
    void OnRecvB2CBattleServerConnected(const B2C_battleserver_connected& greeting);
    void OnRecvT2CServerConnected(const T2C_tpsserver_connected& greeting);
    void OnRecvT2CResponceReady(const T2C_response_ready& answer);
    void OnRecvResponceReady(const response_ready& answer);
    void OnRecvReconnectAddress(const A2C_reconnect_address& order);
    void OnRecvReconnectAddressWithOption(const A2C_reconnect_address_with_option& order);
    void OnRecvReconnectTpsServer(const reconnect_tpsserver& order);

    std::string displayId, linkDeepLinkRestoreToken;
    Running login, loginSteps, connecting, instantRequest;
    bool isLoginReady = false;
    bool isInstantRequest = false; // the player then isn't told about a version mismatch

    NextServer nextServer;
    bool isChangingServer = false; // the client has asked the current server to disconnect
    bool hasChangedServer = false; // since the game started
    bool isAccepted = false;       // the new server has accepted the client
    std::string AccessToken;       // for the next server
    std::shared_ptr<const worldserver_information_struct> WorldInfo;
    std::uint32_t TargetAccountID = 0;
    std::string qvx_option;

    // from this uptime on, a change of server fetches all data again; empty: always
    std::optional<TimeSpan> initializeDataRequestTime;
    TimeSpan connectionWaitTime; // uptime before which no connection is opened
};

} // namespace yondel
