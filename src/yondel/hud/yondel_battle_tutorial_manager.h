#pragma once
#include "core/shared.h"
#include "core/yondel_behaviour.h"

namespace yondel {

class YondelBattleConquestArea;
struct ActiveBlockEventLocation;

/// Leads a new player through his first battle: driving, then taking an area.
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

    /// The one of this battle, made when there is none.
    static YondelBattleTutorialManager& GetInstance();
    static void UnInitializeManager();
    /// Before the round starts.
    void Initialize();
    void ReuqestChangePhase(BFTutorialPhase phase);
    void OnUpdate() override;

private:
    using Action = std::function<void()>;
    void AskForPractice();
    /// Meanwhile the HUD is hidden, and the player can't steer.
    void PlayDrama(int id, int row, Action onEnd = {});
    Routine Talk(int id, int row, Action onEnd);
    /// To a place; none takes it away.
    static void SetLine(std::optional<Vec3> goal);

    static inline Ref<YondelBattleTutorialManager> instance;
    Shared<ActiveBlockEventLocation> moveTargetEventLocation;
    Shared<YondelBattleConquestArea> targetConquestArea;
    Vec3 moveSartPos{0};
    bool isTalking = false;
};

} // namespace yondel
