#pragma once
#include "boot/world_connection.h"

#include "engine/date_time.h"
#include "engine/event.h"
#include "engine/routine.h"
#include "net/message_handlers.h"
#include "protocol/forward.h"

#include <functional>
#include <memory>

namespace yondel {

/// Stands in for the account service's login, for developers.
struct DebugLoginInfo {
    enum class DebugLoginType { CreateAccount = 1, AccountList };
    DebugLoginType Type = DebugLoginType::CreateAccount;
    std::string Token, Memo;
    struct Account {
        std::uint32_t accountid = 0;
        std::string memo, token;
    };
    std::vector<Account> DebugAccountList; // to choose the token from
};

/// The player's account: the login, the servers that one after the other take the client, and what they say of him. It
/// outlives the return to the title.
class AccountModel : public Model {
public:
    static AccountModel& Get() { return GetModel<AccountModel>(); }
    bool IsResetOnDelete() const override { return false; }
    void Reset() override;
    void Refresh() { OnChange(*this); }
    Event<AccountModel&> OnChange;
    /// Once, when the game starts: listens to the servers.
    void OnGlobalSetUp();

    // What is known of the player.

    /// A store looks at this very version: what it must not see is hidden.
    bool IsInReview = false;
    /// Of the login server; empty until it has taken the player.
    std::string SessionToken;
    /// Settings of the account are kept under it; empty while nobody is logged in.
    const std::string& DisplayId() const { return displayId; }
    void SetDisplayId(std::string id);
    bool IsTermOfServiceAgreed = false, IsFellarySiteConnected = false;
    /// The world that was chosen last on this device, with these servers.
    std::optional<std::uint32_t> SelectedWorldId() const;
    void SetSelectedWorldId(std::optional<std::uint32_t> worldId);
    static std::string GetSelectedWorldIdKey() { return "SelectedWorldId" + WorldConnection::ConnectionName(); }
    /// Brings another account to this device; it came with a link.
    const std::string& LinkDeepLinkRestoreToken() const { return linkDeepLinkRestoreToken; }
    void SetLinkDeepLinkRestoreToken(std::string token);
    Event<const std::string&> OnChangeLinkDeepLinkRestoreToken;

    static std::string DeviceModel();
    static std::string DeviceSystem();
    static constexpr std::uint32_t PayPlatformType = 2; // as the protocol numbers the store
    /// The game's page in the store: this version is too old.
    static void OpenDownloadSite();

    // The gate says whether this version may play and whether it is under review. One of the callbacks comes, once.
    void VersionCheck(std::function<void()> OnComplete, std::function<void()> OnVersionError,
        std::function<void(const std::string&)> OnOtherError);
    void InReviewCheck(std::function<void()> OnComplete, std::function<void(const std::string&)> OnError);

    // The login.

    /// Starts it, unless one runs.
    void Login(std::shared_ptr<yondel::DebugLoginInfo> debugInfo = {});
    /// Stops a login that is under way, and whatever it waits for.
    void LoginCancel();
    /// Whoever goes to the title has no server any more, not even one that he is on his way to.
    void LeaveServers();
    Event<> OnLoginStart, OnLoginCancel;
    std::shared_ptr<yondel::DebugLoginInfo> DebugLoginInfo;
    /// A login without a chosen debug account stops at the login server, until it gets one or goes on without.
    bool LoginReadyControlMode = false;
    Event<AccountModel&> OnDebugLoginReady;
    void NotifyDebugLoginReady();
    /// From one server to the next: the end of the present connection is then no news.
    bool IsMovingBetweenServers() const { return isChangingServer || (hasChangedServer && !connecting.Done()); }
    /// A login server has greeted the client in a version that it speaks.
    bool IsLoginReady() const { return isLoginReady; }
    /// The notices page, until the player has closed it.
    static Routine OpenInformation();
    /// The field is ready: the login server names the player's area server, or has him make an avatar.
    void RequestFieldSceneReady();
    /// The next area server is asked for everything, however short ago the last one was.
    void ResetInitializeDataSyncTime() { initializeDataRequestTime.reset(); }

    /// A short connection to the login server of a world, or the open one if there is any: `connected` asks, `T` is the
    /// answer. `on_error` is called when none comes in time.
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

    /// Seconds that every connection waits after the one before has ended; for tests of that.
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
    bool isInstantRequest = false; // a mismatch of versions is then no news for the player

    NextServer nextServer;
    bool isChangingServer = false; // the present one has been asked to let go
    bool hasChangedServer = false; // from the first time on
    bool isAccepted = false;       // by the server that the client has moved to
    std::string AccessToken;       // that the next server expects
    std::shared_ptr<const worldserver_information_struct> WorldInfo;
    std::uint32_t TargetAccountID = 0;
    std::string qvx_option;

    std::optional<TimeSpan> initializeDataRequestTime; // uptime from which on all data is fetched again; none: now
    TimeSpan connectionWaitTime;                       // uptime before which no connection begins
};

} // namespace yondel
