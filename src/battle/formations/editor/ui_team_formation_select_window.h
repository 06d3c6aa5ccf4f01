#pragma once
#include "items/spending/gold_cost.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class UICampaignBand;

/// A formation's name and effects.
class UITeamFormationDetailCell : public YondelBehaviour {
public:
    void Setup(const BattleFormationTableData& data);

private:
    Field<Ref<UILabel>> titleLabel{"titleLabel"}, descriptionLabel{"descriptionLabel"};
    Field<Ref<UIIcon>> iconTexture{"iconTexture"};
};

/// A formation that the player owns, or could learn from a scroll.
class UITeamFormationSelectCell : public UITeamFormationDetailCell {
public:
    void Setup(Row<BattleFormationTableData> data, bool selected, bool owned);
    Row<BattleFormationTableData> FormationData;

    std::function<void(std::uint32_t formationGroup)> OnSelected;
    void OnSelectedCell();
    void OnUpgradeButton();

private:
    Field<Ref<UIButton>> enhanceButton{"enhanceButton"};
    Field<Ref<UILabel>> enhanceLabel{"enhanceLabel"};
    Field<Ref<UISprite>> selectedFrame{"selectedFrame"};
    Handlers<&UITeamFormationSelectCell::OnSelectedCell, &UITeamFormationSelectCell::OnUpgradeButton> handlers;

    bool isOwned = false;
};

/// Lets the player choose the formation of a team.
class UITeamFormationSelectWindow : public FieldWindow {
public:
    /// `changeFormation` receives the code when the player confirms an owned formation.
    void Setup(std::uint32_t presentGroup, std::function<void(std::uint64_t code)> changeFormation);
    void OnDecideButton();

private:
    void OnAppear() override;
    void OnDisappear() override;
    void Opened() override;
    void ShowRows();

    Field<Ref<UITable>> grid{"grid"};
    Field<Template<UITeamFormationSelectCell>> formationCellTemplate{"formationCellTemplate"};
    Handler<&UITeamFormationSelectWindow::OnDecideButton> decide;

    CellList<UITeamFormationSelectCell> cellList;
    std::function<void(std::uint64_t)> ChangeFormation;
    std::uint32_t coordinatedFormationGroup = 0; // group of the selected formation
};

/// Shows the price of a formation or of its next level.
class UITeamFormationUpgradeWindow : public FieldWindow {
public:
    /// `code` is the formation to get; `owned` is true when the player has an earlier level of it.
    void Setup(std::uint64_t code, bool owned);
    void OnDecideButton();

private:
    void OnAppear() override;
    void OnDisappear() override;
    void ShowCost();
    /// Returns whether the player has enough of the item.
    bool ShowCostItem();

    Field<Ref<UITeamFormationDetailCell>> detailCell{"detailCell"};
    Field<Ref<UILabel>> goldLabel{"goldLabel"}, enhanceLabel{"enhanceLabel"}, nameLabel{"nameLabel"},
        descriptionLabel{"descriptionLabel"}, requireLabel{"requireLabel"}, resultLabel{"resultLabel"};
    Field<Ref<UIButton>> enhanceButton{"enhanceButton"};
    Field<Ref<UIItemDataIcon>> itemIcon{"itemIcon"};
    Field<Ref<UINotificationBadgeController>> badgeController{"badgeController"};
    Field<Ref<UICampaignBand>> campaignBand{"campaignBand"};
    Field<Color> enoughColor{"enoughColor", Color{1, 0.83f, 0.47f}};
    Handler<&UITeamFormationUpgradeWindow::OnDecideButton> decide;

    Row<BattleFormationTableData> FormationData;
    std::uint32_t campaignCode = 0;
    GoldCost goldCost;
};

} // namespace yondel
