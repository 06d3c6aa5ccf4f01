#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"

namespace yondel {

/// One tab of a SpeciesSelector.
class UISpeciesTab : public YondelBehaviour {
public:
    struct Choice {
        std::uint32_t species = 0;
        std::string name;
        Row<IconData> icon{};
    };
    void Show(const Choice& choice, bool isSelected, std::function<void()> onTap);
    void OnClickTab() { SafeInvoke(tapped); }

private:
    Field<Ref<UIIcon>> icon{"icon"};
    Field<Ref<UILabel>> nameLabel{"tabLabel"};
    Field<Ref<SceneObject>> selectedMark{"selectedMark"};
    Handlers<&UISpeciesTab::OnClickTab> handlers;
    std::function<void()> tapped;
};

/// A row of tabs, one for each species. Species 0 stands for all.
class SpeciesSelector : public YondelBehaviour {
public:
    using OnSpecies = std::function<void(std::uint32_t)>;
    /// Also calls `onSelected` for the initial tab. With `preSelectedSpecies` 0 that is the first tab, which stands for
    /// all species if the template has such a tab.
    void Setup(List<LibraryTabData> tabRows, OnSpecies onSelected, std::uint32_t preSelectedSpecies = 0);
    void Setup(
        List<LibraryTabData> tabRows, OnSpecies onSelected, OnSpecies onRefreshed, std::uint32_t preSelectedSpecies);
    /// Offers other choices than species, such as pages.
    void Offer(std::vector<UISpeciesTab::Choice> newChoices, OnSpecies onSelected, std::uint32_t preSelected);
    static std::vector<UISpeciesTab::Choice> ChoicesOf(const std::vector<Row<LibraryTabData>>& tabRows);

    std::uint32_t SelectedSpecies() const { return selectedSpecies; }
    void Refresh() { SafeInvoke(onRefresh, selectedSpecies); }

private:
    void Select(std::uint32_t species);

    Field<bool> showTabAll{"showTabAll"};
    Field<Ref<UITable>> tabTable{"tabTable"};
    Field<Template<UISpeciesTab>> tabTemplate{"tabTemplate"};

    std::vector<UISpeciesTab::Choice> choices;
    CellList<UISpeciesTab> tabs;
    OnSpecies onSpeciesSelected, onRefresh;
    std::uint32_t selectedSpecies = 0;
};

} // namespace yondel
