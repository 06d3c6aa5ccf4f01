#include "battle/formations/regulation/ui_regulation_team_formation_icon.h"

#include "items/icons/ui_item_data_icon.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/mob_table_helper.h"
#include "ui/widgets.h"

#include <numeric>

namespace yondel {

using UIUtility::SetActive;

UIRegulationTeamFormationIcon::UIRegulationTeamFormationIcon() = default;

void UIRegulationTeamFormationIcon::Initialization()
{
    demand.reset();
    ActionClickCell = nullptr;
    SetActive(icon, false);
    SetActive(categorySprite, false);
    UIUtility::SetActiveObjects({validityFilter, invalidityFilter, touchFilter, capacitySprite, hideSprite}, false);
    UIUtility::SetActiveObjects({backSprite, freeSprite}, true);
}

void UIRegulationTeamFormationIcon::SetUpCategory(RegulationCategoryType category)
{
    Initialization();
    SetActive(freeSprite, false);
    SetActive(capacitySprite, category == RegulationCategoryType::Capacity);
}

void UIRegulationTeamFormationIcon::Setup(const Demand& newDemand)
{
    SetUpCategory(newDemand.category);
    demand = newDemand;
    SetActive(backSprite, false);
    SetActive(invalidityFilter, demand->isForbidden);
    SetActive(touchFilter, !demand->isForbidden);
    if (demand->category == RegulationCategoryType::CharacterBaseCode) {
        const auto character = CharacterTableHelper::GetBaseCharacterData(demand->argument);
        SetActive(icon, bool(character));
        if (character) icon->SetupOnlyIcon(IYondelItemData(character).Icon);
        return;
    }
    const auto sign = RegulationTeamIconTableHelper::GetRegulationTeamIcon(
        static_cast<std::uint32_t>(demand->category), static_cast<std::uint32_t>(demand->argument));
    UIUtility::SetSprite(categorySprite, std::string(sign->spriteName));
}

void UIRegulationTeamFormationIcon::UpdateSuccess(bool hasMember)
{
    if (!demand || demand->isForbidden) return;
    SetActive(validityFilter, hasMember);
    SetActive(touchFilter, !hasMember);
    SetActive(backSprite, !hasMember);
}

void UIRegulationTeamFormationIcon::OnClickCell()
{
    if (demand) SafeInvoke(ActionClickCell, Demand(*demand));
}

RegulationIcons::RegulationIcons() = default;

void RegulationIcons::ShowRegulation(const TeamRegulation& regulation)
{
    std::vector<std::size_t> places(gridCount);
    std::iota(places.begin(), places.end(), 0);
    regulationMembers.Fill(
        regulationMemberGrid, regulatonIcon, places, [&](UIRegulationTeamFormationIcon& icon, std::size_t place) {
            if (place < regulation.Demands().size())
                icon.Setup(regulation.Demands()[place]);
            else if (regulation.Capacity() && place >= *regulation.Capacity())
                icon.SetUpCategory(RegulationCategoryType::Capacity);
            else
                icon.Initialization();
        });
}

void UIStoryLogRegulationCell::SetUpTeamFormation(std::uint64_t regulationId)
{
    const TeamRegulation regulation(regulationId);
    const bool isHidden = regulation.IsHidden();
    ShowRegulation(isHidden ? TeamRegulation() : regulation);
    for (const auto& icon : regulationMembers) icon->SetUpHideSprite(isHidden);
}

} // namespace yondel
