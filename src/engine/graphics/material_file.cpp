/*
 * Turns a JSON description into a new material: shader, name and queue first, then keywords,
 * values, texture placings and last the repeat flags. The order matters at the end, since the
 * repeat step looks up textures that the values step has put into the material. Textures stay
 * shared with `others`, so a repeat flag set here also shows to their other holders.
 */
#include "engine/graphics/material_file.h"

#include "engine/field.h"
#include "engine/graphics/texture.h"
#include "engine/json.h"
#include "engine/log.h"

namespace engine {

std::shared_ptr<Material> ReadMaterial(const Json& json, const std::string& path, const Asset::Others& others)
{
    const auto vector = [&](const Json& value) {
        glm::vec4 numbers;
        if (!detail::ReadNumbers(value, &numbers.x, 4))
            throw Error(ErrorKind::Format, path + ": four numbers are expected");
        return numbers;
    };
    auto material = std::make_shared<Material>(json["shader"].Text());
    // Without a slash, `rfind` gives npos, and npos + 1 wraps to 0, so the whole path is taken.
    // "a/b/Hero.v2.json" becomes "Hero.v2.json" here and the name "Hero.v2" below.
    const std::string file = path.substr(path.rfind('/') + 1);
    material->name = file.substr(0, file.rfind('.'));
    material->queue = static_cast<int>(json["queue"].Int(-1));
    for (const Json& keyword : json["keywords"].Items()) material->keywords.insert(keyword.Text());
    for (const auto& [name, value] : json["values"].Members()) {
        if (value.IsNumber()) {
            material->Set(Property(name), static_cast<float>(value.Number()));
        } else if (const Json* texture = value.Find("asset")) {
            const auto found = others.find(texture->Text());
            // An asset that is not among `others` leaves the property unset, whereas one of
            // another type is set below as a null texture.
            if (found == others.end()) continue;
            auto picture = std::dynamic_pointer_cast<Texture>(found->second);
            if (!picture) Log(LogKind::Warning, path + ": " + texture->Text() + " is no picture that can be read");
            material->Set(Property(name), std::move(picture));
        } else {
            material->Set(Property(name), vector(value));
        }
    }
    for (const auto& [name, value] : json["placing"].Members()) {
        const glm::vec4 numbers = vector(value);
        material->SetPlacing(Property(name), {{numbers.x, numbers.y}, {numbers.z, numbers.w}});
    }
    for (const Json& name : json["repeat"].Items()) {
        const auto* texture = std::get_if<std::shared_ptr<Texture>>(material->Find(Property(name.Text())));
        // A name that is unset, holds something other than a texture, or holds a null texture is
        // passed over.
        if (texture && *texture) (*texture)->repeat = true;
    }
    return material;
}

} // namespace engine
