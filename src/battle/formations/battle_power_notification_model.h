#pragma once
#include "core/common.h"

#include "engine/event.h"

#include <map>
#include <optional>

namespace yondel {

class BattleFormation;

/// A power has changed.
struct BattlePowerNotificationInfo {
    enum class NotificationKind { None, Character, Team, Yondel };
    std::uint32_t before = 0, after = 0;
    NotificationKind kind = NotificationKind::None;

    bool IsNeedNotification() const { return kind != NotificationKind::None && before != after; }
    bool IsPositive() const { return before < after; }
    std::string DiffBattlePowerString() const;
    std::string NotificationKindString() const;
    /// On the way from before, at 0, to after, at 1.
    std::string CurrentBattlePowerString(float rate) const;
};

/// Remembers the powers that the player has last seen, and announces one that differs after something that he did.
class BattlePowerNotificationModel : public Model {
public:
    using NotificationKind = BattlePowerNotificationInfo::NotificationKind;
    static BattlePowerNotificationModel& Instance() { return GetModel<BattlePowerNotificationModel>(); }

    /// Once the notice's window is open.
    Event<const BattlePowerNotificationInfo&> OnBattlePowerNotify;

    /// Takes the present powers as known.
    void UpdateEntity();
    void UpdateEntityWaitForBattleFormationUpdate();
    /// By serial, by the team's id, or under 0 for the yondel.
    std::optional<std::uint32_t> GetSavedValue(NotificationKind kind, std::uint32_t key) const;

    void NotifyCharacter(std::uint32_t serial);
    // With the next update of the characters, or of the costumes. Only the last call counts.
    void NotifyCharacterDelayed(std::uint32_t serial);
    void NotifyCharacterWaitForCostumeFlagUpdate(std::uint32_t serial);
    /// Without an index the active one.
    void NotifyTeam(const BattleFormation& formation, std::optional<int> teamIndex = {});
    /// What the yondel has gained is left for its own notice.
    void NotifyTeamForBattleResult();
    void NotifyYondel();
    /// With its next update.
    void NotifyYondelDelayed();

private:
    static constexpr std::uint32_t DummyYondelDicKey = 0;
    using Powers = std::map<std::uint32_t, std::uint32_t>;

    void UpdateEntity(NotificationKind kind, std::uint32_t target, const BattleFormation& formation,
        bool useSavedYondelBattlePower = false);
    void OnUpdateCharacterData();
    using Action = void (BattlePowerNotificationModel::*)();
    template <class... A> void OnNext(Event<A...>& event, Action action);

    std::map<NotificationKind, Powers> known;
    std::optional<std::uint32_t> lastNotificationTargetSerial;
};

} // namespace yondel
