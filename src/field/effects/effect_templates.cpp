/*
 * Finds the template for an effect id and, if the store shows plain pictures, puts a built-in one
 * in place of a missing one. LoadEffectTemplate asks the resource manager first. Only if that
 * finds nothing does StandInFor choose a replacement, by the id if it is listed there, and
 * otherwise by the id's category and the family of the request. The answer goes to the requester's
 * action and may be null.
 */
#include "field/effects/effect_templates.h"

#include "field/effects/effect_id.h"
#include "resources/resource_store.h"

#include "engine/log.h"

namespace yondel {
namespace {

using namespace EffectID;

// effects to which the built-in template of a gate refers
constexpr int passableGatePiece = 60002901, closedGatePiece = 60002902;
// Consulted only in the interface branch of StandInFor, where these ids get the banner and all
// others the sparkle.
constexpr int fullScreenEffects[] = {InitializeBattleUIEffect, InitializeBossBattleUIEffect, TutorialCompletedEffect,
    NextWave, QuestClearEffect, ColosseumWin, ColosseumDraw, ColosseumBattleEnd, WarSeasonStart, WarRoundStart,
    WarRoundEnd, SpecialRaidStart, EventRaidStart, AnniversaryOpen, InstanceDungeonCelebrate,
    YondelBattleBattleStartUIEffectPVE, YondelBattleBattleStartUIEffectPVP};

const char* StandInFor(int id, EffectFamily family)
{
    if (IsWarpEffectID(id)) return "gate";
    switch (id) {
    case passableGatePiece:
        return "curtain";
    case closedGatePiece:
        return "barrier";
    case LotteryResultEffect:
    case DailyLotteryResultEffect:
    case ItemLotteryResultEffect:
    case PrayResultEffect:
    case TreasureBoxOpenEffect:
    case PartyBonusTreasureBoxOpenEffect:
        return "treasure";
    case QuestClearConfettiEffect:
    case EvolutionFinishLabelEffect:
    case MutationEvolveFinishLabelEffect:
    case LimitBreakFinishLabelEffect:
    case StoryStartEffect: // these two loop in front of a window's texts
    case StoryEndEffect:
        return "confetti";
    case BattleWin: // loops above the pages of the battle's result
        return "laurel";
    case EvolutionEffect: // these play on a model, unlike the effects with similar ids
    case LimitBreakEffect:
        return "loop";
    case EvolutionFinishEffect:
        return "flash";
    case BattleLose:
    case BattleLoseRaidDeath:
    case BattleLoseRaidTime:
    case DailyBossTimeUp:
    case ColosseumLose:
        return "gloom";
    case CharacterMoveTargetLine:
        return "route";
    case InitializeBattleEffect:
    case InitializeBossBattleEffect:
    case YondelBattleBattleStartCameraEffect:
        return "rush";
    case BattleDragLineToEnemy:
    case BattleDrag2DLineToEnemy:
    case BattleDrag2DLineToPlayer:
    case BattleDragLineToPlayer:
        return "line";
    case EffectTransformID::ShadowModelEffect:
    case BattleFieldEffect:
        return "nothing";
    case FieldMoveTargetMarker:
    case CharacterMoveLastPoint:
    case BattleFocusedCharacter:
    case BattleHoverCharacterIsOther:
    case BattleAnotherPlayerCharacter:
    case BattleTargetCursorFriendry:
    case BattleTargetCursorEnemy:
    case FieldMoveTargetInstance:
    case FieldMoveRayGuard:
        return family == EffectFamily::Transform ? "following_ring" : "ring";
    }
    // Integer division drops the last three digits: 60005123 gives 60005, which counts as an
    // interface effect whatever family was requested, while 60007123 gives 60007, so that only the
    // family decides.
    const int category = id / 1000;
    if (family == EffectFamily::Interface || category == 60001 || (category >= 60004 && category <= 60006))
        return std::ranges::count(fullScreenEffects, id) > 0 ? "banner" : "sparkle";
    switch (family) {
    case EffectFamily::Transform:
        return "loop";
    case EffectFamily::Target:
        return "tether";
    default:
        return "flash";
    }
}

} // namespace

void LoadEffectTemplate(int id, EffectFamily family, TemplateAction onResult)
{
    // Such ids are answered with null before the function returns, without a load and without a
    // warning.
    if (id <= 0) return onResult(nullptr);
    // The answer may come after this function has returned, so the id, the family and the action
    // are captured by value.
    ResourcesManager::GetInstance().LoadEffect(id, [id, family, onResult = std::move(onResult)](TemplatePtr found) {
        if (!found && ResourceStore::Instance().showsPlainPictures)
            found = AssetAs<const ObjectTemplate>(LoadAsset(Format("Fx/Plain/{0}.prefab", StandInFor(id, family))));
        if (!found) Log(LogKind::Warning, Format("there is no effect {0}", id));
        onResult(std::move(found));
    });
}

} // namespace yondel
