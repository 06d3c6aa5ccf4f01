/*
 * Lets the player raise one skill by one level and choose among several ways to pay for it.
 * SetUpSkill provides the state that the Show methods draw from, and they run together through
 * Refresh, except that ShowPrice also follows the pager. A confirmed upgrade travels separately as
 * an Order, so later changes to the window's fields don't alter what is sent.
 */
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

/// Upgrades a skill of one of the player's characters by one level.
class UISkillUpgradeWindow : public UISkillDetailWindowBase {
public:
    UISkillUpgradeWindow(); // in the source file, where the widget classes are complete

    /// `selectedSkill` doesn't include the enhancements by anima.
    void SetUpSkill(const AnySkill& selectedSkill, std::uint32_t serial, std::int32_t animaEnhancedTimes);

    void TapUpgradeButton();
    void OnCreate() override;

private:
    /// The upgrade that the player is asked to confirm.
    struct Order {
        std::uint32_t serial;
        // Like the window's own skill, without the enhancements by anima.
        AnySkill skill;
        // Held by value, so it outlasts a refill of `costs`.
        SkillCost cost;
    };

    void OnAppear() override;
    void OnDisappear() override { effect.Release(); }
    // Looked up by serial at each call, so it reflects the present inventory; callers have to
    // expect null.
    Shared<CharacterInventoryInfo> Character() const;
    void Refresh();
    void ShowLevels();
    void ShowChanges(const AnySkill& enhanced);
    void ShowChangedParameters(const SkillData& now, Row<SkillData> next);
    void ShowCosts(std::uint64_t baseCharacterCode);
    void ShowPrice();
    const SkillCost* ChosenCost() const;

    /// If something prevents the upgrade, tells the player and returns false.
    bool MayUpgrade(const AnySkill& wanted, const SkillCost* cost);
    void DoUpgrade(const Order& order);
    // Active and passive skills have different messages, hence the template. It can be defined in
    // the source file because DoUpgrade there is what instantiates it.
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

    // The level without anima. Upgrade replaces it once the raised skill has arrived.
    AnySkill skill;
    std::uint32_t characterSerial = 0;
    // Affects what is displayed; costs and requests are based on `skill` alone.
    std::int32_t enhancedTimes = 0;
    std::vector<SkillCost> costs; // one for each page
    // The number of pages before a refill tells ShowCosts whether the pager has to start anew.
    CellList<UISkillCostPage> costPages;
    CellList<UISkillChangedParameterCell> changedCells;
    GoldCost goldCost;
    EffectHandle effect;
};

} // namespace yondel
