#pragma once

namespace client::Extensions {

/// Whether a control, or what it called, has played a sound in this frame.
bool IsHeardNow();

}  // namespace client::Extensions
