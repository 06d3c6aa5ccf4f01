/*
 * Shows one character's level, stats, stamina and icons, for an owned character as well as a
 * library entry. The full SetUp clones the character into `shown`, and the Show methods that
 * describe it read that copy, so they need SetUp first. AjustLevel changes the level of the copy,
 * and ShowRows redraws what depends on it. Once the panel appears, UpdateStamina refreshes the
 * stamina each second. The discharge and recycling windows report back through the active
 * CharacterWindow when they close.
 */
#include "characters/panels/character_stats.h"

#include "battle/formations/battle_power_utility.h"
#include "characters/cells/ui_height_type_icon.h"
#include "characters/character_display.h"
#include "characters/menu/character_window.h"
#include "characters/panels/check_stats_screen.h"
#include "characters/pickers/ui_character_multi_select_window.h"
#include "characters/stats/ability_info.h"
#include "core/settings/game_settings_helper.h"
#include "input_sound/input/press_gestures.h"
#include "items/anima_accessories/anima/ui_universal_anima_change_window.h"
#include "items/inventory/item_inventory_model.h"
#include "items/smithing/recycling/ui_recycle_monster_window.h"
#include "masterdata/helpers/library_table_helper.h"
#include "masterdata/helpers/skill_table_helper.h"
#include "menus/badges/badge_manager.h"
#include "shop/item_use/recovery_windows.h"
#include "ui/widget/balloons.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"
#include "yondel/facilities/yondel_facility_install_model.h"

