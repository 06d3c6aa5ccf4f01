#pragma once
#include "core/common.h"

namespace yondel {

class TutorialManager : public ManagerBase<TutorialManager> {
public:
    void InitializeManager();
    void FinalizeManager();
    /// Unless the player has had it. By the key of its flag.
    void StartMenuTutorial(std::string_view flagKey);
};

} // namespace yondel
