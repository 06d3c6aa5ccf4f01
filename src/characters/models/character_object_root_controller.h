#pragma once
#include "core/yondel_behaviour.h"

#include <array>

namespace yondel {

/// Groups the characters of a scene by kind, so that each kind can be found or hidden together. A character added to a
/// hidden group is deactivated, and stays so when the group is shown again.
class CharacterObjectRootController final : public YondelBehaviour {
public:
    /// Also adds the light for the characters.
    static CharacterObjectRootController& AddCharacterObjectRootController(SceneObject& obj);

    void AddSelfCharacter(SceneObject& character) { AddObject(character, Self); }
    void AddPlayerCharacter(SceneObject& character) { AddObject(character, Players); }
    void AddMobCharacter(SceneObject& character) { AddObject(character, Mobs); }
    void AddTalkNpcCharacter(SceneObject& character) { AddObject(character, TalkNpcs); }
    void AddYondelCharacter(SceneObject& character) { AddObject(character, Yondels); }
    void AddServantCharacter(SceneObject& character) { AddObject(character, Servants); }
    void AddGimmickCharacter(SceneObject& character) { AddObject(character, Gimmicks); }
    void AddRaidCharacter(SceneObject& character) { AddObject(character, RaidObjects); }

    SceneObject& PlayerRoot() { return Root(Players); }
    SceneObject& MobRoot() { return Root(Mobs); }
    SceneObject& TalkNpcRoot() { return Root(TalkNpcs); }
    SceneObject& YondelRoot() { return Root(Yondels); }
    SceneObject& ServantRoot() { return Root(Servants); }

    void VisibleSelf(bool isVisible) { VisibleObjects(Self, isVisible); }
    void VisiblePlayers(bool isVisible) { VisibleObjects(Players, isVisible); }
    void VisibleMobs(bool isVisible) { VisibleObjects(Mobs, isVisible); }
    void VisibleTalkNpcs(bool isVisible) { VisibleObjects(TalkNpcs, isVisible); }
    void VisibleYondels(bool isVisible) { VisibleObjects(Yondels, isVisible); }
    void VisibleAddServants(bool isVisible) { VisibleObjects(Servants, isVisible); }
    void VisibleGimmicks(bool isVisible) { VisibleObjects(Gimmicks, isVisible); }
    void VisibleRaidObjects(bool isVisible) { VisibleObjects(RaidObjects, isVisible); }

private:
    enum Group { Self, Players, Mobs, TalkNpcs, Yondels, Servants, Gimmicks, RaidObjects, GroupCount };

    void OnCreate() override;
    SceneObject& Root(Group group);
    void AddObject(SceneObject& child, Group group);
    void VisibleObjects(Group group, bool isVisible);

    std::array<Ref<SceneObject>, GroupCount> roots;
};

/// Sets the distances between which the outlines of characters fade out.
class CharacterEdgeController final : public Component {
public:
    Field<float> CharactorEdgeNear{"CharactorEdgeNear", 3}, CharactorEdgeFar{"CharactorEdgeFar", 10};

private:
    void OnEnable() override;
};

} // namespace yondel
