#include "story/ui_drama.h"

#include "engine/log.h"

namespace yondel {

void UIDrama::Play(std::int32_t, std::int32_t, std::function<void()> onResult)
{
    if (onResult) onResult(); // as if the player had passed over it
    NOT_BUILT_YET();
}
bool UIDrama::IsDramaMode() { NOT_BUILT_YET(false); }
void UIDrama::ClearDramaMode() { NOT_BUILT_YET(); }
void UIDrama::Play(const protocol::drama_struct&, std::function<void(int, int)> onResult)
{
    onResult(0, 0); // as if the player had passed over it
    NOT_BUILT_YET();
}
bool UIDrama::IsDramaModeAndUIActived() { NOT_BUILT_YET(false); }

std::optional<bool> UIDrama::QuestOrderStatus() { NOT_BUILT_YET(std::nullopt); }
void UIDrama::ResetQuestOrderStatus() { NOT_BUILT_YET(); }

} // namespace yondel
