#pragma once
#include "characters/models/mob_character.h"
#include "protocol/structs.h"

namespace yondel {

class FieldObjectData;

/// Builds the root of a monster in the field. The root's RangeSwitchMobModelController makes the models, depending on
/// the player's distance.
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
    /// Preloads the near and the distant model with their field motions.
    Routine PreloadAsync();
    Routine MakeCharacterAsync(std::function<void(SceneObject*)> onMaked);

private:
    blockobject_struct Info;
    Vec3 RangeTargetPosition;
};

/// Builds a monster's model for one range of distances (near, distant or invisible), below the monster's root.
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
