#pragma once
#include "engine/asset.h"
#include "engine/color.h"

#include <glm/mat4x4.hpp>

#include <functional>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <unordered_map>
#include <variant>

namespace engine {

class Texture;
struct Shader;

/// Identifies a shader value by its name, the same for every material.
enum class PropertyId : int {};
PropertyId Property(std::string_view name);

/// How something is drawn: the name of a shader, and the values and keywords for it. An unknown shader is replaced by
/// the lit one.
class Material final : public Asset {
public:
    using Value = std::variant<float, glm::vec4, glm::mat4, std::shared_ptr<Texture>>;
    Material() = default;
    explicit Material(std::string_view shader) : shader(shader) {}

    std::string name; // name of its file or, for a material inside a model, its name there; copies keep it
    std::string shader;
    int queue = -1; // when objects with this material are drawn (RenderQueue); -1: as the shader says
    std::set<std::string, std::less<>> keywords;

    void Set(PropertyId id, Value value) { values[id] = std::move(value); }
    void Set(PropertyId id, Color color) { Set(id, glm::vec4(color.r, color.g, color.b, color.a)); }
    bool Has(PropertyId id) const { return values.contains(id); }
    /// The material's own value; none when it has none.
    const Value* Find(PropertyId id) const
    {
        const auto found = values.find(id);
        return found == values.end() ? nullptr : &found->second;
    }
    /// The material whose values and keywords apply to all materials that don't set their own.
    static Material& Global();
    /// Falls back to Global(). A value that isn't set there either, or is of another type, reads as 0 or no texture.
    template <class T> T Get(PropertyId id) const
    {
        const auto found = values.find(id);
        if (found == values.end() && this != &Global()) return Global().Get<T>(id);
        const T* value = found == values.end() ? nullptr : std::get_if<T>(&found->second);
        return value ? *value : T{};
    }
    Color GetColor(PropertyId id) const
    {
        const auto numbers = Get<glm::vec4>(id);
        return {numbers.x, numbers.y, numbers.z, numbers.w};
    }
    void SetKeyword(std::string_view keyword, bool on);
    /// The texture "_MainTex".
    std::shared_ptr<Texture> MainTexture() const;
    void SetMainTexture(std::shared_ptr<Texture> texture);

    /// How a texture is mapped: the texture coordinates are multiplied by the scale, then moved by the offset.
    struct Placing {
        glm::vec2 scale{1}, offset{0};
    };
    Placing PlacingOf(PropertyId texture) const;
    void SetPlacing(PropertyId texture, Placing placing) { placings[texture] = placing; }

private:
    friend struct Shader;
    mutable const Shader* lastShader = nullptr;
    std::unordered_map<PropertyId, Value> values;
    std::unordered_map<PropertyId, Placing> placings;
};

} // namespace engine
