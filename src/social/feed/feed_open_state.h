#pragma once

namespace yondel {

/// How far the feeds at the side of the field are folded away.
enum class eFeedOpenState { Open, Middle, Close };

} // namespace yondel
