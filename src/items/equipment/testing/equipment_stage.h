/*
 * Builds the master data and the inventory that equipment tests run against, on top of ItemStage.
 * The constructor fills the tables and settings, then delivers one character in an inventory
 * update. Tests read that character through Hero and Sword, and move the server clock with
 * BeginCampaign and EndCampaign. The tables refer to each other by number, so a changed item, slot
 * or effect code has to be followed through all of them.
 */
#pragma once
#include "core/game_time.h"
#include "items/testing/item_stage.h"
#include "ui/widgets.h"
#include "ui/window/communication_waiting.h"

namespace yondel {

/// For tests of what a character wears: a hero with a sword and a shield, and this board on each.
///     centre - 1 - 2 (special) - 4        1, 2 and 3 cost 100, 200 and 300 gold and a red rune;
///            \ 3 - - - - - - - / \ 5      4 costs 400 and two blue ones; 5 awakens; 6 hangs from 5.
struct EquipmentStage : ItemStage {
    static constexpr std::uint64_t ann = 60'000'000'103, sword = 1'000'000'001, rareSword = 1'000'000'002,
                                   plainSword = 1'000'000'003, shield = 1'000'000'011, redRune = 5'000'000'001,
                                   blueRune = 5'000'000'002, seal = 8'000'000'001, beastSeal = 8'000'000'002,
                                   wolf = 61'000'000'103;
    static constexpr std::uint32_t serial = 7, campaignCode = 9;

    EquipmentStage()
    {
        SetItems();
        SetBoard();
        // Both share base character 1, which each item of SetItems names as its
        // equipBaseCharacterCode.
        master.Set(&YondelDatabase::CharacterTable,
            {{ann, {.code = ann, .baseCharacterCode = 1}}, {wolf, {.code = wolf, .baseCharacterCode = 1}}});
        // The last two settings repeat seal and beastSeal as text, so a change to those constants
        // belongs here too.
        master.Settings({{"AUXILIARY_EQUIPMENT_INDEX_LIMIT", "3"}, {"TUTORIAL_HIGH_RARITY_CHECK", "9"},
            {"EQUIP_LIMITBREAK_PROTECTION_ITEM_CODE", "8000000001"},
            {"EQUIP_LIMITBREAK_BEASET_PROTECTION_ITEM_CODE", "8000000002"}});
        Wear({{.itemcode = sword}, {.itemcode = shield}});
    }
    // The clock is a shared instance, so a time set by a campaign test would otherwise carry over
    // into the next test.
    ~EquipmentStage() override { ServerClock::GetInstance().Reset(); }

    // Either character arrives under serial 7, which is how Hero finds it again. The order of the
    // list matters: Sword reads index 0, so the piece it should return has to come first.
    void Wear(const std::vector<equip_item_struct>& worn, std::uint64_t character = ann)
    {
        Receive(A2C_update_inventory{{.flag = ItemInventoryModel::Characters,
            .character = {.characters = {{.serial = serial, .code = character, .equipment = worn}}}}});
    }
    static Shared<CharacterInventoryInfo> Hero() { return ItemInventoryModel::Get().GetCharacterFromSerial(serial); }
    static Shared<EquipmentInventoryInfo> Sword() { return Hero()->EquipmentInventoryInfos().at(0); }
    // Slot codes can serve as bit numbers here because SetBoard gives each slot its own code as
    // saveBitPosition. All the bits go into one 64-bit word.
    static equipboardslot_struct Opened(std::initializer_list<int> slotCodes)
    {
        std::uint64_t word = 0;
        for (const int code : slotCodes) word |= Bit(code);
        return {.normal = {word}};
    }

