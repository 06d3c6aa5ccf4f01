/*
 * Gives shader properties numbers and implements the parts of Material that look up textures,
 * keywords and placings. The numbers are shared by all materials, so a value set under a name is
 * found under the same number everywhere.
 */
#include "engine/graphics/material.h"

#include "engine/graphics/texture.h"

#include <map>
#include <mutex>

namespace engine {
namespace {

const PropertyId mainTexture = Property("_MainTex");

}

PropertyId Property(std::string_view name)
{
    static std::mutex mutex; // materials are also read on other threads
    static std::map<std::string, PropertyId, std::less<>> numbers;
    const std::lock_guard lock(mutex);
    if (const auto found = numbers.find(name); found != numbers.end()) return found->second;
    // Numbers count up from 0 in the order of first use, so they can differ between runs and
    // mustn't be saved. The lock spans search and insertion, so two threads can't number one name
    // twice.
    return numbers.emplace(name, PropertyId(numbers.size())).first->second;
}

Material& Material::Global()
{
    // Never destroyed, so destructors of other static objects can still use it at exit.
    static Material& material = *new Material;
    return material;
}

void Material::SetKeyword(std::string_view keyword, bool on)
{
    const auto found = keywords.find(keyword);
    if (on && found == keywords.end()) keywords.emplace(keyword);
    if (!on && found != keywords.end()) keywords.erase(found);
}

std::shared_ptr<Texture> Material::MainTexture() const { return Get<std::shared_ptr<Texture>>(mainTexture); }
void Material::SetMainTexture(std::shared_ptr<Texture> texture) { Set(mainTexture, std::move(texture)); }

Material::Placing Material::PlacingOf(PropertyId texture) const
{
    // Unlike Get, this doesn't fall back to Global(); a texture without an entry has scale 1 and
    // offset 0.
    const auto found = placings.find(texture);
    return found == placings.end() ? Placing{} : found->second;
}

} // namespace engine
