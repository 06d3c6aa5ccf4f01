/*
 * Manages the player's defence and attack teams. Defence teams travel to the server through
 * SendDefenseDecks, both on entry and after editing, and DefenseTeam changes only when the
 * server's answer arrives. The attack team lives in AttackFormation, is made on first use and is
 * sent only with the answer that starts a battle. ParticipatedCharacaterList ties the two battle
 * steps together: its characters are left out of recommendations and block the start.
 */
#include "modes/war_models.h"

#include "battle/formations/recommended_formations.h"
#include "characters/character_inventory_info.h"
#include "field/objects/field_manager.h"
#include "modes/shared/owned_characters.h"
#include "protocol/war.h"
#include "ui/dialog/notices.h"

namespace yondel {

void WarModel::SetDefenseTeam(const std::vector<war_battle_defense_deck_struct>& decks)
{
    // Keeps the formation that was active in the replaced team, or 0 if there was none, because
    // the decks from the server carry no such choice.
    DefenseTeam = BattleFormation(DefenseTeam ? DefenseTeam->ActiveFormationId : 0, decks);
}

void WarModel::RequestEntry()
{
    SendDefenseDecks(BattleFormation(
        0, 1, RecommendedFormations::AutoCreateRecommandBattleFormationByBP(DefenseDeckCountMax(), false)));
}

void WarModel::RequestEditDefenseTeamDeck()
{
    const std::optional<BattleFormation>& edited = *EditDefenseTeam;
    if (!edited) return;
    // The draft learns what is being sent before the request goes out; the handler of the reply
    // settles it with Answer.
    EditDefenseTeam.Send(edited);
    SendDefenseDecks(*edited);
}

void WarModel::SendDefenseDecks(const BattleFormation& formation)
{
    // Teams without characters are sent as empty ones: the server decides whether that is allowed.
    C2A_request_war_update_defense_deck request;
    for (std::uint32_t i = 0; i < DefenseDeckCountMax(); ++i) {
        // The entry is added before the team is looked up, so the position in the list stays the
        // team's number. With three decks allowed and only team 0 present, the request holds one
        // filled deck and two empty ones.
        war_battle_defense_deck_struct& deck = request.deck_data.emplace_back();
        const BattleFormationTeam* team = formation.Team(int(i));
        if (!team) continue;
        for (const BattleFormationSlot& slot : team->FormationSlots) deck.character_serial.push_back(slot.Serial);
        deck.leader_serial = team->LeaderSerial;
        deck.formation_code = team->FormationCode;
    }
    deckUpdate.Send(request);
}

void WarModel::OnRecvResponseWarUpdateDefenseDeck(const A2C_response_war_update_defense_deck& reply)
{
    deckUpdate.End();
    EditDefenseTeam.Answer(reply.result == enum_result_state::success);
    if (reply.result == enum_result_state::success) {
        // Entering the war uses this same message, so an accepted deck also means that the player
        // has entered.
        IsEntried = true;
        SetDefenseTeam(reply.deck_data);
    } else {
        Tell(reply.result == enum_result_state::error_war_not_season ? "DIC_WAR_DEFENSE_DECK_SV_ERROR_NOT_SEASON"
                                                                     : "DIC_WAR_DEFENSE_DECK_SV_ERROR");
    }
    // After a refusal DefenseTeam is still the old one, so the draft is given the last team that
    // the server accepted.
    EditDefenseTeam.Take(DefenseTeam);
    OnUpdateDefenseDeck();
}

bool WarModel::IsCharacterUsed(std::uint32_t serial) const
{
    // Serial 0 marks an empty slot, which must not count as a used character.
    return serial != 0 && std::ranges::count(ParticipatedCharacaterList, serial) != 0;
}

BattleFormation WarModel::GetAttackFormation()
{
    if (!AttackFormation) {
        const std::uint32_t pattern = OrEmpty(WarData).recommendFormationDeckCode;
        auto team = RecommendedFormations::GetRecommendFormationOrigin(pattern, ParticipatedCharacaterList, 1);
        // If no team comes of the search with the participated characters, a second one is made
        // with an empty list. If that fails too, nothing is stored and the next call tries again.
        if (!team) team = RecommendedFormations::GetRecommendFormationOrigin(pattern, {}, 1);
        if (!team) return {};
        AttackFormation = BattleFormation(0, 1, std::vector{*team});
    }
    AttackFormation->ActiveFormationId = 1;
    // Done on each call, not just on creation, since characters can be lost while the formation is
    // kept.
    if (BattleFormationTeam* team = AttackFormation->GetActiveFormation()) EmptySlotsOfLostCharacters(*team);
    return *AttackFormation;
}

bool WarModel::SetRecommandTeamDeck()
{
    // This call also creates AttackFormation if needed, which the next line relies on. That line
    // edits the stored formation, as GetAttackFormation returns a copy.
    if (!GetAttackFormation().GetActiveFormation()) return false;
    BattleFormationTeam& team = *AttackFormation->GetActiveFormation();
    auto members = StrongestCharacters();
    std::erase_if(members, [this](const auto& one) { return IsCharacterUsed(one->Serial); });
    const auto leader = std::ranges::find_if(members, [](const auto& one) { return !one->IsMonster(); });
    if (leader == members.end()) {
        team.RemoveTeamExceptLeader();
        return false;
    }
    // Moves the first character that isn't a monster to the front and keeps the order of the rest:
    // monster A, monster B, hero C, hero D becomes C, A, B, D.
    std::rotate(members.begin(), leader, leader + 1);
    battleformation_struct next{team.FormationId, team.FormationCode, members.front()->Serial};
    // Slots are numbered from 1, and those left over get serial 0. With five slots and three
    // characters, slots 4 and 5 are emptied.
    for (std::uint32_t i = 0; i < team.FormationSlots.size(); ++i)
        next.slots.push_back({team.FormationId, i + 1, i < members.size() ? members[i]->Serial : 0});
    team.Update(next, true, true);
    return true;
}

bool WarModel::RequestStartBattle(enum_response_war_team_confirm::type answer)
{
    // Declining goes through the field manager and needs no team, so it is handled before the team
    // is checked.
    if (answer == enum_response_war_team_confirm::cancel) {
        FieldManager::VisitBattle(FieldManager::VisitMode::Decline);
        return true;
    }
    const BattleFormation formation = GetAttackFormation();
    const BattleFormationTeam* team = formation.GetActiveFormation();
    if (!team) return false;
    if (std::ranges::any_of(team->GetCharacters(), [this](std::uint32_t serial) { return IsCharacterUsed(serial); })) {
        Tell("DIC_WAR_MEMBER_LIST_DIALOG_CHARA_UESED");
        return false;
    }
    // SendOrTell blocks further taps: each of these messages starts a battle, and the number of battles is limited.
    startRequest.SendOrTell(C2A_response_war_team_confirm{std::uint32_t(answer), team->GetBattleFormationStruct()});
    return true;
}

} // namespace yondel
