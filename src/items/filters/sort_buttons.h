#pragma once
#include "core/yondel_behaviour.h"
#include "items/anima_accessories/accessory_sort_model.h"
#include "items/inventory/character_sorting.h"
#include "ui/forward.h"

namespace yondel {

using InventorySortKey = CharacterSorting::InventorySortKey;

/// Lets the player choose by what a list is ordered; its holder does the ordering. Most keys have a twin for the other
/// direction, which is offered while the key itself is chosen.
class SortButton : public YondelBehaviour {
public:
    /// The player has chosen another key.
    Event<> OnChange;
    bool IsSorting() const { return sortKey != InventorySortKey::None && sortKey != InventorySortKey::Default; }

    void OnCreate() override;

protected:
    /// Makes it the present one and offers what follows from that.
    void Show(InventorySortKey key);
    virtual void Choose(InventorySortKey key) { Show(key); }
    /// Without their twins.
    virtual std::vector<InventorySortKey> OfferedKeys() const = 0;

    InventorySortKey sortKey = InventorySortKey::Default;

private:
    void OnPopupListValueChanged();

    Field<Ref<UIPopupList>> popupList{"popupList"};
    Field<Ref<UILabel>> buttonLabel{"buttonLabel"};
};

/// For lists of items.
class UIInventorySortButton : public SortButton {
public:
    /// Offers these and begins with Default.
    void Initialize(std::vector<InventorySortKey> keys);
    InventorySortKey SortKey() const { return sortKey; }
    void SetSortKey(InventorySortKey key) { Show(key); }

private:
    std::vector<InventorySortKey> OfferedKeys() const override { return dispKeys; }

    std::vector<InventorySortKey> dispKeys;
};

/// For lists of characters. The device remembers the key.
class CharacterSortButton : public SortButton {
public:
    static constexpr std::string_view CHARACTER_SORT_KEY_ID_KEY = "CharacterSortKeyId";

    void Initialize();
    InventorySortKey SortKey() const { return sortKey; }
    void SetSortKey(InventorySortKey key) { Choose(key); }
    /// They count from the next key on.
    void SetHideSortKeys(std::vector<InventorySortKey> keys) { hideSortKeyLabels = std::move(keys); }
    void ClearHideKeys() { hideSortKeyLabels.clear(); }

private:
    void Choose(InventorySortKey key) override;
    std::vector<InventorySortKey> OfferedKeys() const override;

    std::vector<InventorySortKey> hideSortKeyLabels;
};

/// For lists of accessories.
class UIAccessorySortButton : public SortButton {
public:
    /// Keeps the key.
    void Initialize() { Show(sortKey); }
    AccessorySortModel::Key SortKey() const;
    void SetSortKey(AccessorySortModel::Key key);
    Event<AccessorySortModel::Key> OnValueChanged;

private:
    void Choose(InventorySortKey key) override;
    std::vector<InventorySortKey> OfferedKeys() const override;
};

} // namespace yondel
