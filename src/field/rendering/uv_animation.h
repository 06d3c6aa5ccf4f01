#pragma once
#include "field/rendering/uv_tile_model.h"

#include "engine/object_template.h"

namespace yondel {

/// A number that consists of one tile for each digit. It is read from left to right when seen from +z.
class UVTileNumber final : public Component {
public:
    enum class Alignment { Center, Left, Right };
    Field<Alignment> alignment{"alignment"};

    void SetNumber(std::string number);
    const std::string& ActiveNumber() const { return activeNumber; }
    /// The position of the first tile.
    float GetXOffset(float numberTotalWidth) const;

private:
    Field<Ref<SceneObject>> NumberRoot{"NumberRoot"};
    Field<Template<UVTileModel>> UVTileTemplate{"UVTileTemplate"};
    std::string activeNumber;
    std::vector<Ref<UVTileModel>> TileNumbers;
};

/// Scrolls the main texture of its renderer.
class UVscroller final : public Component {
public:
    Field<float> USpeed{"USpeed"}, VSpeed{"VSpeed"}; // texture widths and heights per second
    bool IsDisableUpdate = false;
    void OnUpdate() override;

private:
    Vec2 offset{0};
};

/// Refers to shaders, so that they are loaded with its template.
class ShadersList final : public Component {
    Field<std::vector<std::string>> shaderList{"shaderList"};
};

} // namespace yondel
