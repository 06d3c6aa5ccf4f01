/*
 * Registers the debug pages and automation, or does nothing when told it's not for developers.
 */
#include "tools/debug/register.h"

#include "tools/debug/automation/register.h"
#include "tools/debug/pages/register.h"

namespace yondel {

void RegisterDebugTools(bool forDevelopers)
{
    if (!forDevelopers) return;
    RegisterDebugPages();
    RegisterDebugAutomation();
}

} // namespace yondel
