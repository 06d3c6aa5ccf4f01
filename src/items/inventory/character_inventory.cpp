/*
 * Keeps the player's characters by serial and answers questions about them: counts, rarity,
 * avatar, evolution and styles. Characters that share an original base code are styles of one
 * another, and one of them is the current style. The choice is saved per serial in MyPlayerPrefs
 * and applied again whenever characters arrive or leave. Updates and deletions first bring the
 * records and styles into order and then add their notices, so listeners find a consistent state.
 */
#include "items/inventory/character_inventory.h"

#include "core/player_prefs.h"
#include "core/settings/game_settings_helper.h"
#include "items/inventory/item_inventory_model.h"
#include "items/spending/awaited_change.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/person_table_helper.h"
#include "menus/campaigns/campaign_model.h"
#include "net/messages.h"
#include "protocol/items.h"
#include "protocol/quests.h"
#include "protocol/session.h"
#include "ui/widget/ui_text_analysis.h"
#include "yondel/facilities/yondel_facility_install_model.h"

#include <set>

namespace yondel {
namespace {

// Serial 12 gives SAVE_STYLE_STATUS_12. Changing the prefix would lose the choices that players
// have saved.
std::string StyleKey(std::uint32_t serial) { return "SAVE_STYLE_STATUS_" + std::to_string(serial); }

} // namespace

void CharacterInventory::UpdateCharacterInfos(const std::vector<characterinformation_struct>& infos, Notices& notices)
{
    CharacterRecords::Changes updated, added;
    for (const characterinformation_struct& info : infos) characters.Update(info.serial, info, updated, added);
    // A set, so that a group is handled once even if several of its styles changed.
    std::set<std::uint64_t> styles;
    for (const CharacterRecords::Changes* changed : {&updated, &added}) {
        for (CharacterInventoryInfo* character : *changed) {
            // Names with analysis commands are resolved once here, so that readers of the record
            // get the finished text.
            if (TextAnalysis::IsContainAnalysisCommandChars(character->Name))
                character->Name = UITextAnalysis::Analysis(character->Name);
            // An original base code of 0 means that the character belongs to no style group.
            if (const std::uint64_t style = character->OriginalBaseCode()) styles.insert(style);
        }
    }
    // Waits until all records are updated, because the choice looks at the whole group and not
    // just at the changed characters.
    for (const std::uint64_t style : styles) ApplyStyleChoice(style);
    // The records are passed by reference, so a listener sees them as they are when the notice is
    // delivered. The notice is added even if both lists are empty.
    notices.Add(OnUpdateCharacterInventoryInfo, std::cref(characters), std::move(updated), std::move(added));
}

void CharacterInventory::DeleteCharacter(std::uint32_t serial, std::uint64_t itemCode, Notices& notices)
{
    // The character leaves the records first; otherwise the style choice below could pick it
    // again. The returned record stays alive for its original base code.
    const auto deleted = characters.Remove(serial);
    if (!deleted) return;
    ApplyStyleChoice(deleted->OriginalBaseCode());
    notices.Add(OnDeleteCharacterInventoryInfo, serial, itemCode);
}

std::uint32_t CharacterInventory::HeroCount() const
{
    // Whatever isn't a monster counts as a hero here, avatars included.
    return static_cast<std::uint32_t>(
        std::ranges::count_if(characters, [](const auto& entry) { return !entry.second->IsMonster(); }));
}

std::uint32_t CharacterInventory::MonsterLimit()
{
    return GameSettingsHelper::DefaultLimitMonster + YondelFacilityInstallModel::Get().MonsterWarehousExpansion();
}

CharacterInfos CharacterInventory::GetMonsters() const
{
    CharacterInfos monsters;
    for (const auto& [serial, character] : characters)
        if (character->IsMonster()) monsters.push_back(character);
    return monsters;
}

// The rarity is a lower bound: with copies of rarity 3, 4 and 5, asking for 4 returns the last
// two.
CharacterInfos CharacterInventory::FindCharactersByRarity(std::uint64_t baseCode, std::int32_t rarity) const
{
    CharacterInfos found = FindCharacterByBaseCode(baseCode);
    std::erase_if(found, [&](const auto& character) { return character->Data()->rarity < rarity; });
    return found;
}

bool CharacterInventory::HasRarityCharacter(std::uint32_t rarity) const
{
    return std::ranges::any_of(characters, [&](const auto& entry) {
        const auto data = entry.second->Data();
        // The two rarities differ in signedness. A plain comparison would turn a negative value
        // into a huge one.
        return data && std::cmp_greater_equal(data->rarity, rarity);
    });
}

std::uint32_t CharacterInventory::GetPossessionCountByRarity(std::uint64_t itemCode) const
{
    // Counts the owned characters with the same base code and at least the rarity of the given
    // one. Other kinds of item, and codes without data, count as 0.
    const auto kind = DataUtility::ToCodeToken(itemCode);
    if (kind != enum_item_code_token::character && kind != enum_item_code_token::monster) return 0;
    const auto data = CharacterTableHelper::GetCharacterData(itemCode);
    return data ? static_cast<std::uint32_t>(FindCharactersByRarity(data->baseCharacterCode, data->rarity).size()) : 0;
}

Shared<CharacterInventoryInfo> CharacterInventory::GetAvatar(std::optional<std::int32_t> species) const
{
    for (const auto& [serial, character] : characters) {
        const auto data = character->Data();
        // Without a species the first avatar in the records is returned. IsAvatar comes first, so
        // that the species is read only from an avatar's data.
        if (CharacterTableHelper::IsAvatar(data) && (!species || data->species == *species)) return character;
    }
    return {};
}

// Finds the person whose look the character currently wears. Both output parameters keep the
// caller's values when nothing suitable is found, so the caller must set its defaults beforehand.
void CharacterInventory::ReplaceWithInventoryPerson(std::uint32_t series, Row<PersonTableData>& originPersonData,
    std::optional<std::uint32_t>& originDefaultModelId) const
{
    const auto character = GetCharacterFromSeries(series);
    if (!character) return;
    const std::uint64_t uniform = character->Avatar(enum_avatar_index::uniform);
    // No uniform is worn, so the character looks like itself.
    if (uniform == 0) {
        originPersonData = character->Data()->personData;
    } else if (DataUtility::ToCodeToken(uniform) == enum_item_code_token::character) {
        // The uniform slot can also hold the code of a character, whose look is then borrowed
        // unless that character is marked ungetable.
        const auto worn = CharacterTableHelper::GetCharacterData(uniform);
        if (worn && !worn->ungetable) originPersonData = worn->personData;
    } else if (const auto costume = CostumeTableHelper::GetData(uniform)) {
        // A costume's model may belong to a person. If not, only the model id is handed back and
        // the person stays as it was.
        if (const auto person = PersonTableHelper::GetPersonDataByModelId(costume->modelId))
            originPersonData = person;
        else
            originDefaultModelId = costume->modelId;
    }
}

bool CharacterInventory::IsEvolvableCharacter(std::uint32_t serial) const
{
    const auto character = characters.Find(serial);
    const auto data = character ? character->Data() : nullptr;
    if (!data) return false;
    // A character without an evolution gets an empty record here, which the check for code 0 turns
    // into a refusal.
    const CharacterData::Evolution& evolution = OrEmpty(data->evolution);
    if (evolution.characterCode == 0 || std::cmp_less(character->Level, evolution.releaseLevel)) return false;
    const auto isOwned = [&](const EvolutionCostData& cost) {
        // The campaign rate for character evolution applies to gold alone; other materials are
        // needed in full.
        const std::uint32_t needed = DataUtility::IsGold(cost.itemCode)
                                         ? CampaignModel::Get().GetCapmaignRateAppliedValue(
                                               cost.count, CampaignType::CharacterEvolution, data->baseCharacterCode)
                                         : cost.count;
        return ItemInventoryModel::Get().GetPossessionCount(cost.itemCode) >= needed;
    };
    // If no costs are listed, all_of is true and the level alone decides.
    return std::ranges::all_of(EvolutionCostTableHelper::GetEvolutionCostItems(evolution.evolutionCostCode), isOwned);
}

bool CharacterInventory::CheckExistBeastFloorOwner() const
{
    return HasCharacterByBaseCode(GameSettingsHelper::YondelFacilityBeastFloorOwnerCharaCode);
}

bool CharacterInventory::HaveNotOriginalCharacter(std::uint64_t originalBaseCode) const
{
    // True as soon as one owned style has a base code other than the original's; owning just the
    // original isn't enough.
    return std::ranges::any_of(FindCharactersByOriginalBaseCode(originalBaseCode),
        [&](const auto& style) { return style->BaseCharacterCode() != originalBaseCode; });
}

// Returns 0 if no style is current. Although const, it also repairs the records: if the styles
// with serials 3 and 8 are both marked and 3 is found first, it returns 3 and unmarks 8.
std::uint32_t CharacterInventory::GetCurrentStyleCharacterSerial(std::uint64_t originalBaseCode) const
{
    std::uint32_t current = 0;
    for (const auto& style : FindCharactersByOriginalBaseCode(originalBaseCode)) {
        if (!style->IsCurrentStyle) continue;
        if (current == 0)
            current = style->Serial;
        else
            style->IsCurrentStyle = false; // only one style can be the current one
    }
    return current;
}

void CharacterInventory::ChangeCurrentStyle(std::uint32_t serial)
{
    // An unknown serial leaves both the records and the saved choice alone.
    const auto chosen = characters.Find(serial);
    if (!chosen) return;
    for (const auto& style : FindCharactersByOriginalBaseCode(chosen->OriginalBaseCode())) {
        style->IsCurrentStyle = style == chosen;
        // The other styles are saved as 0, so the former choice can't win when ApplyStyleChoice
        // reads the keys again.
        MyPlayerPrefs::SetInt(StyleKey(style->Serial), style->IsCurrentStyle ? 1 : 0);
    }
}

// Restores the saved choice for one group of styles. If none is saved, existing marks are kept,
// and the first style becomes current only when no mark is left. That fallback isn't saved, so it
// doesn't count as the player's choice later.
void CharacterInventory::ApplyStyleChoice(std::uint64_t originalBaseCode)
{
    const CharacterInfos styles = FindCharactersByOriginalBaseCode(originalBaseCode);
    // The first style with a saved 1 wins.
    const auto chosen = std::ranges::find_if(
        styles, [](const auto& style) { return MyPlayerPrefs::GetInt(StyleKey(style->Serial)) == 1; });
    if (chosen != styles.end())
        for (const auto& style : styles) style->IsCurrentStyle = style == *chosen;
    // The player may have chosen no style yet, or may no longer have the chosen one.
    if (!styles.empty() && GetCurrentStyleCharacterSerial(originalBaseCode) == 0) styles.front()->IsCurrentStyle = true;
}

// Changes the message itself, before it becomes a record. Unlike UpdateCharacterInfos it doesn't
// check for command characters first.
void CharacterInventory::ConvertCharacterInfoName(characterinformation_struct& info)
{
    info.name = UITextAnalysis::Analysis(info.name);
}

void CharacterInventory::ConvertCharacterInfoNames(std::vector<characterinformation_struct>& infos)
{
    for (characterinformation_struct& info : infos) ConvertCharacterInfoName(info);
}

void CharacterInventory::RequestUpdateAvatar(std::uint32_t serial, const std::vector<std::uint64_t>& avatar)
{
    SendAndWait<A2C_response_update_avatar>(C2A_request_update_avatar{serial, avatar}, AnyUpdate);
}

void CharacterInventory::RequestUpdateCharacterName(std::uint32_t serial, const std::string& name)
{
    // Only sends the request; the name in the records isn't touched here.
    Sender().Send(C2A_request_change_character_name{serial, name});
}

} // namespace yondel
