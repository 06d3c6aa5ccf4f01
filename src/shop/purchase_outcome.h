#pragma once
#include "core/common.h"
#include "masterdata/records.h"
#include "protocol/structs_forward.h"

#include "engine/scene_object.h"

namespace yondel {

// Functions for windows in which the player has made a purchase.

/// The offer that was bought; none after a refusal, of which the player is told. If the inventory is full, a notice
/// appears as a child of `place`.
Row<ShopTabLineUpItemData> BoughtOffer(const shopbuylineupitem_result_struct& result, SceneObject& place);
/// Tells the player what was bought. For a costume it also updates the hero's stats. `then` is called when the player
/// has closed the dialog.
void TellPurchase(const ShopTabLineUpItemData& offer, std::uint32_t count, std::function<void()> then = {});

} // namespace yondel
