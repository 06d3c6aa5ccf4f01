#pragma once
#include "items/inventory/character_inventory.h"
#include "items/inventory/character_sorting.h"
#include "ui/forward.h"
#include "ui/ui_view.h"
#include "ui/widget/carousel_list.h"

namespace yondel {

class CharacterSortButton;
class UICharacterCellLargeMulti;

/// A list in which the player picks several characters. The selection is kept apart from the cells, which come and go.
class UICharacterMultiSelectList : public UIView {
public:
    using SortType = CharacterSorting::InventorySortType;
    /// Who can't be picked.
    struct TapChecks {
        bool favorite = false, inTeam = false, inTraning = false, inWarDefense = false, inArenaDefense = false,
             selectedAvatar = false, selectedServant = false;
        static TapChecks All() { return {true, true, true, true, true, true, true}; }
    };
    TapChecks tapCheck;
    /// Told the selection after every tap.
    std::function<void(const CharacterInfos&)> onTapCallBack;

    /// Without candidates all that the player owns are offered. Those of `forceSelectList` are picked already.
    void Setup(std::optional<std::uint32_t> selectableNum, CharacterInfos infoList, SortType sort = {},
        const CharacterInfos& forceSelectList = {}, std::function<void(CharacterInfos&)> forceSort = {});
    /// In the order of the taps.
    const CharacterInfos& GetSelectedInfoList() const { return selected; }
    bool UpdateCellCanTap(const CharacterInventoryInfo& info) const;
    /// Of those who are picked. Answers whether there were any.
    bool DropWhoCantBePicked();
    void ResetTable();
    void OnClickOpenFilterWindow();

    void OnCreate() override;

private:
    using Character = Shared<CharacterInventoryInfo>;
    void OnAppear() override;
    void OnDisappear() override;
    CharacterInfos FilteredCandidates() const;
    void Show(CharacterInfos entries);
    void RefreshTableCell(UICharacterCellLargeMulti& cell, const Character& character);
    void Toggle(const Character& character);
    void TellSelection();

    Field<Template<UICharacterCellLargeMulti>> cellTemplate{"cellTemplate"};
    Field<Ref<UIScrollView>> scrollView{"scrollView"};
    Field<Ref<CarouselTableView>> carouselTableView{"carouselTableView"};
    Field<Ref<UIFilterButton>> filterButton{"filterButton"};
    Field<Ref<CharacterSortButton>> sortButton{"sortButton"};
    Handler<&UICharacterMultiSelectList::OnClickOpenFilterWindow> clickFilter;

    CarouselList<UICharacterCellLargeMulti, Character> cells;
    CharacterInfos candidates, selected;
    std::optional<std::uint32_t> limit;
    SortType sortType{};
    std::function<void(CharacterInfos&)> reorder;
};

} // namespace yondel
