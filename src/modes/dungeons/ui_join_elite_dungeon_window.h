#pragma once
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/window/field_window.h"

#include "engine/color.h"

namespace yondel {

class CountPicker;
class YondelMana;

/// Asks how much mana the player pays for an elite dungeon: each unit buys some minutes.
class UIJoinEliteDungeonWindow : public FieldWindow {
public:
    /// `isContinue`: the player is already in the dungeon, and pays to stay longer.
    void Setup(Row<EliteDungeonData> dungeon, bool isContinue, std::function<void(std::uint32_t count)> onConfirm);
    void OnClickConfirm();
    void OnClickManaRecovery();
    void OnClickClose() override;

private:
    void OnUpdate() override;
    std::uint32_t MaxJoinCount() const;
    void OfferCounts(std::uint32_t count);
    void UpdateProgressBar(const YondelMana& mana);
    void UpdateLabelAndButton();

    Field<Ref<UIProgressBar>> manaBar{"manaBar"};
    Field<Ref<UILabel>> manaValueLabel{"manaValueLabel"}, manaValueMaxLabel{"manaValueMaxLabel"},
        requireManaLabel{"requireManaLabel"}, titleLabel{"titleLabel"}, confirmationLabel{"confirmationLabel"},
        remainTimeLabel{"remainTimeLabel"}, timeLabel{"timeLabel"};
    Field<Ref<UIButton>> decideButton{"decideButton"};
    Field<Ref<CountPicker>> countPicker{"countPicker"};
    Field<Color> manaValueColor{"manaValueColor"}, manaValueOverflowColor{"manaValueOverflowColor"};
    Handlers<&UIJoinEliteDungeonWindow::OnClickConfirm, &UIJoinEliteDungeonWindow::OnClickManaRecovery> handlers;
    std::uint32_t requireMana = 0; // per unit
    std::int32_t effectTime = 0;   // minutes per unit
    // how many units the player could afford when countPicker was last set up
    std::optional<std::uint32_t> offeredCount;
    std::function<void(std::uint32_t)> onClickConfirm;
};

} // namespace yondel
