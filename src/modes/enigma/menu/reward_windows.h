#pragma once
#include "modes/shared/season_curtain.h"
#include "protocol/structs.h"
#include "ui/forward.h"
#include "ui/widget/tabs.h"
#include "ui/window/field_window.h"

namespace yondel {

class RewardLadder;
using EnigmaTreasures = std::vector<enigma_treasure_information_struct>;

/// The guild's standing in a season: its rank, its score and the treasures that it has found.
class UIEnigmaStanding : public YondelBehaviour {
public:
    void Show(const enigma_score_information_struct& standing, const EnigmaTreasures& treasures);

private:
    Field<Ref<UILabel>> guildRankLabel{"guildRankLabel"}, guildScoreLabel{"guildScoreLabel"};
    // One label for each kind of treasure, starting with kind 1.
    Field<std::vector<Ref<UILabel>>> treasureCountLabelList{"treasureCountLabelList"};
};

/// The season's rewards for the guild's rank and for its score.
class UIEnigmaRewardWindow : public FieldWindow {
public:
    void SetUp(const enigma_score_information_struct& score, const EnigmaTreasures& treasures);

private:
    enum class Tab { Ranks, Scores };
    void OnCreate() override;

    Field<Ref<UIEnigmaStanding>> standing{"standing"};
    Field<Ref<UIToggle>> guildRankingToggle{"guildRankingToggle"}, guildScoreToggle{"guildScoreToggle"};
    Field<Ref<RewardLadder>> ladder{"ladder"};
    Tabs<Tab> tabs;
    enigma_score_information_struct scoreInfo;
};

/// Shows the world's result of a season once, and on request that of the guild.
class UIEnigmaSeasonResultWindow : public FieldWindow {
public:
    void SetUp(const enigma_world_result_information_struct& worldInfo,
        const enigma_score_information_struct& scoreInfo, const EnigmaTreasures& treasures);
    void OnClickResultDetail();

private:
    void OnDisappear() override { curtain.DeleteEffect(); }

    Field<Ref<SceneObject>> contents{"contents"}, buttonList{"buttonList"};
    Field<Ref<UIEnigmaStanding>> resultDetailRoot{"resultDetailRoot"};
    Field<Ref<UILabel>> worldLabel{"worldLabel"}, totalDestroyCountLabel{"totalDestroyCountLabel"};
    Handlers<&UIEnigmaSeasonResultWindow::OnClickResultDetail> handlers;
    SeasonCurtain curtain;
};

} // namespace yondel
