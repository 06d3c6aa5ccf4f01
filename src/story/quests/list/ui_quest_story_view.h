#pragma once
#include "core/yondel_behaviour.h"
#include "items/libraries/character_library_model.h"
#include "ui/forward.h"
#include "ui/widget/carousel_list.h"
#include "ui/widget/tabs.h"

namespace yondel {

/// A hero who has a story.
struct StoryQuestData {
    Row<CharacterData> hero;
    bool newFlag = false; // the hero has an unread episode
    bool hasReward = false, isProgress = false;
};

class UIQuestStoryCell : public YondelBehaviour {
public:
    void SetUp(const StoryQuestData& storyData, std::function<void()> onOpened);
    void OnClickIcon();

private:
    Field<Ref<UIItemDataIcon>> icon{"icon"};
    Field<Ref<UILabel>> nameLabel{"nameLabel"};
    Field<Ref<UIStringBadgeController>> newBadge{"newBadge"};
    Field<Ref<SceneObject>> treasureChestSprite{"treasureChestSprite"}, progressIcon{"progressIcon"},
        canAdvanceIcon{"canAdvanceIcon"};
    Handlers<&UIQuestStoryCell::OnClickIcon> handlers;
    Row<CharacterData> hero;
    std::function<void()> ClickAction;
};

/// The page of the quest window that lists the heroes with their stories, one species at a time.
class UIQuestStoryView : public YondelBehaviour {
public:
    /// With `focusNewIcon`, scrolls to the first hero with an unread episode.
    void Setup(bool focusNewIcon);
    /// Keeps the scroll position.
    void Refresh();

private:
    using Species = CharacterLibraryModel::Species;
    void OnCreate() override;
    void ShowHeroes(bool fromStart);
    void ShowBadges();
    bool HasNew(Species species) const;
    void ScrollToNew(std::ptrdiff_t index, std::ptrdiff_t count);

    // One tab for each species, starting with humans.
    Field<std::vector<Ref<UIToggle>>> speciesTabs{"speciesTabs"};
    Field<std::vector<Ref<UIStringBadgeController>>> badgeList{"badgeList"};
    Field<Ref<CarouselTableView>> storyCharacterGrid{"storyCharacterGrid"};
    Field<Template<UIQuestStoryCell>> questStoryCell{"questStoryCell"};
    Field<Ref<UIScrollView>> storyScrollView{"storyScrollView"};
    Field<Ref<SceneObject>> noItemGo{"noItemGo"};
    Tabs<Species> tabs;
    Species lastSelectedRace = Species::Human;
    bool isFocusing = false;
    std::vector<StoryQuestData> storyQuestDataList;
    CarouselList<UIQuestStoryCell, std::size_t> cells; // indices into storyQuestDataList
};

} // namespace yondel
