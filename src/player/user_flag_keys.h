/*
 * Compile-time names that connect the code to rows of the game settings, so that no category,
 * index or bit number is written in the code. The user flag model looks a key up when it needs it:
 * a category key leads to the number of a category, and for an index key the row's first parameter
 * is the index and its second the bit. A row with "12" and "3" thus means bit 3 of the value at
 * index 12. The text must match the master data exactly, because an unknown key causes no error:
 * GetFlag then returns false and Set does nothing.
 */
#pragma once
#include <string_view>

namespace yondel {

/// Keys of the game settings that say where a user flag is stored: the number of its category, or its index and bit
/// within the category. The numbers are in the master data.
struct UserFlagKey {
    // UserFlagCategory::IsBitFlag searches the game settings for keys that contain this text, to
    // learn whether a category stores single bits or whole values. A category key without it, such
    // as "STORY_PROGRESS_CATEGORY" or "FLAG_WEEKLYMISSION_COUNT", is passed over there, so its
    // category counts as one of whole values unless another matching row has the same number.
    // "FLAG_CATEGORY_STORY_DISPLAY" does contain it and is a category, although its constant
    // begins with Index. Keep this in mind when adding a key: its text decides whether IsBitFlag
    // can find the row.
    static constexpr std::string_view CategoryKeyBase = "FLAG_CATEGORY_";

    // Categories. The first ones are requested at the login, in this order.
    static constexpr std::string_view CategorySnario = "FLAG_CATEGORY_SINARIO",
                                      CategoryTutorial = "FLAG_CATEGORY_TUTORIAL",
                                      CategoryWarpPoint = "FLAG_CATEGORY_WARP_POINT",
                                      CategoryHonorTitle = "FLAG_CATEGORY_HONOR_TITLE",
                                      CategoryMenuItem = "FLAG_CATEGORY_MENU_ITEM",
                                      CategoryQuestClear = "FLAG_CATEGORY_QUEST_CLEAR",
                                      StoryProgressCategory = "STORY_PROGRESS_CATEGORY",
                                      CategoryStoryClear = "FLAG_CATEGORY_STORY_REWARD",
                                      CategoryGameSetting = "FLAG_CATEGORY_GAMESETTING",
                                      CategoryClientSetting = "FLAG_CATEGORY_CLIENTSETTING",
                                      CategoryPremiumCostume = "FLAG_CATEGORY_PREMIUM_COSTUME",
                                      CategorySyncStory = "FLAG_CATEGORY_SYNC_STORY",
                                      CategoryYondelCover = "FLAG_CATEGORY_YONDEL_COVER",
                                      IndexStoryDisplay = "FLAG_CATEGORY_STORY_DISPLAY",
                                      CategoryAdventurerGuideReward = "FLAG_CATEGORY_ADVENTURER_GUIDE_REWARD",
                                      CategoryAdventurerGuideLooked = "FLAG_CATEGORY_ADVENTURER_GUIDE_LOOKED",
                                      CategoryDuelPartsSet = "FLAG_CATEGORY_DUEL_PARTS_SET",
                                      CategoryPerPlayerEventEndTime = "FLAG_CATEGORY_PER_PLAYER_EVENT_END_TIME",
                                      CategoryWeeklyBoss = "FLAG_CATEGORY_WEEKLY_BOSS",
                                      CategoryWeeklyMissionCount = "FLAG_WEEKLYMISSION_COUNT",
                                      CategoryCumulativeItem = "FLAG_CATEGORY_CUMULATIVE_ITEM",
                                      CategoryMapSwitch = "FLAG_CATEGORY_MAP_SWITCH";
    // These two aren't in the list that UserFlagModel::InitializeData goes through, so the login
    // doesn't request them. Whoever needs one has to call UserFlagModel::Request with its key and
    // wait for the answer. Until then, GetCategory returns a category without the server's values,
    // in which a flag reads as 0 or false unless it was set locally. A category that must be known
    // from the start belongs in that list as well as among the constants above.
    static constexpr std::string_view CategoryMenuMode = "FLAG_CATEGORY_MENU_MODE",
                                      CategoryAvatarItem = "FLAG_CATEGORY_AVATAR_ITEM";

