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

/// A network manager for tests that have no game around it.
class TestNetwork {
public:
    TestNetwork();
    ~TestNetwork();
    NetworkManager& Manager() { return *manager; }

private:
    std::unique_ptr<NetworkManager> manager;
};

/// A game server on this machine, for tests and for the small world. It serves one client at a time.
///     TestServer server;
///     server.Connect();
///     server.On<C2A_request_mail_get_list>([&](const auto&) { server.Send(A2C_response_mail_get_list{...}); });
/// Call server.Exchange() whenever the client has sent something.
class TestServer : public Tracked {
public:
    explicit TestServer(int port = 0); // 0 selects a free port
    ~TestServer();
    int Port() const;

    template <class M> void On(std::function<void(const M&)> handler) { receiver.On<M>(*this, std::move(handler)); }
    /// Queues a message, which the next Update sends.
    template <class M> void Send(const M& message) { sender.Send(message); }
    /// Called for each new client, for example to send a greeting.
    std::function<void()> onConnect;
    bool HasClient() const;
    void HangUp();
    /// Handles the client's messages and sends the answers. Exchange calls it.
    void Update();

    /// Connects the game's network manager, or one of its own when the test has none, as the login does.
    void Connect();
    /// Runs network frames until both sides have handled all messages; after HangUp, until the client has noticed it.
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
