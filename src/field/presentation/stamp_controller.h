#pragma once
#include "core/yondel_behaviour.h"

namespace yondel {

/// Makes its object a little larger, and then shrinks it back from its current size.
class ScaleChanger : public YondelBehaviour {
public:
    void StartChangeScale();
    void EndChangeScale();
    void ResetScale();

    void OnCreate() override { initial = transform.LocalScale(); }
    void OnUpdate() override;

private:
    struct Change {
        Vec3 from, to;
        float time = 0;
    };
    Field<float> targetScale{"targetScale", 1.2f}, endTime{"endTime", 0.2f};
    std::optional<Vec3> initial;
    std::optional<Change> change;
};

/// A choice in the stamp wheel. It grows while it is selected.
class StampController : public ScaleChanger {
public:
    void Select();
    void Deselect();
    void ResetState();
    void OnCreate() override;

private:
    Field<Ref<SceneObject>> selectingTextObject{"selectingTextObject"};
};

} // namespace yondel
