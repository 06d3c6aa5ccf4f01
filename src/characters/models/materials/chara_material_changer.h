#pragma once
#include "core/common.h"

#include "engine/routine.h"

#include <map>

namespace engine {
class Material;
class Renderer;
} // namespace engine

namespace yondel {

class YondelObjectData;

/// Replaces all materials of a character to show a condition, and restores them afterwards. Owned by the object's data.
class CharaMaterialChanger : public Tracked {
public:
    enum class MaterialType { Frozen, Stone, Stealth, Crystal, Barrier };

    explicit CharaMaterialChanger(YondelObjectData& obj);

    /// Stores the materials of new renderers.
    void OnResetModel();
    /// Takes effect when the owner is enabled and the material is loaded. Reset or another change cancels it.
    void ChangeMaterial(MaterialType type, std::function<void()> onChanged = {});
    void Reset();
    /// Writes into the character's own materials.
    void ApplyMaterialParamater(std::string_view paramName, float paramValue);
    void Dispose();

private:
    struct StockInfo {
        Ref<Renderer> ren;
        std::vector<std::shared_ptr<Material>> baseMaterials;
    };

    Routine Change(MaterialType type, std::function<void()> onChanged);
    void ReplaceMaterials(MaterialType type, const std::shared_ptr<Material>& material);
    void SetupRenderers() const;
    void ShowDefaultColor() const;

    Ref<YondelObjectData> objectData;
    std::map<MaterialType, std::shared_ptr<Material>> materialDict;
    std::vector<StockInfo> stockList;
    Running changing;
};

} // namespace yondel
