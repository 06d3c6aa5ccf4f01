#pragma once
#include "core/yondel_behaviour.h"
#include "protocol/forward.h"

#include "engine/math.h"

namespace engine {
class NavAgent;
}

namespace yondel {

class YondelBattleFieldCharacterBase;

/// Drives and fires for a monster or an AI's yondel, as a player would, when the server has appointed this client.
class YondelBattleAIBase : public YondelBehaviour {
public:
    void AttachCharacter(YondelBattleFieldCharacterBase& character, NavAgent& agent);
    /// Anew, with the weapons that its fighter has now.
    void RequestInitializeFireControl();
    void StopAI();
    void AnalyseTargetHate();
    void ClearHateMap();
};

} // namespace yondel
