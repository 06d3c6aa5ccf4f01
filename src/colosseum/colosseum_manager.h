#pragma once
#include "core/common.h"

namespace yondel {

/// The present battle of the colosseum.
class ColosseumManager : public ManagerBase<ColosseumManager> {
public:
    void InitializeManager();
    void OnUpdate();
    void FinalizeManager();
    bool NeedsToReturnMenu() const;
    void ReopenColosseumMenu();
    /// When the battle began whose replay the player wants to share; 0: none.
    static inline std::uint64_t KeepColosseumStartDate = 0;
    /// For this access point, world and account.
    static std::string GetOwnReplayFileName(std::uint64_t startDate);
};

} // namespace yondel
