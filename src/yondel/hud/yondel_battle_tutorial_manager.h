#pragma once
#include "core/shared.h"
#include "core/yondel_behaviour.h"

namespace yondel {

class YondelBattleConquestArea;
struct ActiveBlockEventLocation;

/// Guides a new player through the first battle: driving, then conquering an area.
class YondelBattleTutorialManager final : public YondelBehaviour {
public:
    enum class BFTutorialPhase {
        Standby,
        FirstDrama,
        Interactive,
        InteractiveWaiting,
        GuidingToMoveStop,
        GuidingToConquestArea,
        CaputeringConquestAreaWaitingDrama,
        CaputeringConquestArea,
        Free
    };
    BFTutorialPhase CurrentPhase = BFTutorialPhase::Standby;

    /// The instance of the current battle; created if necessary.
    static YondelBattleTutorialManager& GetInstance();
    static void UnInitializeManager();
    /// Call before the round starts.
    void Initialize();
    void ReuqestChangePhase(BFTutorialPhase phase);
    void OnUpdate() override;

private:
    using Action = std::function<void()>;
    void AskForPractice();
    /// During the drama the HUD is hidden and the player can't steer.
    void PlayDrama(int id, int row, Action onEnd = {});
    Routine Talk(int id, int row, Action onEnd);
    /// Draws a line to the goal; without a goal, removes it.
    static void SetLine(std::optional<Vec3> goal);

    static inline Ref<YondelBattleTutorialManager> instance;
    Shared<ActiveBlockEventLocation> moveTargetEventLocation;
    Shared<YondelBattleConquestArea> targetConquestArea;
    Vec3 moveSartPos{0};
    bool isTalking = false;
};

} // namespace yondel
