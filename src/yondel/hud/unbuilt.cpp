/*
 * Gives several HUD classes bodies that consist of little more than NOT_BUILT_YET, so that code
 * calling them can be linked. Where a result is needed, the macro's argument is the value handed
 * back, chosen as null, zero or a newly made object. A program may hold one definition of each
 * member, so a body here has to leave the build when a working one joins it.
 */
#include "engine/log.h"
#include "engine/scene.h"
#include "yondel/hud/maps/ui_yondel_battle_field_map.h"
#include "yondel/hud/notices/ui_yondel_battle_damage_notify_window.h"
#include "yondel/hud/plates/ui_yondel_battle_yondel_info.h"
#include "yondel/hud/results/team_member_result_info.h"
#include "yondel/hud/results/yondel_battle_result_window.h"
#include "yondel/hud/results/yondel_battle_team_result_window.h"
#include "yondel/hud/ui_yondel_battle_field_menu_obj_arrow.h"
#include "yondel/hud/yondel_battle_field_menu.h"
#include "yondel/hud/yondel_battle_tutorial_manager.h"

namespace yondel {

YondelBattleFieldMenu::YondelBattleFieldMenu() = default;
YondelBattleFieldMenu::~YondelBattleFieldMenu() = default;
void YondelBattleFieldMenu::Setup(YondelBattleFieldCharacterYondel*) { NOT_BUILT_YET(); }
void YondelBattleFieldMenu::InitializeHpBossBar(YondelBattleFieldCharacterBase*) { NOT_BUILT_YET(); }
void YondelBattleFieldMenu::InitialazeMiniMap(std::uint32_t) { NOT_BUILT_YET(); }
void YondelBattleFieldMenu::InitialazeMiniMapForVisitor(std::uint32_t, std::uint32_t, std::uint32_t) { NOT_BUILT_YET(); }
// Calls onFinished at once instead of after the given seconds, so a caller that continues from the
// callback isn't left waiting. The test is needed because calling an empty std::function throws.
void YondelBattleFieldMenu::StartCountDown(std::int64_t, std::string, std::function<void()> onFinished)
{
    if (onFinished) onFinished();
    NOT_BUILT_YET();
}
void YondelBattleFieldMenu::ReAttachUI() { NOT_BUILT_YET(); }
void YondelBattleFieldMenu::SetActiveVisitorObject(bool) { NOT_BUILT_YET(); }
void YondelBattleFieldMenu::OnOptionUpdate() { NOT_BUILT_YET(); }
void YondelBattleFieldMenu::StartHudEdit() { NOT_BUILT_YET(); }
void YondelBattleFieldMenu::FireSkill() { NOT_BUILT_YET(); }
void YondelBattleFieldMenu::OnClickFireButton() { NOT_BUILT_YET(); }
void YondelBattleFieldMenu::OnClickPrimarySkill() { NOT_BUILT_YET(); }
void YondelBattleFieldMenu::OnClickSecondarySkill() { NOT_BUILT_YET(); }
void YondelBattleFieldMenu::OnClickTertiarySkill() { NOT_BUILT_YET(); }
void YondelBattleFieldMenu::OnClickPartActionMode() { NOT_BUILT_YET(); }
// Callers get null here and have to test for it before they use the button.
SceneObject* YondelBattleFieldMenu::GetFireButton() const { NOT_BUILT_YET(nullptr); }
void YondelBattleFieldMenu::ShowHitMarker() { NOT_BUILT_YET(); }
void YondelBattleFieldMenu::SetSniperBulletTargetCache() { NOT_BUILT_YET(); }
void YondelBattleFieldMenu::OnClickAutoAimOnOff() { NOT_BUILT_YET(); }
void YondelBattleFieldMenu::OnClickAutoAimNextTarget() { NOT_BUILT_YET(); }
UIYondelBattleFieldMenuObjArrow& YondelBattleFieldMenu::GetWarningArrow()
{
    // The function returns a reference, which can't be null, so a real arrow object is created
    // below this menu's transform for the caller to work with.
    NOT_BUILT_YET(object.GetScene().Create("arrow", &transform).Add<UIYondelBattleFieldMenuObjArrow>());
}
void YondelBattleFieldMenu::OpenStampMenu(bool) { NOT_BUILT_YET(); }
void YondelBattleFieldMenu::SendStamp(int) { NOT_BUILT_YET(); }
void YondelBattleFieldMenu::ForceSendMarker(int, Vec3) { NOT_BUILT_YET(); }
void YondelBattleFieldMenu::OnClickCloseStampMenuButton() { NOT_BUILT_YET(); }
void YondelBattleFieldMenu::SystemChat(std::string) { NOT_BUILT_YET(); }
YondelBattleFieldMenu::ScreenPositionStruct YondelBattleFieldMenu::CalcuateScreenPosition(Vec3, float, float, float) const
{
    // Empty braces give a result with default values, whatever position was passed in.
    NOT_BUILT_YET({});
}

// The zero vector is also a valid position, so a caller can't tell from the result that nothing
// was calculated.
Vec3 UIYondelBattleFieldMap::ScreenToWorld(Vec2) const { NOT_BUILT_YET(Vec3(0)); }
Vec3 UIYondelBattleFieldMap::CalculateObjectInfoLocalPosition(Vec3) const { NOT_BUILT_YET(Vec3(0)); }

void UIYondelBattleYondelInfo::SetCharacter(YondelBattleFieldCharacterYondel&) { NOT_BUILT_YET(); }
void UIYondelBattleYondelInfo::SetCharacter(YondelBattleFieldCharacterAIMob&) { NOT_BUILT_YET(); }

void UIYondelBattleDamageNotifyWindow::OnSelfCharaDead(std::uint64_t) { NOT_BUILT_YET(); }

// The player data is taken over in the initializer list, before the body runs, so player_Struct
// can be read from an object made here. The other results of the member are not used.
YondelBattleTeamMemberResultInfo::YondelBattleTeamMemberResultInfo(
    const yondelbattle_team_member_result_struct& member, std::uint32_t)
    : player_Struct(member.playerdata)
{
    NOT_BUILT_YET();
}
void YondelBattleTeamResultWindow::RequestOpen(bool) { NOT_BUILT_YET(); }
void YondelBattleTeamResultWindow::SetupAsInterval(const InfoList&) { NOT_BUILT_YET(); }
void YondelBattleTeamResultWindow::SetupAsResult(const InfoList&) { NOT_BUILT_YET(); }
void YondelBattleResultWindow::Setup(std::uint32_t, std::uint32_t, std::uint32_t, std::uint32_t,
    const std::vector<yondelbattle_award_struct>&, const std::vector<yondelbattle_team_member_result_struct>&,
    const std::vector<stack_item_struct>&)
{
    NOT_BUILT_YET();
}
void YondelBattleResultWindow::SetupSimple() { NOT_BUILT_YET(); }

YondelBattleTutorialManager& YondelBattleTutorialManager::GetInstance()
{
    // As with the arrow, a reference must refer to something, so the manager is added to a new
    // object in the current scene. Code that calls members on the instance therefore has an object
    // to call them on.
    NOT_BUILT_YET(Scene::Current().Create("YondelBattleTutorialManagerRoot").Add<YondelBattleTutorialManager>());
}
void YondelBattleTutorialManager::Initialize() { NOT_BUILT_YET(); }
void YondelBattleTutorialManager::UnInitializeManager() { NOT_BUILT_YET(); }

} // namespace yondel
