#pragma once
#include "items/equipment/lists/ui_equip_cell.h"
#include "ui/widget/carousel_list.h"
#include "ui/window/field_window.h"

namespace yondel {

/// What could go into a slot or an auxiliary place, each with how it differs from what is there. It stands beside the
/// list that opened it.
class UIEquipSelectListWindow : public FieldWindow {
public:
    using Equipment = Shared<EquipmentInventoryInfo>;
    struct Choice {
        std::optional<ArmorParam> currentArmorParam{}; // none: the place is empty
        std::vector<Equipment> selectableEquipments{};
        bool isAuxiliary = false, isOnlyShowEquipmentInfo = false;
        /// With none the player takes out what is there.
        std::function<void(const Equipment&)> onSelectEquipment{};
        /// He has closed a list that only shows.
        std::function<void()> onClickClose{};
        /// Told once, however this choice ends.
        std::function<void()> onClosed{};
    };
    /// It doesn't come up when the opener has gone while it loaded.
    static void OpenFor(const Tracked& opener, Choice choice);
    void SetUp(Choice newChoice);
    /// None outside of what is seen of the list.
    UIEquipmentSelectCell* GetCell(std::size_t index) const;

    /// OnClickCancel.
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
