#pragma once
#include "core/shared.h"
#include "core/yondel_behaviour.h"

namespace yondel {

class CharacterInventoryInfo;

/// One place of a colosseum team.
class UIColosseumTeamFormationCell : public YondelBehaviour {
public:
    /// As the first slot of a team without a regulation.
    void SetUp(const Shared<CharacterInventoryInfo>& character);
};

} // namespace yondel
