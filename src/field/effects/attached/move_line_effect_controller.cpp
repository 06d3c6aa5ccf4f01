/*
 * Draws a line from the character along the points still ahead and puts a marker at the route's
 * end. Routes are stored by type, and the line and marker are shared between them, showing the
 * route with the highest type. Set stores a route and loads the line if needed; Redraw rebuilds
 * its points and then updates the marker. OnUpdate advances the routes and otherwise just moves
 * the line's start with the character.
 */
#include "field/effects/attached/move_line_effect_controller.h"

#include "field/effects/effect_id.h"
#include "field/effects/effect_root_controller.h"

#include "engine/world/renderer.h"

namespace yondel {

bool MoveLineEffectController::UseInfo::Update(Vec3 pos)
{
    // Written as an addition because size() - 1 would wrap around for an empty route. The last
    // point is never passed.
    if (MoveIndex + 1 >= Points.size()) return false;
    const Vec3 current = Points[MoveIndex], next = Points[MoveIndex + 1];
    // A point counts as passed once the character is nearer to the next one than the point itself
    // is. With points at x = 0 and x = 10, a character at x = -1 is 11 away and has not passed; at
    // x = 1 it is 9 away and has. Points less than 0.1 apart are skipped without this test.
    if (glm::distance(current, next) >= 0.1f && HorizontalDistance(pos, next) >= HorizontalDistance(current, next))
        return false;
    ++MoveIndex;
    return true;
}

void MoveLineEffectController::Set(
    UseType type, std::vector<Vec3> points, Vec3 pointEffectOffset, bool useLastPointEffect)
{
    ActiveList[type] = {std::move(points), pointEffectOffset, useLastPointEffect};
    if (effect) return Redraw();
    EffectRootController* root = EffectRootController::FindEffectRoot();
    // While the line is loading, the stored route is enough, since the callback draws whatever is
    // in ActiveList by then.
    if (!root || effect.IsLoading()) return;
    root->CreateEffectToController(
        {.id = EffectID::CharacterMoveTargetLine, .loop = true}, effect.Expect([this](EffectController& line) {
            effectLineRenderer = line.object.FirstBelow<LineRenderer>();
            Redraw();
        }));
}

void MoveLineEffectController::Clear(UseType type)
{
    ActiveList.erase(type);
    // Redraw reads the last entry of ActiveList, so it must not be reached with an empty map.
    if (!ActiveList.empty()) return Redraw();
    lastPointEffect.Release();
    if (effect) effect->RequestDelete();
    effect.Release();
}

std::span<const Vec3> MoveLineEffectController::GetPoints(UseType type) const
{
    const auto found = ActiveList.find(type);
    return found == ActiveList.end() ? std::span<const Vec3>() : found->second.Points;
}

void MoveLineEffectController::Redraw()
{
    if (!effect || !effectLineRenderer) return;
    const UseInfo& shown = ActiveList.rbegin()->second;
    std::vector<Vec3>& line = effectLineRenderer->points;
    // The line starts at the character, so it has at least one point, which OnUpdate relies on
    // when it writes to front(). For five points and MoveIndex 2, the line gets 1 + 3 = 4 points.
    line.assign(1, transform.Position() + lineEffectOffset);
    for (const Vec3 point : std::span(shown.Points).subspan(shown.MoveIndex))
        line.push_back(point + shown.PointEffectOffset);
    UpdateLastPointEffect();
}

void MoveLineEffectController::UpdateLastPointEffect()
{
    const UseInfo& shown = ActiveList.rbegin()->second;
    if (!shown.UseLastPointEffect || shown.Points.empty()) return lastPointEffect.Release();
    const Vec3 end = shown.Points.back();
    if (lastPointEffect) return lastPointEffect->transform.SetPosition(end);
    if (EffectRootController* root = EffectRootController::FindEffectRoot()) {
        root->CreateEffectToController({.id = EffectID::CharacterMoveLastPoint, .loop = true},
            lastPointEffect.Expect([end](EffectController& marker) { marker.transform.SetPosition(end); }));
    }
}

void MoveLineEffectController::OnUpdate()
{
    if (!effect || !effectLineRenderer) return;
    bool passed = false;
    // Hidden routes advance too, so one that is shown after a Clear starts from the right point.
    for (auto& [type, route] : ActiveList) passed |= route.Update(transform.Position());
    if (passed) return Redraw();
    effectLineRenderer->points.front() = transform.Position() + lineEffectOffset;
}

} // namespace yondel
