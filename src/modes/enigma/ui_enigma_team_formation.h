#pragma once
#include "core/shared.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/window_base.h"

namespace yondel {

class BattleFormation;
class UIRegulationTeamFormationIcon;

/// The part of the team editor for the guild's campaign, which limits how many characters can take part in a season.
class UIEnigmaTeamFormation : public WindowBase {
public:
    /// `formation` is shared with the team editor, which goes on changing it.
    void Setup(const Shared<BattleFormation>& formation);
    /// Does nothing if the player has cancelled the changes, or if the team exceeds the season's limit.
    void SavaFormation();
    void OnClickSally();
    void OnClickBack();

private:
    void OnAppear() override;
    void OnUpdate() override;
    /// Whether the team respects the season's limit. If not, tells the player.
    bool UpdateRegulationStatus() const;

    Field<Ref<UITable>> regulationMemberGrid{"regulationMemberGrid"};
    Field<std::uint32_t> gridCount{"gridCount", 3};
    Field<Template<UIRegulationTeamFormationIcon>> regulatonIcon{"regulatonIcon"};
    Field<Ref<UILabel>> maxSallyMemberNumLabel{"maxSallyMemberNumLabel"},
        alreadySallyMemberNumLabel{"alreadySallyMemberNumLabel"}, partyBattlePowerLabel{"partyBattlePowerLabel"},
        enigmaRecommendBattlePowerLabel{"enigmaRecommendBattlePowerLabel"},
        maxFormationMemberLabel{"maxFormationMemberLabel"};
    Handlers<&UIEnigmaTeamFormation::OnClickSally, &UIEnigmaTeamFormation::OnClickBack> handlers;
    BackKey<&UIEnigmaTeamFormation::OnClickBack> backKey;
    CellList<UIRegulationTeamFormationIcon> regulationMembers;
    Shared<BattleFormation> battleFormation;
    std::optional<std::vector<std::uint32_t>> ratedMembers; // the members whose battle power is shown
    bool isEditCancel = false;
};

} // namespace yondel
