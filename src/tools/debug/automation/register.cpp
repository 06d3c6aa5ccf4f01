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
namespace {
template <class... T> void Register() { (RegisterComponent<T>(), ...); }
} // namespace

void RegisterDebugAutomation()
{
    Register<UIDebugLoginParts, UIDebugAccountInfo, UIDebugDuelReplay>();
    Register<_CreateNewAccountTest, InjectDefaultNamer, _WorldAreaTestSet>();
    Register<ZumbrelLink::LinkTzemvoSampleGUIView, ZumbrelLink::LinkTzemvoSampleGUIController>();
    Register<BoxController, CapsuleController, SkillEditorRoot, SkillEditorUI_LableController, TestSceneButtons>();
    Register<TestCharacterMoveController, TestCharacterRotationController, TestCharacterMotionController,
        TestCharacterActionController, TestCameraController>();
    Register<DebugGameMainObject, DebugSceneStart, DebugPlayerControl, DebugEffectGenerator, DebugInfoGenerator,
        DebugTableLoad>();
    Register<_ActionTestScene, _BlockTestSet, _ScreenInputTestScene, _UITestScene, _DeveloperSandboxScene>();
    Register<VFXTest, VFXTestInstance, AssetBundleSample>();
}

} // namespace yondel
