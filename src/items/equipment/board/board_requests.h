#pragma once
#include "core/common.h"
#include "protocol/structs.h"

#include "engine/event.h"

#include <deque>

namespace yondel {

/// The requests to open slots that the server hasn't answered yet. An answer may not name its request, but answers come
/// in the order of the requests.
class BoardRequests : public Tracked {
public:
    enum class Purpose {
        Trial,         // a dry run: the server only says what opening would cost
        RepeatedTrial, // a dry run for a dialog that is open already
        Opening,
        EasySet,
    };
    struct Request {
        Purpose purpose;
        std::uint32_t characterSerial, equipSlot;
        std::vector<std::uint32_t> slotCodes; // one code, or several if all reachable slots are opened at once

        bool IsTrial() const { return purpose == Purpose::Trial || purpose == Purpose::RepeatedTrial; }
    };
    struct Reply {
        std::uint32_t result, level;
        std::vector<std::uint32_t> openedSlots;
        equipboardslot_struct openSlots;
    };

    /// Does nothing without a connection.
    void Send(const Request& request, std::uint32_t campaignCode);
    Event<const Request&, const Reply&> OnAnswered;
    /// Whether a request to open slots (not just a dry run) is unanswered.
    bool IsOpening() const;
    /// Called every frame. Takes the inventory's update for the answer if no answer follows it, and gives up on
    /// requests after the time limit.
    void DropOverdue();

private:
    struct Open {
        Request request;
        double sentAt;
        std::optional<double> changedAt{}; // when the inventory first showed the slots as open
    };
    void Listen();
    template <class Message> void Take(const Message& message, bool isEasySet);
    void Answer(std::deque<Open>::iterator asked, const Reply& reply);
    void OnInventoryUpdated();

    std::deque<Open> open;
    bool isListening = false;
};

} // namespace yondel
