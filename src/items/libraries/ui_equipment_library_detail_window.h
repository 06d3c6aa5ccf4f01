#pragma once
#include "items/equipment/ui_equipment_stat_row.h"
#include "ui/layout/cell_list.h"
#include "ui/widget/tabs.h"
#include "ui/window/field_window.h"

namespace yondel {

class UIEquipSmithingSelectMaterialTypeCell;
class UISkillInfoCell;

/// The details of a piece of equipment in the library, with buttons for its equipment board and for the smithy.
class UIEquipmentLibraryDetailWindow : public FieldWindow {
public:
    UIEquipmentLibraryDetailWindow(); // in the source file, where the widget classes are complete

    /// `item` must be a row of the master data.
    static void Open(const ItemData& item);
    using FieldWindow::Open;

    void OnClickEquipmentBoard();
    void OpenEquipmentSmithingWindow();
    void TemporirityDisplay(bool show) override;
    void OnCreate() override;

private:
    enum class Tab { Description, Status, Skill };

    void OnAppear() override;
    void OnDisappear() override;
    void Initialize(const ItemData& item);
    void ShowItem(const ItemData& item);
    void ShowSmithing();
    void UpdateCreateButtonLook();
    void ShowTab(Tab tab);

    Field<Ref<UIItemDataIcon>> itemIcon{"itemIcon"};
    Field<Ref<UILabel>> itemNameLabel{"itemNameLabel"}, itemDescription{"itemDescription"};
    Field<StatRows> statRows{"statRows"};
    Field<std::vector<Ref<UIToggle>>> toggles{"toggles"};
    Field<Ref<SceneObject>> description{"description"}, statuses{"statuses"}, skills{"skills"}, noSkill{"noSkill"},
        smithingMaterials{"smithingMaterials"}, cantProduceObj{"cantProduceObj"};
    Field<std::vector<Ref<UIEquipSmithingSelectMaterialTypeCell>>> smithingMaterialTypeCells{
        "smithingMaterialTypeCells"};
    Field<Ref<UIButton>> createEquipmentButton{"createEquipmentButton"};
    Field<Ref<UITable>> skillGrid{"skillGrid"};
    Field<Template<UISkillInfoCell>> skillInfoCellTemplate{"skillInfoCellTemplate"};
    using Self = UIEquipmentLibraryDetailWindow;
    Handlers<&Self::OnClickEquipmentBoard, &Self::OpenEquipmentSmithingWindow> handlers;

    Tabs<Tab> tabs;
    CellList<UISkillInfoCell> skillCells;
    Row<ItemData> itemData;
    Row<ItemData> cacheData; // the item that was shown before the smithy opened this window; shown again afterwards
    bool isOpenEquipSmithingWindow = false, canProduce = false;
};

} // namespace yondel
