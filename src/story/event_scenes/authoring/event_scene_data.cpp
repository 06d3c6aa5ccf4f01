/*
 * Builds, edits and previews the tree of actors, tracks and clips that makes up an event scene.
 * Adding returns the new element for further setup, while removal ignores an index outside the
 * list. For the preview, Bootup creates a root object whose player loads the asset by its path and
 * creates the child objects, and Exit deletes that root.
 */
#include "story/event_scenes/authoring/event_scene_data.h"
#include "core/ui_utility.h"
#include "engine/scene.h"
#include "resources/resource_store.h"

namespace yondel {
namespace {

// The reference points into the vector, so it is valid only until the same list grows or loses
// elements.
template <class T> T& Append(std::vector<T>& list, std::string name)
{
    list.emplace_back().Name = std::move(name);
    return list.back();
}

template <class T> void EraseAt(std::vector<T>& list, std::size_t index)
{
    if (index < list.size()) list.erase(list.begin() + static_cast<std::ptrdiff_t>(index));
}

} // namespace

EventSceneData::EventSceneData()
{
    // Script writes the actors' headers in list order, so the map item comes before the camera and
    // the character.
    AddActor(eActorType::System, "System").AddTrack("Base");
    AddActor(eActorType::Camera, "Camera").AddTrack("Base");
    ActorInfo& character = AddActor(eActorType::Character, "Chara 1");
    for (const char* track : {"Setup", "Motion", "Facial"}) character.AddTrack(track);
}

EventSceneData::ActorInfo& EventSceneData::AddActor(eActorType type, std::string name)
{
    ActorInfo& actor = Append(ActorInfos, std::move(name));
    actor.ActorType = type;
    return actor;
}

void EventSceneData::RemoveActor(std::size_t index) { EraseAt(ActorInfos, index); }

std::size_t EventSceneData::GetTrackCount() const
{
    std::size_t count = 0;
    for (const ActorInfo& actor : ActorInfos) count += actor.Tracks.size();
    return count;
}

EventSceneData::TrackInfo& EventSceneData::ActorInfo::AddTrack(std::string name)
{
    return Append(Tracks, std::move(name));
}

void EventSceneData::ActorInfo::RemoveTrack(std::size_t index)
{
    if (Tracks.size() > 1) EraseAt(Tracks, index);
}

EventSceneData::ClipInfo& EventSceneData::TrackInfo::AddClip(std::string name)
{
    return Append(Clips, std::move(name));
}

void EventSceneData::TrackInfo::RemoveClip(std::size_t index) { EraseAt(Clips, index); }

EventSceneData::ClipInfo& EventSceneData::TrackInfo::SelectClip(std::size_t index)
{
    // The copy is taken before the removal, and at() throws for a bad index before anything
    // changes. Selecting index 0 of A, B, C gives B, C, A, so later indices shift down by one.
    const ClipInfo clip = Clips.at(index);
    RemoveClip(index);
    return Clips.emplace_back(clip);
}

void EventSceneData::Bootup(std::string assetPath)
{
    Status = eStatus::Loading;
    RootEventSceneObject = &Scene::Current().Create("EventSceneRoot");
    RootEventSceneObject->Add<EventScenePlayer>().AssetPath = std::move(assetPath);
}

void EventSceneData::Exit() { UIUtility::DeleteObject(std::exchange(RootEventSceneObject, nullptr)); }

void EventScenePlayer::OnStart()
{
    Data = ResourceStore::Instance().LoadResource<EventSceneData>(AssetPath);
    if (!Data) return;
    for (const auto& actor : Data->ActorInfos) {
        SceneObject& shown = object.GetScene().Create(actor.Name, &transform);
        for (const auto& track : actor.Tracks) object.GetScene().Create(track.Name, &shown.transform);
    }
}

} // namespace yondel
