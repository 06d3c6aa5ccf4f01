#pragma once
#include "core/common.h"
#include "modes/shared/pending_request.h"
#include "protocol/forward.h"

#include <deque>
#include <functional>
#include <optional>

namespace yondel {

/// Asks the area server about players, for whoever wants to show one. Each answer goes to the one who asked.
///     PlayerInformation::Get().Request(accountId, WhileAlive(*this, [this](const auto& player) { Show(player); }));
class PlayerInformation final : public Model {
public:
    static PlayerInformation& Get() { return GetModel<PlayerInformation>(); }
    using Answer = std::function<void(const target_field_player_information_struct&)>;
    /// Calls back once. When there is no such player, the one who plays is told so instead.
    void Request(std::uint32_t accountId, Answer answer);

private:
    void OnAnswer(const A2C_response_field_player_information& reply);
    struct Question {
        std::uint32_t accountId;
        Answer answer;
    };
    std::deque<Question> waiting;  // the server answers one after the other
    std::optional<int> connection; // on which they were asked
    PendingRequest pending;
};

} // namespace yondel
