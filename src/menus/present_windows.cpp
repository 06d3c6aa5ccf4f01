/*
 * Defines the entry points of three windows and the steps of the login bonus.
 */
#include "menus/present_windows.h"
#include "core/object_helpers.h"

#include "engine/log.h"

namespace yondel {

void UIPresentBoxWindow::SetUp() { NOT_BUILT_YET(); }
void UIContentsRewardWindow::SetUp() { NOT_BUILT_YET(); }
void UIEventBonusWindow::Play(Row<EventBonusData>, const List<EventBonusItemData>&, std::uint32_t, bool)
{
    NOT_BUILT_YET();
}
bool LoginBonusModel::IsView() const { NOT_BUILT_YET(false); }
Routine LoginBonusModel::ViewLoginBonus()
{
    // The co_return below makes this a coroutine, where a plain return is ill-formed; the lambda
    // gives the macro an ordinary function body.
    [] { NOT_BUILT_YET(); }();
    co_return;
}
Routine LoginBonusModel::GetLoginBonus() { NOT_BUILT_YET(ConcatSerial({})); }
void LoginBonusModel::StepNextProcess() { NOT_BUILT_YET(); }

} // namespace yondel
