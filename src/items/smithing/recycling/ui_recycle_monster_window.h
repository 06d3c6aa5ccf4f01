#pragma once
#include "characters/cells/character_cells.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/widget/carousel_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class CharacterSortButton;
class UIRecycleResultPreviewCell;
class UIStackItemCount;

/// Why a monster can't be recycled.
enum class RecycleObstacle { None, InParty, Servant, TooRare, Kept };

class UICharacterCellRecycleMonster : public UICharacterCellLargeMulti {
public:
    /// `neededLevel`: the facility level at which a monster that is too rare could be recycled; none if there is no
    /// such level.
    void Show(const Character& monster, RecycleObstacle obstacle, std::optional<int> neededLevel, OnTapped onTap);

private:
    Field<Ref<SceneObject>> rarityLabelRoot{"rarityLabelRoot"};
    Field<Ref<UILabel>> rarityLabel{"rarityLabel"};
};

/// Turns monsters into anima. The requests are sent one after the other.
class UIRecycleMonsterWindow : public FieldWindow {
public:
    using Monster = Shared<CharacterInventoryInfo>;
    void SetUp(Row<YondelFacilityData> facility);
    /// Selects the monster, or deselects it, as a tap does.
    void SetActiveCharacter(std::uint32_t serial);

    void OnClickConfirm();
    void OnClickOpenFilterWindow();

private:
    using This = UIRecycleMonsterWindow;
    void OnCreate() override;
    void OnAppear() override;
    void OnDisappear() override;

    RecycleObstacle ObstacleOf(const Monster& monster) const;
    /// Whether the monster can be recycled: the player still has it, it isn't training, and ObstacleOf names no
    /// obstacle.
    bool MayGo(const Monster& monster) const;
    std::uint64_t PriceOfChosen() const;
    void ResetTable(bool fromStart);
    void RefreshTableCell(UICharacterCellRecycleMonster& cell, const Monster& monster);
    void OnSelect(const Monster& monster);
    void ShowChosen();
    void OnInventoryChanged();
    Routine Recycle(std::vector<Monster> monsters);

    Field<Ref<UIButton>> confirmButton{"confirmButton"};
    Field<Ref<CarouselTableView>> characterTableView{"characterTableView"};
    Field<Template<UICharacterCellRecycleMonster>> cellBase{"cellBase"};
    Field<Ref<UILabel>> inventoryCountLabel{"inventoryCountLabel"}, priceCountLabel{"priceCountLabel"};
    Field<Ref<UITable>> resultTable{"resultTable"};
    Field<Template<UIRecycleResultPreviewCell>> resultCellPrefab{"resultCellPrefab"};
    Field<Ref<CharacterSortButton>> sortButton{"sortButton"};
    Field<Ref<UIStackItemCount>> goldInfo{"goldInfo"};
    Handlers<&This::OnClickConfirm, &This::OnClickOpenFilterWindow> handlers;

    CarouselList<UICharacterCellRecycleMonster, Monster> characterCells;
    CellList<UIRecycleResultPreviewCell> resultCells;
    Row<YondelFacilityData> facilityData;
    std::vector<Monster> selectingCharacters; // in the order of selection
    Running recycling;
};

} // namespace yondel
