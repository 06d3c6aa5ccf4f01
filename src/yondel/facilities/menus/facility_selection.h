#pragma once
#include "masterdata/helpers/string_table_helper.h"
#include "ui/forward.h"
#include "yondel/facilities/menus/facility_uses.h"
#include "yondel/facilities/menus/sliding_panel.h"

namespace yondel {

class SelectedMenu;

/// The facility that the player has tapped, and its menu. Two menus take turns, so that one slides out while the other
/// comes; a facility at work has a third.
class FacilitySelection {
public:
    explicit FacilitySelection(UIYondelFacilityEdit& editor) : editor(editor), uses(editor) {}

    FacilityObjectData* Selected() const { return selected.Get(); }
    void Select(FacilityObjectData* facility);
    std::string FacilityName() const;
    /// When its build-up or its work ends; none when it is idle.
    std::optional<std::uint64_t> BusyUntil() const;
    bool IsBuilding() const { return BusyUntil().has_value(); }
    /// The one in whose place the player has just chosen another, once. The editor is closed while he chooses.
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
    /// Whether a button may act: one in each frame, and only with a selection.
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
    std::optional<std::uint64_t> inventoryClosedIn; // a frame; the choice may still come in it
};

/// A part's or a facility's name, with its level where it has several.
template <class Data> std::string NameWithLevel(const Data& data)
{
    if (data.maxLevel == 1) return std::string(data.name);
    return TextOf("DIC_YONDEL_MENU_SELECTED_PARTS_NAME_FORMAT", data.name, int{data.level});
}

} // namespace yondel
