#pragma once
#include "engine/error.h"

#include <memory>

namespace yondel {

/// A record that a model shares with windows and others who hold it. It lives on after the model drops it. `->` on none
/// throws.
template <class T> class Shared : public std::shared_ptr<T> {
public:
    using std::shared_ptr<T>::shared_ptr;
    Shared(std::shared_ptr<T> record) : std::shared_ptr<T>(std::move(record)) {}
    template <class... A> static Shared Make(A&&... arguments)
    {
        return std::make_shared<T>(std::forward<A>(arguments)...);
    }
    T& operator*() const
    {
        if (T* record = this->get()) return *record;
        throw engine::Error(engine::ErrorKind::None, "use of a record that is none");
    }
    T* operator->() const { return &**this; }
};

} // namespace yondel
