/*
 * Listens to the log from construction to destruction and keeps the texts in order; an error lands
 * in both lists.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/base/log.h"

namespace engine {

/// Collects the log of its scope.
class LogRecorder {
 public:
    LogRecorder() {
        number = Log::AddListener([this](LogLevel level, const std::string& text) {
            lines.push_back(text);
            if (level == LogLevel::Error) errors.push_back(text);
        });
    }
    ~LogRecorder() { Log::RemoveListener(number); }
    // The listener holds this object's address, and a copy would remove the same number again.
    LogRecorder(const LogRecorder&) = delete;

    std::vector<std::string> lines, errors;

 private:
    int number;
};

}  // namespace engine
