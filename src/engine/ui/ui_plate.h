#pragma once
#include "engine/graphics/image.h"
#include "engine/ui/ui_sprite.h"

namespace engine {

/// A rounded area in the widget's colour, such as the background of a board, button or gauge. If its sprite exists, it
/// shows the sprite instead.
class UIPlate : public UISprite {
public:
    void SetFill(const engine::Color& newFill) { Change(fill, newFill); }

protected:
    void Draw(DrawList& list, const Brush& brush, const engine::Color& tint) const override;

private:
    Field<engine::Color> fill{"fill"};
    Field<engine::Color> rim{"rim", engine::Color{0, 0, 0, 0}};
    Field<engine::Color> track{"track", engine::Color{0, 0, 0, 0}}; // colour behind a plate that is filled in part
    Field<float> radius{"radius"};
    Field<bool> raised{"raised"};     // lighter above, with a lip below
    Field<bool> isClock{"isClock"};   // filled like a clock's face, not from the left
    Field<bool> standsIn{"standsIn"}; // shows StandInPicture for the sprite's name, or else the object's
};

/// A placeholder for a missing picture: an emblem on a coloured background, both chosen by the name.
Image StandInPicture(std::string_view name);

} // namespace engine
