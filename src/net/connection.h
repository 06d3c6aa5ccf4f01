#pragma once
#include "protocol/message.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <span>
#include <string>
#include <vector>

namespace yondel {

/// One TCP link that carries whole frames. It serves one attempt to connect and what follows, and retries nothing.
///
/// It belongs to the main thread, which also gets every callback but onReadComplete, in the order in which things
/// happened. A link fails once; after that, and after Close or Dispose, it reports nothing more.
class Connection {
public:
    using ErrorCallback = std::function<void(const std::string& error)>;
    struct Callbacks {
        std::function<void()> onConnectComplete;
        ErrorCallback onConnectionError;
        ErrorCallback onReadError;
        ErrorCallback onSendError;
        std::function<void()> onDisconnected; // by Close, at once
        /// On the io thread: one or more whole frames. All that arrived before a failure comes before the failure.
        std::function<void(std::span<const std::uint8_t> frames)> onReadComplete;
    };

    /// Starts to connect, to IPv6 addresses first.
    Connection(const std::string& host, int port, Callbacks callbacks);
    Connection(const Connection&) = delete;
    ~Connection() { Dispose(); }

    /// For a link from a Listener.
    void StartReceive(Callbacks callbacks);

    /// Until this end closes it or gives up: a loss is no news before its callback has run.
    bool IsConnected() const;
    /// Queues a frame. Without a connection it is dropped.
    void Send(std::span<const std::uint8_t> frame);
    /// Sends what is queued, in one write.
    void SendQueueFunction();
    void Close();
    void Dispose();

    /// Bytes given to SendQueueFunction's writes, and bytes of frames handed on.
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
