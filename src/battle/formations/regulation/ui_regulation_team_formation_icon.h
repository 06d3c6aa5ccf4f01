#pragma once
#include "battle/formations/regulation/team_regulation.h"
#include "core/yondel_behaviour.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"

namespace yondel {

/// One place of a team as a regulation has it: free, closed, or for somebody who is demanded or forbidden.
class UIRegulationTeamFormationIcon : public YondelBehaviour {
public:
    using Demand = TeamRegulation::Demand;
    UIRegulationTeamFormationIcon(); // where the classes of its widgets are known

    /// A free place.
    void Initialization();
    /// Only Capacity has a look of its own: the place is closed.
    void SetUpCategory(RegulationCategoryType category);
    void Setup(const Demand& newDemand);
    void SetUpHideSprite(bool active) { UIUtility::SetActive(hideSprite, active); }
    void UpdateSuccess(bool hasMember);

    std::function<void(const Demand&)> ActionClickCell;
    void OnClickCell();

private:
    Field<Ref<UIItemDataIcon>> icon{"icon"};
    Field<Ref<UISprite>> categorySprite{"categorySprite"};
    Field<Ref<SceneObject>> validityFilter{"validityFilter"}, invalidityFilter{"invalidityFilter"},
        touchFilter{"touchFilter"}, backSprite{"backSprite"}, capacitySprite{"capacitySprite"},
        freeSprite{"freeSprite"}, hideSprite{"hideSprite"};
    Handler<&UIRegulationTeamFormationIcon::OnClickCell> click;

    std::optional<Demand> demand;
};

/// Beside the base of what shows a regulation as a row of such places.
class RegulationIcons {
protected:
    RegulationIcons();
    /// The demands first, in their order.
    void ShowRegulation(const TeamRegulation& regulation);

    CellList<UIRegulationTeamFormationIcon> regulationMembers;

private:
    Field<Ref<UITable>> regulationMemberGrid{"regulationMemberGrid"};
    Field<Template<UIRegulationTeamFormationIcon>> regulatonIcon{"regulatonIcon"};
    Field<std::uint32_t> gridCount{"gridCount", 6};
};

/// A regulation in a character's story, only to be looked at.
class UIStoryLogRegulationCell : public YondelBehaviour, private RegulationIcons {
public:
    void SetUpTeamFormation(std::uint64_t regulationId);
};

} // namespace yondel
