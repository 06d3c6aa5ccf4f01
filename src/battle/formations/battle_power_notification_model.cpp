/*
 * Compares remembered battle powers with freshly computed ones and opens a notification window
 * when the target's power has changed. Each notification ends in the private UpdateEntity, which
 * reads the old value, rewrites the remembered ones and reads the new value, in that order. The
 * delayed variants put this off until the next event of another model.
 */
#include "battle/formations/battle_power_notification_model.h"

#include "battle/formations/battle_formation_model.h"
#include "battle/formations/battle_power_utility.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/string_table_helper.h"
#include "player/user_flag_model.h"
#include "ui/window/window_manager.h"
#include "yondel/facilities/yondel_facility_install_model.h"

namespace yondel {
namespace {

using Kind = BattlePowerNotificationInfo::NotificationKind;

const BattleFormation& MainTeams() { return BattleFormationModel::Get().BattleFormationInfo(); }

} // namespace

std::string BattlePowerNotificationInfo::DiffBattlePowerString() const
{
    // The values are unsigned, so the smaller one is subtracted from the larger: 130 to 100 gives
    // "-30", 100 to 130 gives "30".
    return IsPositive() ? std::to_string(after - before) : Format("-{0}", before - after);
}

std::string BattlePowerNotificationInfo::NotificationKindString() const
{
    return TextOf(kind == Kind::Character ? "DIC_BATTLEPOWER_NOTIFICATION_KIND_CHARACTER"
                  : kind == Kind::Team    ? "DIC_BATTLEPOWER_NOTIFICATION_KIND_TEAM"
                                          : "DIC_BATTLEPOWER_NOTIFICATION_KIND_YONDEL");
}

std::string BattlePowerNotificationInfo::CurrentBattlePowerString(float rate) const
{
    // The end value is returned exactly, because a float can't hold every integer above 16777216.
    if (rate >= 1) return std::to_string(after);
    // Converted before subtracting, so that a falling power interpolates too: 200 to 100 at rate
    // 0.25 gives 175.
    const float from = float(before), to = float(after);
    return std::to_string(TruncateTo<std::uint32_t>(from + (to - from) * std::max(rate, 0.f)));
}

std::optional<std::uint32_t> BattlePowerNotificationModel::GetSavedValue(Kind kind, std::uint32_t key) const
{
    const auto powers = known.find(kind);
    if (powers == known.end() || !powers->second.contains(key)) return std::nullopt;
    return powers->second.at(key);
}

void BattlePowerNotificationModel::UpdateEntity(
    Kind kind, std::uint32_t target, const BattleFormation& formation, bool useSavedYondelBattlePower)
{
    // Must be read before the maps below are replaced.
    const auto before = GetSavedValue(kind, target);
    // With the saved yondel power in the sum, a changed yondel doesn't show up as a change of the
    // team.
    const auto savedYondel = useSavedYondelBattlePower ? GetSavedValue(Kind::Yondel, DummyYondelDicKey) : std::nullopt;
    const std::uint32_t yondelPower = savedYondel.value_or(BattlePowerUtility::GetYondelBattlePower());

    if (kind == Kind::None || kind == Kind::Character) {
        // Starting from an empty map drops characters that are no longer owned.
        Powers& characters = known[Kind::Character] = {};
        for (const auto& [serial, character] : ItemInventoryModel::Get().CharacterInventoryInfoDic())
            characters[serial] = BattlePowerUtility::GetCharacterBattlePower(*character);
    }
    // Refreshed for every kind, since a team's power contains both its characters and the yondel.
    Powers& teams = known[Kind::Team] = {};
    for (const auto& team : formation.FormationTeams)
        teams[team.FormationId] = BattlePowerUtility::GetPartyBattlePower(team, yondelPower);
    if (kind == Kind::None || kind == Kind::Yondel) known[Kind::Yondel] = {{DummyYondelDicKey, yondelPower}};

    const auto after = GetSavedValue(kind, target);
    // Nothing is stored under Kind::None, so a refresh of that kind stops here, as does a target
    // seen for the first time.
    if (!before || !after || before == after) return;
    WindowManager::CreateAndOpen(WindowIndex::BattlePowerNotification, {},
        WhileAlive(*this, [this, info = BattlePowerNotificationInfo{*before, *after, kind}](
                              WindowBase&) { OnBattlePowerNotify(info); }));
}

template <class... A> void BattlePowerNotificationModel::OnNext(Event<A...>& event, Action action)
{
    // One handler per event: a repeated call replaces the earlier one, and the handler removes
    // itself before it runs the action.
    event.RemoveAll(*this);
    event.Add(*this, [this, &event, action](A...) {
        event.RemoveAll(*this);
        (this->*action)();
    });
}

void BattlePowerNotificationModel::UpdateEntity() { UpdateEntity(Kind::None, 0, MainTeams()); }

void BattlePowerNotificationModel::UpdateEntityWaitForBattleFormationUpdate()
{
    OnNext(BattleFormationModel::Get().OnReceiveInfo, &BattlePowerNotificationModel::UpdateEntity);
}

void BattlePowerNotificationModel::NotifyCharacter(std::uint32_t serial)
{
    UpdateEntity(Kind::Character, serial, MainTeams());
}

void BattlePowerNotificationModel::NotifyCharacterDelayed(std::uint32_t serial)
{
    lastNotificationTargetSerial = serial;
    OnNext(
        ItemInventoryModel::Get().OnUpdateCharacterInventoryInfo, &BattlePowerNotificationModel::OnUpdateCharacterData);
}

void BattlePowerNotificationModel::NotifyCharacterWaitForCostumeFlagUpdate(std::uint32_t serial)
{
    lastNotificationTargetSerial = serial;
    OnNext(UserFlagModel::GetInstance().OnUpdateCostumeFlags, &BattlePowerNotificationModel::OnUpdateCharacterData);
}

void BattlePowerNotificationModel::OnUpdateCharacterData()
{
    // Both delayed variants share this serial. Whichever event comes first takes and clears it, so
    // the other does nothing.
    if (const auto serial = std::exchange(lastNotificationTargetSerial, {})) NotifyCharacter(*serial);
}

void BattlePowerNotificationModel::NotifyTeam(const BattleFormation& formation, std::optional<int> teamIndex)
{
    const int index = teamIndex.value_or(formation.ActiveFormationIndex());
    // Team ids count from 1: index 0 is stored under key 1.
    UpdateEntity(Kind::Team, static_cast<std::uint32_t>(index) + 1, formation);
}

void BattlePowerNotificationModel::NotifyTeamForBattleResult()
{
    UpdateEntity(Kind::Team, MainTeams().ActiveFormationId, MainTeams(), true);
}

void BattlePowerNotificationModel::NotifyYondel() { UpdateEntity(Kind::Yondel, DummyYondelDicKey, MainTeams()); }

void BattlePowerNotificationModel::NotifyYondelDelayed()
{
    OnNext(YondelFacilityInstallModel::Get().OnUpdateSelfYondelInfo, &BattlePowerNotificationModel::NotifyYondel);
}

} // namespace yondel
