#pragma once
#include "core/common.h"
#include "protocol/structs.h"

#include "engine/event.h"

namespace yondel {

class SelfPlayerFieldData;
class YondelFieldData;

/// Drives the field with all that is in it.
class FieldManager : public ManagerBase<FieldManager> {
public:
    Ref<SelfPlayerFieldData> Self;        // none before the player is in the field
    std::vector<boost_struct> SelfBoosts; // that the player is under
    /// Whether the player in the field has a yondel.
    static bool HasYondel();
    Event<YondelFieldData&> NotifyUpdateSelfYondel;
    /// The player's own character stands still; a finger that leads it is forgotten when `clearsSwipe`.
    void ForceSelfMoveStop(bool clearsSwipe);
    void PauseSelf(bool pause);
    void OnClearGameCaches();
    void InitializeManager();
    void OnUpdate();
    void FinalizeManager();
};

} // namespace yondel
