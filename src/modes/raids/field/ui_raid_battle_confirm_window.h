#pragma once
#include "masterdata/records.h"
#include "modes/shared/countdown_label.h"
#include "ui/window/field_window.h"

namespace yondel {

class FieldObjectData;
struct RaidJoins;

/// Asks whether the player wants to fight the boss that they have touched, or says why they can't.
class UIRaidBattleConfirmWindow : public FieldWindow {
public:
    void Setup(Ref<FieldObjectData> boss);
    void OnClickRaidBattleStart();
    /// Joins for stones, when today's free joins are used up.
    void OnClickHeal();
    void OnClickDisplayScoreBoard();

private:
    void OnAppear() override { HideWhileOpen(WindowTag::Field); }
    void OnDisappear() override;
    void OnUpdate() override;
    /// Whether something keeps the player from joining. If so, shows it.
    bool ShowObstacle(const RaidData& raid);
    void ShowCost(const RaidData& raid, const RaidJoins& joins);
    void ChooseTeam();

    Field<Ref<SceneObject>> objActiveSet{"objActiveSet"}, objNonActiveSet{"objNonActiveSet"},
        objBattleActiveSet{"objBattleActiveSet"}, objHealActiveSet{"objHealActiveSet"},
        objBattleLabelNormalSet{"objBattleLabelNormalSet"}, objBattleLabelTicketSet{"objBattleLabelTicketSet"};
    Field<Ref<UIIcon>> raidActiveIcon{"raidActiveIcon"};
    Field<Ref<UIProgressBar>> barActiveRaidHp{"barActiveRaidHp"};
    Field<Ref<UILabel>> labelActiveRaidName{"labelActiveRaidName"}, labelActiveRaidTime{"labelActiveRaidTime"},
        labelActiveRaidLimitTitle{"labelActiveRaidLimitTitle"}, labelNonMainInfo{"labelNonMainInfo"},
        labelNonSubInfo{"labelNonSubInfo"};
    // Values before and after joining: today's joins, the places in the battle, the tickets.
    Field<Ref<UILabel>> labelActiveRaidLastCount{"labelActiveRaidLastCount"},
        labelActiveRaidNextCount{"labelActiveRaidNextCount"},
        labelActiveRaidLimitLastCount{"labelActiveRaidLimitLastCount"},
        labelActiveRaidLimitNextCount{"labelActiveRaidLimitNextCount"}, labelBeforeCurrency{"labelBeforeCurrency"},
        labelAfterCurrency{"labelAfterCurrency"};
    Field<Ref<UIItemDataIcon>> iconCurrency{"iconCurrency"};
    Handlers<&UIRaidBattleConfirmWindow::OnClickRaidBattleStart, &UIRaidBattleConfirmWindow::OnClickHeal,
        &UIRaidBattleConfirmWindow::OnClickDisplayScoreBoard>
        handlers;

    std::uint32_t bossObjectId = 0;
    CountdownLabel timeLeft;
};

} // namespace yondel
