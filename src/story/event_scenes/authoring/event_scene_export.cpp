/*
 * Turns the edited scene into the text script that the commands read. Actor settings become header
 * items, and clips become items sorted by start frame, with fixed opening and closing items around
 * them. Span formats each item and shares CommandParameters with the commands, so both sides use
 * the same value format. Frames become seconds on the way, and character ids are handed out while
 * the actors are visited.
 */
#include "core/text/control_text.h"
#include "story/event_scenes/authoring/event_scene_data.h"
#include "story/event_scenes/command_parameters.h"

namespace yondel {
namespace {

using ActorInfo = EventSceneData::ActorInfo;
using ClipInfo = EventSceneData::ClipInfo;

// Unwraps a Field to its stored type, so that Write picks the right overload. A field of points
// has to arrive as a vector to be written by Rest.
template <class T> T Plain(const Field<T>& field) { return field; }
template <class T> T Plain(const T& value) { return value; }

/// Writes script items that share one start time and one end time.
class Span {
public:
    Span(std::string start, std::string end) : times(start + "," + end) {}

    // Writes a line such as <LoadMap=0.0,0.0,0000000>, or <PlayLoading=0.0,0.0> without values.
    // The comma after the times depends on the number of arguments, so an empty optional still
    // keeps its place.
    std::string operator()(std::string_view key, const auto&... values) const
    {
        EventScene::CommandParameters list;
        (Write(list, Plain(values)), ...);
        return Format("<{0}={1}{2}{3}>\n", key, times, sizeof...(values) > 0 ? "," : "", list.Written());
    }

private:
    static void Write(EventScene::CommandParameters& list, auto value) { list(value); }
    // Points are written without a count, so they must be the last values of an item. Two points
    // become six numbers.
    static void Write(EventScene::CommandParameters& list, std::vector<Vec3> points) { list.Rest(points); }

