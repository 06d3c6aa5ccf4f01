#pragma once
#include "net/hearing.h"
#include "protocol/forward.h"
#include "protocol/structs.h"

#include "engine/routine.h"

#include <set>

namespace yondel {

/// Which entries of the bookshelf still hold a reward for the player.
class BookshelfModel : public ListeningModel {
public:
    using Items = std::vector<stack_item_struct>;

    static BookshelfModel& Get() { return GetModel<BookshelfModel>(); }
    void Reset() override { unreceived.reset(); }

    void SendRequestGetRewardEventListInfo();
    /// Ends with the answer, whatever it is, or when none comes.
    static Routine WaitForList();
    bool HasUnreceiveRewardIdList() const { return unreceived && !isListAwaited; }
    /// True when a reward may still be claimed, which is also so while nothing is known.
    bool IsEventRewardGot(std::uint64_t code) const { return !unreceived || unreceived->contains(code); }
    /// Its reward is known to wait, and is not being fetched.
    bool IsNew(std::uint64_t code) const { return unreceived && unreceived->contains(code) && !claims.contains(code); }
    bool ExistNewHistory() const;
    /// Also when a claim has gone out or been refused.
    Event<> onUpdateHistoryRewardList;

    static void SendRequestStartPlay(std::uint64_t code);
    static void SendRequestEndPlay(std::uint64_t code);
    /// Without `onResponseGetReward` the items are shown in the usual window.
    void SendRequstGetPlayReward(std::uint64_t code, std::function<void(const Items&)> onResponseGetReward = {});

private:
    void Listen() override;
    void OnList(const A2C_response_get_bookshelf_list& reply);
    void OnReward(const A2C_response_receive_reward_bookshelf& reply);

    std::optional<std::set<std::uint64_t>> unreceived;
    std::map<std::uint64_t, std::function<void(const Items&)>> claims; // that are not answered yet
    bool isListAwaited = false;
};

} // namespace yondel
