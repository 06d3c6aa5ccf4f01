/*
 * Hands the debug component classes to RegisterComponent, one call for each group of related
 * classes.
 */
#include "tools/debug/automation/register.h"

#include "tools/debug/account_kit/link_tzemvo_sample_gui.h"
#include "tools/debug/automation/new_account_automation.h"
#include "tools/debug/automation/world_area_test_set.h"
#include "tools/debug/login/ui_debug_login_parts.h"
#include "tools/debug/pages/ui_debug_duel_replay.h"
#include "tools/debug/test_scenes/body_shapes.h"
#include "tools/debug/test_scenes/content_samples.h"
#include "tools/debug/test_scenes/developer_scenes.h"
#include "tools/debug/test_scenes/offline_scenes.h"
#include "tools/debug/test_scenes/skill_editor.h"
#include "tools/debug/test_scenes/test_character.h"
#include "tools/debug/test_scenes/test_scene_buttons.h"
#include "tools/debug/test_scenes/test_scene_components.h"
#include "ui/widgets.h"

namespace yondel {

// The classes are template arguments, so a new component needs its header included above as well
// as an entry in one of these lists.
void RegisterDebugAutomation()
{
    RegisterComponent<UIDebugLoginParts, UIDebugAccountInfo, UIDebugDuelReplay>();
    // InjectDefaultNamer holds a reference to a _CreateNewAccountTest, so a scene that uses the
    // former needs both.
    RegisterComponent<_CreateNewAccountTest, InjectDefaultNamer, _WorldAreaTestSet>();
    // The account kit's screen lives in another namespace, hence the full names. Its controller
    // refers to its view, so the two go together.
    RegisterComponent<ZumbrelLink::LinkTzemvoSampleGUIView, ZumbrelLink::LinkTzemvoSampleGUIController>();
    RegisterComponent<BoxController, CapsuleController, SkillEditorRoot, SkillEditorUI_LableController,
        TestSceneButtons>();
    RegisterComponent<TestCharacterMoveController, TestCharacterRotationController, TestCharacterMotionController,
        TestCharacterActionController, TestCameraController>();
    RegisterComponent<DebugGameMainObject, DebugSceneStart, DebugPlayerControl, DebugEffectGenerator,
        DebugInfoGenerator, DebugTableLoad>();
    // _WorldAreaTestSet looks for a _BlockTestSet in its scene and waits until that is
    // initialised.
    RegisterComponent<_ActionTestScene, _BlockTestSet, _ScreenInputTestScene, _UITestScene, _DeveloperSandboxScene>();
    RegisterComponent<VFXTest, VFXTestInstance, AssetBundleSample>();
}

} // namespace yondel
