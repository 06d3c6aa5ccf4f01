/*
 * Makes the actors of event scenes: it preloads motions, makes and initialises the character, adds
 * controllers and reports the result through onLoadEnd. Monsters and NPCs share MakeFigure, while
 * yondels and players have routines of their own; all of them use MotionsToLoad and Finish. For
 * players the root is made before the load instead of after it. The routines use their builder
 * again after the wait, so it must outlive them.
 */
#include "characters/models/events/event_characters.h"

#include "characters/models/actions/battle_action_sets.h"
#include "characters/models/actions/motion_controller.h"
#include "characters/models/player/player_model_loader.h"
#include "characters/models/rig/character_attention_controller.h"
#include "characters/models/rig/character_face_controller.h"
#include "field/effects/attached/equipment_effect_controller.h"
#include "field/objects/remote_object_controller.h"
#include "field/presentation/event_character_make_helper.h"
#include "story/event_scenes/event_character_data.h"

#include "engine/scene_object.h"

namespace yondel {

MotionIds EventActor::MotionsToLoad(CharacterBase& builder) const
{
    // The paths come from the builder's own CreateCharacterAction, so each kind preloads the
    // motions of its own action set.
    return ActionController::GetMotionIds(
        builder.CreateCharacterAction()->DataFilePaths(), ActionLoadType, LoadActionList);
}

void EventActor::Finish(CharacterBase& builder, EventCharacterData& data, SceneObject& model) const
{
    builder.SetupActor(data, model);
    // Takes the common actions and those in LoadActionList, the list that MotionsToLoad also uses.
    // This comes before F_IDLE is played.
    data.ActionCtrl->LoadMotionFromActionList({}, [this](const ActionData& action) {
        return ActionCategory::IsCommonAction(action.actionID) ||
               std::ranges::count(LoadActionList, action.actionID) > 0;
    });
    data.MotionCtrl->InstantPlayMotion(F_IDLE);
    EventCharacterMakeHelper::SetEventStateController(data, data.object);
    data.RemoteCtrl = &data.object.Need<RemoteObjectController>();
}

void EventActor::Enliven(EventCharacterData& data, const CharacterOutfit& outfit)
{
    data.FaceCtrl = &data.object.Need<CharacterFaceController>();
    data.AttentionCtrl = &data.object.Need<EventCharacterAttentionController>();
    data.EquipmentEffectCtrl = &data.object.Need<EquipmentEffectController>();
    // Passes on MotionCtrl, so Enliven is called after Finish.
    CharacterBase::OnResetModel(data, data.MotionCtrl.Get(), outfit);
}

Routine EventActor::MakeFigure(FigureCharacter& builder, OnEventCharacter onLoadEnd) const
{
    co_await builder.CreateCharacterModel()->PreloadModelWithMotionAsync(MotionsToLoad(builder));
    SceneObject* actor = builder.MakeCharacter();
    if (!actor) co_return;
    auto& data = actor->Need<EventCharacterData>();
    data.InitializeNpc(builder.buildData.fieldNpcData);
    Finish(builder, data, *actor);
    Enliven(data, OutfitOf(builder.buildData));
    onLoadEnd(data);
}

std::shared_ptr<ActionBase> EventYondelCharacter::CreateCharacterAction()
{
    return EventAction<BattleYondelAction>(modelData);
}

Routine EventYondelCharacter::MakeYondelCharacter(OnEventCharacter onLoadEnd)
{
    co_await CreateCharacterModel()->PreloadModelWithMotionAsync(MotionsToLoad(*this));
    SceneObject* actor = MakeCharacter();
    if (!actor) co_return;
    auto& data = actor->Need<EventCharacterData>();
    data.InitializeYondel(yondelData, 1);
    // Enliven isn't called here: this routine gives a yondel no controllers for face, attention or
    // equipment effects.
    Finish(*this, data, *actor);
    onLoadEnd(data);
}

Routine EventPlayerCharacter::MakePlayerCharacter(OnEventCharacter onLoadEnd)
{
    // The actor stays with `Unfinished` until HandOver, which an early return doesn't reach.
    Unfinished actor(*MakeCharacter());
    const Ref<EventCharacterData> data = &actor.Get()->Need<EventCharacterData>();
    data->InitializePlayer(charaData);
    const auto motion =
        co_await PlayerModelLoader::MakeModelViaEmptyForLoadSync(actor.Get(), modelData, MotionsToLoad(*this));
    // The actor can be destroyed during the wait, and the Ref is then null.
    if (!data) co_return;
    if (motion) {
        // The model passed on is the object of `motion`, where the other kinds pass the actor
        // itself.
        Finish(*this, *data, motion->object);
        Enliven(*data, OutfitOf(modelData));
    }
    actor.HandOver();
    onLoadEnd(*data);
}

} // namespace yondel
