/*
 * Offers the next limit break of a character and sends it after a confirmation. SetUp fills the
 * labels, stats and materials and stores the character that the confirmation later uses, so it has
 * to run before OnClickConfirm.
 */
#pragma once
#include "characters/growth/growth_panel.h"

namespace yondel {

class UIAbilityBasicInfo;

/// Raises a character's maximum level by one step, for gold and its own anima.
class UICharacterLimitBreak : public GrowthPanel {
public:
    void SetUp(const Character& character) override;
    void OnClickConfirm();
    void OnCreate() override;

private:
    std::string_view CaptionKey() const override { return "DIC_CHARACTER_MENU_BUTTON_STARTLIMITBREAK"; }
    void ShowStats(std::uint32_t level);
    /// Returns whether the player has enough anima.
    bool RenderMaterials(std::uint32_t cost, bool isLast);
    // The arguments are copies, so the request goes on with the character it was made for even if
    // SetUp shows another one meanwhile.
    Routine SendLimitBreak(Character character, Offer offer);

    Field<Ref<UIItemDataIcon>> itemIcon{"itemIcon"};
    Field<Ref<UILabel>> statusDescriptionLabel{"statusDescriptionLabel"}, currentMaxLevelLabel{"currentMaxLevelLabel"},
        nextMaxLevelLabel{"nextMaxLevelLabel"}, limitBreakCountLabel{"limitBreakCountLabel"},
        limitBreakMaxCountLabel{"limitBreakMaxCountLabel"};
    Field<Ref<SceneObject>> levelArrowSprite{"levelArrowSprite"};
    Field<Ref<UIScrollView>> statsScrollView{"statsScrollView"};
    Field<Ref<UITable>> statsTable{"statsTable"};
    Field<Template<UIAbilityBasicInfo>> statRow{"statRow"};
    Handler<&UICharacterLimitBreak::OnClickConfirm> confirm;
    CellList<UIAbilityBasicInfo> stats;
};

} // namespace yondel
