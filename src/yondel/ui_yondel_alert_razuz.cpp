#include "yondel/ui_yondel_alert_razuz.h"

#include "engine/log.h"

namespace yondel {

int UIYondelAlertRazuz::GetViewType() { NOT_BUILT_YET(0); }
void UIYondelAlertRazuz::ShowWaitRazuz() { NOT_BUILT_YET(); }
bool UIYondelAlertRazuz::IsBalloonOpen() { NOT_BUILT_YET(false); }
void UIYondelAlertRazuz::StackMoveRazuz(std::uint32_t, std::uint32_t) { NOT_BUILT_YET(); }
void UIYondelAlertRazuz::StackEventRazuz(std::uint32_t, std::uint32_t) { NOT_BUILT_YET(); }
void UIYondelAlertRazuz::StackObjectTouchRazuz(FieldObjectData&) { NOT_BUILT_YET(); }
void UIYondelAlertRazuz::SetUp(const IconData&) { NOT_BUILT_YET(); }

bool UIYondelAlertRazuz::IsBattleEventStacked() { NOT_BUILT_YET(false); }
bool UIYondelAlertRazuz::IsEventStacked() { NOT_BUILT_YET(false); }
void UIYondelAlertRazuz::RemindWeeklyContent() { NOT_BUILT_YET(); }
void UIYondelAlertRazuz::Clear() { NOT_BUILT_YET(); }

} // namespace yondel
