/*
 * Shows the player's characters in a table under species headings, split into a hero and a monster
 * tab, and hands the tapped one to a callback. Setup or SetupUseExpItem chooses the characters,
 * and CreateCharacterInfo groups them into characterInfoDicBySpecies. From there ShowTabs selects
 * a tab, ShowTab resets the species filter, and DrawTable turns the places from CreateTable into
 * cells through RefreshTableCell. The setup may come before or after the window opens: OnAppear
 * calls ShowTabs, and so does a setup while the window is open.
 */
#include "characters/pickers/ui_character_list_window.h"

#include "core/object_helpers.h"
#include "core/once_per_frame.h"
#include "field/camera/camera_util.h"
#include "items/equipment/limit_break/equipment_limit_break_model.h"
#include "items/inventory/item_inventory_model.h"
#include "items/libraries/species_selector.h"
#include "items/smithing/forge/equip_smithing_model.h"
#include "masterdata/helpers/campaign_table_helper.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/library_table_helper.h"
#include "ui/widgets.h"

namespace yondel {
namespace {

using Facility = enum_yondelfacility_effect_type::type;
constexpr std::uint32_t monsterExpEffect = 200, orbEffect = 201;

UINotificationBadge::BadgeType BadgeTypeOf(const CharacterInventoryInfo& character, Facility facility)
{
    if (facility == Facility::weapon_training)
        return EquipmentLimitBreakModel::CreateEquipLimitBreakBadgeType(character);
    if (facility == Facility::product_equipment)
        return EquipSmithingModel::Get().CreateEquipSmithingBadgeType(EquipSmithingCharacterPositionInfo(character));
    return UINotificationBadge::BadgeType::None;
}

} // namespace

void UICharacterListWindow::OnCreate()
{
    tabs.Connect(*this, {heroTabToggle, monsterTabToggle}, [this](TabType tab) { ShowTab(tab); });
}

void UICharacterListWindow::OnAppear()
{
    BlurWhileOpen();
    HideWhileOpen(
        {WindowIndex::EquipSmithingTopMenu, {WindowIndex::FieldMenu, FieldMenuTemporarilyHideInfo::HideFieldUIElements},
            {WindowIndex::FieldMenu, FieldMenuTemporarilyHideInfo::ForceCloseFieldMenuBar}});
    CameraUtil::SetCameraEnableInteractive(false);
    Hear(ItemInventoryModel::Get().OnInventoryUpdated, OncePerFrame(WhileOpen(), [this] { DrawTable(true); }));
    ShowTabs();
    // Sets the texts of the badges, which are created after the cells.
    DelayNextFrame(*this, [this] { cells.Refresh(); });
}

void UICharacterListWindow::OnDisappear()
{
    // Undoes the lock from OnAppear; without this the camera would stay locked after the window is
    // gone.
    CameraUtil::SetCameraEnableInteractive(true);
    cells.Clear();
}

void UICharacterListWindow::Setup(OnSelected onSelectedCharacter, const std::string& titleText, Purpose newPurpose)
{
    onSelected = std::move(onSelectedCharacter);
    purpose = std::move(newPurpose);
    UIUtility::SetLabelText(characterListTitle, titleText);
    isActivateHeroTab = isActivateMonsterTab = true;
    // Reads `purpose`, so it has to follow the assignment above.
    CreateCharacterInfoYondelFacility();
    if (IsOpen()) ShowTabs();
}

void UICharacterListWindow::SetupUseExpItem(OnSelected onSelectedCharacter, const StackItem& item)
{
    // Setup goes first, because it resets both tab flags and fills the groups by facility; the
    // next call replaces them with the choice for the item.
    Setup(std::move(onSelectedCharacter), TextOf("DIC_INVENTORY_USE_ORB_TITLE"), {.isVisibleLevel = true});
    CreateCharacterInfoExpItem(item);
    if (IsOpen()) ShowTabs();
}

void UICharacterListWindow::CreateCharacterInfoYondelFacility()
{
    CreateCharacterInfo([facility = purpose.facilityType](const CharacterInventoryInfo& character) {
        const CharacterData& data = OrEmpty(character.Data());
        // Anima enhancement takes characters with a nonzero code, and equipment production those
        // with the flag; with another facility everyone is listed.
        if (facility == Facility::anima_enhance_character) return data.animaEnhanceCode != 0;
        return facility != Facility::product_equipment || data.canProduceEquipment;
    });
}

void UICharacterListWindow::CreateCharacterInfoExpItem(const StackItem& item)
{
    // Set while CreateCharacterInfo calls the function below, and read after it has returned.
    bool hasHero = false, hasMonster = false;
    CreateCharacterInfo([&](const CharacterInventoryInfo& character) {
        if (item.effectType == monsterExpEffect && !character.IsMonster()) return false;
        if (item.effectType == orbEffect && !CharacterOrbGroupTableHelper::CanUseOrb(item.id, character.Data()))
            return false;
        (character.IsMonster() ? hasMonster : hasHero) = true;
        return true;
    });
    // An orb shows the tabs on which some character can use it. Monster experience hides the hero
    // tab and keeps the monster tab even if that is empty; other effects keep both.
    isActivateHeroTab = item.effectType == orbEffect ? hasHero : item.effectType != monsterExpEffect;
    isActivateMonsterTab = item.effectType != orbEffect || hasMonster;
}

void UICharacterListWindow::CreateCharacterInfo(const std::function<bool(const CharacterInventoryInfo&)>& suits)
{
    const auto rarityOf = [](const Character& character) { return OrEmpty(character->Data()).rarity; };
    // Grouped by base code. Within a group, copies of the same form are adjacent.
    std::map<std::uint64_t, CharacterInfos> groups;
    for (const auto& [serial, character] : ItemInventoryModel::Get().CharacterInventoryInfoDic()) {
        if (!suits(*character)) continue;
        CharacterInfos& group = groups[character->BaseCharacterCode()];
        const auto twin = std::find_if(group.rbegin(), group.rend(),
            [&](const Character& other) { return other->ItemCode == character->ItemCode; });
        // base() is the place just behind the match found from the back: if the group is A1, B2,
        // another copy A3 goes before B2, which gives A1, A3, B2. Without a match, base() would be
        // the front, so the end is chosen explicitly.
        group.insert(twin == group.rend() ? group.end() : twin.base(), character);
    }
    characterInfoDicBySpecies.clear();
    for (auto& [baseCode, group] : groups) {
        // Keeps the character with the highest rarity, and of equals the first. The group can't be
        // empty, since it is created together with its first character.
        if (!purpose.isShowPluralDuplicate) group = {*std::ranges::max_element(group, {}, rarityOf)};
        // The groups come in ascending order of base code, so the characters within a species do
        // too.
        for (const Character& character : group)
            characterInfoDicBySpecies[OrEmpty(character->Data()).species].push_back(character);
    }
}

void UICharacterListWindow::ReloadSortAsSpecies(const std::function<void()>& onFinished)
{
    CreateCharacterInfoYondelFacility();
    ShowTab(tabs.Current());
    SafeInvoke(onFinished);
}

void UICharacterListWindow::ShowTabs()
{
    UIUtility::SetActive(heroTabToggle, isActivateHeroTab);
    UIUtility::SetActive(monsterTabToggle, isActivateMonsterTab);
    tabs.Select(isActivateHeroTab ? TabType::Hero : TabType::Monster);
    if (tabTable) tabTable->Reposition();
}

void UICharacterListWindow::ShowTab(TabType tab)
{
    constexpr auto beasts = static_cast<std::uint32_t>(CharacterLibraryModel::LibraryCategory::Beast);
    // 0 stands for all species, as CreateTable filters by positive values alone.
    speciesFilter = 0;
    UIUtility::SetActive(speciesSelector, tab == TabType::Monster);
    if (speciesSelector && tab == TabType::Monster)
        speciesSelector->Setup(
            LibraryTableHelper::GetSpeciesTabs(beasts), WhileAlive(*this, [this](std::uint32_t species) {
                speciesFilter = static_cast<std::int32_t>(species);
                DrawTable(false);
            }));
    DrawTable(false);
}

std::vector<UICharacterListWindow::CellContainer> UICharacterListWindow::CreateTable() const
{
    const auto columns = static_cast<std::size_t>(std::max(tableView->Columns(), 1));
    std::vector<CellContainer> places;
    // Fills up the row with empty places, so that headings and characters start in the first
    // column. With 4 columns, 5 places become (5 + 3) / 4 * 4 = 8, while 8 stay 8. The minimum of
    // one column above prevents a division by zero.
    const auto endRow = [&] { places.resize((places.size() + columns - 1) / columns * columns); };
    for (const auto& [species, characters] : characterInfoDicBySpecies) {
        // Species from the threshold on belong to the monster tab, and lower ones to the hero tab.
        if ((species >= SPIECES_THRESHOLD) != (tabs.Current() == TabType::Monster)) continue;
        if (speciesFilter > 0 && species != speciesFilter) continue;
        places.push_back({.header = species});
        endRow();
        for (const Character& character : characters) places.push_back({.info = character});
        endRow();
    }
    return places;
}

void UICharacterListWindow::DrawTable(bool keepsPlace)
{
    const auto show = std::bind_front(&UICharacterListWindow::RefreshTableCell, this);
    // A change of tab or species fills the table afresh, while an inventory update refills it, so
    // that the player keeps their place.
    if (keepsPlace)
        cells.Refill(tableView, cellTemplate, CreateTable(), show);
    else
        cells.Fill(tableView, cellTemplate, CreateTable(), show);
}

void UICharacterListWindow::RefreshTableCell(UICharacterListCell& cell, const CellContainer& place) const
{
    if (place.header) return cell.SetupHeader(*place.header);
    // One of the empty places with which endRow fills a row.
    if (!place.info) return cell.Setup(nullptr, {}, {});
    UICharacterListCell::Marks marks{.badgeType = BadgeTypeOf(*place.info, purpose.facilityType),
        .isVisibleLevel = purpose.isVisibleLevel,
        .checkShowSaleBadge = CampaignTableHelper::FacilityToCampaignType(purpose.facilityType) != CampaignType::None};
    // The text is set even without a disableTextSelector, since its presence alone makes the cell
    // show the badge.
    if (purpose.disableSelector && purpose.disableSelector(*place.info))
        marks.disableText = purpose.disableTextSelector ? purpose.disableTextSelector(*place.info) : "";
    cell.Setup(place.info, onSelected, marks);
}

// Scrolls to the character before it searches the cells, because a place out of view may have no
// cell yet. The result is null if the current tab or species filter leaves the character out.
// Headings and empty places hold no character and so never match.
UICharacterListCell* UICharacterListWindow::GetCharacterCell(std::uint64_t baseCharacterCode) const
{
    const auto isOf = [=](const Character& character) {
        return character && character->BaseCharacterCode() == baseCharacterCode;
    };
    const auto& places = cells.Entries();
    if (const auto place = std::ranges::find_if(places, isOf, &CellContainer::info); place != places.end())
        tableView->FocusScrollPosition(scrollView.Get(), static_cast<int>(place - places.begin()));
    UICharacterListCell* found = nullptr;
    cells.ForEachCell([&](UICharacterListCell& cell) {
        if (!found && isOf(cell.InventoryInfo())) found = &cell;
    });
    return found;
}

} // namespace yondel
