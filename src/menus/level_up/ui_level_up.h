#pragma once
#include "core/shared.h"
#include "core/yondel_behaviour.h"

namespace yondel {

class CharacterInventoryInfo;

/// Raises a character's level with items.
class UILevelUp : public YondelBehaviour {
public:
    void SetUp(const Shared<CharacterInventoryInfo>& character, bool isInParty);
    void ResetCellsCount();
};

} // namespace yondel
