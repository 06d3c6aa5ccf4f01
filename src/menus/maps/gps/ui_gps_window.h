#pragma once
#include "field/effects/effect_handle.h"
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/window/field_window.h"

#include "engine/platform/location.h"

namespace yondel {

/// Finds the player's position in the real world, and requests the reward of that place from the server.
class UIGpsWindow final : public FieldWindow {
public:
    void SetUp(Row<GpsListTableData> data);
    void OnConfirm();
    void OnCancel() { Close(); }

private:
    void OnUpdate() override;
    void OnDisappear() override;
    Routine LoadMap();
    Routine LoadGivenSpots();
    Routine AskForBonus(Location::Position at);
    Routine ShowRewards(std::vector<std::uint32_t> spots, const char* descriptionKey, const char* detailKey);
    void ShowPosition();
    /// Returns whether the player is inside the visible part of the map.
    bool PlaceFlag();
    bool IsAtOpenSpot() const;

    Field<Ref<SceneObject>> objRootText{"objRootText"}, objRootMap{"objRootMap"}, objPrefabMapRoot{"objPrefabMapRoot"};
    Field<Ref<UILabel>> gpsPotisionLabel{"gpsPotisionLabel"}, gpsMapPotisionLabel{"gpsMapPotisionLabel"};
    // Placed from the map's upper left. Shows the flag while the player is on the map, otherwise a pointer at its edge.
    Field<Ref<SceneObject>> spriteFlagRoot{"spriteFlagRoot"};
    Field<Ref<UISprite>> spriteFlag{"spriteFlag"}, spriteFlagBg{"spriteFlagBg"};
    Field<float> mapViewTop{"mapViewTop", 40}, mapViewHeight{"mapViewHeight", 700}, mapMargin{"mapMargin", 30};
    Handlers<&UIGpsWindow::OnConfirm, &UIGpsWindow::OnCancel> handlers;

    Row<GpsListTableData> gpsData;
    std::optional<Location::Position> position; // none while searching
    std::vector<std::uint32_t> gaveGpsDatas;
    EffectHandle preparationEffect;
    bool hasAsked = false;
};

} // namespace yondel
