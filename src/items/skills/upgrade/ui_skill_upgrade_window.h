#pragma once
#include "core/shared.h"
#include "field/effects/effect_handle.h"
#include "items/skills/ui_skill_detail_window_base.h"
#include "items/skills/upgrade/skill_upgrade.h"
#include "items/spending/gold_cost.h"
#include "ui/layout/cell_list.h"

namespace yondel {

class CharacterInventoryInfo;
class ScrollPageController;
class UICampaignBand;
class UISkillChangedParameterCell;
class UISkillCostPage;

/// Raises one skill of one of the player's characters by a level.
class UISkillUpgradeWindow : public UISkillDetailWindowBase {
public:
    UISkillUpgradeWindow(); // where the classes of its widgets are known

    /// The skill without what anima has added, so many times.
    void SetUpSkill(const AnySkill& selectedSkill, std::uint32_t serial, std::int32_t animaEnhancedTimes);

    void TapUpgradeButton();
    void OnCreate() override;

private:
    /// What the player is asked to agree to.
    struct Order {
        std::uint32_t serial;
        AnySkill skill;
        SkillCost cost;
    };

    void OnAppear() override;
    void OnDisappear() override { effect.Release(); }
    Shared<CharacterInventoryInfo> Character() const;
    void Refresh();
    void ShowLevels();
    void ShowChanges(const AnySkill& enhanced);
    void ShowChangedParameters(const SkillData& now, Row<SkillData> next);
    void ShowCosts(std::uint64_t baseCharacterCode);
    void ShowPrice();
    const SkillCost* ChosenCost() const;

    /// Whether nothing stands in its way; otherwise the player learns what does.
    bool MayUpgrade(const AnySkill& wanted, const SkillCost* cost);
    void DoUpgrade(const Order& order);
    template <class Reply, class Request> Routine Upgrade(Request request, AnySkill raised);
    Routine StartResultEffect(bool isLevelMax);

    Field<Ref<UILabel>> nowLevelValue{"nowLevelValue"}, nextLevelValue{"nextLevelValue"},
        nowLevelPlusLabel{"nowLevelPlusLabel"}, nextLevelPlusLabel{"nextLevelPlusLabel"},
        nextSkillDescriptionLabel{"nextSkillDescriptionLabel"};
    Field<Ref<SceneObject>> nextLevelRoot{"nextLevelRoot"}, nextSkillDetailInfo{"nextSkillDetailInfo"},
        goldDisplay{"goldDisplay"}, screenFilter{"screenFilter"};
    Field<Ref<UITable>> skillParameterGrid{"skillParameterGrid"};
    Field<Template<UISkillChangedParameterCell>> skillParameterCell{"skillParameterCell"};
    Field<Ref<ScrollPageController>> pager{"skillRequirementRoot"};
    Field<Ref<UIGrid>> skillRequirementGrid{"skillRequirementGrid"};
    Field<Template<UISkillCostPage>> costPage{"skillRequirementCell"};
    Field<Ref<UICampaignBand>> campaignBand{"campaignBand"};
    Field<Ref<UILabel>> requiredGoldLabel{"requiredGoldLabel"}, upgradeConfirmButtonLabel{"upgradeConfirmButtonLabel"};
    Field<Ref<UIButton>> upgradeConfirmButton{"upgradeConfirmButton"};
    Handlers<&UISkillUpgradeWindow::TapUpgradeButton> handlers;

    AnySkill skill;
    std::uint32_t characterSerial = 0;
    std::int32_t enhancedTimes = 0;
    std::vector<SkillCost> costs; // by page
    CellList<UISkillCostPage> costPages;
    CellList<UISkillChangedParameterCell> changedCells;
    GoldCost goldCost;
    EffectHandle effect;
};

} // namespace yondel
