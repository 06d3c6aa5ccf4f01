/*
 * Declares the builders for actors of event scenes, each a character builder joined with
 * EventActor. The caller supplies the data and a list of actions, then starts the builder's Make
 * method, which returns a Routine and reports through OnEventCharacter. Each builder overrides
 * CreateCharacterAction to add the event's action files by EventAction, and MotionsToLoad takes
 * the paths from that result. The builder must live until the Routine ends, since the Routine
 * works on its members.
 */
#pragma once
#include "characters/models/actions/action_controller.h"
#include "characters/models/mob_character.h"
#include "characters/models/player/player_character.h"
#include "characters/models/yondel/yondel_character.h"

namespace yondel {

class EventCharacterData;

/// Called with the finished actor. If the model can't be made, only players are reported, without controllers.
using OnEventCharacter = std::function<void(EventCharacterData&)>;

/// The part that all actors of event scenes share: the scene's actions, whose motions are preloaded.
struct EventActor {
    static constexpr const char* CharaEventActionPath = "Action/ACT_CHARA_EVENT";
    static constexpr LOAD_TYPE ActionLoadType = LOAD_TYPE::FIELD;

    // Used twice: to choose the motions to preload, and in Finish to choose the actions whose
    // motions are loaded.
    ActionController::ActionIds LoadActionList;
    std::string ActionPath; // a further file, or empty

protected:
    EventActor(ActionController::ActionIds loadActionList, std::string addActionPath)
        : LoadActionList(std::move(loadActionList)), ActionPath(std::move(addActionPath))
    {
    }

    // Makes the action set `Set` with the event's files. The caller names only `Set`; the type of
    // `data` is deduced, as in EventAction<MobAction>(buildData).
    template <class Set> std::shared_ptr<ActionBase> EventAction(const auto& data) const
    {
        // The set is built first and then passed to make_shared, which can't deduce a type for a
        // braced list of paths.
        return std::make_shared<ActionWith<Set>>(ActionWith<Set>({CharaEventActionPath, ActionPath}, data));
    }
    MotionIds MotionsToLoad(CharacterBase& builder) const;
    /// Sets up an actor that stands idle and can be moved.
    void Finish(CharacterBase& builder, EventCharacterData& data, SceneObject& model) const;
    /// Adds the controllers for face, attention and equipment effects.
    static void Enliven(EventCharacterData& data, const CharacterOutfit& outfit);
    // For monsters and NPCs, which pass themselves as `builder`: it is then this same object, seen
    // as a character builder.
    Routine MakeFigure(FigureCharacter& builder, OnEventCharacter onLoadEnd) const;
};

class EventYondelCharacter final : public YondelCharacter, public EventActor {
public:
    EventYondelCharacter(Row<YondelTableData> yondelTableData, ActionController::ActionIds loadActionList,
        std::string addActionPath = {})
        : YondelCharacter(YondelModelData(yondelTableData)),
          EventActor(std::move(loadActionList), std::move(addActionPath)), yondelData(yondelTableData)
    {
    }
    std::shared_ptr<ActionBase> CreateCharacterAction() override;
    Routine MakeYondelCharacter(OnEventCharacter onLoadEnd);

private:
    // Kept beside the model data that the base class gets, because InitializeYondel needs the row
    // after the load.
    Row<YondelTableData> yondelData;
};

// Differs from EventNpcCharacter in its build data and its motion loader; both use MobAction as
// their action set.
class EventMobCharacter final : public MobCharacter, public EventActor {
public:
    EventMobCharacter(
        Row<FieldNpcData> mobData, ActionController::ActionIds loadActionList, std::string addActionPath = {})
        : MobCharacter(BuildFieldMobData(mobData)), EventActor(std::move(loadActionList), std::move(addActionPath))
    {
    }
    std::shared_ptr<ActionBase> CreateCharacterAction() override { return EventAction<MobAction>(buildData); }
    /// Returns the loader for one-piece models, whatever the model.
    IMotionLoader CreateMotionLoader() const override
    {
        return MotionLoader(buildData.modelType, buildData.modelCategory, buildData.motionType);
    }
    Routine MakeNpcCharacter(OnEventCharacter onLoadEnd) { return MakeFigure(*this, std::move(onLoadEnd)); }
};

class EventNpcCharacter final : public NpcCharacter, public EventActor {
public:
    EventNpcCharacter(
        const BuildFieldNpcData& modelData, ActionController::ActionIds loadActionList, std::string addActionPath = {})
        : NpcCharacter(modelData), EventActor(std::move(loadActionList), std::move(addActionPath))
    {
    }
    std::shared_ptr<ActionBase> CreateCharacterAction() override { return EventAction<MobAction>(buildData); }
    Routine MakeNpcCharacter(OnEventCharacter onLoadEnd) { return MakeFigure(*this, std::move(onLoadEnd)); }
};

class EventPlayerCharacter final : public PlayerCharacter, public EventActor {
public:
    EventPlayerCharacter(Row<CharacterData> charaData, PlayerModelData playerModelData,
        ActionController::ActionIds loadActionList, std::string addActionPath = {})
        : PlayerCharacter(std::move(playerModelData)), EventActor(std::move(loadActionList), std::move(addActionPath)),
          charaData(charaData)
    {
    }
    std::shared_ptr<ActionBase> CreateCharacterAction() override { return EventAction<PlayerAction>(modelData); }
    Routine MakePlayerCharacter(OnEventCharacter onLoadEnd);

private:
    // Initialises the actor's data before the model is loaded; the base class gets only the model
    // data.
    Row<CharacterData> charaData;
};

} // namespace yondel
