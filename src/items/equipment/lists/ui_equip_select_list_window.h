#pragma once
#include "items/equipment/lists/ui_equip_cell.h"
#include "ui/widget/carousel_list.h"
#include "ui/window/field_window.h"

namespace yondel {

/// Lists the equipment that could go into an equipment slot or a place for auxiliary equipment, compared with what is
/// there now. Opens beside the list from which it comes.
class UIEquipSelectListWindow : public FieldWindow {
public:
    using Equipment = Shared<EquipmentInventoryInfo>;
    struct Choice {
        std::optional<ArmorParam> currentArmorParam{}; // none when the place is empty
        std::vector<Equipment> selectableEquipments{};
        bool isAuxiliary = false, isOnlyShowEquipmentInfo = false;
        /// Called with none when the player empties the place.
        std::function<void(const Equipment&)> onSelectEquipment{};
        /// Called when the player closes a list that only shows equipment.
        std::function<void()> onClickClose{};
        /// Called once when the choice ends, for whatever reason.
        std::function<void()> onClosed{};
    };
    /// Doesn't open when `opener` is gone by the time the window has loaded.
    static void OpenFor(const Tracked& opener, Choice choice);
    void SetUp(Choice newChoice);
    /// None for an entry that is scrolled out of view.
    UIEquipmentSelectCell* GetCell(std::size_t index) const;

    /// The handler of the cancel button.
    void OnClickClose() override;
    void OnClickRemoveButton() { Select({}); }
    void Close() override;

private:
    void OnDisappear() override;
    void Select(const Equipment& equipment) const;

    Field<Ref<CarouselTableView>> table{"table"};
    Field<Template<UIEquipmentSelectCell>> cellBase{"cellBase"};
    Field<Ref<UILabel>> titleLabel{"titleLabel"}, descriptionLabel{"descriptionLabel"};
    Field<Ref<SceneObject>> RemoveButtonRoot{"RemoveButtonRoot"};
    Field<std::string> titleChoiceKey{"titleChoiceKey"}, titleShowListKey{"titleShowListKey"};
    Handlers<&UIEquipSelectListWindow::OnClickRemoveButton> handlers;

    Choice choice;
    CarouselList<UIEquipmentSelectCell, Equipment> cells;
};

} // namespace yondel
