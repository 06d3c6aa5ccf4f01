/*
 * Shows the server's figures for the fighters in the battle. Requests go out at a fixed interval
 * of updates, and each answer replaces the stored array. Drawing does not wait for answers: every
 * update matches the current fighters with the stored array by ID and refills the cells, so the
 * last known figures stay visible in between. A separate behaviour keeps a name label above a
 * single fighter.
 */
#include "battle/hud/debug/ui_battle_monitor_window.h"

#include "battle/conditions/condition_controller.h"
#include "battle/hud/hud_utility.h"
#include "core/ui_utility.h"
#include "masterdata/lookup.h"
#include "net/messages.h"
#include "protocol/battle.h"

namespace yondel {

namespace {

std::size_t GroupOf(const BattleObjectData* fighter)
{
    // The result is both the sort key and the index into `teamNames`, so the two must change
    // together. The first matching test wins.
    return fighter->IsPlayer() || fighter->IsYondel() ? 0 : fighter->IsEnemy() ? 1 : fighter->IsGimmick() ? 2 : 3;
}

/// The marks of the attack types whose resistance in this row is `value`: 1 resists, 2 is weak.
template <class Data> std::string Marks(const Data& row, int value)
{
    std::string marks;
    // With slash 1, blow 2 and stab 1, the value 1 gives 斬突 and 2 gives 打. Types with another
    // value appear in neither text.
    const std::pair<std::int64_t, const char*> kinds[] = {
        {row.resistSlash, "斬"}, {row.resistBlow, "打"}, {row.resistStab, "突"}, {row.resistMagic, "魔"}};
    for (const auto& [resist, mark] : kinds)
        if (resist == value) marks += mark;
    return marks;
}

} // namespace

void UIBattleMonitorCell::Show(
    std::string_view teamName, const BattleObjectData& fighter, const battle_monitor_struct& figures)
{
    const auto marks = [&](int value) {
        // Mob and character rows are different types with the same resistance members, which is
        // why Marks is a template.
        return fighter.mobData ? Marks(*fighter.mobData, value) : Marks(OrEmpty(fighter.charaData), value);
    };
    // `std::tie` holds references, so the three structures are not copied.
    const auto& [now, base, passive] = std::tie(figures.status, figures.base_status, figures.passive_status);
    nameLabel->SetText(
        Format("{0}\n{1}\nID {2} Lv {3}", teamName, fighter.Name, figures.battleobjectid, figures.level));
    // Position and HP come from the report, but death is read from the local fighter, so the two
    // can disagree for a while.
    bodyLabel->SetText(Format("{0:F1} {1:F1} {2:F1}\nHP {3}/{4}\ndead {5}\nresist {6} weak {7}", figures.position.x,
        figures.position.y, figures.position.z, figures.hp, now.hp, fighter.IsDead() ? "True" : "False", marks(1),
        marks(2)));
    statusLabel->SetText(Format("ATK {0:F1} ({1:F1})\nMAT {2:F1} ({3:F1})\nDEF {4:F1} ({5:F1})\nMDF {6:F1} ({7:F1})",
        now.physics_attack, base.physics_attack, now.magic_attack, base.magic_attack, now.physics_defence,
        base.physics_defence, now.magic_defence, base.magic_defence));
    passiveLabel->SetText(Format("HP +{0} : {1}%\nATK +{2} : {3}%\nMAT +{4} : {5}%\nDEF +{6} : {7}%\nMDF +{8} : {9}%",
        passive.hp_add, passive.hp_rate, passive.atk_add, passive.atk_rate, passive.matk_add, passive.matk_rate,
        passive.def_add, passive.def_rate, passive.mdef_add, passive.mdef_rate));
    std::string states;
    if (fighter.ConditionCtrl)
        for (const auto& condition : fighter.ConditionCtrl->StackedConditionDictionary())
            states += Format("{0}[{1}{2}]", states.empty() ? "" : "\n", OrEmpty(condition.ConditionEffect).name,
                condition.StackNumber);
    // Set even when empty, so that text from an earlier call disappears.
    stateLabel->SetText(states);
}

void UIBattleMonitorWindow::OnAppear()
{
    Hear<A2C_response_battle_monitor>([this](const auto& message) { battleMonitorDataArray = message.objects; });
}
void UIBattleMonitorWindow::OnUpdate()
{
    // Counts updates, not seconds: the first request leaves on the 61st update, then one on every
    // 61st after it.
    if (++count >= framesBetweenRequests) {
        Sender().Send(C2A_request_battle_monitor{});
        count = 0;
    }
    UpdateCells();
}
void UIBattleMonitorWindow::UpdateCells()
{
    static constexpr std::string_view teamNames[] = {"PLAYER", "ENEMY", "GIMMICK", "OTHER"};
    auto fighters = Fighters();
    // A stable sort keeps the order of Fighters() within a group, so cells do not change places
    // through sorting.
    std::ranges::stable_sort(fighters, {}, GroupOf);
    cells.Refill(
        gridRoot.Get(), cellPrefab, fighters, [this](UIBattleMonitorCell& cell, const BattleObjectData* fighter) {
            const auto known =
                std::ranges::find(battleMonitorDataArray, fighter->ObjectID, &battle_monitor_struct::battleobjectid);
            // A fighter that the last answer did not contain still gets a cell, filled with
            // default figures.
            cell.Show(teamNames[GroupOf(fighter)], *fighter,
                known != battleMonitorDataArray.end() ? *known : battle_monitor_struct{});
        });
}

void DebugBattleCharacterInfo::OnUpdate()
{
    UIUtility::SetLabelText(label, target ? Format("{0} : {1}", target->ObjectID, target->Name) : "");
    // Without a target the text is empty and the label stays where it was.
    if (target) PlaceAt(target->CollisionRootTransform().Position() + upAxis * target->Height);
}

} // namespace yondel
