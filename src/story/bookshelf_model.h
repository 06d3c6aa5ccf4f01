#pragma once
#include "core/common.h"

namespace yondel {

/// What the player can read and see again.
class BookshelfModel : public Model {
public:
    static BookshelfModel& Get() { return GetModel<BookshelfModel>(); }
    void OnSetupReceiver();
    void OnRemoveReceiver();
};

} // namespace yondel
