#pragma once
#include "core/common.h"

namespace yondel {

class SelfPlayerFieldData;

/// Drives the field with all that is in it.
class FieldManager : public ManagerBase<FieldManager> {
public:
    Ref<SelfPlayerFieldData> Self; // none before the player is in the field
    /// The player's own character stands still; a finger that leads it is forgotten when `clearsSwipe`.
    void ForceSelfMoveStop(bool clearsSwipe);
    void PauseSelf(bool pause);
    void OnClearGameCaches();
    void InitializeManager();
    void OnUpdate();
    void FinalizeManager();
};

} // namespace yondel
