#pragma once
#include "core/shared.h"
#include "core/yondel_behaviour.h"
#include "items/filters/inventory_filter_model.h"
#include "resources/window_index.h"

#include <functional>

namespace yondel {

/// The abilities of a character.
class CharacterStats : public YondelBehaviour {
public:
    void SetUp(const CharacterInventoryInfo& info, std::optional<WindowIndex> shownIn);
};

/// A character in a strip of small pictures.
class UICharacterCellSmall : public YondelBehaviour {
public:
    void Setup(const Shared<CharacterInventoryInfo>& info, bool isSelected, std::function<void()> onTap);
    void UpdateIconShowStatus(InventoryFilterModel::eIconDisp iconDisp);
};

/// Chooses what characters a list shows.
class CharacterSortFilterWindow {
public:
    /// `count` says how many the filter leaves.
    static void Open(
        InventoryFilterModel::CharacterFilter& filter, std::function<int()> count, std::function<void()> onClose);
};

} // namespace yondel
