#pragma once
#include "core/common.h"

namespace yondel {

class TutorialManager : public ManagerBase<TutorialManager> {
public:
    /// Unless the player has had it. By the key of its flag.
    void StartMenuTutorial(std::string_view flagKey);
};

} // namespace yondel
