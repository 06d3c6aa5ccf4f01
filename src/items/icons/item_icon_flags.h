#pragma once
#include "core/common.h"

#include "engine/field_types.h"

namespace yondel {

/// Which parts of an item icon are visible. The template of a UIItemDataIcon sets the initial values.
struct ItemIconFlags {
    Field<bool> showIcon{"showIcon", true}, showRarity{"showRarity", true}, showBackground{"showBackground", true};
    Field<bool> showAnimaBackground{"showAnimaBackground"}; // the background of anima, without rarity stars
    Field<bool> showLockIcon{"showLockIcon"}, showLeaderIcon{"showLeaderIcon"}, showTeamIcon{"showTeamIcon"};
    Field<bool> showEquipmentIcon{"showEquipmentIcon"};
    Field<bool> showEquipmentNotSynthesizableIcon{"showEquipmentNotSynthesizableIcon"};
    Field<bool> showLevel{"showLevel"}, showPossessionCount{"showPossessionCount"},
        showReceiveCount{"showReceiveCount"};
    Field<bool> showSelectNumber{"showSelectNumber"}, showManuallySelectFrame{"showManuallySelectFrame"};
    Field<bool> showCollider{"showCollider"};                     // the icon takes taps
    Field<bool> isActiveDragScrollView{"isActiveDragScrollView"}; // dragging the icon scrolls the list
    Field<int> arrowState{"arrowState"};                          // below 0: weakened, above 0: strengthened
};

} // namespace yondel