    // Tutorials and notifications that the player has seen.
    static constexpr std::string_view
        IndexTutorialMulti = "FLAG_TUTORIAL_MULTI",
        IndexTutorialState = "FLAG_TUTORIAL_STATE", IndexTutorialMenuCharaFirst = "FLAG_TUTORIAL_MENU_CHARA_FIRST",
        IndexTutorialMenuCharaFormation = "FLAG_TUTORIAL_MENU_CHARA_FORMATION",
        IndexTutorialMenuCharaStatus = "FLAG_TUTORIAL_MENU_CHARA_STATUS",
        IndexTutorialMenuCharaEquipment = "FLAG_TUTORIAL_MENU_CHARA_EQUIPMENT",
        IndexTutorialMenuCharaEquipmentBoard = "FLAG_TUTORIAL_MENU_CHARA_EQUIPMENT_BOARD",
        IndexTutorialMenuCharaSkill = "FLAG_TUTORIAL_MENU_CHARA_SKILL",
        IndexTutorialMenuCharaStrengthening = "FLAG_TUTORIAL_MENU_CHARA_STRENGTHENING",
        IndexTutorialMenuCharaEvolution = "FLAG_TUTORIAL_MENU_CHARA_EVOLUTION",
        IndexTutorialMenuCharaLevelUp = "FLAG_TUTORIAL_MENU_CHARA_LEVEL_UP",
        IndexTutorialMenuWarp = "FLAG_TUTORIAL_MENU_WARP",
        IndexTutorialMenuWarehounseChara = "FLAG_TUTORIAL_MENU_WAREHOUSE_CHARA",
        IndexTutorialMenuWarehounseMob = "FLAG_TUTORIAL_MENU_WAREHOUSE_MOB",
        IndexTutorialMenuWarehounseWeapon = "FLAG_TUTORIAL_MENU_WAREHOUSE_WEAPON",
        IndexTutorialMenuWarehounseMaterial = "FLAG_TUTORIAL_MENU_WAREHOUSE_MATERIAL",
        IndexTutorialYondelFacility = "FLAG_TUTORIAL_YONDEL_FACILITY",
        IndexTutorialYondelFacilityReinstallMap = "FLAG_TUTORIAL_YONDEL_FACILITY_REINSTALL_MAP",
        IndexTutorialYondelExterior = "FLAG_TUTORIAL_YONDEL_EXTERIOR",
        IndexTutorialYondelExteriorStrength = "FLAG_TUTORIAL_YONDEL_EXTERIOR_STRENGTH",
        IndexTutorialYondelLevelUp = "FLAG_TUTORIAL_YONDEL_LEVEL_UP",
        IndexTutorialWarpFaclityLevelUp = "FLAG_TUTORIAL_WARP_FACILITY_LEVEL_UP",
        IndexTutorialQuestAuto = "FLAG_TUTORIAL_QUEST_AUTO", IndexTutorialWarpPoint = "FLAG_TUTORIAL_WARP_POINT",
        IndexTutorialSmithing = "FLAG_TUTORIAL_SMITHING", IndexTutorialKibidango = "FLAG_TUTORIAL_KIBIDANGO",
        IndexTutorialSellGold = "FLAG_TUTORIAL_GOLDDUNGEON_CLEAR_SALE",
        IndexTutorialLottery = "FLAG_TUTORIAL_GACHA_FACILITY_ARRANGED",
        IndexTotorialLotterySetting = "FLAG_TUTORIAL_LOTTERY_SETTING",
        IndexTutorialEvolutionLevel = "FLAG_TUTORIAL_EVOLUTION_REACHING",
        IndexTutorialEquipStrengthening = "FLAG_TUTORIAL_EQUIPMENT_STRENGTHENING_FACILITY",
        IndexTutorialShop = "FLAG_TUTORIAL_SHOP",
        IndexTutorialYondelFacilityLevelUp = "FLAG_TUTORIAL_YONDEL_FACILITY_LEVEL_UP",
        IndexTutorialGuild = "FLAG_TUTORIAL_GUILD", IndexTutorialStaminaEmpty = "FLAG_TUTORIAL_STAMINA_EMPTY",
        IndexTutorialSkillStrengthening = "FLAG_TUTORIAL_SKILL_STRENGTHENING_FACILITY",
        IndexTutorialMap = "FLAG_TUTORIAL_MAP", IndexTutorialAutopilot = "FLAG_TUTORIAL_AUTOPILOT",
        IndexTutorialFriend = "FLAG_TUTORIAL_FRIEND", IndexTutorialBeastFloor = "FLAG_TUTORIAL_BEAST_FLOOR",
        IndexTutorialNewGacha = "FLAG_TUTORIAL_NEW_GACHA", IndexTutorialUnlockGacha = "FLAG_TUTORIAL_UNLOCK_GACHA",
        IndexTutorialMenuAuxiliaryEquip = "FLAG_TUTORIAL_MENU_AUXILIARY_EQUIP",
        IndexTutorialMenuFormationSelect = "FLAG_TUTORIAL_MENU_FORMATION_SELECT",
        IndexTutorialHighRarityEquipStrengthening = "FLAG_TUTORIAL_HIGH_RARITY_EQUIPMENT_STRENGTHENING_FACILITY",
        IndexTutorialAdventureGuide = "FLAG_TUTORIAL_ADVENTURE_GUIDE",
        IndexTutorialMemoriesBattle = "FLAG_TUTORIAL_MEMORIES_BATTLE",
        IndexTutorialStoryQuestReward = "FLAG_TUTORIAL_STORY_QUEST_REWARD",
        IndexTutorialMenuEnigmaFormation = "FLAG_TUTORIAL_ENIGMA_FORMATION_MENU",
        IndexTutoriaRaidBattle = "FLAG_TUTORIAL_RAID_BATTLE",
        IndexTutoriaRazuzGuideDisplayEndTime = "FLAG_TUTORIAL_RAZUZ_GUIDE_DISPLAY_END_TIME",
        IndexTutorialAnimaEnhance = "FLAG_TUTORIAL_ANIMAENHANCE",
        IndexTutorialHeroTapFavorite = "FLAG_TUTORIAL_HERO_TAP_FAVORITE",
        IndexTutoriaEnigmaTopMenu = "FLAG_TUTORIAL_ENIGMA_TOP_MENU",
        IndexTutorialLumpCollect = "FLAG_TUTORIAL_LUMP_COLLECT",
        IndexTutorialReproductionEvent = "FLAG_TUTORIAL_REPRODUCTION_EVENT",
        IndexTutorialYondelBattleTopMenuPartBattle = "FLAG_TUTORIAL_YONDEL_BATTLE_TOP_MENU_PART_BATTLE",
        IndexTutorialYondelBattleTopMenu = "FLAG_TUTORIAL_YONDEL_BATTLE_TOP_MENU";

