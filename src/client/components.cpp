#include "client/components.h"

#include "account_kit/link_ui.h"
#include "boot/download/download_windows.h"
#include "boot/register.h"
#include "core/game_shaders.h"
#include "core/yondel_behaviour.h"
#include "field/effects/register.h"
#include "input_sound/components.h"
#include "items/register.h"
#include "menus/web_windows.h"
#include "social/register.h"
#include "story/movie/ui_movie_player.h"
#include "ui/register.h"

#include "engine/ui/ui_stage.h"

namespace yondel {

void RegisterComponents()
{
    RegisterUI();
    RegisterCoreComponents();
    RegisterGameShaders();
    RegisterSharedUI();
    RegisterInputSoundComponents();
    RegisterEffectComponents();
    RegisterMoviePlayers();
    RegisterWebWindows();
    RegisterDownloadWindows();
    RegisterItemComponents();
    RegisterBootWindows();
    RegisterSocialWindows();
    ZumbrelLink::RegisterLinkUI();
}

} // namespace yondel
