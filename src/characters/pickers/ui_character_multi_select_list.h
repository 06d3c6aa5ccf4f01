#pragma once
#include "items/inventory/character_inventory.h"
#include "items/inventory/character_sorting.h"
#include "ui/forward.h"
#include "ui/ui_view.h"
#include "ui/widget/carousel_list.h"

namespace yondel {

class CharacterSortButton;
class UICharacterCellLargeMulti;

/// A list in which the player selects several characters. The selection is stored apart from the cells, which are
/// reused.
class UICharacterMultiSelectList : public UIView {
public:
    using SortType = CharacterSorting::InventorySortType;
    /// Which characters can't be selected.
    struct TapChecks {
        bool favorite = false, inTeam = false, inTraning = false, inWarDefense = false, inArenaDefense = false,
             selectedAvatar = false, selectedServant = false;
        static TapChecks All() { return {true, true, true, true, true, true, true}; }
    };
    TapChecks tapCheck;
    /// Called with the selection after every tap, when Setup preselects characters, and when a selected character can
    /// no longer be picked.
    std::function<void(const CharacterInfos&)> onTapCallBack;

    /// Without `infoList` all owned characters are listed. Those of `forceSelectList` are preselected.
    void Setup(std::optional<std::uint32_t> selectableNum, CharacterInfos infoList, SortType sort = {},
        const CharacterInfos& forceSelectList = {}, std::function<void(CharacterInfos&)> forceSort = {});
    /// The selected characters, in the order of the taps.
    const CharacterInfos& GetSelectedInfoList() const { return selected; }
    bool UpdateCellCanTap(const CharacterInventoryInfo& info) const;
    /// Removes characters from the selection that can't be selected any more. Returns whether there were any.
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
