#pragma once
#include "modes/war/war_records.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class UITeamDeckViewCell;
class UIWarBattleConfirmationBuffCell;
class UIWarFieldEffectListCell;

/// One of the two opponents in a war: group, record, team and the effects on it.
class UIWarBattleConfirmationSide : public YondelBehaviour {
public:
    struct Effect {
        Row<PassiveSkillData> skill;
        bool isBuff = true;
    };
    void ShowGroup(const WarGroupInfo& group);
    void ShowPlayer(const std::string& name, std::uint32_t wins, std::uint32_t losses, std::uint32_t ranking);
    void ShowIcon(const IconData& iconData);
    /// `ownEffects` are listed after the effects on the whole group.
    void ShowEffects(const WarGroupInfo& group, std::vector<Effect> ownEffects);
    UITeamDeckViewCell& Deck() const { return *teamDeckCell; }

private:
    Field<Ref<UISprite>> speciesBanner{"speciesBanner"};
    Field<Ref<UILabel>> groupTitleLabel{"groupTitleLabel"}, groupRemainingLabel{"groupRemainingLabel"},
        nameLabel{"nameLabel"}, battleRecordLabel{"battleRecordLabel"}, rankingLabel{"rankingLabel"};
    Field<Ref<UIIcon>> icon{"icon"};
    Field<Ref<UITeamDeckViewCell>> teamDeckCell{"teamDeckCell"};
    Field<Ref<UITable>> battleBuffGrid{"battleBuffGrid"};
    Field<Template<UIWarBattleConfirmationBuffCell>> effectCellTemplate{"effectCellTemplate"};

    CellList<UIWarBattleConfirmationBuffCell> effectCells;
};

/// Asks whether the player attacks an enemy in a war, or joins a battle that others are fighting against that enemy.
class UIWarBattleConfirmationWindow : public FieldWindow {
public:
    void Setup(const WarModelEnemyPlayerInfo& enemy, bool inBattle);
    /// Also declines the battle if the player was asked to join one.
    void Close() override;

    void OnClickStart();
    void OnClickEditTeam();
    void OnClickAutoReorganizeSelfDeck();
    void OnClickAllyGroupList();
    void OnClickEnemyGroupList();
    void OnClickEnemyTeamView();
    void OnClickAllowBreakIn();

private:
    void OnAppear() override;
    void SetUISelfInfo();
    void SetUIEnemyInfo();
    void ShowSelfTeam();
    void ShowEnemyTeam();
    void UpdateSelfIcon();

    Field<Ref<UIWarBattleConfirmationSide>> selfSide{"selfSide"}, enemySide{"enemySide"};
    Field<Ref<UILabel>> selfScoreLabel{"selfScoreLabel"}, battleTimesRemaingLabel{"battleTimesRemaingLabel"},
        currentplayerConnecting{"currentplayerConnecting"},
        enemyCharacterRemainingLabel{"enemyCharacterRemainingLabel"};
    Field<Ref<UIWarFieldEffectListCell>> enemyDefenesEffectCell{"enemyDefenesEffectCell"};
    Field<Ref<SceneObject>> enemyNoEffectLabel{"enemyNoEffectLabel"}, startLabel{"startLabel"},
        battleJoinLabel{"battleJoinLabel"}, allowJoinRoot{"allowJoinRoot"};
    Field<Ref<UISprite>> allowJoinMark{"allowJoinMark"};
    Field<Ref<UIButton>> startButton{"startButton"};
    using Self = UIWarBattleConfirmationWindow;
    Handlers<&Self::OnClickStart, &Self::OnClickEditTeam, &Self::OnClickAutoReorganizeSelfDeck,
        &Self::OnClickAllyGroupList, &Self::OnClickEnemyGroupList, &Self::OnClickEnemyTeamView,
        &Self::OnClickAllowBreakIn>
        handlers;

    WarModelEnemyPlayerInfo enemyDetailInfo;
    bool allowBattlejoin = true, isInBattle = false;
};

} // namespace yondel
