#pragma once
#include "battle/formations/editor/ui_team_formation.h"
#include "battle/formations/editor/ui_team_formation_character_list.h"
#include "characters/menu/character_tab_badges.h"
#include "core/ui_utility.h"
#include "items/inventory/character_inventory.h"
#include "items/inventory/character_sorting.h"
#include "protocol/items_forward.h"
#include "ui/widget/carousel_list.h"
#include "ui/widget/tabs.h"
#include "ui/window/field_window.h"
#include "ui/window/temporarily_hide.h"

namespace yondel {

class UIColosseumTeamFormation;
class UIColosseumTeamFormationCharacterList;
class CharacterDisplayPanel;
class CharacterSortButton;
class CharacterStats;
class EquipmentInventoryInfo;
class UICharacterCellBase;
class UICharacterCellLarge;
class UICharacterCellSmall;
class UICharacterEvolution;
class UICharacterLimitBreak;
class UICharacterOutfit;
class UIEquipmentListController;
class UILevelUp;
class UIMenuTutorialButton;
class UISkillInfo;
class UIStackItemCount;
struct TowerStructData;

/// The player's heroes and monsters: a list, the selected character, and tabs for everything that can be done with it.
/// After opening, select a tab or one of the team formation modes:
///     WindowManager::CreateAndOpen<&CharacterWindow::ToggleToStatsTab>();
class CharacterWindow : public FieldWindow,
                        public CharacterWindowTemporarilyHideInfo::Target,
                        private CharacterTabBadges {
public:
    using Character = Shared<CharacterInventoryInfo>;
    enum class Tab { TeamFormation, States, Equipment, Skill, LevelUp, Evolution, LimitBreak, Outfit };
    enum class PageStatus {
        Active,
        Inactive,      // can't be selected
        Inoperability, // read-only
    };
    /// The character window; none unless it is open.
    static CharacterWindow* Active();

    // The mode of the window. Opening the window resets it.
    bool IsColosseum = false;       // the formation tab edits a deck
    bool IsReplay = false;          // the deck of a replay is shown
    bool IsSelectDuel = false;      // lent characters are listed
    bool IsSpecialEditMode = false; // a team for one kind of battle is edited
    std::uint32_t BattleInstanceID = 0;

    // Tabs. With `fromFieldScene`, closing the window returns to the field instead of the game menu.
    Tab CurrentTab() const { return currentTab; }
    void ToggleToTeamFormation(bool fromFieldScene, std::uint64_t newRegulationId);
    void ToggleToStatsTab() { tabs.Select(Tab::States); }
    void ToggleToEquipmentInfoTab(bool fromFieldScene) { ToggleTo(Tab::Equipment, fromFieldScene); }
    /// Selects the tab at once and this character after a short delay.
    void ToggleToEquipmentInfoTabOf(std::uint64_t baseCharacterCode);
    void ToggleToSkillInfoTab() { tabs.Select(Tab::Skill); }
    void ToggleToLevelUpTab(bool fromFieldScene) { ToggleTo(Tab::LevelUp, fromFieldScene); }
    void ToggleToCharacterEvolutionTab(bool fromFieldScene) { ToggleTo(Tab::Evolution, fromFieldScene); }
    void ToggleToCharacterLimitBreakTab() { tabs.Select(Tab::LimitBreak); }
    /// Opens the outfit tab for `character`, or else for the selected one. The given costume is tried on.
    void ShowCharacterOutfitView(const Character& character = {},
        std::optional<std::uint64_t> selectPremiumCostumeItemCode = {}, int delayFrame = 0);
    Event<> OnEvolutionView, OnEquipView;
    void RefreshSkillInfoView() { SetUpView(Tab::Skill); }
    void UpdateEquipInfoListView() { SetUpView(Tab::Equipment); }
    void ShowRuneConfirmWindow(const Shared<EquipmentInventoryInfo>& equipMaterial);
    void UpdateBadgeAll();

    // The list of characters.
    CharacterSorting::InventorySortKey GetSortKey() const;
    /// Rebuilds the list and shows the selected character again. `reposition` scrolls to it.
    void SetupCharacterLists(bool reposition);
    /// Call this after a change of sort order or filter: it also updates the lists of the formation tabs.
    void ResetCells();
    const Character& ActiveCharacterInfo() const { return activeCharacterInfo; }
    /// Selects and shows the character, and clears the filter if that hides it. For an unknown serial it selects the
    /// first character in the list.
    void ReSetActiveCharacter(std::uint32_t serial);
    void ChangeSelectCharacter(std::uint64_t baseCharacterCode) { ChangeAndCheckSelectCharacter(baseCharacterCode); }
    /// False when none with this base code is listed.
    bool ChangeAndCheckSelectCharacter(std::uint64_t baseCode);
    void OnStyleWindowClose(const Character& lastSelectedCharacter);
    bool IsTeamFormaitonCharacterListMode() const { return currentTab == Tab::TeamFormation; }
    bool IsLargeCellCharacterListMode() const { return !IsTeamFormaitonCharacterListMode() && IsListView(); }
    bool IsSmallCellCharacterListMode() const { return !IsTeamFormaitonCharacterListMode() && !IsListView(); }
    static bool IsListView() { return isLastListView; }
    void ToggleToSpecificCharacterListView(bool toggleListView);
    void ToggleToCharacterListView() { ToggleToSpecificCharacterListView(true); }
    void SwitchToSmallCellCharacterListMode() { ToggleToSpecificCharacterListView(false); }
    void UpdateCellsByNameFilter(const std::string& name);
    /// Shows the deck of a replay. Slots may be empty.
    void SetupColosseumCharacterLists(std::uint32_t activeSerial, const CharacterInfos& slots);
    void SetupSelectDuel(const CharacterInfos& selectDuelTeam);

    // The selected character.
    void SetDisplayCharacter(const Character& character, bool isForceAvatarLoad, bool resetCam);
    /// Selects the character, without anything that was being tried on.
    void SetDisplayCharacterByInventoryInfo(const Character& character);
    /// Shows the character with other avatar data than its own, for trying equipment on.
    void SetDisplayCharacterWithOverrideAvatarData(const Character& character, std::vector<std::uint64_t> avatarData);
    void RefreshDisplayingCharacterModel(bool resetFitting);

    // Teams for one kind of battle. The caller decides what follows when the window closes.
    using EditMode = UITeamFormation::EditMode;
    using HpList = std::vector<FormationCharacterHpData>;
    void ShowDailyBossFormation(
        const BattleFormation& formationData, const std::string& bossName, Row<BattleTableData> battleData);
    void ShowLegendaryBossFormation(
        const BattleFormation& formationData, const std::string& bossName, Row<BattleTableData> battleData);
    void ShowTowerFormation(
        const BattleFormation& formationData, const HpList& hpList, const TowerStructData& currentTowerData);
    void ShowEventTowerFormation(const BattleFormation& formationData, const TowerStructData& currentTowerData);
    void ShowRegulationTeamFormation(const BattleFormation& formationData, UITeamFormation::RegulationBattle battle);
    void ShowRaidTeamFormation(
        const BattleFormation& formationData, Row<RaidData> raidData, std::uint32_t objectId, bool canBattle);
    void ShowInstanceDungeonFormation(const BattleFormation& formationData, const std::string& bossName);
    void ShowInstanceDungeonFieldFormation(const BattleFormation& formationData, const HpList& hpList);
    void ShowWarAttackFormation(const BattleFormation& formationData, EditMode mode);
    void ShowWarDefenseFormation(const BattleFormation& formationData, int selectTeamIndex);
    void ShowArenaFormation(const BattleFormation& formationData, EditMode mode);
    void ShowEnigmaFormation(bool isOpenFirstTime);
    /// Call this before ToggleToTeamFormation.
    void SetupNpcColosseumFormation(std::uint32_t id);
    /// The characters that a duel of this regulation lends.
    static CharacterInfos MakeSelectableDuelTeam(std::uint64_t regulationId);

    // Used by presentations and tutorials. A view is none until its tab has been shown.
    void SetScreenFilter(bool flg) { UIUtility::SetActive(screenFilter, flg); }
    void EnableLibrarySwitchButton(bool enable) { UIUtility::SetActive(switchLibraryButton, enable); }
    void SetFilterButtonActive(bool active) override;
    void SetSortButtonActive(bool active) override;
    UIToggle* GetLevelupTab() const { return levelUpTab.Get(); }
    UIToggle* GetCharacterEvolutionTab() const { return characterEvolutionTab.Get(); }
    UICharacterEvolution* GetUICharacterEvolution() const { return characterEvolutionView.Get(); }
    UILevelUp* GetUILevelupView() const { return levelUpView.Get(); }
    UIEquipmentListController* GetEquipmentListController() const { return equipInfoListView.Get(); }
    UITeamFormationCharacterList* GetTeamFormaitonCharacterList() const { return teamFormaitonCharacterList.Get(); }
    UIColosseumTeamFormationCharacterList* ColosseumTeamFormaitonCharacterList() const
    {
        return colosseumCharacterList.Get();
    }
    UIColosseumTeamFormation* ColosseumTeamFormationView() const { return colosseumTeamFormationView.Get(); }
    SceneObject* GetCharacterSingleDisplayArea() const;
    SceneObject* GetCharacterThumbnailScrollArea() const { return characterThumbnailScrollArea.Get(); }
    /// The visible cells, in list order.
    std::vector<UICharacterCellLarge*> GetCharacterCellLarges() const;
    UICharacterCellLarge* GetLargeCharacterCell(std::uint64_t baseCharaCode) const;
    /// The selected character's cell or model, whichever is shown.
    SceneObject* GetLevelUpEffectTarget() const;

    void SwitchDisplayMode();
    void OnClickOpenFilterWindow();
    void OnClickSearchNames();
    void OnClickSearchNameButton();
    void SwitchLibraryMode();
    void OnClickClose() override;
    WindowTag GetTags() const override { return WindowTag::Field | WindowTag::FrequentlyUsedFieldUI; }
    void OnCreate() override;
    void Open() override;
    void Close() override;

private:
    static constexpr std::size_t toggleCount = 7; // the outfit tab has no toggle
    static constexpr Tab noTab{-1};
    using PageStatuses = std::array<PageStatus, toggleCount>;
    /// How a formation mode differs from the default.
    struct FormationLook {
        bool showsTabs = false;
        bool isForBattle = false; // the editor has its own buttons for leaving
        bool selectsActive = true;
        std::string_view tutorial = "FLAG_TUTORIAL_MENU_CHARA_FORMATION";
    };
    void OnAppear() override;
    void OnDisappear() override;
    bool IsNormalMode() const { return !IsColosseum && !IsSpecialEditMode && !IsReplay && !IsSelectDuel; }

    std::vector<Ref<UIToggle>> TabToggles() const;
    void SetPageStatuses(const PageStatuses& statuses);
    void ToggleTo(Tab tab, bool fromFieldScene);
    void ShowTab(Tab tab);
    /// Hides all views, and shows what the new tab needs around its own view.
    void EnterTab(Tab tab);
    void ShowView(Tab tab);
    void SetUpView(Tab tab);
    void SetUpUpperCurrencyMenu();
    void SetTutorialButton(std::string_view key);
    void UpdateCharacterCellBadge(UICharacterCellBase& cell);
    void CheckNewBadgeAllCharacter();

    void BuildCharacters();
    void SetActiveCharacter(std::uint32_t serial);
    void SetActiveCharacter(const Character& character) { activeCharacterInfo = character; }
    void ShowList(bool reposition);
    void ShowCell(UICharacterCellBase& cell, const Character& character, int toggleGroup);
    void ForEachCell(const std::function<void(UICharacterCellBase&)>& visit) const;
    void ShowFixedTeam(const CharacterInfos& team, const PageStatuses& statuses);
    void ResumeTeamFormationSelectedCell();
    void UpdateCharacterInfo(
        const CharacterRecords&, const CharacterRecords::Changes& updateList, const CharacterRecords::Changes& addList);
    void OnResponseChangeCharacterFavorite(const A2C_response_change_character_favorite& reply);
    void LoadAvatar(const Character& character, bool isForceLoad, bool resetCam);
    Routine LoadAvatarLater(Character character, bool isForceLoad, bool resetCam);

    void ShowPartyFormationTab();
    void ShowEditor(const UITeamFormation::Editing& editing, const FormationLook& look);
    void ShowSpecialEditor(const UITeamFormation::Editing& editing);
    void ShowBossFormation(
        EditMode mode, const BattleFormation& formation, const std::string& bossName, Row<BattleTableData> battle);
    void ShowColosseumFormationTab();
    void ResetFormationList();

    Field<Ref<UIToggle>> teamformationTab{"teamformationTab"}, statsTab{"statsTab"}, equipmentTab{"equipmentTab"},
        skillInfoTab{"skillInfoTab"}, levelUpTab{"levelUpTab"}, characterEvolutionTab{"characterEvolutionTab"},
        limitBreakTab{"limitBreakTab"};
    Field<Ref<TweenScale>> tabCommonTweenScale{"tabCommonTweenScale"};
    Field<std::vector<Ref<TweenScale>>> characterWindowTabTweenScaleList{"characterWindowTabTweenScaleList"};
    Field<Ref<SceneObject>> tabContainer{"tabContainer"}, inPlaceOfTabs{"inPlaceOfTabs"}, tabArea{"tabArea"},
        formationArea{"formationArea"}, screenFilter{"screenFilter"}, replayNotViewField{"ReplayNotViewField"},
        switchLibraryButton{"switchLibraryButton"};
    Field<Ref<UIButton>> closeButton{"closeButton"};
    Field<Ref<UIMenuTutorialButton>> tutorialButton{"tutorialButton"};
    Field<Ref<UIStackItemCount>> goldInfo{"goldInfo"};
    Field<Ref<SceneObject>> stoneObject{"stoneObject"}, equipmentCount{"equipmentCount"},
        characterCount{"characterCount"};
    Field<Ref<UILabel>> equipmentCountLabel{"equipmentCountLabel"}, characterCountLabel{"characterCountLabel"},
        monsterCharacterCountLabel{"monsterCharacterCountLabel"};

    Field<Ref<UIToggle>> listViewToggle{"listViewToggle"}, singleViewToggle{"singleViewToggle"};
    Field<Ref<CharacterSortButton>> characterSortButton{"characterSortButton"};
    Field<Ref<UIFilterButton>> filterButtonRoot{"filterButtonRoot"};
    Field<Ref<UIInput>> searchNamesInput{"searchNamesInputLargeCell"};
    Field<Ref<SceneObject>> switchDisplayStyleButton{"switchDisplayStyleButton"}, searchNames{"searchNamesLargeCell"},
        characterListArea{"characterListArea"}, characterThumbnailScrollArea{"characterThumbnailScrollArea"};
    Field<Ref<UIScrollView>> characterListScroll{"characterListScroll"},
        characterThumbnailScroll{"characterThumbnailScroll"};
    Field<Ref<CarouselTableView>> largeCelltableView{"largeCelltableView"}, smallCelltableView{"smallCelltableView"};
    Field<Template<UICharacterCellLarge>> largeCharacterCellBase{"largeCharacterCellBase"};
    Field<Template<UICharacterCellSmall>> smallCharacterCellBase{"smallCharacterCellBase"};
    Field<Ref<CharacterDisplayPanel>> display{"characterSingleDisplayArea"};

    Field<Template<CharacterStats>> characterStatsBase{"characterStatsBase"};
    Field<Template<UIEquipmentListController>> equipInfoListBase{"equipInfoListBase"};
    Field<Template<UISkillInfo>> skillInfoBase{"skillInfoBase"};
    Field<Template<UILevelUp>> levelUpBase{"levelUpBase"};
    Field<Template<UICharacterEvolution>> characterEvolutionBase{"characterEvolutionBase"};
    Field<Template<UICharacterLimitBreak>> characterLimitBreakBase{"characterLimitBreakBase"};
    Field<Template<UICharacterOutfit>> characterOutfitBase{"characterOutfitBase"};
    Field<Template<UITeamFormation>> teamFormationBase{"teamFormationBase"};
    Field<Template<UIColosseumTeamFormation>> colosseumTeamFormationBase{"colosseumTeamFormationBase"};
    Field<Ref<UITeamFormationCharacterList>> teamFormaitonCharacterList{"teamFormaitonCharacterList"};
    Field<Ref<UIColosseumTeamFormationCharacterList>> colosseumCharacterList{"colosseumTeamFormaitonCharacterList"};
    Handlers<&CharacterWindow::SwitchDisplayMode, &CharacterWindow::OnClickOpenFilterWindow,
        &CharacterWindow::OnClickSearchNames, &CharacterWindow::OnClickSearchNameButton,
        &CharacterWindow::SwitchLibraryMode>
        handlers;

    Ref<CharacterStats> characterStatsView;
    Ref<UIEquipmentListController> equipInfoListView;
    Ref<UISkillInfo> skillInfoView;
    Ref<UILevelUp> levelUpView;
    Ref<UICharacterEvolution> characterEvolutionView;
    Ref<UICharacterLimitBreak> characterLimitBreakView;
    Ref<UICharacterOutfit> characterOutfitView;
    Ref<UITeamFormation> teamFormationView;
    Ref<UIColosseumTeamFormation> colosseumTeamFormationView;

    Tabs<Tab> tabs;
    Tab currentTab = Tab::TeamFormation;
    PageStatuses pageStatuses{};
    bool hasTab = false; // a tab has been chosen since the window was opened
    bool isCalledFromFieldScene = false, isOpenedStatsTab = false;

    static inline bool isLastListView = false;
    CarouselList<UICharacterCellLarge, Character> largeCells;
    CarouselList<UICharacterCellSmall, Character> smallCells;
    std::function<void()> refreshCells; // in the next frame
    CharacterInfos characters;
    CharacterInfos replayCharacterInventory; // listed instead of the player's own characters
    Character activeCharacterInfo;
    Running loadingAvatar;

    std::uint64_t regulationId = 0;
    std::optional<std::uint32_t> colosseumNpcId;
};

} // namespace yondel
