#pragma once
#include "core/yondel_behaviour.h"

#include "engine/ui/touch.h"

namespace yondel {

/// Plays a sound when its object is tapped.
class UIYondelButtonEvent : public YondelBehaviour, public TouchListener {
public:
    void OnClick() override;
    void PlaySE();
    void ChangeSe(int id) { seId = id; }
    int SeID() const { return seId; }

private:
    Field<int> seId{"seId", 10010};
    Field<float> volume{"volume", 1};
};

} // namespace yondel
