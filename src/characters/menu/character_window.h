#pragma once
#include "battle/formations/editor/ui_team_formation.h"
#include "battle/formations/editor/ui_team_formation_character_list.h"
#include "characters/menu/character_tab_badges.h"
#include "core/ui_utility.h"
#include "items/inventory/character_inventory.h"
#include "items/inventory/character_sorting.h"
#include "protocol/forward.h"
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

/// The player's heroes and monsters: a list, the one that is chosen, and tabs for all that he can do with it. Whoever
/// opens it goes on to a tab, or to one of the modes in which a team is put together:
///     WindowManager::CreateAndOpen<&CharacterWindow::ToggleToStatsTab>();
class CharacterWindow : public FieldWindow,
                        public CharacterWindowTemporarilyHideInfo::Target,
                        private CharacterTabBadges {
public:
    using Character = Shared<CharacterInventoryInfo>;
    enum class Tab { TeamFormation, States, Equipment, Skill, LevelUp, Evolution, LimitBreak, Outfit };
    enum class PageStatus {
        Active,
        Inactive,      // can't be chosen
        Inoperability, // only for looking
    };
    /// None unless it is open.
    static CharacterWindow* Active();

    // What it is open for. Each opening clears them.
    bool IsColosseum = false;       // the formation tab edits a deck
    bool IsReplay = false;          // another player's deck is shown
    bool IsSelectDuel = false;      // lent characters are listed
    bool IsSpecialEditMode = false; // a team for one kind of battle is edited
    std::uint32_t BattleInstanceID = 0;

    // Tabs. One that was called from the field goes back there, and not to the game menu.
    Tab CurrentTab() const { return currentTab; }
    void ToggleToTeamFormation(bool fromFieldScene, std::uint64_t newRegulationId);
    void ToggleToStatsTab() { tabs.Select(Tab::States); }
    void ToggleToEquipmentInfoTab(bool fromFieldScene) { ToggleTo(Tab::Equipment, fromFieldScene); }
    /// A little later this character is chosen.
    void ToggleToEquipmentInfoTabOf(std::uint64_t baseCharacterCode);
    void ToggleToSkillInfoTab() { tabs.Select(Tab::Skill); }
    void ToggleToLevelUpTab(bool fromFieldScene) { ToggleTo(Tab::LevelUp, fromFieldScene); }
    void ToggleToCharacterEvolutionTab(bool fromFieldScene) { ToggleTo(Tab::Evolution, fromFieldScene); }
    void ToggleToCharacterLimitBreakTab() { tabs.Select(Tab::LimitBreak); }
    /// Of the chosen character, unless one is given; a costume of the shop is tried on.
    void ShowCharacterOutfitView(const Character& character = {},
        std::optional<std::uint64_t> selectPremiumCostumeItemCode = {}, int delayFrame = 0);
    Event<> OnEvolutionView, OnEquipView;
    void RefreshSkillInfoView() { SetUpView(Tab::Skill); }
    void UpdateEquipInfoListView() { SetUpView(Tab::Equipment); }
    void ShowRuneConfirmWindow(const Shared<EquipmentInventoryInfo>& equipMaterial);
    void UpdateBadgeAll();

    // The list.
    CharacterSorting::InventorySortKey GetSortKey() const;
    /// Lists them anew and shows the chosen one again; with `reposition` from the start.
    void SetupCharacterLists(bool reposition);
    /// The same after a change of order or filter, which concerns the formations' lists, too.
    void ResetCells();
    const Character& ActiveCharacterInfo() const { return activeCharacterInfo; }
    /// Chooses a character and shows him, whatever the filter hides; the first of the list when there is none with this
    /// serial.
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
    /// A deck of a replay, by its slots, of which some may be empty.
    void SetupColosseumCharacterLists(std::uint32_t activeSerial, const CharacterInfos& slots);
    void SetupSelectDuel(const CharacterInfos& selectDuelTeam);

    // The chosen character.
    void SetDisplayCharacter(const Character& character, bool isForceAvatarLoad, bool resetCam);
    /// Chooses it, in its own clothes.
    void SetDisplayCharacterByInventoryInfo(const Character& character);
    /// To try equipment on.
    void SetDisplayCharacterWithOverrideAvatarData(const Character& character, std::vector<std::uint64_t> avatarData);
    void RefreshDisplayingCharacterModel(bool resetFitting);

    // Teams for one kind of battle. The opener decides where closing leads.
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
    /// Before ToggleToTeamFormation.
    void SetupNpcColosseumFormation(std::uint32_t id);
    /// The characters that a duel of this regulation lends.
    static CharacterInfos MakeSelectableDuelTeam(std::uint64_t regulationId);

    // For presentations and tutorials. Views are none until their tab has been shown.
    void SetScreenFilter(bool flg) { UIUtility::SetActive(screenFilter, flg); }
    void EnableLibrarySwitchButton(bool enable) { UIUtility::SetActive(switchLibraryButton, enable); }
    void SetFilterButtonActive(bool active) override;
    void SetSortButtonActive(bool active) override;
    UIToggle* GetLevelupTab() const { return levelUpTab.Get(); }
    UIToggle* GetCharacterEvolutionTab() const { return characterEvolutionTab.Get(); }
    UICharacterEvolution* GetUICharacterEvolution() const { return characterEvolutionView.Get(); }
    UILevelUp* GetUILevelupView() const { return levelUpView.Get(); }
    /// GetBasicEquipmentList, GetStandardEquipmentList and GetEquipSelectCell are asked of it.
    UIEquipmentListController* GetEquipmentListController() const { return equipInfoListView.Get(); }
    UITeamFormationCharacterList* GetTeamFormaitonCharacterList() const { return teamFormaitonCharacterList.Get(); }
    UIColosseumTeamFormationCharacterList* ColosseumTeamFormaitonCharacterList() const
    {
        return colosseumCharacterList.Get();
    }
    UIColosseumTeamFormation* ColosseumTeamFormationView() const { return colosseumTeamFormationView.Get(); }
    SceneObject* GetCharacterSingleDisplayArea() const;
    SceneObject* GetCharacterThumbnailScrollArea() const { return characterThumbnailScrollArea.Get(); }
    /// Those that are seen, in the order of the list.
    std::vector<UICharacterCellLarge*> GetCharacterCellLarges() const;
    UICharacterCellLarge* GetLargeCharacterCell(std::uint64_t baseCharaCode) const;
    /// The chosen character's cell or model.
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
    static constexpr std::size_t toggleCount = 7; // the outfit has none
    static constexpr Tab noTab{-1};
    using PageStatuses = std::array<PageStatus, toggleCount>;
    /// How a formation mode differs from the usual.
    struct FormationLook {
        bool showsTabs = false;
        bool isForBattle = false; // it is left by the editor's own buttons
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
    /// Hides what belongs to the tab before.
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
    bool hasTab = false; // since it was opened
    bool isCalledFromFieldScene = false, isOpenedStatsTab = false;

    static inline bool isLastListView = false;
    CarouselList<UICharacterCellLarge, Character> largeCells;
    CarouselList<UICharacterCellSmall, Character> smallCells;
    CharacterInfos characters;
    CharacterInfos replayCharacterInventory; // listed in the place of the player's own
    Character activeCharacterInfo;
    Running loadingAvatar;

    std::uint64_t regulationId = 0;
    std::optional<std::uint32_t> colosseumNpcId;
};

} // namespace yondel
