#pragma once
#include "battle/formations/regulation/team_regulation.h"
#include "core/yondel_behaviour.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"

namespace yondel {

/// One place of a team under a regulation: free, closed, or for a demanded or forbidden character.
class UIRegulationTeamFormationIcon : public YondelBehaviour {
public:
    using Demand = TeamRegulation::Demand;
    UIRegulationTeamFormationIcon(); // defined where the classes of its widgets are complete

    /// Shows a free place.
    void Initialization();
    /// Shows the place as closed if the category is Capacity. Other categories show nothing here.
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

/// Mixin for widgets that show a regulation as a row of these icons.
class RegulationIcons {
protected:
    RegulationIcons();
    /// The demands come first, in their order.
    void ShowRegulation(const TeamRegulation& regulation);

    CellList<UIRegulationTeamFormationIcon> regulationMembers;

private:
    Field<Ref<UITable>> regulationMemberGrid{"regulationMemberGrid"};
    Field<Template<UIRegulationTeamFormationIcon>> regulatonIcon{"regulatonIcon"};
    Field<std::uint32_t> gridCount{"gridCount", 6};
};

/// Shows a regulation in a character's story; it can't be edited.
class UIStoryLogRegulationCell : public YondelBehaviour, private RegulationIcons {
public:
    void SetUpTeamFormation(std::uint64_t regulationId);
};

} // namespace yondel
