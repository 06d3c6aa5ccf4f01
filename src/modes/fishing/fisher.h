#pragma once
#include "characters/models/actions/action_sets.h"
#include "characters/models/player/player_character.h"
#include "field/objects/field_object_data.h"

namespace yondel {

/// Calls a function after a motion has ended. A new wait replaces the former one.
class MotionWait {
public:
    void Start(float seconds, std::function<void()> then);
    void Stop() { onEnd = nullptr; }
    void Update(float delta);

private:
    float timeLeft = 0;
    std::function<void()> onEnd;
};

struct FishingAction final : ActionBase {
    static constexpr const char* ActionDataFilePath = "Action/ACT_FIELD_CHARA_FISHING_COMMON";
    FishingAction() { AddFile(ActionDataFilePath); }
};

/// The character who holds a player's rod: either in the player's place, or a fairy beside the player.
class FieldFishCharcterData final : public FieldObjectData {
public:
    Row<FishCharacterData> fishCaracterTableData;
    Ref<FieldObjectData> linkedFieldObjectData; // the player
    std::uint64_t costumeCode = 0;
    bool IsSelfPlayer = true;

    bool IsFairy() const { return fishCaracterTableData->keepSelfChara(); }
    /// Whether the player has changed the hero's costume since this model was made.
    bool IsCostumeChanged() const;
    /// Moves the fisher to its place by the player, facing the same way.
    void UpdateFishTransfrom();
    /// If the fisher is a fairy, the player turns with it.
    void LookAt(Vec3 direction);
    /// Hides only the player's model: the object stays where it is.
    void HidePlayer(bool hide) const;
    void WaitForMotion(float motionTime, std::function<void()> onEnd) { wait.Start(motionTime, std::move(onEnd)); }

    Row<PersonTableData> PersonData() const override { return OrEmpty(charaData).personData; }
    bool IsPlayer() const override { return true; }
    void LoadAllMotion() override;
    std::vector<MOTION_ID> GetAllMotionIds() const override;

private:
    void OnUpdate() override;

    MotionWait wait;
};

/// Builds a fisher with a rod.
class FieldFishPlayerCharacter final : public PlayerCharacter {
public:
    FieldFishPlayerCharacter(Row<FishCharacterData> fishCharacterData, Row<CharacterData> character,
        std::uint64_t rodTableCode, std::uint64_t costumeCode);

    /// Creates the fisher without a model.
    FieldFishCharcterData& MakePlayerCharacter(FieldObjectData& player);
    /// `onLoaded` is called once, also for a placeholder model, but not if the fisher is gone by then.
    void RequestModel(FieldFishCharcterData& data, std::function<void(FieldFishCharcterData&)> onLoaded) const;

    std::shared_ptr<ActionBase> CreateCharacterAction() override { return std::make_shared<FishingAction>(); }
    void SetupObjectComponent(SceneObject& object) override;

private:
    Row<FishCharacterData> row;
    Row<CharacterData> character;
    std::uint64_t costumeCode;
};

} // namespace yondel
