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

    UIYondelBattleFieldMap(); // where the classes of its widgets are known
    ~UIYondelBattleFieldMap() override;

    bool isForcePointZero = false;      // the whole map stays in its place
    bool isForceNorthDirection = false; // and is not turned
    /// Who counts as what. A visitor's map follows the camera.
    void InitializeTeamInformation(std::uint32_t allyTeam, std::uint32_t selfObject, bool visitor);
    void Setup(std::uint32_t mapId);
    const MapProjection& Projection() const { return projection; }
    /// The western edge of the field.
    Vec3 FieldOrigin() const { return origin; }
    UISprite* CreateIcon(IconType kind);

    /// The ground under a point of the screen; 0, 0, 0 where there is none.
    virtual Vec3 ScreenToWorld(Vec2 screenPosition) const;
    /// Of an icon for a place of the field.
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
    std::map<std::uint32_t, FighterMark> fighterMarks; // by object
    std::vector<AreaMark> areaMarks;                   // in the order of the battle's areas
    std::uint32_t allyTeamId = 0, selfObjectId = 0;
    bool isVisitor = false;
};

} // namespace yondel
