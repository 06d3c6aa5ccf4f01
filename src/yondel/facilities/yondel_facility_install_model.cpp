/*
 * Derives the effects of the installed facilities from the player's list and handles placing them
 * and collecting from them. A list entry holds a serial, which leads through the inventory to an
 * item code and from there to the master data. The results are grouped by effect in a cache that
 * is rebuilt at the first read after flagUpdate was set. Answers to placing requests arrive
 * separately and may start a description window or a tutorial event. Collecting picks the ready
 * gold and crystal diggings and sends their serials in one request.
 */
#include "yondel/facilities/yondel_facility_install_model.h"

#include "battle/formations/battle_power_utility.h"
#include "boot/common_dialog_template.h"
#include "core/game_time.h"
#include "core/settings/game_settings_helper.h"
#include "engine/numbers.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/own_player.h"
#include "items/inventory/item_inventory_model.h"
#include "items/spending/awaited_change.h"
#include "masterdata/helpers/yondel_table_helper.h"
#include "menus/badges/badge_manager.h"
#include "menus/game_menu/facility_windows.h"
#include "protocol/items.h"
#include "protocol/quests.h"
#include "ui/dialog/message_windows.h"
#include "ui/dialog/notices.h"
#include "ui/window/window_manager.h"

namespace yondel {
namespace {

using InstallModel = YondelFacilityInstallModel;
constexpr auto goldDigging = FacilityEffect::gold_digging_expansion;
constexpr auto crystalDigging = FacilityEffect::crystal_digging_expansion;

// Null means that there is no own player yet, which callers can tell apart from a player with an
// empty list.
const InstallModel::Installed* KnownList()
{
    auto* self = OwnPlayer();
    return self ? &self->Facilitys() : nullptr;
}

FacilityEffect EffectOf(const YondelFacilityData& data) { return static_cast<FacilityEffect>(data.effectType); }

// Searches in list order, so with several matches the earliest wins, whereas LevelOf and ValueOf
// take the last one. Null if nothing matches.
template <class Test> Row<YondelFacilityData> FirstInstalled(Test test)
{
    for (const auto& data : InstallModel::GetInstalledFacilityDataList())
        if (test(*data)) return data;
    return nullptr;
}

// Entries with the same code as the given facility do not count. The answer is therefore the same
// whether or not a newly placed facility has already reached the list.
bool IsAnotherOfItsKindInstalled(const YondelFacilityData& data)
{
    return bool(FirstInstalled([&](const YondelFacilityData& other) {
        return other.code != data.code && other.effectType == data.effectType;
    }));
}

} // namespace

Shared<OtherItemInventoryInfo> InstallModel::GetFacilityInfo(std::uint32_t serial)
{
    return ItemInventoryModel::Get().OtherItemInventoryInfoDic().Find(serial);
}

Row<YondelFacilityData> InstallModel::GetFacilityData(std::uint64_t code)
{
    return YondelFacilityTableHelper::GetItem(code);
}

// Null if either step fails: the serial is not in the inventory, or its item code has no master
// data.
Row<YondelFacilityData> InstallModel::DataOfSerial(std::uint32_t serial)
{
    const auto info = GetFacilityInfo(serial);
    return info ? GetFacilityData(info->ItemCode) : nullptr;
}

std::vector<Shared<OtherItemInventoryInfo>> InstallModel::GetFacilityInventory()
{
    std::vector<Shared<OtherItemInventoryInfo>> facilities;
    for (const auto& [serial, item] : ItemInventoryModel::Get().OtherItemInventoryInfoDic())
        if (item->Kind() == enum_item_code_token::yondel_facilities) facilities.push_back(item);
    return facilities;
}

bool InstallModel::HasFacility(FacilityEffect effect)
{
    return std::ranges::any_of(GetFacilityInventory(), [&](const auto& item) {
        const auto data = GetFacilityData(item->ItemCode);
        return data && EffectOf(*data) == effect;
    });
}

InstallModel::Installed InstallModel::GetInstalledFacilityList()
{
    const Installed* list = KnownList();
    return list ? *list : Installed{};
}

InstallModel::Installed InstallModel::GetInstalledFacilityListByType(FacilityEffect effect)
{
    // This is a copy, so erasing from it leaves the player's own list untouched. Entries that
    // cannot be resolved are dropped along with those of other effects.
    Installed list = GetInstalledFacilityList();
    std::erase_if(list, [&](const yondel_facility_struct& facility) {
        const auto data = DataOfSerial(facility.serial);
        return !data || EffectOf(*data) != effect;
    });
    return list;
}

InstallModel::Facilities InstallModel::GetInstalledFacilityDataList()
{
    Facilities facilities;
    for (const yondel_facility_struct& facility : GetInstalledFacilityList())
        if (const auto data = DataOfSerial(facility.serial)) facilities.push_back(data);
    return facilities;
}

Row<YondelFacilityData> InstallModel::GetInstalledFacilityData(FacilityEffect effect)
{
    return FirstInstalled([&](const YondelFacilityData& data) { return EffectOf(data) == effect; });
}

Row<YondelFacilityData> InstallModel::GetInstalledFacilityDataFromBaseCode(std::uint64_t baseCode)
{
    return FirstInstalled(Is(&YondelFacilityData::baseFacilityCode, baseCode));
}

std::optional<std::vector<std::uint32_t>> InstallModel::GetInstalledFacilitySerial(FacilityEffect effect)
{
    // An unknown list gives no value, while a known list without this effect gives an empty
    // vector.
    if (!KnownList()) return std::nullopt;
    std::vector<std::uint32_t> serials;
    for (const yondel_facility_struct& facility : GetInstalledFacilityListByType(effect))
        serials.push_back(facility.serial);
    return serials;
}

// Rebuilds the cache if it is stale and returns it. The references handed out by this method and
// by With point into the cache, so they must not be kept across a rebuild.
const InstallModel::ByEffect& InstallModel::UpdateFlag() const
{
    // The flag is cleared before the event below is raised. A listener that reads an effect then
    // gets the finished cache instead of starting another rebuild.
    if (!std::exchange(flagUpdate, false)) return byEffect;
    byEffect.clear();
    for (const auto& data : GetInstalledFacilityDataList()) byEffect[EffectOf(*data)].push_back(data);
    // Without an own player the cache is left empty and nobody is told. It stays so until
    // flagUpdate is set again.
    if (KnownList()) OnUpdateYondelFacilityInstallFlag();
    return byEffect;
}

const InstallModel::Facilities& InstallModel::With(Effect effect) const
{
    // Gives callers a valid reference for an effect that no installed facility has.
    static const Facilities none;
    const auto found = UpdateFlag().find(effect);
    return found == byEffect.end() ? none : found->second;
}

std::optional<std::uint32_t> InstallModel::LevelOf(Effect effect) const
{
    if (!Has(effect)) return std::nullopt;
    // Has guarantees a non-empty list here, which back() requires. The cache keeps list order, so
    // this is the facility listed last, not necessarily the one with the highest level.
    return With(effect).back()->level;
}

std::optional<std::uint32_t> InstallModel::ValueOf(Effect effect) const
{
    if (!Has(effect)) return std::nullopt;
    return With(effect).back()->effectValue;
}

std::uint32_t InstallModel::SumOf(Effect effect) const
{
    // Added in 64 bits and then capped. Two facilities of 3000000000 give 4294967295 instead of
    // wrapping round to 1705032704.
    std::uint64_t sum = 0;
    for (const auto& data : With(effect)) sum += data->effectValue;
    return static_cast<std::uint32_t>(std::min<std::uint64_t>(sum, std::numeric_limits<std::uint32_t>::max()));
}

InstallModel::Production InstallModel::ProductionOf(Effect digging, Effect warehouse) const
{
    const auto byLevel = [this](Effect effect) {
        return SortedBy<std::greater<>>(With(effect), &YondelFacilityData::level);
    };
    // Each digging yields effectValue per effectTime seconds: 50 in 600 seconds is 300 per hour.
    // Fractions are added up before the total is converted, so two diggings of 0.5 per hour count
    // as 1. A zero effectTime is skipped because it would divide by zero.
    double perHour = 0;
    for (const auto& data : With(digging))
        if (data->effectTime != 0) perHour += data->effectValue * 3600.0 / data->effectTime;
    return {TruncateTo<std::uint32_t>(perHour), byLevel(digging), byLevel(warehouse)};
}

bool InstallModel::IsEnableAutopilot() const
{
    // Without a warp facility the level counts as 0, so any required level above 0 keeps the
    // autopilot locked.
    return WarpFacilityLevel() >= GameSettingsHelper::EnableAutopilotWarpLv;
}

std::uint32_t InstallModel::AddRedemptionRuneRate() const
{
    return Has(Effect::unlock_equipment_level) ? With(Effect::unlock_equipment_level).back()->effectValue2 : 0;
}

std::map<FacilityEffect, std::vector<int>> InstallModel::InstalledEffectTypeLevel() const
{
    // One level per facility, in list order within each effect. Effects without a facility have no
    // entry in the map.
    std::map<FacilityEffect, std::vector<int>> levels;
    for (const auto& [effect, facilities] : UpdateFlag())
        for (const auto& data : facilities) levels[effect].push_back(data->level);
    return levels;
}

bool InstallModel::HasSeveralDiggings() const
{
    return With(goldDigging).size() > 1 || With(crystalDigging).size() > 1;
}

setting_yondel_facility_struct InstallModel::ConvSetting(
    bool attach, std::uint32_t serial, std::uint32_t floor, std::uint32_t x, std::uint32_t z, float rotation)
{
    // Negative angles are moved up by one turn before they become unsigned: -90 is sent as 270.
    // One turn is added at most, so the rotation must not be below -360.
    return {attach, serial, {floor, x, z, TruncateTo<std::uint32_t>(rotation < 0 ? rotation + 360 : rotation)}};
}

bool InstallModel::RequestSetFacility(const std::vector<setting_yondel_facility_struct>& settings)
{
    const bool isSent =
        SendAndWait<A2C_response_set_yondel_facility>(C2A_request_set_yondel_facility{settings}, AnyUpdate);
    // Badges are checked for the facilities being placed, not for those being removed, and
    // whatever isSent says.
    for (const setting_yondel_facility_struct& setting : settings)
        if (setting.attach != 0) BadgeManager::CheckYondelFacility(setting.serial);
    return isSent;
}

bool InstallModel::RequestSetFacility(
    bool attach, std::uint32_t serial, std::uint32_t floor, std::uint32_t x, std::uint32_t z, float rotation)
{
    return RequestSetFacility({ConvSetting(attach, serial, floor, x, z, rotation)});
}

// Sends the removal and the placing as one request, the removal first, both with the same position
// and rotation.
bool InstallModel::RequestReplaceFacility(std::uint32_t beforeSerial, std::uint32_t afterSerial, std::uint32_t floor,
    std::uint32_t x, std::uint32_t z, float rotation)
{
    return RequestSetFacility({ConvSetting(false, beforeSerial, floor, x, z, rotation),
        ConvSetting(true, afterSerial, floor, x, z, rotation)});
}

void InstallModel::Listen()
{
    // Besides the server's answers, inventory updates are heard. They merely mark the cache as
    // stale; unlike Refresh they do not raise OnUpdateFacilityInstall, so the new effects show at
    // the next read.
    Hear<&InstallModel::A2C_responce_set_yondel_facility>();
    // The inventory entry of a serial may arrive after the list of facilities.
    Hear(ItemInventoryModel::Get().OnUpdateOtherItemInventoryInfo, [this] { flagUpdate = true; });
}

// Handles an answer to a placing request. OnUpdateYondelFacilitySet is raised on both paths, so
// code waiting for the answer also continues after a refusal.
void InstallModel::A2C_responce_set_yondel_facility(const A2C_response_set_yondel_facility& reply)
{
    if (reply.result != 0) {
        CommonDialogTemplate::TellRefusal(reply.result, WhileAlive(*this, [this] { Refresh(); }));
        return OnUpdateYondelFacilitySet();
    }
    // The server sends the new list after this answer, so this is still the old one.
    const Installed before = GetInstalledFacilityList();
    for (const setting_yondel_facility_struct& setting : reply.facilities) {
        // Skips removals and facilities that were already installed, which have merely been moved.
        if (setting.attach == 0 || std::ranges::count(before, setting.serial, &yondel_facility_struct::serial) > 0)
            continue;
        const auto data = DataOfSerial(setting.serial);
        // A facility without known data is passed over and the next one gets its chance.
        if (!data) continue;
        // The break below limits this to one introduction per answer. With three new facilities
        // the first known one is introduced, and isAlone is false, which rules out its tutorial.
        OnFirstInstalled(*data, reply.facilities.size() == 1);
        break;
    }
    OnUpdateYondelFacilitySet();
}

// With a description window the tutorial check waits until that window is closed; otherwise it
// runs at once. The callbacks hold a reference to the master data record, so the record has to
// outlive the window.
void InstallModel::OnFirstInstalled(const YondelFacilityData& data, bool isAlone)
{
    if (data.showDescriptionOnInstall) {
        WindowManager::CreateAndOpen<UIYondelFacilityDescriptionWindow>(
            WhileAlive(*this, [this, &data, isAlone](UIYondelFacilityDescriptionWindow& window) {
                window.Initialize(data.descriptionBundleId);
                window.ActionOnClose.Add(*this, [this, &data, isAlone](WindowBase& closed) {
                    // The handler removes itself when it runs, so one window leads to one tutorial
                    // check.
                    closed.ActionOnClose.RemoveAll(*this);
                    FacilityTutorialCheck(data, isAlone);
                });
            }));
    } else {
        FacilityTutorialCheck(data, isAlone);
    }
    // This does not wait for the description window. It concerns gold and crystal diggings and
    // needs another one of the same effect but a different code.
    const bool isPump = EffectOf(data) == goldDigging || EffectOf(data) == crystalDigging;
    if (isPump && IsAnotherOfItsKindInstalled(data)) OnSecondPumpFacilityInstalled();
}

void InstallModel::FacilityTutorialCheck(const YondelFacilityData& data, bool isAlone)
{
    // A tutorial needs a facility of level 1 or lower that has a first-install message, is alone
    // in the answer and has no other of its effect beside it. The message is merely tested for
    // presence here; the facility's code then selects the event, and other codes raise none.
    if (data.level > 1 || data.firstInstalledMessage.empty() || IsAnotherOfItsKindInstalled(data) || !isAlone) return;
    if (data.code == GameSettingsHelper::YondelSmithingCode) return OnSmithingFacilityInstalled();
    if (data.code == GameSettingsHelper::YondelLotteryCode) return OnLotteryFacilityInstalled();
    if (data.code == GameSettingsHelper::YondelEquipStrengtheningCode) return OnEquipStrengtheningFacilityInstalled();
    if (data.code == GameSettingsHelper::YondelSkillStrengtheningCode) OnSkillStrengtheningFacilityInstalled();
}

std::uint64_t InstallModel::CollectableAt(const yondel_facility_struct& digging)
{
    const std::uint64_t interval = GameSettingsHelper::YondelFacilityCollectionInterval.Value();
    // A non-zero basevalue makes the digging collectable from its own time on. Otherwise one
    // interval is added, converted from seconds to milliseconds: a time of 5000 and an interval of
    // 60 give 65000.
    return digging.time + (digging.basevalue != 0 ? 0 : interval * 1000);
}

bool InstallModel::IsFull(FacilityEffect digging)
{
    const ItemInventoryModel& inventory = ItemInventoryModel::Get();
    if (digging == goldDigging) return inventory.GetGoldCount() >= ItemInventoryModel::GoldLimit();
    // Effects other than the gold and crystal diggings are never reported as full.
    return digging == crystalDigging && inventory.GetCrystalCount() >= ItemInventoryModel::CrystalLimit();
}

void InstallModel::WarnOfFull(bool gold, bool crystal)
{
    if (!gold && !crystal) return;
    UIWarningMessageWindow::OpenWarningMessageWindow(
        gold && crystal
            ? TextOf("DIC_YONDEL_MENU_LIMIT_WARING_MESSAGE_FORMAT2", TextOf("DIC_CMN_GOLD"), TextOf("DIC_CMN_CRYSTAL"))
            : TextOf(
                  "DIC_YONDEL_MENU_LIMIT_WARING_MESSAGE_FORMAT1", TextOf(gold ? "DIC_CMN_GOLD" : "DIC_CMN_CRYSTAL")));
}

void InstallModel::RequestLumpCollect()
{
    // The warning comes before the search, so the player sees it even if no digging is ready.
    WarnOfFull(IsFull(goldDigging), IsFull(crystalDigging));
    // Sorts the serials by facility code and keeps several facilities of the same code, which a
    // plain map would drop. Codes 7, 3, 7 are sent in the order 3, 7, 7.
    std::multimap<std::uint64_t, std::uint32_t> byCode;
    for (const yondel_facility_struct& facility : GetInstalledFacilityList()) {
        const auto data = DataOfSerial(facility.serial);
        if (!data || (EffectOf(*data) != goldDigging && EffectOf(*data) != crystalDigging)) continue;
        const bool isReady = facility.basevalue != 0 || GameTime::Now().time >= CollectableAt(facility);
        // Fullness is checked per currency, so full gold storage does not keep crystal from being
        // collected.
        if (isReady && !IsFull(EffectOf(*data))) byCode.emplace(data->code, facility.serial);
    }
    // With nothing to collect, neither the request nor OnSendRequestLumpCollect happens.
    if (byCode.empty()) return;
    std::vector<std::uint32_t> serials;
    for (const auto& [code, serial] : byCode) serials.push_back(serial);
    RequestReceiveEvent(serials);
    OnSendRequestLumpCollect();
}

void InstallModel::RequestReceiveEvent(const std::vector<std::uint32_t>& serials)
{
    Sender().Send(C2A_request_receive_facility_bounty{serials});
}

void InstallModel::OnUpdateSelfYondel(const field_self_yondel_information_struct&)
{
    // Comes first so that the listeners of the next event already read the new effects.
    Refresh();
    OnUpdateSelfYondelInfo(*this);
    UpdateYondelBp();
}

void InstallModel::Refresh()
{
    // The flag must be set before the event, or listeners would read the old cache.
    flagUpdate = true;
    OnUpdateFacilityInstall(*this);
}

void InstallModel::UpdateYondelBp()
{
    const std::uint32_t power = BattlePowerUtility::GetYondelBattlePower();
    // Stores the new power and compares it with the previous one in one step. As BattlePower
    // starts at 0, a first result of 0 is not sent.
    if (std::exchange(BattlePower, power) != power) Sender().Send(C2A_request_update_yondel_battlepower{power});
}

} // namespace yondel
