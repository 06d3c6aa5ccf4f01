/*
 * Declares the window that stands between choosing an arena opponent and fighting him. Setup must
 * come first, since the enemy's view and the start of the battle use the opponent it stores. The
 * player's side isn't stored here; it is read from the arena model whenever it is drawn.
 */
#pragma once
#include "modes/arena/arena_records.h"
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

class UISimplePlayerGuildInfo;
class UITeamDeckViewCell;
class UIWarBattleConfirmationBuffCell;

/// Shows the player's attacking team beside the team of the chosen opponent.
class UIArenaBattleConfirmationWindow : public FieldWindow {
public:
    void Setup(const ArenaOpponentDeckInfo& info);

    void OnClickEditTeam();
    void OnClickAutoRecognizeTeam();
    void OnClickEnemyTeamView();
    void OnClickStart();
    void OnClickParticipateCharaWarningOK();
    void OnClickParticipateCharaWarningCancel();
    void OnClickParticipateCharaCheckBox();

private:
    // Closes the window if the player has no attacking team.
    void SetupSelfInfo();
    void SetupEnemyInfo();
    // With false the battle is requested without asking about used characters, as after the player
    // has agreed.
    void RequestStart(bool warnsOfUsedCharacters);

    Field<Ref<UILabel>> selfPlayerNameLabel{"selfPlayerNameLabel"}, selfPlayerRankLabel{"selfPlayerRankLabel"},
        selfPlayerScoreLabel{"selfPlayerScoreLabel"}, usedCharaCountValueLabe{"usedCharaCountValueLabe"},
        charaCountMaxLabel{"charaCountMaxLabel"};
    Field<Ref<UILabel>> enemyPlayerNameLabel{"enemyPlayerNameLabel"}, enemyPlayerRankLabel{"enemyPlayerRankLabel"},
        enemyPlayerScodeLabel{"enemyPlayerScodeLabel"}, defeatScoreLabel{"defeatScoreLabel"};
    Field<Ref<UISimplePlayerGuildInfo>> selfPlayerGuildInfo{"selfPlayerGuildInfo"}, enemyGuildInfo{"enemyGuildInfo"};
    Field<Ref<UITeamDeckViewCell>> selfDeckView{"selfDeckView"}, enemyDeckView{"enemyDeckView"};
    Field<Ref<UIWarBattleConfirmationBuffCell>> enemyBuffCell{"enemyBuffCell"};
    Field<Ref<SceneObject>> warningWindow{"warningWindow"};
    // Shown while the warning is switched off.
    Field<Ref<UISprite>> warningCheckObj{"warningCheckObj"};
    using Self = UIArenaBattleConfirmationWindow;
    Handlers<&Self::OnClickEditTeam, &Self::OnClickAutoRecognizeTeam, &Self::OnClickEnemyTeamView, &Self::OnClickStart,
        &Self::OnClickParticipateCharaWarningOK, &Self::OnClickParticipateCharaWarningCancel,
        &Self::OnClickParticipateCharaCheckBox>
        handlers;

    // A copy, so the window doesn't depend on the list from which the opponent was chosen.
    ArenaOpponentDeckInfo opponentInfo;
};

} // namespace yondel
