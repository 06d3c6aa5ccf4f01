#pragma once
#include "items/filters/inventory_filter_model.h"
#include "items/filters/mask_group.h"
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

/// Lets the player filter a list of characters. It works on a copy of the filter until the player confirms.
class CharacterSortFilterWindow : public FieldWindow {
public:
    using Filter = InventoryFilterModel::CharacterFilter;
    /// Returns how many characters the list that opened this window would show with the current filter.
    using Count = std::function<std::size_t()>;
    /// Without `count` the player's own characters are counted. In `onClose` the filter's IsChange tells whether it
    /// changed.
    static void Open(Filter& filter, Count count, std::function<void()> onClose);
    using FieldWindow::Open;
    void SetUp(Filter& characterFilter, Count checkSortedCharactersCountFunc);

    // Used by the abnormal condition window.
    const std::vector<std::uint32_t>& AbnormalConditionAttackFilter() const
    {
        return working.AbnormalConditionAttackFilter;
    }
    const std::vector<std::uint32_t>& AbnormalConditionResistanceFilter() const
    {
        return working.AbnormalConditionResistanceFilter;
    }
    void SetAbnormalConditionFilters(std::vector<std::uint32_t> attack, std::vector<std::uint32_t> resistance);

    void OnClickIconDisp(int index);
    void OnChangeLeaderSkillFilter();
    void OnClickAbnormalCoditionAttackFilterButton();
    void OnClickAbnormalCoditionResistanceFilterButton();
    void OnClickReset();
    void OnClickOk();
    void OnCloseCheck();
    void OnClickClose() override { OnCloseCheck(); }

private:
    void SetupLeaderSkillList();
    void Load(const Filter& from);
    void Refresh();

    Field<std::vector<Ref<SceneObject>>> iconDispMarkers{"iconDispMarkers"};
    Field<Ref<AttributeMask>> attributeButtons{"attributeButtons"};
    Field<Ref<RoleMask>> roleButtons{"roleButtons"};
    Field<Ref<RaceMask>> raceButtons{"raceButtons"};
    Field<Ref<RarityMask>> rarityButtons{"rarityButtons"};
    Field<Ref<UIPopupList>> leaderSkillPopup{"leaderSkillPopup"};
    Field<Ref<UIFilterButton>> attackFilterButton{"attackFilterButton"},
        resistanceFilterButton{"resistanceFilterButton"};
    Field<Ref<UIToggle>> allAttackToggle{"allAttackToggle"}, allResistanceToggle{"allResistanceToggle"};
    using Self = CharacterSortFilterWindow;
    Handlers<&Self::OnClickIconDisp, &Self::OnChangeLeaderSkillFilter, &Self::OnClickAbnormalCoditionAttackFilterButton,
        &Self::OnClickAbnormalCoditionResistanceFilterButton, &Self::OnClickReset, &Self::OnClickOk>
        handlers;

    Filter* filter = nullptr; // belongs to a model, which outlives the window
    Filter working;
    Count count;
    std::vector<std::pair<std::string, std::int32_t>> leaderSkills; // name and code
};

} // namespace yondel
