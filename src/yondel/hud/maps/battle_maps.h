#pragma once
#include "core/yondel_behaviour.h"
#include "menus/maps/map_stamp.h"
#include "ui/forward.h"
#include "yondel/hud/maps/ui_yondel_battle_field_map.h"

namespace yondel {

/// The whole battlefield, with north at the top.
class UIYondelBattleExpandMap final : public YondelBehaviour {
public:
    UIYondelBattleExpandMap(); // defined where the classes of its widgets are complete
    UIYondelBattleFieldMap& FieldMap() const { return *fieldMap; }
    /// Toggles the map and returns whether it is visible now.
    bool InverseActive();
    void OnClickClose() { object.SetActive(false); }
    void OnCreate() override;

private:
    Field<Ref<Transform>> mapPivot{"mapPivot"};
    Field<Template<UIYondelBattleFieldMap>> fieldMapTemplate{"fieldMapTemplate"};
    Field<Vec3> fieldMapScale{"fieldMapScale", Vec3(1)};
    Handlers<&UIYondelBattleExpandMap::OnClickClose> handlers;
    Ref<UIYondelBattleFieldMap> fieldMap;
};

/// The area that the player's radar covers, with the camera's direction at the top.
class UIYondelBattleMiniMap final : public YondelBehaviour {
public:
    UIYondelBattleMiniMap(); // defined where the classes of its widgets are complete
    UIYondelBattleFieldMap& FieldMap() const { return *fieldMap; }
    void SetupMapId(std::uint32_t mapId);
    void SetExpandmap(UIYondelBattleExpandMap& map) { expandMap = &map; }
    /// `radius` is the distance in metres that half of the map's width shows.
    void SetDispalyArea(float radius);
    void OnClickMe();
    void OnCreate() override;
    void OnUpdate() override;

private:
    Field<Ref<UIPanel>> mapClippingPanel{"mapClippingPanel"};
    Field<Ref<Transform>> mapPivot{"mapPivot"}, northMarkerPivot{"northMarkerPivot"};
    Field<Ref<UISprite>> northMarkerSprite{"northMarkerSprite"};
    Field<Template<UIYondelBattleFieldMap>> fieldMapTemplate{"fieldMapTemplate"};
    Handlers<&UIYondelBattleMiniMap::OnClickMe> handlers;
    Ref<UIYondelBattleFieldMap> fieldMap;
    Ref<UIYondelBattleExpandMap> expandMap;
};

/// A part of the HUD that adds a stamp to all of its maps at once.
class YondelBattleMapStampManager final : public YondelBehaviour {
public:
    void AddMap(UIYondelBattleFieldMap& map) { maps.emplace_back(&map); }
    /// Returns one stamp for each map.
    std::vector<MapStampStruct> AddStamp();

private:
    std::vector<Ref<UIYondelBattleFieldMap>> maps;
};

} // namespace yondel
