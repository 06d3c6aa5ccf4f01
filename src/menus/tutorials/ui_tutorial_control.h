#pragma once
#include "ui/window/window_base.h"

namespace yondel {

/// Leads the player step by step.
class UITutorialControl : public WindowBase {
public:
    void RequestFieldTutorial(std::uint32_t tutorialCode, std::function<void()> onComplete);
    void RequestBattleTutorial(
        const std::string& eventName, std::uint32_t tutorialCode, std::function<void()> onComplete);
    enum class TutorialType { Duel = 211, Colosseum = 400, evolutionLevel = 306, HighRarityEquipStrengthening = 315 };
    void RequestColosseumTutorial(TutorialType type, std::function<void()> onComplete);
    void RequestTutorialType(TutorialType type);
    std::uint32_t BattleTutorialCode = 0; // of the one that runs
};

} // namespace yondel
