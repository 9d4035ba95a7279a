#pragma once

#include "core/singleton_base.h"

namespace engine {
class Label;
}

namespace client {

/// Shows lines on the screen, for developers who test on a phone.
class LogMgr : public SingletonBase<LogMgr> {
    DESCRIBE(LogMgr, SingletonBase<LogMgr>, FIELDS(label, use))

 public:
    void Log(const std::string& text);

 private:
    Ref<Label> label;
    bool use = true;
    std::string log;
};

}  // namespace client
