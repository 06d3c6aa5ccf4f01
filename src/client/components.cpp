#include "client/components.h"

#include "account_kit/link_ui.h"
#include "boot/download/download_windows.h"
#include "boot/register.h"
#include "core/yondel_behaviour.h"
#include "engine/ui/ui_stage.h"
#include "engine/ui/ui_texture.h"
#include "input_sound/components.h"
#include "menus/web_windows.h"
#include "ui/register.h"

namespace yondel {

void RegisterAllComponents()
{
    RegisterUI();
    RegisterCoreComponents();
    RegisterSharedUI();
    RegisterInputSoundComponents();
    RegisterWebWindows();
    RegisterDownloadWindows();
    RegisterBootWindows();
    ZumbrelLink::RegisterLinkUI();
}

} // namespace yondel
