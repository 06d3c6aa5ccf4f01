#include "colosseum/register.h"

#include "colosseum/drag_and_drop.h"

namespace yondel {

void RegisterColosseumComponents()
{
    RegisterComponent<UIDragAndDrop>();
    RegisterComponent<UIDragAttachObject>();
    RegisterComponent<UIDragInstancedObject>();
}

} // namespace yondel
