#pragma once
#include "core/shared.h"
#include "core/yondel_behaviour.h"

namespace yondel {

class CharacterInventoryInfo;

/// A member of a team.
class UIDailyBossCharacterCell : public YondelBehaviour {
public:
    /// Blank for none.
    void SetUp(const Shared<CharacterInventoryInfo>& characterInfo);
};

} // namespace yondel
