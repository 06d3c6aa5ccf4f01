/*
 * Lays a sprite over each fogged cell on the picture and fades it once the cell is explored.
 * FindFogSprites has to come first, as it binds the sprites to the cells. Update then does the
 * rest: it sets the cells up when the first one's centre differs from the remembered one, lays
 * them out again when the canvas's scale changes, and covers or erases cell by cell.
 */
#include "menus/maps/field/fog_sprites.h"

#include "core/ui_utility.h"
#include "ui/widgets.h"

#include "engine/numbers.h"

namespace yondel {

void FogSprites::FindFogSprites(Transform& root, Vec2 overlap)
{
    fogSpriteSizeHarfOffset = overlap;
    // The first child is the pattern, so the root needs at least one.
    const Template<SceneObject> pattern(root.Child(0).object);
    for (int i = 0; FogSpriteInfo & cell : cells) {
        SceneObject& object = i < root.Count() ? root.Child(i).object : *UIUtility::Instantiate(&root.object, pattern);
        cell = {object.Get<UISprite>(), object.Get<TweenAlpha>()};
        ++i;
    }
    Reset();
}

void FogSprites::Reset()
{
    firstCell.reset();
    for (FogSpriteInfo& cell : cells) {
        cell.isOnTexture = false;
        UIUtility::SetActive(cell.fogSprite, false); // no fog until the next Update
    }
}

void FogSprites::SetupFog(const BlockFog::MapFogs& fogs)
{
    Reset();
    // Has to follow Reset, which clears it.
    firstCell = fogs[0].RectCenter;
    const MapProjection& map = canvas.projection;
    const Vec3 low = map.MiniMapToOverScopeWorld(Vec2(0)), high = map.MiniMapToOverScopeWorld(map.PictureSize());
    for (std::size_t i = 0; i < cells.size(); ++i) {
        const Vec3 from = fogs[i].RectBottomLeft, to = fogs[i].RectTopRight;
        const Vec2 corner = map.WorldToOverScopeMiniMap(from) - fogSpriteSizeHarfOffset;
        // With an overlap of 5, a cell from pixel 100 to 150 covers 95 to 155.
        cells[i].onMap = Rect::At(corner, map.WorldToOverScopeMiniMap(to) + fogSpriteSizeHarfOffset - corner);
        // A cell that reaches beyond the picture gets no fog at all.
        cells[i].isOnTexture = low.x <= from.x && to.x <= high.x && low.z <= from.z && to.z <= high.z;
        if (cells[i].isOnTexture && fogs[i].IsActive) Cover(cells[i]);
    }
    LayOut();
}

void FogSprites::Cover(FogSpriteInfo& cell)
{
    cell.isErasing = false;
    cell.fogEraseTween->SetEnabled(false);
    cell.fogEraseTween->Rewind();
    cell.fogSprite->SetColor(Color());
    cell.fogSprite->object.SetActive(true);
}

void FogSprites::LayOut()
{
    lastUpdateScale = canvas.Scale();
    for (const FogSpriteInfo& cell : cells) {
        const Vec2 size = cell.onMap.Size() * Vec2(lastUpdateScale);
        cell.fogSprite->transform.SetLocalPosition(
            Vec3(canvas.projection.ConvertCenterPivotPos(cell.onMap.Center(), lastUpdateScale), 0));
        cell.fogSprite->SetSize(TruncateTo<int>(size.x), TruncateTo<int>(size.y));
    }
}

void FogSprites::Update(const BlockFog::MapFogs& fogs)
{
    if (firstCell != fogs[0].RectCenter) SetupFog(fogs);
    if (!Near(canvas.Scale(), lastUpdateScale)) LayOut();
    for (std::size_t i = 0; i < cells.size(); ++i) {
        FogSpriteInfo& cell = cells[i];
        if (!cell.isOnTexture) continue;
        SceneObject& object = cell.fogSprite->object;
        if (fogs[i].IsActive) {
            if (!object.ActiveSelf() || cell.isErasing) Cover(cell);
        } else if (object.ActiveSelf()) {
            // The exchange starts the tween just once per fade. When the tween is no longer
            // enabled, the fade is over and the sprite is switched off. A cell already explored at
            // setup has no active sprite, so it doesn't fade.
            if (!std::exchange(cell.isErasing, true)) cell.fogEraseTween->PlayForward();
            if (!cell.fogEraseTween->Enabled()) object.SetActive(false);
        }
    }
}

} // namespace yondel
