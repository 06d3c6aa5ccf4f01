/*
 * Turns taps and drags on the battle screen into move and target orders for heroes, and draws the
 * lines, rings and tints that go with them. Input events pass through the shared `finger` record,
 * which tells a tap from a drag and remembers a touch on a hero's button. While a skill is being
 * prepared, releases and drags go to BattleManager's preparation methods instead. UpdateTarget
 * keeps a drag's lines and hover current from the last cached position. SetTargetting issues the
 * order, and ResetTarget gives the camera back the state that the drag took from it.
 */
#include "battle/input/battle_targeting.h"

#include "battle/battle_manager.h"
#include "battle/battle_object_data.h"
#include "battle/camera/battle_camera_control.h"
#include "battle/conditions/condition_controller.h"
#include "battle/skills/battle_skill_param.h"
#include "boot/game_main_object.h"
#include "characters/models/materials/character_material_color_controller.h"
#include "core/names.h"
#include "core/settings/game_config.h"
#include "field/effects/effect_id.h"
#include "field/effects/effect_root_controller.h"
#include "field/objects/remote_object_controller.h"
#include "input_sound/input/input_control.h"
#include "net/messages.h"
#include "net/vectors.h"
#include "protocol/battle.h"
#include "social/talk/real_time_talk_manager.h"

#include "engine/camera.h"
#include "engine/scene.h"
#include "engine/ui/touch.h"

