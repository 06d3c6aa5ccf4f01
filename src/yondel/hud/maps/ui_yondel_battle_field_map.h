#pragma once
#include "menus/maps/map_projection.h"
#include "menus/maps/ui_texture_map_base.h"
#include "modes/shared/late_picture.h"

#include "engine/object_template.h"

namespace yondel {

class YondelBattleFieldCharacterBase;
class YondelBattleManager;

/// The map of a yondel battle, with its fighters and areas.
class UIYondelBattleFieldMap : public UITextureMapBase {
public:
    enum class IconType { AllyPlayer, EnemyPlayer, LeaderPlayer, Boss, Child, ConquestArea, Stamp };

    UIYondelBattleFieldMap(); // defined where the classes of its widgets are complete
    ~UIYondelBattleFieldMap() override;

    bool isForcePointZero = false;      // the whole map is shown and doesn't scroll
    bool isForceNorthDirection = false; // the map isn't rotated
    /// Tells allies, enemies and the player's own yondel apart. For a spectator, the map follows the camera.
    void InitializeTeamInformation(std::uint32_t allyTeam, std::uint32_t selfObject, bool visitor);
    void Setup(std::uint32_t mapId);
    const MapProjection& Projection() const { return projection; }
    /// The corner of the field with the smallest x and z.
    Vec3 FieldOrigin() const { return origin; }
    UISprite* CreateIcon(IconType kind);

    /// The point on the ground at this screen position; 0, 0, 0 if there is none.
    virtual Vec3 ScreenToWorld(Vec2 screenPosition) const;
    /// The icon's position for a point of the battlefield.
    virtual Vec3 CalculateObjectInfoLocalPosition(Vec3 worldPosition) const;

    void OnCreate() override;
    void OnUpdate() override;
    void OnDisable() override;

private:
    struct FighterMark {
        IconType iconType{};
        Ref<UISprite> icon;
        bool flashing = false, isPresent = false;
    };
    struct AreaMark {
        Ref<UISprite> icon;
        std::optional<std::uint32_t> ownerTeam;
    };
    void Follow(const Transform& leader);
    void Centering(Vec3 place);
    void UpdateFighters(const YondelBattleManager& battle);
    void UpdateAreas(const YondelBattleManager& battle);
    void UpdateFighter(std::uint32_t objectId, const YondelBattleFieldCharacterBase& fighter);
    IconType KindOf(const YondelBattleFieldCharacterBase& fighter) const;
    static void SetFlashing(FighterMark& mark, bool flashing);
    void DropIcons();

    Field<Ref<Transform>> cameraDirection{"cameraDirection"}, povPivot{"povPivot"}, iconRoot{"iconRoot"};
    Field<Template<UISprite>> allyPlayerIconBase{"allyPlayerIconBase"}, enemyPlayerIconBase{"enemyPlayerIconBase"},
        leaderEnemyIconBase{"leaderEnemyIconBase"}, bossIconBase{"bossIconBase"}, conquestIconBase{"conquestIconBase"},
        stampIconBase{"stampIconBase"};

    MapProjection projection;
    Vec3 origin{0};
    LatePicture picture;
    std::map<std::uint32_t, FighterMark> fighterMarks; // by object id
    std::vector<AreaMark> areaMarks;                   // in the order of the battle's areas
    std::uint32_t allyTeamId = 0, selfObjectId = 0;
    bool isVisitor = false;
};

} // namespace yondel
