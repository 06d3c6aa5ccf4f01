/*
 * Copies the text for the label, so the view may be temporary.
 */
#include "colosseum/battle/ui_character_colosseum_operation.h"

#include "ui/widgets.h"

namespace yondel {

void UICharacterColosseumOperation::SetDescription(std::string_view text) { description->SetText(std::string(text)); }

} // namespace yondel
