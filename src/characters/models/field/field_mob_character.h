#pragma once
#include "characters/models/mob_character.h"
#include "protocol/structs.h"

namespace yondel {

class FieldObjectData;

/// The root of a monster in the field. Its models are made by its range switcher, as the player comes and goes.
class FieldMobCharacter final : public MobCharacter {
public:
    static constexpr LOAD_TYPE ActionLoadType = LOAD_TYPE::FIELD;

    /// `rangeTargetPosition` is where the player is.
    FieldMobCharacter(const blockobject_struct& info, Row<FieldNpcData> npcData, Vec3 rangeTargetPosition)
        : MobCharacter(BuildFieldMobData(npcData)), Info(info), RangeTargetPosition(rangeTargetPosition)
    {
    }

    SceneObject* MakeCharacter() override;
    void SetupObjectComponent(SceneObject& character) override;
    /// The near and the distant model, with their motions for the field.
    Routine PreloadAsync();
    Routine MakeCharacterAsync(std::function<void(SceneObject*)> onMaked);

private:
    blockobject_struct Info;
    Vec3 RangeTargetPosition;
};

/// One appearance of a monster, below its root: from the pool, from the cache or new.
class FieldMobModelCharacter final : public MobCharacter {
public:
    FieldMobModelCharacter(
        FieldObjectData& objectData, Row<FieldNpcData> npcData, OBJECT_APPEARANCE_TYPE appearanceType);

    SceneObject* MakeCharacter() override;
    SceneObject* CreateModel() override;
    std::shared_ptr<ActionBase> CreateCharacterAction() override;
    bool IsEmptyModel() const;

private:
    Ref<FieldObjectData> ParentObjectData;
    OBJECT_APPEARANCE_TYPE AppearanceType;
};

} // namespace yondel
