#pragma once
#include "masterdata/database_asset.h"

#include "engine/main_queue.h"

namespace yondel {

/// What is worked out from the master data. It is made when first asked for, and anew once other data is in use; like
/// that data's rows, the former value lives until the next frame.
///     static const Derived<std::uint32_t> maxTotalExp{[] { ... }};
template <class T> class Derived {
public:
    /// By itself it starts as T{}: for what is remembered as it comes up.
    explicit Derived(std::function<T()> make = [] { return T(); }) : make(std::move(make)) {}
    T& operator*() const
    {
        if (const unsigned now = DatabaseAsset::GetInstance().Version(); !value || now != version) {
            if (value) PostToMain([former = std::move(value)] {});
            value = std::make_shared<T>(make());
            version = now;
        }
        return *value;
    }
    T* operator->() const { return &**this; }

private:
    std::function<T()> make;
    mutable std::shared_ptr<T> value;
    mutable unsigned version = 0;
};

} // namespace yondel
