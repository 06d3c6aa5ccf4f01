#pragma once
#include "core/common.h"
#include "protocol/structs.h"

#include "engine/event.h"

#include <deque>

namespace yondel {

/// The requests to open slots that the server hasn't answered yet. An answer needn't say what it is for; but answers come
/// in the order of the requests.
class BoardRequests : public Tracked {
public:
    enum class Purpose {
        Trial,
        RepeatedTrial, // for a dialog that is open already
        Opening,
        EasySet,
    };
    struct Request {
        Purpose purpose;
        std::uint32_t characterSerial, equipSlot;
        std::vector<std::uint32_t> slotCodes; // just one, unless it is an easy set

        bool IsTrial() const { return purpose == Purpose::Trial || purpose == Purpose::RepeatedTrial; }
    };
    struct Reply {
        std::uint32_t result, level;
        std::vector<std::uint32_t> openedSlots;
        equipboardslot_struct openSlots;
    };

    /// Without a connection nothing happens.
    void Send(const Request& request, std::uint32_t campaignCode);
    Event<const Request&, const Reply&> OnAnswered;
    /// Whether one that is no trial is out.
    bool IsOpening() const;
    /// Every frame: gives up on those to which no answer will come.
    void DropOverdue();

private:
    struct Open {
        Request request;
        double sentAt;
        std::optional<double> changedAt{}; // from then on the inventory shows the slots open
    };
    void Listen();
    template <class Message> void Take(const Message& message, bool isEasySet);
    void Answer(std::deque<Open>::iterator asked, const Reply& reply);
    void OnInventoryUpdated();

    std::deque<Open> open;
    bool isListening = false;
};

} // namespace yondel
