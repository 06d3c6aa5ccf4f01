#pragma once
#include "characters/models/actions/action_sets.h"
#include "characters/models/player/player_character.h"
#include "field/objects/field_object_data.h"

namespace yondel {

/// What is to follow a motion. A new wait takes the place of the one before.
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

/// The one who holds a player's rod: in his place, or as a fairy beside him.
class FieldFishCharcterData final : public FieldObjectData {
public:
    Row<FishCharacterData> fishCaracterTableData;
    Ref<FieldObjectData> linkedFieldObjectData; // the player
    std::uint64_t costumeCode = 0;
    bool IsSelfPlayer = true;

    bool IsFairy() const { return fishCaracterTableData->keepSelfChara(); }
    /// The player has dressed his hero otherwise since.
    bool IsCostumeChanged() const;
    /// At its place by the player, facing as he does.
    void UpdateFishTransfrom();
    /// A fairy's player turns with it.
    void LookAt(Vec3 direction);
    /// Shows the player or puts him out of sight; he goes on being where he is.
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

/// Builds a fisher with his rod.
class FieldFishPlayerCharacter final : public PlayerCharacter {
public:
    FieldFishPlayerCharacter(Row<FishCharacterData> fishCharacterData, Row<CharacterData> character,
        std::uint64_t rodTableCode, std::uint64_t costumeCode);

    /// Without a body yet.
    FieldFishCharcterData& MakePlayerCharacter(FieldObjectData& player);
    /// `onLoaded` is called once, also when he must do with a placeholder; not when he is gone by then.
    void RequestModel(FieldFishCharcterData& data, std::function<void(FieldFishCharcterData&)> onLoaded) const;

    std::shared_ptr<ActionBase> CreateCharacterAction() override { return std::make_shared<FishingAction>(); }
    void SetupObjectComponent(SceneObject& object) override;

private:
    Row<FishCharacterData> row;
    Row<CharacterData> character;
    std::uint64_t costumeCode;
};

} // namespace yondel
