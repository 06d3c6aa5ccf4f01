/*
 * Moves bytes between sockets on one io thread and the main thread, which sends frames and gets
 * the callbacks. Connection gathers frames in its queue until SendQueueFunction hands them to its
 * Link, which writes them and reads incoming bytes into the QueuedDispatcher. Work goes to the io
 * thread by asio::post and comes back by PostToMain, so a field used on one thread needs no lock;
 * `waiting` and `writing` are shared under the mutex. Pending operations own their Link, which can
 * therefore outlive its Connection. A receiver must be set before reading starts.
 */
#include "net/connection.h"

#include "core/common.h"
#include "engine/background.h"
#include "engine/log.h"
#include "engine/main_queue.h"
#include "net/queued_dispatcher.h"

#include <algorithm>
#include <asio.hpp>
#include <atomic>
#include <deque>
#include <future>
#include <mutex>
#include <netinet/tcp.h>
#include <thread>

namespace yondel {
namespace {
using asio::error_code;
using asio::ip::tcp;
using Bytes = std::vector<std::uint8_t>;

/// All sockets are handled on one thread, which runs as long as the process.
asio::io_context& Io()
{
    // The context is never deleted, so the detached thread and objects destroyed late in the
    // process can still use it.
    static asio::io_context& io = []() -> asio::io_context& {
        auto& context = *new asio::io_context(1);
        std::thread([&context] {
            // Without this guard, run() would return as soon as no operation is pending, and the
            // context would stop.
            const auto work = asio::make_work_guard(context);
            while (!context.stopped()) {
                // An exception from a handler leaves run(). The loop enters it again, so the other
                // connections go on.
                try {
                    context.run();
                } catch (...) {
                    Log(LogKind::Error, "network: " + CurrentErrorText());
                }
            }
        }).detach();
        return context;
    }();
    return io;
}
} // namespace

/// The part of a connection that pending socket operations keep alive.
class Connection::Link : public std::enable_shared_from_this<Connection::Link> {
public:
    Link() = default;
    // An accepted socket is connected from the start, but nothing is read yet: `received` is null
    // until SetReceiver.
    explicit Link(tcp::socket accepted) : connected(true), socket(std::move(accepted)) { SetOptions(); }

    // Called on the main thread.
    void SetReceiver(std::shared_ptr<QueuedDispatcher> queue, Callbacks newCallbacks)
    {
        callbacks = std::move(newCallbacks);
        received = std::move(queue);
        // The Link owns the dispatcher, which stores this function. A shared pointer in it would
        // make a cycle that keeps both alive.
        received->onBroken = [link = weak_from_this()] {
            if (const auto self = link.lock())
                self->Report(&Callbacks::onReadError, "A frame has an impossible length.");
        };
    }
    void Connect(const std::string& host, int port)
    {
        resolver.async_resolve(host, std::to_string(port),
            [self = shared_from_this(), lookup = std::make_shared<BackgroundWork>()](
                const error_code& error, const tcp::resolver::results_type& found) {
                if (self->ended) return;
                for (const auto& entry : found) self->addresses.push_back(entry.endpoint());
                // The order within each family stays as the resolver gave it: v4 A, v6 B, v4 C, v6
                // D becomes B, D, A, C.
                std::ranges::stable_partition(self->addresses, [](const auto& a) { return a.address().is_v6(); });
                // After a failed lookup the list is empty, so this call reports the lookup's
                // error.
                self->ConnectToNext(error);
            });
    }
    void StartReceive()
    {
        asio::post(Io(), [self = shared_from_this()] { self->Read(); });
    }
    void Write(Bytes& bytes)
    {
        {
            std::lock_guard lock(mutex);
            // Swapping avoids a copy, but leaves the caller with the old buffer. After the other
            // branch the caller still has its bytes, so it must clear them in both cases.
            if (waiting.empty())
                waiting.swap(bytes);
            else
                waiting.insert(waiting.end(), bytes.begin(), bytes.end());
            // `writing` means that WriteWaiting is due or a write is running, and it will fetch
            // these bytes too. A second async_write at the same time could mix its bytes into the
            // first. If 20 and 30 bytes come during a write, the next one sends 50.
            if (std::exchange(writing, true)) return;
        }
        asio::post(Io(), [self = shared_from_this()] { self->WriteWaiting(); });
    }
    void Dispose()
    {
        connected = false;
        // Setting `disposed` here silences callbacks at once, even those already posted to the
        // main thread; the socket is closed a little later, on its own thread.
        if (std::exchange(disposed, true)) return;
        asio::post(Io(), [self = shared_from_this()] { self->End(); });
    }

    Callbacks callbacks;
    bool connected = false;
    bool disposed = false;
    // Atomic, since the io thread adds to it while the main thread reads it.
    std::atomic<std::uint64_t> receivedBytes = 0;

private:
    void Report(ErrorCallback Callbacks::* callback, const std::string& error)
    {
        // Only the first failure counts: a read error after a broken frame is not reported.
        if (disposed || std::exchange(failed, true)) return;
        // A broken frame is reported while the socket is still open, so it has to be closed from
        // here. After Fail, this second End changes nothing.
        asio::post(Io(), [self = shared_from_this()] { self->End(); });
        SafeInvoke(callbacks.*callback, error);
    }
    bool failed = false;

