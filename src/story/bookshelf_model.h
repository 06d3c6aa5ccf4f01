#pragma once
#include "core/common.h"
#include "engine/event.h"

namespace yondel {

/// What the player can read and see again.
class BookshelfModel : public Model {
public:
    static BookshelfModel& Get() { return GetModel<BookshelfModel>(); }
    void OnSetupReceiver();
    void OnRemoveReceiver();
    bool ExistNewHistory() const;
    void SendRequestGetRewardEventListInfo();
    bool HasUnreceiveRewardIdList() const;
    Event<> onUpdateHistoryRewardList;
};

} // namespace yondel
