#include "story/drama/drama_cast.h"

#include "characters/character_inventory_info.h"
#include "characters/menu_models/ui_model_loader.h"
#include "characters/models/actions/action_controller.h"
#include "characters/models/build_model_data.h"
#include "core/ui_utility.h"
#include "field/scene/dummy_records.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/person_table_helper.h"
#include "resources/resource_store.h"
#include "resources/resources_path.h"

#include "engine/scene.h"

#include <set>

namespace yondel {
namespace {
const std::string addActionPath(ResourcesPath::CommonDramaActionPath);
} // namespace

void DramaCast::OnCreate()
{
    constexpr std::uint32_t baseObjectId = 0x80000020;
    loader = &object.Add<UIModelLoader>();
    loader->Initialize(
        baseObjectId, [this](std::uint32_t slot, SceneObject& model, MotionController*) { OnLoadEnd(slot, model); });
    poolRoot = &object.GetScene().Create("CharacterPool", &transform);
    poolRoot->SetActive(false);
}

Shared<CharacterInventoryInfo> DramaCast::OwnedCharacter(const FieldNpcData& npc)
{
    if (!npc.personData) return {};
    return ItemInventoryModel::Get().GetCharacterFromSeries(npc.personData->series);
}

void DramaCast::Load(DramaTarget side, const FieldNpcData& npc, OnModel onLoad)
{
    Cancel(side);
    if (const auto kept = pool.extract(npc.code); kept && kept.mapped()) return onLoad(*kept.mapped());
    const auto slot = static_cast<std::uint32_t>(side);
    loading[slot] = std::move(onLoad);
    if (OrEmpty(npc.personData).characterCode / 1'000'000'000 == enum_item_code_token::character)
        LoadHero(slot, npc);
    else
        loader->LoadFieldNpc(slot, std::uint64_t{static_cast<std::uint32_t>(npc.code)}, addActionPath, true);
}

void DramaCast::LoadHero(std::uint32_t slot, const FieldNpcData& npc)
{
    const PersonTableData& person = *npc.personData;
    const auto gender = static_cast<std::uint32_t>(npc.gender);
    AvatarPreview preview{
        {.addActionPath = addActionPath, .addEffectCode = npc.fieldNpcEffectCode, .isFromDrama = true}};
    preview.isHideWeapons = true;
    UIModelLoader::Avatar avatar;
    if (person.ShouldCheckForInventory()) {
        preview.convertGroupCode = person.checkForInventoryType;
        if (const auto owned = OwnedCharacter(npc)) {
            preview.weapons = owned->EquipmentIds;
            return loader->LoadAvatar(slot, owned->Data(), owned->Avatars, preview);
        }
        const CharacterInventoryInfo dummy(DummyRecords::MakeDummyCharacter(person.characterCode, gender));
        avatar = dummy.CloneAvatars();
        for (std::size_t hand = 0; hand < std::min<std::size_t>(2, dummy.EquipmentIds.size()); ++hand)
            avatar.at(enum_avatar_index::slot1 + hand) = dummy.EquipmentIds[hand];
    }
    loader->LoadAvatar(slot, person.characterCode, gender, avatar, preview);
}

void DramaCast::OnLoadEnd(std::uint32_t slot, SceneObject& model)
{
    if (const auto request = loading.extract(slot))
        request.mapped()(model);
    else
        UIUtility::DeleteObject(&model);
}

void DramaCast::ReturnObject(std::uint64_t npcCode, SceneObject& model)
{
    model.transform.SetParent(&poolRoot->transform, false);
    pool.emplace(npcCode, &model);
}

void DramaCast::ClearCharacterObject()
{
    for (const auto& [npc, model] : std::exchange(pool, {})) UIUtility::DeleteObject(model);
    loading.clear();
}

RoutineOf<std::vector<BundleHold>> DramaCast::LoadMotions(std::vector<Row<DramaData>> rows)
{
    std::set<std::uint64_t> actors;
    std::vector<std::string> paths;
    for (const Row<DramaData> row : rows) {
        const auto action = row->actionLeft ? row->actionLeft : row->actionRight;
        const auto npc = FieldNpcTableHelper::GetFieldNpcData(static_cast<std::uint32_t>(row->dramaCharacterCode));
        if (!action || !npc || !actors.insert(npc->code).second) continue;
        const BuildFieldNpcData build(npc);
        for (const MOTION_ID motion : ActionController::GetDramaMotionIds(
                 ResourcesPath::GetActionPath(build), static_cast<std::uint32_t>(*action)))
            paths.push_back(ResourcesPath::GetMotionPath(build, motion));
    }
    if (paths.empty()) co_return std::vector<BundleHold>();
    Answer<std::vector<BundleHold>> bundles;
    ResourceStore::Instance().LoadAssetBundles(paths, bundles.Callback());
    co_return co_await bundles;
}

} // namespace yondel
