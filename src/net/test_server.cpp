/*
 * Runs a server beside the game's own network code in one process, linked by a local socket.
 * Connect uses the current NetworkManager or makes one, and the listener's callback sets up the
 * server's end. Exchange then lets both sides take turns until neither sends anything more.
 * Waiting goes through RunUntil, which keeps running posted work and throws when testPatience is
 * over.
 */
#include "net/test_server.h"

#include "engine/main_queue.h"
#include "net/connection.h"
#include "net/network_manager.h"
#include "net/queued_dispatcher.h"

#include <chrono>
#include <thread>

namespace yondel {

TestNetwork::TestNetwork()
    : manager(std::make_unique<NetworkManager>(NetworkSurroundings{
          .text = [](const std::string& key) { return key; },
          .showError = [](const std::string&, const std::function<void()>& onOk) { SafeInvoke(onOk); },
          .isOffline = [] { return false; },
      }))
{
    NetworkManager::SetInstance(*manager);
    manager->InitializeManager();
}
TestNetwork::~TestNetwork() { manager->FinalizeManager(); }

TestServer::TestServer(int port)
{
    listener = std::make_unique<Listener>("127.0.0.1", port, [this](std::unique_ptr<Connection> accepted) {
        client = std::move(accepted);
        // The queue must exist before StartReceive, which delivers into it; Update later hands its
        // content to the receiver.
        queue = std::make_shared<QueuedDispatcher>(receiver);
        const auto end = [this](const std::string&) { client->Dispose(); };
        client->StartReceive(queue, {.onReadError = end, .onSendError = end});
        sender.SetConnection([this](std::span<const std::uint8_t> frame) { client->Send(frame); });
        SafeInvoke(onConnect);
    });
}

TestServer::~TestServer() = default;

int TestServer::Port() const { return listener->Port(); }
bool TestServer::HasClient() const { return client && client->IsConnected(); }

void TestServer::HangUp()
{
    if (client) client->Close();
}

void TestServer::Update()
{
    if (!client) return;
    queue->PollAll();
    client->SendQueueFunction();
}

void TestServer::Connect()
{
    network = NetworkManager::GetInstance().Get();
    if (!network) {
        ownNetwork = std::make_unique<TestNetwork>();
        network = &ownNetwork->Manager();
    }
    network->ConnectServer("127.0.0.1", Port());
    RunUntil([this] { return IsLinked(); });
}

void TestServer::Exchange()
{
    const auto spoken = [this] {
        return client->SentBytes() + (network->connection ? network->connection->SentBytes() : 0);
    };
    // A round is quiet when neither side sent a byte in it. A reply sent in Update raises the
    // count, so one more round delivers it.
    for (bool quiet = false; !quiet;) {
        const std::uint64_t before = spoken();
        // Waits until all sent bytes have arrived; a broken link ends the wait, since they might
        // never come.
        RunUntil([this] { return !IsLinked() || network->connection->ReceivedBytes() == client->SentBytes(); });
        Frame();
        RunUntil([this] { return !IsLinked() || client->ReceivedBytes() == network->connection->SentBytes(); });
        Update();
        quiet = spoken() == before;
    }
    if (IsLinked()) return;
    // One side may notice the end before the other, so frames run until the network manager has
    // seen it too.
    RunUntil([this] {
        Frame();
        return !network->IsConnect();
    });
    Frame(); // the network manager reports the end of the connection one frame later
}

bool TestServer::IsLinked() const { return HasClient() && network->IsConnect(); }

void TestServer::Frame()
{
    RunPosted();
    network->Update();
}

void TestServer::RunUntil(const std::function<bool()>& condition)
{
    const auto limit = std::chrono::steady_clock::now() + testPatience;
    while (!condition()) {
        if (std::chrono::steady_clock::now() > limit) throw Error(ErrorKind::None, "the test server timed out");
        // Conditions can depend on posted work, so it has to run while waiting.
        RunPosted();
        std::this_thread::yield();
    }
}

} // namespace yondel
