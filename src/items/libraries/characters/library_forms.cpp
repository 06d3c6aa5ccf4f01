/*
 * Builds the forms in which a library entry can be shown, from master data and, where the player
 * owns the character, from the owned one. RowsOf picks and sorts the rows, GrownForm turns each
 * into a character at its highest level, and DressLike adds looks and weapons for heroes. Of then
 * fills both lists and chooses the form to start with.
 */
#include "items/libraries/characters/library_forms.h"

#include "characters/character_display.h"
#include "core/containers.h"
#include "field/scene/dummy_records.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/character_table_helper.h"
#include "protocol/structs.h"

namespace yondel {

namespace {

using Character = LibraryForms::Character;

std::int32_t RarityOf(const Character& character) { return OrEmpty(character->Data()).rarity; }

/// Gives the form the looks of the player's own character, and the best weapons that the player has for it.
void DressLike(characterinformation_struct& form, const CharacterInventoryInfo& owned)
{
    // An empty slot counts as rarity 0, so a weapon of any higher rarity fills it.
    const auto rarityOf = [](const Shared<EquipmentInventoryInfo>& item) {
        return item ? OrEmpty(item->Data()).rarity : 0;
    };
    // The whole avatar is copied first, since the weapons and the uniform below overwrite parts of
    // it.
    form.avatar = owned.CloneAvatars();
    for (const std::uint8_t slot : {std::uint8_t{0}, std::uint8_t{1}}) {
        const auto selectable = ItemInventoryModel::Get().GetCharacterSelectableEquipment(owned, slot, false);
        // Only a strictly rarer weapon replaces the equipped one: with rarity 4 equipped, another
        // 4 is ignored and a 5 is taken.
        const auto best = std::ranges::max_element(selectable, {}, rarityOf);
        if (best != selectable.end() &&
            rarityOf(ItemInventoryModel::GetCharacterEquipedItem(owned, slot)) < rarityOf(*best))
            form.avatar[slot == 0 ? enum_avatar_index::slot1 : enum_avatar_index::slot2] = (*best)->ItemCode;
    }
    form.avatar[enum_avatar_index::uniform] = 0;
}

Character GrownForm(const CharacterData& data, bool isHero)
{
    characterinformation_struct form =
        DummyRecords::MakeDummyCharacter(data.code, static_cast<std::uint32_t>(data.gender));
    // A maxLevel of 0 still gives level 1.
    form.level.level = static_cast<std::uint32_t>(std::max(data.maxLevel, 1));
    if (const auto owned = ItemInventoryModel::Get().GetCharacterFromBase(data.baseCharacterCode)) {
        // With the owned serial the preview can find the player's own character again.
        form.serial = owned->Serial;
        if (isHero && data.gender == GENDER::UNDECIDED) form.name = owned->Name;
        if (isHero) DressLike(form, *owned);
    }
    return Character::Make(form);
}

/// The character's rows in the master data, only the first one of each rarity.
std::vector<Row<CharacterData>> RowsOf(const CharacterLibraryData& entry)
{
    const std::int32_t first = CharacterTableHelper::GetFirstRarityByBaseCode(entry.Code());
    auto rows = CharacterTableHelper::GetByBaseCharacterCodes(entry.Code());
    // A hero keeps its first rarity in any case, and others only if positive and not ungetable.
    // With first rarity 3 and an ungetable 5, the rows 3, 4 and 5 leave 3 and 4.
    std::erase_if(rows, [&](Row<CharacterData> row) {
        return entry.IsHero() ? row->rarity != first && (row->rarity <= 0 || row->ungetable) : row->rarity <= 0;
    });
    return SortedBy(Distinct(rows, [](Row<CharacterData> row) { return row->rarity; }), &CharacterData::rarity);
}

} // namespace

LibraryForms LibraryForms::Of(const CharacterLibraryData& entry, std::int32_t targetRarity)
{
    LibraryForms forms;
    // A monster with rows 1, 2 and 3 and Rarity 2 gets 1 and 2 in `listed`, but all three in
    // `all`.
    for (const auto row : RowsOf(entry)) {
        // For a monster that the player hasn't met only the first form is listed, as a silhouette.
        if (entry.IsHero() || forms.listed.empty() || std::cmp_less_equal(row->rarity, entry.Rarity))
            forms.listed.push_back(GrownForm(*row, entry.IsHero()));
        // A hero's row has just been listed, so back() is its form and both lists share it.
        forms.all.push_back(entry.IsHero()
                                ? forms.listed.back()
                                : MakeDummyCharacterInfo(row->code, static_cast<std::uint32_t>(row->gender)));
    }
    const std::int64_t wanted = entry.IsHero()                           ? std::int64_t{entry.OpenedRarity}
                                : entry.IsMonster() && targetRarity != 0 ? std::int64_t{targetRarity}
                                                                         : std::int64_t{entry.Rarity};
    // The first form is the fallback and a match replaces it: with 3, 4 and 5 listed, a wanted
    // rarity of 4 starts at 4, and 0 starts at 3.
    for (const Character& form : forms.listed)
        if (!forms.initial || RarityOf(form) == wanted) forms.initial = form;
    return forms;
}

} // namespace yondel
