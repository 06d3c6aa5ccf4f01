/*
 * Keeps shaders in one table by name, which is filled with the built-in ones on first use. Entries
 * are not removed and a std::map does not move them, so pointers to them stay valid and a material
 * can remember its last shader. The table has no lock, so registering must not overlap with a
 * search.
 */
#include "engine/graphics/shader.h"

#include "engine/graphics/shaders/built_in.h"

#include <map>

namespace engine {
namespace {

using Shaders = std::map<std::string, Shader, std::less<>>;

const Shader& Add(Shaders& shaders, Shader shader)
{
    std::string name = shader.name;
    // If the name is taken, try_emplace leaves the table alone and returns the older entry.
    return shaders.try_emplace(std::move(name), std::move(shader)).first->second;
}

Shaders& Known()
{
    static Shaders& shaders = []() -> Shaders& {
        // Not deleted, so that shaders can still be used while other static objects are destroyed
        // at exit.
        auto* own = new Shaders;
        for (Shader& shader : BuiltInShaders()) Add(*own, std::move(shader));
        return *own;
    }();
    return shaders;
}

} // namespace

const Shader& Shader::Register(Shader shader) { return Add(Known(), std::move(shader)); }

const Shader* Shader::Find(std::string_view name)
{
    const auto found = Known().find(name);
    return found == Known().end() ? nullptr : &found->second;
}

const Shader& Shader::Of(const Material& material)
{
    // The name is compared because a material can change its shader. An unknown name is searched
    // for on each call, so a shader registered later is still found.
    if (!material.lastShader || material.lastShader->name != material.shader)
        material.lastShader = Find(material.shader);
    return material.lastShader ? *material.lastShader : *Find(ShaderName::lit);
}

} // namespace engine
