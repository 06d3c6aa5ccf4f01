#pragma once
#include "items/libraries/character_library_model.h"
#include "menus/guide/guide_list.h"
#include "ui/widget/tabs.h"

namespace yondel {

/// A hero, and whether any of the hero's goals are open.
class UIAdventureGuideCharacterCell : public UIView {
public:
    void InitializeCell(const CharacterLibraryData& data);
    Event<std::uint64_t> ShowCharacterList; // with the hero's base code
    void OnTapCell() { ShowCharacterList(heroCode); }

private:
    void OnAppear() override;
    void UpdateBadgeStatus();

    Field<Ref<UIIcon>> characterIcon{"characterIcon"};
    Field<Ref<SceneObject>> unknownIcon{"unknownIcon"}, disabledMask{"disabledMask"}, progressIcon{"progressIcon"};
    Field<Ref<GuideMarks>> marks{"marks"};
    Handlers<&UIAdventureGuideCharacterCell::OnTapCell> handlers;
    std::uint64_t heroCode = 0;
    bool isKnown = false;
};

/// Lists the guide's heroes by species. A tap on a hero lists the hero's goals.
class UIAdventureGuideCharacter : public YondelBehaviour {
public:
    using Species = CharacterLibraryModel::Species;

    void Connect(UIAdventureGuideList& goalList);
    void ShowSpecies(Species species);
    /// Returns the goals of all heroes.
    AdventurerGuideModel::Goals UpdateAllCharacterTabBadgeStatuses();
    void OpenDetail(std::uint64_t heroCode);
    Event<Species> OnChangeHeroTab;

private:
    void ShowHeroCharacterLibrary(Species species);

    Field<std::vector<Ref<UIToggle>>> speciesTabs{"speciesTabs"};
    Field<std::vector<Ref<GuideMarks>>> speciesMarks{"speciesMarks"};
    Field<Ref<CarouselTableView>> charaTable{"charaTable"};
    Field<Template<UIAdventureGuideCharacterCell>> charaTableCellPrefab{"charaTableCellPrefab"};
    Field<Ref<SceneObject>> heroGrid{"heroGrid"};
    Ref<UIAdventureGuideList> adventureGuideList;
    Tabs<std::size_t> tabs;
    CarouselList<UIAdventureGuideCharacterCell, CharacterLibraryData> heroes;
};

} // namespace yondel
