#include "yondel/register.h"

#include "yondel/stamp_inputs.h"

namespace yondel {

void RegisterYondelComponents()
{
    RegisterComponent<SelectStampInput>();
    RegisterComponent<OpenStampMenuButtonInput>();
    RegisterComponent<MapMarkerInput>();
}

} // namespace yondel