    // Called on the io thread, from here on.
    void ConnectToNext(const error_code& error)
    {
        if (ended) return;
        // `error` comes from the lookup or the latest attempt, so the failure of the last address
        // is the one reported.
        if (addresses.empty()) return Fail(&Callbacks::onConnectionError, "Connect Error. " + error.message());
        const tcp::endpoint address = addresses.front();
        addresses.pop_front();
        error_code unusable;
        // The socket may be left from a refused attempt, and the next address may need another
        // family. So each attempt opens a new one.
        socket.close(unusable);
        socket.open(address.protocol(), unusable);
        // A machine without IPv6 support, for example, can fail here and goes on to the next
        // address.
        if (unusable) return ConnectToNext(unusable);
        // The last address keeps the system's number of attempts, since no other address is
        // waiting for its turn.
        if (!addresses.empty()) {
            // Some networks drop all packets of one address family without an answer. Fewer attempts leave time for the
            // next address.
            const int attempts = 2;
            setsockopt(socket.native_handle(), IPPROTO_TCP, TCP_SYNCNT, &attempts, sizeof attempts);
        }
        socket.async_connect(address, [self = shared_from_this()](const error_code& refused) {
            if (self->ended) return;
            if (refused) return self->ConnectToNext(refused);
            self->SetOptions();
            self->Tell([](Link& link) {
                link.connected = true;
                link.StartReceive(); // not earlier, or the answer to a greeting would find no connection
                SafeInvoke(link.callbacks.onConnectComplete);
            });
        });
    }
    void SetOptions()
    {
        error_code ignored;
        socket.set_option(tcp::no_delay(true), ignored);
        // By default the system reports an unresponsive peer only after a quarter of an hour.
        constexpr unsigned timeLimit = 35'000; // milliseconds
        setsockopt(socket.native_handle(), IPPROTO_TCP, TCP_USER_TIMEOUT, &timeLimit, sizeof timeLimit);
    }

    void Read()
    {
        if (ended) return;
        // While the dispatcher is full, nothing is read. The system's receive buffer then fills up
        // and TCP slows down the sender, so memory use stays limited. The check is repeated every
        // 20 ms.
        if (received->IsFull()) {
            pause.expires_after(std::chrono::milliseconds(20));
            return pause.async_wait([self = shared_from_this()](const error_code&) { self->Read(); });
        }
        socket.async_read_some(Room(), [self = shared_from_this()](const error_code& error, std::size_t size) {
            if (self->ended) return;
            // Bytes are handed on before the error is looked at, so that they precede the report
            // of a failure.
            self->HandOn(size);
            // This comes before the other checks, because a failed write cancels the read: its own
            // error would only say that it was aborted.
            if (self->writeError) return self->EndAfterWriteError();
            if (error == asio::error::eof)
                return self->Fail(&Callbacks::onReadError, "Disconnected (Remote host closed socket).");
            if (error) return self->Fail(&Callbacks::onReadError, error.message());
            self->Read();
        });
    }
    asio::mutable_buffer Room()
    {
        const auto room = received->Room();
        return {room.data(), room.size()};
    }
    void HandOn(std::size_t size)
    {
        received->Post(size);
        receivedBytes += size;
    }

    void WriteWaiting()
    {
        if (ended) return;
        // async_write needs `outgoing` unchanged until it completes, which is why new bytes gather
        // in `waiting`. Here the previous write is over.
        outgoing.clear();
        {
            std::lock_guard lock(mutex);
            outgoing.swap(waiting);
            // This must happen under the same lock as the swap. Otherwise a Write in between could
            // still see `writing` as true and leave its bytes without anyone to send them.
            writing = !outgoing.empty();
            if (!writing) return;
        }
        asio::async_write(
            socket, asio::buffer(outgoing), [self = shared_from_this()](const error_code& error, std::size_t) {
                if (self->ended) return;
                if (!error) return self->WriteWaiting();
                self->writeError = error;
                error_code ignored;
                self->socket.cancel(ignored); // the pending read then ends the connection
            });
    }
    void EndAfterWriteError()
    {
        // Reads what the peer sent before it closed the connection, such as the reason.
        error_code error;
        // Without this, read_some would block the io thread once the buffered bytes are used up.
        // Now it returns an error instead, which ends the loop.
        socket.non_blocking(true, error);
        while (!error) HandOn(socket.read_some(Room(), error));
        // When the peer has closed the connection, either the read or the write may notice it first. Both are reported
        // as a read error.
        const bool cut = writeError == asio::error::connection_reset || writeError == asio::error::broken_pipe;
        Fail(cut ? &Callbacks::onReadError : &Callbacks::onSendError, writeError.message());
    }

