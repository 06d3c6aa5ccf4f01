/*
 * Calls the registration function of each area of the program in one fixed sequence. main runs it
 * before it reads any option, because both the game and the display of single windows find classes
 * by their registered names. A new area has to be added here as an include and a call.
 */
#include "client/components.h"

#include "account_kit/link_ui.h"
#include "battle/hud/register.h"
#include "battle/register.h"
#include "boot/download/download_windows.h"
#include "boot/register.h"
#include "characters/models/register.h"
#include "characters/register.h"
#include "colosseum/register.h"
#include "core/game_shaders.h"
#include "core/yondel_behaviour.h"
#include "field/effects/register.h"
#include "field/map/register.h"
#include "field/objects/register.h"
#include "items/register.h"
#include "menus/register.h"
#include "modes/register.h"
#include "resources/resources_manager.h"
#include "shop/register.h"
#include "social/register.h"
#include "story/register.h"
#include "tools/debug/register.h"
#include "tools/maps/register.h"
#include "ui/register.h"
#include "ui/widgets.h"
#include "yondel/register.h"

#include "engine/ui/ui_stage.h"

namespace yondel {

void RegisterComponents(bool forDevelopers)
{
    RegisterUI();
    RegisterCoreComponents();
    RegisterGameShaders();
    RegisterSharedUI();
    RegisterEffectComponents();
    RegisterDownloadWindows();
    RegisterMapComponents();
    RegisterCharacterModels();
    RegisterCharacterWindows();
    RegisterItemComponents();
    RegisterFieldObjectComponents();
    RegisterBattleComponents();
    RegisterBattleScreen();
    RegisterShopComponents();
    RegisterBootWindows();
    RegisterSocialWindows();
    RegisterStoryComponents();
    RegisterMenuComponents();
    RegisterModeComponents();
    RegisterColosseumComponents();
    RegisterYondelComponents();
    // The debug tools get the flag and are called in either build, whereas the map tools are
    // skipped altogether when it is false.
    RegisterDebugTools(forDevelopers);
    if (forDevelopers) RegisterMapTools();
    ZumbrelLink::RegisterLinkUI();
}

} // namespace yondel
