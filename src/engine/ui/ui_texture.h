#pragma once
#include "engine/graphics/material.h"
#include "engine/graphics/sprite.h"
#include "engine/graphics/texture.h"
#include "engine/ui/ui_widget.h"

namespace engine {

/// Shows any texture. Without one it shows nothing, or a plain area of the widget's colour when `plain` is set.
class UITexture : public UIWidget {
public:
    const std::shared_ptr<Texture>& GetTexture() const { return texture; }
    void SetTexture(std::shared_ptr<Texture> newTexture) { Change(texture, std::move(newTexture)); }
    void SetMaterial(std::shared_ptr<Material> newMaterial) { Change(material, std::move(newMaterial)); }
    /// The part that is seen: left, bottom, width and height as shares of the texture.
    Vec4 Part() const { return part; }
    void SetPart(Vec4 newPart) { Change(part, newPart); }
    void SetFlip(Flip newFlip) { Change(flip, newFlip); }
    void SetPlain(bool on) { Change(plain, on); }
    void MakePixelPerfect() override;

protected:
    void Draw(DrawList& list, const Brush& brush, const engine::Color& tint) const override;

private:
    Field<std::shared_ptr<Texture>> texture{"texture"};
    Field<std::shared_ptr<Material>> material{"material"};
    Field<Vec4> part{"part", Vec4(0, 0, 1, 1)};
    Field<Flip> flip{"flip", Flip::None};
    Field<bool> plain{"plain"};
};

} // namespace engine
