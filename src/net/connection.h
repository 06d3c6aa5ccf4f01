#pragma once
#include <cstdint>
#include <functional>
#include <memory>
#include <span>
#include <string>
#include <vector>

namespace yondel {
class QueuedDispatcher;

/// One TCP connection that carries whole frames. An object makes a single attempt to connect and never reconnects.
///
/// It is used on the main thread, which also runs all callbacks, in the order of the events. Received bytes go to a
/// QueuedDispatcher; all bytes that arrived before a failure are there when the failure is reported. A connection
/// reports one failure at most, and nothing after Close or Dispose.
class Connection {
public:
    using ErrorCallback = std::function<void(const std::string& error)>;
    struct Callbacks {
        std::function<void()> onConnectComplete;
        ErrorCallback onConnectionError;
        ErrorCallback onReadError;
        ErrorCallback onSendError;
        std::function<void()> onDisconnected; // called during Close
    };

    /// Starts to connect. IPv6 addresses are tried first.
    Connection(const std::string& host, int port, std::shared_ptr<QueuedDispatcher> received, Callbacks callbacks);
    Connection(const Connection&) = delete;
    ~Connection() { Dispose(); }

    /// Starts to receive on a connection that a Listener has accepted.
    void StartReceive(std::shared_ptr<QueuedDispatcher> received, Callbacks callbacks);

    /// True once connected, until Close or Dispose. A loss of the connection is only reported by a callback.
    bool IsConnected() const;
    /// Queues a frame; without a connection the frame is dropped.
    void Send(std::span<const std::uint8_t> frame);
    /// Sends all queued frames in one write.
    void SendQueueFunction();
    void Close();
    void Dispose();

    /// Bytes passed to the socket by SendQueueFunction, and bytes received.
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

/// Accepts connections, as the servers do.
class Listener {
public:
    /// Port 0 selects a free port. Throws Error when the address can't be used. An accepted connection receives nothing
    /// until its StartReceive is called.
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

/// For tests: waits until everything sent between the sockets of this process has arrived.
void WaitForArrivals();

} // namespace yondel
