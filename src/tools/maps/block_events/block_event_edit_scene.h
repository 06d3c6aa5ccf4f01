#pragma once
#include "tools/maps/map_tool_scene.h"

namespace yondel {

class BlockEventData;
class BlockEventGenerator;

/// Lets developers place a block's events on the map of the block. A click selects an event, and the next click on the
/// ground moves it there.
class _BlockEventEditScene final : public MapToolScene {
public:
    void OnStart() override;
    void OnDisable() override;

    void Choose(BlockEventData* event);
    const Ref<BlockEventData>& Chosen() const { return chosen; }

    /// Makes an event in the middle of the screen.
    void OnClickNew(int kind);
    /// Applies the members that the developer has entered, such as: "m_Level": 5, "m_TapMode": false
    void OnClickSet();
    void OnClickNext();
    void OnClickGround();
    void OnClickModel();
    void OnClickEffect();
    void OnClickCopyMenu();
    void OnChangeCopies();
    void OnClickCopy();
    void OnClickCheck();
    void OnClickSave();
    void OnClickLoad();
    void OnClickWayPoints();
    void OnClickRays();
    void OnClickNames();

private:
    void OnSelectedMap(Row<MapInfo> map) override;
    Routine LoadMap(Row<MapInfo> map);
    void LoadWayPoints();
    void LoadEvents();
    void OnScreenTapped(SceneObject* touched, Vec2 position);
    /// Shows the selected event's name, the line that is exported for it, and whether players can reach it.
    void ShowChosen();

    Field<Ref<BlockEventGenerator>> generator{"generator"};
    Field<Ref<UILabel>> mapLabel{"mapLabel"}, eventLabel{"eventLabel"}, lineLabel{"lineLabel"};
    Field<Ref<SceneObject>> copyMenu{"copyMenu"};
    Field<Ref<UIInput>> valueInput{"valueInput"}, copyCountInput{"copyCountInput"}, copyAreaInput{"copyAreaInput"};
    using Self = _BlockEventEditScene;
    Handlers<&Self::OnClickNew, &Self::OnClickSet, &Self::OnClickNext, &Self::OnClickGround, &Self::OnClickModel,
        &Self::OnClickEffect, &Self::OnClickCopyMenu, &Self::OnChangeCopies, &Self::OnClickCopy, &Self::OnClickCheck,
        &Self::OnClickSave, &Self::OnClickLoad, &Self::OnClickWayPoints, &Self::OnClickRays, &Self::OnClickNames>
        handlers;

    Ref<BlockEventData> chosen;
    Ref<SceneObject> mapObject;
    Running mapLoad;
};

} // namespace yondel
