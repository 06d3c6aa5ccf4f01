#pragma once
#include "story/chapters/story_views.h"
#include "ui/widget/carousel_list.h"
#include "ui/window/field_window.h"

namespace yondel {

/// A hero of the library, or one of the hero's cross stories.
struct CharacterLibraryCrossStoryData {
    std::uint64_t baseCharacterCode = 0;
    bool isKnown = true;
    Row<CharacterStoryData> episode{}; // none: the entry is the hero
};

struct CharacterSeriesStory {
    std::string_view title;
    bool normal = false; // true for the hero's own episodes, false for stories shared with others
    std::vector<Row<CharacterStoryData>> stories{};

    /// The hero's own series comes first, then those shared with other heroes.
    static std::vector<CharacterSeriesStory> Of(std::uint64_t baseCharacterCode);
};

class UICharacterCrossStoryCell : public UIView {
public:
    UICharacterCrossStoryCell(); // defined where the classes of its widgets are complete
    void InitializeCell(const CharacterLibraryCrossStoryData& data, bool showArrow, std::function<void()> onTap);
    void OnTapCell() { SafeInvoke(ShowCrossStoryDetail); }

private:
    void OnAppear() override;
    void UpdateCellStatus();

    Field<Ref<UIItemDataIcon>> icon{"icon"};
    Field<Ref<SceneObject>> unknownIcon{"unknownIcon"}, disabledMask{"disabledMask"}, lockImage{"lockImage"},
        arrow{"arrow"};
    Field<Ref<UILabel>> newLabel{"newLabel"};
    Handlers<&UICharacterCrossStoryCell::OnTapCell> handlers;

    CharacterLibraryCrossStoryData cellData;
    std::function<void()> ShowCrossStoryDetail;
};

class UICrossStorySeries : public YondelBehaviour {
public:
    UICrossStorySeries(); // defined where the classes of its widgets are complete
    void SetUp(const CharacterSeriesStory& series);

private:
    Field<Ref<UILabel>> title{"title"};
    Field<Ref<UITable>> table{"table"};
    Field<Template<UICharacterCrossStoryCell>> storyCell{"storyCell"};
    CellList<UICharacterCrossStoryCell> cells;
};

/// Lists the heroes by species, and for a selected hero the stories shared with others.
class UICrossStory : public UIView {
public:
    UICrossStory(); // defined where the classes of its widgets are complete
    /// For a hero without cross stories, shows the list of all heroes of the same species instead.
    void OpenSelectCharacterDetail(const CharacterData& hero);
    /// `species` is a CharacterLibraryModel::Species, from Human to Ancient.
    void OnClickSpecies(int species);
    /// Carries the selected hero; null when the list of a species is shown.
    Event<Row<CharacterData>> OnChangeSelectCharacterData;

private:
    void OnAppear() override;
    void OpenDetail(const CharacterLibraryCrossStoryData& data);
    void UpdateSpeciesBadge();
    void ShowSeriesTable(bool isShown);

    // One entry for each species.
    Field<std::vector<Ref<SceneObject>>> speciesMarks{"speciesMarks"};
    Field<std::vector<Ref<UILabel>>> speciesBadgeList{"speciesBadgeList"};
    Field<Ref<SceneObject>> heroesRoot{"heroesRoot"}, seriesRoot{"seriesRoot"};
    Field<Ref<CarouselTableView>> crossTable{"crossTable"};
    Field<Template<UICharacterCrossStoryCell>> heroCell{"heroCell"};
    Field<Ref<UITable>> seriesTable{"seriesTable"};
    Field<Template<UICrossStorySeries>> crossStorySeries{"crossStorySeries"};
    Field<Ref<UILabel>> characterLabel{"characterLabel"};
    Handlers<&UICrossStory::OnClickSpecies> handlers;

    CarouselList<UICharacterCrossStoryCell, CharacterLibraryCrossStoryData> heroes;
    CellList<UICrossStorySeries> rows;
};

/// Shows one cross story. After receiving its reward, the player can watch it again.
class UICrossStoryDetailWindow final : public FieldWindow {
public:
    UICrossStoryDetailWindow(); // defined where the classes of its widgets are complete
    void SetUp(Row<CharacterStoryData> episode);
    void PlayLog();

private:
    void SetTemporarilyHideWindow(bool isHidden);

    Field<Ref<StoryDetails>> details{"details"};
    Field<Ref<UIItemDataIcon>> icon{"icon"};
    Field<Ref<UIButton>> logButton{"logButton"};
    Handlers<&UICrossStoryDetailWindow::PlayLog> handlers;

    Row<CharacterStoryData> crossStoryData;
};

} // namespace yondel
