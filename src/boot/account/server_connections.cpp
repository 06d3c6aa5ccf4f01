/*
 * Carries the client from one server to the next and answers each server's greeting. An order to
 * move reaches ChangeServer, which keeps the address and access token and asks the current server
 * to disconnect. The disconnect event then starts ConnectToNextServer, and the new server's
 * greeting makes the client identify itself with the stored tokens. The routine in connecting is
 * either the wait for the disconnect or the new connection, so starting one ends the other. Single
 * requests to a login server use the same connection code, but close what they opened and show no
 * loading screen.
 */
#include "boot/account/account_model.h"

#include "account_kit/link_auth.h"
#include "boot/common_dialog_template.h"
#include "boot/game_main_object.h"
#include "boot/title/world_list_model.h"
#include "boot/yondel_scene_manager.h"
#include "core/object_helpers.h"
#include "core/platform/version.h"
#include "core/settings/game_config.h"
#include "masterdata/helpers/string_table_helper.h"
#include "net/answers.h"
#include "net/network_manager.h"
#include "protocol/colosseum.h"
#include "protocol/session.h"
#include "protocol/yondel_battle.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/dialog/fade.h"

#include "engine/device_clock.h"

namespace yondel {
namespace {

// Needs an existing manager. LeaveServers, which allows for none, calls GetInstance itself.
NetworkManager& Network()
{
    const auto& network = NetworkManager::GetInstance();
    return *network;
}

/// Disconnects from a server that was asked to disconnect but doesn't, since the player sees only a dark screen
/// meanwhile.
Routine LeaveWhoHoldsOn()
{
    co_await RealSeconds(answerTimeLimit);
    Network().DisconnectServer();
}

} // namespace

void AccountModel::OnGlobalSetUp()
{
    // The message type alone selects the handler. Messages from login, area, battle and tps
    // servers all arrive through this one receiver.
    DispatcherClient& receiver = Receiver();
    receiver.On<L2C_balanceserver_connected, &AccountModel::OnRecvL2CBalanceServerConnected>(*this);
    receiver.On<L2C_response_create_user_token, &AccountModel::OnRecvL2CResponceCreateUserToken>(*this);
    receiver.On<L2C_response_login, &AccountModel::OnRecvL2CResponceLogin>(*this);
    receiver.On<A2C_areaserver_connected, &AccountModel::OnRecvA2CAreaServerConnected>(*this);
    receiver.On<B2C_battleserver_connected, &AccountModel::OnRecvB2CBattleServerConnected>(*this);
    receiver.On<reconnect_tpsserver, &AccountModel::OnRecvReconnectTpsServer>(*this);
    receiver.On<T2C_tpsserver_connected, &AccountModel::OnRecvT2CServerConnected>(*this);
    receiver.On<T2C_response_ready, &AccountModel::OnRecvT2CResponceReady>(*this);
    receiver.On<response_ready, &AccountModel::OnRecvResponceReady>(*this);
    receiver.On<A2C_reconnect_address, &AccountModel::OnRecvReconnectAddress>(*this);
    receiver.On<A2C_reconnect_address_with_option, &AccountModel::OnRecvReconnectAddressWithOption>(*this);
    // A lost connection is reported by the network manager and not by a message, so it is
    // subscribed to separately.
    Network().OnDisconnectedActionServer.Add<&AccountModel::OnDisconnectedActionServer>(*this);
}

/// False if the server uses another version of the protocol. Except during a single request, the player is then told
/// and sent to the title.
bool AccountModel::CheckProtocolVersion(std::uint32_t major, std::uint32_t minor)
{
    using Spoken = mission_protocol::Version;
    // Both numbers must be equal, so even a higher minor version on the server is refused.
    if (major == Spoken::Major && minor == Spoken::Minor) return true;
    // No dialog here: isLoginReady stays false, so ConnectForInstantRequest gives up after its
    // greetingLimit of 5 and the requester's on_error runs.
    if (isInstantRequest && !instantRequest.Done()) return false;
    CommonDialogManager::Open_Ok(TextOf("DIC_ERROR_VERSION_MISMATCH"),
        WhileAlive(*this,
            [this] {
                LoginCancel();
                GameMainObject::GoToTitle();
            }),
        true);
    return false;
}

// Messages from the login server.

void AccountModel::OnRecvL2CBalanceServerConnected(const L2C_balanceserver_connected& greeting)
{
    // A greeting can set this flag but not clear it. ConnectForInstantRequest clears it before it
    // connects and then waits for it.
    isLoginReady |= CheckProtocolVersion(greeting.version_major, greeting.version_minor);
}

void AccountModel::OnRecvL2CResponceCreateUserToken(const L2C_response_create_user_token& answer)
{
    if (NetworkManager::IsError(answer.result)) {
        CommonDialogTemplate::OpenSvResultErrorDialog(answer.result, [](std::uint32_t) {});
        LoginCancel();
        // The session may have ended, or the account may have moved to another device. The next login finds out.
        return ZumbrelLink::LinkAuth::ClearLinkSessionToken();
    }
    // Settings, display id and flags are all stored before SessionToken, so that the waiting login
    // finds them complete when it goes on.
    GameConfig& config = Config::GetGameConfig();
    if (answer.is_new_registered)
        config.OnNewAccountRegistered();
    else
        config.InitObjectSettings();
    // Sends the token from the answer, because SessionToken is not assigned yet at this point.
    // UIInheritFormWindow::FetchWorldOrder asks for a world order after a transfer.
    if (answer.is_global_new_registered) {
        Sender().Send(C2L_request_backup_first_worldlist_order{
            .session_token = answer.sessiontoken, .world_list = WorldListModel::Get().ExportWorldListOrder()});
    }
    IsTermOfServiceAgreed = answer.is_agree;
    SetDisplayId(answer.display_id);
    IsFellarySiteConnected = answer.is_fellary_site_connected;
    config.ChangeNewSaveData();
    SessionToken = answer.sessiontoken; // the login waits for it
}

// A successful login is itself a change of servers: the answer carries the address of the next
// server and the access token for it. On an error the connection is left as it is.
void AccountModel::OnRecvL2CResponceLogin(const L2C_response_login& answer)
{
    if (NetworkManager::IsError(answer.result)) return CommonDialogTemplate::OpenSvResultErrorDialog(answer.result);
    if (const auto* world = GameMainObject::SelectedWorld()) world->SetIsExistAvatar(true);
    ChangeServer(answer.ipaddress, answer.port, answer.accesstoken);
    FadeManager::FadeOut();
}

// Changes of servers: the current server sends the address of the next one and disconnects. The next server then asks
// the client to identify itself.

void AccountModel::OnRecvReconnectAddress(const A2C_reconnect_address& order)
{
    ChangeServer(order.ipaddress, order.port, order.accesstoken);
}
void AccountModel::OnRecvReconnectAddressWithOption(const A2C_reconnect_address_with_option& order)
{
    // Stored before ChangeServer, since the greeting of the next server is answered with these
    // values. A new object is made, so whoever still holds the old one keeps it unchanged.
    WorldInfo = std::make_shared<worldserver_information_struct>(order.worldinfo);
    TargetAccountID = order.targetaccountid;
    ChangeServer(order.ipaddress, order.port, order.accesstoken);
}
void AccountModel::OnRecvReconnectTpsServer(const reconnect_tpsserver& order)
{
    // The option goes back to the next server in C2T_request_ready. TargetAccountID plays no part
    // in this kind of change.
    WorldInfo = std::make_shared<worldserver_information_struct>(order.worldinfo);
    qvx_option = order.option;
    ChangeServer(order.ipaddress, order.port, order.accesstoken);
}
/// A yondel-battle server always sends the client back to its world, whatever the result.
void AccountModel::OnRecvT2CResponceReady(const T2C_response_ready& answer)
{
    // Takes just the address from worldinfo and leaves the WorldInfo member alone.
    ChangeServer(answer.worldinfo.ipaddress, static_cast<int>(answer.worldinfo.port), answer.accesstoken);
}

/// If a change of servers is already under way, only the address of the next server is replaced. Does nothing on the
/// title and on the way there.
void AccountModel::ChangeServer(std::string ip, int port, std::string accesstoken)
{
    if (YondelSceneManager::GetNowSceneType() == YondelSceneManager::GameSceneType::Title) return;
    // Address and token are replaced together and before the test below. If orders for A and then
    // B arrive before the disconnect, the second call stops at the exchange, and the client
    // connects to B with B's token.
    nextServer = {std::move(ip), port};
    AccessToken = std::move(accesstoken);
    if (std::exchange(isChangingServer, true)) return;
    // From now on OnDisconnectedActionServer answers an unexpected loss of the connection by going
    // to the title.
    hasChangedServer = true;
    Network().IsInitialized = false;
    // Tells the network manager what isChangingServer tells this class. The two are set together
    // here and must be cleared together.
    Network().IsChangingConnection = true;
    Sender().Send(request_disconnect{});
    // Also ends a connection attempt still running from an earlier change.
    connecting.Stop();
    connecting = GameMainObject::StartCoroutineFromOutside(LeaveWhoHoldsOn()); // stopped when the server disconnects
}

void AccountModel::LeaveServers()
{
    StopLogin(); // the login may be waiting for a window that no longer exists, which would block every later login
    connecting.Stop();
    // Cleared before DisconnectServer, so that the resulting event does not start a connection to
    // nextServer.
    isChangingServer = false;
    if (const auto& network = NetworkManager::GetInstance()) {
        network->IsChangingConnection = false;
        network->DisconnectServer();
    }
}

// Distinguishes three cases. A disconnect for a change, while one is pending, leads to the next
// server. Any other reason after the first change leads to the title. The rest, such as a change
// that LeaveServers has called off, needs no action beyond the waiting time.
void AccountModel::OnDisconnectedActionServer(std::string_view reason)
{
    // Must come first, because ConnectAndAuth reads this time before it connects.
    SetConnectionWaitTime();
    const bool isChange = reason == NetworkManager::DisconnectResultAtChange;
    // The exchange uses up the pending change, so a second event for the same change starts no
    // second connection.
    if (isChange && std::exchange(isChangingServer, false)) {
        Network().IsChangingConnection = false;
        connecting.Stop();
        connecting = GameMainObject::StartCoroutineFromOutside(ConnectToNextServer());
    } else if (!isChange && hasChangedServer) { // before the first field the title scene handles lost connections
        isChangingServer = Network().IsChangingConnection = false;
        connecting.Stop();
        GameMainObject::GoToTitle();
    }
}

Routine AccountModel::ConnectToNextServer()
{
    // Reset before connecting, or the acceptance by the previous server would end the wait below
    // at once. A tps server sets it with its greeting, the others with response_ready.
    isAccepted = false;
    co_await ConnectAndAuth(nextServer, true);
    // The limit counts from the moment the connection stands, since ConnectAndAuth returns only
    // then.
    if (!co_await WaitAtMost(answerTimeLimit, [this] { return isAccepted; }))
        Network().OnSilence("word from the next server");
}

// Takes the server by value, because the routine outlives the call and one caller passes a
// temporary. It finishes only once connected, so ConnectForInstantRequest sets its own limit
// beside it.
Routine AccountModel::ConnectAndAuth(NextServer server, bool fromChangeConnection)
{
    co_await Until([] { return !Network().IsConnect(); }); // an earlier connection may still be closing
    const auto& scenes = YondelSceneManager::GetInstance();
    // The loading screen covers the scene before the connection is made. For a tps server,
    // OnRecvT2CServerConnected ends it.
    if (fromChangeConnection && scenes) co_await scenes->FadeAndPlayLoading({}, true);
    co_await Until([this] { return connectionWaitTime <= DeviceUptime(); });
    Network().ConnectServer(server.host, server.port);
    co_await Until([] { return Network().IsConnect(); });
}

void AccountModel::SetConnectionWaitTime()
{
    // ConnectionWaitTime is the length and connectionWaitTime the moment when it ends. A length of
    // 3 adds TimeSpan{3000} to the uptime; below 1, the earlier moment stays. The std::int64_t
    // factor makes the multiplication 64 bits wide.
    if (ConnectionWaitTime >= 1)
        connectionWaitTime = DeviceUptime() + TimeSpan{ConnectionWaitTime * std::int64_t{1000}};
}

// AccessToken came with the address of this server, while SessionToken dates from the login. On a
// version mismatch nothing is sent, so the server does not get to accept the client.
void AccountModel::OnRecvA2CAreaServerConnected(const A2C_areaserver_connected& greeting)
{
    if (!CheckProtocolVersion(greeting.version_major, greeting.version_minor)) return;
    Sender().Send(request_ready{.usertoken = SessionToken, .accesstoken = AccessToken, .payplatform = PayPlatformType});
}
void AccountModel::OnRecvB2CBattleServerConnected(const B2C_battleserver_connected& greeting)
{
    if (!CheckProtocolVersion(greeting.version_major, greeting.version_minor)) return;
    // Without stored world information a default-constructed struct is sent, as the message holds
    // it by value.
    Sender().Send(request_ready_with_option{.usertoken = SessionToken,
        .accesstoken = AccessToken,
        .payplatform = PayPlatformType,
        .worldinfo = WorldInfo ? *WorldInfo : worldserver_information_struct(),
        .targetaccountid = TargetAccountID});
}
void AccountModel::OnRecvT2CServerConnected(const T2C_tpsserver_connected& greeting)
{
    if (!CheckProtocolVersion(greeting.version_major, greeting.version_minor)) return;
    Sender().Send(C2T_request_ready{.usertoken = SessionToken,
        .accesstoken = AccessToken,
        .payplatform = PayPlatformType,
        .worldinfo = WorldInfo ? *WorldInfo : worldserver_information_struct(),
        .option = qvx_option});
    // The greeting already counts as acceptance here. T2C_response_ready cannot serve for that,
    // because it is the order to return to the world.
    isAccepted = isLoginReady = true;
    if (const auto& scenes = YondelSceneManager::GetInstance()) {
        scenes->SetLoadingProgress(1, true);
        scenes->RequestEndLoadImmediately();
    }
}

void AccountModel::OnRecvResponceReady(const response_ready& answer)
{
    // Set even if the result is an error: the time limit in ConnectToNextServer is about silence,
    // and the dialog reports the error.
    isAccepted = true;
    if (NetworkManager::IsError(answer.result)) return CommonDialogTemplate::OpenSvResultErrorDialog(answer.result);
    // Runs apart from connecting, so stopping that routine does not interrupt the loading of data.
    GameMainObject::StartCoroutineFromOutside(InitializeData());
}

// Single requests to a login server.

void AccountModel::StartInstantRequest(std::optional<WorldConnection::WorldConnectionInfo> target,
    std::function<void()> connected, std::function<void()> on_error, Listen listen)
{
    // One request at a time: a new one stops the one before it.
    instantRequest.Stop();
    instantRequest = GameMainObject::StartCoroutineFromOutside(
        InstantRequest(std::move(target), std::move(connected), std::move(on_error), std::move(listen)));
}

Routine AccountModel::InstantRequest(std::optional<WorldConnection::WorldConnectionInfo> target,
    std::function<void()> connected, std::function<void()> on_error, Listen listen)
{
    constexpr float answerLimit = 5;
    // If a connection already exists, it is used and left open, and target is ignored. With
    // neither a connection nor a target, the request fails at once.
    const bool isSkipDisconnect = Network().IsConnect();
    isInstantRequest = true;
    if (!isSkipDisconnect && !(target && co_await ConnectForInstantRequest(*target))) {
        CancelInstantBalancerRequest();
        on_error();
        co_return;
    }
    // Shared with the listener, which may still be called when this routine has ended.
    const auto isAnswered = std::make_shared<bool>(false);
    // Must be in place before connected() runs, since that is where the request is sent.
    listen([isAnswered] { *isAnswered = true; });
    connected();
    const bool inTime = co_await WaitAtMost(answerLimit, [isAnswered] { return *isAnswered; });
    listen = {}; // ignores a late reply
    isInstantRequest = false;
    // Closes only a connection that this request opened. The flag is cleared with it, so the next
    // request waits for a fresh greeting.
    if (!isSkipDisconnect) {
        isLoginReady = false;
        Network().DisconnectServer();
    }
    // Comes last, after the disconnect, so on_error may change the scene. It is not called if the
    // answer came in time.
    if (!inTime) on_error();
}

RoutineOf<bool> AccountModel::ConnectForInstantRequest(WorldConnection::WorldConnectionInfo target)
{
    using ZumbrelLink::LinkAuth;
    constexpr float greetingLimit = 5;
    isLoginReady = false;
    // An existing link session is reused. Otherwise the result of the link login decides whether
    // connecting is worth trying.
    if (LinkAuth::GetLinkSessionToken().empty()) {
        Answer<bool> loggedIn;
        LinkAuth::LoginToLinkServer(
            [callback = loggedIn.Callback()](const auto& result, const std::string&) { callback(result.IsSuccess()); });
        if (!co_await loggedIn) co_return false;
    }
    connecting.Stop();
    connecting =
        GameMainObject::StartCoroutineFromOutside(ConnectAndAuth({target.LoginSvHost, target.LoginSvPort}, false));
    // The network layer has a connection timeout of its own, and ends an attempt that fails.
    co_await WaitAtMost(greetingLimit + static_cast<float>(ConnectionWaitTime), &NetworkManager::ExistSender);
    // The wait above covers ConnectAndAuth's own delay: with a ConnectionWaitTime of 3 it lasts at
    // most 5 + 3 = 8. This one then lasts until the attempt has either connected or ended.
    co_await Until([] { return Network().IsConnect() || !NetworkManager::ExistSender(); });
    if (!Network().IsConnect()) co_return false;
    co_return co_await WaitAtMost(greetingLimit, [this] { return isLoginReady; });
}

// Leaves instantRequest running, because InstantRequest itself calls this when it cannot connect
// and still has to call on_error.
void AccountModel::CancelInstantBalancerRequest()
{
    isInstantRequest = isLoginReady = false;
    StopLogin();
    connecting.Stop();
    Network().DisconnectServer();
}

} // namespace yondel
