/*
 * Turns requests for a line into speech: it finds the rules object of the requested kind, and the
 * line those rules choose comes back through Play, which shows the balloon and starts the voice.
 * KindInfoList holds the rules by kind and historyList the lines still being said; Play reads the
 * latter to decide whether a speaker may be interrupted. SwitchMode has to run before OnUpdate
 * updates any rules, and the static requests do nothing while there is no instance.
 */
#include "social/talk/real_time_talk_manager.h"

#include "field/objects/yondel_object_data.h"
#include "input_sound/sound/sound_manager.h"
#include "net/messages.h"
#include "protocol/field.h"
#include "social/talk/talk_kind_info.h"
#include "social/talk/ui_real_time_talk_balloon.h"
#include "ui/window/window_manager.h"

#include <algorithm>

namespace yondel {
namespace {

constexpr std::uint32_t allKinds[] = {
#define KIND(name, number) number,
#include "social/talk/talk_kinds.def"
#undef KIND
};

} // namespace

RealTimeTalkManager::RealTimeTalkManager() : DefaultKindInfo(std::make_unique<TalkKindInfo>())
{
    DefaultKindInfo->Enable = true;
}
RealTimeTalkManager::~RealTimeTalkManager() = default;

void RealTimeTalkManager::InitializeManager()
{
    // The event's realtimecode is passed on as the character series and its index as the kind.
    Receiver().On<A2C_realtime_talk_event>(*this, [](const A2C_realtime_talk_event& event) {
        Request(static_cast<std::uint32_t>(event.realtimecode), event.index);
    });
}

void RealTimeTalkManager::FinalizeManager()
{
    KindInfoList.clear();
    RemoveInstance();
    EndLife();
}

void RealTimeTalkManager::SwitchMode(Mode mode)
{
    updated = mode;
    for (const std::uint32_t kind : allKinds) {
        // The lookup inserts an empty pointer for a kind not met before, and the branch below
        // fills it. Existing rules are reset and reused, so every kind has an entry after the
        // first switch.
        auto& info = KindInfoList[kind];
        if (info)
            info->Reset();
        else
            info = TalkKindInfo::CreateKind(kind);
        info->Enable = mode == Mode::Field ? TalkKind::IsFieldKind(kind) : TalkKind::IsBattleKind(kind);
    }
}

void RealTimeTalkManager::OnUpdate()
{
    if (!WindowManager::IsActiveWindow(WindowIndex::RealTimeTalkBalloon)) {
        ForgetSilentLines();
        // The event is emptied before its handlers run, so one that a handler adds during the call
        // is kept for the next closing.
        std::exchange(ActionOnClose, {})();
    }
    if (!updated) return;
    for (const auto& [kind, info] : KindInfoList)
        if (info->Enable) info->Update();
}

TalkKindInfo& RealTimeTalkManager::GetRequestInfo(std::uint32_t kind)
{
    if (const auto found = KindInfoList.find(kind); found != KindInfoList.end()) return *found->second;
    // One object serves every kind without an entry, so the reference holds the right Kind only
    // until the next such lookup.
    DefaultKindInfo->Kind = kind;
    return *DefaultKindInfo;
}

void RealTimeTalkManager::Request(std::uint32_t kind)
{
    if (GetInstance()) GetInstance()->GetRequestInfo(kind).RequestAnybody();
}

void RealTimeTalkManager::Request(std::uint32_t characterSeries, std::uint32_t kind)
{
    if (GetInstance()) GetInstance()->GetRequestInfo(kind).Request({characterSeries, kind});
}

void RealTimeTalkManager::RequestForced(std::uint32_t characterSeries, std::uint32_t kind)
{
    if (GetInstance()) GetInstance()->GetRequestInfo(kind).Request({characterSeries, kind, nullptr, true});
}

void RealTimeTalkManager::Request(std::uint32_t kind, YondelObjectData& objectData, bool isForcedPlay)
{
    if (GetInstance())
        GetInstance()->GetRequestInfo(kind).Request({objectData.RealTimeVoiceCode, kind, &objectData, isForcedPlay});
}

void RealTimeTalkManager::RequestWithoutDuplicationByKind(std::uint32_t characterSeries, std::uint32_t kind)
{
    if (GetInstance()) GetInstance()->StopVoices([kind](const auto& said) { return said.kind == kind; });
    Request(characterSeries, kind);
}

void RealTimeTalkManager::StopVoices(const std::function<bool(const RealTimeTalkDataHistory&)>& which)
{
    const auto& sound = SoundManager::GetInstance();
    for (const auto& said : std::vector(historyList)) // a copy, since stopping a voice removes it from the list
        if (sound && said.voiceID != 0 && which(said)) sound->StopVoice(static_cast<int>(said.voiceID));
}

void RealTimeTalkManager::ForgetSilentLines()
{
    std::erase_if(historyList, [](const auto& said) { return said.voiceID == 0; });
}

void RealTimeTalkManager::Play(
    const RealTimeTalkData& line, YondelObjectData* speaker, Row<PersonTableData> person, bool isForcedPlay)
{
    const std::uint32_t objectId = speaker ? speaker->ObjectID : 0;
    // A forced line, or one without a speaker, skips this block and stops no voice. Otherwise the
    // speaker's earlier voices are stopped, except that an ordinary line is dropped while an
    // important one is unfinished: NormalAttack gives way to Dead, but Dead cuts off NormalAttack.
    if (speaker && !isForcedPlay) {
        const auto isOfSpeaker = [objectId](const auto& said) { return said.ObjectID == objectId; };
        const bool saysSomethingImportant = std::ranges::any_of(
            historyList, [&](const auto& said) { return isOfSpeaker(said) && TalkKind::IsImportantKind(said.kind); });
        if (saysSomethingImportant && !TalkKind::IsImportantKind(line.kind)) return;
        StopVoices(isOfSpeaker);
    }

    if (!line.text.empty()) {
        ForgetSilentLines(); // the new line replaces the balloon of lines without a voice
        const auto icon = OrEmpty(person).realTimeTalkIcon;
        UIRealTimeTalkBalloon::Request(std::string(line.text), icon ? std::optional(*icon) : std::nullopt, false, {});
    }
    const auto& sound = SoundManager::GetInstance();
    const std::uint32_t voice = sound ? line.voiceID : 0;
    if (voice == 0 && line.text.empty()) return;
    // Recorded before the voice starts, so the end callback finds the entry. It looks for the
    // serial because positions shift as other lines are erased.
    historyList.push_back({++lastSerial, objectId, line.kind, voice});
    if (voice == 0) return;
    sound->PlayVoice(static_cast<int>(voice), 1, speaker ? &speaker->object : nullptr,
        WhileAlive(*this, [this, serial = lastSerial](SceneObject*, int) {
            std::erase_if(historyList, [serial](const auto& said) { return said.serial == serial; });
        }));
}

} // namespace yondel
