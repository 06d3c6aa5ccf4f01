/*
 * Holds the body of Setup, whose second parameter is the closing callback.
 */
#include "characters/ui_select_character_style.h"

#include "engine/log.h"

namespace yondel {

void UISelectCharacterStyle::Setup(const CharacterInventoryInfo&, std::function<void(const CharacterInventoryInfo&)>)
{
    NOT_BUILT_YET();
}

} // namespace yondel
