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

/// Gives a whole character the look of a condition, and its own materials back when that ends. Its object's data owns
/// it.
class CharaMaterialChanger : public Tracked {
public:
    enum class MaterialType { Frozen, Stone, Stealth, Crystal, Barrier };

    explicit CharaMaterialChanger(YondelObjectData& obj);

    /// Remembers the materials of the renderers that are new.
    void OnResetModel();
    /// Once the owner is enabled and the material has come, unless Reset or another change comes first.
    void ChangeMaterial(MaterialType type, std::function<void()> onChanged = {});
    void Reset();
    /// Into the character's own materials.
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
