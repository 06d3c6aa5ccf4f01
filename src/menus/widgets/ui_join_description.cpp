/*
 * Shows one of two explanations as a picture, and ties its checkbox to a separate skip setting for
 * each. SetType stores the type and the action, on which the later clicks depend.
 */
#include "menus/widgets/ui_join_description.h"

#include "core/settings/game_config.h"
#include "ui/widgets.h"

namespace yondel {
namespace {

// Returns a reference, so that OnClickCheckbox writes to the same setting that SetType reads.
Config::BoolData& IsSkipped(UIJoinDescription::DialogType type)
{
    GameConfig& config = Config::GetGameConfig();
    return type == UIJoinDescription::DialogType::Legend ? config.LegendDescriptionButton
                                                         : config.MercenaryDescriptionButton;
}

} // namespace

UIJoinDescription::UIJoinDescription() = default;

void UIJoinDescription::SetType(DialogType type, std::function<void()> action)
{
    dialogType = type;
    endAction = std::move(action);
    picture->descriptionId = int{type == DialogType::Legend ? legendDescriptionID : mercenaryDescriptionID};
    picture->LoadTexture();
    skipToggle->SetValue(IsSkipped(type), false);
}

void UIJoinDescription::OnClickCheckbox() { IsSkipped(dialogType) = skipToggle->Value(); }

void UIJoinDescription::OnTap()
{
    // The action runs while the dialog is still open.
    SafeInvoke(endAction);
    Close();
}

} // namespace yondel
