/*
 * Decides which items can serve as synthesis materials, by comparing them with the recipe and the
 * picks held in the two synthesis models. Equipment, stacked items and parts share the group and
 * rarity test of SynthesisModel, while accessories are checked against AccessorySynthesisModel.
 * Nothing is changed here, so the answers are only as current as those models.
 */
#include "items/inventory_windows/synthesis_materials.h"

#include "items/anima_accessories/accessories/accessory_synthesis_model.h"
#include "items/anima_accessories/accessory_inventory_info.h"
#include "items/inventory/item_inventory_model.h"
#include "items/smithing/synthesis/synthesis_model.h"
#include "masterdata/types.h"
#include "yondel/parts/yondel_inventory_info.h"

#include <algorithm>

namespace yondel {
namespace {

template <class Values> bool Has(const Values& values, std::uint64_t value)
{
    return std::ranges::find(values, value) != values.end();
}

bool FitsRecipe(std::uint64_t groupId, std::int64_t rarity)
{
    return groupId == SynthesisModel::Get().SynthesisGroupId && SynthesisMaterials::IsWithinLimit(rarity);
}

} // namespace

bool SynthesisMaterials::IsPicked(std::uint64_t itemCode)
{
    return Has(SynthesisModel::Get().ItemSynthesisItemCodes, itemCode);
}
bool SynthesisMaterials::IsWithinLimit(std::int64_t rarity)
{
    // The limit itself is still allowed: with a limit of 3, rarity 3 passes and 4 doesn't.
    return rarity <= SynthesisModel::Get().ItemSynthesisLimitLevel;
}

bool SynthesisMaterials::CanPick(std::uint64_t itemCode, std::uint64_t groupId, std::int64_t rarity)
{
    return !IsPicked(itemCode) && FitsRecipe(groupId, rarity);
}

bool SynthesisMaterials::CanPick(const YondelPartsInventoryInfo& part)
{
    // The part must have a master data row, since the pointer is followed without a check.
    const YondelPartsData& row = *part.Data();
    // Parts are told apart by serial, so picking one doesn't rule out another with the same item
    // code.
    return !Has(SynthesisModel::Get().ItemSynthesisItemSerialCodes, part.Serial) &&
           FitsRecipe(row.groupId, row.rarity) && row.OptionFlag() != YondelPartsData::OptionFlagType::NoMaterial &&
           IsSpare(part);
}

bool SynthesisMaterials::CanPick(const AccessoryInventoryInfo& accessory)
{
    const AccessorySynthesisModel& synthesis = AccessorySynthesisModel::Get();
    // Places in the material list can be empty, so each is checked before its serial is read.
    const auto isThis = [&](const auto& material) { return material && material->Serial == accessory.Serial; };
    return !accessory.favorite && OrEmpty(accessory.Data()).recycleSrcGroupID == synthesis.SrcGroupID &&
           std::ranges::none_of(synthesis.Materials, isThis);
}

bool SynthesisMaterials::CanBeFirst(const StackItem& item)
{
    return Has(SynthesisModel::Get().EquipmentsRarityGroupId, item.groupId);
}

bool SynthesisMaterials::IsSpare(const YondelPartsInventoryInfo& part)
{
    // An expiry of 0 means that no evolution is under way.
    return !part.IsFavorite && part.EvolutionExpirdAt == 0 && !ItemInventoryModel::YondelPartsInstalledCheck(part);
}

} // namespace yondel