    std::string times;
};

// The cast comes before the division, so 90 frames give 1.5 seconds and not 1.
std::string SecondsOf(int frames) { return Format("{0}", static_cast<float>(frames) / 60); }

template <class T> std::optional<T> If(bool given, const Field<T>& value)
{
    return given ? std::optional<T>(Plain(value)) : std::nullopt;
}

std::string CreationOf(const ActorInfo& actor, int id, const Span& whole)
{
    // Every creating item starts with the id and ends with position, turn around the Y axis and
    // ground flag. Only the values between them depend on the character type.
    const auto item = [&](std::string_view key, const auto&... who) {
        return whole(key, id, who..., actor.Position, actor.Rotation.y, actor.IsFitGround);
    };
    switch (actor.CharacterType) {
        using enum EventSceneData::eCharacterType;
    case Avator:
        return item("CreateAvatar", actor.Species);
    case Yondel:
        return item("CreateYondel", actor.TableCode, actor.CheckType);
    case Chara:
        return item("CreateCharacter", actor.TableCode, actor.CheckType);
    case Mob:
        return item("CreateMob", actor.TableCode);
    case Npc:
        return item("CreateNpc", actor.TableCode);
    }
    return "";
}

// Map and time are set at one moment, while camera and characters get the whole length, so the
// camera clips fall within the camera's span. Effect actors have no header, but their clips are
// still exported.
std::string HeaderOf(const ActorInfo& actor, int id, const Span& atStart, const Span& whole)
{
    switch (actor.ActorType) {
    case EventSceneData::eActorType::System:
        return atStart("LoadMap", actor.MapID) +
               atStart("ChangeGameTime", actor.IsStopGameTime, actor.GameTimeHour, actor.GameTimeMinute);
    case EventSceneData::eActorType::Camera:
        return whole("SwitchEventSceneCamera", actor.Position, actor.Rotation, actor.InitialFOV);
    case EventSceneData::eActorType::Character:
        return CreationOf(actor, id, whole);
    default:
        return "";
    }
}

std::string ItemsOf(const ClipInfo& clip, int id)
{
    const Span item(SecondsOf(clip.StartFrame), SecondsOf(clip.EndFrame));
    switch (clip.ClipType) {
        using enum EventSceneData::eClipType;
    case None:
        break;
    case PlayLoading:
        return item("PlayLoading");
    case EndLoading:
        return item("EndLoading", false);
    case PlayEventScene: {
        // "EventScene/12/x" splits into three parts, and part 1, "12", is the code. A path with
        // fewer than two parts writes no item at all, not even the loading items.
        const auto path = Split(clip.CutFile, "/");
        if (path.size() < 2) break;
        return item("PlayLoading") + item("PlayEventScene", std::string(path[1])) + item("EndLoading", false);
    }
    case PlayBGM:
        return item("PlayBgm", clip.ID, clip.Volume, clip.IsCrossFade);
    case TalkCharacter:
        return item("TalkCharacter", id, clip.TalkTableCode, If(clip.OpenMouthSize >= 0, clip.OpenMouthSize));
    case PlayDorama:
        // An empty index is left out completely, without an empty place after the code.
        return clip.DoramaIndex.empty() ? item("PlayDrama", clip.DoramaCode)
                                        : item("PlayDrama", clip.DoramaCode, clip.DoramaIndex);
    case SetCharacterPosition:
        return item("SetCharacterPosition", id, clip.Position, clip.Rotation.y);
    case SetCameraTarget:
        return item("SetCameraTarget", id, clip.Offset);
    case MoveCharacter:
        return item("MoveCharacter", id, clip.CurveSplit, clip.MoveStyle, clip.GravityNeglect, clip.Points);
    case EventSkip:
        return item("EventSkip");
    case PositionAttention:
        return item("PositionAttention", id, clip.Position, clip.Priority);
    case ActionCharacter:
        return item("ActionCharacter", id, clip.StartActionId, If(clip.LoopActionId != 0, clip.LoopActionId));
    case SimpleMoveCamera:
        return item("SimpleMoveCamera", clip.CurveSplit, clip.Points);
    case Facial:
        return item("Facial", id, clip.PatternTableCode);
    case LipSync:
        return item("LipSync", id);
    case ChangeFOV:
        // A start of 0 or less leaves an empty place, and the command then starts from the
        // camera's current value.
        return item("ChangeFOV", If(clip.StartFOV > 0, clip.StartFOV), clip.EndFOV);
    case PlaySE:
        return item("PlaySe", clip.ID, clip.Volume, clip.Pitch, clip.Position);
    case FadeIn:
        return item("FadeIn");
    case FadeOut:
        return item("FadeOut");
    }
    return "";
}

} // namespace

std::string EventSceneData::Script() const
{
    const std::string length = SecondsOf(LengthFrame);
    // With the default 600 frames the length is 10 seconds: "whole" runs from 0 to 10, and "atEnd"
    // is the single moment at 10.
    const Span atStart("0.0", "0.0"), whole("0.0", length), atEnd(length, length);

    std::string script =
        "//_//_//_//_//_初期設定_//_//_//_//_//\n" + atStart("PlayLoading") + atStart("InitializeCommands");
    for (const char* key : {"UnableInteractive", "HideFieldCharacter", "HideWindow", "OpenEventMenu"})
        script += whole(key);
    std::multimap<int, std::string> byStartFrame; // a multimap keeps items with the same frame in their order
    for (int characters = 0; const ActorInfo& actor : ActorInfos) {
        // Only characters are counted. System, camera, character, effect, character get -1, -1, 1,
        // -1, 2, so removing or moving a character changes the ids of those after it.
        const int id = actor.ActorType == eActorType::Character ? ++characters : -1;
        script += HeaderOf(actor, id, atStart, whole);
        // Clips are collected first because the order must hold across all actors and tracks: a
        // clip at frame 0 of the last track goes before one at frame 30 of the first.
        for (const TrackInfo& track : actor.Tracks)
            for (const ClipInfo& clip : track.Clips) byStartFrame.emplace(Plain(clip.StartFrame), ItemsOf(clip, id));
    }
    script += atStart("EndLoading") + "//_//_//_//_//_本体設定_//_//_//_//_//\n";
    for (const auto& [frame, items] : byStartFrame) script += items;
    return script + "//_//_//_//_//_終了設定_//_//_//_//_//\n" + atEnd("PlayLoading") + atEnd("FinalizeCommands") +
           atEnd("EndLoading", true);
}

bool EventSceneData::Export(const std::string& filePath) const
{
    constexpr const char* byteOrderMark = "\xEF\xBB\xBF";
    return ControlText::WriteData(false, filePath, TextLines{byteOrderMark, Script()});
}

} // namespace yondel
