#pragma once
#include "core/yondel_behaviour.h"
#include "items/filters/inventory_filter_model.h"
#include "items/filters/mask_group.h"

namespace yondel {

/// A panel on which the player edits a copy of a filter. Save makes it the stored filter, which the lists use.
class UIInventoryFilterBase : public YondelBehaviour {
public:
    virtual void Setup(const IFilter& filter) = 0;
    virtual void ResetFilter() = 0;
    virtual void Save() = 0;
    /// A copy of the stored filter.
    virtual std::unique_ptr<IFilter> Duplicate() const = 0;
    /// Whether the edited filter equals this one.
    virtual bool Equal(const IFilter& other) const = 0;

protected:
    /// Connects the button groups with those masks that the filter has.
    template <class Filter> void EditMasks(Filter& filter)
    {
        if constexpr (requires { filter.AttributeFilter; }) Edit(attributeButtons, filter.AttributeFilter);
        if constexpr (requires { filter.RoleFilter; }) Edit(roleButtons, filter.RoleFilter);
        if constexpr (requires { filter.RaceFilter; }) Edit(raceButtons, filter.RaceFilter);
        if constexpr (requires { filter.RarityFilter; }) Edit(rarityButtons, filter.RarityFilter);
        if constexpr (requires { filter.EquipTypeFilter; }) Edit(equipTypeButtons, filter.EquipTypeFilter);
    }

private:
    static void Edit(const Ref<MaskGroup>& group, std::int32_t& mask)
    {
        if (group) group->Edit(mask);
    }

    Field<Ref<AttributeMask>> attributeButtons{"attributeButtons"};
    Field<Ref<RoleMask>> roleButtons{"roleButtons"};
    Field<Ref<RaceMask>> raceButtons{"raceButtons"};
    Field<Ref<RarityMask>> rarityButtons{"rarityButtons"};
    Field<Ref<EquipTypeMask>> equipTypeButtons{"equipTypeButtons"};
};

/// The panel for one filter of InventoryFilterModel. When it has only common choices, a layout is all that it needs:
///     class UIAnimaFilter : public FilterPanel<&InventoryFilterModel::Anima> {};
template <auto Stored> class FilterPanel : public UIInventoryFilterBase {
public:
    using Filter = std::remove_reference_t<decltype(std::declval<InventoryFilterModel&>().*Stored)>;

    void Setup(const IFilter& filter) override
    {
        edited = dynamic_cast<const Filter&>(filter);
        Refresh();
    }
    void ResetFilter() override
    {
        edited.ClearFilter();
        Refresh();
    }
    void Save() override { InventoryFilterModel::Get().*Stored = edited; }
    std::unique_ptr<IFilter> Duplicate() const override { return (InventoryFilterModel::Get().*Stored).Duplicate(); }
    bool Equal(const IFilter& other) const override { return edited.Equal(other); }

protected:
    /// Panels with further choices override this to show them.
    virtual void Refresh() { EditMasks(edited); }

    Filter edited;
};

} // namespace yondel
