#pragma once
#include "engine/graphics/sprite.h"
#include "engine/ui/ui_widget.h"

namespace engine {

enum class SpriteKind { Simple, Sliced, Tiled, Filled };
bool ReadName(std::string_view name, SpriteKind& kind);
bool ReadName(std::string_view name, Flip& flip);
bool ReadName(std::string_view name, FillDirection& direction);

/// Shows a named picture of an atlas, or a stand-in when the atlas lacks it. Without a name it shows nothing.
class UISprite : public UIWidget {
public:
    const std::shared_ptr<Atlas>& GetAtlas() const { return atlas; }
    void SetAtlas(std::shared_ptr<Atlas> newAtlas) { Change(atlas, std::move(newAtlas)); }
    const std::string& SpriteName() const { return spriteName; }
    void SetSpriteName(std::string name) { Change(spriteName, std::move(name)); }
    const Sprite* GetSprite() const { return atlas ? atlas->Find(spriteName) : nullptr; }
    SpriteKind Kind() const { return kind; }
    /// The share of a filled sprite that is seen, 0 to 1.
    float FillAmount() const { return fillAmount; }
    void SetFillAmount(float amount) { Change(fillAmount, std::clamp(amount, 0.0f, 1.0f)); }
    void SetFlip(Flip newFlip) { Change(flip, newFlip); }
    void MakePixelPerfect() override;

protected:
    void Draw(DrawList& list, const Brush& brush, const engine::Color& tint) const override;

private:
    Field<std::shared_ptr<Atlas>> atlas{"atlas"};
    Field<std::string> spriteName{"spriteName"};
    Field<SpriteKind> kind{"kind", SpriteKind::Simple};
    Field<Flip> flip{"flip", Flip::None};
    Field<FillDirection> fillDirection{"fillDirection", FillDirection::Round};
    Field<float> fillAmount{"fillAmount", 1};
    Field<bool> fillInverted{"fillInverted"};
};

} // namespace engine
