#pragma once
#include "core/common.h"
#include "engine/event.h"
#include "engine/routine.h"

namespace yondel {

/// Plays the cutscenes.
class CutsceneManager : public ManagerBase<CutsceneManager> {
public:
    void InitializeManager();
    void OnUpdate();
    void FinalizeManager();
    static bool IsPlaying();
    // In this order.
    Routine OnInitialize(int chapter, int race, bool isFinishWithLoadScreen);
    Routine Setup(bool canSkip);
    Routine Play();
    void OnUninitialize();
    Event<> StartCutsceneEvent, EndCutsceneEvent;
};

} // namespace yondel
