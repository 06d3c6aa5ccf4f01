#pragma once
#include "field/field_scene.h"
#include "field/scene/entry_steps.h"
#include "net/hearing.h"

namespace yondel {

/// How the player enters one kind of place: the messages that start it, the routine that loads the place, and its
/// state. FieldScene owns one of each kind, and has the steps that they share. The order is always the same:
///     GiveWayToMove or GiveWayToBattle: whatever the player was doing ends
///     StartEntry: runs the routine of this entry, which does the next three
///     LeavePlace, SetInternalState: behind the loading screen
///     load the new place
///     tell the server, which then lets the client close the loading screen
///     Arrive: closes the loading screen
/// A new kind needs its class in a file of its own, its Make function below and in FieldScene::OnCreate, and its
/// states in Whereabouts. An area with rules of its own, such as that of a war, is entered through AreaEntry.
/// ColosseumEntry (`colosseum/battle/colosseum_entry.h`) takes the same steps, but belongs to its duel, which a
/// recording can start as well as a server.
class PlaceEntry : public Tracked, public Listening {
public:
    using State = FieldScene::InternalStateType;
    /// `loading` is the scene's state until the player has arrived.
    explicit PlaceEntry(FieldScene& scene, State loading = {}) : loading(loading), scene(scene) {}

    const State loading;
    /// Called when the player is being moved elsewhere.
    virtual void GiveWay() {}
    /// Called when the player leaves a place of any kind: ends the place, if it is of this kind.
    virtual void Leave() {}
    /// Closes the loading screen, then shows whatever follows in the new place.
    virtual Routine Arrive(bool /*isFromEvent*/) { return EntrySteps::HideLoading(); }

protected:
    FieldScene& scene;
};

using MakeEntry = std::shared_ptr<PlaceEntry>(FieldScene& scene);
MakeEntry MakeAreaEntry, MakeAvatarScene, MakeBattleEntry, MakeBlockChange, MakeSpecialScenes, MakeYondelBattleEntry,
    MakeYondelJump;

/// Returns the entry of this type, for the methods of FieldScene that pass a request on to it.
template <class T> T& FieldScene::EntryOf() const
{
    for (const auto& one : entries)
        if (T* found = dynamic_cast<T*>(one.get())) return *found;
    throw Error(ErrorKind::None, "the field has no " + std::string(TypeName<T>()));
}

} // namespace yondel
