/*
 * Declares the grid cell and the window that fills it. The window makes one CellData for each
 * character it lists, SpeciesGrid arranges them with headings, and the cell turns a place into
 * icon, masks and badge. The cell knows nothing of the smithy: it just runs the action that the
 * window gave it.
 */
#pragma once
#include "items/icons/species_grid.h"
#include "masterdata/item_data.h"
#include "ui/forward.h"
#include "ui/widget/badge.h"
#include "ui/widget/carousel_list.h"
#include "ui/widget/tabs.h"
#include "ui/window/field_window.h"

namespace yondel {

/// A cell of the grid: a character, the heading of a species, or empty.
class UIEquipSmithingFromMaterialSelectCharacterCell : public YondelBehaviour {
public:
    enum class CharacterStatus { Possession, NonPossession, Unknown };
    struct CellData {
        Row<CharacterData> characterData;
        // This default also covers places without an entry, which keeps them from reacting to
        // taps.
        CharacterStatus characterStatus = CharacterStatus::NonPossession;
        UINotificationBadge::BadgeType badgeType{};
    };
    /// The cell ignores taps if the player doesn't have the character.
    void Setup(const SpeciesPlace<CellData>& place, std::function<void()> onClick);
    void OnClickCell() { SafeInvoke(actionOnClickCell); }

private:
    Field<Ref<UIItemDataIcon>> icon{"icon"};
    Field<Ref<UILabel>> headerLabel{"headerLabel"};
    Field<Ref<SceneObject>> container{"container"}, defaultIconMask{"defaultIconMask"}, disableMask{"disableMask"};
    Field<Ref<UINotificationBadgeController>> badgeController{"badgeController"};
    Handlers<&UIEquipSmithingFromMaterialSelectCharacterCell::OnClickCell> handlers;
    // Null unless the character is owned, which is why OnClickCell goes through SafeInvoke.
    std::function<void()> actionOnClickCell;
};

/// Lists the heroes and monsters whose equipment needs a material. A tap on one opens the smithy.
class UIEquipSmithingFromMaterialSelectCharacterWindow : public FieldWindow {
public:
    void Setup(Row<StackItem> material);

private:
    using Cell = UIEquipSmithingFromMaterialSelectCharacterCell;
    enum class TabType { Hero, Beast };
    void OnCreate() override;
    void OnAppear() override { HideWhileOpen({WindowIndex::CharacterLibraryWindow}); }
    // Static because it reads the shared models and master data, not the window.
    static Cell::CellData MakeCellData(std::uint64_t baseCode);
    void DrawCharacterList(TabType tab);
    void OpenCreateEquipmentWindow(std::uint64_t baseCode);

    Field<Template<Cell>> cellPrefab{"cellPrefab"};
    Field<Ref<CarouselTableView>> tableView{"tableView"};
    Field<Ref<UIToggle>> heroTabToggle{"heroTabToggle"}, beastTabToggle{"beastTabToggle"};
    Field<Ref<UILabel>> emptyMessageLabel{"emptyMessageLabel"}, targetMaterialItemLabel{"targetMaterialItemLabel"};
    Field<Ref<UIItemDataIcon>> targetMaterialIcon{"targetMaterialIcon"};
    Tabs<TabType> tabs;
    // Contains headings and gaps as well as characters, so a position here is no index into
    // baseCodes.
    CarouselList<Cell, SpeciesPlace<Cell::CellData>> cells;
    // Holds heroes and monsters together; each draw filters it by tab. Setup must fill it before
    // it selects a tab.
    std::vector<std::uint64_t> baseCodes;
};

} // namespace yondel
