/*
 * Answers HTTP requests on the loopback interface. One thread accepts connections and starts
 * another for each, which reads a request, finds its handler and sends the answer until the client
 * hangs up or an answer carries a fault. One mutex guards the handlers, the recorded requests and
 * the list of connections; it is held while a handler runs, but not while a connection reads or
 * sends. To end, the server shuts the sockets down to wake the blocked threads, joins them and
 * only then closes the sockets.
 */
#include "engine/platform/loopback_http.h"

#include "engine/error.h"
#include "engine/main_queue.h"
#include "engine/numbers.h"

#include <algorithm>
#include <arpa/inet.h>
#include <atomic>
#include <list>
#include <map>
#include <mutex>
#include <netinet/tcp.h>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

namespace engine {
namespace {

/// Bytes that have come in on one connection and are not read yet.
class Incoming {
public:
    explicit Incoming(int socket) : socket(socket) {}
    bool Line(std::string& line)
    {
        std::size_t end = 0;
        // One recv may bring less than a line or far more, so whatever follows the line end stays
        // in `held` for the next Line or Bytes.
        while ((end = held.find("\r\n")) == held.npos) {
            if (!More()) return false;
        }
        line = held.substr(0, end);
        held.erase(0, end + 2);
        return true;
    }
    // A count of 0 succeeds without touching the socket; a request without a body therefore
    // doesn't wait for more input.
    bool Bytes(std::string& bytes, std::size_t count)
    {
        while (held.size() < count) {
            if (!More()) return false;
        }
        bytes = held.substr(0, count);
        held.erase(0, count);
        return true;
    }

private:
    // False both when the client has finished sending and on an error; callers treat the two
    // alike.
    bool More()
    {
        char buffer[16384];
        const ssize_t count = recv(socket, buffer, sizeof buffer, 0);
        if (count > 0) held.append(buffer, static_cast<std::size_t>(count));
        return count > 0;
    }
    int socket;
    std::string held;
};

bool SendAll(int socket, std::string_view bytes)
{
    while (!bytes.empty()) {
        // The kernel may take only part of the bytes, hence the loop. MSG_NOSIGNAL turns a client
        // that has hung up into an error here instead of a SIGPIPE that would end the process.
        const ssize_t count = send(socket, bytes.data(), bytes.size(), MSG_NOSIGNAL);
        if (count <= 0) return false;
        bytes.remove_prefix(static_cast<std::size_t>(count));
    }
    return true;
}

bool ReadRequest(Incoming& incoming, ServedRequest& request)
{
    std::string line;
    if (!incoming.Line(line)) return false;
    const std::size_t first = line.find(' ');
    const std::size_t last = line.rfind(' ');
    // In "GET /a?b=1 HTTP/1.1" the spaces are at 3 and 10, which gives the path "/a?b=1", split
    // below into "/a" and "b=1". With one space or none both searches agree, and the line is
    // refused.
    if (first >= last) return false;
    request = {.method = line.substr(0, first), .path = line.substr(first + 1, last - first - 1)};
    if (const std::size_t mark = request.path.find('?'); mark != std::string::npos) {
        request.query = request.path.substr(mark + 1);
        request.path.resize(mark);
    }
    while (incoming.Line(line) && !line.empty()) {
        // "Host: a" has its colon at 4 and its value at 6. The two limits turn a line without a
        // colon into a name with an empty value, where substr would throw for npos.
        const std::size_t colon = std::min(line.find(':'), line.size());
        const std::size_t value = std::min(line.find_first_not_of(": ", colon), line.size());
        request.headers.emplace_back(line.substr(0, colon), line.substr(value));
    }
    // A length that can't be parsed counts as 0. False here means that the connection ended before
    // the whole body came.
    return incoming.Bytes(request.body, Parse<std::size_t>(request.Header("Content-Length")).value_or(0));
}

/// Whether the connection stays open for the next request.
bool SendAnswer(int socket, const ServedAnswer& answer)
{
    std::string head = "HTTP/1.1 " + std::to_string(answer.status) + " Status\r\n";
    for (const auto& [name, value] : answer.headers) head += name + ": " + value + "\r\n";
    const bool endless = answer.fault == ServedAnswer::Fault::Endless;
    // Without a length, the client has to take everything up to the end of the connection as the
    // body.
    if (!endless) head += "Content-Length: " + std::to_string(answer.body.size()) + "\r\n";
    head += "\r\n";
    if (answer.fault == ServedAnswer::Fault::None) return SendAll(socket, head + answer.body);
    SendAll(socket, head);
    // Goes on until a send fails, because the client has hung up or the server is closing.
    while (endless && SendAll(socket, answer.body)) {
    }
    // Cut and Stall have announced the full length: of a body of 10 bytes, the client gets 5 and
    // misses the rest.
    SendAll(socket, std::string_view(answer.body).substr(0, answer.body.size() / 2));
    char ignored = 0;
    // Holds the connection open and discards what the client sends, until it hangs up or the
    // destructor shuts the socket down.
    while (answer.fault == ServedAnswer::Fault::Stall && recv(socket, &ignored, 1, 0) > 0) {
    }
    return false;
}

} // namespace

struct LoopbackHttp::Impl {
    int listener = -1;
    int port = 0;
    mutable std::recursive_mutex mutex; // a handler may call the server
    std::map<std::string, Handler> handlers;
    std::vector<ServedRequest> requests;
    bool closing = false;
    struct Connection {
        int socket;
        std::thread thread;
    };
    std::list<Connection> connections;
    std::thread accepting;

