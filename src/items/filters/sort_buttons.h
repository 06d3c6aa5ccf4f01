#pragma once
#include "core/yondel_behaviour.h"
#include "items/anima_accessories/accessory_sort_model.h"
#include "items/inventory/character_sorting.h"
#include "ui/forward.h"

namespace yondel {

using InventorySortKey = CharacterSorting::InventorySortKey;

/// A drop-down list for the order of a list; the window that holds it does the sorting. Most keys have a twin for the
/// opposite order, which is offered while the key itself is chosen.
class SortButton : public YondelBehaviour {
public:
    /// The player has chosen another key.
    Event<> OnChange;
    bool IsSorting() const { return sortKey != InventorySortKey::None && sortKey != InventorySortKey::Default; }

    void OnCreate() override;

protected:
    /// Selects the key and updates the offered ones.
    void Show(InventorySortKey key);
    virtual void Choose(InventorySortKey key) { Show(key); }
    /// The keys that the player can choose, without their twins.
    virtual std::vector<InventorySortKey> OfferedKeys() const = 0;

    InventorySortKey sortKey = InventorySortKey::Default;

private:
    void OnPopupListValueChanged();

    Field<Ref<UIPopupList>> popupList{"popupList"};
    Field<Ref<UILabel>> buttonLabel{"buttonLabel"};
};

/// The sort button of lists of items.
class UIInventorySortButton : public SortButton {
public:
    /// Offers these keys and selects Default.
    void Initialize(std::vector<InventorySortKey> keys);
    InventorySortKey SortKey() const { return sortKey; }
    void SetSortKey(InventorySortKey key) { Show(key); }

private:
    std::vector<InventorySortKey> OfferedKeys() const override { return dispKeys; }

    std::vector<InventorySortKey> dispKeys;
};

/// For lists of characters. The last choice is stored on the device.
class CharacterSortButton : public SortButton {
public:
    static constexpr std::string_view CHARACTER_SORT_KEY_ID_KEY = "CharacterSortKeyId";

    void Initialize();
    InventorySortKey SortKey() const { return sortKey; }
    void SetSortKey(InventorySortKey key) { Choose(key); }
    /// Hides these keys from the next selection on.
    void SetHideSortKeys(std::vector<InventorySortKey> keys) { hideSortKeyLabels = std::move(keys); }
    void ClearHideKeys() { hideSortKeyLabels.clear(); }

private:
    void Choose(InventorySortKey key) override;
    std::vector<InventorySortKey> OfferedKeys() const override;

    std::vector<InventorySortKey> hideSortKeyLabels;
};

/// The sort button of lists of accessories.
class UIAccessorySortButton : public SortButton {
public:
    /// Keeps the selected key.
    void Initialize() { Show(sortKey); }
    AccessorySortModel::Key SortKey() const;
    void SetSortKey(AccessorySortModel::Key key);
    Event<AccessorySortModel::Key> OnValueChanged;

private:
    void Choose(InventorySortKey key) override;
    std::vector<InventorySortKey> OfferedKeys() const override;
};

} // namespace yondel
