#pragma once
#include "core/shared.h"
#include "items/smithing/forge/smithing_recipes.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class UIEquipCell;

/// The main and the sub equipment of one rarity.
class UIProvidableEquipmentCell : public YondelBehaviour {
public:
    void Setup(const std::vector<Row<ItemData>>& pieces);

private:
    Field<Ref<UILabel>> itemName0{"itemName0"}, itemName1{"itemName1"};
    Field<Ref<UIItemDataIcon>> icon0{"icon0"}, icon1{"icon1"};
};

/// Lists the equipment that the smithy can make for a hero.
class UIProvidableEquipmentsWindow : public FieldWindow {
public:
    /// Closes the window `from` and reopens it afterwards.
    static void Show(const std::vector<Row<ItemData>>& items, std::optional<WindowIndex> from = {});
    void Initialize(const std::vector<Row<ItemData>>& items);

private:
    Field<Ref<UITable>> createdListTable{"createdListTable"};
    Field<Template<UIProvidableEquipmentCell>> uiProvidableEquipmentCell{"uiProvidableEquipmentCell"};
    CellList<UIProvidableEquipmentCell> cells;
};

/// A piece of equipment that a hero wears, with a button for what the smithy can make in its place.
class UIEquipSmithingSelectPositionCell : public YondelBehaviour {
public:
    /// Returns false and changes nothing if the hero doesn't wear such equipment.
    bool Setup(const Shared<CharacterInventoryInfo>& hero, const EquipSmithingCharacterPositionInfo& positionInfo);
    void OnClickOpenProvidableEquipmentsList();

private:
    Field<Ref<UIEquipCell>> equipCell{"equipCell"};
    Handlers<&UIEquipSmithingSelectPositionCell::OnClickOpenProvidableEquipmentsList> handlers;
    std::vector<Row<ItemData>> producible;
};

class UIEquipSmithingSelectPositionWindow : public FieldWindow {
public:
    /// `positionInfos` must have one entry for each cell and for each piece of equipment that the hero wears.
    void Setup(const Shared<CharacterInventoryInfo>& hero,
        const std::vector<EquipSmithingCharacterPositionInfo>& positionInfos);

private:
    Field<Ref<UIItemDataIcon>> characterIcon{"characterIcon"};
    Field<std::vector<Ref<UIEquipSmithingSelectPositionCell>>> cells{"cells"};
};

class UIEquipSmithingCompleteItemCell : public YondelBehaviour {
public:
    void Setup(const ItemData& item, std::function<void()> onClick);
    void OnClick() { SafeInvoke(clicked); }

private:
    Field<Ref<UIItemDataIcon>> itemIcon{"itemIcon"};
    Handlers<&UIEquipSmithingCompleteItemCell::OnClick> handlers;
    std::function<void()> clicked;
};

/// Shows the equipment that the smithy has finished.
class UIEquipSmithingCompleteWindow : public FieldWindow {
public:
    static void Show(const std::vector<std::uint64_t>& itemCodes);
    void Setup(const std::vector<std::uint64_t>& itemCodes);
    void OpenDetail(const ItemData& item);
    void OnClickDetailConFirm() { UIUtility::SetActive(detailRoot, false); }

private:
    void OnAppear() override { BlurWhileOpen(); }
    void OnDisappear() override;

    Field<Ref<UIGrid>> cellTable{"cellTable"};
    Field<Template<UIEquipSmithingCompleteItemCell>> cellPrefab{"cellPrefab"};
    Field<Ref<SceneObject>> detailRoot{"detailRoot"};
    Field<Ref<UILabel>> atkLabel{"atkLabel"}, mAtkLabel{"mAtkLabel"}, defLabel{"defLabel"}, mDefLabel{"mDefLabel"},
        vitLabel{"vitLabel"}, agiLabel{"agiLabel"}, intelligenceLabel{"intelligenceLabel"}, hitLabel{"hitLabel"},
        equipmentNameLabel{"equipmentNameLabel"}, defaultAwakeLevelLabel{"defaultAwakeLevelLabel"};
    Field<Ref<UIItemDataIcon>> uiIcon{"uiIcon"};
    Handlers<&UIEquipSmithingCompleteWindow::OnClickDetailConFirm> handlers;
    CellList<UIEquipSmithingCompleteItemCell> cellList;
};

} // namespace yondel
