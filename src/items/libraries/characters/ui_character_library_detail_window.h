#pragma once
#include "items/libraries/characters/library_forms.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/widget/tabs.h"
#include "ui/window/field_window.h"

namespace yondel {

class CharacterAttribute;
class CharacterStats;
class CharacterWindow;
class LibraryModelPreview;
class UICharacterCellSmall;
class UICharacterColosseumOperation;
class UICharacterEquipmentLibrary;
class UIMonsterAcquisition;
class UISkillInfo;

/// The details of a hero, monster, NPC or boss in the library.
class UICharacterLibraryDetailWindow : public FieldWindow {
public:
    enum class Tab { Attribute, Ability, Skill, Habitat, ColosseumOperation, Equipments };
    UICharacterLibraryDetailWindow(); // in the source file, where the widget classes are complete

    /// Opens the window at its first tab.
    static void Show(const CharacterLibraryData& data);
    /// `targetRarity`: the form that is shown first for a monster; 0 for the highest that the player knows.
    void SetUp(const CharacterLibraryData& data, std::int32_t targetRarity = 0);
    /// Also shows the button that leads to the character window.
    void SetUpWithSwitchCharacterWindow(const CharacterLibraryData& data, std::int32_t targetRarity);
    /// Refreshes the tab, or opens the first one if the entry doesn't have this tab.
    void ToggleToTab(Tab tab);
    void ToggleToAttributeTab() { ToggleToTab(Tab::Attribute); }
    /// Raised when the player closes the window.
    Event<> OnClickCloseAction;

    void OnClickStory() { OpenStory(false); }
    void OnClickCrossStory() { OpenStory(true); }
    void OnClickTestVoice();
    void OnClickReview();
    void ShowEvolutionInfoView();
    void OnClickChangeName();
    void OnClickStyleButton();
    void OnClickPreview() { SwitchPreviewMode(true); }
    void SwitchCharacterWindow();
    void OnClickClose() override;
    void Close() override;
    void OnCreate() override;

private:
    using Character = LibraryForms::Character;
    using Category = CharacterLibraryModel::LibraryCategory;

    void OnAppear() override;
    void OnDisappear() override;
    void OfferTabsAndButtons();
    void ListForms();
    void SelectForm(const Character& form);
    void ShowModel(bool resetCam);
    void ShowPerson(const std::string& name, Row<PersonTableData> person);
    void ShowTab(Tab tab);
    void RefreshStoryStatus();
    void OpenStory(bool isCross);
    void EnableSwitchButton();
    void HandOverTo(CharacterWindow& characters);
    void SwitchPreviewMode(bool on);
    void OnCharactersUpdated(const std::vector<CharacterInventoryInfo*>& updated);

    Field<std::vector<Ref<UIToggle>>> tabToggles{"tabToggles"}; // in the order of Tab
    Field<Ref<CharacterAttribute>> attributeView{"characterAttributeView"};
    Field<Ref<CharacterStats>> abilityView{"characterAbilityView"};
    Field<Ref<UISkillInfo>> skillInfoView{"skillInfoView"};
    Field<Ref<UIMonsterAcquisition>> habitatView{"monsterAcquisitionView"};
    Field<Ref<UICharacterColosseumOperation>> colosseumOperationView{"colosseumOperationView"};
    Field<Ref<UICharacterEquipmentLibrary>> equipmentView{"characterEquipmentLibraryView"};
    Field<Ref<LibraryModelPreview>> preview{"modelPreview"};
    Field<Ref<SceneObject>> frontUIRoot{"FrontUIRoot"}, rarityListView{"characterRarityListView"};
    Field<Ref<UILabel>> characterNameLabel{"characterNameLabel"}, cvLabel{"cvLabel"};
    Field<std::vector<Ref<UISprite>>> rarityStars{"rarityStars"};
    Field<Ref<UITable>> rarityStarsTable{"rarityStarsTable"}, thumbnailTable{"characterThumbnailTable"};
    Field<Template<UICharacterCellSmall>> smallCharacterCellBase{"smallCharacterCellBase"};
    Field<Ref<UIButton>> storyButton{"storyButton"}, crossStoryButton{"crossStoryButton"}, voiceButton{"voiceButton"},
        previewButton{"previewButton"}, evolutionChartButton{"evolutionChartButton"},
        reviewButton{"characterReviewButton"}, styleButton{"styleButton"},
        changeNameButton{"characterChangeNameButton"}, switchButton{"switchCharacterWindowButton"};
    Field<Ref<UINotificationBadgeController>> storyNotification{"characterStoryNotification"},
        crossStoryNotification{"characterCrossStoryNotification"};
    using Self = UICharacterLibraryDetailWindow;
    Handlers<&Self::OnClickStory, &Self::OnClickCrossStory, &Self::OnClickTestVoice, &Self::OnClickReview,
        &Self::ShowEvolutionInfoView, &Self::OnClickChangeName, &Self::OnClickStyleButton, &Self::OnClickPreview,
        &Self::SwitchCharacterWindow>
        handlers;

    Tabs<Tab> tabs;
    CellList<UICharacterCellSmall> smallCells;
    CharacterLibraryData entry;
    LibraryForms forms;
    Character characterInfo; // the shown form; none for an NPC
    std::uint32_t personCode = 0;
};

} // namespace yondel
