/*
 * Registers the menu components, three drag-and-drop behaviours and the battle components of the
 * colosseum in a single call.
 */
#include "colosseum/register.h"

#include "colosseum/battle/register.h"
#include "colosseum/drag_and_drop.h"
#include "colosseum/menus/register.h"

namespace yondel {

void RegisterColosseumComponents()
{
    RegisterColosseumMenus();
    RegisterComponent<UIDragAndDrop>();
    RegisterComponent<UIDragAttachObject>();
    RegisterComponent<UIDragInstancedObject>();
    RegisterColosseumBattle();
}

} // namespace yondel
