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

/// Whose cache keeps a model.
enum class UseCacheType { Field, Battle };

/// A monster or an NPC. Those with the model of a hero are put together from parts, and wear the things named here.
struct BuildFigureData : BuildModelData {
    UseCacheType useCacheType = UseCacheType::Field;
    std::uint32_t body = 0, bodyVariation = 0, weaponRight = 0, weaponLeft = 0;
    std::uint32_t faceIndex = 0, hairIndex = 0, cap = 0, accessory = 0, personCode = 0;
    float modelScale = 1;
    bool dramaShowsRightModel = false, dramaShowsLeftModel = false;
    Row<FieldNpcData> fieldNpcData; // of those in the field
    Row<MobData> mobData;           // of those in a battle

    std::vector<std::uint32_t> weapons() const { return {weaponLeft, weaponRight}; }
    /// Weapons are no part of a cache's key.
    bool HasWeapons() const { return weaponRight != 0 || weaponLeft != 0; }
    /// Puts away the weapons that dramas don't show.
    void DramaSetup();

protected:
    /// As this person looks, or with another body.
    void SetPerson(const PersonTableData& person, std::optional<std::uint32_t> otherBody = {});
    void SetBody(std::uint32_t code);
};

struct BuildMobData : BuildFigureData {
    bool IsCombineMob() const { return HasWeapons(); }
};

struct BuildNpcData : BuildFigureData {
    bool IsCombineNpc() const { return HasWeapons(); }
};

// A row without a person names no model.

struct BuildFieldMobData : BuildMobData {
    explicit BuildFieldMobData(Row<FieldNpcData> row, OBJECT_APPEARANCE_TYPE appearance = OBJECT_APPEARANCE_TYPE::NEAR);
};

/// An NPC who is one of the player's own characters looks as the player has dressed that one.
struct BuildFieldNpcData : BuildNpcData {
    explicit BuildFieldNpcData(Row<FieldNpcData> row, bool isFromCutScene = false);

private:
    void SetFromInventory(Row<PersonTableData> original, bool isFromCutScene);
};

struct BuildBattleMobData : BuildMobData {
    explicit BuildBattleMobData(Row<MobData> row);
};

} // namespace yondel
