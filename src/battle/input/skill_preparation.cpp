/*
 * Runs the aiming of a skill from the press on its button to the order that is sent.
 * OnSkillButtonPressedDown stores the skill and its owner, pauses the owner's AI and takes the
 * camera out of its automatic modes. Drags then set draggingPoint or the hovered fighter, and
 * UpdaterPreparationSkill moves the drawn area there. The release lets ChooseOrder turn this state
 * into an order and ends in CancelPreparationSkill, which gives back the camera and the AI. The
 * skill, owner and type are set and cleared together, and most helpers dereference them, so they
 * need a preparation in progress.
 */
#include "battle/input/skill_preparation.h"

#include "battle/battle_manager.h"
#include "battle/battle_object_data.h"
#include "battle/camera/battle_camera_control.h"
#include "battle/conditions/condition_controller.h"
#include "battle/flow/battle_notices.h"
#include "battle/input/skill_area.h"
#include "battle/skills/battle_skill_param.h"
#include "boot/game_main_object.h"
#include "core/names.h"
#include "core/settings/game_config.h"
#include "core/ui_utility.h"
#include "field/effects/effect_id.h"
#include "field/effects/effect_root_controller.h"
#include "field/rendering/circular_sector_mesh_renderer.h"
#include "net/messages.h"
#include "net/vectors.h"
#include "protocol/battle.h"
#include "resources/resources_manager.h"

#include "engine/scene.h"
#include "engine/ui/touch.h"
#include "engine/world/renderer.h"

