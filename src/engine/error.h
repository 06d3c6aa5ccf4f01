#pragma once
#include <array>
#include <stdexcept>
#include <string>

namespace engine {

/// What went wrong, for callers that treat one kind differently.
enum class ErrorKind { None, WrongType, OutOfRange, MissingKey, DuplicateKey, Overflow, Format, Argument };

class Error : public std::runtime_error {
public:
    Error(ErrorKind kind, const std::string& text);
    const ErrorKind kind;
    /// The functions that led to the error, innermost first; empty in release builds.
    std::string Place() const;

private:
    std::array<void*, 32> callers{};
};

} // namespace engine
