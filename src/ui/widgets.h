#pragma once

// What ui/forward.h declares: for the sources that register windows and cells.
#include "ui/forward.h"
#include "ui/layout/anchoring.h"
#include "ui/layout/icon.h"
#include "ui/widget/badge.h"
#include "ui/widget/buttons.h"
#include "ui/widget/carousel_table.h"
#include "ui/widget/label_text.h"

#include "engine/animation/animation_player.h"
#include "engine/ui/tween.h"
#include "engine/ui/ui_button.h"
#include "engine/ui/ui_input.h"
#include "engine/ui/ui_label.h"
#include "engine/ui/ui_panel.h"
#include "engine/ui/ui_popup_list.h"
#include "engine/ui/ui_progress_bar.h"
#include "engine/ui/ui_scroll_view.h"
#include "engine/ui/ui_sprite.h"
#include "engine/ui/ui_table.h"
#include "engine/ui/ui_texture.h"
#include "engine/ui/ui_toggle.h"