namespace yondel {
namespace {

namespace Kind = enum_manual_target_type;

constexpr float afterglow = 3; // seconds for which the skill's area stays visible after the release

Vec3 RootOf(const BattleObjectData& fighter) { return fighter.CollisionRootTransform().Position(); }

void Show(Ref<SceneObject>& anchor, const char* name)
{
    if (!anchor) anchor = &Scene::Current().Create(name);
    anchor->SetActive(true);
}

/// Whether the current touch began on this object.
bool WasPressed(const SceneObject* ui)
{
    const Touch* touch = TouchInput::Get().Current();
    return ui && touch && touch->pressed == ui;
}

} // namespace

BattleManager& SkillPreparation::Battle() { return static_cast<BattleManager&>(*this); }
const SkillData& SkillPreparation::Skill() const { return OrEmpty(PreparationSkillParam->GetSkillData()); }
// Reads the owner when the skill scales with the model, so it needs a preparation in progress.
float SkillPreparation::SkillScale() const { return Skill().modelScaleOn ? PreparationSkillOwner->SvModelScale : 1; }

void SkillPreparation::OnSkillButtonPressedDown(SceneObject& button, Shared<BattleSkillParam> skill)
{
    const Ref<BattleObjectData> owner = skill->NormalSkill->ownerData;
    // This has to be worked out before the cancel, which clears the owner. A press for the hero
    // who is already preparing only gives up, while a press for another hero ends the old
    // preparation and starts a new one.
    const bool onlyGivesUp = IsPreparing() && PreparationSkillOwner == owner;
    CancelPreparationSkill(0);
    if (onlyGivesUp || !owner || !skill->GetSkillData()) return;

    PreparationSkillButton = &button;
    PreparationSkillParam = std::move(skill);
    PreparationSkillOwner = owner;
    PreparationSkillType = static_cast<Kind::type>(Skill().manualTargetType);
    PreparationSkillTargetType = static_cast<enum_select_target_type::type>(Skill().selectTargetType);
    arcRange = SkillArea::Of(Skill()).range;
    draggingPoint.reset();
    Show(PreparationSkillArcPoint, "SkillTargetPoint");
    Show(TargetingCursorPoint, "TargetCursorPoint");
    if (BattleCameraControl* camera = BattleCameraControl::Current()) {
        // The cancel above has already given back the camera of an earlier preparation, so the
        // values saved here are the camera's own and not those set for aiming.
        isAutoCameraActiveBeforePreparation = std::exchange(camera->IsAutoPositioning, false);
        transAutoCameraTargetBeforePreparation = std::exchange(camera->AutoTrackingTarget, nullptr);
        camera->EnableInteractive = false;
        camera->IsAnimationDisabled = true;
    }
    const Vec3 at = owner->Position(), forward = owner->transform.Forward();
    // The first area is only a preview and leaves draggingPoint empty, so a release without a drag
    // still reaches the automatic choice in ChooseOrder. targetRange counts hundredths here: 500
    // at scale 1 puts the area 5 units ahead of the owner.
    if (PreparationSkillType == Kind::position)
        UpdatePreparationSkillArcPoint(at + forward * (SkillScale() * Skill().targetRange * 0.01f));
    else
        UpdatePreparationSkillArcPoint(at, at + forward);
    if (PreparationSkillType == Kind::obj) {
        TargetingCursorPoint->transform.SetPosition(at);
        UpdateTargetingCursorEffect();
    }
    SendPauseAi(owner->ObjectID, true);
}

void SkillPreparation::OnScreenPressedDownAtPreparationSkill(
    SceneObject* ui, BattleObjectData* pressedObj, Vec2 positionOnScreen)
{
    // A press on a widget changes nothing here. A press elsewhere begins a new gesture, so the
    // mark of an earlier drag is dropped.
    if (ui) return;
    isSkillDragged = false;
    Aim(pressedObj, positionOnScreen);
}

void SkillPreparation::OnScreenDraggedAtPreparationSkill(SceneObject* hoverUi, Vec2 positionOnScreen)
{
    // Movement on the widget where the touch began does not count as a drag, so an unsteady tap on
    // the skill button stays a click. The sector is also first shown here, and a plain click
    // therefore draws none.
    if (!WasPressed(hoverUi)) {
        isSkillDragged = true;
        if (PreparationSkillArcRenderer)
            SetupBattleCircularSectorMesh();
        else
            LoadBattleCircularSectorMesh();
    }
    if (!hoverUi) Aim(nullptr, positionOnScreen);
}

void SkillPreparation::Aim(BattleObjectData* hoverObj, Vec2 positionOnScreen)
{
    // Skills for a fighter look for one under the finger, while direction and position skills need
    // only the ground. The other types ignore the finger. If the ray misses, the last
    // draggingPoint stays.
    if (PreparationSkillType == Kind::obj) return OnScreenDraggedAtCharacter(hoverObj, positionOnScreen);
    if (PreparationSkillType != Kind::direction && PreparationSkillType != Kind::position) return;
    if (const auto hit = BattleTargeting::CastFromScreen(positionOnScreen, LayerUtility::MapCollision))
        draggingPoint = BattleTargeting::GetDraggingPoint(hit->point);
}

void SkillPreparation::OnScreenDraggedAtCharacter(BattleObjectData* hoverObj, Vec2 positionOnScreen)
{
    BattleManager& battle = Battle();
    if (hoverObj) battle.SetHoverCharacter(hoverObj);
    // The ray is cast when no fighter was passed in or that fighter is not a valid target. A miss
    // clears the hovered fighter but keeps the last draggingPoint.
    if (!hoverObj || !battle.HoverCharacterIsTarget()) {
        const auto hit = BattleTargeting::CastFromScreen(positionOnScreen,
            LayerUtility::MapCollision | BattleObjectData::GetTargetableLayerMask(PreparationSkillTargetType));
        battle.SetHoverCharacter(hit ? BattleTargeting::GetBattleObjectDataFromHitCollider(*hit->collider) : nullptr);
        if (hit) draggingPoint = BattleTargeting::GetDraggingPoint(hit->point);
    }
    if (battle.HoverCharacterIsTarget()) draggingPoint = RootOf(*battle.HoverCharacter());
    UpdateTargetingCursorEffect();
}

void SkillPreparation::UpdateTargetingCursorEffect()
{
    // The cursor marks the finger's place only while no valid target is hovered. Since drags call
    // this repeatedly, an effect that exists or is still loading must not be requested again.
    if (Battle().HoverCharacterIsTarget()) return DeleteTargetingCursorEffect();
    auto* root = EffectRootController::FindEffectRoot();
    if (!root || targetingCursorEffect || targetingCursorEffect.IsLoading()) return;
    const bool helps = PreparationSkillTargetType == enum_select_target_type::ally;
    root->CreateTransformEffectToController(
        {.id = helps ? EffectID::BattleTargetCursorFriendry : EffectID::BattleTargetCursorEnemy, .loop = true},
        {.target = &TargetingCursorPoint->transform}, targetingCursorEffect.Expect());
}

void SkillPreparation::UpdaterPreparationSkill()
{
    auto& hideTime = PreparationSkillArcPointHideTime;
    // The countdown comes before the check for a preparation because it starts when one ends.
    if (hideTime && (*hideTime -= Scene::Current().time.delta) <= 0) HideSector();
    // The owner can vanish during aiming. Cancelling then still gives back the camera, which the
    // return below would otherwise skip.
    if (PreparationSkillType && !PreparationSkillOwner) CancelPreparationSkill(0);
    if (!IsPreparing()) return;

    // The fighter's position is read anew on each update, so the area follows a target that moves
    // while the finger rests. HideSector below deactivates the anchor, hence the SetActive here.
    if (PreparationSkillType == Kind::obj && Battle().HoverCharacterIsTarget()) {
        PreparationSkillArcPoint->SetActive(true);
        UpdatePreparationSkillArcPoint(Battle().HoverCharacter()->Position());
    } else if (!draggingPoint) {
        return;
    } else if (PreparationSkillType == Kind::obj) {
        HideSector();
        TargetingCursorPoint->transform.SetPosition(*draggingPoint);
        MoveTargetWithViewportPointEdge();
    } else if (PreparationSkillType == Kind::position) {
        UpdatePreparationSkillArcPoint(*draggingPoint);
    } else {
        UpdatePreparationSkillArcPoint(
            DirectionSkillOrderPosition().value_or(PreparationSkillOwner->Position()), draggingPoint);
    }
}

std::optional<Vec3> SkillPreparation::DirectionSkillOrderPosition() const
{
    // Needs draggingPoint. The start is moved so that the area ends at the finger: with arcRange 6
    // and a point 10 away, it lies 4 from the owner towards the finger. At 3 or less there is no
    // separate start, and callers use the owner's position.
    const Vec3 way = *draggingPoint - PreparationSkillOwner->Position();
    if (!Config::GetGameConfig().IsUseBattleNewDirectionSkill || glm::length(way) <= arcRange / 2) return std::nullopt;
    return *draggingPoint - Normalized(way) * arcRange;
}

void SkillPreparation::UpdatePreparationSkillArcPoint(Vec3 position, std::optional<Vec3> lookAt)
{
    Transform& anchor = PreparationSkillArcPoint->transform;
    // Without lookAt the area faces away from the owner. Height differences are dropped, so it
    // stays level on uneven ground.
    anchor.SetPosition(position);
    anchor.SetRotation(
        LookAlong(Horizontal(lookAt ? *lookAt - position : position - PreparationSkillOwner->Position())));
    MoveTargetWithViewportPointEdge();
}

void SkillPreparation::MoveTargetWithViewportPointEdge()
{
    BattleCameraControl* camera = BattleCameraControl::Current();
    if (!camera) return;
    const auto finger = Battle().ScrollingFinger();
    // Written on each call, so the scrolling mode ends as soon as the finger no longer qualifies.
    camera->IsUseSkillRangeMove = finger.has_value();
    if (finger) camera->MoveTargetWithViewportPointEdge(*finger);
}

void SkillPreparation::LoadBattleCircularSectorMesh()
{
    // Each drag event may come here before the mesh has arrived, so the flag lets only the first
    // one start a load.
    if (std::exchange(IsLoadingPreparationSkillArcRenderer, true)) return;
    ResourcesManager::GetInstance().DataLoad(
        ResourceID::BattleCircularSectorMesh, WhileAlive(*PreparationSkillArcPoint, [this](const TemplatePtr& loaded) {
            SceneObject* made = UIUtility::Instantiate(PreparationSkillArcPoint, Template<SceneObject>(loaded));
            PreparationSkillArcRenderer = made ? made->Get<CircularSectorMeshRenderer>() : nullptr;
            if (!PreparationSkillArcRenderer) return;
            // The load can finish after the release. Then there is no skill or owner left to shape
            // the sector from, so it is hidden.
            if (IsPreparing())
                SetupBattleCircularSectorMesh();
            else
                HideSector();
        }));
}

void SkillPreparation::SetupBattleCircularSectorMesh()
{
    SkillArea::Show(*PreparationSkillArcRenderer, Skill(), *PreparationSkillOwner);
}

void SkillPreparation::HideSector()
{
    // Dropping the countdown keeps the afterglow of one skill from hiding the area of the next.
    PreparationSkillArcPointHideTime.reset();
    UIUtility::SetActive(PreparationSkillArcPoint, false);
    if (PreparationSkillArcRenderer) PreparationSkillArcRenderer->GetMeshRenderer().SetEnabled(false);
}

void SkillPreparation::DeleteBattleCircularSectorMesh()
{
    // These are reset together: the next preparation creates the anchor again, and with the flag
    // cleared the next drag loads a new mesh.
    UIUtility::DeleteObject(std::exchange(PreparationSkillArcPoint, nullptr));
    PreparationSkillArcRenderer = nullptr;
    IsLoadingPreparationSkillArcRenderer = false;
}

void SkillPreparation::OnScreenPressedUpAtPreparationSkill(SceneObject* ui)
{
    // A release over any widget other than a skill button leaves the preparation running.
    if (ui && ui->tag != TagName::BattleCharacterSkillButton) return;
    SendUseSkillNotifyFromPreparation(WasPressed(ui));
}

// Reads the aim and returns a target id, a position and whether the target is left to automatic
// choice; an empty result means that nothing is sent. Where no hovered fighter was aimed at, it
// may also move the drawn area to the target it selects, so that the afterglow shows the place of
// the order.
std::optional<SkillPreparation::Order> SkillPreparation::ChooseOrder(bool isClick)
{
    const BattleObjectData& owner = *PreparationSkillOwner;
    const Vec3 at = owner.Position(), ahead = at + owner.transform.Forward();
    switch (*PreparationSkillType) {
    case Kind::immediate_position:
        return Order{0, RootOf(owner), isClick};
    case Kind::immediate_self:
        return Order{owner.ObjectID, Vec3(0), isClick};
    case Kind::obj:
        if (Battle().HoverCharacterIsTarget())
            return Order{Battle().HoverCharacter()->ObjectID, RootOf(*Battle().HoverCharacter()), isClick};
        // A click without a target asks for an automatic one, with a point ahead of the owner. A
        // drag that ends on no valid target sends nothing.
        return isClick ? std::optional(Order{0, ahead, true}) : std::nullopt;
    case Kind::direction:
        if (draggingPoint) {
            const Vec3 direction = Normalized(*draggingPoint - at);
            const auto origin = DirectionSkillOrderPosition();
            // With the owner at 0, the finger 10 away, arcRange 6 and moveRange 3, the start is 4
            // and the ordered position 7. Without a separate start, the position is one unit from
            // the owner and only gives the direction.
            return origin ? Order{0, *origin + direction * Skill().moveRange, false}
                          : Order{0, at + direction, isClick};
        }
        if (const BattleObjectData* target = SelectSkillTarget()) {
            UpdatePreparationSkillArcPoint(at, RootOf(*target));
            return Order{0, RootOf(*target), isClick};
        }
        return Order{0, ahead, isClick};
    case Kind::position:
        if (draggingPoint) return Order{Skill().autoTargetType != 0 ? 0 : owner.ObjectID, *draggingPoint, isClick};
        if (const BattleObjectData* target = SelectSkillTarget()) {
            UpdatePreparationSkillArcPoint(RootOf(*target));
            return Order{0, RootOf(*target), isClick};
        }
        return std::nullopt;
    default:
        return std::nullopt;
    }
}

void SkillPreparation::SendUseSkillNotifyFromPreparation(bool isClickSkillButton)
{
    if (!IsPreparing()) return;
    // dragged away and back to the button: the player has changed their mind
    if (isSkillDragged && isClickSkillButton) return CancelPreparationSkill(0);
    // The order has to be chosen and sent before the cancel, which clears the owner and skill it
    // is made from. The afterglow follows even if there was no order.
    if (const auto order = ChooseOrder(isClickSkillButton))
        SendUseSkillNotify(
            *PreparationSkillOwner, PreparationSkillParam->NormalId(), order->targetId, order->position, order->isAuto);
    CancelPreparationSkill(afterglow);
}

BattleObjectData* SkillPreparation::SelectSkillTarget()
{
    namespace Auto = enum_auto_target_type;
    const BattleObjectData& owner = *PreparationSkillOwner;
    const std::uint32_t rule = Skill().autoTargetType;
    if (rule == Auto::self) return PreparationSkillOwner.Get();
    const auto score = [&](const BattleObjectData* other) { // the lowest score wins
        const float distance = glm::distance(RootOf(owner), RootOf(*other));
        if (rule == Auto::farthest) return std::abs(distance - Skill().targetRange * SkillScale());
        // Rules that want the largest value negate it: 80 and 30 percent become -80 and -30, so
        // hp_high takes the fighter with 80. A rule without a case of its own takes the nearest.
        if (rule == Auto::hp_low) return static_cast<float>(other->PercentageHP());
        if (rule == Auto::hp_high) return static_cast<float>(-other->PercentageHP());
        return rule == Auto::condition ? static_cast<float>(-other->ConditionCtrl->GetBadStatusPoints()) : distance;
    };
    std::vector<BattleObjectData*> candidates = Battle().Characters();
    // Fighters without a ConditionCtrl are removed under the condition rule because the score
    // dereferences it. On a tie, min_element keeps the earlier candidate.
    std::erase_if(candidates, [&](const BattleObjectData* other) {
        return !owner.CanTarget(other, PreparationSkillTargetType) || other->IsDead() ||
               (rule == Auto::condition && !other->ConditionCtrl);
    });
    return candidates.empty() ? nullptr : *std::ranges::min_element(candidates, {}, score);
}

void SkillPreparation::CancelPreparationSkill(float preparationSkillArcPointHideTime)
{
    constexpr float dimmed = 0.7f;
    // A positive time leaves the area visible but dimmed, so a green of 1 becomes 0.7, and starts
    // the countdown. Zero, or a mesh that has not loaded, hides it at once.
    if (preparationSkillArcPointHideTime > 0 && PreparationSkillArcRenderer) {
        const Color color = PreparationSkillArcRenderer->m_Color;
        PreparationSkillArcRenderer->m_Color =
            Color{color.r * dimmed, color.g * dimmed, color.b * dimmed, color.a * dimmed};
        PreparationSkillArcPointHideTime = preparationSkillArcPointHideTime;
    } else {
        HideSector();
    }
    // Without a preparation only the area is affected, so the camera and AI are not given back
    // twice.
    if (!PreparationSkillType) return;
    DeleteTargetingCursorEffect();
    UIUtility::SetActive(TargetingCursorPoint, false);
    const bool wasAutomatic = std::exchange(isAutoCameraActiveBeforePreparation, false);
    const Ref<SceneObject> tracked = std::exchange(transAutoCameraTargetBeforePreparation, nullptr);
    if (BattleCameraControl* camera = BattleCameraControl::Current()) {
        camera->EnableInteractive = true;
        camera->IsAnimationDisabled = camera->IsUseSkillRangeMove = false;
        if (wasAutomatic) camera->IsAutoPositioning = true;
        camera->TrackAgain(tracked);
    }
    // The AI resumes before the owner is cleared below, as its ObjectID is still needed. An owner
    // that is gone gets no message.
    if (PreparationSkillOwner) SendPauseAi(PreparationSkillOwner->ObjectID, false);
    isSkillDragged = false;
    PreparationSkillButton = nullptr;
    PreparationSkillOwner = nullptr;
    PreparationSkillParam = nullptr;
    PreparationSkillType.reset();
    PreparationSkillTargetType.reset();
}

void SkillPreparation::SendUseSkillNotify(
    BattleObjectData& data, std::uint64_t skillId, std::uint32_t targetId, Vec3 targetPos, bool autoTarget)
{
    // Offline, the skill's notice is built here and played directly, without autoTarget. Otherwise
    // a request is sent. The owner's own action follows in both cases.
    if (GameMainObject::IsOfflineMode())
        BattleNotices::PlaySkillUse(*BattleManager::GetInstance(),
            {.actiontime = 1,
                .objectid = data.ObjectID,
                .position = c3sVectorDirection(data.Position(), static_cast<int>(data.Yaw())),
                .skillcode = skillId,
                .targetid = targetId,
                .targetpos = c3sVector(targetPos)});
    else
        Sender().Send(C2A_battle_request_use_skill{data.ObjectID, skillId, targetId, c3sVector(targetPos), autoTarget});
    data.PreparationSkillAction(data.ObjectID);
}

void SkillPreparation::SendPauseAi(std::uint32_t objectId, bool pause)
{
    // Each pause at the start of a preparation is matched by the cancel message when it ends, as
    // long as the owner still exists.
    if (pause)
        Sender().Send(C2A_battle_pause_ai{objectId});
    else
        Sender().Send(C2A_battle_pause_ai_cancel{objectId});
}

} // namespace yondel