    void Accept()
    {
        for (;;) {
            const int socket = accept4(listener, nullptr, nullptr, SOCK_CLOEXEC);
            // The destructor sets `closing` under the same lock. A new connection is thus either
            // in the list before the destructor goes through it, or is closed here.
            const std::lock_guard lock(mutex);
            if (socket < 0 || closing) {
                if (socket >= 0) close(socket);
                return;
            }
            const int yes = 1;
            setsockopt(socket, IPPROTO_TCP, TCP_NODELAY, &yes, sizeof yes);
            connections.push_back({socket, std::thread([this, socket] { Serve(socket); })});
        }
    }
    void Serve(int socket)
    {
        Incoming incoming(socket);
        ServedRequest request;
        while (ReadRequest(incoming, request) && SendAnswer(socket, AnswerTo(request))) {
        }
        shutdown(socket, SHUT_RDWR); // closed only with the server, so that the socket's number isn't used again before
    }
    ServedAnswer AnswerTo(const ServedRequest& request)
    {
        const std::lock_guard lock(mutex);
        // Recorded before the handler runs, so a handler that calls Requests finds its own request
        // there.
        requests.push_back(request);
        Handler handler = [](const ServedRequest&) { return ServedAnswer{.status = 404}; };
        for (const auto& [path, candidate] : handlers) { // sorted: a longer path comes after its beginnings, and wins
            // For "/a/b/c", both "/a/" and "/a/b/" match, and the later one replaces the earlier.
            // The handler is copied, so it may replace its own entry through Answer while it runs.
            if (request.path == path || (path.ends_with('/') && request.path.starts_with(path))) handler = candidate;
        }
        return handler(request);
    }
};

LoopbackHttp::LoopbackHttp(int port) : impl(std::make_unique<Impl>())
{
    impl->listener = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    const int yes = 1;
    // Lets a fixed port be bound again while old connections from an earlier run still linger in
    // the system.
    setsockopt(impl->listener, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    sockaddr_in address = {};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    address.sin_port = htons(static_cast<std::uint16_t>(port));
    socklen_t size = sizeof address;
    // With port 0 the system picks one, and getsockname tells which. Since listen comes before the
    // thread starts, clients can connect as soon as the constructor returns.
    if (bind(impl->listener, reinterpret_cast<sockaddr*>(&address), size) != 0 || listen(impl->listener, 64) != 0 ||
        getsockname(impl->listener, reinterpret_cast<sockaddr*>(&address), &size) != 0) {
        close(impl->listener);
        throw Error(ErrorKind::None, "can't listen on port " + std::to_string(port));
    }
    impl->port = ntohs(address.sin_port);
    impl->accepting = std::thread([this] { impl->Accept(); });
}

LoopbackHttp::~LoopbackHttp()
{
    {
        const std::lock_guard lock(impl->mutex);
        impl->closing = true;
        for (const auto& connection : impl->connections) shutdown(connection.socket, SHUT_RDWR);
    }
    shutdown(impl->listener, SHUT_RDWR);
    // Joined without the lock, which the threads may need to finish. After this the list no longer
    // grows, so the loop below needs no lock either.
    impl->accepting.join();
    close(impl->listener);
    for (auto& connection : impl->connections) {
        connection.thread.join();
        close(connection.socket);
    }
}

std::string LoopbackHttp::Url(std::string_view path) const
{
    return "http://127.0.0.1:" + std::to_string(impl->port) + std::string(path);
}

void LoopbackHttp::Answer(std::string path, Handler handler)
{
    const std::lock_guard lock(impl->mutex);
    impl->handlers[std::move(path)] = std::move(handler);
}

void LoopbackHttp::Answer(std::string path, ServedAnswer answer)
{
    Answer(std::move(path), [answer = std::move(answer)](const ServedRequest&) { return answer; });
}

std::vector<ServedRequest> LoopbackHttp::Requests() const
{
    const std::lock_guard lock(impl->mutex);
    return impl->requests;
}

std::string_view ServedRequest::Header(std::string_view name) const { return HeaderValue(headers, name); }

bool RunPostedUntil(const std::function<bool()>& condition)
{
    const auto limit = std::chrono::steady_clock::now() + testPatience;
    for (;;) {
        RunPosted();
        if (condition()) return true;
        // Tested after the condition, which is therefore checked at least once, even if the posted
        // work took longer than the limit.
        if (std::chrono::steady_clock::now() > limit) return false;
        WaitForPosted(std::chrono::milliseconds(10));
    }
}

} // namespace engine
