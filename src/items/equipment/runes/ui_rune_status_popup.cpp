/*
 * Fills a popup with an effect, its amount and its price, then plays a clip and deletes the popup
 * once the clip has ended.
 */
#include "items/equipment/runes/ui_rune_status_popup.h"

#include "core/object_helpers.h"
#include "items/equipment/board/board_parts.h"
#include "items/equipment/board_effects.h"
#include "ui/widgets.h"

#include "engine/scene.h"

namespace yondel {

void UIRuneStatusPopup::Setup(std::uint32_t effectCode, std::int32_t param, std::uint32_t paidGold)
{
    const BoardEffect effect = BoardEffect::Of(effectCode);
    // 12 becomes "+12", -3 stays "-3", and 0 leaves the amount empty.
    const std::string amount = param == 0 ? "" : (param > 0 ? "+" : "") + std::to_string(param);
    if (!effect.nameKey.empty()) SetTextKey(statusLabel, effect.nameKey);
    paramLabel->SetText(effect.isPercent ? TextOf("DIC_CMN_PERCENT_FORMAT1", amount) : amount);
    // Widened to a signed type before the minus, so that 300 becomes -300 and doesn't wrap around.
    goldLabel->SetText(std::to_string(-std::int64_t{paidGold}));
}

void UIRuneStatusPopup::PlayAnimation()
{
    PlayOnlyClip(anim);
    yondel::Wait(*this, [this] { return anim && anim->Playing(); }, [this] { DeleteThisObject(); });
}

void UIRuneStatusPopup::OnDisable() { object.GetScene().Destroy(&object); }

} // namespace yondel