    /// The campaign halves the price and runs until EndCampaign.
    void BeginCampaign(CampaignType type)
    {
        // A millisecond is 10'000 ticks, so one hour becomes 36'000'000'000. The dates in the
        // table are nine hours ahead of the plain time that ServerClock is given; both have to
        // keep that distance, or the schedule no longer surrounds now.
        const auto date = [](std::int64_t time) { return Date{Date::ticksAt1970 + (time + 9 * hour) * 10'000}; };
        master.Set(&YondelDatabasePartial::CampaignTable, {{campaignCode, type, 50, 0}});
        master.Set(&YondelDatabasePartial::CampaignScheduleTable, {{campaignCode, date(now - hour), date(now + hour)}});
        ServerClock::GetInstance().Set(now);
    }
    // The schedule ends one hour after now, so two hours later lies beyond it.
    static void EndCampaign() { ServerClock::GetInstance().Set(now + 2 * hour); }

    bool IsEnabled(std::string_view button) { return Get<UIButton>(button).Enabled(); }
    /// Closes the notice that is open, if any, and returns the key of its text.
    std::string Read()
    {
        const std::string key = DialogKey();
        if (!key.empty()) Answer();
        return key;
    }
    void LoseConnection()
    {
        server.HangUp();
        Exchange();
    }

private:
    static constexpr std::int64_t now = 1'700'000'000'000, hour = 3'600'000;

    void SetItems()
    {
        // The model comes from the last two digits of the code: rareSword gets 2 and the shield
        // 11. The plain sword would get 3 but is given 1, so it shares the model of the sword.
        // Every item uses board 1, the only one that SetBoard creates.
        const auto item = [this](std::uint64_t code, std::string_view name, int rarity, std::uint8_t slot, int attack) {
            return Entry<std::uint64_t, ItemData>{
                code, {.code = code,
                          .name = name,
                          .modelId = code == plainSword ? 1 : std::uint32_t(code % 100),
                          .rarity = rarity,
                          .baseParam = &*master.One(ArmorParam{.atk = attack}),
                          .enhance = &*master.One(ItemData::Enhancement{.maxLv = 4, .equipmentBoardCode = 1}),
                          .sellable = code != shield,
                          .equipSlot = slot,
                          .equipBaseCharacterCode = 1,
                          .defaultAwakeLevel = 3,
                          .isVisibleLimitBreakIcon = true}};
        };
        master.Set(
            &YondelDatabase::ItemTable, {item(sword, "Sword", 2, 0, 100), item(rareSword, "Rare", 4, 0, 130),
                                            item(plainSword, "Plain", 1, 0, 10), item(shield, "Shield", 2, 1, 0)});
        master.Set(&YondelDatabase::StackedItemTable,
            {{redRune, {.id = redRune, .name = "Red", .category = StackItem::Category::Rune}},
                {blueRune, {.id = blueRune, .name = "Blue", .category = StackItem::Category::Rune}}});
        master.Set(&YondelDatabasePartial::AuxiliaryEquipmentRateTable, {{1, 0.25f}, {4, 0.5f}});
    }

    void SetBoard()
    {
        using Type = EquipmentBoardEffectData::EffectType;
        // Price, effect and bit all follow from the code: slot 3 costs 300 and one red rune, leads
        // to effect 3 and is saved in bit 3. Parent 0 is the centre.
        const auto slot = [this](std::uint32_t code, std::initializer_list<std::uint32_t> parents) {
            return EquipmentBoardData{.slotCode = code,
                .slotType = 32001,
                .parentSlotCodeList = master.Rows<std::uint32_t>(parents),
                .itemUpgradePrice = code * 100,
                .materialItemList =
                    master.Rows<MaterialItem>({code == 4 ? MaterialItem{blueRune, 2} : MaterialItem{redRune, 1}}),
                .effectCode = code,
                .saveBitPosition = code};
        };
        // Slot 4 is listed before its parents 2 and 3, so the order of the rows isn't an order in
        // which slots can be opened.
        master.Set(&YondelDatabase::EquipmentBoardTable,
            {{1, master.Rows<EquipmentBoardData>({slot(4, {2, 3}), slot(1, {0}), slot(2, {1}), slot(3, {0}),
                     slot(5, {4}), slot(6, {5}), slot(7, {0})})}}); // slot 7 has no effect
        // The key is matched with the effectCode of a slot, although the row keeps it in
        // equipmentBoardCode. The row's own effectCode names the effect: slot 1 leads to key 1,
        // and so to effect 2 with a value of 12.9.
        const auto effect = [](std::uint32_t key, std::uint32_t code, float value, Type type = Type::Normal) {
            return EquipmentBoardEffectData{
                .equipmentBoardCode = key, .effectCode = code, .effectValue = value, .effectType = type};
        };
        master.Set(&YondelDatabase::EquipmentBoardEffectTable,
            {effect(1, 2, 12.9f), effect(2, 101, 10, Type::Special), effect(3, 101, 10), effect(4, 301, 5),
                effect(5, 0, 3, Type::Awakening), effect(6, 106, 50)});
    }
};

} // namespace yondel
