#pragma once
#include "core/common.h"

#include "engine/field_types.h"

namespace yondel {

/// What of an item's icon is seen. The template of the icon's holder gives the first values.
struct ItemIconFlags {
    Field<bool> showIcon{"showIcon", true}, showRarity{"showRarity", true}, showBackground{"showBackground", true};
    Field<bool> showAnimaBackground{"showAnimaBackground"}; // which has no stars
    Field<bool> showLockIcon{"showLockIcon"}, showLeaderIcon{"showLeaderIcon"}, showTeamIcon{"showTeamIcon"};
    Field<bool> showEquipmentIcon{"showEquipmentIcon"};
    Field<bool> showEquipmentNotSynthesizableIcon{"showEquipmentNotSynthesizableIcon"};
    Field<bool> showLevel{"showLevel"}, showPossessionCount{"showPossessionCount"},
        showReceiveCount{"showReceiveCount"};
    Field<bool> showSelectNumber{"showSelectNumber"}, showManuallySelectFrame{"showManuallySelectFrame"};
    Field<bool> showCollider{"showCollider"};                     // it takes taps
    Field<bool> isActiveDragScrollView{"isActiveDragScrollView"}; // and hands drags on to its list
    Field<int> arrowState{"arrowState"};                          // below 0 weakened, above 0 strengthened
};

} // namespace yondel
