/*
 * Divides the preparation for a party boss between a window and its cells. The window makes the
 * decisions: it fills the cells from the manager's list and gives them callbacks, while a cell
 * shows one member and passes its button presses back. Initialize begins by asking for the team
 * data, and what is drawn afterwards follows the server's messages.
 */
#pragma once
#include "modes/bosses/legendary/legendary_party.h"
#include "modes/shared/pending_request.h"
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

/// A member of the party, or an empty place.
class LegendaryBossPartyMemberInfoCell : public YondelBehaviour {
public:
    /// Marks characters who appear twice in `checked`.
    void SetUpCell(const LegendaryBossDisplayFormationInfo& member, const LegendaryParty& checked);
    void SetUpEmptyCell();
    // Set by the window after it fills the cell, and renewed with each redraw, because onReady
    // holds a copy of the member.
    std::function<void()> onReady, onChangeFormation;
    void OnClickReadyButton() { SafeInvoke(onReady); }
    void OnClickChangeFormationButton() { SafeInvoke(onChangeFormation); }

private:
    void UpdateReadyStatus(const LegendaryBossDisplayFormationInfo& member);
    void UpdateFormation(const LegendaryBossDisplayFormationInfo& member, const LegendaryParty& checked);

    // Of the first two, one is active and the other hidden after either way of setting up the
    // cell.
    Field<Ref<SceneObject>> characterCellObj{"characterCellObj"}, characterEmptyObj{"characterEmptyObj"},
        isLeaderSprObj{"isLeaderSprObj"}, readyButtonObj{"readyButtonObj"},
        readyButtonActiveObj{"readyButtonActiveObj"}, formationInfoRoot{"formationInfoRoot"};
    Field<Ref<UIItemDataIcon>> characterIcon{"characterIcon"};
    Field<Ref<UIIcon>> guildFlagIcon{"guildFlagIcon"};
    Field<Ref<UILabel>> characterLvLabel{"characterLvLabel"}, characterNameLabel{"characterNameLabel"},
        characterGuildNameLabel{"characterGuildNameLabel"}, readyButtonLabel{"readyButtonLabel"},
        statusLabel{"statusLabel"}, formationNameLabel{"formationNameLabel"},
        formationLevelLabel{"formationLevelLabel"};
    Field<Ref<UIButton>> changeFormationButton{"changeFormationButton"};
    Field<std::vector<Ref<UIItemDataIcon>>> formationMemberIcon{"formationMemberIcon"};
    // The warning at an index belongs to the icon at the same index.
    Field<std::vector<Ref<SceneObject>>> formationMemberWarning{"formationMemberWarning"};
    Handlers<&LegendaryBossPartyMemberInfoCell::OnClickReadyButton,
        &LegendaryBossPartyMemberInfoCell::OnClickChangeFormationButton>
        handlers;
};

/// Where the party gathers: members say that they are ready, and the leader starts the battle. The server keeps the
/// members' states.
class LegendaryBossPartyPreparationWindow : public WindowBase {
public:
    void Initialize(std::uint32_t wantedBossCode, BossDifficulty difficulty);
    void OnClickClose();
    void OnClickChat();

private:
    void OnAppear() override;
    // A wait left open would outlast the showing in which it began.
    void OnDisappear() override { awaitedStatus.End(); }
    void OnUpdate() override;
    void RecvLegendaryBossTeamData();
    void SendUseFormation();
    void UpdateMemberInfos();
    void UpdateBossData();
    // `self` is the member as it was when the cell was last filled.
    void OnReady(const LegendaryBossDisplayFormationInfo& self);
    void ChangeFormation() const;
    std::string DeckName() const;

    Field<Ref<UIItemDataIcon>> bossIcon{"bossIcon"};
    Field<Ref<UILabel>> bossLabel{"bossLabel"};
    Field<std::vector<Ref<LegendaryBossPartyMemberInfoCell>>> memberCells{"memberCells"};
    Handlers<&LegendaryBossPartyPreparationWindow::OnClickClose, &LegendaryBossPartyPreparationWindow::OnClickChat>
        handlers;
    // The back key takes the same path as the close button, so it withdraws the ready state too.
    BackKey<&LegendaryBossPartyPreparationWindow::OnClickClose> backKey;

    // Holds the boss named by the server, not the one passed to Initialize.
    std::uint32_t bossCode = 0;
    BossDifficulty bossDifficulty = BossDifficulty::None;
    // The first flag applies to the current `bossCode`; the second can be true only for an area
    // boss.
    bool hasSentFormation = false, isCharacterDuplicate = false;
    // Set when team data arrive and acted on in OnUpdate; None lets the party go on.
    WindowShouldCloseType shouldCloseType = WindowShouldCloseType::None;
    // Covers changes of status only. The start of the battle is tracked by the manager's own
    // request.
    PendingRequest awaitedStatus;
};

} // namespace yondel
