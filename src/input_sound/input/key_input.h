#pragma once
#include "core/common.h"

#include <span>
#include <vector>

namespace yondel {

/// Keyboard shortcuts, with the code of their key.
enum class ShortcutKeyCode {
    Help = 104,
    Chat1 = 13,
    Chat2 = 271,
    Menu = 27,
    ScreenShot = 317,
    ExpandMap = 109,
    SnsPhotoMode = 110,
    BullCharge = 114,
    AutoMove = 116,
    Emotion1 = 49,
    Emotion2 = 50,
    Emotion3 = 51,
    Emotion4 = 52,
    Emotion5 = 53,
    CharacterMoveForword = 119,
    CharacterMoveLeft = 97,
    CharacterMoveBack = 115,
    CharacterMoveRight = 100,
    DebugJump = 32,
    DebugSummonLoginBonus = 268,
    DebugReserveDuelHeldNotification = 280,
    DebugIncreaseFieldSpeedScale = 105,
    DebugChangeFieldSpeedScale = 111,
    DebugDecreaseFieldSpeedScale = 112,
};

/// A window or a game mode that wants certain shortcuts for itself.
class IKeyInputPriorityInfo {
public:
    virtual std::vector<ShortcutKeyCode> UsingKeyCodes() const = 0;
    virtual void ClearKeys() = 0;
    virtual void AddPressedKey(ShortcutKeyCode code) = 0;

protected:
    ~IKeyInputPriorityInfo() = default;
};

/// The targets that want shortcuts now; the one added last has priority. Destroyed targets are removed.
class KeyInputUIPriorityManager : public SingletonClass<KeyInputUIPriorityManager> {
public:
    static KeyInputUIPriorityManager& Instance() { return GetInstance(); }
    /// A target that is added twice must be removed twice.
    template <class T> void Add(T& target) { targets.push_back({&target, target.Life()}); }
    void Remove(const IKeyInputPriorityInfo& target);
    void RemoveAll(const IKeyInputPriorityInfo& target);
    void ClearKeys();
    IKeyInputPriorityInfo* GetCurrentHighPriorityTarget();

private:
    struct Target {
        IKeyInputPriorityInfo* info;
        std::weak_ptr<const void> life;
    };
    std::vector<Target> targets;
};

/// Tells whether a shortcut's key is down. This client never reads the keyboard for shortcuts, so no key ever is.
class KeyInputTransfer : public SingletonClass<KeyInputTransfer> {
public:
    static KeyInputTransfer& Instance() { return GetInstance(); }
    static constexpr float HEAT_TIME = 0.5f;

    /// Takes keys for itself without using them, so that no other target gets them.
    class BlockKeyInputPriorityInfo final : public IKeyInputPriorityInfo, public Tracked {
    public:
        explicit BlockKeyInputPriorityInfo(std::vector<ShortcutKeyCode> keys) : keys(std::move(keys)) {}
        std::vector<ShortcutKeyCode> UsingKeyCodes() const override { return keys; }
        void ClearKeys() override {}
        void AddPressedKey(ShortcutKeyCode) override {}

    private:
        std::vector<ShortcutKeyCode> keys;
    };

    bool GetKey(ShortcutKeyCode code) const;
    /// Like GetKey, but false after ResetHeatTime.
    bool GetKeyOnHeatTime(ShortcutKeyCode code) const { return GetKey(code) && heatTime <= 0; }
    void ResetHeatTime() { heatTime = HEAT_TIME; }
    float HeatTime() const { return heatTime; }

    /// All shortcuts except these, in the order of ShortcutKeyCode.
    static std::vector<ShortcutKeyCode> CreateFilteringKeyArray(std::span<const ShortcutKeyCode> throughKeys);
    static std::unique_ptr<BlockKeyInputPriorityInfo> CreateBlockKeyInputPriorityInfo(
        std::vector<ShortcutKeyCode> keys);
    static std::unique_ptr<BlockKeyInputPriorityInfo> CreateBlockKeyInputPriorityInfoWithFilteringKeys(
        std::span<const ShortcutKeyCode> throughKeys);

private:
    std::vector<ShortcutKeyCode> keyCodeList;
    float heatTime = 0;
};

} // namespace yondel
