#pragma once
#include "core/common.h"
#include "modes/shared/pending_request.h"
#include "protocol/field_forward.h"
#include "protocol/structs_forward.h"

#include <deque>
#include <functional>
#include <optional>

namespace yondel {

/// Requests the data of players from the area server, and passes each reply to its request's callback.
///     PlayerInformation::Get().Request(accountId, WhileAlive(*this, [this](const auto& player) { Show(player); }));
class PlayerInformation final : public Model {
public:
    static PlayerInformation& Get() { return GetModel<PlayerInformation>(); }
    using Answer = std::function<void(const target_field_player_information_struct&)>;
    /// `answer` is called once, but not after a timeout. If the account doesn't exist, a dialog says so instead.
    void Request(std::uint32_t accountId, Answer answer);

private:
    void OnAnswer(const A2C_response_field_player_information& reply);
    struct Question {
        std::uint32_t accountId;
        Answer answer;
    };
    std::deque<Question> waiting;  // in order, as the server replies
    std::optional<int> connection; // the connection over which the waiting requests were sent
    PendingRequest pending;
};

} // namespace yondel
