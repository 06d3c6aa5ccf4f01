#pragma once
#include "battle/formations/battle_formation_model.h"
#include "battle/formations/register.h"
#include "characters/testing/character_stage.h"
#include "protocol/battle.h"

namespace yondel {

/// Fixture for tests of teams. A character's serial is a letter, and a team is written as "AB*-W--": `-` is an empty
/// slot, and the star follows the leader. The heroes are A to E, from the strongest to the weakest; D is another style
/// of C, and E a healer. V and W are two monsters of the same kind, stronger than all heroes.
struct FormationStage : CharacterStage {
    static constexpr std::uint64_t wedge = 110, wall = 201; // formations of the groups 1 and 2
    static constexpr std::uint64_t CodeOf(char letter)
    {
        return letter >= 'V' ? 61'000'000'000 + 'V' * 100 + 3 : 60'000'000'003 + letter * 100;
    }

    FormationStage()
    {
        RegisterFormationWindows();
        const auto row = [this](char letter, int hp, int attribute, std::uint32_t role = 0) {
            return Entry<std::uint64_t, CharacterData>{CodeOf(letter),
                {.code = CodeOf(letter),
                    .baseCharacterCode = std::uint64_t(letter),
                    .name = "Somebody",
                    .rarity = 3,
                    .limitBreakTableCode = 1,
                    .attribute = attribute,
                    .roll = role,
                    .colosseumCost = 4,
                    .glowCode = 1,
                    .expCode = 1,
                    .statusParam = master.One(CharacterData::StatusParam{.hp = std::uint32_t(hp), .intellect = 100}),
                    .originalBaseCode = letter == 'C' || letter == 'D' ? std::uint64_t('C') : 0}};
        };
        master.Set(&YondelDatabase::CharacterTable, {row('A', 900, 1), row('B', 800, 1), row('C', 700, 2),
                                                        row('D', 600, 2), row('E', 500, 3, 5), row('V', 1000, 3)});
        master.Set(
            &YondelDatabase::BattleFormationTable, {{wedge, {.code = wedge, .name = "Wedge Lv10", .formationGroup = 1}},
                                                       {wall, {.code = wall,
                                                                  .name = "Wall",
                                                                  .evolutionCostItem = leaf,
                                                                  .evolutionCostItemCount = 2,
                                                                  .evolutionCostGoldCount = 1000,
                                                                  .formationGroup = 2}}});
        std::vector<characterinformation_struct> all;
        for (const char letter : std::string_view("EDCBAVW")) all.push_back(Character(letter, CodeOf(letter), 1));
        Have(all);
        BattleFormationModel::Get();
    }

    static battleformation_struct Struct(std::string_view text, std::uint32_t id = 1)
    {
        battleformation_struct team{id, wedge};
        for (const char sign : text) {
            if (sign == '*')
                team.leader_serial = team.slots.back().serial;
            else
                team.slots.push_back({id, std::uint32_t(team.slots.size() + 1), sign == '-' ? 0u : sign});
        }
        return team;
    }
    static BattleFormationTeam Team(std::string_view text, std::uint32_t maxMember = 0)
    {
        return {Struct(text), maxMember};
    }
    static BattleFormation Teams(std::initializer_list<std::string_view> texts, std::uint32_t maxMember = 0)
    {
        std::vector<battleformation_struct> teams;
        for (const std::string_view text : texts) teams.push_back(Struct(text, std::uint32_t(teams.size() + 1)));
        return {maxMember, 1, teams};
    }
    static std::string Written(const BattleFormationTeam& team)
    {
        std::string text;
        for (const auto& slot : team.FormationSlots) {
            text += slot.IsEmpty() ? '-' : char(slot.Serial);
            if (team.IsLeader(slot)) text += '*';
        }
        return text;
    }
    void HaveTeams(std::initializer_list<std::string_view> texts, std::uint32_t activeId = 1)
    {
        Receive(A2C_update_battleformation{activeId, Teams(texts).GetBattleFormationStructs()});
    }

    RegulationTeamTableData Rule(std::uint64_t id, RegulationCategoryType category,
        std::initializer_list<std::uint64_t> values, std::uint32_t limitedType = 0)
    {
        return {.regulationId = id,
            .limitedType = limitedType,
            .category = std::uint32_t(category),
            .argument = master.Rows<std::uint64_t>(values)};
    }
    /// Closes the message that is being shown and returns its text key; empty without a message.
    std::string Told()
    {
        Frames(3);
        const std::string key = DialogKey();
        if (!key.empty()) Answer();
        return key;
    }
};

} // namespace yondel
