#pragma once
#include "yondel/hud/maps/ui_yondel_battle_field_map.h"

#include "engine/ui/ui_sprite.h"

namespace yondel {

/// A stamp of a yondel battle on one of the battle's maps.
class MapStampStruct {
public:
    MapStampStruct(UIYondelBattleFieldMap& map, UISprite& stamp) : fieldMap(&map), sprite(&stamp) {}

    void Activate(bool isActive = true)
    {
        if (sprite) sprite->object.SetActive(isActive);
    }

    /// Keeps the stamp upright however the map is turned. A hidden stamp stays hidden.
    void Update(const std::string& spriteName, Vec3 worldPos)
    {
        if (!sprite || !fieldMap) return;
        sprite->SetSpriteName(spriteName);
        sprite->transform.SetLocalPosition(fieldMap->CalculateObjectInfoLocalPosition(worldPos));
        sprite->transform.SetRotation(noTurn);
    }

private:
    Ref<UIYondelBattleFieldMap> fieldMap;
    Ref<UISprite> sprite;
};

} // namespace yondel