namespace yondel {
namespace {

using State = BattleTargetButton::TargetState;
using ColorID = CharacterMaterialColorID;

// The control interfaces don't derive from Component, so each component is cross-cast with
// dynamic_cast. The nearest object in the parent chain wins. A null `ui` or a different tag ends
// the loop before it starts.
template <class Control> Control* ControlAt(const SceneObject* ui, std::string_view tag)
{
    for (const Transform* at = ui && ui->tag == tag ? &ui->transform : nullptr; at; at = at->Parent())
        for (Component* component : at->object.Components())
            if (auto* control = dynamic_cast<Control*>(component)) return control;
    return nullptr;
}

bool IsPinching() { return BattleCameraControl::Current() && BattleCameraControl::Current()->IsPinching(); }

// The effect loops and has no end of its own: it stays until the caller releases `ring`.
void ShowRing(EffectHandle& ring, int effectId, BattleObjectData& around)
{
    if (auto* root = EffectRootController::FindEffectRoot())
        root->CreateTransformEffectToController(
            {.id = effectId, .loop = true}, EffectAttachment::To(around), ring.Expect());
}

void Tint(const BattleObjectData& fighter, ColorID color)
{
    if (fighter.ColorCtrl) fighter.ColorCtrl->Add(color);
}

// Takes a pointer, unlike Tint, because the fighter that held the colour may be gone or may never
// have been set.
void Untint(const BattleObjectData* fighter, ColorID color)
{
    if (fighter && fighter->ColorCtrl) fighter->ColorCtrl->Delete(color);
}

} // namespace

// The cast is unchecked and holds only because this object is the base part of a BattleManager.
BattleManager& BattleTargeting::Battle() { return static_cast<BattleManager&>(*this); }

void BattleTargeting::InitializeInteractive()
{
    // Removing the handlers first keeps a second call from subscribing them twice, which would
    // handle each touch two times.
    FinalizeInteractive();
    InputControl& input = InputControl::makeInstance();
    input.ScreenPressed.Add<&BattleTargeting::OnScreenPressed>(Battle());
    input.ScreenDragged.Add<&BattleTargeting::OnScreenDragged>(Battle());
    input.ScreenDraggedMouseRightButton.Add<&BattleTargeting::OnScreenDragged>(Battle());
    input.ScreenDragEnd.Add<&BattleTargeting::OffScreenDragEnd>(Battle());
}

void BattleTargeting::FinalizeInteractive()
{
    // Cleared before the early return, so a touch in progress is forgotten even when there is no
    // InputControl.
    finger = {};
    InputControl* input = InputControl::GetInstance();
    if (!input) return;
    input->ScreenPressed.RemoveAll(Battle());
    input->ScreenDragged.RemoveAll(Battle());
    input->ScreenDraggedMouseRightButton.RemoveAll(Battle());
    input->ScreenDragEnd.RemoveAll(Battle());
}

void BattleTargeting::AddTargetBtn(Component& button)
{
    // Adding a known button moves it to the end instead of listing it twice, and entries whose
    // component is gone are dropped. The order matters: a button's place in this list selects its
    // line in dragged2DLineEffects and draggedEffects.
    std::erase_if(targetBtnList, [&](const Ref<Component>& known) { return !known || known == &button; });
    targetBtnList.emplace_back(&button);
}

void BattleTargeting::FinalizeTarget()
{
    targetBtnList.clear();
    finger.isOnHero = isTargetingDraged = autoCameraFlagCache = false;
    transAutoTargetCache = nullptr;
}

std::vector<BattleTargetButton*> BattleTargeting::Buttons() const
{
    std::vector<BattleTargetButton*> buttons;
    for (const auto& component : targetBtnList)
        if (auto* button = dynamic_cast<BattleTargetButton*>(component.Get())) buttons.push_back(button);
    return buttons;
}

// The index is the button's place in targetBtnList, not in the result. If buttons 0 and 2 are
// selected, the result holds the indexes 0 and 2, so each hero keeps its own line. Buttons from
// DRAW_EFFECT_MAX_SIZE on are left out, which bounds the index for the line arrays.
std::vector<BattleTargeting::Selection> BattleTargeting::Selected() const
{
    std::vector<Selection> selected;
    for (std::size_t index = 0; index < std::min(targetBtnList.size(), DRAW_EFFECT_MAX_SIZE); ++index) {
        auto* button = dynamic_cast<BattleTargetButton*>(targetBtnList[index].Get());
        if (button && button->GetState() == State::Select && button->GetOwner())
            selected.push_back({index, *button, *button->GetOwner()});
    }
    return selected;
}

std::optional<Hit> BattleTargeting::CastFromScreen(Vec2 positionOnScreen, LayerMask layers)
{
    const Camera* camera = Camera::Main();
    if (!camera) return std::nullopt;
    const Ray ray = camera->RayThrough(positionOnScreen);
    return PhysicsOf(Scene::Current()).Ray(ray.from, ray.direction, endless, layers);
}

BattleObjectData* BattleTargeting::GetBattleObjectDataFromHitCollider(const Collider& collider)
{
    if (auto* own = collider.object.Get<BattleObjectData>()) return own;
    // The collider may sit on a direct child of the fighter; the search goes no higher than that
    // parent.
    return collider.transform.Parent() ? collider.transform.Parent()->object.Get<BattleObjectData>() : nullptr;
}

BattleObjectData* BattleTargeting::GetPressedBattleObjectData(Vec2 positionOnScreen, bool usePlayerMask)
{
    // The map is part of the mask so that scenery can take the hit in place of a fighter behind
    // it.
    const auto hit = CastFromScreen(positionOnScreen,
        LayerUtility::MapCollision | LayerUtility::Enemy.Mask | (usePlayerMask ? LayerUtility::Friend.Mask : 0));
    return hit ? GetBattleObjectDataFromHitCollider(*hit->collider) : nullptr;
}

Vec3 BattleTargeting::GetDraggingPoint(Vec3 point)
{
    const BattleCameraControl* camera = BattleCameraControl::Current();
    if (!camera) return Horizontal(point);
    // The field is centred on the origin, and limit.y bounds z. With a limit of (10, 6), the point
    // (12, 3, -8) becomes (10, 0, -6).
    const Vec2 limit = camera->MovableRange + BATTLE_FIELD_CAMERA_OFFSET;
    return {glm::clamp(point.x, -limit.x, limit.x), 0, glm::clamp(point.z, -limit.y, limit.y)};
}

std::optional<Vec2> BattleTargeting::ScrollingFinger() const
{
    return finger.isDown && finger.scrolls ? std::optional(finger.viewportPoint) : std::nullopt;
}

void BattleTargeting::OnScreenPressed(SceneObject* ui, bool pressed, Vec2 positionOnScreen)
{
    // A press starts a fresh record even during the battle result, when the touch is otherwise
    // ignored.
    if (pressed) finger = {.isDown = true};
    if (!Battle().IsBattleResult) {
        if (pressed)
            OnScreenPressedDown(ui, positionOnScreen);
        else
            OnScreenPressedUp(ui, positionOnScreen);
    }
    // Must come last, because OnScreenPressedUp still reads isDragging, isOnHero and `over`.
    if (!pressed) finger = {};
}

void BattleTargeting::OnScreenPressedDown(SceneObject* ui, Vec2 position)
{
    BattleManager& battle = Battle();
    if (const auto* button = ControlAt<BattleSkillButton>(ui, TagName::BattleCharacterSkillButton)) {
        const auto skill = button->GetSkill();
        if (skill && skill->NormalSkill && !skill->NormalSkill->IsCooldown())
            battle.OnSkillButtonPressedDown(*ui, skill);
    } else if (auto* hero = ControlAt<BattleTargetButton>(ui, TagName::BattleCharacterTargetButton)) {
        OnPressTargetBtn(*hero);
    }
    // Asked after the buttons were handled, so a preparation begun by this very press gets the
    // touch as well.
    if (!battle.IsPreparing()) return;
    const auto& conditions = battle.PreparationSkillOwner->ConditionCtrl;
    // The fresh finger isn't dragging, so OnScreenPressedUp takes the tap branch, and OnTap hands
    // the touch to OnScreenPressedUpAtPreparationSkill, unless two fingers are pinching.
    if (conditions && conditions->IsCondition(enum_battle_condition_type::provocation))
        OnScreenPressedUp(ui, position); // a provoked hero can't choose the target: the skill is used at once
    else
        battle.OnScreenPressedDownAtPreparationSkill(ui, GetPressedBattleObjectData(position, true), position);
}

void BattleTargeting::OnScreenPressedUp(SceneObject* ui, Vec2 position)
{
    if (!finger.isDragging) {
        if (!IsPinching()) OnTap(ui, position);
    } else if (Battle().IsPreparing()) {
        Battle().OnScreenPressedUpAtPreparationSkill(finger.over.Get());
    } else if (finger.isOnHero) {
        // Passing false leaves the buttons selected. With true they would be cancelled, and
        // SetTargetting would find nobody to give the order to.
        ResetTarget(false);
        SetTargetting(position);
    }
    // Follows the order, because SetTargetting reads hoverCharacter to choose between a fighter
    // and the ground.
    SetHoverCharacter(nullptr);
    finger.isOnHero = finger.isDragging = false;
    Battle().DeleteTargetingCursorEffect();
}

void BattleTargeting::OnTap(SceneObject* ui, Vec2 position)
{
    BattleManager& battle = Battle();
    if (auto* hero = ControlAt<BattleTargetButton>(ui, TagName::BattleCharacterTargetButton)) OnTapTargetBtn(*hero);
    if (battle.IsPreparing()) return battle.OnScreenPressedUpAtPreparationSkill(ui);
    if (ui) {
        const auto* mark = ControlAt<BattleTargetMark>(ui, TagName::BattleCharacterIndicator);
        if (mark && mark->GetTarget()) OnMoveTeamOrder(position, *mark->GetTarget());
    } else if (CanTargeting()) {
        // A tap has no drag that keeps the hover current, so the fighter under the finger is
        // looked up right before the order.
        UpdateHoverCharacter(position);
        SetTargetting(position);
        ResetTarget(false);
    } else if (const auto* camera = BattleCameraControl::Current();
               camera && !camera->IsAutoPositioning && !battle.IsClRaidBattle()) {
        if (BattleObjectData* tapped = GetPressedBattleObjectData(position, true)) FocusCharacter(*tapped, true, false);
    }
}

void BattleTargeting::OnScreenDragged(SceneObject* startUi, SceneObject* hoverUi, Vec2, Vec2 positionOnScreen)
{
    BattleManager& battle = Battle();
    if (battle.IsBattleResult || IsPinching()) return;
    // Set before the next check, so a drag that begins on empty ground isn't taken for a tap when
    // it is released.
    finger.isDragging = true;
    finger.over = hoverUi;
    if (!battle.IsPreparing() && !finger.isOnHero) return;
    // False only while the finger is still over the widget where it began; over open ground or
    // another widget the view may scroll.
    finger.scrolls = !hoverUi || startUi != hoverUi;
    if (const Camera* camera = Camera::Main()) {
        // A drag that begins on a button near the edge must not scroll the view before the finger has left the edge.
        constexpr float edge = BattleCameraControl::scrollingEdge;
        // With an edge of 0.1, for example, a drag from a button at (0.05, 0.5) counts as (0.1,
        // 0.5). Once an event lies inside the border, hasLeftEdge stays set for this touch, and a
        // later return to 0.05 is passed on unchanged.
        const Vec2 point = positionOnScreen / camera->PixelSize(), inside = glm::clamp(point, edge, 1 - edge);
        finger.hasLeftEdge |= !startUi || point == inside;
        finger.viewportPoint = finger.hasLeftEdge ? point : inside;
    }
    if (battle.IsPreparing())
        battle.OnScreenDraggedAtPreparationSkill(hoverUi, positionOnScreen);
    else
        OnDragTargetBtn(positionOnScreen, finger.scrolls);
}

void BattleTargeting::OffScreenDragEnd(SceneObject* startUi, SceneObject*)
{
    // A drag that ends on the screen is completed by its release. Otherwise the heroes get no
    // order, because isOnHero is false in the new finger record.
    if (InputControl::IsInScreen(TouchInput::Get().LastPosition())) return;
    ResetTarget(false);
    // The release that follows is no tap. A skill is given up as if it had been dragged back to its button.
    finger = {.isDragging = true, .over = startUi};
}

void BattleTargeting::OnPressTargetBtn(BattleTargetButton& button)
{
    // Read before Select() changes the state. The first tap on a hero finds it unselected and
    // caches null, so OnTapTargetBtn leaves it selected; a second tap finds it selected, and
    // OnTapTargetBtn cancels it.
    cacheTargetSelect = button.GetState() == State::Select ? &button : nullptr;
    if (button.GetState() == State::Death) return;
    finger.isOnHero = true;
    button.Select();
}

void BattleTargeting::OnTapTargetBtn(BattleTargetButton& button)
{
    if (&button != cacheTargetSelect) return;
    button.Cancel();
    if (!CanTargeting()) ResetTarget(false);
}

void BattleTargeting::OnDragTargetBtn(Vec2 position, bool isCameraMove)
{
    BattleCameraControl* camera = BattleCameraControl::Current();
    if (!camera) return;
    // Runs for each drag event, but the lines below overwrite the camera's settings. The |= and
    // the null test therefore keep what the first event saw; plain assignments would store false
    // and null on the second. The flag from before the preparation also counts as automatic.
    autoCameraFlagCache |= camera->IsAutoPositioning || Battle().isAutoCameraActiveBeforePreparation;
    if (!transAutoTargetCache) transAutoTargetCache = camera->AutoTrackingTarget;
    camera->EnableInteractive = camera->IsAutoPositioning = false;
    camera->AutoTrackingTarget = nullptr;
    if (isCameraMove) camera->MoveTargetWithViewportPointEdge(finger.viewportPoint);
    isTargetingDraged = true;
    // Kept for UpdateTarget, so lines and hover stay right when the view moves under a finger that
    // rests.
    cachePositionOnScreen = position;
}

void BattleTargeting::RequestSelectAllCharacter()
{
    // This also sets finger.isOnHero; with no finger down, the next UpdateTarget clears it again.
    for (BattleTargetButton* button : Buttons()) OnPressTargetBtn(*button);
}

void BattleTargeting::RequestDeselectAllCharacter()
{
    for (BattleTargetButton* button : Buttons())
        if (button->GetState() != State::Death) button->Cancel();
    ResetTarget(false);
}

void BattleTargeting::OnMoveTeamOrder(Vec2 position, BattleObjectData& target)
{
    for (BattleTargetButton* button : Buttons())
        if (button->GetState() != State::Death) button->Select();
    // Comes after the selection, because SetHoverCharacter judges the target by the selected
    // heroes. The target is set directly, since the touch lies on a widget and a ray from there
    // need not meet the fighter.
    SetHoverCharacter(&target);
    SetTargetting(position);
    ResetTarget(false);
}

void BattleTargeting::ResetTarget(bool forceDeleteLine)
{
    // The flag decides whether the buttons lose their selection. The 2D drag lines are deleted
    // either way, while the lines of given orders run out in UpdateTarget.
    if (forceDeleteLine)
        for (BattleTargetButton* button : Buttons()) button->Cancel();
    isTargetingDraged = false;
    for (DragLine& line : dragged2DLineEffects) line.Delete();
    // Both caches are emptied before the camera test, so this drag's values can't reach the next
    // drag even if there is no camera.
    const bool wasAutomatic = std::exchange(autoCameraFlagCache, false);
    const Ref<SceneObject> tracked = std::exchange(transAutoTargetCache, nullptr);
    BattleCameraControl* camera = BattleCameraControl::Current();
    if (!camera) return;
    camera->IsAnimationDisabledFromTarget = false;
    camera->EnableInteractive = true;
    if (wasAutomatic) camera->IsAutoPositioning = true;
    camera->TrackAgain(tracked);
}

void BattleTargeting::UpdateTarget()
{
    // The first test makes the deletion happen once: with 0.02 s left and a frame of 0.03 s the
    // time falls to -0.01 and the lines go, and the next frame skips the subtraction.
    if (drawLineDeleteTime > 0 && (drawLineDeleteTime -= Scene::Current().time.delta) <= 0)
        for (DragLine& line : draggedEffects) line.Delete();
    if (targetBtnList.empty()) return;
    if (isTargetingDraged) CallDragedTargetSystem();
    const bool canTarget = CanTargeting();
    if (BattleCameraControl* camera = BattleCameraControl::Current()) camera->IsAnimationDisabledFromTarget = canTarget;
    // While the finger holds a hero, the drag is dropped as soon as targeting becomes impossible.
    // Without a held hero, a drag that is still marked as running is a leftover and is ended.
    if (finger.isOnHero ? !canTarget : isTargetingDraged) ResetTarget(false);
    finger.isOnHero = finger.isOnHero && finger.isDown && canTarget;
}

Transform& BattleTargeting::EndPoint(Vec3 position)
{
    // Created on first use and then moved, so callers share one transform, and a later call shifts
    // the end point handed out before.
    if (!targetObject) targetObject = &Scene::Current().Create("TargetObject");
    targetObject->transform.SetPosition(position + DragLine::DRAGGED_EFFECT_OFFSET);
    return targetObject->transform;
}

void BattleTargeting::CallDragedTargetSystem()
{
    constexpr float groundTolerance = 0.01f;
    const auto hit = CastFromScreen(cachePositionOnScreen, LayerUtility::MapCollision);
    // Clamping must leave the point unchanged, or it lies outside the field. With a limit of 10, a
    // hit at x = 12 is clamped to 10, differs by 2, and the lines are removed.
    if (hit && Near(GetDraggingPoint(hit->point), Horizontal(hit->point), groundTolerance)) {
        // A hit proves that Camera::Main() exists, so the loop uses it without a test.
        for (const Selection& one : Selected()) {
            // The line starts on the ground behind the button.
            const Ray ray = Camera::Main()->RayThrough(one.button.ScreenPosition());
            // A level or rising ray never comes down to the ground, and a level one would divide
            // by zero below.
            if (ray.direction.y >= 0) continue;
            // The start is where the button's ray reaches the height of the hit: from height 10 to
            // 0 with direction.y = -0.5, that is 20 units along the ray.
            dragged2DLineEffects[one.index].Draw(
                one.owner.IsTargetPlayer() ? EffectID::BattleDrag2DLineToPlayer : EffectID::BattleDrag2DLineToEnemy,
                ray.from + ray.direction * ((ray.from.y - hit->point.y) / -ray.direction.y), hit->point,
                EndPoint(hit->point));
        }
    } else {
        for (DragLine& line : dragged2DLineEffects) line.Delete();
    }
    UpdateHoverCharacter(cachePositionOnScreen);
}

bool BattleTargeting::IsHoverCharacterIsTarget(const BattleObjectData& character)
{
    const BattleManager& battle = Battle();
    if (character.IsDead()) return false;
    if (battle.PreparationSkillType == enum_manual_target_type::obj)
        return battle.PreparationSkillOwner->CanTarget(&character, battle.PreparationSkillTargetType);
    // One willing hero is enough; OrderTo later cancels the selected heroes that can't take this
    // target.
    return std::ranges::any_of(Selected(), [&](const Selection& one) {
        return one.owner.CanTarget(
            &character, battle.IsPreparing() ? battle.PreparationSkillTargetType : one.owner.DefaultSkillTargetType);
    });
}

void BattleTargeting::SetHoverCharacter(BattleObjectData* character)
{
    // Repeated calls for the same fighter keep its ring, and also the judgement made when the
    // hover began.
    if (hoverCharacter == character) return;
    // isHoverTarget still describes the previous fighter here, so the colours must be removed
    // before it is overwritten.
    for (const ColorID color : {ColorID::BattleTargetEnemyCharacter, ColorID::BattleTargetFriendCharacter})
        if (isHoverTarget) Untint(hoverCharacter.Get(), color);
    hoverCharacterEffect.Release();
    hoverCharacter = character;
    isHoverTarget = character && IsHoverCharacterIsTarget(*character);
    if (!isHoverTarget) return;
    const bool isFriend = character->object.layer == LayerUtility::Friend.Layer;
    ShowRing(hoverCharacterEffect,
        isFriend ? EffectID::BattleHoverCharacterIsPlayer : EffectID::BattleHoverCharacterIsOther, *character);
    Tint(*character, character->IsMob() ? ColorID::BattleTargetEnemyCharacter : ColorID::BattleTargetFriendCharacter);
}

void BattleTargeting::UpdateHoverCharacter(Vec2 position)
{
    constexpr float leeway = 1.5f; // added to the square of the radius
    LayerMask layers = LayerUtility::MapCollision;
    for (const Selection& one : Selected()) {
        if (one.owner.IsTargetPlayer()) layers |= LayerUtility::Friend.Mask;
        if (one.owner.IsTargetEnemy()) layers |= LayerUtility::Enemy.Mask;
    }
    const auto hit = CastFromScreen(position, layers);
    // A ray that meets nothing leaves the present hover as it is.
    if (!hit) return;
    BattleObjectData* touched = GetBattleObjectDataFromHitCollider(*hit->collider);
    if (touched && IsHoverCharacterIsTarget(*touched)) return SetHoverCharacter(touched);
    // Second chance for a near miss: a fighter also counts if the hit point is close to it. With a
    // scaled radius of 1 the reach is the square root of 2.5, about 1.58. The first match in
    // Characters() is taken, not the nearest.
    for (BattleObjectData* other : Battle().Characters()) {
        const Vec3 way = other->CollisionRootTransform().Position() - hit->point;
        const float radius = other->ColliderRadius() * other->ModelScale;
        if (other->ColliderRadius() > 0 && glm::dot(way, way) <= radius * radius + leeway &&
            (layers & Bit(other->object.layer)) != 0 && IsHoverCharacterIsTarget(*other))
            return SetHoverCharacter(other);
    }
    SetHoverCharacter(nullptr);
}

void BattleTargeting::SetTargetting(Vec2 position)
{
    // A valid fighter takes precedence over the ground behind it. Ground points are clamped to the
    // field, and if the ray misses the map, no order is given.
    if (HoverCharacterIsTarget())
        OrderTo(*hoverCharacter);
    else if (const auto hit = CastFromScreen(position, LayerUtility::MapCollision))
        OrderTo(GetDraggingPoint(hit->point));
}

void BattleTargeting::OrderTo(BattleObjectData& target)
{
    // Selected() returns a copy, so Cancel() and Targeted() may change button states during the
    // loop.
    for (const auto& [index, button, owner] : Selected()) {
        if (owner.IsDead()) continue;
        if (!owner.CanTarget(&target)) {
            button.Cancel();
            continue;
        }
        owner.Target = &target;
        button.Targeted();
        SendObjectMoveRequest(owner, target);
        Transform& end = target.CollisionRootTransform();
        DrawDraggedLineEffect(index, owner.CollisionRootTransform().Position(), end.Position(), end, target.IsPlayer());
    }
    Tint(target, ColorID::BattleRaidBossTouch);
}

void BattleTargeting::OrderTo(Vec3 point)
{
    for (const auto& [index, button, owner] : Selected()) {
        // A move to a point drops the target of an earlier order.
        owner.Target = nullptr;
        button.Targeted();
        SendObjectMoveRequest(owner, point);
        // No fighter is aimed at, so the line takes the BattleDragLineToPlayer look.
        DrawDraggedLineEffect(index, owner.CollisionRootTransform().Position(), point, EndPoint(point), true);
    }
    Battle().CreateTapMoveEffect(point);
}

void BattleTargeting::DrawDraggedLineEffect(std::size_t index, Vec3 from, Vec3 to, Transform& end, bool isTargetPlayer)
{
    if (!Config::GetGameConfig().EnableDragEffect) return;
    draggedEffects[index].Draw(
        isTargetPlayer ? EffectID::BattleDragLineToPlayer : EffectID::BattleDragLineToEnemy, from, to, end);
    // One timer serves all order lines, so a new order also prolongs those still on view.
    drawLineDeleteTime = DRAW_LINE_DELETE_TIME;
}

void BattleTargeting::SendObjectMoveRequest(BattleObjectData& moveCharacter, BattleObjectData& tappedCharacter)
{
    Vec3 point = tappedCharacter.CollisionRootTransform().Position();
    // The mover's own height is used, so the length computed from it is the horizontal distance
    // rather than the way up to the target's collision root.
    point.y = moveCharacter.Position().y;
    SendObjectMoveRequest(moveCharacter, {point}, &tappedCharacter);
}

void BattleTargeting::SendObjectMoveRequest(BattleObjectData& moveCharacter, Vec3 movePoint)
{
    SendObjectMoveRequest(moveCharacter, {movePoint}, nullptr);
}

void BattleTargeting::SendObjectMoveRequest(
    BattleObjectData& objData, const std::vector<Vec3>& targets, const BattleObjectData* targetObject)
{
    battle_move_speed_struct move{.objectid = objData.ObjectID,
        .speed = objData.ActualMoveSpeed(),
        .positions = {c3sVector(objData.Position())},
        .subtagetobjectid = targetObject ? targetObject->ObjectID : 0};
    float length = 0;
    for (const Vec3 point : targets) {
        // The list begins with the hero's own position, so back() is valid and the first leg
        // starts there. From (0, 0, 0) by (3, 0, 0) to (3, 0, 4) the length is 3 + 4 = 7.
        length += glm::distance(s3cVector(move.positions.back()), point);
        move.positions.push_back(c3sVector(point));
    }
    if (!GameMainObject::IsOfflineMode()) {
        // Online, the server receives the path and speed. Offline, the order goes straight to the
        // hero's controller as a move notice.
        Sender().Send(C2A_battle_move_speed{{move}});
    } else if (objData.RemoteCtrl && move.speed > 0) {
        // A length of 7 at speed 3.5 gives an arrival 2 seconds from now; the test for a positive
        // speed keeps this division valid.
        const GameTime arrival = objData.NowTime().AddSeconds(length / move.speed);
        objData.RemoteCtrl->OnRecvMoveNotify(arrival.time, move.positions, true, false);
    }
}

void BattleTargeting::ChangeCameraToTarget(BattleObjectData& objectData)
{
    BattleCameraControl* camera = BattleCameraControl::Current();
    if (!camera) return;
    UnfocusCharacter();
    camera->AutoTrackingTarget = &objectData.CollisionRootTransform().object;
}

void BattleTargeting::FocusCharacter(BattleObjectData& objectData, bool changeCamera, bool talk)
{
    // With a camera present this also clears FocusedCharacter, so the next test doesn't return and
    // the focus is built anew, even for the same fighter.
    if (changeCamera) ChangeCameraToTarget(objectData);
    if (FocusedCharacter == &objectData) return;
    UnfocusCharacter();
    FocusedCharacter = &objectData;
    if (talk && objectData.IsSelf()) RealTimeTalkManager::Request(TalkKind::Focused, objectData, false);
    // A player who isn't in the battle gets the focus recorded, but neither tint nor ring.
    if (!Battle().SelfPlayerInfo().inbattle) return;
    Tint(objectData, ColorID::BattleFocusedCharacter);
    ShowRing(focusedCharacterEffect, EffectID::BattleFocusedCharacter, objectData);
}

void BattleTargeting::UnfocusCharacter()
{
    // The focus is emptied in the same step, and Untint accepts the null that results when nobody
    // was focused.
    Untint(std::exchange(FocusedCharacter, nullptr).Get(), ColorID::BattleFocusedCharacter);
    focusedCharacterEffect.Release();
}

void BattleTargeting::DeleteEffectsBeforeBattleResult()
{
    // The focus and hover rings loop, so they would otherwise remain on the fighters.
    UnfocusCharacter();
    SetHoverCharacter(nullptr);
    Battle().DeleteTargetingCursorEffect();
}

} // namespace yondel
