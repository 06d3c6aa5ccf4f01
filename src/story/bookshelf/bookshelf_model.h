#pragma once
#include "net/hearing.h"
#include "protocol/quests_forward.h"
#include "protocol/structs.h"

#include "engine/routine.h"

#include <set>

namespace yondel {

/// Knows which entries of the bookshelf have unclaimed rewards.
class BookshelfModel : public ListeningModel {
public:
    using Items = std::vector<stack_item_struct>;

    static BookshelfModel& Get() { return GetModel<BookshelfModel>(); }
    void Reset() override { unreceived.reset(); }

    void SendRequestGetRewardEventListInfo();
    /// Waits for the server's answer, or until the request times out.
    static Routine WaitForList();
    bool HasUnreceiveRewardIdList() const { return unreceived && !isListAwaited; }
    /// True if a reward may still be unclaimed, and also before the server has sent its list.
    bool IsEventRewardGot(std::uint64_t code) const { return !unreceived || unreceived->contains(code); }
    /// Whether the entry has an unclaimed reward that isn't being fetched at the moment.
    bool IsNew(std::uint64_t code) const { return unreceived && unreceived->contains(code) && !claims.contains(code); }
    bool ExistNewHistory() const;
    /// Also raised when a reward has been requested or refused.
    Event<> onUpdateHistoryRewardList;

    static void SendRequestStartPlay(std::uint64_t code);
    static void SendRequestEndPlay(std::uint64_t code);
    /// Without `onResponseGetReward`, the items are shown in the usual reward window.
    void SendRequstGetPlayReward(std::uint64_t code, std::function<void(const Items&)> onResponseGetReward = {});

private:
    void Listen() override;
    void OnList(const A2C_response_get_bookshelf_list& reply);
    void OnReward(const A2C_response_receive_reward_bookshelf& reply);

    std::optional<std::set<std::uint64_t>> unreceived;
    std::map<std::uint64_t, std::function<void(const Items&)>> claims; // requests without an answer so far
    bool isListAwaited = false;
};

} // namespace yondel
