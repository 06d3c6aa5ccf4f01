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

/// Lines that characters say during the game, in a balloon, by voice, or both. Kinds are those of TalkKind; each has
/// rules about who speaks and how often. Without a manager, or without a suitable line, nobody speaks.
class RealTimeTalkManager : public ManagerBase<RealTimeTalkManager> {
public:
    RealTimeTalkManager();
    ~RealTimeTalkManager();
    void InitializeManager();
    void OnUpdate();
    void FinalizeManager();

    /// The kind's rules choose the speaker.
    static void Request(std::uint32_t kind);
    static void Request(std::uint32_t characterSeries, std::uint32_t kind);
    /// Speaks even if the character has just spoken or, for the field's kinds, if the kind is disabled.
    static void RequestForced(std::uint32_t characterSeries, std::uint32_t kind);
    static void Request(std::uint32_t kind, YondelObjectData& objectData, bool isForcedPlay);
    /// First stops voices that say a line of this kind.
    static void RequestWithoutDuplicationByKind(std::uint32_t characterSeries, std::uint32_t kind);
    /// Raised once and then cleared, when the balloon has closed.
    Event<> ActionOnClose;

    // The field's kinds are enabled in the field, those of battles in a battle.
    void OnFinishInitializeArea() { OnFinishAreaBlockChange(); }
    void OnFinishAreaBlockChange() { SwitchMode(Mode::Field); }
    void OnAreaBlockChange() { updated.reset(); }
    void OnFinishInitializeBattle() { SwitchMode(Mode::Battle); }
    void OnBattleResult() { updated.reset(); }

    /// Called by the kinds with the line that they have chosen.
    void Play(const RealTimeTalkData& line, YondelObjectData* speaker, Row<PersonTableData> person, bool isForcedPlay);

private:
    enum class Mode { Field, Battle };
    /// A line that is being said: until its voice ends, or without a voice until its balloon closes.
    struct RealTimeTalkDataHistory {
        std::uint64_t serial;
        std::uint32_t ObjectID, kind, voiceID;
    };
    void SwitchMode(Mode mode);
    TalkKindInfo& GetRequestInfo(std::uint32_t kind);
    void StopVoices(const std::function<bool(const RealTimeTalkDataHistory&)>& which);
    void ForgetSilentLines();

    std::map<std::uint32_t, std::unique_ptr<TalkKindInfo>> KindInfoList;
    std::unique_ptr<TalkKindInfo> DefaultKindInfo; // for all other kinds; always enabled
    std::optional<Mode> updated;                   // none between an area and a battle
    std::vector<RealTimeTalkDataHistory> historyList;
    std::uint64_t lastSerial = 0;
};

} // namespace yondel
