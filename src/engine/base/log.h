#pragma once

#include <fmt/format.h>

#include <functional>
#include <string>

namespace engine {

enum class LogLevel { Info, Warning, Error };

/// The program's log. A line goes to whoever listens; while nobody does, its text is never built.
///
///     Log::Warning("{} has no row {}", table, id);
class Log {
 public:
    using Listener = std::function<void(LogLevel, const std::string&)>;

    template <class... Values>
    static void Info(fmt::format_string<Values...> text, Values&&... values) {
        if (Listened()) Write(LogLevel::Info, text, fmt::make_format_args(values...));
    }
    template <class... Values>
    static void Warning(fmt::format_string<Values...> text, Values&&... values) {
        if (Listened()) Write(LogLevel::Warning, text, fmt::make_format_args(values...));
    }
    template <class... Values>
    static void Error(fmt::format_string<Values...> text, Values&&... values) {
        if (Listened()) Write(LogLevel::Error, text, fmt::make_format_args(values...));
    }
    /// A text that is ready as it stands, braces included.
    static void Line(LogLevel level, const std::string& text);

    /// Adds a listener and returns its number. Lines of other threads reach it on those threads, one at a time.
    static int AddListener(Listener listener);
    static void RemoveListener(int number);
    static bool Listened();
    /// Off: nobody hears anything.
    static void SwitchOn(bool on);

 private:
    static void Write(LogLevel level, fmt::string_view text, fmt::format_args values);
};

}  // namespace engine
