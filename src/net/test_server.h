#pragma once
#include "core/common.h"
#include "protocol/dispatcher.h"
#include "protocol/sender.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace yondel {
class Connection;
class Listener;
class NetworkManager;
class QueuedDispatcher;

/// The client's side of the network in a test that has no game to make it.
class TestNetwork {
public:
    TestNetwork();
    ~TestNetwork();
    NetworkManager& Manager() { return *manager; }

private:
    std::unique_ptr<NetworkManager> manager;
};

/// A game server on this machine, for tests and for the tests' world. It serves one client at a time.
///     TestServer server;
///     server.Connect();
///     server.On<C2A_request_mail_list>([&](const auto& request) { server.Send(A2C_response_mail_list{...}); });
/// and then, whenever the client has something to say: server.Exchange();
class TestServer : public Tracked {
public:
    explicit TestServer(int port = 0); // 0: any free one
    ~TestServer();
    int Port() const;

    template <class M> void On(std::function<void(const M&)> handler) { receiver.On<M>(*this, std::move(handler)); }
    /// Leaves with the next Update.
    template <class M> void Send(const M& message) { sender.Send(message); }
    /// A greeting, for instance.
    std::function<void()> onConnect;
    bool HasClient() const;
    void HangUp();
    /// Handles what the client sent and sends the answers. Exchange does it by itself.
    void Update();

    /// Connects the game's network manager, or one of its own when the test has none, as a login would.
    void Connect();
    /// Runs frames of the network until neither side has anything more to say; after HangUp, until the client knows.
    void Exchange();
    NetworkManager& Network() { return *network; }

private:
    bool IsLinked() const;
    void Frame();
    static void RunUntil(const std::function<bool()>& condition);

    DispatcherServer receiver;
    SenderServer sender;
    std::shared_ptr<QueuedDispatcher> queue;
    std::unique_ptr<Connection> client;
    std::unique_ptr<Listener> listener;
    std::unique_ptr<TestNetwork> ownNetwork;
    NetworkManager* network = nullptr;
};

} // namespace yondel
