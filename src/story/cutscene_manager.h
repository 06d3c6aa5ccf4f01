#pragma once
#include "core/common.h"

namespace yondel {

/// Plays the cutscenes.
class CutsceneManager : public ManagerBase<CutsceneManager> {
public:
    void InitializeManager();
    void OnUpdate();
    void FinalizeManager();
};

} // namespace yondel
