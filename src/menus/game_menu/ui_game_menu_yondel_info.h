#pragma once
#include "ui/forward.h"
#include "ui/ui_view.h"

#include <optional>

namespace yondel {

class UIRarityStarsTable;
class YondelMana;

/// Part of the game menu: the player's yondel with its level, experience and mana.
class UIGameMenuYondelInfo final : public UIView {
public:
    UIGameMenuYondelInfo();
    /// None before the player is in the field.
    static const YondelMana* Mana();

private:
    static constexpr float expGaugeSpeed = 1, manaAnimTotalSec = 1, manaUpdateIntervalSec = 1;

    void OnAppear() override;
    void UpdateInfo();
    Routine AnimateExp(std::uint32_t exp);
    void UpdateMana();
    Routine FollowMana();
    void UpdateDisplay(const YondelMana& mana);
    Routine CountManaTo(std::uint32_t end);
    void ShowMana(std::uint32_t now);

    Field<Ref<UILabel>> nameLabel{"nameLabel"}, levelLabel{"levelLabel"}, expValueLabel{"expValueLabel"};
    Field<Ref<UIProgressBar>> expBar{"expBar"}, manaBar{"manaBar"}, manaBarAnim{"manaBarAnim"};
    Field<Ref<UILabel>> manaValueLabel{"manaValueLabel"}, manaValueMaxLabel{"manaValueMaxLabel"};
    Field<Ref<SceneObject>> manaRecoveryTimeLabel{"manaRecoveryTimeLabel"};
    Field<Ref<UILabel>> manaRecoveryTime{"manaRecoveryTime"};
    Field<Ref<UIRarityStarsTable>> beastJoinRarity{"beastJoinRarity"};

    // The values as shown, which follow the real ones step by step.
    std::uint32_t workExp = 0, workManaMax = 0;
    std::optional<std::uint32_t> workManaNow;
    Running expAnimation, manaRoutine;
};

} // namespace yondel
