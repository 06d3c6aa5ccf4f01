#pragma once
#include "protocol/message.h"

#include <functional>
#include <memory>
#include <span>

namespace protocol {

class SenderBase {
public:
    using Connection = std::function<void(std::span<const std::uint8_t> frame)>;

    /// Sets the connection for all further frames. Without one, sending does nothing.
    void SetConnection(Connection newConnection) { connection = std::move(newConnection); }

protected:
    SenderBase();
    ~SenderBase();
    /// Starts a message; none without a connection.
    Writer* Begin(std::uint64_t commandId);
    void Finish(Side sentBy);

private:
    Connection connection;
    std::unique_ptr<Writer> writer;
};

/// Sends messages:
///     sender.Send(C2A_request_mail_get_list{.begin = 0, .end = 50});
template <Side side> class Sender : public SenderBase {
public:
    template <class M> void Send(const M& message)
    {
        static_assert(M::sentBy == side, "the other side sends that message");
        if (Writer* out = Begin(M::commandId)) {
            Write(*out, message);
            Finish(side);
        }
    }
};
using SenderClient = Sender<Side::Client>;
using SenderServer = Sender<Side::Server>;

} // namespace protocol
