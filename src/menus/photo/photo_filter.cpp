/*
 * Hides groups of characters and later brings back exactly what it hid. Set and
 * UpdateFileterObject both lead to Hide, which switches off what lies below the category's root
 * objects and then goes through the attached effects separately. Each category records what it
 * switched off in its own Hidden, and ShowAll works from that record alone. One pass covers only
 * what exists at that moment, so the owner has to repeat UpdateFileterObject while a filter is on.
 */
#include "menus/photo/photo_filter.h"

#include "characters/models/character_object_root_controller.h"
#include "field/effects/attached/effect_transform_controller.h"
#include "field/effects/effect_root_controller.h"
#include "field/effects/glimra.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/data/servant_field_data.h"
#include "field/objects/data/yondel_field_data.h"
#include "field/objects/field_manager.h"

#include "engine/world/renderer.h"

namespace yondel {
namespace {

std::vector<const SceneObject*> RootsOf(PhotoFilter::Category category, const FieldManager& field)
{
    std::vector<const SceneObject*> roots;
    // With own set, this keeps only the follower whose owner is the player; without it, only those
    // of everyone else. Owners with an empty follower are skipped.
    const auto addFollowers = [&](const auto& byOwner, bool own) {
        for (const auto& [owner, follower] : byOwner)
            if (follower && (owner == field.SelfObjectID) == own) roots.push_back(&follower->object);
    };
    switch (category) {
    case PhotoFilter::Self:
        if (field.Self) roots.push_back(&field.Self->object);
        addFollowers(field.ServantList, true);
        break;
    case PhotoFilter::OtherPlayers:
        roots.push_back(&field.characterRoot->PlayerRoot());
        addFollowers(field.ServantList, false);
        break;
    case PhotoFilter::Monsters:
        return {&field.characterRoot->MobRoot()};
    case PhotoFilter::TalkNpcs:
        return {&field.characterRoot->TalkNpcRoot()};
    default:
        // Serves both yondel categories: OwnYondel makes the flag true, OtherYondels makes it
        // false.
        addFollowers(field.YondelList, category == PhotoFilter::OwnYondel);
    }
    return roots;
}

bool BelongsTo(PhotoFilter::Category category, const YondelObjectData& bearer, const FieldManager& field)
{
    // A servant has the same object id as its master.
    const YondelObjectData* master =
        field.ServantList.contains(bearer.ObjectID) ? field.GetFieldData(bearer.ObjectID) : nullptr;
    // An effect on a servant counts as its master's, so one on the player's own servant disappears
    // with Self. If the master's data can't be found, the bearer is judged by itself.
    const YondelObjectData& person = master ? *master : bearer;
    switch (category) {
    case PhotoFilter::Self:
        return person.IsSelf();
    case PhotoFilter::OtherPlayers:
        return person.IsPlayer() && !person.IsSelf();
    case PhotoFilter::Monsters:
        return bearer.IsEnemy();
    case PhotoFilter::TalkNpcs:
        return bearer.IsNpc();
    default:
        // For the yondel categories no effect matches here; only what lies below their root
        // objects is hidden.
        return false;
    }
}

template <class T> void Remember(std::vector<Ref<T>>& list, T& one)
{
    // Repeated updates meet the same glimras and effects again, so each is stored once, compared
    // by address.
    if (std::ranges::find(list, &one, &Ref<T>::Get) == list.end()) list.emplace_back(&one);
}

} // namespace

void PhotoFilter::Set(Category category, bool isOn)
{
    hidden[category].isOn = isOn;
    if (isOn)
        Hide(category);
    else
        hidden[category].ShowAll();
}

void PhotoFilter::UpdateFileterObject()
{
    for (int category = 0; category < CategoryCount; ++category)
        if (IsOn(Category(category))) Hide(Category(category));
}

void PhotoFilter::Hide(Category category)
{
    const auto& field = FieldManager::GetInstance();
    // Without a field nothing is hidden, but isOn is already set, so a later UpdateFileterObject
    // catches up.
    if (!field || !field->characterRoot) return;
    const bool withGlimras = category == Self || category == OtherPlayers || category == TalkNpcs;
    for (const SceneObject* root : RootsOf(category, *field)) hidden[category].Hide(*root, withGlimras);
    const EffectRootController* effects = EffectRootController::FindEffectRoot();
    if (!effects) return;
    for (EffectTransformController* effect : effects->GetTransformEnchantEffects())
        if (effect->attachedObjectData && BelongsTo(category, *effect->attachedObjectData, *field))
            hidden[category].Hide(*effect);
}

void PhotoFilter::Hidden::Hide(const SceneObject& root, bool withGlimras)
{
    for (Renderer* renderer : root.Below<Renderer>(true)) {
        if (!renderer->Enabled()) continue; // hidden by another feature: ShowAll must not show it
        renderer->SetEnabled(false);
        Remember(renderers, *renderer);
    }
    if (!withGlimras) return;
    for (GlimraInstance* glimra : root.Below<GlimraInstance>()) {
        glimra->SetEnable(false, GlimraInstance::cDisableFlagPhotoMode);
        Remember(glimras, *glimra);
    }
}

void PhotoFilter::Hidden::Hide(EffectTransformController& effect)
{
    effect.SetTemporaryHide(true);
    Remember(effects, effect);
}

void PhotoFilter::Hidden::ShowAll()
{
    // The list is emptied before the loop, so a second call finds nothing to show. References that
    // no longer point to an object are skipped.
    for (const auto& renderer : std::exchange(renderers, {}))
        if (renderer) renderer->SetEnabled(true);
    for (const auto& glimra : std::exchange(glimras, {}))
        if (glimra) glimra->SetEnable(true, GlimraInstance::cDisableFlagPhotoMode);
    for (const auto& effect : std::exchange(effects, {}))
        if (effect) effect->SetTemporaryHide(false);
}

} // namespace yondel
