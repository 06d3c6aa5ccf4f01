/*
 * Swaps the materials of a character for one condition material and puts the stored ones back on
 * Reset. OnResetModel has to run after the model changes, since only renderers in the stock are
 * replaced and restored. A change runs as a routine that waits for the owner, loads the material
 * if it is not cached, replaces and then calls back. After each swap the model's
 * CharaMaterialControl collects its materials again, so that its tints reach the new ones.
 */
#include "characters/models/materials/chara_material_changer.h"

#include "characters/models/materials/chara_material_control.h"
#include "characters/models/materials/character_material_color_controller.h"
#include "field/objects/yondel_object_data.h"
#include "resources/resources_manager.h"

#include "engine/graphics/material.h"
#include "engine/log.h"
#include "engine/scene_object.h"
#include "engine/world/renderer.h"

namespace yondel {

namespace {

std::string_view NameOf(CharaMaterialChanger::MaterialType type)
{
    constexpr std::string_view names[] = {"Frozen", "Stone", "Stealth", "Crystal", "Barrier"};
    // The names stand in the order of the enum, so a new type needs its name at the same place. A
    // value beyond the table gives an empty name.
    const auto index = static_cast<std::size_t>(type);
    return index < std::size(names) ? names[index] : "";
}

void TakeTextures(Material& to, const Material& from)
{
    for (const char* name : {"_MainTex", "_NormalTex", "_EnvMapTex"})
        to.Set(Property(name), from.Get<std::shared_ptr<Texture>>(Property(name)));
}

} // namespace

CharaMaterialChanger::CharaMaterialChanger(YondelObjectData& obj) : objectData(&obj) {}

void CharaMaterialChanger::OnResetModel()
{
    if (!objectData) return;
    // Drops renderers that no longer exist and then adds only unknown ones. A known renderer may
    // be showing a condition now; storing it again would make the condition material its base, and
    // Reset could not restore the look.
    std::erase_if(stockList, [](const StockInfo& stock) { return !stock.ren; });
    for (Renderer* renderer : objectData->object.Below<Renderer>(true))
        if (std::ranges::none_of(stockList, [&](const StockInfo& stock) { return stock.ren == renderer; }))
            stockList.push_back({renderer, renderer->OwnAll()});
}

void CharaMaterialChanger::ChangeMaterial(MaterialType type, std::function<void()> onChanged)
{
    // A change still under way is dropped, and its callback is not called. Without an owner, the
    // new callback is dropped as well.
    changing.Stop();
    if (objectData) changing = objectData->StartRoutine(Change(type, std::move(onChanged)));
}

Routine CharaMaterialChanger::Change(MaterialType type, std::function<void()> onChanged)
{
    co_await Until([this] { return objectData->IsEnable; });
    ShowDefaultColor();
    // Each type is loaded once and then kept until Dispose. A failed load stores nothing, so the
    // next change to that type tries again.
    if (!materialDict.contains(type)) {
        Answer<bool> isThere;
        ResourcesManager::GetInstance().LoadConditionMaterial(NameOf(type),
            WhileAlive(*this, [this, type, tell = isThere.Callback()](std::shared_ptr<Material> material) {
                // Stored before the answer is given, because the routine looks into the dictionary
                // as soon as it goes on.
                if (material) materialDict.try_emplace(type, material);
                tell(material != nullptr);
            }));
        if (!co_await isThere) Log(LogKind::Warning, Format("no material for the condition {0}", NameOf(type)));
    }
    // Calls back even without the material: the condition still stops the character, which the callers do next.
    if (const auto found = materialDict.find(type); found != materialDict.end()) ReplaceMaterials(type, found->second);
    SafeInvoke(onChanged);
}

void CharaMaterialChanger::ReplaceMaterials(MaterialType type, const std::shared_ptr<Material>& material)
{
    for (const StockInfo& stock : stockList) {
        if (!stock.ren) continue;
        // The barrier keeps the character's own textures. If a renderer has several materials, the
        // textures of the last one are in place when SetOwn is called.
        if (type == MaterialType::Barrier)
            for (const auto& own : stock.baseMaterials)
                if (own) TakeTextures(*material, *own);
        // Fills every slot: a renderer with 3 stored materials gets the condition material 3
        // times.
        stock.ren->SetOwn(Renderer::Materials(stock.baseMaterials.size(), material));
    }
    SetupRenderers();
}

void CharaMaterialChanger::Reset()
{
    // Stopped first, so that a pending change cannot replace the materials after they were
    // restored.
    changing.Stop();
    if (!objectData) return;
    for (const StockInfo& stock : stockList)
        if (stock.ren) stock.ren->SetOwn(stock.baseMaterials);
    SetupRenderers();
    ShowDefaultColor();
}

// Writes to the stored materials and not to the condition material, which may be the one on show.
void CharaMaterialChanger::ApplyMaterialParamater(std::string_view paramName, float paramValue)
{
    for (const StockInfo& stock : stockList)
        for (const auto& material : stock.baseMaterials)
            if (material) material->Set(Property(paramName), paramValue);
}

void CharaMaterialChanger::Dispose()
{
    // The routine uses the members cleared below, so it has to stop before them. With no owner
    // left, later calls to OnResetModel, ChangeMaterial and Reset have no effect.
    changing.Stop();
    materialDict.clear();
    stockList.clear();
    objectData = nullptr;
}

void CharaMaterialChanger::SetupRenderers() const
{
    if (auto* control = objectData->object.FirstBelow<CharaMaterialControl>()) control->SetupRenderers();
}

void CharaMaterialChanger::ShowDefaultColor() const
{
    if (auto* colors = objectData->object.FirstBelow<CharacterMaterialColorController>()) colors->SetDefaultColor();
}

} // namespace yondel
