/*
 * Decides which target the shortcut keys belong to. The manager lists targets in the order they
 * were added, and the last living one has priority. It doesn't own them, so it checks their life
 * before it calls them or hands one out. KeyInputTransfer builds targets that claim a set of keys;
 * the caller must add them to the manager and keep them alive.
 */
#include "input_sound/input/key_input.h"

#include <algorithm>

namespace yondel {

// Takes out the oldest entry of the target. From window, other, window it leaves other, window, so
// window keeps its priority.
void KeyInputUIPriorityManager::Remove(const IKeyInputPriorityInfo& target)
{
    const auto found = std::ranges::find(targets, &target, &Target::info);
    if (found != targets.end()) targets.erase(found);
}

void KeyInputUIPriorityManager::RemoveAll(const IKeyInputPriorityInfo& target)
{
    std::erase_if(targets, [&](const Target& other) { return other.info == &target; });
}

void KeyInputUIPriorityManager::ClearKeys()
{
    // A copy, because a target may change the list or destroy another target while it clears its
    // keys.
    const auto told = targets;
    for (const Target& target : told) {
        if (!target.life.expired()) target.info->ClearKeys();
    }
}

IKeyInputPriorityInfo* KeyInputUIPriorityManager::GetCurrentHighPriorityTarget()
{
    std::erase_if(targets, [](const Target& target) { return target.life.expired(); });
    return targets.empty() ? nullptr : targets.back().info;
}

bool KeyInputTransfer::GetKey(ShortcutKeyCode code) const
{
    return std::ranges::find(keyCodeList, code) != keyCodeList.end();
}

std::vector<ShortcutKeyCode> KeyInputTransfer::CreateFilteringKeyArray(std::span<const ShortcutKeyCode> throughKeys)
{
    using enum ShortcutKeyCode;
    std::vector<ShortcutKeyCode> keys = {Help, Chat1, Chat2, Menu, ScreenShot, ExpandMap, SnsPhotoMode, BullCharge,
        AutoMove, Emotion1, Emotion2, Emotion3, Emotion4, Emotion5, CharacterMoveForword, CharacterMoveLeft,
        CharacterMoveBack, CharacterMoveRight, DebugJump, DebugSummonLoginBonus, DebugReserveDuelHeldNotification,
        DebugIncreaseFieldSpeedScale, DebugChangeFieldSpeedScale, DebugDecreaseFieldSpeedScale};
    // Keys missing from the list above are never in the result, so a new shortcut has to be added
    // there to be blocked.
    std::erase_if(keys, [&](ShortcutKeyCode key) { return std::ranges::find(throughKeys, key) != throughKeys.end(); });
    return keys;
}

std::unique_ptr<KeyInputTransfer::BlockKeyInputPriorityInfo> KeyInputTransfer::CreateBlockKeyInputPriorityInfo(
    std::vector<ShortcutKeyCode> keys)
{
    return std::make_unique<BlockKeyInputPriorityInfo>(std::move(keys));
}

std::unique_ptr<KeyInputTransfer::BlockKeyInputPriorityInfo>
KeyInputTransfer::CreateBlockKeyInputPriorityInfoWithFilteringKeys(std::span<const ShortcutKeyCode> throughKeys)
{
    return CreateBlockKeyInputPriorityInfo(CreateFilteringKeyArray(throughKeys));
}

} // namespace yondel
