#pragma once
#include "core/shared.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/window_base.h"

namespace yondel {

class BattleFormation;
class UIRegulationTeamFormationIcon;

/// The part of the team editor for the guild's campaign, in whose season only so many characters may take part.
class UIEnigmaTeamFormation : public WindowBase {
public:
    /// The editor goes on changing these teams.
    void Setup(const Shared<BattleFormation>& formation);
    /// Unless the player has dropped his changes, or the team has too many who are new.
    void SavaFormation();
    void OnClickSally();
    void OnClickBack();

private:
    void OnAppear() override;
    void OnUpdate() override;
    /// The player is told when it doesn't hold.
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
    std::optional<std::vector<std::uint32_t>> ratedMembers; // whose power is shown
    bool isEditCancel = false;
};

} // namespace yondel
