/*
 * Plays the server's part in a colosseum battle by answering the game's messages and queueing
 * delayed steps in `script`. A connect request leads to a prepare request, which resets the
 * battle, then to the decks and towers, and after loading to `Turn`, which repeats itself until
 * the time is up. Cards of both sides end in `Deploy`; a deployed hero then repeats `Fight`, whose
 * blows pass through `Hit` and may reach `BreakTower`. These steps share `units` and `walks`.
 * `Finish` pays the rewards and adds the battle to `battles`, which feeds the profile and the
 * replay lists.
 */
#include "testworld/colosseum/duel_world.h"

#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/colosseum_table_helper.h"
#include "masterdata/helpers/duel_table_helper.h"
#include "net/vectors.h"
#include "protocol/battle.h"
#include "protocol/field.h"
#include "protocol/session.h"
#include "testworld/battle/battle_world.h"
#include "testworld/characters/characters_world.h"
#include "testworld/clock.h"
#include "testworld/colosseum/menus_world.h"
#include "testworld/items/purse.h"
#include "testworld/memory.h"
#include "testworld/menus/rewards_world.h"
#include "testworld/social/guild_world.h"
#include "testworld/story/quests_world.h"
#include "testworld/test_world.h"

namespace yondel {

namespace {

const WorldPiece::Joins<DuelWorld> joins;

constexpr std::uint32_t player = 1, turnSeconds = 3, deckSize = 8;
// A side tower falls to 3 blows of 100 but withstands 8 of 35 (280 of 300). `BreakTower` knows a
// main tower by its hit points, so the two tower values must differ.
constexpr std::uint32_t towerHp = 300, mainTowerHp = 1200, blow = 100, opponentsBlow = 35, shot = 100;
constexpr std::int64_t waitForPlayed = 1500; // milliseconds in which a played card may still be moved
// The codes differ even without their last two digits, and `Deck` needs that to find enough heroes
// to lend. The second numbers go into the deck text of the history only.
constexpr std::array<std::pair<std::uint64_t, std::uint64_t>, deckSize> heroes{{{60134000103, 2}, {60134000203, 1},
    {60134000303, 2}, {60134000402, 1}, {60134000505, 2}, {60134000603, 1}, {60134000704, 2}, {60134000802, 1}}};

/// The name and the contents of the only file in an uploaded form.
std::pair<std::string, std::string> FileOf(const std::string& form)
{
    // The form has to contain this field. For `filename="a.bin"` the name is a.bin; the contents
    // start after the blank line that ends the part's headers and stop at the last line break
    // followed by two dashes, so that the same characters within the file don't cut it short.
    const std::string_view mark = "name=\"replaydata\"; filename=\"";
    const std::size_t name = form.find(mark) + mark.size(), bytes = form.find("\r\n\r\n", name) + 4;
    return {form.substr(name, form.find('"', name) - name), form.substr(bytes, form.rfind("\r\n--") - bytes)};
}

} // namespace

DuelWorld::DuelWorld(TestWorld& in) : WorldPiece(in)
{
    ServeBattle();
    ServeReplays();
}

// Slots beyond the deck start again at the first hero: slot 9 has the code of slot 1, but keeps 9
// as its serial.
colosseum_characterinformation_struct DuelWorld::Character(std::uint32_t slot)
{
    const std::uint64_t code = heroes.at((slot - 1) % deckSize).first;
    return {.serial = slot,
        .code = code,
        .level = {.level = 5, .expericence = 440},
        .hp = 500,
        .avatar = LookOf(code),
        .activeskill = {BattleWorld::strike, BattleWorld::sweep}};
}

// The opponent's score is the player's plus 20, so the two are close at any score. In a guild
// battle both sides bear the player's guild, as the opponent is then a fellow member. The highest
// rank comes from the colosseum record for that one type and from the duel record for the others.
colosseum_data_struct DuelWorld::Side(bool isPlayer) const
{
    const auto record = Record(isPlayer ? player : rival);
    const auto* guild = world.Piece<GuildWorld>().GuildOf(player);
    const std::string ownGuild = guild ? guild->data.guild_name : "";
    colosseum_data_struct side{{.account_id = isPlayer ? player : rival,
        .name = isPlayer ? world.Visitor().name : "Garrick",
        .score = world.Piece<ColosseumMenusWorld>().ScoreOf(type) + (isPlayer ? 0 : 20),
        .guild = {.guild_name = isPlayer || type == enum_colosseum_type::guild ? ownGuild : "Iron Oath"},
        .highest_rank = (type == enum_colosseum_type::colosseum ? record.colosseum : record.duel).highest_rank}};
    side.characters = Deck(isPlayer);
    for (std::uint32_t slot = 1; slot <= side.characters.size(); ++slot) {
        side.usedeck.push_back({slot, slot, static_cast<std::int32_t>(CostOf(side.characters, slot))});
        // The first five cards are the four in the hand, at places 0 to 3, and the next one, at
        // place 4. `nextSlot` starts at 5 to match.
        if (slot <= 5) side.nowdeck.push_back({slot - 1, slot});
    }
    return side;
}

std::uint32_t DuelWorld::CostOf(
    const std::vector<colosseum_characterinformation_struct>& deck, std::uint32_t slot) const
{
    // The override applies to both sides and doesn't look at the deck. Other slots must lie within
    // the deck, or `at` throws.
    if (slot == 4 && fourthCost != 0) return fourthCost;
    return OrEmpty(CharacterTableHelper::GetCharacterData(deck.at(slot - 1).code)).colosseumCost;
}

/// The player's deck is the active one, filled up with heroes that the world lends.
std::vector<colosseum_characterinformation_struct> DuelWorld::Deck(bool isPlayers) const
{
    std::vector<colosseum_characterinformation_struct> deck;
    const ColosseumMenusWorld& menus = world.Piece<ColosseumMenusWorld>();
    const auto team = std::ranges::find(menus.teams, menus.activeTeam, &colosseum_team_struct::team_id);
    if (isPlayers && team != menus.teams.end())
        for (const colosseum_team_slot_struct& slot : team->slots)
            if (const auto own = world.Piece<Purse>().Character(slot.serial)) {
                // A hero of the world serves as the template: the player's own name, code, level
                // and looks replace its own, while the 500 hit points and the two skills stay, so
                // that owned and lent heroes fight alike.
                auto& card = deck.emplace_back(Character(1));
                std::tie(card.name, card.code, card.level, card.avatar) =
                    std::tie(own->name, own->code, own->level, own->avatar);
            }
    // The player borrows from slot 1 upwards, the opponent from slot 8 downwards. An own card
    // rules out one lent hero at most, so eight slots are enough to fill the deck and the loop
    // ends. A deck that is full already borrows nobody.
    for (std::uint32_t slot = 1; deck.size() < deckSize; ++slot) {
        const auto lent = Character(isPlayers ? slot : deckSize + 1 - slot);
        // Codes that differ in their last two digits alone count as the same hero: 60134000103 and
        // 60134000105 both give 601340001.
        const auto isSame = [&](const auto& card) { return card.code / 100 == lent.code / 100; };
        if (std::ranges::none_of(deck, isSame)) deck.push_back(lent);
    }
    // Own cards still have the template's serial here and lent ones may have gaps, whereas the
    // battle finds a card by its place in the deck, counted from 1.
    for (std::uint32_t serial = 0; auto& card : deck) card.serial = ++serial;
    return deck;
}

// Numbers the towers 1 to 3 for team 1 and 4 to 6 for team 2, the main tower first in each group.
// `Fight` computes its targets from this order, and the numbers must stay below `firstUnit`.
std::vector<battle_yondel_struct> DuelWorld::Towers() const
{
    std::vector<battle_yondel_struct> all;
    for (const std::uint32_t side : {1u, 2u}) {
        // Team 1 stands at negative z. The factor mirrors x as well, so tower 2 stands at x = 5
        // but tower 5 at x = -5.
        const float back = side == 1 ? -1 : 1;
        for (const Vec3 place : {Vec3(0, 0, 7.5f), Vec3(-5, 0, 6), Vec3(5, 0, 6)}) {
            const std::uint32_t hp = place.x == 0 ? mainTowerHp : towerHp;
            all.push_back({.bodycode = 20000000001,
                .level = 1,
                .baseinformation = {.battleobjectid = static_cast<std::uint32_t>(all.size() + 1),
                    .teamid = side,
                    .hp = hp,
                    .maxhp = hp,
                    .position = c3sVectorDirection(place * back, side == 1 ? 0 : 180),
                    .scale = place.x == 0 ? 0.6f : 0.4f}});
        }
        // The tower in the middle has a gun.
        all.at(all.size() - 3).parts = {
            {.equip = {.code = 21'000'470'101}, .baseinformation = {.battleobjectid = cannon + side, .teamid = side}}};
    }
    return all;
}

void DuelWorld::ServeBattle()
{
    // Duels and duel events are refused outside their hours; other types are accepted at any time.
    // The prepare message follows the answer and makes the game go on to the battle.
    const auto connect = [this](const auto& request) {
        const auto kind = static_cast<enum_colosseum_type::type>(request.type);
        const bool hasHours = kind == enum_colosseum_type::duel || kind == enum_colosseum_type::duel_event;
        if (hasHours && !DuelHours::At(DeviceNow(), kind).isOpen)
            return world.area.Send(A2C_response_colosseum_connect{enum_result_state::error_colosseum_not_season});
        world.area.Send(A2C_response_colosseum_connect{});
        world.area.Send(B2C_colosseum_initialize_prepare{});
    };
    world.On<C2A_request_colosseum_connect>(connect);
    world.On<C2A_request_colosseum_connect_setteamdata>(connect);
    world.On<C2B_request_colosseum_prepare_information>([this](const auto& request) {
        // `Side`, `Record` and `Finish` depend on this type, so it is stored before anything is
        // sent.
        type = request.colosseum_setting.colosseum_type;
        startDate = In(0);
        // Both teams start with 5 elixir. Unit numbers start again at `firstUnit`, which is
        // possible because the units and walks of the last battle are dropped as well.
        nextUnit = firstUnit, nextSlot = 5, opponentsCards = 0, elixir = {0, 5, 5}, broken = {},
        isOver = isStopped = false;
        played.clear(), units.clear(), walks.clear();
        world.area.Send(B2C_colosseum_initialize{{.instanceid = 31, .battlecode = battleCode},
            {.playerinformation = {.playerid = player, .playername = world.Visitor().name}}, startDate});
    });
    world.On<C2B_request_colosseum_matching_time>(
        [this](const auto&) { world.area.Send(B2C_response_colosseum_matching_time{30}); });
    // The player's own side is sent at once, the opponent and the towers 2.5 seconds later, as if
    // the opponent had to be found first.
    world.On<C2B_colosseum_initialize>([this](const auto&) {
        world.area.Send(B2C_send_colosseum_character_data{team, Side(true), startDate});
        world.area.Send(B2C_response_colosseum_state{2});
        script.Later(2500, [this] {
            // The towers become targets here. `Fight` and `TowersHp` look them up in `units`, so
            // they have to be there before the first turn.
            for (const auto& tower : Towers()) units[tower.baseinformation.battleobjectid] = tower.baseinformation;
            world.area.Send(B2C_response_colosseum_state{3});
            world.area.Send(B2C_response_all_character_data{Side(false)});
            world.area.Send(B2C_response_colosseum_yondels{Towers()});
        });
    });
    world.On<C2B_request_colosseum_load_end>([this](const auto&) {
        // Someone who joins late gets no countdown and half of the usual 180 seconds.
        if (isUnderWay) {
            world.area.Send(B2C_response_colosseum_start_countdown{0});
            return Turn(90);
        }
        // Sends 7 at once, 6 after one second and so on to 0 after seven seconds. The first turn
        // follows 200 milliseconds later.
        for (std::uint32_t count = 0; count <= 7; ++count)
            script.Later(
                (7 - count) * 1000, [=, this] { world.area.Send(B2C_response_colosseum_start_countdown{count}); });
        script.Later(7200, [this] { Turn(180); });
    });
    world.On<C2B_request_colosseum_set_characters>([this](const auto& request) { OnCard(request.setcharacter); });
    world.On<C2B_send_chat_message>([this](const auto& stamp) {
        world.area.Send(B2C_recv_chat_messsage{player, stamp.message});
        script.Later(800, [this] { world.area.Send(B2C_recv_chat_messsage{rival, "1"}); });
    });
    world.On<C2B_request_colosseum_time_stop>([this](const auto& request) { isStopped = request.is_stop; });
    world.On<C2B_request_colosseum_surrender>(
        [this](const auto&) { Finish(enum_colosseum_result_state::lose, enum_colosseum_result_reason::surrender); });
    world.On<C2B_request_colosseum_matching_cancel>([this](const auto&) { world.SendArea(); });
    world.On<C2B_request_return_area_server>([this](const auto&) { world.SendArea(); });
}

void DuelWorld::ServeReplays()
{
    // The gate runs its handlers one after the other, so `files` needs no lock.
    const auto files = std::make_shared<std::map<std::string, std::string>>();
    world.gate.Answer("/fileupload/upload.php", [files](const ServedRequest& request) {
        // `insert` keeps the file that is already there, so a second upload under the same name
        // changes nothing.
        files->insert(FileOf(request.body));
        return ServedAnswer{};
    });
    world.gate.Answer("/fileupload/upload/", [files](const ServedRequest& request) {
        // The part of the path after the last slash is the name under which the file was uploaded.
        const auto file = files->find(request.path.substr(request.path.rfind('/') + 1));
        return file == files->end() ? ServedAnswer{404} : ServedAnswer{200, file->second};
    });
    world.On<C2A_request_colosseum_share_update>([this](const auto& request) {
        // An unknown id marks no battle, but the request is answered all the same.
        for (auto& battle : battles)
            if (battle.id == request.history_id) battle.team1share = 1;
        world.area.Send(A2C_response_colosseum_share_update{});
    });
    world.On<C2A_request_colosseum_history_data>([this](const auto& request) {
        A2C_response_colosseum_history_data answer;
        // Lists just the battles that the player has shared. `Finish` gives its battles the replay
        // rank 1, so they appear under that rank.
        std::ranges::copy_if(battles, std::back_inserter(answer.history.history),
            [&](const auto& battle) { return battle.team1share != 0 && battle.replay_rank == request.rank_id; });
        world.area.Send(answer);
    });
}

void DuelWorld::Describe(A2C_area_initialize& area) { area.self.colosseumhistoryinfo.history = battles; }

void DuelWorld::Keep(Memory& memory) { memory.Keep("battles", battles); }

colosseum_player_rank_all_information_struct DuelWorld::Record(std::uint32_t account) const
{
    // `season` takes a battle type here, which is also what the history stores; battles of other
    // types count in neither record.
    const auto in = [=, this](std::uint32_t season, auto rankOf) {
        const ColosseumMenusWorld& menus = world.Piece<ColosseumMenusWorld>();
        const std::uint32_t score = menus.ScoreOf(season, account);
        const auto ownWins = std::ranges::count_if(battles, [=](const colosseum_history_struct& battle) {
            return battle.type == season && battle.team1result.state == enum_colosseum_result_state::win;
        });
        // The player's wins are counted in the history and their rank comes from their best score.
        // For other accounts both are derived from the score: 1550 points make 31 wins.
        const bool isOwn = account == player;
        return colosseum_player_rank_information_struct{.score = score,
            .win = isOwn ? static_cast<std::uint32_t>(ownWins) : score / 50,
            .highest_rank = OrEmpty(rankOf(isOwn ? menus.BestOf(season) : score)).id};
    };
    return {in(enum_colosseum_type::colosseum, &ColosseumRankingTableHelper::GetRankData),
        in(enum_colosseum_type::duel, &DuelRankingTableHelper::GetRankData)};
}

// One step of the battle's clock, which queues the next one itself. `secondsLeft` has to be a
// multiple of `turnSeconds`, as 180 and 90 are: the end is recognised by exactly 0, and an
// unsigned value would jump past it.
void DuelWorld::Turn(std::uint32_t secondsLeft)
{
    // Shorter than a turn, so that the opponent decides with the elixir of this turn before the
    // next one adds more.
    constexpr std::int64_t thinking = 2500;
    if (secondsLeft == 0) return OnTimeUp();
    // While the clock stands still, the same turn is tried again every half second, and neither
    // side gains elixir.
    if (isStopped) return script.Later(500, [=, this] { Turn(secondsLeft); });
    for (std::uint32_t& one : elixir) one = std::min(one + 1, 10u);
    world.area.Send(B2C_response_colosseum_battle_countdown{secondsLeft});
    world.area.Send(B2C_response_colosseum_add_elixir{elixir[1], elixir[2]});
    script.Later(thinking, [this] { PlayOpponentsCard(); });
    script.Later(turnSeconds * 1000, [=, this] { Turn(secondsLeft - turnSeconds); });
}

// The number of broken towers decides first, and only if it is equal the hit points that are left.
// A tie goes to the player: if nobody has done any damage, 1800 against 1800 is a win.
void DuelWorld::OnTimeUp()
{
    const auto judge = [this](std::uint32_t own, std::uint32_t opponents, enum_colosseum_result_reason::type reason) {
        Finish(own >= opponents ? enum_colosseum_result_state::win : enum_colosseum_result_state::lose, reason);
    };
    const std::uint32_t opponent = 3 - team;
    if (broken[team] != broken[opponent])
        return judge(broken[team], broken[opponent], enum_colosseum_result_reason::tower_count);
    judge(TowersHp(team), TowersHp(opponent), enum_colosseum_result_reason::total_hp);
}

/// The opponent plays the cards of their deck in turn, each as soon as they have the elixir for it.
void DuelWorld::PlayOpponentsCard()
{
    constexpr std::uint32_t handSize = 4;
    const std::uint32_t opponent = 3 - team, slot = opponentsCards % deckSize + 1, cost = CostOf(Deck(false), slot);
    // Nothing is changed here, so the next turn tries the same card again with more elixir.
    if (elixir[opponent] < cost) return;
    elixir[opponent] -= cost;
    // The card that follows the four in the hand once this one is replaced. The first card played
    // reports slot 6, since slot 5 moves into the hand; the fourth reports slot 1 again.
    const std::uint32_t next = (opponentsCards + handSize + 1) % deckSize + 1;
    world.area.Send(B2C_response_colosseum_enemy_set_characters{opponentsCards % handSize, {handSize, next}});
    // The cards go to the right and the left in turn, on the opponent's own half.
    Deploy(opponent, slot, Vec3(opponentsCards % 2 == 0 ? 3 : -3, 0, opponent == 1 ? -3 : 3));
    ++opponentsCards;
}

// The same message plays a card and moves one that was just played. Only the first one for a place
// costs elixir, draws a card and starts the timer; a later one merely replaces the position, and
// the timer runs on.
void DuelWorld::OnCard(const colosseum_set_character_struct& card)
{
    // `max` keeps the answer from being 0, which means success, when the battle is over but no
    // refusal is set.
    if (refusal != 0 || isOver)
        return world.area.Send(B2C_response_colosseum_set_characters{std::max(refusal, 1u), card.index});
    // This has to be asked before the next line, which creates the entry.
    const bool isMoved = played.contains(card.index);
    played[card.index] = card;
    if (!isMoved) {
        const auto deck = Deck(true);
        // Takes no more than there is, as the unsigned elixir would otherwise wrap around to a
        // huge number.
        elixir[team] -= std::min(elixir[team], CostOf(deck, card.slot_id));
        nextSlot = nextSlot % static_cast<std::uint32_t>(deck.size()) + 1;
        script.Later(waitForPlayed, [this, place = card.index] { DeployPlayed(place); });
    }
    world.area.Send(B2C_response_colosseum_set_characters{0, card.index, {4, nextSlot}});
}

void DuelWorld::DeployPlayed(std::uint32_t place)
{
    // Uses the latest position that the player chose. Taking the entry out frees the place in the
    // hand, so that the next card there counts as a new one. The entry has to exist when the timer
    // fires.
    const colosseum_set_character_struct card = played.extract(place).mapped();
    Deploy(team, card.slot_id, s3cVector(card.positions));
}

// Announces the hero at once, but puts them into `units` a second later. Until then nobody can
// strike them and they do nothing. Team 1 looks towards positive z, team 2 the other way.
void DuelWorld::Deploy(std::uint32_t teamId, std::uint32_t slot, Vec3 place)
{
    constexpr std::int64_t wait = 1000;
    const std::uint32_t unit = nextUnit++;
    const colosseum_characterinformation_struct hero = Deck(teamId == team).at(slot - 1);
    const auto position = c3sVectorDirection(place, teamId == 1 ? 0 : 180);
    world.area.Send(B2C_colosseum_create_characters{{{slot, unit, teamId, hero, position}}});
    script.Later(wait, [=, this] {
        units[unit] = {.battleobjectid = unit, .teamid = teamId, .hp = hero.hp, .position = position};
        world.area.Send(B2C_response_start_character{unit});
        Fight(unit);
    });
}

// `units` holds the goal of a walk, not the present place. A quarter of the way through the walk's
// time, the hero is a quarter of the way from `from` to the goal. The early return also keeps the
// division below from meeting a walk of no length. The unit has to be in `units`.
Vec3 DuelWorld::PlaceOf(std::uint32_t unit) const
{
    const Vec3 goal = s3cVector(units.at(unit).position);
    const auto walk = walks.find(unit);
    if (walk == walks.end() || walk->second.end <= Now()) return goal;
    const auto& [from, start, end] = walk->second;
    return glm::mix(from, goal, static_cast<float>(Now() - start) / static_cast<float>(end - start));
}

void DuelWorld::Fight(std::uint32_t hero)
{
    constexpr float speed = 2.2f, reach = 1.8f;
    constexpr std::int64_t untilNextLook = 300, untilShot = 600, pause = 1200;
    // The hero may have fallen since this step was queued. Returning without a new step ends their
    // loop.
    if (!units.contains(hero)) return;
    battle_baseinformation_struct& self = units[hero];
    const Vec3 place = PlaceOf(hero);
    // For a hero without a walk this creates an empty one, whose end of 0 is long past.
    const bool isWalking = walks[hero].end > Now();
    const std::uint32_t strength = self.teamid == team ? blow : opponentsBlow;
    // Compares present places, so that walking heroes can meet. Of several opponents within reach,
    // the one with the lowest number, who was deployed first, is struck.
    const auto rival = std::ranges::find_if(units, [&](const auto& unit) {
        return unit.first >= firstUnit && unit.second.teamid != self.teamid &&
               glm::distance(PlaceOf(unit.first), place) < reach;
    });
    if (rival != units.end()) {
        if (isWalking) {
            walks.erase(hero);
            // With the walk gone, `PlaceOf` returns this position. If it still held the goal, the
            // hero would jump there.
            self.position = c3sVectorDirection(place, 0);
            world.area.Send(A2C_battle_move_cancel_notfiy{{{hero, self.position}}});
        }
        Hit(hero, place, rival->first, strength);
        return script.Later(pause, [=, this] { Fight(hero); });
    }
    if (isWalking) return script.Later(untilNextLook, [=, this] { Fight(hero); });

    // The main tower comes after the tower on the hero's side of the map.
    const std::uint32_t enemy = 3 - self.teamid, mainTower = enemy == 1 ? 1 : 4,
                        sideTower = mainTower + ((place.x < 0) == (enemy == 2) ? 1 : 2);
    // For a hero of team 1 at x = 3, tower 6 comes first, and tower 4 once that has fallen. If the
    // main tower is gone as well, the battle is ending and the hero rests.
    const std::uint32_t target = units.contains(sideTower) ? sideTower : mainTower;
    if (!units.contains(target)) return;
    const Vec3 tower = s3cVector(units[target].position);
    const float way = glm::distance(place, tower) - reach;
    // The walk ends at a distance of `reach` from the tower, so after it `way` is about 0. The
    // margin absorbs rounding, which could otherwise start tiny walks instead of a blow.
    if (way > 0.1f) {
        // Turns the goal around the tower by -25, 0 or 25 degrees: hero 100 gets 0, hero 101 gets
        // 25 and hero 102 gets -25.
        const float aside = static_cast<float>(hero % 3) * 25 - 25; // so that heroes don't stand inside each other
        const Vec3 goal = tower + TurnAbout(upAxis, aside) * Normalized(place - tower) * reach;
        // From (3, 0, -3) to the tower at (5, 0, 6) it is about 9.2, less 1.8 of reach, which
        // takes about 3.4 seconds.
        const auto time = static_cast<std::int64_t>(way / speed * 1000);
        self.position = c3sVectorDirection(goal, 0);
        walks[hero] = {place, Now(), In(time)};
        world.area.Send(A2C_battle_move_notfiy{{{hero, In(time), {c3sVector(place), c3sVector(goal)}}}});
        return script.Later(untilNextLook, [=, this] { Fight(hero); });
    }
    Hit(hero, place, target, strength);
    // The main tower's gun answers each blow at a tower, even one at a side tower. Either may have
    // fallen within the 600 milliseconds, hence the check. A hero with 500 hit points who meets
    // nobody else strikes five times before the fifth shot beats them.
    script.Later(untilShot, [=, this] {
        if (units.contains(mainTower) && units.contains(hero))
            Hit(cannon + enemy, s3cVector(units[mainTower].position), hero, shot);
    });
    script.Later(pause, [=, this] { Fight(hero); });
}

// `id` must be in `units`. The game hears of the skill, its action and the damage in this order,
// and of the death last.
void DuelWorld::Hit(std::uint32_t attacker, Vec3 from, std::uint32_t id, std::uint32_t loss)
{
    // Numbers below `firstUnit` belong to the towers' guns, which shoot; heroes strike.
    const std::uint64_t skill = attacker < firstUnit ? BattleWorld::dart : BattleWorld::strike, action = skill - 1;
    battle_baseinformation_struct& target = units.at(id);
    // Stops at 0, since the unsigned hit points would otherwise wrap around and the target would
    // never fall.
    target.hp -= std::min(target.hp, loss);
    const Vec3 at = PlaceOf(id);
    const auto place = c3sVectorDirection(from, static_cast<int>(WrapAngle(YawOf(at - from))));
    world.area.Send(A2C_battle_skill_use{
        {{In(0), 800, attacker, place, skill, {skill, 1000, In(0), In(1000)}, id, c3sVector(at)}}});
    world.area.Send(A2C_battle_skillaction{{{attacker, skill, 0, action, id, c3sVector(at), place}}});
    world.area.Send(A2C_battle_damage{{{.time = In(0),
        .damage = {.value = static_cast<std::int32_t>(loss), .height_coe = 1, .resist_coe = 1, .attr_coe = 1},
        .skillcode = skill,
        .skillactioncode = action,
        .fromobjectid = attacker,
        .targetobjectid = id,
        .targetobjecthp = target.hp,
        .targetobjectpostion = c3sVectorDirection(at, static_cast<int>(target.position.direction)),
        .reaction = {.id = enum_reaction::done}}}});
    if (target.hp > 0) return;
    world.area.Send(A2C_battle_deadobject{{id}});
    // Removes the unit before the tower is counted, so that `TowersHp` no longer finds it, while
    // the extracted node still holds the data that `BreakTower` reads.
    const auto fallen = units.extract(id);
    if (id < firstUnit) BreakTower(fallen.mapped());
}

void DuelWorld::BreakTower(const battle_baseinformation_struct& tower)
{
    // The credit goes to the other team: 3 minus 1 is 2, and the reverse.
    ++broken[3 - tower.teamid];
    world.area.Send(B2C_response_colosseum_break_tower{broken[1], broken[2]});
    if (tower.maxhp != mainTowerHp) return;
    const auto result = tower.teamid == team ? enum_colosseum_result_state::lose : enum_colosseum_result_state::win;
    // Stops the turns and fights that are queued. This has to come before the next line, or the
    // end of the battle would be cleared as well.
    script.Clear();
    script.Later(1000, [=, this] { Finish(result, enum_colosseum_result_reason::destroy_yondel); });
}

// Fallen towers are no longer in `units` and so count as 0.
std::uint32_t DuelWorld::TowersHp(std::uint32_t teamId) const
{
    std::uint32_t sum = 0;
    for (const auto& [id, unit] : units)
        if (id < firstUnit && unit.teamid == teamId) sum += unit.hp;
    return sum;
}

// Reached by surrender, by the fall of a main tower and when the time is up; `state` is the
// player's result.
void DuelWorld::Finish(enum_colosseum_result_state::type state, enum_colosseum_result_reason::type reason)
{
    const bool wins = state == enum_colosseum_result_state::win;
    const auto result = static_cast<std::uint32_t>(state);
    const std::uint32_t honour = wins ? 30 : 5;
    const std::int32_t points = wins ? 25 : -10;
    ColosseumMenusWorld& menus = world.Piece<ColosseumMenusWorld>();
    menus.Score(type, points);
    const bool isDuel = type == enum_colosseum_type::duel || type == enum_colosseum_type::duel_event ||
                        type == enum_colosseum_type::ordermatch;
    // A battle pays into one place only: the guild, the duel points or the honour points. A lost
    // battle still pays 5.
    if (type == enum_colosseum_type::guild)
        world.Piece<GuildWorld>().OnDuel(honour);
    else
        world.Piece<Purse>().Give(isDuel ? Purse::guildPoints + enum_pointitem_type::duel : Purse::honour, honour);
    if (wins) world.Piece<QuestsWorld>().OnWinAway();
    if (wins && (isDuel || type == enum_colosseum_type::guild))
        world.Piece<RewardsWorld>().OnDeed(RewardsWorld::duelWon);
    isOver = true;
    // After a surrender, turns and fights are still queued; without this they would go on behind
    // the result.
    script.Clear();
    world.area.Send(B2C_response_colosseum_state{6});
    world.area.Send(B2C_response_colosseum_result{{.state = result,
        .reason = static_cast<std::uint32_t>(reason),
        .addpoint = points,
        .addhonor = honour,
        .total_hp = TowersHp(team),
        .max_hp = mainTowerHp + 2 * towerHp,
        .opponent_total_hp = TowersHp(3 - team),
        .opponent_max_hp = mainTowerHp + 2 * towerHp}});

    std::string decks;
    // Writes 20 entries by going round the eight heroes two and a half times; the first is
    // "60134000103,2,5," and the text ends with a comma.
    for (std::uint32_t i = 0; i < 20; ++i)
        decks += Format("{0},{1},5,", heroes[i % deckSize].first, heroes[i % deckSize].second);
    // The first battle gets the id 9, the second 10. Ids stay unique as long as no battle is
    // removed from the list. The opponent's state, 3 minus the player's, is the opposite result
    // only while win and lose add up to 3.
    const colosseum_history_struct battle{.id = historyId + static_cast<std::uint32_t>(battles.size()),
        .season_id = 2,
        .replay_rank = 1,
        .favorite = 12,
        .type = type,
        .starttime = startDate,
        .team1result = {player, world.Visitor().name, result},
        .team2result = {.account_id = rival,
            .name = "Garrick",
            .state = 3 - result,
            .guild = {.guild_name = "Iron Oath"}},
        .charadata = decks};
    battles.insert(battles.begin(), battle);
}

} // namespace yondel
