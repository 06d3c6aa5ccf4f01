/*
 * Two warning signs for the battle's display: a signal meter driven by a timer, and a notice
 * driven by changes of health. The meter samples how long the server has been silent and turns
 * that into a number of bars.
 */
#include "colosseum/hud/battle_signs.h"

#include "colosseum/battle/colosseum_battle.h"
#include "core/ui_utility.h"
#include "net/network_manager.h"

#include "engine/scene.h"

namespace yondel {

namespace {

constexpr float poorSeconds = 10, badSeconds = 20;

} // namespace

UIColosseumAntenna::UIColosseumAntenna()
    : timer(
          3, 0.5f, [this] { ShowBars(); },
          [this](float) {
              const auto& network = NetworkManager::GetInstance();
              // Once a sample passes 10 seconds it is held until ShowBars takes it, so a long
              // silence still shows if the server replies in between.
              if (network && noResponseTime <= poorSeconds) noResponseTime = network->serverTime.NoResponseTime();
          })
{
}

void UIColosseumAntenna::OnUpdate() { timer.OnUpdate(object.GetScene().time.delta); }

void UIColosseumAntenna::ShowBars()
{
    const float silence = std::exchange(noResponseTime, 0);
    const std::size_t lost = silence > badSeconds ? 2 : silence > poorSeconds ? 1 : 0;
    // Bars go out from the end. Of three bars, a silence of 12 seconds leaves the first two and 25
    // leaves the first; exactly 10 loses none.
    for (std::size_t i = 0; i < bars.size(); ++i) UIUtility::SetActive(bars[i], i + lost < bars.size());
}

void UIColosseumYondelCrisisNotification::InitializeUI()
{
    const ColosseumBattle& battle = ColosseumBattle::Get();
    BattleObjectData* yondel = battle.RootInventoryController.GetYondel(battle.IDAndFlag.TeamID);
    if (!yondel) return;
    yondel->OnChangeHP.Add(*this, [this, yondel] {
        // Checked when the health changes, and the limit itself counts: with the default, 30
        // percent shows the sign. Nothing here hides it after healing.
        if (yondel->PercentageHP() <= percentageActivate) widget->SetActive(true);
    });
}

} // namespace yondel