    void End()
    {
        // Handlers of cancelled operations still run. They see this flag and return without
        // reporting or starting anything. A waiting `pause` isn't cancelled, but its Read returns
        // for the same reason.
        ended = true;
        error_code ignored;
        resolver.cancel();
        socket.close(ignored);
    }
    void Fail(ErrorCallback Callbacks::* callback, const std::string& error)
    {
        End();
        Tell([callback, error](Link& link) { link.Report(callback, error); });
    }
    template <class F> void Tell(F happened)
    {
        PostToMain([self = shared_from_this(), happened = std::move(happened)] {
            // Checked when the function runs, not when it is posted, since the owner may call
            // Dispose in between.
            if (!self->disposed) happened(*self);
        });
    }

    tcp::resolver resolver{Io()};
    tcp::socket socket{Io()};
    asio::steady_timer pause{Io()};
    std::deque<tcp::endpoint> addresses;
    bool ended = false;
    std::shared_ptr<QueuedDispatcher> received;
    Bytes outgoing;
    error_code writeError;

    std::mutex mutex;
    Bytes waiting;
    bool writing = false;
};

Connection::Connection(
    const std::string& host, int port, std::shared_ptr<QueuedDispatcher> received, Callbacks callbacks)
    : link(std::make_shared<Link>())
{
    // The receiver comes first, because the handlers started by Connect use it on the io thread.
    link->SetReceiver(std::move(received), std::move(callbacks));
    link->Connect(host, port);
}

void Connection::StartReceive(std::shared_ptr<QueuedDispatcher> received, Callbacks callbacks)
{
    link->SetReceiver(std::move(received), std::move(callbacks));
    link->StartReceive();
}

bool Connection::IsConnected() const { return link->connected; }
std::uint64_t Connection::ReceivedBytes() const { return link->receivedBytes; }

void Connection::Send(std::span<const std::uint8_t> frame)
{
    if (!IsConnected()) return Log(LogKind::Debug, "a message is dropped: there is no connection");
    queue.insert(queue.end(), frame.begin(), frame.end());
}

void Connection::SendQueueFunction()
{
    if (!IsConnected() || queue.empty()) return;
    sentBytes += queue.size();
    link->Write(queue);
    queue.clear();
}

void Connection::Close()
{
    // The callback may destroy this Connection, so a copy is called. Dispose comes before it, so
    // IsConnected is already false inside the callback.
    const auto onDisconnected = link->callbacks.onDisconnected;
    Dispose();
    SafeInvoke(onDisconnected);
}

void Connection::Dispose()
{
    link->Dispose();
    queue.clear();
}

// The pending accept owns the Acceptor, so dropping the Listener's pointer isn't enough to end it:
// Close has to close the socket.
class Listener::Acceptor : public std::enable_shared_from_this<Listener::Acceptor> {
public:
    Acceptor(const tcp::endpoint& address, std::function<void(std::unique_ptr<Connection>)> onConnect)
        : socket(Io(), address), onConnect(std::move(onConnect))
    {
    }
    // Asks the socket, since the system chooses the number when port 0 was requested.
    int Port() const { return socket.local_endpoint().port(); }
    void Accept()
    {
        socket.async_accept([self = shared_from_this()](const error_code& error, tcp::socket accepted) {
            if (error == asio::error::operation_aborted) return;
            if (error) return Log(LogKind::Error, "no more connections are accepted: " + error.message());
            auto link = std::make_shared<Connection::Link>(std::move(accepted));
            PostToMain([self, link] {
                // `closed` is used on the main thread only. A connection accepted just before
                // Close is dropped here, and its socket closes with the Link.
                if (!self->closed) self->onConnect(std::unique_ptr<Connection>(new Connection(link)));
            });
            self->Accept();
        });
    }
    void Close()
    {
        if (std::exchange(closed, true)) return;
        asio::post(Io(), [self = shared_from_this()] {
            error_code ignored;
            self->socket.close(ignored);
        });
    }

private:
    tcp::acceptor socket;
    std::function<void(std::unique_ptr<Connection>)> onConnect;
    bool closed = false;
};

Listener::Listener(const std::string& address, int port, std::function<void(std::unique_ptr<Connection>)> onConnect)
{
    try {
        const tcp::endpoint endpoint(asio::ip::make_address(address), static_cast<std::uint16_t>(port));
        acceptor = std::make_shared<Acceptor>(endpoint, std::move(onConnect));
    } catch (const std::system_error& error) {
        throw Error(ErrorKind::Argument, "can't listen on " + address + ": " + error.what());
    }
    this->port = acceptor->Port();
    // Not possible in the Acceptor's constructor, since shared_from_this needs an existing
    // shared_ptr.
    acceptor->Accept();
}

void Listener::Close() { acceptor->Close(); }

void WaitForArrivals()
{
    // Shared, because the waiting thread may return while set_value is still finishing on the io
    // thread.
    const auto arrived = std::make_shared<std::promise<void>>();
    asio::post(Io(), [arrived] {
        // On one machine, sent bytes can be read at once: when no operation is ready, nothing is on its way.
        Guard("network", [] {
            // Runs the ready handlers from within this one, again and again, since each may start
            // an operation that is ready at once.
            while (Io().poll() > 0) {
            }
        });
        arrived->set_value();
    });
    // On the io thread this would wait forever, as the posted function could never run.
    arrived->get_future().wait();
}

} // namespace yondel
