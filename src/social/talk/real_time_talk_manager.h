#pragma once
#include "core/common.h"
#include "masterdata/records.h"
#include "social/talk/talk_kind.h"

#include "engine/event.h"

#include <map>
#include <memory>
#include <vector>

namespace yondel {

class TalkKindInfo;
class YondelObjectData;

/// What characters say by themselves, in a balloon, by voice, or both. Kinds are those of TalkKind; each has its rules
/// about who speaks and how often. Without a manager, or without a line that fits, nobody speaks.
class RealTimeTalkManager : public ManagerBase<RealTimeTalkManager> {
public:
    RealTimeTalkManager();
    ~RealTimeTalkManager();
    void InitializeManager();
    void OnUpdate();
    void FinalizeManager();

    /// The kind chooses who speaks.
    static void Request(std::uint32_t kind);
    static void Request(std::uint32_t characterSeries, std::uint32_t kind);
    /// Also when the kind is off, or he has just spoken.
    static void RequestForced(std::uint32_t characterSeries, std::uint32_t kind);
    static void Request(std::uint32_t kind, YondelObjectData& objectData, bool isForcedPlay);
    /// Stops the voices of this kind first.
    static void RequestWithoutDuplicationByKind(std::uint32_t characterSeries, std::uint32_t kind);
    /// Told once and then cleared, when no balloon is shown any more.
    Event<> ActionOnClose;

    // The field's kinds are on in the field, the battle's in a battle.
    void OnFinishInitializeArea() { OnFinishAreaBlockChange(); }
    void OnFinishAreaBlockChange() { SwitchMode(Mode::Field); }
    void OnAreaBlockChange() { updated.reset(); }
    void OnFinishInitializeBattle() { SwitchMode(Mode::Battle); }
    void OnBattleResult() { updated.reset(); }

    /// For the kinds, with the line that they have chosen.
    void Play(const RealTimeTalkData& line, YondelObjectData* speaker, Row<PersonTableData> person, bool isForcedPlay);

private:
    enum class Mode { Field, Battle };
    /// A line that is being said: until its voice ends, or without one its balloon.
    struct RealTimeTalkDataHistory {
        std::uint64_t serial;
        std::uint32_t ObjectID, kind, voiceID;
    };
    void SwitchMode(Mode mode);
    TalkKindInfo& GetRequestInfo(std::uint32_t kind);
    void StopVoices(const std::function<bool(const RealTimeTalkDataHistory&)>& which);
    void ForgetSilentLines();

    std::map<std::uint32_t, std::unique_ptr<TalkKindInfo>> KindInfoList;
    std::unique_ptr<TalkKindInfo> DefaultKindInfo; // of all others; always on
    std::optional<Mode> updated;                   // none between an area and a battle
    std::vector<RealTimeTalkDataHistory> historyList;
    std::uint64_t lastSerial = 0;
};

} // namespace yondel
