/*
 * Lets a developer pick one fighter as `target` and drive it by hand, or put new fighters on the
 * field. Most click handlers act on that shared target and do nothing while it, or the controller
 * they need, is null. Typed codes are parsed at the click, and text that is not a number ends the
 * handler without effect. New fighters are built from dummy records with an unused ID and then
 * placed by PutDown.
 */
#include "battle/hud/debug/ui_battle_debug.h"

#include "battle/battle_manager.h"
#include "battle/hud/hud_utility.h"
#include "battle/objects/battle_roster.h"
#include "battle/results/victory_stage.h"
#include "characters/models/actions/action_controller.h"
#include "characters/models/materials/character_material_color_controller.h"
#include "core/text/ya_json.h"
#include "core/ui_utility.h"
#include "field/camera/camera_util.h"
#include "field/field_scene.h"
#include "field/objects/remote_object_controller.h"
#include "field/objects/start_positions.h"
#include "field/objects/states/object_state.h"
#include "field/objects/states/object_state_controller.h"
#include "masterdata/helpers/skill_table_helper.h"
#include "masterdata/lookup.h"
#include "net/vectors.h"

#include "engine/camera.h"
#include "engine/numbers.h"

namespace yondel {

namespace {

/// Returns 0 when the fighter has no such skill.
std::uint64_t FindSkill(const BattleObjectData& fighter, std::size_t index)
{
    // The meaning of `index` depends on the kind of fighter: a mob's slots count from 0, a yondel
    // has the same skill for any index, and a character has the default skill at 0 followed by the
    // active ones.
    if (fighter.mobData) return index < fighter.mobData->skilSlot.size() ? fighter.mobData->skilSlot[index].id : 0;
    if (fighter.IsYondel()) return fighter.GetSkillID(0);
    const auto& skill = OrEmpty(OrEmpty(fighter.charaData).skill);
    if (index == 0) return skill.defaultSkillCode;
    // Index 1 is the first active skill, hence `<=`: with three active skills, 3 is the last valid
    // index and reads element 2. Index 0 has returned above, so the subtraction cannot wrap.
    return index <= skill.activeSkillCodeList.size() ? skill.activeSkillCodeList[index - 1] : 0;
}
void PlaySkill(BattleObjectData& fighter, int index)
{
    const auto skill = SkillTableHelper::GetSkillData(FindSkill(fighter, static_cast<std::size_t>(index)));
    if (skill && fighter.StateCtrl)
        fighter.StateCtrl->RequestState(OBJECT_STATE::SP_ATK_REMOTE, SkillExtend{.skill = skill});
}

std::uint32_t GetEmptyObjectID()
{
    const auto fighters = FightersById();
    // Relies on FightersById being sorted upwards: if the last ID is 7, the new one is 8. Gaps
    // left by lower IDs are not filled.
    return fighters.empty() ? 1 : fighters.back()->ObjectID + 1;
}
vector3_direction_struct GetCreatePosition(const BattleManager& battle)
{
    constexpr int direction = 135;
    // Places the newcomer beside the focused character along the fixed right axis, whichever way
    // that character looks. Without one, the spot comes from the camera's line of sight, and
    // without a camera it is the origin.
    if (battle.FocusedCharacter) return c3sVectorDirection(battle.FocusedCharacter->Position() + rightAxis, direction);
    const Camera* camera = CameraUtil::FindMainCamera();
    return c3sVectorDirection(
        camera ? VictoryStage::GroundAlong(camera->transform.Position(), camera->transform.Forward()) : Vec3(0),
        direction);
}
void PutDown(BattleObjectData* made, const vector3_direction_struct& place)
{
    // Takes the result of the create calls directly, so a failed creation ends here.
    if (!made) return;
    if (made->IsMob())
        made->SetMobLayer();
    else
        made->SetPlayerLayer();
    StartPositions::SetUpStartPosition(*made, place);
}

} // namespace

void UIBattleDebug::Open()
{
    WindowBase::Open();
    // Without a target this selects the first fighter. If one is still set from an earlier
    // opening, it moves on to the next.
    OnClickFindTarget(1);
}
void UIBattleDebug::OnClickPage(int page)
{
    // A page number outside the list hides all pages.
    for (std::size_t i = 0; i < PageItemList.size(); ++i)
        UIUtility::SetActive(PageItemList[i], static_cast<int>(i) == page);
}

void UIBattleDebug::SetTarget(BattleObjectData* fighter)
{
    target = fighter;
    targetInfoLabel->SetText(fighter ? Format("{0}:{1}", fighter->ObjectID, fighter->Name) : "target not found.");
}
void UIBattleDebug::OnClickFindTarget(int step)
{
    auto fighters = Fighters();
    // Only the sign of `step` counts: a negative one walks the reversed list, any other goes
    // forward.
    if (step < 0) std::ranges::reverse(fighters);
    auto next = std::ranges::find(fighters, target.Get());
    // No current target, or one that has left the battle, restarts at the first fighter. Stepping
    // past the last gives null, so with A, B, C and target C the clicks yield none, then A.
    next = next == fighters.end() ? fighters.begin() : next + 1;
    SetTarget(next == fighters.end() ? nullptr : *next);
}
void UIBattleDebug::OnClickSetFocusedCharacter()
{
    if (const auto& battle = BattleManager::GetInstance(); battle && battle->FocusedCharacter)
        SetTarget(battle->FocusedCharacter.Get());
}

void UIBattleDebug::OnClickSkill(int index)
{
    if (target) PlaySkill(*target, index);
}
void UIBattleDebug::OnClickAllCharacterSkill(int index)
{
    // The index is resolved for each fighter separately, so the same button can play different
    // skills.
    for (BattleObjectData* fighter : Fighters()) PlaySkill(*fighter, index);
}
void UIBattleDebug::OnClickPlayAction()
{
    const auto action = Parse<std::uint32_t>(actionIdInput->Value());
    if (action && target && target->ActionCtrl) target->ActionCtrl->StartAction(*action);
}
void UIBattleDebug::OnClickPlayState(int index)
{
    using enum OBJECT_STATE;
    using enum DAMAGE_SIDE;
    if (!target || !target->StateCtrl) return;
    const Vec3 ahead = target->transform.Forward() * 2.0f;
    // The order is that of the buttons, from 0 for ADVENT to 10 for VICTORY; an entry inserted in
    // between shifts all later ones. Hits from the front push against the facing, hits from the
    // back push along it.
    const std::vector<std::pair<OBJECT_STATE, ObjectStateExtend>> states{{ADVENT, {}}, {IDLE, {}},
        {DAMAGE, DamageExtend{FRONT}}, {DAMAGE, DamageExtend{BACK}}, {KNOCKBACK, KnockbackExtend{-ahead, 1, FRONT}},
        {KNOCKBACK, KnockbackExtend{ahead, 1, BACK}}, {NO_MOTION_KNOCKBACK, KnockbackExtend{-ahead, 1, FRONT}},
        {BLOWOFF, BlowOffExtend{-ahead, 0.5f, 0.5f, 2, FRONT}}, {BLOWOFF, BlowOffExtend{ahead, 0.5f, 0.5f, 2, BACK}},
        {DEAD, {}}, {VICTORY, {}}};
    // `at` throws for an index outside the list; a negative one becomes a huge number in the cast
    // and throws too.
    const auto& [state, extend] = states.at(static_cast<std::size_t>(index));
    target->StateCtrl->RequestState(state, extend);
}
void UIBattleDebug::OnClickStateReset()
{
    // Forces the change, where the other state buttons only request one.
    if (target && target->StateCtrl) target->StateCtrl->ForceChangeState(OBJECT_STATE::IDLE);
}
void UIBattleDebug::OnClickRotate(int degrees)
{
    if (!target || !target->RemoteCtrl) return;
    // Adds to the present facing and drops the fraction: 90.7 plus 45 gives 135. The sum is not
    // wrapped, so 350 plus 45 is passed on as 395.
    const int facing = TruncateTo<int>(target->transform.LocalAngles().y + static_cast<float>(degrees));
    // Uses the handler for a received move cancel, with the fighter's own position, so that only
    // the facing differs.
    target->RemoteCtrl->OnRecvMoveCancelNotify(c3sVectorDirection(target->Position(), facing));
}

void UIBattleDebug::OnClickAddColor()
{
    // `code` tests whether the text was a number, so colour code 0 is accepted here, unlike in the
    // create handlers.
    if (const auto code = Parse<int>(colorCodeInput->Value()); code && target && target->ColorCtrl)
        target->ColorCtrl->Add(*code);
}
void UIBattleDebug::OnClickDeleteColor()
{
    if (const auto code = Parse<int>(colorCodeInput->Value()); code && target && target->ColorCtrl)
        target->ColorCtrl->Delete(*code);
}

void UIBattleDebug::OnClickCreateCharacter()
{
    const auto& battle = BattleManager::GetInstance();
    // Unreadable text and a typed 0 both become 0, which means that nothing is created.
    const auto code = Parse<std::uint64_t>(createCharacterCodeInput->Value()).value_or(0);
    if (!battle || code == 0) return;
    // Computed once, because the dummy record and the later placement must agree on the spot.
    const auto place = GetCreatePosition(*battle);
    const auto record = FieldScene::MakeDummyBattlePlayer(GetEmptyObjectID(), code, 1, place);
    PutDown(battle->CreateBattleCharacter(record, OBJECT_CONTROL_TYPE::MANUAL, true, false), place);
}
void UIBattleDebug::OnClickCreateMob()
{
    const auto& battle = BattleManager::GetInstance();
    const auto code = Parse<std::uint32_t>(createMobCodeInput->Value()).value_or(0);
    if (!battle || code == 0) return;
    const auto place = GetCreatePosition(*battle);
    PutDown(battle->CreateBattleMob(FieldScene::MakeDummyBattleMonster(GetEmptyObjectID(), code, place), true), place);
}
void UIBattleDebug::OnClickAllCharacterMove()
{
    const auto distance = Parse<float>(personal1MoveDistanceInput->Value());
    if (!distance) return;
    // Each fighter goes along its own facing, not in a common direction. An input of 3 asks for a
    // point three units ahead, and a negative one for a point behind.
    for (BattleObjectData* fighter : Fighters())
        BattleManager::SendObjectMoveRequest(
            *fighter, {fighter->Position() + fighter->transform.Forward() * *distance}, nullptr);
}

} // namespace yondel
