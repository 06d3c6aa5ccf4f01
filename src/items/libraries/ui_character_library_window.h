#pragma once
#include "items/libraries/character_library_model.h"
#include "menus/widgets/field_selecter_views.h"
#include "ui/widget/carousel_list.h"
#include "ui/widget/tabs.h"
#include "ui/window/field_window.h"

namespace yondel {

class SpeciesSelector;
class UICharacterCell;

/// The library of all characters, monsters and items. Other features use it as a picker: the opener sets what a tap on
/// an entry does, and selects a tab.
class UICharacterLibraryWindow : public FieldWindow, public FieldSelecterViews {
public:
    UICharacterLibraryWindow(); // in the source file, where the widget classes are complete

    // ClearAction resets these events and callbacks.
    Event<const CharacterLibraryData&> OnTapCell;
    Event<> OnTapDefaultDeckLeader, OnTapNonUseServant;
    /// Known entries for which this returns true are greyed out.
    std::function<bool(const CharacterLibraryData&)> isClosed;

    void ToggleToHeroTab() { tabs.Select(LibraryTabType::Hero); }
    void ToggleToBeastTab() { tabs.Select(LibraryTabType::Monster); }
    void ShowOnlyMonsters();
    /// Does nothing for entries that the player doesn't know, except for heroes.
    static void OpenDetail(const CharacterLibraryData& entry);

    void OnClickEquipmentFilter();
    void OnClickDefaultDeckLeaderButton() { OnTapDefaultDeckLeader(); }
    void OnClickNonUseServantButton() { OnTapNonUseServant(); }
    void OnClickClose() override;
    void ClearAction() override;
    void OnCreate() override;

private:
    enum class LibraryTabType { Hero, Monster, Vip, Material, Equipment, Boss };
    using Category = CharacterLibraryModel::LibraryCategory;

    void OnAppear() override;
    void ShowTab(LibraryTabType tab);
    void ShowHeroes(std::size_t speciesTab);
    void ShowMonsters();
    void ShowMaterialPages();
    void ShowMaterials(std::uint32_t page);
    void ShowEquipment();
    void ShowSpecies(Category category, std::uint32_t species);
    void ShowEntries(CharacterLibraryModel::Entries entries);

    Field<std::vector<Ref<UIToggle>>> tabToggles{"tabToggles"}, speciesToggles{"speciesToggles"};
    Field<Ref<TweenScale>> tabCommonTweenScale{"tabCommonTweenScale"};
    Field<std::vector<Ref<TweenScale>>> tabTweens{"libraryWindowTabTweenScaleList"};
    Field<Ref<SceneObject>> speciesTab{"speciesTab"}, paginationRoot{"paginationRoot"};
    Field<Ref<SpeciesSelector>> beastSpeciesSelector{"beastSpeciesSelector"}, materialPages{"paginations"},
        materialSpeciesSelector{"materialSpeciesSelector"};
    Field<Ref<UIFilterButton>> equipmentFilterButton{"equipmentFilterButton"};
    Field<Ref<CarouselTableView>> table{"table"};
    Field<Template<UICharacterCell>> cellTemplate{"cellTemplate"};
    using Self = UICharacterLibraryWindow;
    Handlers<&Self::OnClickEquipmentFilter, &Self::OnClickDefaultDeckLeaderButton, &Self::OnClickNonUseServantButton>
        handlers;

    Tabs<LibraryTabType> tabs;
    Tabs<std::size_t> heroSpecies;
    std::map<std::uint32_t, std::uint32_t> materialSpeciesByPage; // the species tab that was last open on each page
    CarouselList<UICharacterCell, CharacterLibraryData> cells;
};

} // namespace yondel
