#pragma once
#include "characters/pickers/ui_character_list_cell.h"
#include "items/inventory/character_inventory.h"
#include "ui/widget/carousel_list.h"
#include "ui/widget/tabs.h"
#include "ui/window/field_window.h"

namespace yondel {

class SpeciesSelector;

/// Lets the player choose one of their characters for another feature, grouped by species. Set it up before opening it.
class UICharacterListWindow : public FieldWindow {
public:
    using Character = Shared<CharacterInventoryInfo>;
    using OnSelected = UICharacterListCell::OnSelected;
    static constexpr std::int32_t SPIECES_THRESHOLD = 20; // species from here on are monsters
    struct Purpose {
        enum_yondelfacility_effect_type::type facilityType{};
        bool isShowPluralDuplicate = false; // if false, lists one character per base code, of the highest rarity
        bool isVisibleLevel = false;
        std::function<bool(const CharacterInventoryInfo&)> disableSelector;
        std::function<std::string(const CharacterInventoryInfo&)> disableTextSelector;
    };

    void Setup(OnSelected onSelectedCharacter, const std::string& titleText, Purpose purpose);
    /// Lists the characters that can use the item.
    void SetupUseExpItem(OnSelected onSelectedCharacter, const StackItem& item);
    void CreateCharacterInfoYondelFacility();
    void CreateCharacterInfoExpItem(const StackItem& item);
    /// Rebuilds the list.
    void ReloadSortAsSpecies(const std::function<void()>& onFinished);
    /// Returns the character's cell, and scrolls to it.
    UICharacterListCell* GetCharacterCell(std::uint64_t baseCharacterCode) const;

    void OnCreate() override;

private:
    enum class TabType { Hero, Monster };
    struct CellContainer {
        Character info;                     // none: an empty place
        std::optional<std::int32_t> header; // the species, if this is a heading
    };
    void OnAppear() override;
    void OnDisappear() override;
    void CreateCharacterInfo(const std::function<bool(const CharacterInventoryInfo&)>& suits);
    void ShowTabs();
    void ShowTab(TabType tab);
    void DrawTable(bool keepsPlace);
    std::vector<CellContainer> CreateTable() const;
    void RefreshTableCell(UICharacterListCell& cell, const CellContainer& place) const;

    Field<Ref<UILabel>> characterListTitle{"characterListTitle"};
    Field<Ref<UIToggle>> heroTabToggle{"heroTabToggle"}, monsterTabToggle{"monsterTabToggle"};
    Field<Ref<UITable>> tabTable{"tabTable"};
    Field<Template<UICharacterListCell>> cellTemplate{"cellTemplate"};
    Field<Ref<UIScrollView>> scrollView{"scrollView"};
    Field<Ref<CarouselTableView>> tableView{"tableView"};
    Field<Ref<SpeciesSelector>> speciesSelector{"speciesSelector"};

    Tabs<TabType> tabs;
    CarouselList<UICharacterListCell, CellContainer> cells;
    std::map<std::int32_t, CharacterInfos> characterInfoDicBySpecies;
    OnSelected onSelected;
    Purpose purpose;
    std::int32_t speciesFilter = 0; // 0: all
    bool isActivateHeroTab = true, isActivateMonsterTab = true;
};

} // namespace yondel
