#pragma once
#include "characters/models/mob_character.h"
#include "protocol/structs.h"

namespace yondel {

class FieldObjectData;

/// Builds the root of an NPC in the field. The root's RangeSwitchNpcModelController makes the model while the player is
/// near.
class FieldNpcCharacter final : public NpcCharacter {
public:
    /// `rangeTargetPosition` is where the player is.
    FieldNpcCharacter(const blockobject_struct& info, Row<FieldNpcData> npcData, Vec3 rangeTargetPosition)
        : NpcCharacter(BuildFieldNpcData(npcData)), Info(info), RangeTargetPosition(rangeTargetPosition)
    {
    }

    SceneObject* MakeCharacter() override;
    std::shared_ptr<ActionBase> CreateCharacterAction() override;
    void SetupObjectComponent(SceneObject& character) override;
    /// Preloads the model with its field motions.
    Routine PreloadAsync();

private:
    blockobject_struct Info;
    Vec3 RangeTargetPosition;
};

/// Builds an NPC's model for one range of distances, below the NPC's root. The model is empty except for the range
/// NEAR.
class FieldNpcModelCreator final : public NpcCharacter {
public:
    FieldNpcModelCreator(FieldObjectData& objectData, Row<FieldNpcData> npcData, OBJECT_APPEARANCE_TYPE appearanceType);

    SceneObject* MakeCharacter() override;
    SceneObject* CreateModel() override;
    std::shared_ptr<ActionBase> CreateCharacterAction() override;
    bool IsEmptyModel() const { return AppearanceType != OBJECT_APPEARANCE_TYPE::NEAR; }

private:
    Ref<FieldObjectData> ParentObjectData;
    OBJECT_APPEARANCE_TYPE AppearanceType;
};

} // namespace yondel
