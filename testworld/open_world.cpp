/*
 * Changes a world from the sparse state that tests use into one that a person can play. OpenPlaces
 * sets switches on the separate pieces; OpenToPlayers calls it first, then equips the characters,
 * forms a team and adjusts battles. It works on the world's existing pieces and keeps no state of
 * its own.
 */
#include "testworld/open_world.h"

#include "testworld/battle/battle_world.h"
#include "testworld/battle/formations_world.h"
#include "testworld/characters/characters_world.h"
#include "testworld/colosseum/menus_world.h"
#include "testworld/field/area_world.h"
#include "testworld/field/objects_world.h"
#include "testworld/items/equipment_world.h"
#include "testworld/items/purse.h"
#include "testworld/menus/rewards_world.h"
#include "testworld/menus/tutorials_world.h"
#include "testworld/modes/arena_world.h"
#include "testworld/modes/fishing_world.h"
#include "testworld/modes/raid_world.h"
#include "testworld/modes/tower_world.h"
#include "testworld/modes/war_world.h"
#include "testworld/story/chapters_world.h"
#include "testworld/story/scenes_world.h"
#include "testworld/test_world.h"
#include "testworld/yondel/battle_world.h"

namespace yondel {

void OpenPlaces(TestWorld& world)
{
    world.Piece<ObjectsWorld>().hasTraveller = world.Piece<ObjectsWorld>().marksQuests = true;
    world.Piece<ScenesWorld>().hasStoryteller = true;
    world.Piece<ChaptersWorld>().hasWatchman = true;
    world.Piece<TutorialsWorld>().hasTeacher = true;
    world.Piece<BattleWorld>().allImpsFight = true;
    world.Piece<BattleWorld>().asksForTeam = true;
    world.Piece<RaidWorld>().isInField = true;
    world.Piece<TowerWorld>().hasGatekeeper = true;
    world.Piece<FishingWorld>().isOpen = true;
    world.Piece<ColosseumMenusWorld>().hasDuels = true;
    world.Piece<ArenaWorld>().isOpen = true;
    // With movesOn, a player who has entered teams gets into the battle phase at the next request
    // for the war's state.
    world.Piece<WarWorld>().isOpen = world.Piece<WarWorld>().movesOn = true;
    world.Piece<YondelBattleWorld>().bossHp = 6 * YondelBattleWorld::blow;
}

void OpenToPlayers(TestWorld& world)
{
    OpenPlaces(world);
    Purse& purse = world.Piece<Purse>();
    // The loop runs over a copy of the list, because Put changes the purse meanwhile. Each hero is
    // a copy too, and its changes count only once Put has stored it.
    for (characterinformation_struct hero : std::vector(purse.Owned().character.characters)) {
        if (DataUtility::ToCodeToken(hero.code) != enum_item_code_token::character) continue;
        hero.equipment = SampleEquipment::Worn();
        hero.activeskill = {BattleWorld::dart, BattleWorld::sweep};
        purse.Put(hero);
    }
    // The traveller is a copy of Brenna under another serial. It is taken after the loop, so it
    // includes what the loop has stored for her. She must be in the purse, since the pointer isn't
    // tested.
    characterinformation_struct self = *purse.Character(brenna);
    self.serial = traveller;
    purse.Put(self);
    world.Piece<FormationsWorld>().teams[0] =
        FormationsWorld::Team(1, FormationsWorld::wedge, {traveller, brenna, corin});
    world.movesOnAfterCreation = true;
    world.Piece<AreaWorld>().goesOn = true;
    world.Piece<RewardsWorld>().Begin();
    // A reference, so that the doubling reaches the piece itself. Both values grow alike, which
    // keeps their ratio.
    raid_information_base_struct& boss = world.Piece<RaidWorld>().info.raid_base;
    boss.hp *= 2, boss.maxhp *= 2; // a whole team fights them
    world.Piece<BattleWorld>().advisesAfterLoss = true;
    world.Piece<BattleWorld>().hasLessons = true;
    world.Piece<BattleWorld>().fightsOn = true;
    // This is the boss of BattleWorld; the one set in OpenPlaces belongs to YondelBattleWorld.
    world.Piece<BattleWorld>().bossHp = 1500;
    // Comes last, so that what the player has left is loaded over the samples set above and not
    // replaced by them.
    world.Recall();
}

} // namespace yondel
