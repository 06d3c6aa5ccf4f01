/*
 * Switches a list of objects off while the HideFieldMenu setting is on, and on again when it is
 * cleared.
 */
#include "menus/field_menu/ui_config_field_menu_hide_effect.h"

#include "core/settings/game_config.h"
#include "core/ui_utility.h"

namespace yondel {

void UIConfigFieldMenuHideEffect::OnAppear()
{
    auto& setting = Config::GetGameConfig().HideFieldMenu;
    Hear<&UIConfigFieldMenuHideEffect::UpdateHideFieldMenu>(setting.OnChange);
    // The subscription covers later changes; this applies the present value.
    UpdateHideFieldMenu(setting);
}

void UIConfigFieldMenuHideEffect::UpdateHideFieldMenu(bool hide) { UIUtility::SetActiveObjects(hideObjectList, !hide); }

} // namespace yondel
