#include "client/components.h"

#include "boot/download/download_windows.h"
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
}

} // namespace yondel
