/*
 * Fills the master data for character windows and gives tests short calls to own characters and
 * open the window. The constructor registers the windows and sets the tables, so a test can begin
 * with Have to send its characters, then look them up with Owned or call OpenWindow.
 */
#pragma once
#include "characters/character_inventory_info.h"
#include "characters/menu/character_window.h"
#include "characters/register.h"
#include "items/testing/item_stage.h"

namespace yondel {

/// For tests of windows that show characters: two forms of a hero, a second hero, and a monster.
struct CharacterStage : ItemStage {
    // The rows built below take two values from the digits: the last two are the rarity and the
    // two before them the base character code. Ann's 103 gives base 1 and rarity 3, grownAnn's 104
    // base 1 and rarity 4, the wolf's 301 base 3 and rarity 1.
    static constexpr std::uint64_t ann = 60'000'000'103, grownAnn = ann + 1, bob = 60'000'000'203,
                                   wolf = 61'000'000'301, annsAnima = 62'000'000'001, leaf = 2'000'000'001;

    CharacterStage()
    {
        RegisterCharacterWindows();
        const auto row = [this](std::uint64_t code, std::string_view name, int species, int attribute,
                             std::uint64_t next) {
            return Entry<std::uint64_t, CharacterData>{
                code, {.code = code,
                          .baseCharacterCode = code / 100 % 100,
                          .name = name,
                          .species = species,
                          .rarity = int(code % 100),
                          .evolution = master.One(CharacterData::Evolution{next, 2, 1}),
                          .limitBreakTableCode = 1,
                          .attribute = attribute,
                          .glowCode = 1,
                          .expCode = 1,
                          .statusParam = master.One(CharacterData::StatusParam{.hp = 100, .intellect = 100}),
                          .buildupEffectCode = 1}};
        };
        // Only the first form of Ann has a next form; the other three rows carry 0 there.
        master.Set(&YondelDatabase::CharacterTable, {row(ann, "Ann", 1, 3, grownAnn), row(grownAnn, "Ann", 1, 3, 0),
                                                        row(bob, "Bob", 2, 2, 0), row(wolf, "Wolf", 20, 2, 0)});
        master.Set(&YondelDatabase::CharacterGlowTable,
            {{1, master.Entries<std::uint32_t, CharacterGlowData>(
                     {{1, {.glowHp = 1}}, {2, {.glowHp = 2}}, {3, {.glowHp = 3}}, {4, {.glowHp = 4}}})}});
        // The last column rises by 100 per level, in step with the experience that Character
        // computes.
        master.Set(&YondelDatabase::CharacterExpTable,
            {{1, master.Entries<std::uint32_t, CharacterExpData>(
                     {{1, {1, 1, 100, 0}}, {2, {1, 2, 100, 100}}, {3, {1, 3, 100, 200}}, {4, {1, 4, 100, 300}}})}});
        master.Set(&YondelDatabase::LimitBreakTable,
            {{1, master.Entries<std::uint32_t, LimitBreakData>({{0, {1, 0, 3, 10, 12345}}, {1, {1, 1, 4, 0, 0}}})}});
        master.Set(
            &YondelDatabase::EvolutionCostTable, {{1, master.Rows<EvolutionCostData>({{1, leaf, 2}, {1, gold, 500}})}});
        // The evolution cost above names leaf, so it gets an item row as well.
        master.Set(&YondelDatabase::StackedItemTable, {{leaf, {.id = leaf}}});
        master.Set(&YondelDatabase::BuildupEffectTable, {{1, {.code = 1}}});
        // The filter model is shared through Get, so a filter set by an earlier test would
        // otherwise carry over.
        InventoryFilterModel::Get().Character = {};
    }

    static characterinformation_struct Character(
        std::uint32_t serial, std::uint64_t code, std::uint32_t level = 2, std::uint32_t status = 0)
    {
        // Level 2 comes with 100 experience and level 1 with 0. The level must be at least 1, or
        // the unsigned subtraction wraps around.
        return {.serial = serial, .code = code, .level = {level, (level - 1) * 100}, .statusflag = status};
    }
    void Have(const std::vector<characterinformation_struct>& characters)
    {
        // Delivers the characters as an inventory message, with the flag that names its character
        // part.
        Receive(
            A2C_update_inventory{{.flag = ItemInventoryModel::Characters, .character = {.characters = characters}}});
    }
    static Shared<CharacterInventoryInfo> Owned(std::uint32_t serial)
    {
        return ItemInventoryModel::Get().GetCharacterFromSerial(serial);
    }
    CharacterWindow& OpenWindow() { return Open<CharacterWindow>(WindowIndex::CharacterWindow); }
    bool IsEnabled(std::string_view button) { return Get<UIButton>(button).Enabled(); }
};

} // namespace yondel
