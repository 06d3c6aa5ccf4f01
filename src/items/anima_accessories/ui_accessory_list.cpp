/*
 * Defines the accessory list's setup, release and disable calls, each consisting solely of
 * NOT_BUILT_YET.
 */
#include "items/anima_accessories/ui_accessory_list.h"

#include "engine/log.h"

namespace yondel {

void UIAccessoryList::Setup(const Shared<CharacterInventoryInfo>&, bool) { NOT_BUILT_YET(); }
void UIAccessoryList::Release() { NOT_BUILT_YET(); }
void UIAccessoryList::Disable() { NOT_BUILT_YET(); }

} // namespace yondel
