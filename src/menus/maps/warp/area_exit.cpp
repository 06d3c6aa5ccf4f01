/*
 * Decides how the player may leave an area, and carries that out as a direct answer, a question or
 * a refusal. ExitOf sorts the area into a kind of exit, and AskToLeave takes that kind and reports
 * true or false through onResult. The result may come long after AskToLeave has returned.
 */
#include "menus/maps/warp/area_exit.h"

#include "field/field_scene.h"
#include "masterdata/helpers/world_table_helper.h"
#include "menus/area_kind.h"
#include "ui/dialog/notices.h"

namespace yondel {

AreaExit ExitOf(const WorldAreaData& area)
{
    constexpr std::uint32_t freely = 0, whenAsked = 1;
    // The kind of place the player is in now comes before anything in the given record.
    if (const AreaKind kind = CurrentAreaKind(); kind == AreaKind::InstanceDungeon || kind == AreaKind::War)
        return AreaExit::Dungeon;
    if (WorldAreaTableHelper::IsEliteArea(area.code)) return AreaExit::Elite;
    // An area without a time limit is free to leave whatever its permission state: state 2 with a
    // limitTime of 0 gives Free, with 600 it gives Forbidden.
    if (area.leavePermissionState == freely || area.limitTime == 0) return AreaExit::Free;
    return area.leavePermissionState == whenAsked ? AreaExit::Timed : AreaExit::Forbidden;
}

void AskToLeave(AreaExit exit, const std::function<void(bool)>& onResult)
{
    // The answers hold copies of onResult, because the dialog outlives this call.
    const Answers answers{.yes = [onResult] { onResult(true); }, .no = [onResult] { onResult(false); }};
    const std::string_view place = OrEmpty(FieldScene::GetCurrentBlockData()).blockName;
    switch (exit) {
    case AreaExit::Free:
        // No dialog opens here, so the callback runs before this function returns.
        return onResult(true);
    case AreaExit::Dungeon:
        return AskYesNo("DIC_FIELD_DUNGEON_AREA_LEAVE_CONFIRM_MESSAGE", answers, place);
    case AreaExit::Elite:
        return AskYesNo("DIC_FIELD_ELITE_AREA_LEAVE_CONFIRM_MESSAGE", answers);
    case AreaExit::Timed:
        return AskYesNo("DIC_FIELD_AREA_LEAVE_CONFIRM_MESSAGE_FORMAT1", answers, place);
    case AreaExit::Forbidden:
        // There is nothing to choose, so the notice itself leads to the same false as a "no".
        return Tell("DIC_FIELD_AREA_LEAVE_NOT_ALLOWABLE_MESSAGE", Reading{.then = answers.no});
    }
}

} // namespace yondel
