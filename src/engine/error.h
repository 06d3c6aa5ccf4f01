#pragma once
#include <stdexcept>
#include <string>

namespace engine {

/// What went wrong, for callers that treat one kind apart from the others.
enum class ErrorKind { None, WrongType, OutOfRange, MissingKey, DuplicateKey, Overflow, Format, Argument };

class Error : public std::runtime_error {
public:
    Error(ErrorKind kind, const std::string& text) : std::runtime_error(text), kind(kind) {}
    const ErrorKind kind;
};

} // namespace engine
