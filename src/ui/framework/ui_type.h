#pragma once

#include "core/ui_type.h"  // moved
