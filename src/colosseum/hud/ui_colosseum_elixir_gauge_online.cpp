/*
 * Draws a team's elixir as a number, a bar and a grey bar that trails behind. The battle's elixir
 * event leads to Refresh, which compares the new amount with the one kept in old: a gain plays one
 * effect per point before the bar moves, while a loss moves it at once. The turn event starts the
 * grey bar's catch-up, which OnUpdate carries out.
 */
#include "colosseum/hud/ui_colosseum_elixir_gauge_online.h"

#include "colosseum/battle/colosseum_battle.h"
#include "core/ui_utility.h"
#include "core/widget_utility.h"
#include "field/effects/effect_controller.h"
#include "field/effects/effect_id.h"
#include "field/effects/effect_root_controller.h"
#include "ui/widgets.h"

#include "engine/scene.h"
#include "engine/ui/tween.h"

namespace yondel {

using Self = UIColosseumElixirGaugeOnline;

Self::UIColosseumElixirGaugeOnline() = default;

void Self::InitializeUI(std::uint32_t id)
{
    ColosseumBattle& battle = ColosseumBattle::Get();
    teamID = id;
    old = battle.RootInventoryController.Elixir(id);
    // At least 1, because the bar's fill and the effect positions divide by it.
    most = std::max(battle.RootInventoryController.MaxElixir, 1u);
    battle.OnElixirUpdate.Add<&Self::Refresh>(*this);
    // A turn event that arrives during a catch-up doesn't restart it.
    battle.OnUpdateColosseumSpawnTimer.Add(*this, [this] {
        if (graySeconds <= 0) graySeconds = 1;
    });
    // The amount was stored just above, so this first call sees no change and plays no charge. The
    // grey bar can then start level with the bar.
    Refresh();
    elixirGrayGauge->SetValue(elixirGauge->Value());
}

void Self::StartTween() { UIUtility::SetActive(elixirGageSpurtAnim, true); }

void Self::Refresh()
{
    const std::uint32_t now = ColosseumBattle::Get().RootInventoryController.Elixir(teamID);
    // Stored before the early return for an inactive object, since ShowFill draws from old and the
    // next call must compare with this amount.
    const std::uint32_t before = std::exchange(old, now);
    UIUtility::SetLabelText(elixirLabel, std::to_string(now));
    if (!object.Active()) return ShowFill();
    // The effect lasts as long as the gauge is full. The loading check keeps a second update from
    // starting it twice.
    if (now < most)
        gaugeMaxEffectCtrl.Release();
    else if (!gaugeMaxEffectCtrl && !gaugeMaxEffectCtrl.IsLoading())
        ColosseumEffectController::PlayOver(EffectID::ColosseumElixirMax, elixirGauge->transform, gaugeMaxEffectCtrl);
    if (now != before) {
        elixirLabel->transform.SetLocalScale(Vec3(1.4f));
        TweenScale::Begin(elixirLabel->object, 0.2f, Vec3(1));
    }
    if (now > before)
        StartRoutine(PlayGaugeCharge(before, now));
    else
        ShowFill();
}

void Self::ShowFill() { elixirGauge->SetValue(static_cast<float>(old) / static_cast<float>(most)); }

Routine Self::PlayGaugeCharge(std::uint32_t from, std::uint32_t to)
{
    for (std::uint32_t point = from; point < to; ++point) {
        // The middle of this point's section, as a fraction of the width from the bar's position:
        // with a maximum of 10, point 0 gives 0.05 - 0.5 = -0.45.
        const float along = (static_cast<float>(point) + 0.5f) / static_cast<float>(most) - 0.5f;
        const auto* bar = elixirGauge->object.Get<UIWidget>();
        const Vec3 place =
            elixirGauge->transform.Position() + Vec3(bar ? along * static_cast<float>(bar->Width()) : 0, 0, 0);
        EffectRootController::CreateOneShotUIEffect({.id = EffectID::ColosseumElixirUp},
            [place](EffectController& effect) { effect.transform.SetPosition(place); });
        co_await Seconds(0.08f);
    }
    // Draws the current amount rather than the one this routine began with, so a change during the
    // effects isn't overwritten.
    ShowFill();
}

void Self::OnUpdate()
{
    if (graySeconds <= 0) return;
    const float delta = object.GetScene().time.delta;
    // The share grows as the time runs out: with frames of 0.02 seconds it is 0.04 at first and
    // reaches 1 when 0.04 seconds are left, so the grey bar ends exactly on the target.
    elixirGrayGauge->SetValue(
        Lerp(elixirGrayGauge->Value(), elixirGauge->Value(), std::min(1.0f, 2 * delta / graySeconds)));
    graySeconds -= delta;
}

} // namespace yondel
