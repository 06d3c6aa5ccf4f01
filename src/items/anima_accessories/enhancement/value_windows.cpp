/*
 * Turns the effects of an anima board into lines of text for two windows: one compares a character
 * before and after an enhancement, the other sums up what the board gives now. Both collect their
 * lines with the same helpers for stats, skills and limit breaks, then pass them to the shared
 * Show. The comparison relies on the values that were backed up in the character before the
 * request. The summary can also lead the player on to the board, the shop or the warehouse,
 * depending on the state of the facility.
 */
#include "items/anima_accessories/enhancement/value_windows.h"

#include "characters/character_inventory_info.h"
#include "core/platform/ui_web_view.h"
#include "core/settings/game_settings_helper.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/own_player.h"
#include "items/anima_accessories/enhancement/anima_enhance_model.h"
#include "items/icons/ui_item_data_icon.h"
#include "masterdata/helpers/skill_table_helper.h"
#include "menus/web_windows.h"
#include "shop/ui_shop_window.h"
#include "ui/widgets.h"
#include "yondel/facilities/yondel_facility_install_model.h"
#include "yondel/facilities/yondel_warehouse.h"

namespace yondel {

namespace {

using Line = UIAnimaEnhanceValueCell::Line;
using Skills = CharacterInventoryInfo::PassiveSkills;

// The order here is the order of the lines, and a stat that isn't listed is never reported.
constexpr std::pair<std::int32_t CharacterParameterInfo::*, std::string_view> stats[] = {
    {&CharacterParameterInfo::Hp, "DIC_PARAM_HP"}, {&CharacterParameterInfo::PhysicsAttack, "DIC_PARAM_PHYSICS_ATTACK"},
    {&CharacterParameterInfo::MagicAttack, "DIC_PARAM_MAGIC_ATTACK"},
    {&CharacterParameterInfo::PhysicsDefense, "DIC_PARAM_PHYSICS_DEFENSE"},
    {&CharacterParameterInfo::MagicDefense, "DIC_PARAM_MAGIC_DEFENSE"}};

Line ValueLine(std::string_view key, std::string value, std::int64_t change)
{
    // Only a gain goes through the text format for additions; a loss brings its own minus sign, so
    // -50 is shown as "-50". No change counts as not up.
    return {TextOf(key), std::move(value),
        change > 0 ? TextOf("DIC_CMN_FORMAT_ADDITION", change) : std::to_string(change), change > 0};
}

Line SkillLine(const PassiveSkillData& before, const PassiveSkillData& after, bool isUp)
{
    return {std::string(before.name), "▶", std::string(after.name), isUp};
}

void AddStats(
    std::vector<Line>& lines, const CharacterParameterInfo& before, const CharacterParameterInfo& after, bool onlyGains)
{
    for (const auto& [stat, key] : stats) {
        // Widened before subtracting, because the difference of two 32-bit values may not fit into
        // 32 bits: 2,000,000,000 less -2,000,000,000 is 4,000,000,000.
        const std::int64_t change = std::int64_t{after.*stat} - before.*stat;
        if (change > 0 || (change < 0 && !onlyGains))
            lines.push_back(ValueLine(key, std::to_string(before.*stat), change));
    }
}

void AddLimitBreaks(std::vector<Line>& lines, std::int64_t change)
{
    if (change != 0) lines.push_back(ValueLine("DIC_EQUIP_LIMITBREAK_AWAKENING_LEVEL", "", change));
}

/// Leaves out skills that another skill in the list includes.
Skills OwnSkills(const Skills& skills)
{
    // The search runs over the untouched list while the copy shrinks. If A includes B and B
    // includes C, both B and C go, even when B has already been removed from the copy. Empty rows
    // go too, so callers may dereference what is left.
    Skills own = skills;
    std::erase_if(own, [&](Row<PassiveSkillData> skill) {
        return !skill ||
               std::ranges::any_of(skills, [&](auto other) { return other && other->addititonalCode == skill->code; });
    });
    return own;
}

// The facility counts as present only if it has a level; owning the item isn't enough.
bool HasFacility() { return YondelFacilityInstallModel::Get().AnimaEnhanceFacilityLevel().has_value(); }

} // namespace

void UIAnimaEnhanceValueCell::Setup(const Line& line)
{
    nameLabel->SetText(line.name);
    valueLabel->SetText(line.value);
    plusLabel->SetText(line.change);
    plusLabel->SetColor(line.isUp ? plusColor : minusColor);
}

void AnimaEnhanceValueList::Show(const CharacterInventoryInfo& character, const std::vector<Line>& lines)
{
    charaIcon->Show(character.Data(), {.level = character.Level});
    charaNameLabel->SetText(std::string(OrEmpty(character.Data()).name));
    cells.Fill(table, animaEnhanceValueCell, lines, &UIAnimaEnhanceValueCell::Setup);
    UIUtility::SetActive(nothingLabel, lines.empty());
}

void UIAnimaEnhanceResultWindow::Setup(const Shared<CharacterInventoryInfo>& character)
{
    effect.Play(ResultEffect::Outcome::Success);
    std::vector<Line> lines;
    const Skills now = character->GetPassiveSkillDataListAfterAnimaEnhance();
    for (const Row<PassiveSkillData> before : OwnSkills(character->PreviousPassiveSkillDataList())) {
        // Looks in the full new list, not the reduced one, so a skill that the character still has
        // isn't reported just because another one now includes it.
        if (std::ranges::count(now, before) != 0) continue;
        for (const Row<PassiveSkillData> after : OwnSkills(now))
            if (after->basePassiveSkillCode == before->basePassiveSkillCode)
                lines.push_back(SkillLine(*before, *after, before->code < after->code));
    }
    // Losses are listed too, since replacing an effect can lower a stat.
    AddStats(lines, character->PreviousParameterInfo, character->AnimaEnhanceInvokedParameterInfo(), false);
    AddLimitBreaks(lines,
        std::int64_t{character->ExtraEquipmentLimitBreakCount} - character->PreviousExtraEquipmentLimitBreakCount);
    Show(*character, lines);
}

void UIAnimaEnhanceValueWindow::Setup(
    const Shared<CharacterInventoryInfo>& character, std::function<void()> onOpenOtherPage, bool ignoreOpenButton)
{
    constexpr std::uint32_t leastYondelLevel = 16;
    characterInventoryInfo = character;
    closeOpener = std::move(onOpenOtherPage);
    auto* self = OwnPlayer();
    // Without an own player the level can't be read, and it then counts as too low. Level 15 turns
    // the button off, 16 leaves it on.
    const bool isYondelTooSmall = !self || self->YondelLevel() < leastYondelLevel;
    UIUtility::SetActive(installedLinkButton, !ignoreOpenButton && HasFacility());
    UIUtility::SetActive(notInstalledLinkButton, !ignoreOpenButton && !HasFacility());
    // Reads the state of the button that was set just above, so the order matters: the hint
    // appears only together with that button.
    UIUtility::SetActive(limitRoot, isYondelTooSmall && notInstalledLinkButton->object.ActiveSelf());
    installedLinkButton->SetEnabled(!character->IsMonster());
    notInstalledLinkButton->SetEnabled(!isYondelTooSmall);

    std::vector<Line> lines;
    AddStats(lines, character->PassiveSkillInvokedParameterInfo(), character->AnimaEnhanceInvokedParameterInfo(), true);
    const Skills skills = character->CharacterPassiveSkills();
    for (const std::int32_t number : character->AnimaEnhancedPassiveSkillIndexList) {
        // The list numbers the skills from 1. With three skills, 1 means index 0, while 0 and 4
        // find nothing and are skipped.
        const auto skill =
            number >= 1 && number <= std::ssize(skills) ? skills[static_cast<std::size_t>(number - 1)] : nullptr;
        if (!skill) continue;
        const auto evolved = PassiveSkillTableHelper::GetPassiveSkillData(skill->evolutionCode);
        // If there is no row for the evolution, the skill's own name stands on both sides.
        lines.push_back(SkillLine(*skill, evolved ? *evolved : *skill, true));
    }
    // A negative count is treated as 0, which adds no line.
    AddLimitBreaks(lines, std::max(character->ExtraEquipmentLimitBreakCount, 0));
    Show(*character, lines);
}

void UIAnimaEnhanceValueWindow::OnClickLinkButton()
{
    constexpr std::uint32_t shopCategory = 90;
    const auto isTheFacility = [](const auto& facility) { return facility->ItemCode == FacilityID; };
    Close();
    if (HasFacility()) return AnimaEnhanceModel::OpenAnimaEnhanceWindow(characterInventoryInfo);
    // Without the facility there are two ways on: a player who doesn't own the item goes to the
    // shop, one who does goes to the warehouse. Only the second way also calls closeOpener.
    if (std::ranges::none_of(YondelFacilityInstallModel::GetFacilityInventory(), isTheFacility))
        return UIShopWindow::OpenShopWindow(GameSettingsHelper::YondelCoreShopCode, shopCategory, {}, {}, true, {});
    SafeInvoke(closeOpener);
    ShowYondelWarehouse(*this, InventoryTabs::InventoryTabType::YondelFacility);
}

void UIAnimaEnhanceValueWindow::OnClickHelpButton()
{
    const std::string page(OrEmpty(YondelFacilityInstallModel::GetFacilityData(FacilityID)).webViewHelpPage);
    // The slash is added only before a page name, so "guide" becomes "/guide" and a facility
    // without a page passes an empty path.
    UIWebViewWindow::OpenWindow(
        UIWebView::GetUrl(UIWebView::UrlType::YondelParts, page.empty() ? "" : "/" + page, true));
}

} // namespace yondel
