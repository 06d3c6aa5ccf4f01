#include "client/components.h"

#include "core/yondel_behaviour.h"
#include "input_sound/components.h"
#include "input_sound/movie/ui_movie_player.h"
#include "menus/web_windows.h"
#include "ui/register.h"

#include "engine/ui/ui_stage.h"

namespace yondel {

void RegisterComponents()
{
    engine::RegisterUI();
    RegisterCoreComponents();
    RegisterSharedUI();
    RegisterInputSoundComponents();
    RegisterMoviePlayers();
    RegisterWebWindows();
}

} // namespace yondel