    // Menu entries that are unlocked for the player.
    static constexpr std::string_view IndexMenuItemFieldMenuButton = "FLAG_MENU_ITEM_FIELD_MENU_BUTTON",
                                      IndexMenuItemChat = "FLAG_MENU_ITEM_CHAT",
                                      IndexMenuItemQuest = "FLAG_MENU_ITEM_QUEST",
                                      IndexMenuItemMap = "FLAG_MENU_ITEM_MAP",
                                      IndexMenuItemClock = "FLAG_MENU_ITEM_CLOCK",
                                      IndexMenuItemYondel = "FLAG_MENU_ITEM_YONDEL",
                                      IndexMenuCharacterEvolution = "FLAG_MENU_ITEM_EVOLUTION",
                                      IndexMenuCharacterOverLimit = "FLAG_MENU_ITEM_OVERLIMIT",
                                      IndexMenuYondelExterior = "FLAG_MENU_ITEM_YONDEL_EXTERIOR",
                                      IndexMenuItemBattleSKilles = "FLAG_MENU_ITEM_BATTLE_SKILLS",
                                      IndexMenuItemBattleAuto = "FLAG_MENU_ITEM_BATTLE_AUTO",
                                      IndexMenuItemBattleKibidan = "FLAG_MENU_ITEM_BATTLE_KIBIDAN",
                                      IndexMenuFieldCharacter = "FLAG_MENU_ITEM_FIELD_CHARACTER",
                                      IndexMenuFieldGuild = "FLAG_MENU_ITEM_FIELD_GUILD",
                                      IndexMenuFieldColosseum = "FLAG_MENU_ITEM_FIELD_COLOSSEUM",
                                      IndexMenuFieldAchievement = "FLAG_MENU_ITEM_FIELD_ACHIEVEMENT",
                                      IndexMenuFieldWarehouse = "FLAG_MENU_ITEM_FIELD_WAREHOUSE",
                                      IndexMenuFieldOthers = "FLAG_MENU_ITEM_FIELD_OTHERS",
                                      IndexMenuFieldLottery = "FLAG_MENU_ITEM_FIELD_LOTTERY",
                                      IndexMenuQuestButton = "FLAG_MENU_QUEST_BUTTON",
                                      IndexMenuFeedMssion = "FLAG_MENU_FEED_MISSION",
                                      IndexMenuFeedDaily = "FLAG_MENU_FEED_DAILY",
                                      IndexMenuItemTeamFormation = "FLAG_MENU_ITEM_TEAM_FORMATION",
                                      IndexMenuItemParty = "FLAG_MENU_ITEM_PARTY",
                                      IndexMenuAdventureGuide = "FLAG_MENU_ADVENTURE_GUIDE",
                                      IndexMenuItemZumbrelBuff = "FLAG_MENU_ITEM_ZUMBRELBUFF";

