#pragma once
#include "core/common.h"
#include "masterdata/records.h"

#include <vector>

namespace yondel {

/// The numbers that name a model's template, clips and action file.
struct BuildModelData {
    std::uint32_t modelType = 0, modelCategory = 0, motionType = 0, variation = 0, partIndex = 0;

    static constexpr std::uint32_t ConvModelCodeToModelType(std::uint32_t code) { return code / 1'000'000; }
    static constexpr std::uint32_t ConvModelCodeToModelCategory(std::uint32_t code) { return code / 100 % 10'000; }
    static constexpr std::uint32_t ConvModelCodeToModelVariation(std::uint32_t code) { return code % 100; }
    void SetModelCode(std::uint32_t code)
    {
        modelType = ConvModelCodeToModelType(code);
        modelCategory = ConvModelCodeToModelCategory(code);
        variation = ConvModelCodeToModelVariation(code);
    }
};

/// Which cache stores the model.
enum class UseCacheType { Field, Battle };

/// A monster or an NPC. If it uses a hero's model, that is assembled from the parts named here.
struct BuildFigureData : BuildModelData {
    UseCacheType useCacheType = UseCacheType::Field;
    std::uint32_t body = 0, bodyVariation = 0, weaponRight = 0, weaponLeft = 0;
    std::uint32_t faceIndex = 0, hairIndex = 0, cap = 0, accessory = 0, personCode = 0;
    float modelScale = 1;
    bool dramaShowsRightModel = false, dramaShowsLeftModel = false;
    Row<FieldNpcData> fieldNpcData; // set for monsters and NPCs in the field
    Row<MobData> mobData;           // set for monsters in a battle

    std::vector<std::uint32_t> weapons() const { return {weaponLeft, weaponRight}; }
    /// Models with weapons can't be cached, as the cache's key doesn't include weapons.
    bool HasWeapons() const { return weaponRight != 0 || weaponLeft != 0; }
    /// Removes weapons that are hidden in dramas.
    void DramaSetup();

protected:
    /// Takes the look from a row of the PersonTable, optionally with another body.
    void SetPerson(const PersonTableData& person, std::optional<std::uint32_t> otherBody = {});
    void SetBody(std::uint32_t code);
};

struct BuildMobData : BuildFigureData {
    bool IsCombineMob() const { return HasWeapons(); }
};

struct BuildNpcData : BuildFigureData {
    bool IsCombineNpc() const { return HasWeapons(); }
};

// A row of the master data without personData has no model.

struct BuildFieldMobData : BuildMobData {
    explicit BuildFieldMobData(Row<FieldNpcData> row, OBJECT_APPEARANCE_TYPE appearance = OBJECT_APPEARANCE_TYPE::NEAR);
};

/// An NPC that is also one of the player's own characters wears what that character wears.
struct BuildFieldNpcData : BuildNpcData {
    explicit BuildFieldNpcData(Row<FieldNpcData> row, bool isFromCutScene = false);

private:
    void SetFromInventory(Row<PersonTableData> original, bool isFromCutScene);
};

struct BuildBattleMobData : BuildMobData {
    explicit BuildBattleMobData(Row<MobData> row);
};

} // namespace yondel
