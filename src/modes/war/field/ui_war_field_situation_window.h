/*
 * Declares the views of a war's two fields: map icons, a map for each side, the window that holds
 * both maps, and a list of one side's defenders. The data flows from the window into the maps, and
 * from a map's Objects() into the list.
 */
#pragma once
#include "modes/shared/late_picture.h"
#include "modes/war/ui_field_war_banner.h"
#include "modes/war/ui_war_field_effect_list_cell.h"
#include "protocol/structs.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

/// A defender, a facility or a wall on the map of a war.
class WarMapIcon : public YondelBehaviour {
public:
    void Show(const war_mini_map_object_struct& thing, Vec2 place);

private:
    Field<Ref<UISprite>> iconSprite{"iconSprite"}, wallSprite{"wallSprite"};
    // The width of a wall for each unit of its scale.x.
    Field<float> wallSizePerPixel{"wallSizePerPixel", 5.0f};
};

/// The map of one side's field, with its remaining defenders.
class UIWarFieldSituationMap : public YondelBehaviour {
public:
    // May be called again with new data, and replaces all that the map showed before. Without a
    // map for the area it shows noneInfoObject instead.
    void SetSituationData(const war_mini_map_information_struct& info);
    // The reference stays, but the next SetSituationData changes what it holds.
    const std::vector<war_mini_map_object_struct>& Objects() const { return objects; }

private:
    Field<Ref<WarGroupBanner>> banner{"banner"};
    Field<Ref<SceneObject>> noneInfoObject{"noneInfoObject"};
    Field<Ref<UITexture>> mapTexture{"mapTexture"};
    Field<Template<WarMapIcon>> iconTemplate{"iconTemplate"};
    LatePicture picture;
    // The map whose picture was last requested. A reply without a map leaves it alone, so the same
    // map can return without a new load.
    std::optional<std::uint32_t> pictureId;
    std::vector<war_mini_map_object_struct> objects;
    // The icons now on the map, deleted and rebuilt by each SetSituationData.
    std::vector<Ref<SceneObject>> mapObjectList;
};

/// Shows the fields of both sides.
class UIWarFieldSituationWindow : public FieldWindow {
public:
    void OnClickAllyMemeberDetail();
    void OnClickEnemyMemberDetail();

private:
    void OnAppear() override;

    Field<Ref<UIWarFieldSituationMap>> allyMap{"allyMap"}, enemyMap{"enemyMap"};
    Handlers<&UIWarFieldSituationWindow::OnClickAllyMemeberDetail, &UIWarFieldSituationWindow::OnClickEnemyMemberDetail>
        handlers;
};

/// Lists the defenders of one side's field.
class UIWarFieldSituationListWindow : public FieldWindow {
public:
    void Setup(const std::vector<war_mini_map_object_struct>& objects, bool isAlly);

private:
    void OnAppear() override { HideWhileOpen({WindowIndex::WarFieldSituationWindow}); }

    Field<Ref<UILabel>> titleLabel{"titleLabel"};
    Field<Ref<UITable>> uiGrid{"uiGrid"};
    Field<Template<WarDefenderCell>> cellTemplate{"cellTemplate"};
    CellList<WarDefenderCell> cellList;
};

} // namespace yondel
