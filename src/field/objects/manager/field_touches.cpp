/*
 * Decides when the player touches a character, and tells the server. Each frame, Update runs down
 * two timers and then tests the characters in the list until one of them takes the touch. TryTalk,
 * TryContact, Approach and Greet pass their touch to FieldManager::SendBlockObjectTouch, which can
 * hold it back because of a window or a warp. SendBlockObjectTouchCore then sends it and starts a
 * pause, in which CanTouch refuses further touches. The focused character is the player's chosen
 * target, and the only one that Update tests while the player is invincible.
 */
#include "field/objects/manager/field_touches.h"

#include "boot/game_main_object.h"
#include "characters/models/materials/character_material_color_controller.h"
#include "characters/models/rig/character_face_controller.h"
#include "core/settings/game_settings_helper.h"
#include "field/effects/effect_id.h"
#include "field/effects/effect_root_controller.h"
#include "field/field_scene.h"
#include "field/map/block_manager.h"
#include "field/map/navigation/auto_move_model.h"
#include "field/map/navigation/autopilot_manager.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/data/yondel_field_data.h"
#include "field/objects/field_manager.h"
#include "field/objects/states/object_state_controller.h"
#include "modes/raids/field/ui_raid_battle_confirm_window.h"
#include "modes/raids/raid_manager.h"
#include "modes/war_models.h"
#include "net/messages.h"
#include "protocol/field.h"
#include "social/profile/ui_user_information.h"
#include "social/talk/real_time_talk_manager.h"
#include "ui/window/communication_waiting.h"
#include "ui/window/if_open.h"
#include "ui/window/window_manager.h"
#include "yondel/ui_yondel_alert_razuz.h"

#include "engine/physics/mover.h"

