#pragma once
#include "colosseum/menus/menu_type.h"
#include "colosseum/teams/deck_edit.h"
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/ui_view.h"

namespace yondel {

class UIColosseumTeamFormationCharacterList;
class UIColosseumTeamFormationList;
class UITeamFormationPageButton;

/// The deck editor: the first tab of the character window when that is open for the colosseum. Changes are saved when
/// the player switches to another deck, renames it, or leaves.
class UIColosseumTeamFormation : public UIView {
public:
    using Character = Shared<CharacterInventoryInfo>;
    enum class Mode { Nomal, NpcColosseum, SelectDuel };
    /// The index of the team for battles against computer-controlled opponents.
    static constexpr int NpcColosseumSlotId = 5;

    UIColosseumTeamFormation(); // defined where its widgets' classes are complete
    /// `selectable` are the characters that a duel lends.
    void SetUp(const Ref<UIColosseumTeamFormationCharacterList>& list, std::uint64_t newRegulationId,
        ColosseumMenuType type, Mode newMode, const std::vector<Character>& selectable);
    void SetupColosseumNpcId(std::uint32_t id);
    /// Sets the lent characters whom the player has chosen before.
    void SetTeamdata(const std::vector<Character>& team);
    void EndEdit();

    const DeckEdit& Edit() const { return edit; }
    std::uint64_t RegulationId() const { return regulationId; }
    ColosseumMenuType MenuType() const { return colosseumMenuType; }
    const std::vector<Character>& LentCharacters() const { return charaInventoryList; }
    /// The serial of the character whom the player has selected in the list; 0 if there is none.
    std::uint32_t SelectedCharacterSerial() const;
    UIColosseumTeamFormationList* TeamFormationList() const { return teamFormationList.Get(); }
    UIButton* GetAutoSetTeamButton() const { return autoSetTeamButton.Get(); }

    void OnClickedFormationSlot(int index);
    /// Handles a tap in the list. Null stands for the remove cell.
    void OnClickedCharacterCell(const Character& character);
    void OnClickAutoSetTeam();
    void OnClickClearTeam();
    void OnClickNameInputButton();
    void OnClickSally();
    void OnClickEnemyInfo();
    void OnClickEscapeButton();

private:
    using Self = UIColosseumTeamFormation;

    void OnAppear() override;
    void OnDisappear() override;
    void OnReceiveInfo(const ColosseumFormation& info);
    void SelectTeam(int index);
    void KeepEdited();
    void OnEdited();
    void UpdateUIDisplay();
    void ShowTabs();
    /// Saves all decks and makes this one the active one. A deck of lent characters is kept on the device.
    void SaveFormation(int index);

    Field<Ref<UITable>> tabTable{"tabTable"};
    Field<Template<UITeamFormationPageButton>> tabTemplate{"tabTemplate"};
    Field<Ref<UIColosseumTeamFormationList>> teamFormationList{"teamFormationList"};
    Field<Ref<UILabel>> averageCostLabel{"averageCostLabel"}, teamNameLabel{"teamNameLabel"},
        teamNumberLabel{"teamNumberLabel"}, regulationLabel{"regulationLabel"}, bpLabel{"bpLabel"},
        colosseumNpcTeamnameLabel{"colosseumNpcTeamnameLabel"};
    Field<Ref<SceneObject>> fixedDecklabelObject{"fixedDecklabelObject"}, normalContainer{"normalContainer"},
        regulationContainer{"regulationContainer"}, sallyButtons{"sallyButtons"};
    Field<Ref<UIButton>> enemyInfoButton{"enemyInfoButton"}, autoSetTeamButton{"autoSetTeamButton"},
        clearTeamButton{"clearTeamButton"};
    Handlers<&Self::OnClickAutoSetTeam, &Self::OnClickClearTeam, &Self::OnClickNameInputButton, &Self::OnClickSally,
        &Self::OnClickEnemyInfo, &Self::OnClickEscapeButton>
        handlers;

    DeckEdit edit;
    Mode mode = Mode::Nomal;
    std::uint64_t regulationId = 0;
    ColosseumMenuType colosseumMenuType{};
    std::vector<Character> charaInventoryList;
    Row<ColosseumNpcData> colosseumNpcData;
    Ref<UIColosseumTeamFormationCharacterList> CharacterList;
    CellList<UITeamFormationPageButton> tabs;
};

} // namespace yondel
