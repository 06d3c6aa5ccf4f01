#pragma once
#include "core/common.h"

#include "engine/event.h"

#include <map>
#include <optional>

namespace yondel {

class BattleFormation;

/// A change of a battle power.
struct BattlePowerNotificationInfo {
    enum class NotificationKind { None, Character, Team, Yondel };
    std::uint32_t before = 0, after = 0;
    NotificationKind kind = NotificationKind::None;

    bool IsNeedNotification() const { return kind != NotificationKind::None && before != after; }
    bool IsPositive() const { return before < after; }
    std::string DiffBattlePowerString() const;
    std::string NotificationKindString() const;
    /// The power shown by the counting animation: `rate` 0 is the old one, 1 the new one.
    std::string CurrentBattlePowerString(float rate) const;
};

/// Remembers the battle powers that the player has last seen, and announces those that an action of the player has
/// changed.
class BattlePowerNotificationModel : public Model {
public:
    using NotificationKind = BattlePowerNotificationInfo::NotificationKind;
    static BattlePowerNotificationModel& Instance() { return GetModel<BattlePowerNotificationModel>(); }

    /// Raised once the notification window is open.
    Event<const BattlePowerNotificationInfo&> OnBattlePowerNotify;

    /// Remembers the current battle powers without announcing them.
    void UpdateEntity();
    void UpdateEntityWaitForBattleFormationUpdate();
    /// The key is a character's serial, a team's id, or 0 for the yondel.
    std::optional<std::uint32_t> GetSavedValue(NotificationKind kind, std::uint32_t key) const;

    void NotifyCharacter(std::uint32_t serial);
    // These functions wait for the next update of the characters or of the costumes. Only the last call counts.
    void NotifyCharacterDelayed(std::uint32_t serial);
    void NotifyCharacterWaitForCostumeFlagUpdate(std::uint32_t serial);
    /// Announces the power of the team with this index, or else of the active team.
    void NotifyTeam(const BattleFormation& formation, std::optional<int> teamIndex = {});
    /// Leaves out changes of the yondel's power: those have a notification of their own.
    void NotifyTeamForBattleResult();
    void NotifyYondel();
    /// Waits for the yondel's next update.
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
