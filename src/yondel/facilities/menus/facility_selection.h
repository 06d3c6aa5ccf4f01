#pragma once
#include "masterdata/helpers/string_table_helper.h"
#include "ui/forward.h"
#include "yondel/facilities/menus/facility_uses.h"
#include "yondel/facilities/menus/sliding_panel.h"

namespace yondel {

class SelectedMenu;

/// The facility that the player has tapped, and its menu. There are two such menus, so that one can slide out while the
/// other slides in, and a third for a facility at work.
class FacilitySelection {
public:
    explicit FacilitySelection(UIYondelFacilityEdit& editor) : editor(editor), uses(editor) {}

    FacilityObjectData* Selected() const { return selected.Get(); }
    void Select(FacilityObjectData* facility);
    std::string FacilityName() const;
    /// The end of the facility's upgrade or job; none when it is idle.
    std::optional<std::uint64_t> BusyUntil() const;
    bool IsBuilding() const { return BusyUntil().has_value(); }
    /// Returns once which facility the player wants to replace. The editor is closed while the player chooses the new
    /// facility.
    std::optional<std::uint32_t> TakeReplacedSerial();

    void OpenSelectedMenu();
    void CloseSelectedMenu();
    void ResetSelectedMenuPos();
    void Update(float seconds);
    SelectedMenu& Menu() const;
    UIButton* GetSelectedMenuBuildUpButton() const;
    UIButton* GetSelectedMenuMoveButton() const;
    UIButton* GetSelectedMenuUseButton(std::size_t index) const;

    void OnSelectedMenuClickBuildUp();
    void OnSelectedMenuClickBuildUpCancel() { Press(); }
    void OnSelectedMenuClickInfo();
    void OnSelectedMenuClickUse(std::size_t index = 0);
    void OnSelectedMenuClickWarehouse();
    void OnSelectedMenuClickMove();
    void OnSelectedMenuClickStore();
    void OnSelectedMenuClickReplace();

private:
    /// Whether a button may act: only one in each frame, and only if a facility is selected.
    bool Press();
    void ShowReinforcedEditMenu();

    static constexpr Vec2 below{0, -420};
    UIYondelFacilityEdit& editor;
    FacilityUses uses;
    Ref<FacilityObjectData> selected, prevSelectedFacility;
    std::array<SlidingPanel, 2> menus{SlidingPanel(below), SlidingPanel(below)};
    SlidingPanel reinforcedMenu{below};
    std::size_t selectedWindowID = 1;
    bool isUsingSelectedMenuButton = false;
    std::optional<std::uint32_t> replacedSerial;
    // the frame in which the inventory closed; the player's choice may still arrive in the same frame
    std::optional<std::uint64_t> inventoryClosedIn;
};

/// The name of a part or facility, with its level if there are several levels.
template <class Data> std::string NameWithLevel(const Data& data)
{
    if (data.maxLevel == 1) return std::string(data.name);
    return TextOf("DIC_YONDEL_MENU_SELECTED_PARTS_NAME_FORMAT", data.name, int{data.level});
}

} // namespace yondel
