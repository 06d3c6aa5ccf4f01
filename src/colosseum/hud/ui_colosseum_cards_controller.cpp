/*
 * Turns touches into characters on the map. A card is played by tapping it and then the ground, or
 * by dragging it there, and a character that the server has not yet confirmed can be picked up and
 * moved. All three ways end in CharacterSetting, which records the request under its place in the
 * hand and sends it; CreateCharacterSuccess takes the record out again and completes or undoes the
 * move. The selection, the dragged copy and the picked-up character are shared by the handlers, so
 * the order in which they are cleared matters.
 */
#include "colosseum/hud/ui_colosseum_cards_controller.h"

#include "battle/input/battle_targeting.h"
#include "characters/models/materials/character_material_color_controller.h"
#include "colosseum/battle/colosseum_battle.h"
#include "colosseum/battle/colosseum_camera_control.h"
#include "colosseum/drag_and_drop.h"
#include "colosseum/hud/ui_colosseum_timer_controller_online.h"
#include "core/names.h"
#include "core/ui_utility.h"
#include "input_sound/input/input_control.h"
#include "net/messages.h"
#include "net/vectors.h"
#include "protocol/colosseum.h"
#include "social/talk/real_time_talk_manager.h"
#include "social/talk/talk_kind.h"
#include "ui/widget/label_text.h"
#include "ui/widgets.h"

#include "engine/physics/physics.h"
#include "engine/ui/tween.h"

