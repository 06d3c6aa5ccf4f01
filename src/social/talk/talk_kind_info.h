#pragma once
#include "core/common.h"
#include "masterdata/records.h"

#include <memory>

namespace yondel {

class YondelObjectData;

struct TalkRequest {
    std::uint64_t realTimeTalkCode; // the series of a person, or the RealTimeVoiceCode of an object
    std::uint32_t kind;             // the kind of lines to say
    Ref<YondelObjectData> speaker{};
    bool isForcedPlay = false;
};

/// The rules for one kind of lines. In this base class, every request is spoken at once.
class TalkKindInfo {
public:
    static std::unique_ptr<TalkKindInfo> CreateKind(std::uint32_t kind);
    virtual ~TalkKindInfo() = default;

    bool Enable = false;
    std::uint32_t Kind = 0;

    /// Called in every frame while the kind is enabled.
    virtual void Update() {}
    /// Called when the field or a battle begins.
    virtual void Reset() {}
    /// A request without a speaker: the kind chooses one.
    virtual void RequestAnybody() {}
    virtual void Request(const TalkRequest& request);

protected:
    virtual bool CanPlay() const { return Enable; }
    virtual void Play(const TalkRequest& request) { PlayOneOf(request); }
    /// Says one of the speaker's lines of the requested kind, chosen at random. If there are any, lines of
    /// `furtherKind` are included.
    static void PlayOneOf(const TalkRequest& request, std::optional<std::uint32_t> furtherKind = {});
};

} // namespace yondel
