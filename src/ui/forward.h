#pragma once
#include "engine/field.h"

// The widgets that windows and cells name in their fields. Headers include only this; the source files, and the one
// that registers the class, include the widgets themselves.
namespace engine {
class AnimationPlayer;
class TweenScale;
class UIButton;
class UIGrid;
class UIInput;
class UILabel;
class UIPanel;
class UIPopupList;
class UIProgressBar;
class UIScrollView;
class UISprite;
class UITable;
class UITexture;
class UIToggle;
class UIWidget;
} // namespace engine

namespace yondel {
class CarouselTableView;
class UIAnchorAdjuster;
class UIFilterButton;
class UIIcon;
class UIItemDataIcon;
class UINotificationBadgeController;
class UINumberBadgeController;
class UIStringBadgeController;
} // namespace yondel
