#pragma once
#include "characters/models/mob_character.h"
#include "protocol/structs.h"

namespace yondel {

class FieldObjectData;

/// The root of an NPC in the field. Its model is made by its range switcher while the player is near.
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
    /// The model with its motions for the field.
    Routine PreloadAsync();

private:
    blockobject_struct Info;
    Vec3 RangeTargetPosition;
};

/// One appearance of an NPC, below its root. There is no distant model.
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
