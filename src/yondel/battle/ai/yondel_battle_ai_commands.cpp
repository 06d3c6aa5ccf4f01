/*
 * Carries the server's orders and commands to the AI fighters, which it looks up by object id in
 * battle.FieldAICharacters. Order texts are parsed item by item with ForEachItem and Read, so that
 * a bad value leaves its field as it was. GetFieldAICharacter screens out unknown and dead
 * fighters before an appointment, a shot or a Lua order reaches one. Shots also need this client
 * to be running the fighter. A fighter that leaves the map waits in the pool until
 * PickOneCharacter hands it out again.
 */
#include "yondel/battle/ai/yondel_battle_ai_commands.h"

#include "characters/models/actions/motion_controller.h"
#include "masterdata/helpers/yondel_battle_table_helper.h"
#include "net/vectors.h"
#include "protocol/yondel_battle.h"
#include "yondel/battle/ai/ai_fire_control.h"
#include "yondel/battle/ai/yondel_battle_ai_base.h"
#include "yondel/battle/fighters/yondel_battle_battle_data.h"
#include "yondel/battle/fighters/yondel_battle_field_characters.h"
#include "yondel/battle/yondel_battle_manager.h"

#include "engine/text.h"

namespace yondel {
namespace {

/// Visits each "[key]:value:..." item of a text, split into its parts. The visitor returns false to stop.
template <class F> void ForEachItem(std::string_view text, std::string_view separator, F visit)
{
    // Items with fewer than two parts, such as a lone key, are skipped and don't stop the visit. A
    // visitor that returns false ends the whole text, not just its item.
    for (const std::string_view item : Split(text, separator)) {
        const auto parts = Split(item, ":");
        if (parts.size() >= 2 && !visit(parts)) return;
    }
}

// Leaves the value untouched on failure, so callers keep their default. The finite check turns
// away infinities and NaN for floats and has no effect on integers.
template <class T> bool Read(std::string_view text, T& value)
{
    const auto parsed = Parse<T>(text);
    if (!parsed || !std::isfinite(static_cast<double>(*parsed))) return false;
    value = *parsed;
    return true;
}

} // namespace

YondelBattleFieldAIOrderInfo::YondelBattleFieldAIOrderInfo(std::string_view sv_order)
{
    // The items may come in any order, and the last readable one wins for each key.
    // "[ordertype]:4,[pos]:10.5:0:-3,[distance]:20" gives PatrolPoint, the position (10.5, 0, -3)
    // and the distance 20, while TargetObjectId stays 0.
    ForEachItem(sv_order, ",", [this](const std::vector<std::string_view>& parts) {
        if (std::uint32_t type = 0; parts[0] == "[ordertype]" && Read(parts[1], type))
            OrderType = static_cast<YondelBattleAIOrderType>(type);
        if (parts[0] == "[id]") Read(parts[1], TargetObjectId);
        if (parts[0] == "[distance]") Read(parts[1], Distance);
        // The three coordinates are read into a local vector first, so a text with one bad
        // coordinate can't leave TargetPosition half changed.
        if (Vec3 place; parts[0] == "[pos]" && parts.size() == 4 && Read(parts[1], place.x) &&
                        Read(parts[2], place.y) && Read(parts[3], place.z))
            TargetPosition = place;
        // Goes on after an unreadable item, so the remaining items still count.
        return true;
    });
}

YondelBattleFieldAIOrderInfo YondelBattleFieldAIOrderInfo::CreateDefualtFreeOrder()
{
    YondelBattleFieldAIOrderInfo order;
    order.OrderType = YondelBattleAIOrderType::Free;
    return order;
}

YondelBattleFieldCharacterBase* YondelBattleAICommands::GetFieldAICharacter(std::uint32_t objectId) const
{
    const auto found = battle.FieldAICharacters.find(objectId);
    return found == battle.FieldAICharacters.end() || found->second->IsDead() ? nullptr : found->second.get();
}

// Asks for the fighter's type only. Unlike GetFieldAICharacter, it also answers for dead fighters,
// and an unknown id gives false.
bool YondelBattleAICommands::IsAICharacter(std::uint32_t objectId) const
{
    const auto found = battle.FieldAICharacters.find(objectId);
    return found != battle.FieldAICharacters.end() &&
           dynamic_cast<const YondelBattleFieldCharacterAIMob*>(found->second.get());
}

// The fighter is out of the map before it is told about the move, so lookups by id no longer find
// it. The pool's pointer keeps it alive from then on. An unknown id is ignored.
void YondelBattleAICommands::MoveAIToPool(std::uint32_t objectId)
{
    const auto found = battle.FieldAICharacters.extract(objectId);
    if (!found) return;
    const auto& character = FieldAIYondelCharactersPool.emplace_back(found.mapped());
    character->OnCharacterMovedToPool();
    character->DeleteEffectAll();
}

std::shared_ptr<YondelBattleFieldCharacterBase> YondelBattleAICommands::PickOneCharacter(std::uint32_t aiCharacterCode)
{
    // The pool is filled at its end, so among fighters with the same code the one that has waited
    // longest is taken.
    const auto found = std::ranges::find_if(FieldAIYondelCharactersPool,
        [&](const auto& character) { return OrEmpty(character->AICharacterData).code == aiCharacterCode; });
    if (found == FieldAIYondelCharactersPool.end()) return nullptr;
    // This has to be a copy of the pointer, since erasing the entry destroys the pool's own.
    const auto character = *found;
    FieldAIYondelCharactersPool.erase(found);
    return character;
}

void YondelBattleAICommands::StopAI()
{
    for (const auto& [id, character] : battle.FieldAICharacters) {
        // With this flag off, UpdateSingleAICommand turns down further commands for the fighter,
        // and the area checks pass over it too.
        character->IsLocalCharacter = false;
        if (character->AIBase) character->AIBase->StopAI();
    }
}

void YondelBattleAICommands::OnUpdateAI(const T2C_yondelbattle_update_ai& message)
{
    // If this client's account is 7, an appointment of 7 for a fighter run by account 5 takes
    // effect. For a fighter that 7 runs already, the order sent with the appointment isn't passed
    // on either.
    for (const yondelbattle_ai_information_struct& appointment : message.aiinfomation) {
        Character* character = GetFieldAICharacter(appointment.objectid);
        // The server's appointment has no effect if this client runs the AI already, or if another client has been
        // chosen.
        if (!character || character->AIControllerAccountId == battle.SelfAccountID ||
            appointment.ai_controller != battle.SelfAccountID)
            continue;
        character->UpdateAIControllerId(battle.SelfAccountID);
        character->OnRecvOrder(appointment);
    }
}

// Each command of the list is one shot at a random suitable fighter within reach, whatever targets it names.
void YondelBattleAICommands::OnSkillUse(const T2C_yondelbattle_aicommand_skill_use& message)
{
    // The count of 1 selects the counted branch of UpdateSingleAICommand, which passes on neither
    // targets nor position.
    for (const yondelbattle_command_use_skill_struct& command : message.commands) UpdateSingleAICommand(command, 1);
}

void YondelBattleAICommands::OnSkillUseCount(const T2C_yondelbattle_aicommand_skill_use_count& message)
{
    UpdateSingleAICommand(message.commands, message.count);
}

void YondelBattleAICommands::UpdateSingleAICommand(
    const yondelbattle_command_use_skill_struct& command, std::uint32_t useCount) const
{
    const Character* character = GetFieldAICharacter(command.useobjectid);
    // The command is meant for the client that runs the AI, so the others drop it here.
    if (!character || !character->IsLocalCharacter || !character->AIBase) return;
    YondelBattleAIFireControl& weapons = character->AIBase->FireControl();
    // A count of 0 stands for a shot at the targets and position named by the command. With any
    // other count only the skill and the number of shots are handed over.
    if (useCount == 0)
        weapons.OnRequestFire(command.skillcode, command.targetobjects, s3cVector(command.position));
    else
        weapons.OnRequestFireCount(command.skillcode, useCount);
}

// An item that names a fighter, a motion or a skill also applies to the items after it.
void YondelBattleAICommands::OnLuaOrder(const T2C_yondelbattle_lua_order& message)
{
    enum class YondelBattleSingleLuaOrderType { None, PlayMotion, EffectOn, EffectOff };
    using enum YondelBattleSingleLuaOrderType;
    // These live outside the visitor so that they carry over from item to item.
    // "[object_id]:5/[motion]:3/[object_id]:6" plays motion 3 on fighter 5, then on fighter 6 when
    // the third item is visited.
    auto type = None;
    std::uint32_t objectId = 0, motionId = 0, skillCode = 0;
    ForEachItem(message.orderstring, "/", [&](const std::vector<std::string_view>& parts) {
        // The type changes before its value is read. A failed read therefore has to end the order,
        // or the new type would be applied with an older value.
        const auto take = [&](YondelBattleSingleLuaOrderType newType, std::uint32_t& value) {
            type = newType;
            return Read(parts[1], value);
        };
        // The id is read as a float and cut to a whole number, so "5.0" names fighter 5 as well.
        if (float id = 0; parts[0] == "[object_id]") {
            if (!Read(parts[1], id)) return false;
            objectId = TruncateTo<std::uint32_t>(id);
        }
        if (parts[0] == "[motion]" && !take(PlayMotion, motionId)) return false;
        if (parts[0] == "[skill_effect_on]" && !take(EffectOn, skillCode)) return false;
        if (parts[0] == "[skill_effect_off]" && !take(EffectOff, skillCode)) return false;

        // Runs after each item with whatever has been gathered so far. A fighter that is missing,
        // dead or without battle data ends the order, including later items for other fighters.
        Character* character = GetFieldAICharacter(objectId);
        if (!character || !character->BattleData) return false;
        if (type == PlayMotion && character->BattleData->MotionCtrl)
            character->BattleData->MotionCtrl->RequestMotion(static_cast<MOTION_ID>(motionId));
        // Only the two effect types need the skill's data. An item that has set just the fighter
        // ends here.
        if (type != EffectOn && type != EffectOff) return true;
        const auto skill = YondelBattleTableHelper::GetYondelBattleSkillData(skillCode);
        if (skill && skill->effect1 != 0) character->SetSkillEffect(*skill, type == EffectOn);
        return true;
    });
}

void YondelBattleAICommands::OnUpdateAITargetHate()
{
    constexpr float update_ai_target_time_interval = 1.5f;
    // The interval is added to what is left, not set anew, so the overshoot shortens the next
    // wait: 0.01 left and a frame of 0.03 give -0.02, then 1.48. After a very long frame the
    // analysis may run in several frames in a row until the time is positive again.
    next_update_ai_target_time_left -= Scene::Current().time.delta;
    if (next_update_ai_target_time_left > 0) return;
    next_update_ai_target_time_left += update_ai_target_time_interval;
    for (const auto& [id, character] : battle.FieldAICharacters)
        if (character->AIBase && !character->IsDead()) character->AIBase->AnalyseTargetHate();
}

} // namespace yondel
