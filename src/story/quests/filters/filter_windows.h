#pragma once
#include "items/filters/mask_group.h"
#include "story/quests/filters/quest_filter_model.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class QuestTaskMask : public MaskGroup {};
class QuestStateMask : public MaskGroup {};

/// Edits a copy of one of the quest filters. The changes take effect when the player confirms them.
class QuestFilterWindow : public FieldWindow {
public:
    void Setup(const QuestCategories& newCategories, QuestFilterModel::FilterType filterCategory);
    void OnClickOk();
    void OnClickReset();
    void OnClickClose() override;

protected:
    /// Shows the settings of the edited copy.
    virtual void ShowChoices() = 0;

    QuestCategories categories;
    QuestFilterInfo nextFilterInfo;

private:
    void OnAppear() override;
    void Save();

    Handlers<&QuestFilterWindow::OnClickOk, &QuestFilterWindow::OnClickReset> handlers;
    Shared<QuestFilterInfo> currentFilterInfo;
};

/// Filters by species, task, state and place.
class UIQuestSortFilterWindow final : public QuestFilterWindow {
public:
    UIQuestSortFilterWindow();
    /// A second tap removes the choice.
    void OnClickSelectedSpecies(int species);
    void OnClickResetDistribution();
    void OnClickCurrentLocation();

private:
    void OnCreate() override;
    void ShowChoices() override;
    void ChooseSpecies(std::int32_t species);
    void ChooseRegion(const std::string& name);
    void ChooseArea(const std::string& name);
    void ShowDestination();
    /// The destinations of the quests in the selected species' land.
    std::vector<QuestInfo::QuestDestinationData> Destinations() const;

    Field<Ref<MaskGroup>> raceMask{"raceMask"};
    Field<Ref<QuestTaskMask>> clearTypeMask{"clearTypeMask"};
    Field<Ref<QuestStateMask>> questStateMask{"questStateMask"};
    Field<Ref<UIButton>> destinationAllButton{"destinationAllButton"};
    Field<std::vector<Ref<UIButton>>> speciesButtons{"speciesButtons"}; // indexed by species; 0: all other lands
    Field<Ref<UIPopupList>> regionPopupList{"regionPopupList"}, areaPopupList{"areaPopupList"};
    Handlers<&UIQuestSortFilterWindow::OnClickSelectedSpecies, &UIQuestSortFilterWindow::OnClickResetDistribution,
        &UIQuestSortFilterWindow::OnClickCurrentLocation>
        ownHandlers;
    std::int32_t currentTab = QuestFilterInfo::speciesNoneCode;
};

/// An event's banner as an option.
class UIQuestEventFilterCell final : public YondelBehaviour {
public:
    void Setup(std::uint64_t newBannerId, bool isChosen, std::function<void()> newOnClick);
    void OnClickBanner() { SafeInvoke(onClick); }

private:
    Field<Ref<SceneObject>> bannerRoot{"bannerRoot"}, chosenMark{"chosenMark"};
    Handlers<&UIQuestEventFilterCell::OnClickBanner> handlers;
    std::optional<std::uint64_t> bannerId;
    std::function<void()> onClick;
};

/// Filters by task, state and event.
class UIQuestSortEventFilterWindow final : public QuestFilterWindow {
public:
    UIQuestSortEventFilterWindow();

private:
    void ShowChoices() override;

    Field<Ref<QuestTaskMask>> clearTypeMask{"clearTypeMask"};
    Field<Ref<QuestStateMask>> questStateMask{"questStateMask"};
    Field<Ref<UITable>> eventBannerTable{"eventBannerTable"};
    Field<Template<UIQuestEventFilterCell>> eventBannerCell{"eventBannerCell"};
    Field<Ref<SceneObject>> eventFilterDisabledLabel{"eventFilterDisabledLabel"};
    CellList<UIQuestEventFilterCell> bannerCellList;
};

/// Filters by the progress of a hero's story.
class UIQuestSortStoryFilterWindow final : public QuestFilterWindow {
public:
    /// `state` is a StoryState. A second tap removes the choice.
    void OnClickQuestState(int state);

private:
    void ShowChoices() override;

    Field<std::vector<Ref<UIButton>>> storyStateButtons{"storyStateButtons"};
    Handlers<&UIQuestSortStoryFilterWindow::OnClickQuestState> ownHandlers;
};

} // namespace yondel