namespace yondel {
namespace {

using UIUtility::SetActive;
using UIUtility::SetLabelText;
constexpr auto recycling = enum_yondelfacility_effect_type::recycle_monster;

ItemInventoryModel& Inventory() { return ItemInventoryModel::Get(); }

// A facility must be installed, and IsReinForceYondelParts must hold for none of its serials. A
// missing list of serials counts as empty, which passes.
bool IsRecycleFacilityUsable()
{
    const auto& facilities = YondelFacilityInstallModel::Get();
    return facilities.GetInstalledFacilityData(recycling) &&
           std::ranges::none_of(facilities.GetInstalledFacilitySerial(recycling).value_or(std::vector<std::uint32_t>()),
               [](std::uint32_t serial) { return Inventory().IsReinForceYondelParts(serial); });
}

// 3,725,000 ms gives "1:02:05" and 65,000 ms gives "01:05": the hours appear only from 1 upwards.
std::string ClockText(TimeSpan time)
{
    const std::int64_t seconds = time.milliseconds / 1000, hours = seconds / 3600 % 24;
    return (hours > 0 ? Format("{0}:", hours) : "") + Format("{0:d2}:{1:d2}", seconds / 60 % 60, seconds % 60);
}

// `then` runs only if a character window is active when `window` closes. It is copied into the
// handler, which outlives this call.
void WhenClosed(WindowBase& window, std::function<void(CharacterWindow&)> then)
{
    window.ActionOnClosed.SetOnly(window, [then](WindowBase& closed) {
        if (auto* characters = CharacterWindow::Active()) then(*characters);
        closed.ClearAction();
    });
}

} // namespace

CharacterStats::CharacterStats() = default;

void CharacterStats::OnCreate()
{
    AddSwipeSound(statsScroll);
    if (levelUpButton) levelUpButton->SetActionHoldPress(*this, [this] { AjustLevel(true); });
    if (levelDownButton) levelDownButton->SetActionHoldPress(*this, [this] { AjustLevel(false); });
}

void CharacterStats::OnAppear()
{
    Hear(Inventory().OnDeleteCharacterInventoryInfo, [] {
        if (auto* window = CharacterWindow::Active()) window->SetupCharacterLists(window->IsColosseum);
    });
    isDisplayDetailAbilityInfo = false;
    rows.ShowBreakdowns(false);
    StartRoutine(UpdateStamina());
}

void CharacterStats::OnUpdate()
{
    if (descrpitionBalloon) descrpitionBalloon->UpdateTime();
}

void CharacterStats::SetUp(const CharacterInventoryInfo& info, std::optional<WindowIndex> fromWindowIndex)
{
    // An absent index counts as different too, so only the user information window gets past this.
    if (fromWindowIndex != WindowIndex::UserInformationCharacter) return;
    SetActive(animaObjs, false);
    // Turned off before the main SetUp, whose last step checks IsStaminaEnabled.
    SetStaminaEnabled(false);
    SetUp(info, AbilityCharacterType::LibraryCharacter, false);
}

void CharacterStats::SetUp(const CharacterInventoryInfo& info, AbilityCharacterType characterType, bool editable,
    const std::vector<Character>& forms)
{
    const bool isLibrary = characterType == AbilityCharacterType::LibraryCharacter;
    // Works on a copy, so that trying out levels leaves the caller's character as it is.
    shown = info.Clone();
    shown->SetIsLibrary(isLibrary);
    // Forms of a former library entry must go even when the new character isn't one, as the switch
    // button depends on them.
    libraryForms.clear();
    if (isLibrary)
        for (const Character& form : forms) libraryForms.emplace_back(form->Clone())->SetIsLibrary(true);
    SetActive(switchButton, !libraryForms.empty());
    SetActive(levelAdjustWidget, isLibrary);
    SetActive(infoButton, !isLibrary);
    ShowCheckStats(false);
    if (const auto& badges = BadgeManager::GetInstance()) badges->CheckCharacter(shown->BaseCharacterCode());

    const CharacterData& data = OrEmpty(shown->Data());
    ShowLevel(characterType);
    ShowAnima();
    ShowSpecies(data);
    ShowIcons(data);
    ShowLeaderSkill(data);
    ShowReleaseButtons(editable && !isLibrary);
    ShowRows(isLibrary ? AbilityRows::Breakdown::None : AbilityRows::Breakdown::Full);
    UpdateStaminaStatus();
}

void CharacterStats::ShowLevel(AbilityCharacterType characterType)
{
    const std::int64_t maxLevel = characterType == AbilityCharacterType::NewCharacter ? OrEmpty(shown->Data()).maxLevel
                                                                                      : std::int64_t{shown->MaxLevel()};
    SetTextKey(maxLevelLabel, "DIC_CMN_MAX_FORMAT", maxLevel);
    if (shown->Level >= maxLevel) return UIUtility::SetProgressBarValue(expBar, 1);
    const auto next = CharacterParameterInfo::GetCharacterParameterInfo(*shown, shown->Level + 1);
    const auto from = shown->ParameterInfo().ExpData(), to = next ? next->ExpData() : nullptr;
    // The bar shows the way between two levels: with totals of 100 and 300, an experience of 150
    // gives 50 / 200 = 0.25. Without data for both levels the bar keeps its value.
    if (from && to)
        UIUtility::SetProgressBarValue(
            expBar, float(std::int64_t{shown->Expericence} - from->totalExp) / float(to->totalExp - from->totalExp));
}

Shared<StackItemInventoryInfo> CharacterStats::UniversalAnima() const
{
    const std::uint64_t code =
        GameSettingsHelper::UniversalAnimaCodeBase + static_cast<std::uint64_t>(OrEmpty(shown->Data()).species);
    const auto owned = Inventory().FindStackItem(code);
    // The result is never null: without an owned stack, a new one with only the code set takes its
    // place, so callers can read `Count` without a test.
    return owned ? owned : Shared<StackItemInventoryInfo>::Make(stack_item_struct{.itemcode = code});
}

bool CharacterStats::HasUniversalAnima() const
{
    const auto timeLimited = Inventory().GetTimeLimitedUniversalAnimaInfo(shown->Data());
    return UniversalAnima()->Count > 0 || (timeLimited && timeLimited->Count > 0);
}

void CharacterStats::ShowAnima()
{
    // Needs both the character in the inventory and some anima to exchange; a time-limited stack
    // alone will do.
    SetActive(universalAnimaButton, Inventory().HasItem(shown->ItemCode) && HasUniversalAnima());
    SetLabelText(animaLabel, std::to_string(Inventory().GetAnimaCount(shown->AnimaCode())));
}

void CharacterStats::ShowSpecies(const CharacterData& data)
{
    const std::string key = "DIC_SPECIES_TYPE_" + std::to_string(data.species);
    // For a monster this label says just that, and the species moves to its own label and icon
    // below.
    SetTextKey(raceLabel, shown->IsMonster() ? "DIC_CMN_MONSTER" : key);
    SetActive(speciesObjs, shown->IsMonster());
    if (!shown->IsMonster()) return;
    SetTextKey(speciesLabel, key);
    constexpr auto beasts = static_cast<std::uint32_t>(CharacterLibraryModel::LibraryCategory::Beast);
    for (const LibraryTabData& tab : LibraryTableHelper::GetSpeciesTabs(beasts))
        if (speciesIcon && tab.icon && std::cmp_equal(tab.species, data.species)) speciesIcon->Set(*tab.icon);
}

void CharacterStats::ShowIcons(const CharacterData& data)
{
    // An open balloon would still describe an icon of the former character.
    if (descrpitionBalloon) descrpitionBalloon->Close();
    const auto describe = [this](TableIcon& icon) { OnClickDescribleIcon(icon); };
    rollIcon->SetRoll(UIRollIcon::Roll(data.roll));
    elementIcon->SetAttribute(data.attribute);
    heightTypeIcon->SetHeightType(UIHeightTypeIcon::HeightType(data.heightType));
    rollIcon->OnClick = elementIcon->OnClick = heightTypeIcon->OnClick = describe;
    ShowResistIcons(resistIcons, data, describe);
}

void CharacterStats::OnClickDescribleIcon(TableIcon& icon)
{
    // The position in this list is the number the balloon gets: 0 for roll, 1 for height, 2 for
    // element and from 3 on the resists, so the second resist is 4. Reordering the list changes
    // those numbers.
    std::vector<TableIcon*> icons{rollIcon.Get(), heightTypeIcon.Get(), elementIcon.Get()};
    for (const auto& resist : resistIcons) icons.push_back(resist.Get());
    if (descrpitionBalloon)
        descrpitionBalloon->Open(icon.Description(), static_cast<int>(std::ranges::find(icons, &icon) - icons.begin()));
}

void CharacterStats::ShowLeaderSkill(const CharacterData& data)
{
    const std::uint32_t code = OrEmpty(data.skill).leaderSkillCode;
    const auto skill = code == 0 ? nullptr : LeaderSkillTableHelper::GetLeaderSkillData(code);
    SetActive(leaderSkillRoot, bool(skill));
    SetLabelText(leaderSkillLabel, std::string(OrEmpty(skill).name));
    SetLabelText(leaderSkillDescriptionLabel, std::string(OrEmpty(skill).description));
}

void CharacterStats::ShowReleaseButtons(bool mayRelease)
{
    // `shown` is a copy, so the inventory is asked whether the monster is still there.
    mayRelease = mayRelease && shown->IsMonster() && !shown->IsMercenary() && !shown->IsLocked() &&
                 shown->CanDiscarded() && Inventory().GetCharacterFromSerial(shown->Serial);
    SetDischargeButtonEnabled(mayRelease);
    SetRecycleButtonEnabled(mayRelease);
    // The recycle button stays visible but disabled while the facility can't be used.
    if (mayRelease) UIUtility::EnableButton(recycleButton, IsRecycleFacilityUsable());
}

void CharacterStats::SetDischargeButtonEnabled(bool enabled) { SetActive(dischargeButton, enabled); }
void CharacterStats::SetRecycleButtonEnabled(bool enabled) { SetActive(recycleButton, enabled); }
void CharacterStats::SetStaminaEnabled(bool enabled) { SetActive(staminaObjs, enabled); }

void CharacterStats::ShowRows(AbilityRows::Breakdown breakdown)
{
    SetLabelText(levelLabel, std::to_string(shown->Level));
    SetLabelText(battlePowerLabel, std::to_string(BattlePowerUtility::GetCharacterBattlePower(*shown)));
    // Compares with the level in MaxLimitBreakData rather than with MaxLevel, so that levels
    // beyond the present limit can be tried.
    if (levelUpButton)
        UIUtility::EnableButton(
            levelUpButton->UiButton(), shown->Level != OrEmpty(shown->MaxLimitBreakData()).maxLevel);
    if (levelDownButton) UIUtility::EnableButton(levelDownButton->UiButton(), shown->Level != 1);
    auto items = AbilityRows::AllItems();
    std::erase_if(items, [this](AbilityItems item) {
        return AbilityRows::IsDamageItem(item) && !AbilityRows::IsDisplayDamageRelationItem(item, *shown);
    });
    rows.Fill({basicStatsTable, abilityBasicInfo, abilityDetaildInfo}, *shown, items, breakdown);
}

void CharacterStats::AjustLevel(bool isUp)
{
    if (!shown || !shown->AdjustLevel(isUp ? 1 : -1)) return;
    ShowRows(AbilityRows::Breakdown::None);
    // From MaxLevel on, the label follows the level: with a MaxLevel of 50, a step up to 51 prints
    // 51 and the step back prints 50.
    if (shown->Level >= shown->MaxLevel()) SetTextKey(maxLevelLabel, "DIC_CMN_MAX_FORMAT", shown->Level);
}

void CharacterStats::OnClickInfoButton()
{
    isDisplayDetailAbilityInfo = !isDisplayDetailAbilityInfo;
    rows.ShowBreakdowns(isDisplayDetailAbilityInfo);
}

// A second tap returns to the basic stats; without forms the panel stays there.
void CharacterStats::OnClickSwitchButton() { ShowCheckStats(!isDisplayCheckStats && !libraryForms.empty()); }

void CharacterStats::ShowCheckStats(bool show)
{
    isDisplayCheckStats = show;
    SetActive(basicStatsScreen, !show);
    SetActive(checkStatsScreen, show);
    if (show && checkStatsScreen) checkStatsScreen->SetCheckStatsScreen(libraryForms);
}

void CharacterStats::UpdateStaminaStatus()
{
    // UpdateStamina starts when the panel appears, which may be before the first SetUp, so `shown`
    // can be null here.
    if (!shown || !IsStaminaEnabled()) return;
    const CharacterStamina& stamina = shown->Stamina;
    const float share = stamina.NormalizedStamina();
    UIUtility::SetProgressBarValue(staminaBar, share);
    SetLabelText(staminaPercentLabel, Format("{0}/{1}", stamina.Now(), stamina.Max()));
    SetActive(restoreStaminaButton, !stamina.IsMax());
    SetActive(staminaRestTimeLabel, !stamina.IsMax());
    if (!stamina.IsMax()) SetLabelText(staminaRestTimeLabel, ClockText(stamina.RestInterval()));
    // Shows the stamina after the next recovery step.
    if (staminaGaugeSub)
        staminaGaugeSub->SetDrawRegion({0, 0, std::min(share + stamina.NormalizedRecoveryUnit(), 1.0f), 1});
    // Both gauges use the sprite for the present share, not for the one after the recovery step.
    for (const Ref<UISprite>& gauge : {staminaGaugeSub, staminaGaugeForeground})
        if (gauge) gauge->SetSpriteName(CharacterStamina::GaugeSprite(CharacterStamina::BandOf(share)));
}

Routine CharacterStats::UpdateStamina()
{
    // Draws at once and then again after each second, which keeps the countdown going. The loop
    // has no end of its own.
    for (;;) {
        UpdateStaminaStatus();
        co_await Seconds(1);
    }
}

void CharacterStats::OnClickRestoreStaminaButton()
{
    WindowManager::CreateAndOpen<&UIStaminaRecoveryWindow::Setup>(shown);
}

void CharacterStats::OnClickUniversalAnimaButton()
{
    // Asked again, since the stock may have changed after the button was shown.
    if (!HasUniversalAnima()) return;
    // The callback holds a reference to the label rather than to the panel and writes the new
    // count into it.
    WindowManager::CreateAndOpen<&UIUniversalAnimaChangeWindow::Setup>(UniversalAnima(),
        Inventory().GetTimeLimitedUniversalAnimaInfo(shown->Data()), shown, shown->AnimaCode(),
        Inventory().GetAnimaCount(shown->AnimaCode()),
        [label = Ref<UILabel>(animaLabel)](std::uint32_t count) { SetLabelText(label, std::to_string(count)); });
}

void CharacterStats::OnClickDischarge()
{
    WindowManager::CreateAndOpen<UICharacterMultiSelectWindow>([](UICharacterMultiSelectWindow& window) {
        window.OpenAsBeastDischargeMode();
        // The shown monster may be among those discharged, so the selection is reset.
        WhenClosed(window, [](CharacterWindow& characters) { characters.ReSetActiveCharacter(0); });
    });
}

void CharacterStats::OnClickRecycleMonster()
{
    const auto facility = YondelFacilityInstallModel::Get().GetInstalledFacilityData(recycling);
    if (!facility) return;
    // Takes the serial by value, as `shown` may be replaced while the window is open.
    WindowManager::CreateAndOpen<UIRecycleMonsterWindow>(
        [facility, serial = shown->Serial](UIRecycleMonsterWindow& window) {
            window.SetUp(facility);
            window.SetActiveCharacter(serial);
            // `before` is counted while the window is being set up and compared once it has
            // closed. If 12 monsters have become 10, the lists are rebuilt; the selection is reset
            // only if the monster with this serial is gone.
            WhenClosed(window, [serial, before = Inventory().GetMonsters().size()](CharacterWindow& characters) {
                if (!Inventory().GetCharacterFromSerial(serial)) characters.ReSetActiveCharacter(0);
                if (Inventory().GetMonsters().size() != before) characters.SetupCharacterLists(true);
            });
        });
}

} // namespace yondel
