#pragma once

#include "core/settings/player_setting.h"  // moved
