#pragma once

namespace yondel {

/// How far the feeds at the side of the field are folded.
enum class eFeedOpenState { Open, Middle, Close };

} // namespace yondel
