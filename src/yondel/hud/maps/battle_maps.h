#pragma once
#include "core/yondel_behaviour.h"
#include "menus/maps/map_stamp.h"
#include "ui/forward.h"
#include "yondel/hud/maps/ui_yondel_battle_field_map.h"

namespace yondel {

/// The whole battlefield, north above.
class UIYondelBattleExpandMap final : public YondelBehaviour {
public:
    UIYondelBattleExpandMap(); // where the classes of its widgets are known
    UIYondelBattleFieldMap& FieldMap() const { return *fieldMap; }
    /// Shows it or hides it, and answers whether it is shown now.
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

/// What the player's radar covers, with the way ahead above.
class UIYondelBattleMiniMap final : public YondelBehaviour {
public:
    UIYondelBattleMiniMap(); // where the classes of its widgets are known
    UIYondelBattleFieldMap& FieldMap() const { return *fieldMap; }
    void SetupMapId(std::uint32_t mapId);
    void SetExpandmap(UIYondelBattleExpandMap& map) { expandMap = &map; }
    /// So many metres span half of its width.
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

/// On the HUD: puts a stamp on all of its maps at once.
class YondelBattleMapStampManager final : public YondelBehaviour {
public:
    void AddMap(UIYondelBattleFieldMap& map) { maps.emplace_back(&map); }
    /// One for each map.
    std::vector<MapStampStruct> AddStamp();

private:
    std::vector<Ref<UIYondelBattleFieldMap>> maps;
};

} // namespace yondel
