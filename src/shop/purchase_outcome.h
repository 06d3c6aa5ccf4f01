#pragma once
#include "core/common.h"
#include "masterdata/records.h"
#include "protocol/forward.h"

#include "engine/scene_object.h"

namespace yondel {

// What follows a single purchase, wherever it was made.

/// The offer that has been bought. Of a refusal the player is told, in `place` when he has no room, and it is none.
Row<ShopTabLineUpItemData> BoughtOffer(const shopbuylineupitem_result_struct& result, SceneObject& place);
/// Tells the player what he has got; a costume makes its hero stronger. `then` is called when he has read it.
void TellPurchase(const ShopTabLineUpItemData& offer, std::uint32_t count, std::function<void()> then = {});

} // namespace yondel