namespace yondel {
namespace {

/// For developers: without a server, every touch starts a test battle. Returns whether that has happened.
bool StartsOfflineBattle()
{
    if (!GameMainObject::IsOfflineMode()) return false;
    // Even without a scene the result is true, so in offline mode the callers never get as far as
    // sending.
    if (const auto& scene = FieldScene::GetInstance()) scene->OnOfflineInitializeBattle();
    return true;
}

} // namespace

void FieldTouches::Initialize()
{
    // Copied once, so changed settings take effect only when this is called again.
    chasingAddBounds = GameSettingsHelper::FieldChasingAddBoundsAmount;
    addBounds = GameSettingsHelper::FieldAddBoundsAmount;
    addTalkRange = GameSettingsHelper::FieldAddTalkRange;
}

FieldObjectData* FieldTouches::Focused() const { return focused.Get(); }

// Null removes the focus. Focusing the same character again does nothing, so its highlight and
// ring don't start anew.
void FieldTouches::Focus(FieldObjectData* character)
{
    constexpr auto highlight = CharacterMaterialColorID::FieldFocusedCharacter;
    if (focused == character) return;
    // Must happen while `focused` still refers to the old character; afterwards nobody would know
    // whose highlight to delete. The old character may be gone by now, hence the test.
    if (focused && focused->ColorCtrl) focused->ColorCtrl->Delete(highlight);
    focusRing.Release();
    focused = character;
    if (focused && focused->ColorCtrl) focused->ColorCtrl->Add(highlight);
    if (EffectRootController* effects = EffectRootController::FindEffectRoot(); effects && focused) {
        effects->CreateTransformEffectToController(
            {.id = EffectID::FieldAutoTargetEffect, .loop = true}, EffectAttachment::To(*focused), focusRing.Expect());
    }
    // Also called with null, so the receiver learns that the focus has ended.
    field.OnFocusedCharacterUpdate(character);
}

void FieldTouches::Pause()
{
    Begin(pauseTime, GameSettingsHelper::FieldTouchDelayResetTime, CharacterMaterialColorID::FieldTouchDelay);
}
void FieldTouches::SetTouchInvincible()
{
    Begin(invincibleTime, GameSettingsHelper::FieldTouchInvincibleResetTime,
        CharacterMaterialColorID::FieldTouchInvincible);
}

// Sets the time instead of adding to it: with 0.3 seconds left and a setting of 1, the timer
// stands at 1 again, not at 1.3.
void FieldTouches::Begin(float& timer, float seconds, CharacterMaterialColorID color)
{
    timer = seconds;
    if (timer > 0 && field.Self && field.Self->ColorCtrl) field.Self->ColorCtrl->Add(color);
}

void FieldTouches::RunDown(float& timer, float delta, CharacterMaterialColorID color)
{
    // The first test makes the colour go exactly once. With 0.1 left and frames of 0.04, the timer
    // falls to 0.06, 0.02 and -0.02, where the colour is deleted; the next frame stops at the
    // first test. Update has made sure that Self exists.
    if (timer > 0 && (timer -= delta) <= 0 && field.Self->ColorCtrl) field.Self->ColorCtrl->Delete(color);
}

bool FieldTouches::CanTouch() const
{
    const auto& self = field.Self;
    // The character controller is required because Update reads the player's bounds from it right
    // after this check.
    return self && self->IsEnable && self->CharacterCtrl && !IsPaused() && !WindowManager::InvalidTouchCharacter();
}

void FieldTouches::Update(float delta)
{
    if (!field.Self || !field.Self->IsEnable) return;
    RunDown(pauseTime, delta, CharacterMaterialColorID::FieldTouchDelay);
    RunDown(invincibleTime, delta, CharacterMaterialColorID::FieldTouchInvincible);
    // Comes after the timers, because CanTouch is false during a pause. If it came first, the
    // pause would never run down.
    if (!CanTouch()) return;
    const BoundingBox selfBounds = field.Self->CharacterCtrl->Bounds();
    for (const auto& [id, character] : field.CharacterList) {
        if (!character || (IsInvincible() && character != focused)) continue;
        const auto mode = character->TapMode();
        // A result of true ends the search, so one frame handles at most one touch.
        if (mode == FieldObjectData::talkOnApproach && TryTalk(*character)) return;
        if (mode == FieldObjectData::touchOnContact && TryContact(*character, selfBounds)) return;
    }
}

bool FieldTouches::TryTalk(FieldObjectData& character)
{
    if (character.IsFieldNpc() && character.npcData) addTalkRange = character.npcData->talkRange;
    // Only the chosen character starts to talk, so the player can walk past others.
    if (focused != &character) return false;
    const Vec3 way = character.Position() - field.Self->Position();
    // With body radii of 0.5 each and a talk range of 2, the talk starts at a distance of 3 or
    // less.
    if (glm::length(way) > field.Self->BodyRadius + character.BodyRadius + addTalkRange) return false;
    // A point on the line between the two, on the player's side. With a body radius of 0.5 and a
    // talk range of 2, it lies 0.5 + 0.6 = 1.1 from the character's position.
    const Vec3 inFront = character.Position() - Normalized(way) * (character.BodyRadius + addTalkRange * 0.3f);
    field.SelfMoveStop(inFront, YawOf(way), false);
    field.SendBlockObjectTouch(character);
    return true;
}

bool FieldTouches::TryContact(FieldObjectData& character, const BoundingBox& selfBounds)
{
    const auto bounds = TouchBounds(character);
    if (!bounds || !bounds->Overlaps(selfBounds)) {
        // Called in each tested frame without contact, not just when a contact ends, so it must
        // cope with characters that were never touched.
        field.Self->OnUntouchCharacter(character);
        return false;
    }
    field.Self->OnTouchCharacter(character);
    if (character.IsEnemy()) {
        const auto& autopilot = AutopilotManager::GetInstance();
        const bool fights = character.battleData &&
                            (character.battleData->isActive || (autopilot && autopilot->IsAutopilotModeBattle()));
        // Brushing against an enemy that isn't fighting doesn't count unless it is focused. False
        // lets Update go on to the next character.
        if (!fights && focused != &character) return false;
        // While no battle may start, nothing is sent, but true still ends the search for this
        // frame.
        if (WaitUIProcessController::GetInstance() && !WaitUIProcessController::IsEnabledBattleStart()) return true;
    }
    field.SendBlockObjectTouch(character);
    return true;
}

std::optional<BoundingBox> FieldTouches::TouchBounds(const FieldObjectData& character) const
{
    const Mover* body = character.CharacterCtrl.Get();
    if (!body || !character.IsEnable) return std::nullopt;
    // A disabled mover isn't asked for its bounds; they are computed from its measures. A radius
    // of 0.4 and a height of 1.8 at scale 1 give a box of 0.8 by 1.8 by 0.8.
    const BoundingBox bounds =
        body->Enabled()
            ? body->Bounds()
            : BoundingBox::Around(character.Position(),
                  character.transform.WorldScale() * Vec3(2 * body->radius, body->height, 2 * body->radius));
    // A chaser that stands still gets no extra width.
    const bool isChasing = character.IsChasing() && character.StateCtrl && character.StateCtrl->MoveSpeed != 0;
    // With addBounds 0.4 and chasingAddBounds 0.6, a chasing monster gets (0.6 + 0.4) / 2 = 0.5,
    // and a standing NPC 0.4 * 0.5 / 2 = 0.1.
    return bounds.Widened(((isChasing ? chasingAddBounds : 0) + addBounds * (character.IsNpc() ? 0.5f : 1)) / 2);
}

void FieldTouches::Approach(FieldObjectData& character)
{
    const Vec3 place = field.Self->Position(), way = character.Position() - place;
    // Too far away, so the player walks there first and nothing is sent yet. With a body radius of
    // 0.5 and a talk range of 2, that is beyond 2.1.
    if (glm::length(way) > character.BodyRadius + addTalkRange * 0.8f)
        return AutoMoveModel::Get().RequestAutoMove(character, false);
    Focus(&character);
    // A negative product means that the character is behind the player, who then turns round on
    // the spot. Otherwise it is enough to end an automatic walk.
    if (glm::dot(way, field.Self->transform.Forward()) < 0)
        field.SelfMoveStop(place, YawOf(way), false);
    else
        AutoMoveModel::Get().Clear(true);
    field.SendBlockObjectTouch(character);
}

void FieldTouches::Greet(FieldObjectData& character)
{
    using State = enum_blockobjectstate_type::type;
    if (character.IsYondel()) return OnTouchYondel(character);
    if (!character.IsAnother()) return;
    // Outside a battle, the tap shows the player's profile.
    if (character.BlockObjectState() != State::battle && character.BlockObjectState() != State::battle_ready)
        return UIUserInformation::Show(character.AccountID());
    // Touching the monster that this player is fighting joins their battle.
    FieldObjectData* monster = field.GetFieldData(character.BlockObject.state_target_objectid);
    // The monster may not be in the field yet. CanTouch is asked here because a tap doesn't come
    // through Update and its check.
    if (monster && CanTouch()) field.SendBlockObjectTouch(*monster);
}

void FieldTouches::OnTouchYondel(FieldObjectData& yondel)
{
    constexpr std::uint32_t touchedFace = 300, menuTestVoice = 2001;
    const auto& talk = RealTimeTalkManager::GetInstance();
    // Only the player's own yondel answers, and not while an earlier talk is still open.
    if (isYondelTalking || !talk || &yondel != field.SelfYondelFieldData()) return;
    isYondelTalking = true;
    const Ref<CharacterFaceController> face = yondel.FaceCtrl;
    if (face) face->Add(touchedFace);
    RealTimeTalkManager::Request(OrEmpty(yondel.PersonData()).series, menuTestVoice);
    // The yondel may disappear during the talk, so its face is tested again on closing. The flag
    // is cleared in any case, or the next yondel would never answer.
    talk->ActionOnClose.Add(*this, [this, face] {
        if (face) face->Remove(touchedFace);
        isYondelTalking = false;
    });
}

// These five just forward to `touches`, which must exist before they are called.
FieldObjectData* FieldManager::FocusedCharacter() const { return touches->Focused(); }
void FieldManager::SetFocusedCharacter(FieldObjectData* character) { touches->Focus(character); }
void FieldManager::SetBlockObjectTouchThrough() { touches->Pause(); }
bool FieldManager::IsSendBlockObjectTouch() const { return touches->IsPaused(); }
bool FieldManager::IsTouchInvincible() const { return touches->IsInvincible(); }

void FieldManager::SendBlockObjectTouch(FieldObjectData& toObject)
{
    // A touch that is dropped here or during a warp starts no pause, so Update can try again in
    // the next frame.
    if (IfOpen(WindowIndex::TutorialControl) || IfOpen(WindowIndex::LinkAgeConfirmWindow)) return;
    if (FieldScene::GetInstance() && FieldScene::GetInstance()->IsWarpInProgress()) return;
    // The open window receives the touch instead of the server.
    if (IfOpen(WindowIndex::YondelAlertRazuz)) return UIYondelAlertRazuz::StackObjectTouchRazuz(toObject);
    SendBlockObjectTouchCore(toObject);
}

void FieldManager::SendBlockObjectTouchCore(FieldObjectData& toObject)
{
    if (!Self) return;
    // The raid boss needs a confirmation first, so this branch opens a window and neither sends a
    // touch nor starts the pause.
    if (const auto& raid = RaidManager::GetInstance();
        raid && raid->RaidBossData() == &toObject && RaidManager::CurrentPhase() == enum_raid_phase_status::battle) {
        if (WindowManager::IsActiveWindow(WindowIndex::RaidBattleConfirmWindow)) return;
        if (AutoMoveModel::Get().IsTarget(toObject)) AutoMoveModel::Get().Clear(true);
        ForceSelfMoveStop(false); // otherwise the player would walk into the boss while the window is being created
        return WindowManager::CreateAndOpen<&UIRaidBattleConfirmWindow::Setup>(Ref<FieldObjectData>(&toObject));
    }
    if (!StartsOfflineBattle()) {
        if (AutoMoveModel::Get().IsTarget(toObject)) AutoMoveModel::Get().Clear(true);
        WarModel::Get().OnSendBlockObjectTouch(*Self, toObject);
        Sender().Send(C2A_block_objecttouch{.fromobject = Self->ObjectID, .toobjectid = toObject.ObjectID});
    }
    // Applies offline too. Without the pause, Update would repeat the touch in each frame in which
    // the two overlap.
    SetBlockObjectTouchThrough();
}

void FieldManager::SendBlockRectTouch(const BlockRectInfo& rectInfo)
{
    if (!Self) return;
    if (!StartsOfflineBattle())
        Sender().Send(C2A_block_recttouch{.objectid = Self->ObjectID, .rectid = rectInfo.eventID});
    // The same pause as for characters, so touching a rectangle also holds back touches of
    // characters for that time.
    SetBlockObjectTouchThrough();
}

} // namespace yondel
