/*
 * Gathers all lines, and shows the whole text on the label while that is in use.
 */
#include "app/log_mgr.h"

#include "engine/scene/register.h"
#include "engine/ui/label.h"

namespace client {

REGISTER(LogMgr)

void LogMgr::Log(const std::string& text) {
    log += text + "\n";
    if (use && label) label->SetText(log);
}

}  // namespace client
