#pragma once
#include "core/shared.h"
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

namespace yondel {

class CharacterInventoryInfo;

/// A member of a team, with level and rarity.
class UIDailyBossCharacterCell : public YondelBehaviour {
public:
    /// Without a character the cell is empty.
    void SetUp(const Shared<CharacterInventoryInfo>& characterInfo);

private:
    Field<Ref<UIItemDataIcon>> characterIcon{"characterIcon"};
    Field<Ref<UILabel>> levelLabel{"levelLabel"};
};

} // namespace yondel
