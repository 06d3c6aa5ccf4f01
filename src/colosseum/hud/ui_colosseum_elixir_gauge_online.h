#pragma once
#include "core/yondel_behaviour.h"
#include "field/effects/effect_handle.h"
#include "ui/forward.h"

namespace yondel {

/// The elixir of one team. Elixir spent in this turn stays grey until the next turn.
class UIColosseumElixirGaugeOnline final : public YondelBehaviour {
public:
    UIColosseumElixirGaugeOnline(); // defined where its widgets' classes are complete
    void InitializeUI(std::uint32_t id);
    void StartTween();

private:
    void OnUpdate() override;
    void OnDisable() override { gaugeMaxEffectCtrl.Release(); }
    void Refresh();
    void ShowFill();
    Routine PlayGaugeCharge(std::uint32_t from, std::uint32_t to);

    Field<Ref<UIProgressBar>> elixirGauge{"elixirGauge"}, elixirGrayGauge{"elixirGrayGauge"};
    Field<Ref<UILabel>> elixirLabel{"elixirLabel"};
    Field<Ref<SceneObject>> elixirGageSpurtAnim{"elixirGageSpurtAnim"};
    EffectHandle gaugeMaxEffectCtrl;
    std::uint32_t teamID = 0, old = 0, most = 1;
    float graySeconds = 0; // seconds until the grey bar has caught up
};

} // namespace yondel
