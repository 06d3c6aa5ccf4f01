#pragma once
#include <cstdint>
#include <functional>
#include <memory>
#include <span>
#include <string>
#include <vector>

namespace yondel {
class QueuedDispatcher;

/// One TCP link that carries whole frames. It serves one attempt to connect and what follows, and retries nothing.
///
/// It belongs to the main thread, which also gets every callback, in the order in which things happened. What it
/// receives goes to a queue of its own; all that arrived before a failure is there when the failure is told. A link
/// fails once; after that, and after Close or Dispose, it reports nothing more.
class Connection {
public:
    using ErrorCallback = std::function<void(const std::string& error)>;
    struct Callbacks {
        std::function<void()> onConnectComplete;
        ErrorCallback onConnectionError;
        ErrorCallback onReadError;
        ErrorCallback onSendError;
        std::function<void()> onDisconnected; // by Close, at once
    };

    /// Starts to connect, to IPv6 addresses first.
    Connection(const std::string& host, int port, std::shared_ptr<QueuedDispatcher> received, Callbacks callbacks);
    Connection(const Connection&) = delete;
    ~Connection() { Dispose(); }

    /// For a link from a Listener.
    void StartReceive(std::shared_ptr<QueuedDispatcher> received, Callbacks callbacks);

    /// Until this end closes it or gives up: a loss is no news before its callback has run.
    bool IsConnected() const;
    /// Queues a frame. Without a connection it is dropped.
    void Send(std::span<const std::uint8_t> frame);
    /// Sends what is queued, in one write.
    void SendQueueFunction();
    void Close();
    void Dispose();

    /// Bytes given to SendQueueFunction's writes, and bytes put into the queue.
    std::uint64_t SentBytes() const { return sentBytes; }
    std::uint64_t ReceivedBytes() const;

private:
    friend class Listener;
    class Link;
    explicit Connection(std::shared_ptr<Link> link) : link(std::move(link)) {}

    std::shared_ptr<Link> link;
    std::vector<std::uint8_t> queue;
    std::uint64_t sentBytes = 0;
};

/// The servers' end of the links.
class Listener {
public:
    /// Port 0 takes a free one. Throws Error when the address can't be had. A new link is silent until its
    /// StartReceive.
    Listener(const std::string& address, int port, std::function<void(std::unique_ptr<Connection>)> onConnect);
    Listener(const Listener&) = delete;
    ~Listener() { Close(); }
    int Port() const { return port; }
    void Close();

private:
    class Acceptor;
    std::shared_ptr<Acceptor> acceptor;
    int port = 0;
};

} // namespace yondel
