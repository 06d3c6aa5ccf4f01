#pragma once
#include "tools/ui_prepro_debug.h"

namespace yondel {

/// Moves the player to any area, block, battle or colosseum on this device only, without asking the servers.
class UIDebugMoveArea final : public UIDebugPageBase {
public:
    void OnOpen() override;

private:
    void OnClickMoveArea();
    void OnClickMoveBlock();
    void OnClickMoveBattle();
    void OnClickMoveColosseum();
    void OnClickWarpListOpen();
    /// Makes the entered area and block the player's present ones.
    void TakeArea();

    Field<Ref<UIInput>> areaNumberInput{"areaNumberInput"}, blockNumberInput{"blockNumberInput"},
        battleBlockNumberInput{"battleBlockNumberInput"}, colosseumBlockNumberInput{"colosseumBlockNumberInput"};
    Field<std::int32_t> defaultAreaNumber{"defaultAreaNumber"}, defaultBlockNumber{"defaultBlockNumber", 2001001},
        defaultBattleBlockNumber{"defaultBattleBlockNumber", 2001101},
        defaultColosseumBlockNumber{"defaultColosseumBlockNumber", 1006201};
    using Self = UIDebugMoveArea;
    Handlers<&Self::OnClickMoveArea, &Self::OnClickMoveBlock, &Self::OnClickMoveBattle, &Self::OnClickMoveColosseum,
        &Self::OnClickWarpListOpen>
        handlers;
};

/// Sets the walking speed of the player's avatar.
class UIDebugMoveSpeed final : public UIDebugPageBase {
public:
    void OnOpen() override { UpdateText(); }

private:
    void OnClickPlus() { AddSpeed(step); }
    void OnClickMinus() { AddSpeed(-step); }
    void OnClickMax() { SetSpeed(maxSpeed); }
    void OnClickMin() { SetSpeed(minSpeed); }
    void OnClickReset() { SetSpeed(1); }
    void AddSpeed(float speed);
    void SetSpeed(float newSpeed);
    void UpdateText();

    static constexpr float step = 0.2f, maxSpeed = 10, minSpeed = 0.2f;
    Field<Ref<UILabel>> NowSpeedLabel{"NowSpeedLabel"};
    using Self = UIDebugMoveSpeed;
    Handlers<&Self::OnClickPlus, &Self::OnClickMinus, &Self::OnClickMax, &Self::OnClickMin, &Self::OnClickReset>
        handlers;
};

} // namespace yondel
