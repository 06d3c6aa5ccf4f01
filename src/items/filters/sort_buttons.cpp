/*
 * Fills the drop-down lists that choose a sort order and keeps the chosen key. Show rebuilds the
 * list from OfferedKeys, which each kind of button defines. When the player picks an entry, the
 * popup's event leads to Choose, where a button can also store or report the key before OnChange
 * tells the window.
 */
#include "items/filters/sort_buttons.h"

#include "core/player_prefs.h"
#include "core/ui_utility.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "items/filters/inventory_filter_model.h"
#include "modes/enigma_model.h"
#include "ui/widgets.h"

#include "engine/field_types.h"

#include <algorithm>

namespace yondel {
namespace {

using enum InventorySortKey;

struct KeyPair {
    InventorySortKey key;
    std::string_view text;
    // A key without an opposite is its own twin. These defaults read the two fields above, which
    // therefore have to be declared first.
    InventorySortKey twin = key;
    std::string_view twinText = text;
};

// Default has to stay first, because PairOf falls back to the first pair.
constexpr KeyPair keyPairs[] = {
    {Default, "DIC_SORTKEY_DEFAULT"},
    {InTeamDeck, "DIC_SORTKEY_IN_TEAM_DECK"},
    {Campaign, "DIC_SORTKEY_CAMPAIGN"},
    {EnigmaScoreUp, "DIC_SORTKEY_ENIGMA_SCORE_UP"},
    {Level, "DIC_SORTKEY_LEVEL", LevelDesc, "DIC_SORTKEY_LEVEL_DESC"},
    {Rarity, "DIC_SORTKEY_RARITY", RarityDesc, "DIC_SORTKEY_RARITY_DESC"},
    {BattlePower, "DIC_SORTKEY_BATTLEPOWR", BattlePowerDesc, "DIC_SORTKEY_BATTLEPOWR_DESC"},
    {Name, "DIC_SORTKEY_NAME", NameDesc, "DIC_SORTKEY_NAME_DESC"},
    {Count, "DIC_SORTKEY_COUNT", CountDesc, "DIC_SORTKEY_COUNT_DESC"},
    {Equipment, "DIC_SORTKEY_EQUIPMENT", EquipmentDesc, "DIC_SORTKEY_EQUIPMENT_DESC"},
    {Cost, "DIC_SORTKEY_COST", CostDesc, "DIC_SORTKEY_COST_DESC"},
    {GetedAt, "DIC_SORTKEY_GETED_AT", GetedAtDesc, "DIC_SORTKEY_GETED_AT_DESC"},
    {EnigmaStamina, "DIC_SORTKEY_ENIGMA_STAMINA", EnigmaStaminaDesc, "DIC_SORTKEY_ENIGMA_STAMINA_DESC"},
    {HP, "DIC_SORTKEY_HP", HPDesc, "DIC_SORTKEY_HP_DESC"},
    {Defense, "DIC_SORTKEY_DEFENSE", DefenseDesc, "DIC_SORTKEY_DEFENSE_DESC"},
    {SpeedCorrection, "DIC_SORTKEY_SPEED_CORRECTION", SpeedCorrectionDesc, "DIC_SORTKEY_SPEED_CORRECTION_DESC"},
};

/// The pair that contains the key; the pair of Default for a key that is never offered.
const KeyPair& PairOf(InventorySortKey key)
{
    const auto* found =
        std::ranges::find_if(keyPairs, [key](const KeyPair& pair) { return pair.key == key || pair.twin == key; });
    return found != std::end(keyPairs) ? *found : keyPairs[0];
}

std::string TextOfKey(InventorySortKey key)
{
    const KeyPair& pair = PairOf(key);
    return TextOf(key == pair.twin ? pair.twinText : pair.text);
}

/// In the order of AccessorySortModel::Key.
constexpr InventorySortKey accessoryKeys[] = {Default, Rarity, RarityDesc, Level, LevelDesc, Default};

} // namespace

void SortButton::OnCreate() { popupList->onChange.Add<&SortButton::OnPopupListValueChanged>(*this); }

void SortButton::Show(InventorySortKey key)
{
    sortKey = key;
    popupList->Clear();
    for (InventorySortKey offer : OfferedKeys()) {
        // While Level is chosen, LevelDesc is offered in its place; while LevelDesc is chosen,
        // Level is offered as listed. Picking the entry again thus reverses the order.
        if (offer == key) offer = PairOf(key).twin;
        popupList->AddItem(TextOfKey(offer), offer);
    }
    // The chosen key may have no entry of its own now, so the value is set by its text.
    popupList->SetValue(TextOfKey(key), false);
    UIUtility::SetLabelText(buttonLabel, TextOfKey(key));
}

void SortButton::OnPopupListValueChanged()
{
    SoundManager::OneShotSE(Sound::SEID::WindowClose);
    SoundManager::OneShotSE(Sound::SEID::Decided);
    const auto* chosen = popupList->Data<InventorySortKey>();
    // Keys that are their own twin, such as Default, stay in the list while chosen. Picking one
    // again changes nothing and raises no event.
    if (!chosen || *chosen == sortKey) return;
    Choose(*chosen);
    OnChange();
}

void UIInventorySortButton::Initialize(std::vector<InventorySortKey> keys)
{
    // Show reads these keys through OfferedKeys, so they have to be set first.
    dispKeys = std::move(keys);
    Show(Default);
}

void CharacterSortButton::Initialize()
{
    // Going through Choose means that a restored Cost key also switches the icons to cost.
    Choose(static_cast<InventorySortKey>(MyPlayerPrefs::GetInt(CHARACTER_SORT_KEY_ID_KEY, static_cast<int>(Default))));
}

void CharacterSortButton::Choose(InventorySortKey key)
{
    if (key == Cost || key == CostDesc)
        InventoryFilterModel::Get().Character.IconDisp = InventoryFilterModel::eIconDisp::Cost;
    // The key is stored as its number, so renumbering the enum would change the meaning of stored
    // choices.
    MyPlayerPrefs::SetInt(CHARACTER_SORT_KEY_ID_KEY, static_cast<int>(key));
    Show(key);
}

std::vector<InventorySortKey> CharacterSortButton::OfferedKeys() const
{
    std::vector keys{Default, InTeamDeck, Level, Rarity, BattlePower, Name, Cost, Campaign};
    // Hiding Level hides LevelDesc too, which is only offered in its place. The enigma keys are
    // added afterwards and cannot be hidden this way.
    for (const InventorySortKey hidden : hideSortKeyLabels) std::erase(keys, hidden);
    if (EnigmaModel::Get().IsNowEnigmaMode()) keys.insert(keys.end(), {EnigmaScoreUp, EnigmaStamina});
    return keys;
}

AccessorySortModel::Key UIAccessorySortButton::SortKey() const
{
    // The position in accessoryKeys is the result: LevelDesc gives 4. Default is there twice and
    // the first match counts, so it gives 0.
    return static_cast<AccessorySortModel::Key>(std::ranges::find(accessoryKeys, sortKey) - accessoryKeys);
}

void UIAccessorySortButton::SetSortKey(AccessorySortModel::Key key)
{
    Show(accessoryKeys[static_cast<std::size_t>(key)]);
}

void UIAccessorySortButton::Choose(InventorySortKey key)
{
    // Show comes first because SortKey reads the key that it sets.
    Show(key);
    OnValueChanged(SortKey());
}

std::vector<InventorySortKey> UIAccessorySortButton::OfferedKeys() const { return {Default, Level, Rarity}; }

} // namespace yondel
