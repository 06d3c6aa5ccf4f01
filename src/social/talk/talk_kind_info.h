#pragma once
#include "core/common.h"
#include "masterdata/records.h"

#include <memory>

namespace yondel {

class YondelObjectData;

struct TalkRequest {
    std::uint64_t realTimeTalkCode; // a person's series, or an object's RealTimeVoiceCode
    std::uint32_t kind;             // of the lines
    Ref<YondelObjectData> speaker{};
    bool isForcedPlay = false;
};

/// The rules of one kind of talk. These are the plainest: whoever is asked speaks.
class TalkKindInfo {
public:
    static std::unique_ptr<TalkKindInfo> CreateKind(std::uint32_t kind);
    virtual ~TalkKindInfo() = default;

    bool Enable = false;
    std::uint32_t Kind = 0;

    /// In every frame while it is on.
    virtual void Update() {}
    /// The field or a battle begins.
    virtual void Reset() {}
    /// It chooses who speaks.
    virtual void RequestAnybody() {}
    virtual void Request(const TalkRequest& request);

protected:
    virtual bool CanPlay() const { return Enable; }
    virtual void Play(const TalkRequest& request) { PlayOneOf(request); }
    /// Draws one of the lines that fit the speaker. Those of a further kind count too, if there are any of the first.
    static void PlayOneOf(const TalkRequest& request, std::optional<std::uint32_t> furtherKind = {});
};

} // namespace yondel
