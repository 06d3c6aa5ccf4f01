#pragma once
#include "engine/ui/touch.h"
#include "engine/ui/ui_label.h"
#include "engine/ui/ui_sprite.h"
#include "field/presentation/stamp_controller.h"
#include "yondel/hud/maps/ui_yondel_battle_field_map.h"
#include "yondel/hud/yondel_battle_field_menu.h"

namespace yondel {

/// A wheel of stamps or markers, chosen by the direction from its middle.
class SelectStampInput : public YondelBehaviour, public TouchListener {
public:
    Field<Ref<YondelBattleFieldMenu>> menu{"menu"}; // none: that of the scene
    Field<Ref<UIYondelBattleStampSettings>> stampSettings{"stampSettings"};
    Field<std::vector<Ref<StampController>>> stamps{"stamps"}; // in the order of the settings, clockwise from the top

    /// Under the finger or mouse now; none while the wheel offers nothing.
    std::optional<int> GetSelectNum() const;
    void ForceSendCurrentMousePositionStamp();

    void OnPress(bool isDown) override;
    void OnCreate() override;
    void OnEnable() override;
    void OnUpdate() override;

private:
    void Highlight(std::optional<int> select);
    std::optional<int> lastSelectNum;
    bool isPressing = false;
    bool isPC = false; // where the mouse selects without a press
};

/// The button of the stamp wheel. Held, it opens the marker wheel, and letting go sends the marker under the finger.
class OpenStampMenuButtonInput : public YondelBehaviour, public TouchListener {
public:
    Field<Ref<YondelBattleFieldMenu>> menu{"menu"};
    Field<float> openMarkerTime{"openMarkerTime", 0.5f}; // seconds
    Field<Ref<UILabel>> longPressTextLabel{"longPressTextLabel"};
    Field<Ref<UISprite>> progressBar{"progressBar"};
    Field<Ref<SelectStampInput>> selectMarker{"selectMarker"};

    bool IsOpenMarker() const { return openMarkerTime <= pressTime; }
    void OpenStampMenu() { Open(false); }
    void OpenMarkerMenu() { Open(true); }

    void OnPress(bool isDown) override;
    void OnCreate() override;
    void OnUpdate() override;

private:
    void Open(bool isMarker);
    void HideProgress();
    float pressTime = 0;
    bool isPressing = false, alreadyOpened = false;
};

/// On the battle's map: a press shows the marker wheel, and letting go sends the chosen marker to where it was pressed.
class MapMarkerInput : public YondelBehaviour, public TouchListener {
public:
    Field<Ref<SelectStampInput>> selectStamp{"selectStamp"};
    Field<Ref<UIYondelBattleFieldMap>> map{"map"};

    void OnPress(bool isDown) override;
    void OnCreate() override;
    void OnEnable() override;

private:
    Ref<YondelBattleFieldMenu> menu;
    Vec2 screenPosition{0};
    bool isFirstDown = true;
};

} // namespace yondel
