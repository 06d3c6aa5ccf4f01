#pragma once
#include "menus/guide/guide_character_page.h"
#include "ui/window/field_window.h"

namespace yondel {

/// The adventurers' guide, with a tab each for goals of heroes, of travelling, and all others.
class UIAdventurerGuideWindow : public FieldWindow {
public:
    using TabType = AdventurerGuideInfo::TabType;

    static void OpenAdventureGuideWindow();
    /// Opens the guide for its tutorial, on the page of the first species of which the player has created an avatar.
    static void OpenAdventureGuideWindowForTutorial();
    void SetUp();
    void CharacterTab() { tabs.Select(TabType::Character); }
    void TravelTab() { tabs.Select(TabType::Travel); }
    void OtherTab() { tabs.Select(TabType::Other); }

    Field<Ref<UIToggle>> TravelPageTab{"travelPageTab"}, OtherPageTab{"otherPageTab"};

private:
    void OnCreate() override;
    void OnAppear() override;
    void ShowPage(TabType tab);
    void UpdateTabBadgeStatus();
    void OnRewardWindowClose();
    void SetFirstSpeciesTab();

    Field<Ref<UIToggle>> topPageTab{"topPageTab"};
    Field<Ref<TweenScale>> tabCommonTweenScale{"tabCommonTweenScale"};
    // in the order of TabType
    Field<std::vector<Ref<TweenScale>>> storyWindowTabTweenScaleList{"storyWindowTabTweenScaleList"};
    Field<Ref<GuideMarks>> characterMarks{"characterMarks"}, travelMarks{"travelMarks"}, otherMarks{"otherMarks"};
    Field<Ref<SceneObject>> headerRoot{"headerRoot"}, allClearLabelObject{"allClearLabelObject"};
    Field<Ref<UIAdventureGuideCharacter>> characterRoot{"characterRoot"};
    Field<Ref<UIAdventureGuideList>> adventureGuideList{"adventureGuideList"};
    Tabs<TabType> tabs;
};

} // namespace yondel
