/*
 * Shows an arrow that points away from a centre and shrinks to its normal size after it appears.
 * Appear starts it, and OnUpdate turns and scales it until IsActive is cleared.
 */
#include "yondel/hud/ui_yondel_battle_field_menu_obj_arrow.h"

#include "core/ui_utility.h"
#include "ui/widgets.h"

namespace yondel {

UIYondelBattleFieldMenuObjArrow::UIYondelBattleFieldMenuObjArrow() = default;

void UIYondelBattleFieldMenuObjArrow::ShowAprite(bool show) { UIUtility::SetActive(arrowSprite, show); }

void UIYondelBattleFieldMenuObjArrow::Appear(const ArrowSetting& look)
{
    IsActive = true;
    object.SetActive(true);
    ShowAprite(true);
    apperanceTimeLeft = 1;
    arrowSprite->SetColor(look.col);
    arrowSprite->SetSize(TruncateTo<int>(look.widgetSize.x), TruncateTo<int>(look.widgetSize.y));
}

void UIYondelBattleFieldMenuObjArrow::OnUpdate()
{
    if (!IsActive) return object.SetActive(false);
    // Without a centerRoot the parent serves as the centre.
    const Vec3 outwards = transform.Position() - Ref(centerRoot ? centerRoot.Get() : transform.Parent())->Position();
    // Zero rotation is straight up: above the centre, 90 - 90 gives 0; to the right, 0 - 90 gives
    // -90.
    transform.SetRotation(TurnAbout(forwardAxis, glm::degrees(std::atan2(outwards.y, outwards.x)) - 90));
    apperanceTimeLeft = std::max(apperanceTimeLeft - object.GetScene().time.delta, 0.0f);
    // With the default initializeSize of 3, the scale falls from 4 to 1 within one second.
    transform.SetLocalScale(Vec3(1 + apperanceTimeLeft * initializeSize));
}

} // namespace yondel
