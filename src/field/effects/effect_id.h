/*
 * Holds the effect ids that code refers to as compile-time integers, in one namespace for general
 * requests and one for effects that follow a target. Some constants are aliases, so changing the
 * original changes every use of the alias too, while equal values written out twice have to be
 * changed separately. HitEffect adds offsets to the hit bases at run time, which makes the spacing
 * of those bases part of the contract. IsWarpEffectID recognises the warp ids by comparing them
 * one by one.
 */
#pragma once
#include "protocol/enums.h"

namespace yondel {

/// The effects that the code requests; all others are named by the master data. The digits of an id are group (2),
/// category (4), variation (2) and number (1), and name the effect's template. 0 means no effect.
namespace EffectID {

// The warp ids share group 99, category 0001 and variation 00 and differ in the number, 0 to 2. A
// further one must also be added to IsWarpEffectID.
constexpr int WarpEffectID = 990001000;
constexpr int WarpEffectID1 = 990001001;
constexpr int WarpEffectID2 = 990001002;
// In an id of eight digits the group's leading zero is dropped: 10103511 reads as group 01,
// category 0103, variation 51, number 1.
constexpr int HitWeak = 10103511;
constexpr int ElementWeakBase = 10103520;
// HitEffect adds the element's value to these bases. They lie 10 apart, so values up to 9 fit:
// slash plus 10 would already be the blow base.
constexpr int HitSlashBase = 10103110;
constexpr int HitBlowBase = 10103120;
constexpr int HitStabBase = 10103130;
constexpr int HitNormalBase = 10103140;
// The same value as "no effect", so CreateAndPlayEndEffect finishes at once when given it.
constexpr int MissHit = 0;
// Raises the variation by 10 and leaves the last digit to the element: the slash base 10103110
// becomes 10103210. The magic bases thus run from 10103210 to 10103240, clear of the others.
constexpr int HitMagicOffset = 100;
constexpr int KibidanFire = 30001041;
// Also used under the names BattleMoveTargetInstance and FishingTapTarget, so a change here
// reaches all three.
constexpr int FieldMoveTargetInstance = 60002011;
constexpr int FieldMoveRayGuard = 60002012;
constexpr int FieldMoveTargetMarker = 60002021;
// Nine digits, group 36. Without the leading 3 it would be FieldMoveTargetMarker, which has the
// same category, variation and number in group 06. Two further line constants below are aliases of
// this one.
constexpr int BattleDragLine = 360002021;
// Number 3 points to an enemy and 4 to a player, both here in variation 19 and in the 2D pair in
// variation 18.
constexpr int BattleDragLineToEnemy = 60002193;
constexpr int BattleDragLineToPlayer = 60002194;
constexpr int BattleDrag2DLineToEnemy = 60002183;
constexpr int BattleDrag2DLineToPlayer = 60002184;
constexpr int FieldNaviLine = BattleDragLine;
constexpr int CharacterMoveTargetLine = BattleDragLine;
constexpr int CharacterMoveLastPoint = 60002141;
constexpr int RetrievingMaterialItemEffect = 60001231;
constexpr int QuestAutoButtonEffect = 60001111;
constexpr int BattleMoveTargetInstance = FieldMoveTargetInstance;
// Aliased for hovering over a player's character and for the field's auto target.
// EffectTransformID::NavigationTargetEffect repeats the value as a literal and does not follow a
// change made here.
constexpr int BattleFocusedCharacter = 60002041;
constexpr int BattleFocusedCharacterSkillTargetRange = 60002801;
constexpr int BattleFocusedCharacterPreparationSkillTargetRange = 60002811;
constexpr int BattleHoverCharacterIsPlayer = BattleFocusedCharacter;
constexpr int BattleHoverCharacterIsOther = 60002042;
constexpr int BattleTargetCursorFriendry = 60002031;
constexpr int BattleTargetCursorEnemy = 60002032;
constexpr int BattleAnotherPlayerCharacter = 60002043;
// Numbers 1 and 2 tell ordinary from boss battles. The interface counterparts below use the same
// numbers in variation 28 instead of 02.
constexpr int InitializeBattleEffect = 60001021;
constexpr int InitializeBossBattleEffect = 60001022;
constexpr int InitializeBattleUIEffect = 60001281;
constexpr int InitializeBossBattleUIEffect = 60001282;
constexpr int FieldAutoTargetEffect = BattleFocusedCharacter;
constexpr int TutorialCompletedEffect = 60001801;
constexpr int SkillPreparationUIEffect = 60001202;
constexpr int BattleUiActionEffect = 60001092;
constexpr int EventBonusAnounceEffect = 60001531;
constexpr int EventBonusGetEffect = 60001541;
constexpr int EventBonusPickupEffect = 60001551;
constexpr int EventBonusReserveEffect = 60001561;
constexpr int WorldChallengeClearEffect = 60001811;
constexpr int WorldChallengeGageEffect = 60001821;
constexpr int BattleTeamPassiveFirstEffect = 60200111;
// The second-stage effects share variation 12 and are numbered 1 to 3, while the first has
// variation 11 to itself.
constexpr int BattleTeamPassiveSecond1Effect = 60200121;
constexpr int BattleTeamPassiveSecond2Effect = 60200122;
constexpr int BattleTeamPassiveSecond3Effect = 60200123;
constexpr int YondelFacilityEditBlock = 60003011;
constexpr int YondelFacilityEditInstallPossible = 60003012;
constexpr int YondelFacilityEditInstallImpossible = 60003013;
constexpr int YondelFacilityEditArrow = 60003021;
// Continues the numbers of the edit blocks above, as number 4 of variation 01; the arrow between
// them belongs to variation 02.
constexpr int YondelFacilityCloseBlock = 60003014;
constexpr int YondelFacilityReform = 60003041;
constexpr int YondelFacilityBuildUp1 = 60003031;
constexpr int YondelFacilityBuildUp2 = 60003032;
constexpr int YondelFacilityBuildUp3 = 60003033;
constexpr int YondelFacilityLotteryNewLineUp = 60003171;
constexpr int YondelFacilityDailyRoulette = 60003181;
constexpr int BeastFloorOnTouch = 60003241;
constexpr int BeastFloorRewardGet = 60003251;
constexpr int UpdateYondelBody = 60003521;
constexpr int YondelPartsReinforce = 60003511;
constexpr int YondelPartsAttackDireciton = 60002821;
// WeeklyBossWin is an alias of this id, as DailyBossLose and WarBattleLose are of BattleLose.
constexpr int BattleWin = 60001031;
constexpr int BattleLose = 60001041;
constexpr int BattleLoseRaidDeath = 60001491;
constexpr int BattleLoseRaidTime = 60001501;
constexpr int BattleResuscitation = 10102371;
constexpr int SkillCoolTimeFinish = 60001091;
constexpr int SkillIgnite = 60001201;
constexpr int NextWave = 60001521;
// Doubles as the avatar's level-up label through LevelUpAvatarLabelEffect.
constexpr int YondelLevelupEffect = 60001171;
constexpr int TutorialMainMenuButtonEffect = 60001141;
constexpr int LevelUpHeadEffect = 60002081;
constexpr int LevelMaxHeadEffect = 60002131;
constexpr int LevelUpBodyEffect = 60002091;
constexpr int TreasureBoxOpenEffect = 60001051;
constexpr int PartyBonusTreasureBoxOpenEffect = 60001052;
constexpr int PartyBonusTreasureBoxNotOpenEffect = 60001053;
constexpr int ItemIconBackgroundRareEffect = 60001151;
constexpr int ItemIconFrontEffect = 60001831;
constexpr int ItemSynthesisSuperSuccessEffect = 60001351;
constexpr int ItemSynthesisSuccessEffect = 60001361;
constexpr int ItemSynthesisFailedEffect = 60001371;
// Blue and red are numbers 1 and 2 of variation 07; number 3 is
// EffectTransformID::PopRaidBossEncount.
constexpr int FieldCharacterInBatleBlueEffect = 60002071;
constexpr int FieldCharacterInBatleRedEffect = 60002072;
constexpr int PartySelectActiveEffect = 60001841;
constexpr int CommonPassiveSkillEffect = 10301011;
constexpr int QuestClearEffect = 60001851;
constexpr int QuestClearConfettiEffect = 60001271;
constexpr int StoryStartEffect = 60001221;
constexpr int StoryEndEffect = 60001451;
constexpr int AchievementReceive = 60001861;
constexpr int AchievementReceiveStone = 60001871;
constexpr int EvolutionEffect = 60004011;
// Limit break reuses this finish effect but has a finish label of its own.
constexpr int EvolutionFinishEffect = 60004021;
constexpr int EvolutionFinishLabelEffect = 60001881;
constexpr int MutationEvolveEffect = 60001891;
constexpr int MutationEvolveFinishLabelEffect = 60001901;
constexpr int LimitBreakEffect = 60004061;
constexpr int LimitBreakFinishEffect = EvolutionFinishEffect;
constexpr int LimitBreakFinishLabelEffect = 60004071;
constexpr int LevelUpIconEffect = 60001101;
constexpr int LevelMaxIconEffect = 60001191;
constexpr int LevelUpAvatarLabelEffect = YondelLevelupEffect;
constexpr int LevelMaxAvatarLabelEffect = 60001181;
constexpr int LevelUpAvatarBodyEffect = LevelUpBodyEffect;
constexpr int LevelUpSkillEffect = 60001911;
constexpr int LevelMaxSkillEffect = 60001921;
constexpr int ColosseumSeasonRewardCurtain = 60004081;
constexpr int ColosseumSeasonRewardMessage = 60004082;
constexpr int ColosseumSeasonRewardEffect = 60004083;
constexpr int ColosseumSeasonRewardRankUp = 60001461;
constexpr int ColosseumInstallationEffect = 60002151;
constexpr int ColosseumAppearanceEffect = 60002831;
constexpr int ColosseumWin = 60001311;
constexpr int ColosseumLose = 60001321;
constexpr int ColosseumDraw = 60001331;
constexpr int ColosseumBattleEnd = 60001341;
constexpr int ColosseumTimeupCount = 60001391;
constexpr int ColosseumElixirUp = 60001411;
constexpr int ColosseumElixirMax = 60001421;
constexpr int ColosseumTowerScoreChange = 60001431;
constexpr int ColosseumTimerEffect = 60001441;
// Number 2 of variation 20; number 1 is EffectTransformID::ColosseumSignal.
constexpr int ColosseumRestraint = 60002202;
constexpr int TeamMoveTouchObjectEffect = 60002171;
constexpr int DailyLotteryResultEffect = 60001931;
constexpr int LotteryResultEffect = 60001941;
constexpr int ItemLotteryResultEffect = 60005041;
constexpr int PrayResultEffect = 60001951;
constexpr int RuneOpenEffect = 60001291;
constexpr int BattleResultItemEffect = ItemIconBackgroundRareEffect;
constexpr int DailyBossTimeUp = 60001301;
constexpr int DailyBossLose = BattleLose;
constexpr int WeeklyBossWin = BattleWin;
constexpr int InstanceDungeonCelebrate = 60001961;
// The season start shows the same effect, through the alias below.
constexpr int WarEndMatching = 60006011;
constexpr int WarSeasonStart = WarEndMatching;
constexpr int WarRoundStart = 60006012;
constexpr int WarRoundEnd = 60006091;
constexpr int WarRoundResultSuperiority = 60006031;
constexpr int WarRoundResultInferiority = 60006032;
constexpr int WarRoundResultEquilibrium = 60006033;
constexpr int WarRoundResultFlash = 60006041;
constexpr int WarRoundResultGaugeCenter = 60006021;
constexpr int WarRoundResultWin = 60006051;
constexpr int WarRoundResultLose = 60006052;
constexpr int WarRoundResultDraw = 60006053;
constexpr int WarSeasonResultRanking = 60006060;
constexpr int WarSeasonResultRankingSmallSize = 60006080;
constexpr int WarSeasonResultMessage = 60006071;
constexpr int WarBattleLose = BattleLose;
constexpr int SpecialRaidStart = 60001581;
constexpr int EventRaidStart = 60001582;
constexpr int AnniversaryOpen = 60001601;
constexpr int GpsGiveEffect = 60001621;
constexpr int EnigmaGetScore = 60001971;
// Nine digits, group 38, whereas the drop and hit effects of fishing below are in group 08.
constexpr int FishBobFloat = 380001031;
constexpr int FishingTapTarget = FieldMoveTargetInstance;
constexpr int FishingBobFloatDrop = 80001311;
constexpr int FishingHiting = 80001312;
constexpr int FishingPullUp = 60001631;
// Also played for UseChangeAvaterItem, so replacing it affects more than fishing.
constexpr int FishingTransform = 10001171;
constexpr int FishActionExcellent = 60001641;
constexpr int FishActionGood = 60001642;
constexpr int FishActionBad = 60001643;
constexpr int BattleFieldEffect = 80001241;
constexpr int CollectGoldEffect = 60001981;
constexpr int CollectCrystalEffect = 60001991;
constexpr int UseChangeAvaterItem = FishingTransform;
constexpr int YondelBattleBulletDropPoint = 60002851;
constexpr int YondelBattleMarker = 60008012;
// Number 6 of variation 02, the variation that also holds InitializeBattleEffect and its boss
// form.
constexpr int YondelBattleBattleStartCameraEffect = 60001026;
// PVE is number 4 and PVP number 3, the reverse of the order in which they are listed.
constexpr int YondelBattleBattleStartUIEffectPVE = 60008014;
constexpr int YondelBattleBattleStartUIEffectPVP = 60008013;
// The numbers run blue 1, red 2, white 3, so the listed order must not be used to derive an id.
constexpr int YondelBattleAoEWhite = 60002213;
constexpr int YondelBattleAoEBlue = 60002211;
constexpr int YondelBattleAoERed = 60002212;
// The three symbol effects share number 2 and differ in the variation: 06, 03 and 04.
constexpr int YondelBattleAoESymbolEffectW = 80101062;
constexpr int YondelBattleAoeSymbolEffectAlly = 80101032;
constexpr int YondelBattleSymbolEffectEnemy = 80101042;
// The five ids of this group are consecutive: 1 to 3 are the appearances and 4 and 5 the monster
// ones.
constexpr int YondelBattleEnigmaAppear1 = 70031011;
constexpr int YondelBattleEnigmaAppear2 = 70031012;
constexpr int YondelBattleEnigmaAppear3 = 70031013;
constexpr int YondelBattleEnigmaAppearMonster1 = 70031014;
constexpr int YondelBattleEnigmaAppearMonster2 = 70031015;

// Compares exact ids, not a range: 990001003 is not a warp effect.
constexpr bool IsWarpEffectID(int id) { return id == WarpEffectID || id == WarpEffectID1 || id == WarpEffectID2; }

/// The effect of a hit; MissHit for healing and for condition damage.
int HitEffect(protocol::enum_hit_attribute_type::type hit, protocol::enum_damage_type::type damage,
    protocol::enum_attribute::type element);

} // namespace EffectID

/// Effects that follow what they are attached to.
namespace EffectTransformID {
constexpr int ColosseumPopPlayer = 10001022;
constexpr int ColosseumSignal = 60002201;
constexpr int PopEnemy = 10001021;
// Equal to EffectID::BattleFocusedCharacter, but requested here as an effect that follows its
// target.
constexpr int NavigationTargetEffect = 60002041;
constexpr int NavigationQuestNpcEffect = 60002121;
constexpr int ShadowModelEffect = 10001031;
constexpr int PopRaidEventEnigma = 99999031;
constexpr int PopRaidBossEncount = 60002073;
constexpr int ChangeAvaterItemActitivationCircle = 60002221;
constexpr int ChangeStaffActivation = 10055032;
constexpr int BrokenPartsEffect = 33500013;
} // namespace EffectTransformID

} // namespace yondel
