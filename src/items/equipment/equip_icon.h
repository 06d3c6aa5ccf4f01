#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"
#include "ui/forward.h"

namespace yondel {

/// A small icon of a piece of equipment, in the frame of its rarity, that the player can select.
class EquipIcon : public YondelBehaviour {
public:
    using Action = std::function<void(EquipIcon&)>;

    void SetupEquipIcon(Row<ItemData> item, Action onTapped, Action onLongPressed, bool selected);
    void SetupEmptyIcon(Action onTapped);
    void SetSelected(bool selected);
    void OnClick() { SafeInvoke(onIconTapped, *this); }
    void OnLongPress() { SafeInvoke(onIconLongPressed, *this); }

    Row<ItemData> equipItem;
    bool isSelected = false;

private:
    Field<Ref<UISprite>> equipIcon{"equipIcon"}, iconOverlay{"iconOverlay"};
    Handlers<&EquipIcon::OnClick, &EquipIcon::OnLongPress> handlers;

    Action onIconTapped, onIconLongPressed;
};

} // namespace yondel