namespace yondel {

namespace {

using Self = UIColosseumCardsController;

bool IsFirstFinger()
{
    // Without a current touch the input counts as the first finger.
    const Touch* touch = TouchInput::Get().Current();
    return !touch || touch->First();
}

Vec3 HitPos(Vec2 onScreen)
{
    const auto hit = BattleTargeting::CastFromScreen(onScreen, LayerUtility::MapCollision);
    return hit ? hit->point : Vec3(0);
}

} // namespace

Self::UIColosseumCardsController() = default;

void Self::Initialize(const UIColosseumTimerControllerOnline& turnTimer)
{
    ColosseumBattle& battle = ColosseumBattle::Get();
    // Only the address is kept, so the timer must outlive this hand's use of it.
    timer = &turnTimer;
    cardPushArea.emplace();
    ShowHandOf(battle.IDAndFlag.TeamID);
    battle.OnCreateCharacterSuccess.Add<&Self::CreateCharacterSuccess>(*this);
    battle.OnUpdateColosseumSpawnTimer.Add<&Self::SetNewCards>(*this);
    InputControl::makeInstance().ScreenPressed.Add<&Self::OnScreenPressed>(*this);
    InputControl::makeInstance().ScreenDragged.Add<&Self::OnScreenDragged>(*this);

    // The loop stops before place 4, so the next card to come cannot be tapped or dragged.
    for (std::size_t place = 0; place < NextCardSlotNumber; ++place) {
        UIDragAndDrop& widget = GetCard(place)->DragAndDrop();
        widget.State = UIDragAndDrop::StateType::OnDragStart;
        // The controller positions the copy itself in Hold, where it can refuse ground that is not
        // allowed.
        widget.IsTrackingWithAttachObject = widget.IsInstanceObjectReCycle = false;
        const auto hear = [&](auto& event, auto action) {
            event.Add(*this, [action](auto&) {
                if (IsFirstFinger()) action();
            });
        };
        hear(widget.OnPressDownExecute, [=, this] { OnPressCard(place); });
        hear(widget.OnDragStartExecute, [=, this] { OnDragStart(place); });
        hear(widget.OnDragExecute, [this] { OnDragCard(); });
        hear(widget.OnDragEndExecute, [this] { Drop(); });
        // The widget delivers its copy through this event. It is placed at once, so it does not
        // wait for the next movement of the finger.
        widget.OnCreateObjectExecute.Add(*this, [this, &widget](UIDragInstancedObject& copy) {
            widget.SetInstanceObject(nullptr);
            dragged = copy.object.Get<ColosseumObjectData>();
            OnDragCard();
        });
    }
}

void Self::ChangeCardData(std::uint32_t place, std::uint32_t slotId)
{
    // Must come before the card changes: cancelling removes a dragged copy of the old character
    // and lowers the card, which the Created state would then prevent.
    if (selected == place) CancelSelection();
    ColosseumHand::ChangeCardData(place, slotId);
    if (UIColosseumCard* card = GetCard(place)) card->SetCardState(State::Created);
}

void Self::SetNewCards()
{
    waittingEffects.clear();
    // A new turn frees the cards drawn in the last one. Cards in WaittingCreate stay locked until
    // their reply arrives.
    for (const auto& card : colosseumCards)
        if (card->CardState() == State::Created) card->SetCardState(State::Wait);
}

bool Self::CanPlay(std::size_t place)
{
    const UIColosseumCard& card = *GetCard(place);
    // These cases are refused without a message; the two below tell the player why.
    if (!card.Character() || card.CardState() == State::WaittingCreate || IsSelected(State::SelectDrag)) return false;
    if (card.CardState() != State::Created && card.IsEnoughElixir()) return true;
    SetTextKey(messageLabel,
        card.CardState() == State::Created ? "DIC_COLOSSEUMBATTLE_READY" : "DIC_COLOSSEUMBATTLE_COST_NOT_ENOUGH");
    // Made opaque again first, so that a repeated press shows the message in full for another
    // second before it fades.
    messageLabel->SetAlpha(1);
    TweenAlpha::Begin(messageLabel->object, 0.2f, 0, 1);
    return false;
}

void Self::Select(std::size_t place, State own, State others)
{
    selected = place;
    // Busy cards keep their state, because it records a pending reply or a turn still to wait for.
    for (std::size_t i = 0; i < NextCardSlotNumber; ++i)
        if (!GetCard(i)->IsBusy()) GetCard(i)->SetCardState(i == place ? own : others);
    cardPushArea->Show(GetCard(place)->Character());
}

void Self::CancelSelection()
{
    // Clearing the selection first makes further calls harmless. Whoever wants to keep the dragged
    // character must take it out of `dragged` before calling this, as the next line deletes it.
    if (!std::exchange(selected, std::nullopt)) return;
    if (dragged) UIUtility::DeleteObject(&std::exchange(dragged, nullptr)->object);
    for (const auto& card : colosseumCards)
        if (card && card->object.Active() && !card->IsBusy()) card->SetCardState(State::Wait);
    UIUtility::SetActive(cancelObject, false);
    cardPushArea->Show(nullptr);
    marker.Hide();
}

void Self::OnPressCard(std::size_t place)
{
    if (!CanPlay(place)) return;
    // Pressing the selected card again puts it back.
    if (selected == place)
        CancelSelection();
    else
        Select(place, State::SelectPush, State::DisablePush);
}

void Self::OnDragStart(std::size_t place)
{
    if (!CanPlay(place)) return;
    Select(place, State::SelectDrag, State::DisableDrag);
    successfulPosition = Vec3(0);
    cancelObject->SetActive(true);
    GetCard(place)->DragAndDrop().SetInstanceObject(&GetCard(place)->Character()->object);
}

void Self::OnDragCard()
{
    if (dragged && dragged->object.Active()) Hold(*dragged, HitPos(TouchInput::Get().LastPosition()));
}

void Self::Hold(ColosseumObjectData& character, Vec3 ground)
{
    // Over forbidden ground the character stays at the last allowed spot, which is also where it
    // will be played. The marker lies on the ground while the character floats above it.
    if (cardPushArea->CanPlaceCharacter(ground, character)) successfulPosition = ground;
    character.transform.SetPosition(successfulPosition + Vec3(floatingOffset));
    marker.ShowUnder(character, successfulPosition);
}

void Self::Drop()
{
    if (!IsSelected(State::SelectDrag)) return;
    // The exchange hands the copy over to Play, whose call of CancelSelection would otherwise
    // delete it. An inactive copy is over the cancel object, so its card goes back to the hand.
    if (dragged && dragged->object.Active()) return Play(*std::exchange(dragged, nullptr), successfulPosition);
    CancelSelection();
}

void Self::OnFocus(bool focused)
{
    if (focused) return;
    // The finger's release may not be reported once the focus is lost, so a drag and a move are
    // both finished here as if it had been lifted.
    Drop();
    PutDown();
}

void Self::OnScreenPressed(SceneObject* ui, bool isDown, Vec2 position)
{
    if (!object.Active() || !IsFirstFinger() || IsSelected(State::SelectDrag)) return;
    if (isDown && !ui) {
        if (!selected) PickUp(position);
        // Remembers that this press began on the map with something to place. The release of a
        // press that selected a card therefore does not play that card.
        isPlacing = selected || pickedUp;
        // A picked-up character follows the finger, so the view stays still. With a card selected, the player may drag
        // the view until they lift the finger, which plays the card.
        return HoldCamera(bool(pickedUp));
    }
    if (isDown || !std::exchange(isPlacing, false)) return;
    // Lifting the finger over a widget keeps the card selected, so the player can try again.
    if (IsSelected(State::SelectPush) && !ui)
        Play(
            ColosseumBattle::Get().RootInventoryController.CreateNonObjectIDCharacter(*GetCard(*selected)->Character()),
            HitPos(position));
    PutDown();
}

void Self::OnScreenDragged(SceneObject*, SceneObject* hovered, Vec2, Vec2 position)
{
    if (!IsFirstFinger()) return;
    if (pickedUp && !pickedUp->IsConfirm()) return Hold(*pickedUp, HitPos(position));
    const bool isMeant = hovered != cancelObject.Get();
    // Acts only when the finger enters or leaves the cancel object. The copy's active flag doubles
    // as the answer that Drop reads later.
    if (!dragged || dragged->object.Active() == isMeant) return;
    dragged->object.SetActive(isMeant);
    cardPushArea->Show(isMeant ? dragged.Get() : nullptr);
    if (!isMeant) marker.Hide();
}

/// A character whom the server has accepted can be moved until the server gives them an id.
void Self::PickUp(Vec2 position)
{
    const auto hit = BattleTargeting::CastFromScreen(position, LayerUtility::MyCharacter.Mask);
    // Refused are characters of the other team, those with the server's id, and those whose place
    // still awaits a reply, since a second request would replace the first one's record.
    auto* character = hit ? hit->collider->object.Get<ColosseumObjectData>() : nullptr;
    if (!character || character->IsConfirm() || character->TeamId != teamID ||
        charaSettings.contains(static_cast<std::uint32_t>(character->HandSlotNumber)))
        return;
    pickedUp = character;
    // Starting from the old position lets PutDown recognise a character that was not moved.
    successfulPosition = character->OldPosition;
    // A landing that is under way would pull the character out of the player's hand.
    character->object.Need<TweenPosition>().SetEnabled(false);
    character->ColorCtrl->Add(CharacterMaterialColorID::BattleDragCharacter);
    cardPushArea->Show(character);
}

void Self::PutDown()
{
    HoldCamera(false);
    const Ref<ColosseumObjectData> character = std::exchange(pickedUp, nullptr);
    if (!character) return;
    character->ColorCtrl->Delete(CharacterMaterialColorID::BattleDragCharacter);
    cardPushArea->Show(nullptr);
    marker.Hide();
    if (character->IsConfirm()) return; // already under the server's control
    // Nothing changed, so no request is needed; the character just returns to the ground.
    if (successfulPosition == character->OldPosition) return character->transform.SetPosition(character->OldPosition);
    CharacterSetting(*character, successfulPosition, true);
}

void Self::OnUpdate()
{
    // The server can confirm the character while the finger still holds it. Letting go at once
    // leaves its position to the server.
    if (pickedUp && pickedUp->IsConfirm()) PutDown();
}

void Self::HoldCamera(bool isHeld)
{
    ColosseumCameraControl* camera = ColosseumCameraControl::Current();
    // The camera is touched only when the hold changes, so PutDown can call this on each release
    // without effect if nothing was held.
    if (std::exchange(holdsCamera, isHeld) != isHeld && camera) camera->IsHeld = isHeld;
}

void Self::Play(ColosseumObjectData& character, Vec3 ground)
{
    // Needs a selection. The place is noted and the card made busy before CancelSelection, which
    // forgets the place and returns cards that are not busy to Wait.
    character.HandSlotNumber = static_cast<int>(*selected);
    GetCard(*selected)->SetCardState(State::WaittingCreate);
    CancelSelection();
    CharacterSetting(character, ground, false);
}

void Self::CharacterSetting(ColosseumObjectData& character, Vec3 ground, bool replacement)
{
    const auto place = static_cast<std::uint32_t>(character.HandSlotNumber);
    // Recorded before sending, so the reply finds its character by place and knows whether it was
    // a new card or a move.
    charaSettings[place] = {&character, replacement};
    character.transform.SetPosition(ground + Vec3(floatingOffset));
    // The server receives the point on the ground, without the offset by which the character
    // floats.
    Sender().Send(C2B_request_colosseum_set_characters{{place, character.CardSlotId, c3sVector(ground)}});
}

// Despite its name this handles refusals too. Taking the record out also allows the character to
// be picked up again; a reply without a record, or whose character is gone, is ignored.
void Self::CreateCharacterSuccess(std::uint32_t result, std::uint32_t place, colosseum_deck_struct next)
{
    const auto sent = charaSettings.extract(place);
    if (!sent || !sent.mapped().character) return;
    ColosseumBattle& battle = ColosseumBattle::Get();
    ColosseumObjectData& character = *sent.mapped().character;
    const bool isReplacement = sent.mapped().IsReplacement;
    if (result != enum_result_state::success) {
        // A refused move goes back to the last accepted spot, while a refused new character is
        // deleted and its card becomes playable again.
        if (isReplacement) return character.transform.SetPosition(character.OldPosition);
        UIUtility::DeleteObject(&character.object);
        return GetCard(place)->SetCardState(State::Wait);
    }

    // Removes the offset added by CharacterSetting: with an offset of 2, a character floating at
    // height 3 gets a ground height of 1.
    character.OldPosition = character.Position() - Vec3(floatingOffset);
    // A move costs nothing and leaves the hand alone. A new character is paid for first, so that
    // OnElixirUpdate colours the shifted cards by what is left.
    if (!isReplacement) {
        battle.RootInventoryController.AddCreatedCharacter(character);
        battle.RootInventoryController.UseElixir(teamID, character.ElixirCost);
        MoveUp(place, next.index, next.slot_id);
        GetCard(place)->SetCardState(State::Created);
        battle.OnElixirUpdate();
        RealTimeTalkManager::Request(TalkKind::ColosseumSelfReadyCharater, character, true);
    }
    // Markers are kept by place, so moving a character reuses its entry; SetNewCards clears them
    // when the next turn begins.
    ColosseumEffectController::CreateWaittingMarkerEffect(waittingEffects[place], character.OldPosition);
    Land(character);
    OnCreateCharacter();
}

/// Lets the character reach the ground as the turn ends.
void Self::Land(ColosseumObjectData& character) const
{
    // The fall is delayed so that it ends with the turn: with 5 seconds left and a landingTime of
    // 1, it starts after 4. If the delay is no more than limitLandingTime, the character is put on
    // the ground at once.
    const float delay = timer->SpawnTime() - landingTime;
    if (delay <= limitLandingTime) return character.transform.SetPosition(character.OldPosition);
    TweenPosition::Begin(character.object, landingTime, character.OldPosition, delay);
}

} // namespace yondel
