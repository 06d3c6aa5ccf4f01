#pragma once
#include "engine/ui/touch.h"
#include "engine/ui/ui_label.h"
#include "engine/ui/ui_sprite.h"
#include "field/presentation/stamp_controller.h"
#include "yondel/hud/maps/ui_yondel_battle_field_map.h"
#include "yondel/hud/stamps/stamp_settings.h"
#include "yondel/hud/yondel_battle_field_menu.h"

namespace yondel {

/// A wheel of stamps or markers. The direction from its middle selects one.
class SelectStampInput : public YondelBehaviour, public TouchListener {
public:
    Field<Ref<YondelBattleFieldMenu>> menu{"menu"}; // none: the scene's menu is used
    Field<Ref<UIYondelBattleStampSettings>> stampSettings{"stampSettings"};
    Field<std::vector<Ref<StampController>>> stamps{"stamps"}; // in the order of the settings, clockwise from the top

    /// The stamp under the finger or mouse; none while the wheel is empty.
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
    bool isPC = false; // the mouse selects without a press
};

/// The button of the stamp wheel. A long press opens the marker wheel, and the release sends the marker under the
/// finger.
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

/// For the battle's map: a press opens the marker wheel, and the release sends the chosen marker to the pressed place.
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