    // The player's progress.
    static constexpr std::string_view
        IndexAvatarCreated = "FLAG_AVATAR_CREATED",
        IndexFieldYondelStatus = "FLAG_FIELD_YONDEL_STATUS", IndexFlagTutorialIndex = "FLAG_TUTORIAL_FLAG_INDEX",
        IndexFlagSinarioHuman = "FLAG_SINARIO_HUMAN", IndexFlagSinarioElf = "FLAG_SINARIO_ELF",
        IndexFlagSinarioDwarf = "FLAG_SINARIO_DWARF", IndexFlagSinarioOak = "FLAG_SINARIO_OAK",
        IndexFlagSinarioLizardMan = "FLAG_SINARIO_LIZARDMAN", IndexFlagSinarioGessy = "FLAG_SINARIO_GESSY",
        IndexAndKeyTutorialDuel = "FLAG_TUTORIAL_DUEL", IndexSinarioContentsOpenWar = "FLAG_SINARIO_CONTENTS_OPEN_WAR",
        IndexSinarioContentsOpenWarChat = "FLAG_SINARIO_CONTENTS_OPEN_WAR_CHAT",
        IndexSinarioContentsOpenArena = "FLAG_SINARIO_CONTENTS_OPEN_ARENA",
        IndexSinarioContentsOpenYondelBattle = "FLAG_SINARIO_CONTENTS_OPEN_YONDEL_BATTLE",
        IndexSinarioContentsOpenSpeedResult = "FLAG_SINARIO_CONTENTS_OPEN_SPEED_RESULT_INDEX",
        IndexSinarioContentsEnigmaAllyProduct = "FLAG_SINARIO_CONTENTS_ENIGMA_ALLY_PRODUCT",
        IndexSinarioContentsEnigmaJoinCondition = "FLAG_SINARIO_CONTENTS_ENIGMA_JOIN_CONDITION",
        IndexSinarioContentsFishing = "FLAG_SINARIO_CONTENTS_OPEN_FISHING",
        IndexSinarioFishExpValue = "FISHING_EXP_FLAG", IndexSinarioSpecies = "FLAG_SINARIO_SPECIES",
        IndexSinarioGender = "FLAG_SINARIO_GENDER", IndexSinarioNewStoryStarted = "FLAG_SINARIO_NEW_STORY_STARTED";

    // Settings and times.
    static constexpr std::string_view IndexGameSettingLoginbonusDungeonTicket =
                                          "FLAG_GAMESETTING_LOGINBONUS_DUNGEON_TICKET",
                                      IndexGameSettingCanRaid = "FLAG_GAMESETTING_CAN_RAID",
                                      IndexClientSettingDefaultFieldAvatar = "FLAG_CLIENTSETTING_DEFAULT_FIELD_AVATAR",
                                      IndexClientSettingSawNewFuncNotification =
                                          "FLAG_CLIENTSETTING_SAW_NEW_FUNC_NOTIFICATION",
                                      IndexPerPlayerEventEndTime = "FLAG_PER_PLAYER_EVENT_END_TIME";

    // Not flags, but settings: how many raids the player may join per day.
    static constexpr std::string_view IndexRaidJoinDailyLinit = "RAID_JOIN_DAILY_LIMIT",
                                      IndexRaidDoomJoinDailyLinit = "RAID_DOOM_JOIN_DAILY_LIMIT",
                                      IndexRaidEventJoinDailyLinit = "RAID_EVENT_JOIN_DAILY_LIMIT";
};

} // namespace yondel
