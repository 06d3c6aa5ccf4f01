#pragma once
#include "engine/platform/http.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

struct ServedRequest {
    std::string method;
    std::string path; // without the query
    std::string query;
    TextPairs headers;
    std::string body;
    std::string_view Header(std::string_view name) const;
};

struct ServedAnswer {
    enum class Fault {
        None,
        Cut,    // announces the whole body, sends half and hangs up
        Stall,  // sends half and then nothing more
        Endless // sends the body over and over, never finishing
    };
    int status = 200;
    std::string body{};
    TextPairs headers{};
    Fault fault = Fault::None;
};

/// An HTTP server on this machine, for tests and for the small world. It gives the responses that it was told to, and
/// 404 for everything else. Requests are read side by side; handlers run one after the other on the server's threads.
class LoopbackHttp {
public:
    using Handler = std::function<ServedAnswer(const ServedRequest&)>;
    explicit LoopbackHttp(int port = 0); // 0: any free one
    ~LoopbackHttp();                     // closes all connections

    std::string Url(std::string_view path = {}) const; // "http://127.0.0.1:PORT" and the path
    /// A path that ends in "/" stands for all below it, too; the longest one wins.
    void Answer(std::string path, Handler handler);
    void Answer(std::string path, ServedAnswer answer);
    std::vector<ServedRequest> Requests() const;

private:
    struct Impl;
    std::unique_ptr<Impl> impl;
};

/// Runs what is posted to the main thread until the condition holds; false when it doesn't within testPatience.
bool RunPostedUntil(const std::function<bool()>& condition);

} // namespace engine
