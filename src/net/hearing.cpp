/*
 * Ties subscriptions to an optional owner object: creating it opens a period, destroying it ends
 * what was attached, and outside a period an expired owner takes its place.
 */
#include "net/hearing.h"

namespace yondel {

const Tracked& Hearing::WhileHearing() const
{
    struct Gone : Tracked {
        Gone() { EndLife(); }
    };
    static const Gone gone;
    if (span) return *span;
    return gone;
}

bool Hearing::BeginHearing()
{
    if (span) return false;
    span.emplace();
    return true;
}

bool Hearing::EndHearing()
{
    const bool wasHearing = IsHearing();
    span.reset();
    return wasHearing;
}

void Listening::OnSetupReceiver()
{
    if (BeginHearing()) Listen();
}

} // namespace yondel
