#pragma once
#include "field/effects/effect_handle.h"
#include "menus/maps/map_stamp.h"
#include "ui/forward.h"

namespace yondel {

class YondelBattleFieldCharacterBase;

/// A stamp at a place of the battlefield, shown for a while on the screen, or at its edge with an arrow, and on the
/// maps.
class BattleStamp : public YondelBehaviour {
public:
    /// The yondel of the sender, or none.
    Ref<YondelBattleFieldCharacterBase> yondel;
    void OnUpdate() override;
    void OnDisable() override;

protected:
    BattleStamp(const char* spriteField, const char* heightField, float height, float sizeOffset);
    ~BattleStamp() override;
    void Show(YondelBattleFieldCharacterBase* sender, float seconds, const std::string& spriteName);
    virtual Vec3 Position() const = 0;

private:
    Field<Ref<UISprite>> sprite, offscreenSprite{"offscreenSprite"};
    Field<Ref<SceneObject>> offscreenRotateObject{"offscreenRotateObject"};
    Field<float> height; // above the stamp's place
    // The distance from the edges of the screen. `offscreenHeightOffset` is added at the upper edge and subtracted at
    // the lower one.
    Field<float> offscreenSizeOffset, offscreenHeightOffset{"offscreenHeightOffset", 160};
    std::vector<MapStampStruct> mapStamps;
    float timeout = 0;
};

/// Follows the yondel of its sender.
class UIYondelBattleStampPopup final : public BattleStamp {
public:
    UIYondelBattleStampPopup(); // defined where the classes of its widgets are complete
    void Setup(YondelBattleFieldCharacterBase* sender, float seconds, const std::string& spriteName)
    {
        Show(sender, seconds, spriteName);
    }

private:
    Vec3 Position() const override;
};

/// Marks a place that a player has chosen.
class UIYondelBattleMarker final : public BattleStamp {
public:
    UIYondelBattleMarker(); // defined where the classes of its widgets are complete
    void Setup(YondelBattleFieldCharacterBase* sender, Vec3 place, const std::string& spriteName);
    void OnDisable() override;

private:
    Vec3 Position() const override { return position; }
    Field<float> lifeTime{"lifeTime", 10};
    Field<int> effectID;
    Vec3 position{0};
    EffectHandle effectController;
};

} // namespace yondel
