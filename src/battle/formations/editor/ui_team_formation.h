#pragma once
#include "battle/formations/editor/team_edit.h"
#include "battle/formations/regulation/regulated_battle.h"
#include "battle/formations/regulation/team_regulation.h"
#include "battle/formations/views/paging.h"
#include "battle/formations/views/team_summary.h"
#include "ui/ui_view.h"

namespace yondel {

class UIEnigmaTeamFormation;
class UIRegulationTeamFormation;
class UITeamFormationCharacterList;
class UITeamFormationList;

/// The team editor for all kinds of battles: a part of the character window. It saves whenever it disappears.
class UITeamFormation : public UIView, private Paging, private TeamSummary {
public:
    using Character = Shared<CharacterInventoryInfo>;
    using EditMode = TeamEditMode;
    using EntoryStatus = yondel::EntoryStatus;
    using RegulationBattle = yondel::RegulationBattle;
    /// What is being edited; each mode fills in what it needs.
    struct Editing {
        EditMode mode = EditMode::Normal;
        std::optional<BattleFormation> formation; // none: the player's normal teams
        FormationHpList hpList;
        std::optional<int> teamIndex;
        std::string deckName;
        std::function<void()> showEnemyInfo;
        RegulationBattle regulation;
        RaidBattle raid;
    };

    UITeamFormation(); // defined where the classes of its widgets are complete
    void SetUp(const Ref<UITeamFormationCharacterList>& list, const Editing& editing);
    const TeamEdit& Edit() const { return edit; }
    /// None while there is no team to show.
    UITeamFormationList* GetSelectedTeamFormationPageList() const;
    /// The battle whose regulation is shown.
    std::optional<std::uint32_t> RegularTeamFormationBattleId() const;
    std::uint32_t DefaultSelectCharacter = 0;
    /// The serial of the selected character, or else DefaultSelectCharacter.
    std::uint32_t SelectedCharacterSerial() const;

    void OnClickedFormationSlot(int index);
    /// A null character is the remove cell.
    void OnClickedCharacterCell(Character character);
    void EndEdit();

    void OnClickNameEdit();
    void OnChangeLeaderButton();
    void OnChangeFormationButton();
    void OnClickSelectTeamDeckButton();
    void OnClickOpenEnemyInformationButton() { SafeInvoke(onOpenEnemyInformationAction); }
    void AutoReorganizeTeam();
    void RemoveAll();
    void SaveFormation();

    void OnCreate() override;
    void OnPause(bool paused) override;
    void OnQuit() override { SaveBeforeGameEnds(); }

private:
    void OnAppear() override;
    void OnDisappear() override;
    void OnPageTurned() override;
    void SaveBeforeGameEnds();
    void OnReceiveInfo(const BattleFormation& received);

    bool Has(ModeTrait trait) const { return HasTrait(edit.mode, trait); }
    int FirstTeamIndex() const;
    void ChangeFormationDisplayMode();
    void ShowTowerCharacterLabel();
    /// Rebuilds all pages and the list.
    void SetUpTeamFormation(int index);
    void SetUpFormationList(UITeamFormationList& page, BattleFormationTeam& team);
    void UpdatePageButtons();
    /// Called after each change of the team that is shown.
    void UpdateFormationPageList();
    void ShowSelectedTeam();
    void ShowEditStatus();
    void Apply(const TeamEdit::Outcome& outcome);

    void CheckAllFormationCode();
    void OnSelectDeck(const BattleFormationTeam& deck);
    void ChangeAndSave(const std::function<bool(BattleFormationTeam&)>& change);
    void OnClickRegulationCell(const TeamRegulation::Demand& demand);
    /// Restores the player's own filter after a regulation's demand has narrowed the list. False when it wasn't
    /// narrowed.
    bool RestoreFilter();

    Field<Template<UITeamFormationList>> pageTemplate{"pageTemplate"};
    Field<Ref<UIButton>> leaderChangeButton{"leaderChangeButton"}, formationChangeButton{"formationChangeButton"},
        teamDeckSelectButton{"teamDeckSelectButton"}, enemyInformationButton{"enemyInformationButton"};
    Field<Ref<UILabel>> teamDeckSelectButtonLabel{"teamDeckSelectButtonLabel"}, teamNameLabel{"teamNameLabel"},
        leaderSkillNameLabel{"leaderSkillNameLabel"}, charaCountLabel{"charaCountLabel"},
        charaTotalCountLabel{"charaTotalCountLabel"};
    Field<Ref<SceneObject>> teamNameEditButtonObject{"teamNameEditButtonObject"},
        leaderSkillContainer{"leaderSkillContainer"}, towerCharaCountContainer{"towerCharaCountContainer"};
    Field<std::vector<Ref<SceneObject>>> autoteamFormationEditObjects{"autoteamFormationEditObjects"};
    Field<Ref<UIRegulationTeamFormation>> regulationTeamFormation{"regulationTeamFormation"};
    Field<Ref<UIEnigmaTeamFormation>> enigmaTeamFormation{"enigmaTeamFormation"};
    Handlers<&UITeamFormation::OnClickNameEdit, &UITeamFormation::OnChangeLeaderButton,
        &UITeamFormation::OnChangeFormationButton, &UITeamFormation::OnClickSelectTeamDeckButton,
        &UITeamFormation::OnClickOpenEnemyInformationButton, &UITeamFormation::AutoReorganizeTeam,
        &UITeamFormation::RemoveAll>
        handlers;

    TeamEdit edit;
    CellList<UITeamFormationList> teamFormationPageList;
    Ref<UITeamFormationCharacterList> characterList;
    std::string fixedDeckName;
    std::function<void()> onOpenEnemyInformationAction;
    bool isFilterNarrowed = false;
};

} // namespace yondel
